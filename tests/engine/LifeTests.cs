using Engine;
using Engine.Objects;

namespace Tests.Engine;

public sealed class LifeTests : GameTest
{
    static readonly List<string> Seen = [];

    static Witness Add(Node node, Action<string>? then = null) => node.Add(new Witness { Seen = Seen, Do = then });

    static string Taken()
    {
        var seen = string.Join(' ', Seen);
        Seen.Clear();
        return seen;
    }

    [Fact]
    public void The_nine_methods_of_a_component_are_called_in_their_order()
    {
        var scene = Start();
        Taken();
        var node = new Node("");
        Add(node);
        node.ActiveSelf = false;
        scene.Add(node);
        Assert.Equal("", Taken());

        node.ActiveSelf = true;
        Assert.Equal("Created Visible Built", Taken());
        Step(2);
        Assert.Equal("FirstFrame FixedStep Frame LateFrame FixedStep Frame LateFrame", Taken());

        node.ActiveSelf = false;
        Step();
        node.ActiveSelf = true;
        Step();
        Assert.Equal("Hidden Visible FixedStep Frame LateFrame", Taken());

        node.Destroy();
        Step();
        Assert.Equal("Hidden Destroyed", Taken());
        Assert.False(node.Exists);
    }

    [Fact]
    public void Short_times_are_still_exact_after_a_week()
    {
        var scene = Start();
        Game.Time.Scale = 7 * 24 * 3600 * 60;
        Step();
        Game.Time.Scale = 1;
        var spark = new Node("");
        scene.Add(spark);
        spark.Destroy(0.03f);
        Step();
        Assert.True(spark.Exists);
        Step();
        Assert.False(spark.Exists);
    }

    [Fact]
    public void A_parent_is_built_before_its_children_are_created()
    {
        var scene = Start();
        Taken();
        var parent = new Node("a");
        Add(parent);
        Add(parent.AddChild("b"));
        scene.Add(parent);
        Assert.Equal("a.Created a.Visible a.Built b.Created b.Visible b.Built", Taken());
    }

    [Fact]
    public void An_object_that_hides_itself_while_being_created_waits_until_it_is_shown()
    {
        var scene = Start();
        Taken();
        var node = new Node("");
        Add(node, moment => node.ActiveSelf = moment != "Created" && node.ActiveSelf);
        scene.Add(node);
        Step();
        Assert.Equal("Created", Taken());

        node.ActiveSelf = true;
        Assert.Equal("Visible Built", Taken());
    }

    [Fact]
    public void Building_can_be_forced_on_a_hidden_object_and_happens_once()
    {
        var scene = Start();
        Taken();
        var node = new Node("") { ActiveSelf = false };
        var witness = Add(node);
        scene.Add(node);
        witness.EnsureBuilt();
        Assert.Equal("Created Built", Taken());

        node.ActiveSelf = true;
        Assert.Equal("Visible", Taken());
    }

    [Fact]
    public void Components_run_in_the_order_of_classes_that_the_game_sets()
    {
        var scene = Start();
        Game.Frames.Order(typeof(Second), typeof(Witness));
        Taken();
        Add(scene.AddNode("first"));
        scene.AddNode("second").Add(new Second { Seen = Seen });
        Taken();
        Step();
        Assert.Equal("second.FirstFrame first.FirstFrame second.FixedStep first.FixedStep second.Frame first.Frame " +
            "second.LateFrame first.LateFrame", Taken());
    }

    [Fact]
    public void Objects_may_come_and_go_during_a_turn()
    {
        var scene = Start();
        Taken();
        var others = new List<Node>();
        Add(scene.AddNode("a"), moment =>
        {
            if (moment != "Frame")
                return;

            others.ForEach(node => node.Destroy());
            Add(scene.AddNode("new"));
        });
        for (var i = 0; i < 50; i++)
            others.Add(Add(scene.AddNode("b")).Node);

        Taken();
        Step();
        Assert.DoesNotContain("b.Frame", Seen);
        Assert.DoesNotContain("new.Frame", Seen);
        Step();
        Assert.Single(Seen, "new.Frame");
    }

    [Fact]
    public void Time_that_stands_still_stops_fixed_steps_but_not_frames()
    {
        var scene = Start();
        Add(scene.AddNode(""));
        Step();
        Taken();
        Game.Time.Scale = 0;
        Step();
        Assert.Equal("Frame LateFrame", Taken());
        Game.Time.Scale = 2;
        Step();
        Assert.Equal("FixedStep FixedStep Frame LateFrame", Taken());
    }

    [Fact]
    public void Routines_wait_for_frames_seconds_conditions_and_each_other_and_end_with_their_object()
    {
        var scene = Start();
        var owner = Add(scene.AddNode(""));
        Taken();
        var open = false;

        IEnumerator<Wait> Inner()
        {
            yield return Wait.Until(() => open);
        }

        IEnumerator<Wait> Outer()
        {
            Seen.Add("start");
            yield return Wait.Frame;
            Seen.Add("frame");
            yield return Wait.Seconds(0.5f);
            Seen.Add("half");
            yield return Wait.For(owner.StartRoutine(Inner()));
            Seen.Add("opened");
            yield return Wait.Frame;
            Seen.Add("never");
        }

        string Words() => string.Join(' ', Taken().Split(' ').Where(word => char.IsLower(word.FirstOrDefault())));

        owner.StartRoutine(Outer());
        Assert.Equal("start", Words());
        Step();
        Assert.Equal("frame", Words());
        Step(29);
        Assert.Equal("", Words());
        Step(5);
        Assert.Equal("half", Words());
        open = true;
        Step(2);
        Assert.Equal("opened", Words());
        owner.Node.ActiveSelf = false;
        Step(2);
        Assert.Equal("", Words());
        Assert.Equal(0, Game.Routines.Count);
    }

    [Fact]
    public void A_routine_that_begins_in_a_frame_goes_on_in_the_next()
    {
        var steps = 0;

        IEnumerator<Wait> Count()
        {
            for (; ; steps++)
                yield return Wait.Frame;
        }

        var owner = Start().AddNode("").Add(new Witness { Seen = Seen });
        owner.Node.AddChild("").Add(new Witness { Seen = Seen, Do = moment => _ = moment == "FirstFrame" ? owner.StartRoutine(Count()) : null });
        Step();
        Assert.Equal(0, steps);
        Step();
        Assert.Equal(1, steps);
    }

    sealed class Second : Witness;
}
