using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;
using Engine.Ui;

namespace Tests.Engine;

public sealed class ControlTests : GameTest
{
    static Node Canvas()
    {
        var canvas = Start().AddNode("Canvas");
        canvas.LocalScale = new(Page.CanvasUnit);
        canvas.Add(new Layer());
        canvas.Add(new Rect { Size = new(Page.Width, Page.Height) });
        return canvas;
    }

    static T Put<T>(Node parent, float x, float y, float width = 100, float height = 50) where T : Component, new()
    {
        var node = parent.AddChild(typeof(T).Name);
        node.Add(new Rect { Size = new(width, height) });
        node.LocalPosition = new(x, y, 0);
        node.Add(new Image());
        return node.Add<T>();
    }

    static Vector2 At(float x, float y) => new(Page.Width / 2 + x, Page.Height / 2 - y);

    static void Tap(float x, float y)
    {
        Game.Input.Press(At(x, y));
        Game.Input.Release(At(x, y));
        Step();
    }

    [Fact]
    public void The_topmost_button_takes_the_tap_and_one_that_is_off_swallows_it()
    {
        var canvas = Canvas();
        var taken = new List<string>();
        var below = Put<Button>(canvas, 0, 0);
        var above = Put<Button>(canvas, 30, 0);
        below.Clicked += () => taken.Add("below");
        above.Clicked += () => taken.Add("above");
        above.Clicked += () => taken.Add("second");

        Tap(0, 0);
        Tap(-49, 0); // at the edge, which moves away from the pointer as the pressed button shrinks
        above.Interactable = false;
        Tap(0, 0);
        above.Node.ActiveSelf = false;
        Tap(0, 0); // the second click of a double click does not press a button that has only now become reachable
        Step(20);
        Tap(0, 0);
        Tap(0, 300);
        Assert.Equal(["above", "second", "below", "below"], taken);
    }

    [Fact]
    public void A_click_is_ignored_if_the_subject_of_the_button_has_just_changed()
    {
        var button = Put<Button>(Canvas(), 0, 0);
        var taken = new List<object?>();
        button.Subject = "first";
        button.Clicked += () =>
        {
            taken.Add(button.Subject);
            button.Subject = "second";
        };

        Tap(0, 0);
        Tap(0, 0);
        Step(20);
        Game.Input.Press(At(0, 0));
        Step();
        button.Subject = "third";
        Game.Input.Release(At(0, 0));
        Step(20);
        Tap(0, 0);
        Assert.Equal(["first", "third"], taken);
    }

    [Fact]
    public void A_press_that_slides_off_or_is_lost_is_no_click_and_leaves_the_button_as_it_was()
    {
        var canvas = Canvas();
        var button = Put<Button>(canvas, 0, 0);
        var clicks = 0;
        button.Clicked += () => clicks++;
        foreach (var end in new[] { static () => Game.Input.Release(At(0, 200)), Game.Input.LetGo })
        {
            Game.Input.Press(At(0, 0));
            Step();
            Assert.True(button.Node.LocalScale.X < 1);
            end();
            Step();
            Assert.Equal((0, 1f, false), (clicks, button.Node.LocalScale.X, Game.Input.Held));
        }
    }

    [Fact]
    public void A_toggle_raises_its_event_only_on_a_change_and_one_of_an_exclusive_group_is_on()
    {
        var canvas = Canvas();
        var heard = new List<string>();
        var toggles = new[] { "a", "b" }.Select((name, i) =>
        {
            var toggle = Put<Toggle>(canvas, i * 200, 0);
            toggle.Exclusive = "language";
            toggle.Changed += on => heard.Add(name + on);
            return toggle;
        }).ToArray();

        toggles[0].IsOn = true;
        toggles[0].IsOn = true;
        Tap(0, 0);
        Tap(200, 0);
        Assert.Equal(["aTrue", "aFalse", "bTrue"], heard);
    }

