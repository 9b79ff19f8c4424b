using GameStruct;

namespace Tests.Content;

/// <summary>Rows that the code refers to by fixed ids.</summary>
public sealed class FixedIdTests
{
    static readonly CommonData Game = Tables.Game;

    [Fact]
    public void Every_battle_that_can_be_started_has_a_row()
    {
        int[] battles =
        [
            .. Enumerable.Range(1, Game.MaxStageNo), 11001, 12001,
            .. Game.GetDungeonDatas().SelectMany(row => Enumerable.Range(row.BattleStartId, row.BattleEndId - row.BattleStartId + 1)),
            .. Game.GetDimensionTowerDatas().Select(row => 13000 + row.RegionId),
            .. Tables.Cells("defensive_battle", "region_id").Select(cell => 18000 + int.Parse(cell.Value)),
            .. new[] { "defensive_battle", "military_rank", "devil_ability", "event_dungeon" }
                .SelectMany(table => Tables.Cells(table, "battle_id")).Select(cell => int.Parse(cell.Value)),
        ];
        Assert.DoesNotContain(battles, id => Game.GetBattleContentsData(id).Id != id);
        Assert.All(Enumerable.Range(1, Game.MaxStageNo),
            stage => Assert.Equal(ContentsType.LEAGUE, Game.GetBattleContentsData(stage).ContentsType));

        // A dungeon goes on to the next row until there is none, so a gap must follow its last row.
        Assert.All(Game.GetDungeonDatas(),
            row => Assert.Equal((1, 0), (row.BattleStartId % 100, Game.GetBattleContentsData(row.BattleEndId + 1).Id)));
    }

    [Fact]
    public void The_ladder_grows_with_every_stage_and_has_an_opponent_on_each()
    {
        for (var stage = 2; stage <= Game.MaxStageNo; stage++)
        {
            var (before, now) = (Strength(stage - 1), Strength(stage));
            Assert.True(now.Health > before.Health && now.Offence > before.Offence, $"stage {stage} is no harder than the one before");
        }

        Assert.Equal(Game.MaxStageNo, Tables.Rows("dummy_info").Count);
        Assert.Equal(Game.MaxStageNo, Tables.Rows("dummy_name").Count);
        Assert.All(Tables.Cells("dummy_name", "name"), cell => Assert.Matches("^[A-Za-z]{2,8}$", cell.Value));
        Assert.All(Enumerable.Range(0, Game.MaxStageNo), i => Assert.Equal(5, Game.GetDummyInfoByIndex(i)!.SkillList.Count));
        Assert.Equal(Enumerable.Range(1, 10), Game.GetLeagueDatas().Select(league => league.DataId));

        // All opponents wear armour, and those with a shield have more damage reduction.
        for (var stage = 100; stage <= Game.MaxStageNo; stage++)
            Assert.InRange(Game.GetBattleContentsData(stage).BattleParam.Defense, Game.GetDummyInfoByIndex(stage - 1)!.ShieldId > 0 ? 0.3 : 0.1, 0.5);

        // Health and damage reduction differ between opponents, but their combination grows with every stage.
        static (double Health, double Offence) Strength(int stage)
        {
            var fighter = Game.GetBattleContentsData(stage).BattleParam;
            return (fighter.Hp / (1 - fighter.Defense),
                fighter.Damage * fighter.AttackSpeed * (1 + fighter.CriticalProb / 10_000 * (fighter.CriticalDamage - 1)));
        }
    }

    [Theory]
    [InlineData("1-8 21-30 41-50 301-304 401-430 501-504 601-762 1001-1002 1021-1062 1071-1072 1081-1082 1091-1092",
        "achievement achievement_pass")]
    [InlineData("2001-2006 2021-2026 2041-2046 2101-2102 2111-2112", "achievement_event")]
    [InlineData("3001-3260", "achievement")]
    [InlineData("1-30 5001-5031", "creature")]
    public void Ids_that_the_game_counts_through_have_no_gap(string ranges, string tables)
    {
        var ids = tables.Split(' ').SelectMany(table => Tables.Cells(table, "id")).Select(cell => int.Parse(cell.Value)).ToHashSet();
        var needed = ranges.Split(' ').Select(range => range.Split('-').Select(int.Parse).ToArray()).SelectMany(range =>
            Enumerable.Range(range[0], range[1] - range[0] + 1));
        Assert.Empty(needed.Except(ids));
    }

    [Fact]
    public void Every_grade_that_a_draw_can_roll_has_something_to_draw()
    {
        for (var kind = 1; kind <= 4; kind++)
        {
            foreach (var id in Enumerable.Range(kind * 100 + 1, 10).SelectMany(id => new[] { id, id + 50 }))
            {
                var box = Game.GetRandomBoxData((int)Game.GetShopData(ShopType.SHOP_EQUIPMENT_DRAW, id)!.Reward.DataId);
                Assert.Equal(((DrawType)kind, 1000000), (box.DrawType, box.TotalGradeProb));
                var grades = (kind switch
                {
                    1 => Game.WeaponList.Select(row => row.Grade),
                    2 => Game.SecondaryList.Select(row => row.Grade),
                    3 => Game.ArmorList.Select(row => row.Grade),
                    _ => Game.GetSkillDatas(CreatureType.KNIGHT)!.Where(group => group.Key > 0).Select(group => group.Value[0].Grade),
                }).ToHashSet();
                Assert.All(box.GradeProbs.Select((weight, i) => (weight, Grade: (ItemGrade)i)).Where(row => row.weight > 0),
                    row => Assert.Contains(row.Grade, grades));
            }
        }
    }

    [Fact]
    public void Every_kind_of_product_shop_and_pass_has_a_row()
    {
        for (var type = IapType.IAP_ADS; type < IapType.IapType_End; type++)
            Assert.NotEmpty(Game.GetIapDatas(MarketType.MARKET_ANDROID, type)!);
        for (var type = PassType.PASS_NORMAL; type < PassType.PassType_End; type++)
            Assert.NotEmpty(Game.GetPassData(type)!);
        Assert.Equal(Enum.GetNames<ShopType>().SkipLast(1).Order(),
            Tables.Cells("shop", "shop_type").Select(cell => cell.Value).Distinct().Order());

        // The number of purchases is deleted when a purchase expires, so these packages must last for years.
        var growing = Game.GetIapDatas(MarketType.MARKET_ANDROID, IapType.IAP_GROWING_PACKAGE)!;
        Assert.All(growing, product => Assert.InRange(product.Duration, 3650, int.MaxValue));
        Assert.Equal(Tables.Rows("iap").Count, Tables.Cells("iap", "data_id").Select(cell => cell.Value).Distinct().Count());
    }
}
