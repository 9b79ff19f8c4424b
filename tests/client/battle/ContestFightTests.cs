using GameStruct;
using Engine.Ui;
using Kestrune;
using static Kestrune.BattleContentsType;

namespace Tests.Client;

/// <summary>Fights whose result the server decides, from the request to the reward.</summary>
public sealed class ContestFightTests : PlayTest
{
    static Player Own => Player.Instance;
    static bool IsBack => Battle.Instance is { InBattle: true, BattleContentsType: LEAGUE };

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_duel_is_fought_against_who_was_chosen_and_a_won_one_takes_their_rank(bool wins)
    {
        Begin();
        SendPacket.Server.SearchDuelTargetReq();
        Until(static () => Own.DuelTargetList.Count > 0, "opponents");
        var (target, rank, diamonds) = (Own.DuelTargetList[0], Own.Storage.RankingProp.Rank, Own.UserProperty.Diamond);
        SendPacket.Server.RequestDuelReq(target.UserNo);
        Until(static () => Battle.Instance is { InBattle: true, BattleContentsType: DUEL }, "the duel");
        Assert.Equal((target.UserName, DataGame.Instance.CommonData.GetBattleContentsData(11001).BattleParam.Hp),
            (Battle.Instance.OpponentStorage.UserProp.UserName, Battle.Instance.GetBattleUnit(BattleUnit.EnemySide, 0)!.BattleParam.Hp));
        var entrances = Own.Storage.GetContentQuota(ContentQuotaType.DUEL_FREE_ENTRANCE, 1)!.Value;
        Assert.Equal(DataGame.Instance.CommonData.GetContentQuotaData(ContentQuotaType.DUEL_FREE_ENTRANCE, 1).ChargingValue - 1, entrances);

        var (won, lost) = (Own.Storage.RankingProp.Win, Own.Storage.RankingProp.Lose);
        Fell(wins ? BattleUnit.EnemySide : BattleUnit.HeroSide);
        if (wins)
            Confirm("Duel");
        Until(static () => IsBack, "the league");
        Assert.Equal(wins ? (won + 1, lost) : (won, lost + 1), (Own.Storage.RankingProp.Win, Own.Storage.RankingProp.Lose));
        Assert.Equal((wins ? target.Rank : rank, wins), (Own.Storage.RankingProp.Rank, Own.UserProperty.Diamond > diamonds));
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    [Fact]
    public void An_opponent_with_an_unknown_hero_is_not_fought()
    {
        Begin();
        SendPacket.Server.SearchDuelTargetReq();
        Until(static () => Own.DuelTargetList.Count > 0, "opponents");
        SendPacket.Server.RequestDuelReq(Own.DuelTargetList[0].UserNo);
        Until(static () => Battle.Instance.DuelUserStorage != null, "the opponent's state");
        Battle.Instance.DuelUserStorage!.GetEquippedHero(CreatureType.KNIGHT)!.DataId = 30_000;
        Until(static () => Battle.Instance.InBattle, "the next fight");
        Assert.Equal(LEAGUE, Battle.Instance.BattleContentsType);
    }

    [Fact]
    public void A_duel_that_is_granted_after_another_fight_was_requested_costs_no_entry()
    {
        Begin();
        SendPacket.Server.SearchDuelTargetReq();
        Until(static () => Own.DuelTargetList.Count > 0, "opponents");
        var entries = ContentEntry.Duel.Left();
        Battle.Instance.ChallengeBoss(HUNTING_BOSS, 0);
        for (var request = 0; request < 2; request++)
        {
            SendPacket.Server.RequestDuelReq(Own.DuelTargetList[0].UserNo);
            Wait(0.2f);
            Assert.True(Battle.Instance.IsLeaving);
            Assert.Equal(entries, ContentEntry.Duel.Left());
        }
    }

    [Theory]
    [InlineData(RAID, 12001, "Raid")]
    [InlineData(TOWER, 13001, "Tower")]
    public void Damage_and_kills_are_worth_diamonds(BattleContentsType type, int battleId, string window)
    {
        Begin();
        var diamonds = Own.UserProperty.Diamond;
        Battle.Instance.ChallengeBoss(type, battleId);
        Until(() => Battle.Instance.InBattle && Battle.Instance.BattleContentsType == type, "the fight");
        Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.TotalAttackDamage = 1e6;
        for (var i = 0; i < 20; i++)
            Battle.Instance.KillMonster();
        Fell(BattleUnit.HeroSide);
        Confirm(window);
        Until(static () => IsBack, "the league");
        Assert.True(Own.UserProperty.Diamond > diamonds);
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    void Begin()
    {
        EnterAgain();
        Until(static () => IsBack, "the first fight");
    }

    static void Fell(string side) => Battle.Instance.GetBattleUnit(side, 0)!.ChangeState(CreatureState.DEAD);

    void Confirm(string window)
    {
        Until(() => Find($"Canvas Main/Rewards/{window}") is { Active: true }, "the reward");
        Wait(0.5f);
        Find($"Canvas Main/Rewards/{window}/Ok")!.Get<Button>()!.Click();
    }
}
