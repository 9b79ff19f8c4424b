using System.Numerics;
using Engine;
using Engine.Tweens;

namespace Tests.Engine;

public sealed class TweenTests : GameTest
{
    [Fact]
    public void Steps_are_appended_joined_and_inserted_at_their_times()
    {
        var node = Start().AddNode("a");
        var seen = new List<string>();
        new Sequence()
            .Append(node.MoveTo(new(10, 0, 0), 0))
            .Append(node.MoveXTo(20, 1).With(Ease.Linear))
            .Join(node.ScaleTo(3, 0.5f).With(Ease.Linear))
            .Wait(0.5f)
            .Call(() => seen.Add("end"))
            .CallAt(0.25f, () => seen.Add("quarter"))
            .Play();
        Assert.Equal(10, node.LocalPosition.X);
        Seconds(0.5f);
        Assert.Equal(15, node.LocalPosition.X, 0.01);
        Assert.Equal(3, node.LocalScale.X, 0.01);
        Assert.Equal(["quarter"], seen);
        Seconds(1.1f);
        Assert.Equal(["quarter", "end"], seen);
        Assert.Equal((20, 0), (node.LocalPosition.X, Game.Tweens.Count));
    }

    [Fact]
    public void A_swinging_loop_runs_backwards_and_a_restarting_one_jumps_to_the_start()
    {
        var scene = Start();
        var (swing, again) = (scene.AddNode("swing"), scene.AddNode("again"));
        new Sequence().Append(swing.MoveXTo(60, 1).With(Ease.Linear)).Loop(swinging: true).Play();
        new Sequence().Append(again.MoveBy(new(60, 0, 0), 1).With(Ease.Linear)).Loop().Play();
        Seconds(1.5f);
        Assert.Equal(30, swing.LocalPosition.X, 0.1);
        Assert.Equal(30, again.LocalPosition.X, 0.1);
        Seconds(1);
        Assert.Equal(30, swing.LocalPosition.X, 0.1);
        Assert.Equal(30, again.LocalPosition.X, 0.1);
    }

    [Fact]
    public void A_loop_reverses_each_of_its_steps_or_restarts_from_the_first_values()
    {
        var scene = Start();
        var (swing, again) = (scene.AddNode("swing"), scene.AddNode("again"));
        new Sequence()
            .Append(swing.MoveXTo(60, 1).With(Ease.Linear)).Append(swing.MoveXTo(0, 0)).Append(swing.MoveXTo(-60, 1).With(Ease.Linear))
            .Loop(swinging: true).Play();
        new Sequence().Append(again.MoveXTo(60, 1)).Append(again.ScaleTo(3, 1)).Loop().Play();
        foreach (var x in new[] { 30, -30, -30, 30, 30 })
        {
            Seconds(0.5f);
            Assert.Equal(x, swing.LocalPosition.X, 1.1f);
            Assert.Equal(again.LocalPosition.X > 59, again.LocalScale.X > 1);
            Seconds(0.5f);
        }
    }

    [Fact]
    public void Tweens_stop_with_time_with_their_target_and_when_killed()
    {
        var scene = Start();
        var (first, second) = (scene.AddNode("first"), scene.AddNode("second"));
        first.JumpTo(new(10, 0, 0), 5, 2, 1).Play();
        second.ShakeAngles(new(0, 15, 0), 10, 1).Play();
        Game.Time.Scale = 0;
        Seconds(1);
        Assert.Equal(Vector3.Zero, first.LocalPosition);
        Game.Time.Scale = 1;
        Seconds(0.25f);
        Assert.Equal(5, first.LocalPosition.Y, 0.1);
        second.KillTweens();
        var again = second.MoveXTo(60, 1).Play();
        again.Kill();
        again.Play();
        Seconds(0.5f);
        Assert.InRange(second.LocalPosition.X, 0, 59);
        again.Kill();
        new Sequence().Append(first.MoveXTo(90, 1)).Play(second.Add<Witness>());
        second.ActiveSelf = false;
        second.ActiveSelf = true;
        Seconds(0.1f);
        Assert.InRange(first.LocalPosition.X, 0, 10);
        first.Destroy();
        Step();
        Assert.Equal(0, Game.Tweens.Count);
    }
}