    [Fact]
    public void Dragging_a_list_scrolls_it_and_clicks_nothing_in_it()
    {
        var canvas = Canvas();
        var view = Put<ScrollView>(canvas, 0, 0, 400, 300);
        var content = view.Node.AddChild("Content");
        var rect = content.Add(new Rect { Size = new(400, 1000) });
        typeof(ScrollView).GetField("content", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!
            .SetValue(view, rect);
        var bar = view.Node.AddChild("Track").Add(new Rect { Size = new(10, 300) }).Node.AddChild("Bar").Add<Rect>();
        typeof(ScrollView).GetField("bar", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!.SetValue(view, bar);
        view.VerticalPosition = 1;
        var button = Put<Button>(content, 0, 450);
        Put<Slider>(button.Node, 0, 0); // a slider that only displays a value: taps and drags pass through it
        var clicks = 0;
        button.Clicked += () => clicks++;

        Game.Input.Press(At(0, 100));
        Game.Input.Move(At(0, 140));
        Game.Input.Move(At(0, 180));
        Step(30);
        Game.Input.Release(At(0, 180));
        Step(90);
        Assert.Equal(0, clicks);
        Assert.Equal(1 - 80f / 700, view.VerticalPosition, 0.01);

        Game.Input.Wheel(At(0, 0), 50);
        Step();
        Assert.Equal(1, view.VerticalPosition);
        Assert.Equal((90, 105), (bar.Height, MathF.Round(bar.Node.LocalPosition.Y)));
        Tap(0, 100);
        Assert.Equal(1, clicks);
        Tap(0, 170);
        Assert.Equal(1, clicks);

        view.Get<Image>()!.Enabled = false;
        Game.Input.Wheel(At(0, 0), -50);
        Step();
        Assert.Equal((0, -105), (view.VerticalPosition, MathF.Round(bar.Node.LocalPosition.Y)));
        rect.Height = 100;
        Assert.Equal(0, view.VerticalPosition);
    }

    [Fact]
    public void The_bar_of_a_slider_follows_a_new_range_and_a_new_width()
    {
        var slider = Put<Slider>(Canvas(), 0, 0, 100);
        var bar = slider.Node.AddChild("Bar").Add(new Rect { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One, Margin = new(10, 5, 10, 5) });
        typeof(Slider).GetField("bar", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!.SetValue(slider, bar);
        slider.Value = 5;
        Assert.Equal((1, 80), (slider.Value, bar.Width));
        slider.Max = 4;
        Assert.Equal((20, -40), (bar.Width, bar.Node.LocalPosition.X - bar.Width / 2));
        slider.Get<Rect>()!.Width = 220;
        Assert.Equal((50, -100), (bar.Width, bar.Node.LocalPosition.X - bar.Width / 2));
    }

    [Fact]
    public void Typed_text_goes_to_the_field_that_was_touched_in_whole_characters()
    {
        var canvas = Canvas();
        var field = Put<InputField>(canvas, 0, 0, 300, 60);
        var text = field.Node.AddChild("Text");
        text.Add(new Rect { Size = new(280, 60) });
        typeof(InputField).GetField("text", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!
            .SetValue(field, text.Add(new Text()));
        field.Limit = 6;

        Game.Input.Type("lost");
        Step();
        Tap(0, 0);
        Game.Input.Type("ab👍");
        Game.Input.Key(EditKey.Left);
        Game.Input.Key(EditKey.Backspace);
        Game.Input.Compose("ㅎ");
        Step();
        Assert.Equal(("a👍", "aㅎ👍"), (field.Value, string.Concat(text.Get<Text>()!.Block.Runs.Select(static run => run.Text))));
        Game.Input.Type("한글 너무 길다");
        Step();
        Assert.Equal("a한글 👍", field.Value);
        Game.Input.Key(EditKey.SelectAll);
        Game.Input.Key(EditKey.Cut);
        Step();
        Assert.Equal(("", "a한글 👍"), (field.Value, Game.Input.Clipboard));
        (field.Limit, text.Get<Text>()!.Align) = (0, TextAlign.Left);
        Game.Input.Clipboard = "a line that is longer\r\nthan its field";
        Game.Input.Key(EditKey.Paste);
        Game.Input.Compose("<b>");
        Step();
        Assert.Equal(140, text.LocalPosition.X + text.Get<Text>()!.Block.Size.X - 140, 0.5f);
        Game.Input.Compose("");
        Game.Input.Key(EditKey.Home);
        Step();
        Assert.Equal(0, text.LocalPosition.X);
        Game.Input.Compose("끝");
        Tap(0, 300);
        Assert.Equal("끝a line that is longer than its field", field.Value);
    }
}
