using System.Globalization;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;
using static Kestrune.BattleContentsType;

namespace Tests.Client.Ui.Contents;

/// <summary>The trials, as a player goes through them: from the menu into a fight and back.</summary>
public sealed class ContentsTests : ContentTest
{
    const string Menu = "Canvas Main/MainMenu/Board", Trials = Menu + "/Panel/Frames/ChallengeRaid", Frames = Trials + "/Board/Frames",
        Rewards = "Canvas Main/Rewards", Popups = "Canvas Popup", Signs = "Canvas World/UIWorld/Edges/Calls";

    /// <summary>The positions of the rows below the five dungeons.</summary>
    const int HuntRow = 5, DevilRow = 6;

    static readonly (string Tab, string[] Way, BattleContentsType Fight, ContentEntry Entry, string Window)[] Fights =
    [
        ("Dungeon", [Frames + "/Dungeon/Rows/Row/Button_Challenge", Popups + "/DungeonDetailPopup/Panel/Content/Button_Enter"],
            DUNGEON, ContentEntry.Dungeon, "Dungeon"),
        ("Raid", [Frames + "/Raid/Button_Challenge"], RAID, ContentEntry.Raid, "Raid"),
        ("Defense", [Frames + "/Defense/Gates/Rows/Row/InfoFrame/Button_Challenge"], DEFENSIVE_BATTLE, ContentEntry.Defence, "Tower"),
        ("Tower", [Frames + "/Tower/Floors/Rows/Row/Button_Challenge"], TOWER, ContentEntry.Tower, "Tower"),
        ("Duel", [Frames + "/Duel/Button_Refresh", Frames + "/Duel/Targets/Row/Button_Challenge"], DUEL, ContentEntry.Duel, "Duel"),
        ("", [Signs + "/EventDungeon", Popups + "/EventDungeonPopup/Panel/Content/Button_Enter"], EVENT_DUNGEON, ContentEntry.EventDungeon, ""),
        ("Dungeon",
            [
                "devil", Popups + "/DevilsWorld/Panel/Content/List/Rows/Card/Button_Challenge",
                Popups + "/DevilsWorldDetailPopup/Panel/Content/Button_Enter",
            ],
            DEVILS_WORLD, ContentEntry.Devil, "DevilsWorld"),
    ];

    [Fact]
    public void Every_trial_takes_one_entry_leads_into_its_fight_and_back_and_refuses_without_an_entry()
    {
        Begin();
        var devil = DataGame.Instance.CommonData.GetDevilAbilityData(1)![0].OpenPromotionId;
        State.AddAchievement(new() { Id = 200 + devil });
        Player.Instance.UpdateItem(ItemType.GROCERY, DataGame.Instance.CommonData.GetEventDungeonData(1)!.PriceDataId, 100, 0);
        foreach (var (tab, way, fight, entry, window) in Fights)
        {
            var left = entry.Left();
            Go(tab, way);
            // A second tap, before the screen has changed, must not use another entry.
            Tap(way[^1]);
            Until(() => Battle.Instance.BattleContentsType == fight && Battle.Instance.InBattle, $"{fight}", seconds: 15);
            Assert.Equal((left - 1, 0), (entry.Left(), PopupManager.Instance.GetPopupCount()));

            Strike(fight is TOWER or DEFENSIVE_BATTLE ? BattleUnit.HeroSide : BattleUnit.EnemySide);
            if (window != "")
            {
                Until(() => Find($"{Rewards}/{window}")!.Active, $"the result of {fight}", seconds: 30);
                Wait(0.5f);
                Tap($"{Rewards}/{window}/Ok");
            }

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

    [Fact]
    public async Task Two_players_who_duel_meet_as_they_are_and_the_winner_takes_the_place_of_the_other_who_is_told()
    {
        const int Sword = 1009;
        using var rival = await Invite();
        var state = rival.State;
        state.EquipmentList = new()
        {
            [EquipmentType.MAIN_WEAPON] = new()
            {
                [CreatureType.KNIGHT] = new()
                {
                    [Sword] = new() { Type = EquipmentType.MAIN_WEAPON, CreatureType = CreatureType.KNIGHT, DataId = Sword, EquipState = 1 },
                },
            },
        };
        state.UserProp.Diamond = 1_000_000;
        rival.Send(new PropertySyncReqPacket { Storage = state });
        await rival.Ask<ChangeNickNameSuccessResPacket>(new ChangeNickNameReqPacket { NewName = "Quillon" })
            .WaitAsync(Patience, TestContext.Current.CancellationToken);

        Begin();
        Go("Duel", []);
        Until(() => RowOf("Quillon") != null || TryTap(Frames + "/Duel/Button_Refresh"), "a rival in person", seconds: 200);
        var (own, above) = (State.RankingProp.Rank, Player.Instance.DuelTargetList.Find(static target => target.UserName == "Quillon")!.Rank);
        TapAt(PlaceOf(RowOf("Quillon")!.Find("Button_Challenge")!));
        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: DUEL }, "the duel", seconds: 15);
        var opponent = Battle.Instance.OpponentStorage;
        Assert.Equal(("Quillon", Sword), (opponent.UserName, opponent.GetEquipped(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT)?.DataId));

        Strike(BattleUnit.EnemySide);
        Until(static () => Find(Rewards + "/Duel")!.Active, "the prize", seconds: 12);
        Assert.Equal(above, State.RankingProp.Rank);
        var told = await rival.Receive<FinishDuelNotifyPacket>().WaitAsync(Patience, TestContext.Current.CancellationToken);
        Assert.Equal((Player.Instance.UserProperty.UserName, own), (told.ChallengerName, told.CurrentRank));

        // The opponent wins the rank back before the player takes the reward.
        rival.Send(new RequestDuelReqPacket { TargetUserNo = State.UserNo });
        rival.Send(new FinishDuelReqPacket { WinnerUserNo = state.UserNo, LoserUserNo = State.UserNo });
        Until(() => State.RankingProp.Rank == own, "the defeat", seconds: 5);
        Tap(Rewards + "/Duel/Ok");
        Assert.Equal(own, State.RankingProp.Rank);
    }

