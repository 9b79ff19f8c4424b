using Engine.Effects;

namespace Kestrune;

/// <summary>Heroes run onto the field before they fight, each from its own side.</summary>
public sealed class Entrance : Component
{
    /// <summary>From outside the page, with time for the curtain to rise.</summary>
    const float Way = 4, Speed = 4;

    BattleUnit unit = null!;
    RigView figure = null!;
    float away;
    bool runs;

    float Side => unit.MyTag == BattleUnit.EnemySide ? 1 : -1;

    protected override void Created() => (unit, figure) = (Node.GetAbove<BattleUnit>()!, Get<RigView>()!);

    protected override void Built() => Battle.BattleChangedEvent += Begin;

    protected override void Visible() => Begin(default);

    protected override void Destroyed() => Battle.BattleChangedEvent -= Begin;

    void Begin(BattleContentsType type) => (away, runs) = (Way, false);

    // By now everybody has been put where the fight begins.
    protected override void LateFrame()
    {
        if (away <= 0 || figure.Playing == "")
            return;

        var before = runs ? away : 0;
        if (!runs)
            figure.Play(figure.Playing == "Wait3" ? "Run3" : "Run4");
        runs = true;
        away = Battle.Instance.InBattle ? 0 : MathF.Max(0, away - Speed * Game.Time.Delta);
        unit.Node.LocalPosition += new Vector3(Side * (away - before), 0, 0);
        if (away > 0)
            return;

        unit.ChangeState(CreatureState.IDLE, true);
        Node.Parent!.Find("Motion/Dust")?.Get<Particles>()!.Add(7);
    }
}
