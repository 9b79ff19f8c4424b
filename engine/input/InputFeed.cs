using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Ui;

namespace Engine.Input;

/// <summary>
/// Queues input from the window or a test and processes it in order at the beginning of the next frame, so that not even the shortest press is lost.
/// </summary>
public sealed class InputFeed
{
    /// <summary>Design pixels after which a press becomes a drag.</summary>
    const float DragDistance = 14;

    /// <summary>A press within this time after a click at the same place belongs to a double click.</summary>
    const double DoubleClickSeconds = 0.3;

    enum Kind { Press, Move, Release, LetGo, Wheel, Back, Type, Key, Compose }

    readonly record struct Happening(Kind Kind, Vector2 Page = default, float Lines = 0, string Text = "", EditKey Key = default);

    readonly Queue<Happening> waiting = new();
    readonly Touch touch = new();
    readonly List<IPressed> pressed = [];
    Node? pressedNode;
    object? subject;
    Node? clicked;
    double clickedAt;
    IDragged? dragged;
    ITyped? focus;
    bool inside;

    /// <summary>True in the frame in which a press began, wherever that was.</summary>
    public bool Pressed { get; private set; }
    public bool Held { get; private set; }

    /// <summary>True in the frame in which Escape or a phone's back key was pressed.</summary>
    public bool BackPressed { get; private set; }
    public Vector2 Position => touch.Position;

    /// <summary>
    /// Handles the back key instead of the game while a window covers everything. Setting it discards a back key pressed earlier in the same frame.
    /// </summary>
    public Action? TakesBack
    {
        get;
        set => (field, BackPressed) = (value, false);
    }

    /// <summary>The component that receives typed text; null if there is none.</summary>
    public ITyped? Focus
    {
        get => focus;
        set
        {
            if (focus == value)
                return;

            var old = focus;
            focus = value;
            old?.Blur();
        }
    }

    /// <summary>Where an input method should show its candidates: left, top, width and height on the page.</summary>
    public Vector4 Caret { get; set; }

    /// <summary>The text copied last, which the window shares with other programs.</summary>
    public string Clipboard { get; set; } = "";

    /// <summary>The horizontal direction of the arrow keys: -1, 0 or 1.</summary>
    public int Direction { get; set; }

    public void Press(Vector2 page) => waiting.Enqueue(new(Kind.Press, page));
    public void Move(Vector2 page) => waiting.Enqueue(new(Kind.Move, page));
    public void Release(Vector2 page) => waiting.Enqueue(new(Kind.Release, page));
    public void Wheel(Vector2 page, float lines) => waiting.Enqueue(new(Kind.Wheel, page, lines));
    public void Back() => waiting.Enqueue(new(Kind.Back));
    public void Type(string text) => waiting.Enqueue(new(Kind.Type, Text: text));
    public void Key(EditKey key) => waiting.Enqueue(new(Kind.Key, Key: key));
    public void Compose(string text) => waiting.Enqueue(new(Kind.Compose, Text: text));

    /// <summary>Ends a press without a click, for a window that won't be told of the release.</summary>
    public void LetGo() => waiting.Enqueue(new(Kind.LetGo));

    /// <summary>The topmost node that takes touches at a point of the page.</summary>
    public Node? Hit(Vector2 page, out Layer? layer)
    {
        var layers = Game.Drawing.Layers;
        for (var i = layers.Count - 1; i >= 0; i--)
        {
            layer = layers[i];
            if (layer is { Shown: true, Touchable: true, View: { } view } && Hit(layer.Node, page, view, top: true) is { } hit)
                return hit;
        }

        layer = null;
        return null;
    }

    internal void Hand()
    {
        (Pressed, BackPressed, touch.Delta) = (false, false, default);
        while (waiting.TryDequeue(out var happening))
        {
            try
            {
                Take(happening);
            }
            catch (Exception e) when (Game.Survives(e))
            {
            }
        }
    }

    void Take(in Happening happening)
    {
        switch (happening.Kind)
        {
            case Kind.Press: DoPress(happening.Page); break;
            case Kind.Move: DoMove(happening.Page); break;
            case Kind.Release: DoRelease(happening.Page); break;
            case Kind.LetGo: DoRelease(touch.Position, mayClick: false); break;
            case Kind.Wheel: Hit(happening.Page, out _)?.GetAbove<IScrolled>()?.Scroll(happening.Lines); break;
            case Kind.Back when TakesBack is { } taker: taker(); break;
            case Kind.Back: BackPressed = true; break;
            case Kind.Type: focus?.Type(happening.Text); break;
            case Kind.Key: focus?.Press(happening.Key); break;
            default: focus?.Compose(happening.Text); break;
        }
    }

