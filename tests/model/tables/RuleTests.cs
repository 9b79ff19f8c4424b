using System.Text.RegularExpressions;
using GameStruct;
using static GameStruct.CommonDataType;

namespace Tests.Model.Tables;

/// <summary>In the collection of tests with a running game, because random boxes use the same random numbers as the game.</summary>
[Collection("game")]
public sealed class RuleTests
{
    [Fact]
    public void Stats_grow_by_bands_of_a_hundred_levels()
    {
        var rows = Enum.GetValues<StatType>().Where(type => type is >= StatType.STR and <= StatType.LUCK3)
            .Select(type => $"stat_type={type} max_level=101 base_value=5 lv100_bouns_ratio=1.5 level_up_value_1=1 level_up_value_2=2");
        var data = Table.Data((LEVEL_STAT, [.. rows]), (LEVEL_EXP, ["require_exp=10", "require_exp=20", "require_exp=30"]));
        Assert.Equal([5, 104, 159, 161], new[] { 0, 99, 100, 101 }.Select(level => data.GetLevelStatValue(StatType.CRI2, level)));
        Assert.Equal((30, 60, 0), (data.GetLevelRequireEXP(3), data.GetLevelTotalEXP(3), data.GetLevelTotalEXP(0)));
        Assert.Throws<KeyNotFoundException>(() => data.GetLevelTotalEXP(4));
    }

    [Theory]
    [InlineData(AbilityType.DAMAGE, 100, 105)]
    [InlineData(AbilityType.DAMAGE, 101, 107)]
    [InlineData(AbilityType.DAMAGE, 200, 305)]
    [InlineData(AbilityType.DAMAGE, 300, 605)]
    [InlineData(AbilityType.CRITICAL_PROB, 300, 305)]
    [InlineData(AbilityType.HP, 300, 0)]
    public void An_ability_gains_by_bands(AbilityType type, int level, double value)
    {
        const string Gains = "creature_type=KNIGHT available=y max_level=300 base_value=5 level_up_value_1=1 level_up_value_2=2 level_up_value_3=3";
        var data = Table.Data((LEVEL_ABILITY, [$"{Gains} ability_type=DAMAGE", $"{Gains} ability_type=CRITICAL_PROB"]));
        Assert.Equal(value, data.GetLevelAbilityValue(CreatureType.KNIGHT, type, level));
    }

    [Fact]
    public void Level_values_are_calculated_in_single_precision()
    {
        var data = Table.Data((LEVEL_ABILITY, ["creature_type=KNIGHT ability_type=HP available=y max_level=10 level_up_value_1=0.1"]));
        Assert.Equal((double)0.1f, data.GetLevelAbilityValue(CreatureType.KNIGHT, AbilityType.HP, 1));
    }

    [Theory]
    [InlineData(AbilityType.DAMAGE, 0, 10.0151)]
    [InlineData(AbilityType.CRITICAL_DAMAGE_2, 0, 10)]
    [InlineData(AbilityType.CRITICAL_PROB, 0, 1)]
    [InlineData(AbilityType.EXP, 99_999, 1e66)]
    [InlineData(AbilityType.EXP, 100_000, 1.0007341e66)]
    public void The_next_level_has_its_price(AbilityType type, int level, double price) =>
        Assert.Equal(1, new CommonData().GetLevelAbilityCost(type, level) / price, 1e-9);

    [Fact]
    public void Random_boxes_draw_by_weight_and_open_the_boxes_that_they_contain()
    {
        var data = Table.Data(
            (RANDOM_BOX,
            [
                "data_id=1 random_reward_group_id=1", "data_id=2 random_reward_group_id=2",
                "data_id=3 draw_type=DRAW_ARMOR grade_1=50 grade_2=50", "data_id=4 random_reward_group_id=4",
            ]),
            (RANDOM_REWARD,
            [
                "group_id=1 reward_type=GOLD id=1 prob=6000", "group_id=1 reward_type=DIAMOND id=2 prob=3000",
                "group_id=2 reward_type=RANDOM_BOX id=1 value_min=2 value_max=2 prob=10000",
                "group_id=4 reward_type=RANDOM_BOX id=4 value_min=1 value_max=1 prob=10000",
            ]),
            (EQUIPMENT,
            [
                "data_id=4001 equipment_type=ARMOR creature_type=KNIGHT grade=GRADE_1",
                "data_id=4002 equipment_type=ARMOR creature_type=KNIGHT grade=GRADE_2",
                "data_id=1001 equipment_type=MAIN_WEAPON creature_type=KNIGHT",
            ]));
        List<RandomRewardData> Open(int id, int times)
        {
            GameUtil.Seed(5);
            var rewards = new List<RandomRewardData>();
            for (var i = 0; i < times; i++)
                data.CalcRandombox(id, rewards);
            return rewards;
        }

        Assert.InRange(Open(1, 10_000).Count(reward => reward.RewardType == ItemType.DIAMOND), 2850, 3150);
        Assert.Equal(20, Open(2, 10).Count);
        Assert.InRange(Open(3, 10_000).Count(reward => reward is { RewardType: ItemType.EQUIPMENT, Id: 4002 }), 4850, 5150);
        Assert.Empty(Open(4, 1));
        Assert.Empty(Open(99, 1));
    }

