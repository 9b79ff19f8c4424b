using Engine;
using Engine.Ui;
using Kestrune;
using Tests.Engine;

namespace Tests.Client;

/// <summary>What is drawn over and behind the fights comes, moves and goes by itself.</summary>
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
    public void Speed_lines_race_to_the_left_until_they_are_hidden()
    {
        var canvas = Game.Scenes.Active.AddNode("Canvas Nearest");
        var lines = canvas.AddChild("Lines").Add<MovingLineEffect>();
        Seconds(1);
        Assert.Single(canvas.Children);

        lines.Scrolling = true;
        Seconds(2);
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
}
