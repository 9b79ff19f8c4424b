namespace Engine.Tweens;

/// <summary>
/// The curve by which a value goes from 0 to 1. <see cref="Default"/> is that of a tween without a given one and equals <see cref="OutQuad"/>.
/// </summary>
public enum Ease
{
    Default, Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic,
    InBounce, OutBounce,

    /// <summary>Goes to the end and back a few times, each time less far back.</summary>
    Flash,
}

static class Easing
{
    const float Overshoot = 1.70158f;

    public static float At(this Ease ease, float t) => ease switch
    {
        Ease.Linear => t,
        Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.OutSine => MathF.Sin(t * MathF.PI / 2),
        Ease.InOutSine => (1 - MathF.Cos(t * MathF.PI)) / 2,
        Ease.InQuad => t * t,
        Ease.InOutQuad => Both(Ease.InQuad, t),
        Ease.InCubic => t * t * t,
        Ease.OutCubic => 1 - Ease.InCubic.At(1 - t),
        Ease.InOutCubic => Both(Ease.InCubic, t),
        Ease.InQuart => t * t * t * t,
        Ease.OutQuart => 1 - Ease.InQuart.At(1 - t),
        Ease.InOutQuart => Both(Ease.InQuart, t),
        Ease.InBack => t * t * ((Overshoot + 1) * t - Overshoot),
        Ease.OutBack => 1 - Ease.InBack.At(1 - t),
        Ease.InOutBack => Both(Ease.InBack, t),
        Ease.OutElastic => t is 0 or 1 ? t : MathF.Pow(2, -10 * t) * MathF.Sin((t * 10 - 0.75f) * MathF.Tau / 3) + 1,
        Ease.InElastic => 1 - Ease.OutElastic.At(1 - t),
        Ease.OutBounce => Bounce(t),
        Ease.InBounce => 1 - Bounce(1 - t),
        Ease.Flash => MathF.Abs(MathF.Sin(t * MathF.PI * 2.5f)) * (1 - t) + t,
        _ => t * (2 - t),
    };

    static float Both(Ease ease, float t) => t < 0.5f ? ease.At(t * 2) / 2 : 1 - ease.At(2 - t * 2) / 2;

    static float Bounce(float t)
    {
        const float Strength = 7.5625f, Part = 2.75f;
        return t switch
        {
            < 1 / Part => Strength * t * t,
            < 2 / Part => Strength * (t -= 1.5f / Part) * t + 0.75f,
            < 2.5f / Part => Strength * (t -= 2.25f / Part) * t + 0.9375f,
            _ => Strength * (t -= 2.625f / Part) * t + 0.984375f,
        };
    }
}
