using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class LeagueRulesTests : RulesTest
{
    readonly RichPlayer rich;

    public LeagueRulesTests(RichPlayer rich)
    {
        this.rich = rich;
        rich.Begin(stage: 100);
    }

    [Fact]
    public void Every_stage_has_its_league_and_ranks_count_down_to_the_first_place()
    {
        for (var league = 1; league <= Data.GetLeagueDatas().Count; league++)
        {
            var (first, last) = (Player.GetMinStageNo(league), Player.GetMaxStageNo(league));
            Assert.Equal(league, Data.GetLeague(first)!.DataId);
            Assert.Equal(league, Data.GetLeague(last)!.DataId);
            Assert.Equal((last - first + 1, 1), (Player.GetLeagueRank(first), Player.GetLeagueRank(last)));
        }

        Assert.Equal(Data.MaxStageNo, Player.GetMaxStageNo(Data.GetLeagueDatas().Count));
    }

    [Fact]
    public void A_lost_battle_pays_its_share_and_nothing_more()
    {
        var contents = Data.GetBattleContentsData(100);
        var (gold, exp) = (Player.UserProperty.Gold, Player.GetMainHero()!.Exp);
        Fight(BattleResult.LOSE, 0);
        var ratio = Data.GetRuleServer("PVP_LOSE_REWARD_RATIO");
        Assert.Equal(gold + Math.Round(ratio * contents.Gold * Math.Max(1, Player.AbilityOpt.GoldRewardUp)), Player.UserProperty.Gold);
        Assert.Equal(exp + ratio * contents.Exp * Math.Max(1, Player.AbilityOpt.ExpRewardUp), Player.GetMainHero()!.Exp, 3);
        Assert.Equal(100, Player.UserProperty.MaxStageNo);
    }

    [Theory]
    [InlineData(true, 101, 101)]
    [InlineData(true, 100, 100)]
    [InlineData(false, 101, 100)]
    public void Only_the_challenge_of_a_better_opponent_leads_up(bool challenge, int opponent, int reached)
    {
        Battle.Instance.RankerChallenge = challenge;
        var diamonds = Player.UserProperty.Diamond;
        Fight(BattleResult.WIN, opponent);
        Assert.Equal((reached, reached), (Player.UserProperty.MaxStageNo, Player.UserProperty.CurrentStageNo));
        var most = Data.GetRuleServer("BOSS_KILL_MAX_DIAMOND_REWARD_VALUE");
        if (reached > 100)
            Assert.Equal(diamonds + Math.Min(most, reached * Data.GetRuleServer("BOSS_KILL_DIAMOND_REWARD_VALUE")), Player.UserProperty.Diamond);
    }

    [Fact]
    public void The_last_stage_is_never_exceeded()
    {
        rich.Begin(stage: Data.MaxStageNo);
        Battle.Instance.RankerChallenge = true;
        Fight(BattleResult.WIN, Data.MaxStageNo + 1);
        Player.UpdateStage();
        Assert.Equal(Data.MaxStageNo, Player.UserProperty.MaxStageNo);
    }

    [Fact]
    public void Promotions_come_one_after_the_other_until_none_is_left()
    {
        var steps = Data.GetAchievementDatasByType(AchievementType.ACHIEVEMENT_RANK_PROMOTION)!.Count;
        for (var step = 1; step <= steps; step++)
        {
            Assert.Equal(step, Player.GetNextPromotionId());
            Player.GetPromoted();
            Assert.Equal(step, Player.GetCurrentPromotionId());
        }

        Player.GetPromoted();
        Assert.Equal((0, steps), (Player.GetNextPromotionId(), Player.GetCurrentPromotionId()));
    }

    static void Fight(BattleResult result, int opponent) =>
        Player.UpdateLeagueBattleResult(Data.GetBattleContentsData(Player.UserProperty.MaxStageNo), result, opponent);
}
