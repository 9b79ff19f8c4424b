namespace Kestrune;

/// <summary>A figure of an effect: the path of its node, and the seconds before it appears.</summary>
public readonly record struct EffectAnimation(string AnimationObject, float Delay);

/// <summary>
/// Shows the figures of a skill's effect, each after its own delay: <c>animations="Dove 0, Ghosts/First 0.5"</c>. A figure disappears at the end of
/// its clip, unless the clip loops.
/// </summary>
public sealed class AnimationController : Component
{
    bool visible = true;

    public EffectAnimation[] Animations { get; set; } = [];

    public void Play()
    {
        StopRoutines();
        foreach (var animation in Animations)
            StartRoutine(Show(FigureOf(animation), animation.Delay));
    }

    public void SetVisible(bool b)
    {
        visible = b;
        foreach (var animation in Animations)
            FigureOf(animation).Node.ActiveSelf = b;
    }

    /// <summary>The seconds until the last figure has ended; -1 without any.</summary>
    public float GetMaxLength()
    {
        var longest = -1f;
        foreach (var animation in Animations)
            longest = Math.Max(longest, animation.Delay + Begin(FigureOf(animation)));
        return longest;
    }

    IEnumerator<Wait> Show(RigView figure, float delay)
    {
        if (delay > 0)
        {
            figure.Node.ActiveSelf = false;
            yield return Wait.Seconds(delay);
        }

        figure.Node.ActiveSelf = visible;
        yield return Wait.Seconds(Begin(figure));
        if (!figure.Loops)
            figure.Node.ActiveSelf = false;
    }

    /// <summary>Starts the clip and returns its length.</summary>
    static float Begin(RigView figure)
    {
        figure.Play("Appear");
        return figure.Seconds;
    }

    RigView FigureOf(EffectAnimation animation) => Find<RigView>(animation.AnimationObject)!;
}
