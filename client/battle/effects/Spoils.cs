using Engine.Effects;
using Engine.Tweens;

namespace Kestrune;

/// <summary>What a fight brings flies from the beaten up to the counters.</summary>
public sealed class Spoils : Component
{
    /// <summary>A single opponent bursts; one of many only leaves a little.</summary>
    const int Much = 12, Little = 2, Diamonds = 4;

    /// <summary>When most of it has arrived.</summary>
    const float FlightSeconds = 0.8f;

    static Spoils? shown;

    Particles gold = null!;
    Particles diamonds = null!;
    Node goldMark = null!;
    Node diamondMark = null!;

    /// <summary>A diamond that lay on the field is taken up.</summary>
    public static void TakeDiamond(Vector3 place) => shown?.Throw(shown.diamonds, Diamonds, place);

    protected override void Created()
    {
        (shown, gold.Goal, diamonds.Goal) = (this, goldMark, diamondMark);
        Battle.ItemDropEvent += Follow;
    }

    protected override void Destroyed()
    {
        Battle.ItemDropEvent -= Follow;
        if (shown == this)
            shown = null;
    }

    void Follow(ItemType type, int dataId, double value)
    {
        if (type == ItemType.GOLD && Battle.Instance.GetBattleUnit(BattleUnit.EnemySide, 0) is { } beaten)
            Throw(gold, Battle.Instance.GetBattleUnitCount(BattleUnit.EnemySide) > 1 ? Little : Much, beaten.getCenterPos());
    }

    void Throw(Particles things, int count, Vector3 from)
    {
        things.Node.LocalPosition = new(DataGame.WorldToUI(Game.Drawing.FieldCamera, Get<Rect>()!, from), 0);
        things.Add(count);
        if (count > Little)
            new Sequence().Wait(FlightSeconds).Call(() => SoundManager.Instance.PlaySFX("SOUND_EFFECT_GET_ITEM")).Play(this);
    }
}
