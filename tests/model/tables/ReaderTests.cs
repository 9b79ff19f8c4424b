using System.Text;
using GameStruct;
using static GameStruct.CommonDataType;

namespace Tests.Model.Tables;

public sealed class ReaderTests
{
    [Fact]
    public void Every_table_has_a_reader_and_its_place_in_a_full_read()
    {
        var data = new CommonData();
        var order = CommonData.ReadOrder.ToList();
        Assert.Equal(88, order.Distinct().Count());
        Assert.Equal((ACHIEVEMENT_PASS, CONTENT_QUOTA), (order[11], order[13]));
        Assert.All(order, type => Assert.NotNull(data.ReaderOf(type)));
        Assert.Equal("Data: pvp_data", $"Data: {CommonData.NameOf(PVP_REWARD)}");
    }

    [Fact]
    public void Cells_are_read_as_the_types_of_their_fields()
    {
        var data = Table.Data((SKILL, ["creature_type=KNIGHT group_id=2.9 data_id=3 cooltime=1.2E+1 reset_animation=Y collision_check=y " +
            "effect_type_1=DAMAGE effect_type_2=STUN base_value_2=5 level_up_value_1=0.5"]));
        var skill = data.GetSkillData(CreatureType.KNIGHT, 2)!;
        Assert.Equal((3, 12f, false, true), (skill.Id, skill.Cooltime, skill.ResetAnimation, skill.CollisionCheck));
        Assert.Equal((ItemGrade.GRADE_1, ""), (skill.Grade, skill.NameAlias));
        Assert.Equal([SkillEffectType.DAMAGE, SkillEffectType.STUN], skill.EffectList);
        Assert.Empty(skill.BaseValues);
        Assert.Equal([0.5], skill.LevelUpValues);
    }

    [Fact]
    public void Reading_only_the_version_leaves_a_table_empty()
    {
        var data = Table.Data((RING, ["data_id=1", "data_id=2"]));
        Assert.Equal(2, data.GetRingDatas().Count);
        Assert.Equal(7, data.ReaderOf(RING)(Table.Of("data_id=1"), true));
        Assert.Empty(data.GetRingDatas());
    }

    [Theory]
    [InlineData(GROCERY, "id=1 idalias=A", "id=2 idalias=A", 2)]
    [InlineData(RING, "data_id=1 icon_img=1", "data_id=1 icon_img=2", 1)]
    [InlineData(PET, "data_id=1 available=y max_level=1", "data_id=1 available=y max_level=2", 0)]
    [InlineData(PET, "data_id=1 available=y max_level=1", "data_id=1 max_level=2", 1)]
    public void A_repeated_key_replaces_the_row_is_ignored_or_is_an_error(CommonDataType type, string first, string second, int expected)
    {
        var data = new CommonData();
        if (expected == 0)
        {
            var error = Assert.Throws<InvalidDataException>(() => data.ReaderOf(type)(Table.Of(first, second), false));
            Assert.StartsWith("row 2: ", error.Message);
            return;
        }

        data.ReaderOf(type)(Table.Of(first, second), false);
        Assert.Equal(expected, type switch
        {
            GROCERY => data.GetGroceryData("A")!.Id,
            RING => int.Parse(data.GetRingData(1).IconImg),
            _ => data.GetPetData(1).MaxLevel,
        });
    }

    [Theory]
    [InlineData("data_id=1 grade=GRADE_99", "row 1: grade is 'GRADE_99' where a member of ItemGrade is expected")]
    [InlineData("data_id=many", "row 1: data_id is 'many' where a number is expected")]
    public void An_error_names_row_column_and_what_was_expected(string row, string message) =>
        Assert.Equal(message, Assert.Throws<InvalidDataException>(() => Table.Data((EQUIPMENT_COLLECTION, [row]))).Message);

    [Theory]
    [InlineData(GROCERY, "<item><id>1</id></item>", "row 1: idalias is '' where a value is expected")]
    [InlineData(HELP, "<item><contents/></item><item><name_alias>A</name_alias></item>", "row 2: contents is '' where a value is expected")]
    [InlineData(RANDOM_REWARD, "<item><group_id/></item>", "row 1: group_id is '' where a value is expected")]
    [InlineData(RING, "<item><data_id>1,5</data_id></item>", "row 1: data_id is '1,5' where a number is expected")]
    [InlineData(RING, "<item><data_id>1</data_id></item><item><data_id>", "The 'data_id' start tag")]
    [InlineData(LEVEL_STAT, "<item><stat_type>STR</stat_type><max_level>1</max_level></item>", "STR has no gains")]
    [InlineData(RING, "", "the table has no rows")]
    public void A_table_that_does_not_read_says_where(CommonDataType type, string rows, string message)
    {
        var document = new MemoryStream(Encoding.UTF8.GetBytes($"<root>{rows}</root>"));
        Assert.StartsWith(message, Assert.Throws<InvalidDataException>(() => new CommonData().ReaderOf(type)(document, false)).Message);
    }

