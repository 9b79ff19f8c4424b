using GameStruct;
using Kestrune;

namespace Tests.Client.Ui.Contents;

/// <summary>For tests of the trials: every one of them is open, and fights can be ended with one hit.</summary>
public abstract class ContentTest : PlayTest
{
    protected static PropertyStorage State => Player.Instance.Storage;

    protected void Begin()
    {
        EnterAgain();
        State.UpdateMaxStage(30);
        Until(static () => Battle.Instance.InBattle, "the first fight");
    }

    protected static void Strike(string side)
    {
        for (var i = Battle.Instance.GetBattleUnitCount(side) - 1; i >= 0; i--)
            Battle.Instance.GetBattleUnit(side, i)!.SetDamage(1e30, DamageType.DAMAGE, CreatureType.KNIGHT);
    }
}
