using Engine.Effects;
using Engine.Tweens;

namespace Kestrune;

/// <summary>Gold and diamonds that fly from a defeated enemy to the counters.</summary>
public sealed class Spoils : Component
{
    /// <summary>The number of particles: for a single enemy's gold, for the gold of one among several, and for a diamond.</summary>
    const int Much = 12, Little = 2, Diamonds = 4;

    /// <summary>Seconds until most particles have arrived. The sound is played then.</summary>
    const float FlightSeconds = 0.8f;

    static Spoils? shown;

    Particles gold = null!;
    Particles diamonds = null!;
    Node goldMark = null!;
    Node diamondMark = null!;

    /// <summary>Lets a diamond fly from its place on the field to the counter.</summary>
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