    [Fact]
    public void A_random_box_that_contains_itself_gives_nothing_and_the_number_of_rewards_has_no_limit()
    {
        var data = Table.Data(
            (RANDOM_BOX, ["data_id=1 random_reward_group_id=1", "data_id=2 random_reward_group_id=2", "data_id=3 random_reward_group_id=3"]),
            (RANDOM_REWARD, ["group_id=1 reward_type=RANDOM_BOX id=1 value_min=10 value_max=10 prob=10000",
                "group_id=2 reward_type=RANDOM_BOX id=3 value_min=2 value_max=2 prob=10000", "group_id=3 reward_type=GOLD prob=10000"]));
        var rewards = new List<RandomRewardData>();
        data.CalcRandombox(1, rewards);
        Assert.Empty(rewards);

        for (var i = 0; i < 6000; i++)
            data.CalcRandombox(2, rewards);
        Assert.Equal(12_000, rewards.Count);
    }

    [Fact]
    public void Lookups_by_threshold_search_the_rows_in_their_order()
    {
        var data = Table.Data(
            (LEAGUE, ["data_id=1 starting_rank=10", "data_id=2 starting_rank=20"]),
            (VIP, ["data_id=1 vip_point=10 tower_reward_up=5", "data_id=2 vip_point=100"]),
            (DEVIL_CHALLENGE_REWARD, ["data_id=1 available=y damage=1000", "data_id=1 available=y damage=5000"]),
            (SYSTEM_CHAT, ["msg_type=1 league=LEAGUE_SILVER item_grade=GRADE_5", "msg_type=1 league=LEAGUE_DIAMOND item_grade=GRADE_9"]),
            (HERO_TRANSCENDENCE, ["hero_id=1 level=1 m_l=100 m_ps_l=1", "hero_id=1 level=2 m_l=200 m_ps_l=2", "hero_id=1 level=3 m_l=300 m_ps_l=3"]));
        Assert.Equal([1, 1, 2, null], new[] { -1, 9, 10, 30 }.Select(rank => data.GetLeague(rank)?.DataId));
        Assert.Equal([null, 1, 2], new[] { 9, 99, 100 }.Select(point => data.GetVipDataByPoint(point)?.DataId));
        Assert.Equal(5, data.GetVipData(1)!.AbilityList[6].Value);
        Assert.Equal([null, 1000, 1000, 5000], new[] { 1000, 1000.5, 5000, 5001 }.Select(damage => data.GetDevilChallengeReward(1, damage)?.Damage));
        Assert.Equal([ItemGrade.GRADE_5, ItemGrade.GRADE_9, ItemGrade.GRADE_None],
            new[] { LeagueType.LEAGUE_IRON, LeagueType.LEAGUE_GOLD, LeagueType.LEAGUE_CHALLENGER }
                .Select(league => data.GetSystemMsgItemGrade((SystemMsgType)1, league)));
        Assert.Equal([(1, 200), (1, 200), (2, 300), (3, 0)],
            new[] { 50, 150, 200, 300 }
                .Select(level => (data.GetCurrentMaxPassiveSkill(1, level), data.GetNextHeroLevelToExpandPassiveSkillMaxLevel(1, level))));
    }

    [Fact]
    public void Without_a_row_a_lookup_returns_null_or_an_empty_value_or_throws()
    {
        var data = Table.Data(
            (DUNGEON_REWARD, ["region_id=1 reward_value=5"]), (COSTUME, ["type=WEAPON data_id=4 available=y"]), (PVP_REWARD, ["league_id=1"]));
        Assert.Equal([null, 5, null], new[] { 0, 1, 2 }.Select(stage => data.GetDungeonReward(1, stage)?.Value));
        Assert.Equal((4, null), (data.GetCostumeData(4)?.Id, data.GetCostumeDatas(CostumeType.COSTUME)));
        Assert.Equal(0, data.GetMapData(8).Id);
        Assert.Equal(0, data.GetRandomBoxData(8).Id);
        Assert.Empty(data.GetPetDatas());
        Assert.Throws<KeyNotFoundException>(() => data.GetPetData(1));
        Assert.Throws<KeyNotFoundException>(() => data.GetCreature(1));
        Assert.Contains("PET_LIMIT", Assert.Throws<KeyNotFoundException>(() => data.GetRuleServer("PET_LIMIT")).Message);
    }

    [Theory]
    [InlineData("ab", true)]
    [InlineData("a", false)]
    [InlineData("a.b_@", true)]
    [InlineData("a b", false)]
    [InlineData("가나다라마바사아", true)]
    [InlineData("가나다라마바사아자", false)]
    [InlineData("ab👍", false)]
    public void Names_have_a_form(string name, bool allowed) =>
        Assert.Equal(allowed, Regex.IsMatch(name, GameLogic.Instance.GetNameRegexPattern()));

    [Theory]
    [InlineData("\u3164\u3164", "")]
    [InlineData("\u2800 \u115F\u1160\uFFA0\u034F", "")]
    [InlineData("\u0301\u20DD \u0301a\u3164b", "ab")]
    [InlineData(" a\r\nb\u202E\u200B", "a b")]
    [InlineData("예\u1100\u1161\u11A8 한글", "예\u1100\u1161\u11A8 한글")]
    [InlineData("ガ\u30AB\u3099 日本語、カ゛", "ガ\u30AB\u3099 日本語、カ゛")]
    [InlineData("李小龍 é e\u0301 Việt ไม่ 👍🏽", "李小龍 é e\u0301 Việt ไม่ 👍🏽")]
    public void Plain_text_loses_what_cannot_be_seen_and_no_word(string written, string expected) => Assert.Equal(expected, PlainText.Of(written));

    [Fact]
    public void Banned_words_are_found_inside_texts_whatever_their_case()
    {
        var data = Table.Data((INSULT, ["insult=Grump", "insult="]));
        Assert.True(data.IsInsultText("you GRUMPY man"));
        Assert.False(data.IsInsultText("fine"));
        Assert.Equal("ab", GameLogic.Instance.RemoveWhiteSpace(" a\u3000b\n"));
    }
}
