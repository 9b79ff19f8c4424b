using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Rigs;

namespace Tests.Engine;

public sealed class AnimatorTests : GameTest
{
    readonly Node node = Start().AddNode("imp");
    readonly List<string> seen = [];

    Animator Begin()
    {
        foreach (var (clip, pages) in new[] { ("Idle", 2), ("Walk", 2), ("Dead", 3), ("Attack", 3) })
        {
            for (var page = 1; page <= pages; page++)
                Game.Pictures.Add(new("Monster", $"imp.{clip}.{page}", 0, 8, 8, default, 1, 0));
        }

        node.Add(new Flipbook { Atlas = "Monster", Name = "imp", Rate = 10, HitAt = 2 });
        var animator = node.Add<Animator>();
        animator.Left += name => seen.Add($"-{name}");
        animator.Happened += seen.Add;
        return animator;
    }

    string Page => node.Get<Picture>()!.Sprite!.Name;

    [Fact]
    public void An_attack_hits_once_and_goes_over_into_idling_until_the_next()
    {
        var animator = Begin();
        for (var attack = 0; attack < 2; attack++)
        {
            animator.AnimationState = 3;
            Seconds(0.15f);
            animator.AnimationState = 3;
            Assert.Equal("imp.Attack.2", Page);
            Seconds(0.4f);
        }

        Assert.StartsWith("imp.Idle", Page, StringComparison.Ordinal);
        Assert.Equal(["-Idle", "hit", "-Attack", "-Idle", "hit", "-Attack"], seen);
    }

    [Fact]
    public void The_dead_stay_down_until_they_are_bound_anew()
    {
        var animator = Begin();
        animator.Speed = 2;
        animator.Trigger("Die");
        Assert.Equal((2, 0.3f, false), (animator.AnimationState, animator.Length, animator.Loops));
        Seconds(0.2f);
        Assert.Equal("imp.Dead.3", Page);
        Seconds(2);
        Assert.Equal("imp.Dead.3", Page);
        animator.Rebind();
        Assert.Equal("imp.Idle.1", Page);
        Assert.Throws<ArgumentOutOfRangeException>(() => animator.AnimationState = 6);
    }

    [Fact]
    public void A_flying_trigger_tells_once_whom_it_has_met()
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
