using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class DrawRulesTests : RulesTest
{
    const ShopType Draws = ShopType.SHOP_EQUIPMENT_DRAW;
    const int TenWeapons = 101, ThirtyOfAllGrades = 160;

    readonly RichPlayer rich;

    public DrawRulesTests(RichPlayer rich)
    {
        this.rich = rich;
        rich.Begin(diamonds: 1_000_000_000);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(49, 0)]
    [InlineData(50, 1)]
    [InlineData(79, 1)]
    [InlineData(80, 2)]
    [InlineData(100, 3)]
    public void A_roll_falls_on_the_grade_whose_weight_it_reaches_into(int roll, int grade) =>
        Assert.Equal((ItemGrade)grade, CommonData.GradeOf(new() { GradeProbs = [50, 30, 20] }, roll));

    [Fact]
    public void Equipment_is_drawn_as_often_as_its_weight_says()
    {
        var shop = Data.GetShopData(Draws, ThirtyOfAllGrades)!;
        var box = Data.GetRandomBoxData(shop.Reward.DataId);
        var seen = new int[24];
        var total = 0;
        for (var i = 0; i < 1000; i++)
        {
            foreach (var info in Player.DrawEquipment(Draws, ThirtyOfAllGrades))
            {
                seen[(int)info.data.Grade] += info.count;
                total += info.count;
            }
        }

        Assert.Equal(1000 * (int)shop.Reward.Value, total);
        for (var grade = 0; grade < seen.Length; grade++)
        {
            var share = (double)box.GradeProbs[grade] / box.TotalGradeProb;
            Assert.InRange(seen[grade], total * share - 5 * Math.Sqrt(total * share), total * share + 5 * Math.Sqrt(total * share));
        }
    }

    [Fact]
    public void A_draw_takes_its_price_less_the_vip_discount_and_counts_for_its_quests()
    {
        var shop = Data.GetShopData(Draws, TenWeapons)!;
        Player.GiveReward(new() { ItemType = ItemType.VIP, Value = 1_000_000 });
        Assert.Equal(30, Player.GetVipLevel());
        var price = (int)((1 - Player.GetVipBenefits(AbilityType.WEAPON_DRAW_COST_DOWN)) * shop.PriceValue);
        Assert.InRange(price, 1, shop.PriceValue - 1);
        var before = Player.UserProperty.Diamond;

        Assert.Equal(10, Player.DrawEquipment(Draws, TenWeapons).Sum(static info => info.count));

        Assert.Equal(before - price, Player.UserProperty.Diamond);
        Assert.Equal(10, Player.getAchievementRepeatCount(AchievementDataId.REPEAT_DRAW_WEAPON));
        Assert.Equal(10, Player.getAchievementRepeatCount(AchievementDataId.DRAW_REWARD_WEAPON));
        Assert.Equal(0, Player.GetEquipmentDrawLevel(DrawType.DRAW_WEAPON, (int)AchievementDataId.DRAW_REWARD_WEAPON));

        Storage.UpdateMoney(0, price - 1 - Player.UserProperty.Diamond);
        Assert.Empty(Player.DrawEquipment(Draws, TenWeapons));
        Assert.Equal(price - 1, Player.UserProperty.Diamond);
    }

    [Fact]
    public void Only_ten_draws_without_a_pause_are_reported()
    {
        const ClientLoggingType Spent = ClientLoggingType.CD_Consume_Dia_Check;
        const ClientLoggingSubType Weapons = ClientLoggingSubType.CD_DE;
        Draw(1);
        var info = Player.GetClientLoggingInfo(Spent, Weapons)!;
        Player.resetClientLoggingData(info);
        Draw(9);
        Assert.Equal((9, 900), (info.Count, info.Cost));
        Draw(1);
        Assert.Equal((0, 0), (info.Count, info.Cost));
        Draw(3);
        rich.Clock.Now += TimeSpan.FromSeconds(2);
        Draw(1);
        Assert.Equal((0, 0), (info.Count, info.Cost));

        static void Draw(int times)
        {
            for (var i = 0; i < times; i++)
                Player.DrawEquipment(Draws, TenWeapons);
        }
    }

    [Fact]
    public void Artifacts_that_can_not_grow_are_not_drawn_and_nothing_is_paid_once_none_can()
    {
        var artifacts = Data.GetArtifactInfoDatas();
        foreach (var info in artifacts.Skip(1))
            Storage.AddArtifact(new() { AbilityType = (byte)info.AbilityType, Level = (short)info.MaxLevel });
        Assert.Equal([.. Enumerable.Repeat(artifacts[0].DataId, 10)], Player.DrawArtifact(2));

        Storage.UpdateArtifact(artifacts[0].AbilityType, (short)artifacts[0].MaxLevel, 0);
        var before = Player.UserProperty.Diamond;
        Assert.Empty(Player.DrawArtifact(2));
        Assert.Equal(before, Player.UserProperty.Diamond);
    }

    [Fact]
    public void A_skill_draw_ends_even_if_all_skills_are_complete()
    {
        foreach (var group in Data.GetSkillDatas(CreatureType.KNIGHT)!.Keys)
            Storage.AddSkill(new() { Type = (byte)CreatureType.KNIGHT, DataId = group, Count = 1_000_000, TranscendenceLevel = 10 });

        Assert.Equal(10, Player.DrawSkill(Draws, 401).Sum(static info => info.count));
    }
}