    void DoPress(Vector2 page)
    {
        var first = Game.Time.Real - clickedAt < DoubleClickSeconds && Vector2.Distance(page, touch.Start) < DragDistance ? clicked : null;
        (Pressed, Held, inside) = (true, true, true);
        (touch.Position, touch.Start, touch.Dragging) = (page, page, false);
        var node = Hit(page, out var layer);
        touch.Layer = layer;
        pressedNode = Taker(node, static component => component is IPressed { TakesPresses: true })?.Node;
        dragged = Taker(node, static component => component is IDragged { TakesDrags: true }) as IDragged;
        pressed.Clear();
        // A double click is meant for what the first click hit: ignore the second one if something else is there by now.
        if (first != null && (first != pressedNode || !Equals(SubjectOf(first), subject)))
        {
            pressedNode = null;
            return;
        }

        subject = SubjectOf(pressedNode);
        for (var i = 0; i < pressedNode?.Components.Count; i++)
        {
            if (pressedNode.Components[i] is IPressed target)
                pressed.Add(target);
        }

        if (node?.GetAbove<ITyped>() is var typed && typed != focus)
            Focus = typed;
        foreach (var target in pressed)
            target.Press(touch);
    }

    static Component? Taker(Node? node, Predicate<Component> takes)
    {
        for (; node != null; node = node.Parent)
        {
            for (var i = 0; i < node.Components.Count; i++)
            {
                if (takes(node.Components[i]))
                    return node.Components[i];
            }
        }

        return null;
    }

    void DoMove(Vector2 page)
    {
        var step = page - touch.Position;
        touch.Position = page;
        if (!Held)
            return;

        touch.Delta = new(step.X, -step.Y);
        if (!touch.Dragging && Vector2.Distance(page, touch.Start) > DragDistance)
        {
            touch.Dragging = true;
            if (Exists(dragged))
                dragged!.BeginDrag(touch);
        }

        if (inside && pressedNode is { Active: true } && !IsOn(pressedNode, page))
        {
            inside = false;
            foreach (var target in pressed)
                target.Leave(touch);
        }

        if (touch.Dragging && Exists(dragged))
            dragged!.Drag(touch);
    }

    void DoRelease(Vector2 page, bool mayClick = true)
    {
        if (!Held)
            return;

        if (page != touch.Position)
            DoMove(page);
        Held = false;
        if (pressedNode != null)
            (clicked, clickedAt) = (touch.Dragging ? null : pressedNode, Game.Time.Real);
        if (touch.Dragging && Exists(dragged))
            dragged!.EndDrag(touch);
        if (pressedNode is not { Exists: true } node)
            return;

        foreach (var target in pressed)
            target.Release(touch);

        // A finger always moves a little, so only a drag that another node handles prevents the
        // click. IsOn is checked after Release, because a button may be smaller while it is pressed.
        var clicks = mayClick && IsOn(node, page) && Equals(SubjectOf(node), subject) &&
            (!touch.Dragging || dragged == null || ((Component)dragged).Node == node);
        for (var i = 0; clicks && i < pressed.Count && node.Exists; i++)
            pressed[i].Click(touch);
    }

    static object? SubjectOf(Node? node) => node?.Get<Button>()?.Subject;

    static bool Exists(object? target) => target is Component { Exists: true };

    bool IsOn(Node node, Vector2 page)
    {
        for (var hit = Hit(page, out _); hit != null; hit = hit.Parent)
        {
            if (hit == node)
                return true;
        }

        return false;
    }

    // Searches in reverse drawing order, so that the frontmost node is found first.
    static Node? Hit(Node node, Vector2 page, in Matrix3x2 view, bool top)
    {
        if (!node.Active)
            return null;

        var takes = false;
        for (var i = 0; i < node.Components.Count; i++)
        {
            switch (node.Components[i])
            {
                case Layer when !top:
                case Group { Running: true, Touchable: false }:
                case IClips when !Contains(node, page, view):
                    return null;
                case Graphic { Running: true, Touchable: true }:
                case IScrolled: // also on the empty part of a list
                    takes = true;
                    break;
            }
        }

        for (var i = node.Children.Count - 1; i >= 0; i--)
        {
            if (Hit(node.Children[i], page, view, top: false) is { } hit)
                return hit;
        }

        return takes && Contains(node, page, view) ? node : null;
    }

    static bool Contains(Node node, Vector2 page, in Matrix3x2 view) => node.Get<Rect>() is { } rect && rect.Contains(page, view);
}
