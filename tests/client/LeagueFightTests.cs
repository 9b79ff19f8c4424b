using System.Numerics;
using Engine;
using Engine.Effects;
using Engine.Drawing;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class LeagueFightTests : PlayTest
{
    [Fact]
    public void A_new_player_wins_the_first_fight_is_paid_and_starts_the_next()
    {
        EnterAgain();
        var (gold, stage) = (Player.Instance.UserProperty.Gold, Player.Instance.UserProperty.MaxStageNo);
        Until(static () => Battle.Instance.InBattle, "the first fight");
        var banner = Find("UIWorld/LeagueResults/BossKillReward")!;
        Until(() => banner.Active && banner.Get<Group>()!.Alpha == 1, "the new rank");
        Assert.Same(banner.Find("Ground"), Game.Input.Hit(PlaceOf(banner), out _));
        Assert.Equal("[ League ] Rank\u00a024 -> Rank\u00a023", Find("UIWorld/LeagueResults/BattleResult/Rating")!.Get<Text>()!.Value);
        Until(static () => IsOffered, "the next fight");

        Assert.Equal(stage + 1, Player.Instance.UserProperty.MaxStageNo);
        Assert.True(Player.Instance.UserProperty.Gold > gold);

        Press("BattleMode/Ground/Start");
        Until(static () => Battle.Instance.InBattle, "the second fight");
        Assert.Equal(stage + 2, Battle.Instance.StageNo);
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    [Fact]
    public void The_same_seed_gives_the_same_course_of_events()
    {
        var courses = new List<(TimeSpan, double, long, int, int)>();
        for (var run = 0; run < 2; run++)
        {
            var began = Clock.Now;
            EnterAgain();
            Until(static () => IsOffered, "the next fight");
            var user = Player.Instance.UserProperty;
            courses.Add((Clock.Now - began, user.Gold, user.Diamond, GameUtil.Random(0, int.MaxValue), Game.Random.Next()));
            Game.End();
            Directory.Delete(Data, recursive: true);
        }

        Assert.Equal(courses[0], courses[1]);
    }

    [Fact]
    public void After_a_victory_its_result_and_the_new_contents_are_shown_without_overlapping()
    {
        EnterAgain();
        var player = Player.Instance;
        player.Storage.UpdateSP(CreatureType.KNIGHT, 100);
        player.UpgradeStat(StatType.STR, 100);
        player.Storage.UpdateMaxStage((int)DataGame.Instance.CommonData.GetRuleServer("CONTENTS_LIMIT_FOR_TRAINING") - 1);
        Battle.Instance.GoLeagueBattle(0);
        var (result, rank) = (Find("UIWorld/LeagueResults/BattleResult")!, Find("UIWorld/LeagueResults/BossKillReward")!);
        Until(() => result.Active, "the victory");
        Assert.True(EdgesOf(Find("Canvas Popup/ConfirmPanel/Panel")!).Top >= EdgesOf(rank).Foot);
        Until(static () => Find("Canvas Top/Notify") != null, "a toast");
        var toast = Find("Canvas Top/Notify")!;
        Assert.True(EdgesOf(toast).Top >= EdgesOf(result).Foot && EdgesOf(toast).Foot <= EdgesOf(rank).Top);
    }

    [Fact]
    public void After_a_promotion_the_new_league_is_named_above_the_field_and_in_the_result()
    {
        EnterAgain();
        var player = Player.Instance;
        player.Storage.UpdateSP(CreatureType.KNIGHT, 20000);
        player.UpgradeStat(StatType.STR, 10000);
        player.UpgradeStat(StatType.HP, 10000);
        var first = DataGame.Instance.CommonData.GetLeagueDatas()[0];
        player.Storage.UpdateMaxStage(first.StartingRank - 1);
        Battle.Instance.GoLeagueBattle(0);
        Until(static () => IsOffered, "the next fight");
        Assert.Equal(first.StartingRank, player.UserProperty.MaxStageNo);
        var league = DataGame.Instance.GetLeagueName(first.DataId + 1);
        Assert.StartsWith(league, Find("UIWorld/League/Name")!.Get<Text>()!.Value, StringComparison.Ordinal);
        Assert.Equal("[ League ] [Bronze] Rank\u00a030", Find("UIWorld/LeagueResults/BattleResult/Rating")!.Get<Text>()!.Value);
    }

    [Fact]
    public void The_gold_of_a_victory_flies_to_its_counter()
    {
        EnterAgain();
        var coins = Find("Canvas Main/CanvasMain/Gold")!.Get<Particles>()!;
        Until(() => coins.Count > 0, "the gold");
        var counter = PlaceOf("Canvas Main/CanvasMain/MoneyFrame/Gold/Icon");
        var nearest = float.MaxValue;
        Until(
            () =>
            {
                foreach (var item in Game.Paint().Items)
                {
                    if (item.Sprite?.Name == "icon_gold" && item.Place.M12 != 0)
                        nearest = MathF.Min(nearest, Vector2.Distance(item.Place.Translation, counter));
                }

                return coins.Count == 0;
            }, "the end of its flight", seconds: 2);
        Assert.InRange(nearest, 0, 60);
    }

    [Fact]
    public void After_a_defeat_the_rank_stays_and_the_next_fight_begins_with_full_health()
    {
        EnterAgain();
        Player.Instance.Storage.UpdateMaxStage(400);
        Battle.Instance.GoLeagueBattle(0);
        var lost = 0;
        Battle.BattleDefeatedEvent += _ => lost++;
        Until(static () => IsOffered, "the end of the fight");

        Assert.Equal((1, 400), (lost, Player.Instance.UserProperty.MaxStageNo));
        Assert.True(Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.PlayBattleParam.Hp < 1);

        Press("BattleMode/Ground/Start");
        Until(static () => Battle.Instance.InBattle, "another try");
        var hero = Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!;
        Assert.Equal(hero.BattleParam.Hp, hero.PlayBattleParam.Hp);
        Assert.Equal(1, Battle.Instance.GetBattleUnitCount(BattleUnit.EnemySide));
    }

    [Fact]
    public void Every_skill_can_be_cast_and_ends()
    {
        EnterAgain();
        var state = Player.Instance.Storage;
        var groups = DataGame.Instance.CommonData.GetSkillDatas(CreatureType.KNIGHT)!.Keys.Where(static id => id > 0).ToList();
        foreach (var id in groups)
            state.AddSkill(new() { Type = (byte)CreatureType.KNIGHT, DataId = id, Count = 1, Level = 1, TranscendenceLevel = 1 });
        state.UpdateMaxStage(400);
        DataGame.Instance.ClientStoredData.AutoSkill = false;
        Battle.Instance.GoLeagueBattle(0);
        Until(static () => Battle.Instance.InBattle, "the fight");
        var hero = Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!;
        Until(() => hero.State == CreatureState.ATTACK, "the first blow");

        foreach (var id in groups)
        {
            foreach (var side in new[] { BattleUnit.HeroSide, BattleUnit.EnemySide })
                Battle.Instance.GetBattleUnit(side, 0)!.AttachSkillEffect(SkillEffectType.SHIELD, 1e15);
            state.UpdateActionSkillDeckSlot(0, 0, (short)id);
            // A dash of the skill before may have moved the hero out of range, so the skill is tried for some seconds.
            Until(
                () =>
                {
                    hero.UseSkill(id);
                    return hero.GetSkillInfo(id)!.Activated;
                }, $"skill {id}", seconds: 3);
        }

        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    static (float Top, float Foot) EdgesOf(Node node)
    {
        var (middle, box) = (PlaceOf(node).Y, node.Get<Rect>()!.Box);
        return (middle - box.Y - box.W, middle - box.Y);
    }

    static bool IsOffered => Find("BattleMode") is { ActiveSelf: true };
}
