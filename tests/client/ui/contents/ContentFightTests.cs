using Engine.Ui;
using Kestrune;
using static Kestrune.BattleContentsType;

namespace Tests.Client.Ui.Contents;

/// <summary>What the screen shows during and after every kind of fight: widgets, result and the choice of the next fight.</summary>
public sealed class ContentFightTests : ContentTest
{
    const string Hud = "Canvas World/UIWorld/BattleHud", Results = "Canvas World/UIWorld/LeagueResults", Rewards = "Canvas Main/Rewards";

    static readonly string[] Widgets = ["Boss", "Raid", "Tower", "Duel"];

    [Fact]
    public void Every_kind_of_fight_shows_its_own_figures_and_then_its_result()
    {
        Begin();
        foreach (var (type, battleId, widget, window) in new (BattleContentsType, int, string, string)[]
        {
            (RAID, 12001, "Raid", "Raid"), (TOWER, 13001, "Tower", "Tower"), (DEFENSIVE_BATTLE, 18001, "Tower", "Tower"),
            (DUNGEON, 20101, "Boss", "Dungeon"), (EVENT_DUNGEON, 21001, "", ""), (DEVILS_WORLD, 22001, "Raid", "DevilsWorld"),
            (HUNTING_BOSS, 0, "Boss", ""), (PROMOTION, 0, "Boss", ""),
        })
        {
            Battle.Instance.ChallengeBoss(type, battleId);
            Until(() => Battle.Instance.BattleContentsType == type, $"{type}");
            Assert.DoesNotContain(Widgets, static name => Find($"{Hud}/{name}")!.Active);
            Until(() => Battle.Instance.InBattle && Find(Hud + "/TimeLimit")!.Active == (widget != ""), $"the fight of {type}");
            Assert.Equal(widget == "" ? [] : [widget], Widgets.Where(static name => Find($"{Hud}/{name}")!.Active));
            Assert.Equal(widget == "Boss", Find(Hud + "/Boss/Own")!.Active);
            Assert.Equal(type == RAID, Find("Canvas World/PartyInfo/Bars")!.Active);

            Strike(BattleUnit.HeroSide);
            // Without a kill there is no reward, so no message may announce "+0".
            if (type == EVENT_DUNGEON)
            {
                Until(static () => !Battle.Instance.InBattle, "the end of the event dungeon");
                Wait(0.3f);
                Assert.DoesNotContain(Find("Canvas Top")!.Children,
                    static toast => toast.Find("Text")?.Get<Text>()?.Value.EndsWith("+0", StringComparison.Ordinal) == true);
            }

            if (window != "")
            {
                Until(() => Find($"{Rewards}/{window}")!.Active, $"the result of {type}", seconds: 5);
                Wait(0.5f);
                Assert.NotEqual("", Shown($"{Rewards}/{window}/Result"));
                Tap($"{Rewards}/{window}/Ok");
                Assert.False(Find($"{Rewards}/{window}")!.Active);
            }

            Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: LEAGUE }, $"the league after {type}", seconds: 8);
        }

        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    [Fact]
    public void The_league_continues_only_after_the_reward_of_a_raid_has_been_taken()
    {
        Begin();
        Battle.Instance.ChallengeBoss(RAID, 12001);
        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: RAID }, "the raid");
        Strike(BattleUnit.HeroSide);
        Until(static () => Find(Rewards + "/Raid")!.Active, "the result", seconds: 5);
        var diamonds = Player.Instance.UserProperty.Diamond;
        Find(Rewards + "/Raid")!.Get<RaidReward>()!.SetData(1e6, 150);
        Find(Rewards + "/Raid")!.ActiveSelf = true;
        Wait(20);
        Assert.Equal((RAID, diamonds), (Battle.Instance.BattleContentsType, Player.Instance.UserProperty.Diamond));
        Tap(Rewards + "/Raid/Ok");
        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: LEAGUE }, "the league", seconds: 8);
        Assert.Equal(diamonds + 150, Player.Instance.UserProperty.Diamond);
    }

    [Fact]
    public void A_reward_is_paid_even_if_the_game_ends_right_after_the_fight()
    {
        Begin();
        Battle.Instance.ChallengeBoss(DEFENSIVE_BATTLE, 18001);
        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: DEFENSIVE_BATTLE }, "the defence");
        var diamonds = Player.Instance.UserProperty.Diamond;
        for (var kills = 0; kills < 50; kills++)
            Battle.Instance.KillMonster();
        Strike(BattleUnit.HeroSide);
        Until(static () => !Battle.Instance.InBattle, "the end");

        Enter();
        Assert.Equal(diamonds + 50, Player.Instance.UserProperty.Diamond);
        Enter();
        Assert.Equal(diamonds + 50, Player.Instance.UserProperty.Diamond);
    }

    [Fact]
    public void A_duel_shows_who_is_ahead_and_pays_the_winner()
    {
        Begin();
        SendPacket.Server.SearchDuelTargetReq();
        Until(static () => Player.Instance.DuelTargetList.Count > 0, "somebody to challenge");
        SendPacket.Server.RequestDuelReq(Player.Instance.DuelTargetList[0].UserNo);
        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: DUEL } && Find(Hud + "/Duel")!.Active, "the duel");
        Assert.Equal(50, Find(Hud + "/Duel/Rope/Mine")!.Get<Slider>()!.Value);

        Strike(BattleUnit.EnemySide);
        Until(static () => Find(Rewards + "/Duel")!.Active, "the prize");
        var diamonds = Player.Instance.UserProperty.Diamond;
        Wait(0.5f);
        Tap(Rewards + "/Duel/Ok");
        Assert.True(Player.Instance.UserProperty.Diamond > diamonds);
        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: LEAGUE }, "the league", seconds: 8);
    }

    [Fact]
    public void A_promotion_is_celebrated_and_a_lost_league_fight_is_followed_by_the_choice_of_the_next()
    {
        Begin();
        Battle.Instance.ChallengeBoss(PROMOTION, 0);
        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: PROMOTION }, "the trial");
        Strike(BattleUnit.EnemySide);
        Until(static () => Find(Rewards + "/Promotion")!.Active, "the new rank", seconds: 2);
        Until(static () => Find(Hud + "/VictoryTitle")!.Active, "the victory", seconds: 1);

        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: LEAGUE }, "the league");
        Until(static () => Find("Canvas World/PartyInfo/Bars")!.Active, "the bars");
        Strike(BattleUnit.HeroSide);
        Until(static () => Find(Results + "/BattleResult/Defeat")!.Active, "the defeat", seconds: 1);
        Until(static () => Find("Canvas World/BattleMode")!.Active, "the next fight", seconds: 3);
        Assert.False(Find("Canvas World/PartyInfo/Bars")!.Active);

        // A tap on the mode that is already chosen also shows a notice.
        const string Climb = "Canvas World/BattleMode/Ground/Menu/Ranker";
        Until(static () => Find("Canvas Top/Notify") == null, "silence");
        Assert.True(Find(Climb + "/Chosen")!.Active);
        Tap(Climb);
        Assert.NotNull(Find("Canvas Top/Notify"));
    }

    [Fact]
    public void A_promotion_from_the_first_league_is_announced_and_unlocks_automatic_fights()
    {
        EnterAgain();
        Until(static () => Battle.Instance.InBattle, "the first fight");
        Strike(BattleUnit.EnemySide);
        Until(static () => Find("Canvas World/BattleMode")!.Active, "the second fight", seconds: 5);
        Wait(3);
        Assert.False(Battle.Instance.InBattle);

        State.UpdateMaxStage(Player.Instance.GetMaxStageNo(1));
        Enter();
        var bronze = DataGame.Instance.CommonData.GetLeague(State.UserProp.MaxStageNo + 1)!;
        Until(static () => Battle.Instance.InBattle, "the last fight of the league", seconds: 5);
        Strike(BattleUnit.EnemySide);
        Until(static () => Find(Rewards + "/League")!.Active, "the new league", seconds: 2);
        Assert.Equal(DataText.Instance.GetText(bronze.NameAlias), Shown(Rewards + "/League/Name"));
        Until(static () => Find("Canvas World/BattleMode")!.Active, "the next fight", seconds: 5);
        Wait(3);
        Assert.False(Battle.Instance.InBattle);
        // Closes the popups with the gifts of the day.
        while (PopupManager.Instance.GetPopupCount() > 0)
            PopupManager.Instance.ClosePopup();
        Tap("Canvas World/BattleMode/Ground/Auto");
        Until(static () => Battle.Instance.InBattle, "a fight that nobody started", seconds: 12);
    }

    [Fact]
    public void A_challenge_right_after_a_league_fight_is_not_disturbed_by_it()
    {
        Begin();
        Strike(BattleUnit.EnemySide);
        Until(static () => !Battle.Instance.InBattle, "the end");
        Wait(1.5f);
        Battle.Instance.ChallengeBoss(TOWER, 13001);
        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: TOWER }, "the tower");
        Wait(1);
        Assert.Equal((false, false, true),
            (Find("Canvas World/BattleMode")!.Active, Find("Canvas World/UIWorld/League")!.Active, Find(Hud + "/Tower")!.Active));
    }
}
