using Engine.Tweens;

namespace Kestrune;

/// <summary>The warning band that crosses the field before a boss fight. It removes itself.</summary>
public sealed class BossWarning : Component
{
    const float Way = 540, WaySeconds = 1.5f, FadeSeconds = 0.5f, Seconds = 2.3f, BriefSeconds = 0.7f;

    Node WarningTextTop = null!;
    Node WarningTextBottom = null!;
    Node WarningIconCenter = null!;

    protected override void Built()
    {
        new Sequence().Append(WarningIconCenter.ScaleTo(1.2f, 0.5f).With(Ease.InOutSine)).Loop(swinging: true).Play(this);
        new Sequence()
            .Append(WarningTextTop.MoveBy(new(-Way, 0, 0), WaySeconds).With(Ease.Linear))
            .Join(WarningTextBottom.MoveBy(new(Way, 0, 0), WaySeconds).With(Ease.Linear))
            .Append(Get<Group>()!.FadeTo(0, FadeSeconds))
            .Play(this);
        Node.Destroy(Battle.Instance is { AutoBossChallenge: true } ? BriefSeconds : Seconds);
    }
}
