using Engine;
using Engine.Drawing;
using Engine.Rigs;
using Engine.Ui;
using GameStruct;
using Kestrune;
using Tests.Engine;

namespace Tests.Client;

/// <summary>Effects over and behind the battle appear, move and disappear by themselves.</summary>
public sealed class BattleEffectTests : GameTest, IClassFixture<BattleGround>, IDisposable
{
    readonly BattleGround ground;

    public BattleEffectTests(BattleGround ground)
    {
        this.ground = ground;
        ground.Enter(stage: 30);
        ResourceManager.Instance.LoadGroup<global::Engine.Assets.Template>("Effect");
        BattleGround.Run(static () => Battle.Instance.InBattle, 5);
    }

    public void Dispose() => ground.Leave();

    [Fact]
    public void A_cloud_leaves_on_the_right_comes_back_on_the_left_and_is_always_as_fast()
    {
        var sky = Game.Scenes.Active.AddNode("Sky");
        var cloud = sky.AddChild("Cloud");
        cloud.LocalPosition = new(10, 3, 0);
        cloud.Add(new Cloud { Duration = 4.6f });

        foreach (var (seconds, x) in new[] { (0.5f, 15f), (0.5f, -26), (3.6f, 10), (0.5f, 15) })
        {
            Seconds(seconds);
            Assert.Equal(x, cloud.LocalPosition.X, 0.5f);
        }

        sky.Destroy();
    }

    [Fact]
    public void The_hero_on_the_field_wears_at_once_what_the_player_chooses()
    {
        var player = BattleGround.Player;
        player.UpdateEquipmentCount(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, 1003, 1, eventTrigger: true);
        player.ChangeEquipment(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, grade: 2, oneHand: true);
        Assert.Contains("RIGHTHAND/Sword_OneHand_Common3", Drawn());

        player.Storage.AddCostume(new() { Type = (byte)CostumeType.COSTUME, DataId = 2 });
        player.ChangeCostume(CostumeType.COSTUME, 2);
        Assert.Contains("BODY/costume_2.torso", Drawn());

        static IEnumerable<string?> Drawn() => Game.Paint().Items.ToArray().Select(static item => item.Sprite?.Name);
    }

    [Fact]
    public void An_effect_that_is_destroyed_with_its_parent_does_not_shrink_the_pool()
    {
        const string Effect = "UIEffect/MagicEnchantRed";
        ObjectPool.Instance.CreatePool(Effect, 2);
        Seconds(0.1f);
        var row = Game.Scenes.Active.AddNode("Row");
        Assert.NotNull(DataGame.CreateEffectFromObjectPool(row, Effect, 1, default));
        row.Destroy();
        Assert.Equal(2, ObjectPool.Instance.GetPoolCount(Effect));
        Seconds(2);
        Assert.Equal(2, ObjectPool.Instance.GetPoolCount(Effect));
    }

    [Fact]
    public void An_effect_is_as_large_as_asked_for_however_often_it_is_used()
    {
        const string Effect = "UIEffect/MagicEnchantRed";
        ObjectPool.Instance.CreatePool(Effect, 1);
        Seconds(0.1f);
        var row = Game.Scenes.Active.AddNode("Row");
        for (var use = 0; use < 3; use++)
        {
            Assert.Equal(0.7f, DataGame.CreateEffectFromObjectPool(row, Effect, 0.1f, default, 0.7f)!.LocalScale.X);
            Seconds(0.2f);
        }

        row.Destroy();
    }

    [Fact]
    public void Speed_lines_race_to_the_left_until_they_are_hidden()
    {
        var canvas = Game.Scenes.Active.AddNode("Canvas Nearest");
        var lines = canvas.AddChild("Lines").Add<MovingLineEffect>();
        Seconds(1);
        Assert.Single(canvas.Children);

        lines.Scrolling = true;
        Seconds(2);
        // There may be no line at this moment, but the next one appears within half a second.
        var last = canvas.Children[^1];
        for (var frames = 0; frames < 60 && (canvas.Children.Count == 1 || canvas.Children[^1] == last); frames++)
            Step();
        Assert.InRange(canvas.Children.Count, 2, 6);
        var newest = canvas.Children[^1];
        var x = newest.LocalPosition.X;
        Seconds(0.1f);
        Assert.Equal(x - 1200 * 0.1f / 0.45f, newest.LocalPosition.X, 1f);

        lines.HideEffect();
        Seconds(0.5f);
        Assert.Single(canvas.Children);
        canvas.Destroy();
    }