    [Fact]
    public void The_game_continues_when_the_server_stops_answering()
    {
        Begin();
        Go("Raid", [Frames + "/Raid/Button_Challenge"]);
        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: RAID }, "the raid");
        Server.Run("mute true", static _ => { });
        Strike(BattleUnit.HeroSide);
        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: LEAGUE }, "the league", seconds: 20);

        Wait(6);
        Go("Duel", [Frames + "/Duel/Button_Refresh"]);
        Wait(16);
        Tap($"{Trials}/Menu/Dungeon");
        Assert.True(Find(Frames + "/Dungeon")!.Active);
    }

    [Fact]
    public void A_sweep_takes_no_more_than_can_be_paid_and_free_entries_only_where_the_player_lets_it()
    {
        const string Sweep = Popups + "/DungeonSweepPopup/Panel/Content";
        Begin();
        var ticket = DataGame.Instance.CommonData.GetGroceryData("ITEM_DUNGEON_TICKET")!.Id;
        Player.Instance.UpdateItem(ItemType.GROCERY, ticket, 3 - Player.Instance.GetItemCount(ticket), 0);
        Go("Dungeon", [Frames + "/Dungeon/Rows/Row/Button_Challenge", Popups + "/DungeonDetailPopup/Panel/Content/Button_Sweep"]);
        if (!DataGame.Instance.ClientStoredData.ReservedBoolValues[ClientStoredData.SweepByEntries])
            Tap(Sweep + "/Entries/Switch");
        Tap(Sweep + "/Steps/More10");
        Assert.Equal("6", Shown(Sweep + "/Steps/Count"));
        Tap(Sweep + "/Entries/Switch");
        Assert.Equal("3", Shown(Sweep + "/Steps/Count"));

        Tap(Sweep + "/Button_Confirm");
        Assert.Equal((0, 3, "1"), (Player.Instance.GetItemCount(ticket), ContentEntry.Dungeon.Left(), Shown(Sweep + "/Steps/Count")));
        Tap(Sweep + "/Button_Confirm");
        Assert.Equal(17, new Quota(ContentQuotaType.DUNGEON_MAX_SWEEP).Left);
    }

    [Fact]
    public void Ranks_are_settled_at_midnight_and_their_rewards_are_paid_once()
    {
        Begin();
        SendPacket.Server.RaidResultReq(1e6);
        Wait(0.5f);
        Server.Run("settle", static _ => { });
        Wait(0.5f);
        foreach (var (tab, stage, door, window) in new[]
        {
            ("Duel", 30, Frames + "/Duel/Stage/Button_RankingReward", Popups + "/DuelRankingReward"),
            // A guild also wins prizes for members who may not raid yet.
            ("Raid", 10, Frames + "/Raid/Prizes/Button_RankingReward", Popups + "/RaidRankingReward"),
        })
        {
            Player.Instance.UserProperty.MaxStageNo = stage;
            Go(tab, [door]);
            Assert.NotEqual(DataText.Instance.GetText("TEXT_OUT_OF_RANK"), Shown(window + "/Panel/Content/Own/Rank"));
            var diamonds = Player.Instance.UserProperty.Diamond;
            Tap(window + "/Panel/Content/Button_GetReward");
            Wait(0.5f);
            Assert.True(Player.Instance.UserProperty.Diamond > diamonds);
            Assert.False(Find(window + "/Panel/Content/Button_GetReward")!.Get<Button>()!.Interactable);
            PopupManager.Instance.ClosePopup();
            PopupManager.Instance.ClosePopup();
        }
    }

    [Fact]
    public void A_hunt_goes_on_at_another_stage_until_the_player_goes_back_to_the_league()
    {
        Begin();
        State.UpdateCurrentStage(30);
        Go("Dungeon", []);
        TapRow(HuntRow);
        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: HUNTING_NORMAL, StageNo: 30, MapId: 2 }, "the hunt");

        Tap(Signs + "/Map");
        Tap(Popups + "/MoveStage/Panel/Content/Steps/Less10");
        Tap(Popups + "/MoveStage/Panel/Content/Button_Move");
        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: HUNTING_NORMAL, StageNo: 20, MapId: 1 }, "the next hunt");

        Tap(Signs + "/Map");
        Tap(Popups + "/MoveStage/Panel/Content/Button_League");
        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: LEAGUE }, "the league");
    }

    [Fact]
    public void A_race_pays_for_the_place_of_the_monster_that_was_bet_on()
    {
        Begin();
        HoldFights();
        Go("MonsterRace", [Frames + "/MonsterRace/Monsters/Lane2/Button_Select", Frames + "/MonsterRace/Button_Start"]);
        Assert.Equal(2, new Quota(ContentQuotaType.MONSTER_RACE).Left);
        var diamonds = Player.Instance.UserProperty.Diamond;
        Until(static () => Find(Popups + "/MonsterRacePopup/ResultFrame")!.Active, "the finish", seconds: 15);
        var prize = int.Parse(Shown(Popups + "/MonsterRacePopup/ResultFrame/Panel/Content/Reward/Value"), CultureInfo.InvariantCulture);
        Tap(Popups + "/MonsterRacePopup/ResultFrame/Panel/Content/Button_Confirm");
        Assert.Equal((diamonds + prize, -1), (Player.Instance.UserProperty.Diamond, Player.Instance.MonsterRaceInfo.SelectedIndex));
    }

    [Fact]
    public void A_friend_is_hired_sent_out_and_comes_back_with_a_reward()
    {
        Begin();
        Go("Follower",
            [Frames + "/Follower/Friends/Button_RecruitmentFree", Popups + "/FollowerRecruitmentPopup/Panel/Content/Offers/Offer1/Button_Hire"]);
        State.AddFollower(new() { Grade = 0, Count = 3, MaxCount = 3 });
        State.UpdateFollower(0, 3, 3);
        // The first follower quest asks for a follower of this grade.
        State.GetFollowerQuest(0)!.DataId = 1;
        var row = Find(Frames + "/Follower/Errands/Rows")!.Children[0];
        row.Find("Button_Accept")!.Get<Button>()!.Click();
        Wait(0.1f);
        Assert.False(row.Find("Button_Accept")!.Get<Button>()!.Interactable);
        Clock.Now += TimeSpan.FromMinutes(10);
        Until(() => row.Find("Button_GetReward")!.Active, "the friend", seconds: 3);
        row.Find("Button_GetReward")!.Get<Button>()!.Click();
        Assert.Equal((byte)FollowerQuestProgressState.FINISHED, State.GetFollowerQuest(0)!.Progress);
    }

    /// <param name="tab">A tab of the trials' panel, or "" to stay on the main screen.</param>
    void Go(string tab, string[] way)
    {
        if (tab != "")
        {
            Tap("Canvas Main/CanvasMain/Lower/MainMenu");
            Tap(Menu + "/Menus/Challenge");
            Tap($"{Trials}/Menu/{tab}");
            Wait(0.5f);
        }

        foreach (var step in way)
        {
            if (step == "devil")
                TapRow(DevilRow);
            else
                Tap(step);
            Wait(0.3f);
        }
    }

    static void TapRow(int row)
    {
        var door = Find(Frames + "/Dungeon/Rows")!.Children[row];
        door.GetAbove<ScrollView>()!.ShowChild(door);
        TapAt(PlaceOf(door.Find("Button_Challenge")!));
    }

    static Node? RowOf(string name) => Find(Frames + "/Duel/Targets")!.Children
        .FirstOrDefault(row => row.ActiveSelf && row.Find("UserName")!.Get<Text>()!.Value == name);

    static bool TryTap(string path)
    {
        if (Find(path)!.Get<Button>()!.Interactable)
            Tap(path);
        return false;
    }
}