    [Fact]
    public void Some_columns_are_cut_to_whole_numbers()
    {
        var data = Table.Data(
            (DEVIL_ABILITY, ["data_id=1 available=y ability_value=2.5"]), (FOLLOWER_QUEST, ["data_id=1 available=y reward_value=10.9"]),
            (PACKAGE, ["iap_data_id=1 popup_duration=65537.9"]));
        Assert.Equal((2, 10, 1),
            (data.GetDevilAbilityData(1)![0].AilityValue, data.GetFollowerQuestData(1)!.Reward.Value, data.GetPackageData(1)!.PopUpDuration));
    }

    [Fact]
    public void Without_available_rows_a_shop_is_empty_and_a_quota_is_missing()
    {
        var data = Table.Data((SHOP, ["shop_type=SHOP_PET data_id=1"]), (CONTENT_QUOTA, ["type=LOTTERY sub_type=1"]));
        Assert.Empty(data.GetShopDatas(ShopType.SHOP_PET));
        Assert.False(data.HasShopDatas(ShopType.SHOP_PET));
        Assert.Null(data.GetContentQuotaDatas(ContentQuotaType.LOTTERY));
    }

    [Fact]
    public void Only_items_right_below_the_root_are_rows()
    {
        var data = new CommonData();
        var table = "<root><old><item><data_id>1</data_id></item></old><item>note<data_id>2</data_id></item><item/></root>"u8.ToArray();
        data.ReadRing(new MemoryStream(table), false);
        Assert.Equal([2, 0], data.GetRingDatas().Keys);
    }

    [Fact]
    public void Lists_of_equipment_stay_the_same_objects()
    {
        var data = new CommonData();
        var armor = data.ArmorList;
        for (var i = 0; i < 2; i++)
            data.ReadEquipment(Table.Of("data_id=4001 equipment_type=ARMOR"), false);
        Assert.Single(armor);
    }

    [Fact]
    public void Texts_and_achievements_of_several_tables_share_one_map()
    {
        var data = Table.Data(
            (TEXT_REF, ["alias=A en=first"]), (TEXT_REF_HELP, ["alias=A en=second", "alias=B ko=b"]),
            (ACHIEVEMENT,
            [
                "id=1 sub_id=1 available=y repeat_type=ACHIEVEMENT_REPEAT name_alias=N",
                "id=1 sub_id=2 available=y repeat_type=ACHIEVEMENT_REPEAT",
            ]),
            (ACHIEVEMENT_PASS, ["id=9 sub_id=1 available=y repeat_type=ACHIEVEMENT_REPEAT name_alias=P", "id=9 sub_id=2"]));
        Assert.Equal(("first", ""), (data.GetTextAlias()["A"][Language.ENGLISH], data.GetTextAlias()["B"][Language.ENGLISH]));
        Assert.Equal(["N", "N", "P"], data.GetAchievementDatasByType(AchievementType.ACHIEVEMENT_REPEAT)!.Select(row => row.NameAlias));
        Assert.Equal(3, data.GetAchievementTypeCount(AchievementType.ACHIEVEMENT_REPEAT));

        Assert.Throws<InvalidDataException>(() => data.ReadAchievement(Table.Of("id=1 sub_id=1 available=y"), false));
        data.ForgetAchievements();
        data.ReadAchievement(Table.Of("id=1 sub_id=1 available=y"), false);
    }

    [Fact]
    public void League_values_are_powers_of_the_boss_number_and_linear_between_the_ranks()
    {
        const string League = "contents_type=LEAGUE hp_boss_no_exponent=2 damage_boss_no_exponent=1 gold_boss_no_exponent=1 exp=10";
        var data = Table.Data((BATTLE_CONTENTS,
        [
            $"{League} boss_no=4 boss_rank=1", $"{League} boss_no=2 boss_rank=2",
            "data_id=11001 contents_type=DUEL boss_no=3 hp_boss_no_exponent=2 attack_speed=1",
        ]));
        double Hp(int id) => data.GetBattleContentsData(id).BattleParam.Hp;

        Assert.Equal([1, 7, 13, 19, 25, 36, 90], new[] { 1, 2, 3, 4, 5, 6, 11001 }.Select(Hp));
        var second = data.GetBattleContentsData(2);
        Assert.Equal((3.0, 30, 2), (second.Gold, second.Exp, second.BossNo));
        Assert.Equal(1.5, data.GetBattleContentsData(11001).BattleParam.AttackSpeed);
        Assert.Equal(0, data.GetBattleContentsData(7).Id);
    }

    [Fact]
    public void A_compressed_table_can_be_read_and_a_damaged_one_is_an_error()
    {
        var blob = GameUtil.Compress("héllo");
        Assert.Equal([6, 0, 0, 0], blob[..4]);
        Assert.Equal("héllo", GameUtil.Decompress(blob));
        foreach (var length in new byte[] { 0, 3, 200 })
            Assert.Equal("héllo", GameUtil.Decompress([length, .. blob[1..]]));
        Assert.ThrowsAny<InvalidDataException>(() => GameUtil.Decompress([1, 0, 0, 0, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9]));
    }
}