    [Fact]
    public void Banners_introduce_the_opponents_and_go_when_their_time_is_over()
    {
        BattleGround.Player.UserProperty.CountryCode = "KR";
        var page = Game.Scenes.Active.AddNode("Page");
        var duel = Game.Layouts.Make("assets/Effect/DuelStart", page);
        var warning = Game.Layouts.Make("assets/Effect/BossWarning", page);
        Assert.Equal("Rowan", duel.Find("Hero/Name")!.Get<Text>()!.Value);
        Assert.Equal(Battle.Instance.MonsterStorage.UserProp.UserName, duel.Find("Enemy/Name")!.Get<Text>()!.Value);

        Seconds(2.5f);
        Assert.False(warning.Exists);
        Assert.True(duel.Exists);
        Assert.True(duel.Find("Hero")!.LocalPosition.X < duel.Find("Enemy")!.LocalPosition.X);
        duel.Get<DuelStart>()!.Hide();
        Seconds(0.1f);
        Assert.False(duel.Exists);
        page.Destroy();
    }

    [Fact]
    public void A_unit_that_is_hit_moves_back_and_returns_and_all_its_parts_fade_together()
    {
        var hero = Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!;
        var figure = hero.Node.GetBelow<RigView>()!;
        HoldRival();
        var place = figure.Node.LocalPosition.X;
        hero.SetBlock(2, isStun: false);
        hero.SetDamage(hero.PlayBattleParam.Hp / 2, DamageType.HURT, CreatureType.MONSTER);
        Seconds(0.1f);
        Assert.InRange(figure.Node.LocalPosition.X, place - 0.25f, place - 0.05f);
        hero.AttachSkillEffect(SkillEffectType.SHIELD, 1e15);
        Seconds(0.8f);
        Assert.Equal(place, figure.Node.LocalPosition.X, 0.01f);

        figure.Alpha = 0.5f;
        var items = Game.Paint().Items.ToArray();
        var start = Array.FindIndex(items, static item => item.Kind == DrawKind.Fade);
        Assert.Equal(0.5f, items[start].Color.A);
        var parts = items[(start + 1)..Array.FindIndex(items, start, static item => item.Kind == DrawKind.EndFade)];
        Assert.True(parts.Length > 5);
        Assert.All(parts, static part => Assert.Equal(1, part.Color.A));
    }

    [Fact]
    public void A_critical_hit_throws_further_back_than_a_plain_one()
    {
        var hero = Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!;
        var figure = hero.Node.GetBelow<RigView>()!.Node;
        HoldRival();
        hero.SetBlock(3, isStun: false);
        var plain = Thrown(DamageType.HURT);
        Assert.True(Thrown(DamageType.CRITICAL_DAMAGE) > 1.5f * plain);

        // A hit that the unit took while this figure was inactive does not move the figure later.
        figure.ActiveSelf = false;
        hero.ClearSkillEffect();
        hero.SetDamage(1, DamageType.CRITICAL_DAMAGE, CreatureType.MONSTER);
        figure.ActiveSelf = true;
        Seconds(1 / 60f);
        Assert.Equal(plain, Thrown(DamageType.HURT), 0.1f);

        float Thrown(DamageType type)
        {
            hero.ClearSkillEffect();
            hero.SetDamage(hero.BattleParam.Hp / 100, type, CreatureType.MONSTER);
            hero.AttachSkillEffect(SkillEffectType.SHIELD, 1e15);
            var furthest = 0f;
            for (var frame = 0; frame < 40; frame++)
            {
                Seconds(1 / 60f);
                furthest = MathF.Max(furthest, figure.LocalAngles.Z);
            }

            return furthest;
        }
    }

    /// <summary>Stops the opponent, so that only the test damages the hero.</summary>
    static void HoldRival()
    {
        Battle.Instance.GetBattleUnit(BattleUnit.EnemySide, 0)!.SetBlock(10, isStun: false);
        Seconds(1);
    }
}
