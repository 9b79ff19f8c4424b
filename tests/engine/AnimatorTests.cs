using System.Numerics;
using Engine.Objects;
using Engine.Rigs;

namespace Tests.Engine;

public sealed class AnimatorTests : GameTest, IDisposable
{
    const string Imp = """
        clip Idle .2 loop
        clip Dead .3
        clip Attack .3
          at .1 hit
        """;

    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly Node node;
    readonly RigView figure;
    readonly Animator animator;
    readonly List<string> seen = [];

    public AnimatorTests()
    {
        Directory.CreateDirectory(Path.Combine(folder, "rigs"));
        File.WriteAllText(Path.Combine(folder, "rigs", "imp.rig"), Imp);
        node = Start(new() { Content = folder, Assets = "" }).AddNode("imp");
        figure = node.Add(new RigView { File = "imp" });
        animator = node.Add<Animator>();
        animator.Left += name => seen.Add($"-{name}");
        animator.Happened += seen.Add;
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void An_attack_hits_once_and_is_followed_by_the_idle_animation()
    {
        for (var attack = 0; attack < 2; attack++)
        {
            animator.AnimationState = 3;
            Seconds(0.15f);
            animator.AnimationState = 3;
            Assert.Equal("Attack", figure.Playing);
            Seconds(0.4f);
        }

        Assert.Equal("Idle", figure.Playing);
        Assert.Equal(["-Idle", "hit", "-Attack", "-Idle", "hit", "-Attack"], seen);
    }

    [Fact]
    public void The_animation_of_death_is_kept_until_the_state_changes()
    {
        animator.AnimationState = 2;
        Seconds(2);
        Assert.Equal("Dead", figure.Playing);
        animator.AnimationState = 0;
        Assert.Equal("Idle", figure.Playing);
        Assert.Throws<ArgumentOutOfRangeException>(() => animator.AnimationState = 6);
    }

    [Fact]
    public void A_moving_trigger_reports_each_hit_box_once()
    {
        node.LocalScale = new(-2, 2, 1);
        var target = node.Add(new HitBox { Offset = new(1, 0), Size = new(1, 2) });
        Assert.Equal(new Vector4(-3, -2, -1, 2), target.Bounds);

        var arrow = node.Scene!.AddNode("arrow").Add(new HitBox { IsTrigger = true, Velocity = new(-6, 0), Size = new(0.5f) });
        arrow.Node.LocalPosition = new(1, 0, 0);
        arrow.Met += box => seen.Add(box.Node.Name);
        Seconds(0.25f);
        Assert.Empty(seen);
        Seconds(0.25f);
        Assert.Equal(["imp"], seen);
    }
}
