using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class ContentRulesTests : RulesTest
{
    readonly RichPlayer rich;

    public ContentRulesTests(RichPlayer rich)
    {
        this.rich = rich;
        rich.Begin();
    }

    [Theory]
    [InlineData(2, 0)]
    [InlineData(3, 3)]
    public void A_sweep_takes_free_entrances_then_tickets_or_nothing_at_all(int tickets, int used)
    {
        var ticket = Data.GetGroceryData("ITEM_DUNGEON_TICKET")!.Id;
        Storage.UpdateItem(ItemType.GROCERY, ticket, tickets, replace: true);
        SetQuota(ContentQuotaType.DUNGEON_MAX_SWEEP, 1, 10);
        SetQuota(ContentQuotaType.DUNGEON_FREE_ENTRANCE, 1, 2);
        Player.SweepDungeon(1, 5, consumeQuota: true);
        Assert.Equal(tickets - used, Player.GetItemCount(ticket));
        Assert.Equal(used > 0 ? (5, 0) : (10, 2), (Quota(ContentQuotaType.DUNGEON_MAX_SWEEP, 1), Quota(ContentQuotaType.DUNGEON_FREE_ENTRANCE, 1)));
    }

    [Fact]
    public void A_sweep_for_experience_takes_no_entry_from_a_hero_at_the_last_level()
    {
        const int School = 2;
        Storage.AddHeroLevel(CreatureType.KNIGHT, 1, 9_998);
        SetQuota(ContentQuotaType.DUNGEON_MAX_SWEEP, School, 10);
        SetQuota(ContentQuotaType.DUNGEON_FREE_ENTRANCE, School, 3);
        Player.SweepDungeon(School, 1, consumeQuota: true);
        Storage.AddHeroLevel(CreatureType.KNIGHT, 1, 1);
        Player.SweepDungeon(School, 1, consumeQuota: true);
        Assert.Equal(2, Quota(ContentQuotaType.DUNGEON_FREE_ENTRANCE, School));
    }

    [Fact]
    public void A_dungeon_pays_the_highest_stage_cleared()
    {
        RewardData? paid = null;
        Player.DungeonResultEvent += (_, reward) => paid = reward;
        Player.UpdateDungeonClear(1, 3);
        Player.UpdateDungeonClear(1, 2);
        Player.GetDungeonReward(1, 2, isSweep: false);
        var third = paid!.Value;
        Storage.UpdateDungeon(1, short.MaxValue);
        Player.GetDungeonReward(1, 2, isSweep: false);
        Assert.Equal(Data.GetDungeonReward(1, 3)!.Value / Data.GetDungeonReward(1, 1)!.Value, third / paid.Value, 6);
    }

    /// <summary>Bonuses make most amounts fractional, so the shown and the paid amount must be rounded in the same way.</summary>
    [Fact]
    public void The_amount_shown_in_a_result_is_the_amount_paid()
    {
        var told = new RewardData();
        Player.DungeonResultEvent += (_, reward) => told = reward;
        Player.DefensiveBattleResultEvent += (_, reward) => told = reward;
        Player.GiveReward(new() { ItemType = ItemType.VIP, Value = Data.GetVipData(7)!.VipPoint });
        for (var step = 1; step < 12; step++)
        {
            Player.UpdateDungeonClear(3, step);
            Assert.Equal(Paid(Player.GetClearReward(3), static () => Player.GetDungeonReward(3, 1, isSweep: false)), told.Value);
            Player.GiveDefensiveBattleReward(1, step);
            Assert.Equal(Paid(told, () => Player.GetDefensiveBattleReward(told)), told.Value);
        }

        static double Paid(RewardData reward, Action give)
        {
            var before = Player.Has(reward.ItemType, reward.DataId);
            give();
            return Player.Has(reward.ItemType, reward.DataId) - before;
        }
    }

    [Fact]
    public void The_vip_level_raises_the_rewards_of_duel_raid_and_tower()
    {
        Assert.Equal([1000, 1000, 1000], Rewards());
        Player.GiveReward(new() { ItemType = ItemType.VIP, Value = Data.GetVipData(30)!.VipPoint });
        AbilityType[] benefits = [AbilityType.DUEL_CHALLENGE_REWARD_UP, AbilityType.RAID_CHALLENGE_REWARD_UP, AbilityType.TOWER_REWARD_UP];
        Assert.All(benefits, static benefit => Assert.True(Player.GetVipBenefits(benefit) > 0));
        Assert.Equal(benefits.Select(static benefit => Player.Whole(1000 * (1 + Player.GetVipBenefits(benefit)))), Rewards());

        static IEnumerable<double> Rewards() => new object[]
        {
            new FinishDuelSuccessResPacket { RewardDiamond = 1000 }, new RaidResultSuccessResPacket { RewardDiamond = 1000 },
            new TowerResultResPacket { Reward = new() { ItemType = ItemType.DIAMOND, Value = 1000 } },
        }.Select(static answer => Battle.RewardOf(answer)!.Value);
    }

    [Fact]
    public void Followers_leave_return_and_bring_their_reward()
    {
        Player.refreshFollowerQuest();
        var quest = Data.GetFollowerQuestData(Storage.GetFollowerQuest(0)!.DataId)!;
        var grade = (int)quest.FellowerGrade;
        for (var i = 0; i < quest.RequiredFellower; i++)
        {
            Player.AcceptFollowerQuest(0);
            Assert.Equal(0, Storage.GetFollowerQuest(0)!.Progress);
            Player.HireFollower(grade);
        }

        Player.AcceptFollowerQuest(0);
        Player.GetFollowerQuestReward(0);
        Assert.Equal((1, 0), (Storage.GetFollowerQuest(0)!.Progress, Storage.GetFollower(grade)!.Count));

        // The hourly refresh keeps a finished quest until its reward has been taken.
        var offered = Storage.GetFollowerQuest(0)!.DataId;
        Storage.UpdateFollowerQuest(0, rich.Clock.Now.DateTime, 2);
        rich.Clock.Now += TimeSpan.FromHours(1);
        Player.checkFollowerQuestRefreshTime();
        Assert.Equal((offered, 2), (Storage.GetFollowerQuest(0)!.DataId, Storage.GetFollowerQuest(0)!.Progress));
        Player.GetFollowerQuestReward(0);
        Assert.Equal((3, quest.RequiredFellower), (Storage.GetFollowerQuest(0)!.Progress, Storage.GetFollower(grade)!.Count));
        Player.checkFollowerQuestRefreshTime();
        Assert.Equal(3, Storage.GetFollowerQuest(0)!.Progress);
        rich.Clock.Now += TimeSpan.FromHours(1);
        Player.checkFollowerQuestRefreshTime();
        Assert.Equal(0, Storage.GetFollowerQuest(0)!.Progress);

        Player.HireFollower(grade);
        Assert.Equal(quest.RequiredFellower + 1, Storage.GetFollower(grade)!.MaxCount);
    }

    [Fact]
    public void Every_class_of_followers_that_can_be_hired_is_asked_for_by_a_quest()
    {
        var chances = Data.GetRandomBoxData(Data.GetShopData(ShopType.SHOP_FOLLOWER, 1)!.Reward.DataId)!.GradeProbs;
        Assert.Equal(chances.Index().Where(static grade => grade.Item > 0).Select(static grade => (ItemGrade)grade.Index),
            Data.GetFollowerQuestDatas().Select(static quest => quest.FellowerGrade).Distinct().Order());
    }

    [Fact]
    public void Three_different_monsters_race()
    {
        for (var i = 0; i < 50; i++)
        {
            Player.CreateMonsterRaceInfo();
            Assert.Equal(3, Player.MonsterRaceInfo.MonsterIdList.Distinct().Count());
            Assert.InRange(Player.MonsterRaceInfo.MapId, 1, 8);
            Player.resetMonsterRaceInfo();
        }
    }

    static int Quota(ContentQuotaType type, int subType) => Storage.GetContentQuota(type, subType)!.Value;

    static void SetQuota(ContentQuotaType type, int subType, int value) => Storage.UpdateContentQuota(type, subType, default, value);
}
