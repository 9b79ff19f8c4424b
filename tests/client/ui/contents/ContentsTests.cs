using GameStruct;
using Kestrune;
using static Kestrune.BattleContentsType;

namespace Tests.Client.Ui.Contents;

/// <summary>The trials, as a player goes through them: from the menu into a fight and back.</summary>
public sealed class ContentsTests : PlayTest
{
    const string Menu = "Canvas Main/MainMenu/Board", Trials = Menu + "/Panel/Frames/ChallengeRaid", Frames = Trials + "/Board/Frames",
        Rewards = "Canvas Main/Rewards", Popups = "Canvas Popup";

    static readonly (string Tab, string[] Way, BattleContentsType Fight, ContentEntry Entry, string Window)[] Fights =
    [
        ("Dungeon", [Frames + "/Dungeon/Rows/Row/Button_Challenge", Popups + "/DungeonDetailPopup/Panel/Content/Button_Enter"], DUNGEON, ContentEntry.Dungeon, "Dungeon"),
        ("Raid", [Frames + "/Raid/Button_Challenge"], RAID, ContentEntry.Raid, "Raid"),
        ("Defense", [Frames + "/Defense/Gates/Rows/Row/InfoFrame/Button_Challenge"], DEFENSIVE_BATTLE, ContentEntry.Defence, "Tower"),
        ("Tower", [Frames + "/Tower/Floors/Rows/Row/Button_Challenge"], TOWER, ContentEntry.Tower, "Tower"),
        ("Duel", [Frames + "/Duel/Targets/Row/Button_Challenge"], DUEL, ContentEntry.Duel, "Duel"),
    ];

    static PropertyStorage State => Player.Instance.Storage;

    [Fact]
    public void Every_trial_takes_one_entry_leads_into_its_fight_and_back_and_refuses_without_an_entry()
    {
        Begin();
        foreach (var (tab, way, fight, entry, window) in Fights)
        {
            var left = entry.Left();
            Go(tab, way);
            // Once more, before the curtain has fallen.
            Tap(way[^1]);
            Until(() => Battle.Instance.BattleContentsType == fight && Battle.Instance.InBattle, $"{fight}", seconds: 15);
            Assert.Equal((left - 1, 0), (entry.Left(), PopupManager.Instance.GetPopupCount()));

            Strike(fight is TOWER or DEFENSIVE_BATTLE ? BattleUnit.HeroSide : BattleUnit.EnemySide);
            Until(() => Find($"{Rewards}/{window}")!.Active, $"the result of {fight}", seconds: 30);
            Wait(0.5f);
            Tap($"{Rewards}/{window}/Ok");
            Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: LEAGUE }, $"the league after {fight}", seconds: 8);

            State.UpdateContentQuota(entry.Quota, 1, Clock.Now.DateTime, 0);
            Go(tab, way);
            Wait(2);
            Assert.Equal((LEAGUE, 0), (Battle.Instance.BattleContentsType, entry.Left()));
            while (PopupManager.Instance.GetPopupCount() > 0)
                PopupManager.Instance.ClosePopup();
        }

        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    void Go(string tab, string[] way)
    {
        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
        Tap(Menu + "/Menus/Challenge");
        Tap($"{Trials}/Menu/{tab}");
        Wait(0.5f);
        foreach (var step in way)
        {
            Tap(step);
            Wait(0.3f);
        }
    }

    static void Strike(string side)
    {
        for (var i = Battle.Instance.GetBattleUnitCount(side) - 1; i >= 0; i--)
            Battle.Instance.GetBattleUnit(side, i)!.SetDamage(1e30, DamageType.DAMAGE, CreatureType.KNIGHT);
    }

    void Begin()
    {
        EnterAgain();
        State.UpdateMaxStage(30);
        Until(static () => Battle.Instance.InBattle, "the first fight");
    }
}
