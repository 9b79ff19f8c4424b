using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Ui;

namespace Engine.Input;

/// <summary>A finger or the mouse, from its press to its release.</summary>
public sealed class Touch
{
    /// <summary>On the page, y down.</summary>
    public Vector2 Position { get; internal set; }
    public Vector2 Start { get; internal set; }

    /// <summary>The last movement in design pixels, y up like everything below a canvas.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>True once it has moved far enough to count as a drag.</summary>
    public bool Dragging { get; internal set; }
    internal Layer? Layer { get; set; }

    /// <summary>The position in a rectangle's own units.</summary>
    public Vector2 In(Rect rect) => In(rect.Node, Position);

    internal Vector2 In(Node node, Vector2 position) =>
        Layer?.View is { } view && Matrix3x2.Invert(node.World * view, out var back) ? Vector2.Transform(position, back) : default;
}

/// <summary>Receives presses on its node, and on nodes below it that don't take them themselves.</summary>
public interface IPressed
{
    /// <summary>False passes presses on to the nodes above in the tree.</summary>
    bool TakesPresses => true;

    void Press(Touch touch);

    /// <summary>Called after every press, wherever the finger is by then.</summary>
    void Release(Touch touch);

    /// <summary>Called after <see cref="Release"/> if the finger is still on the node and hasn't dragged another one.</summary>
    void Click(Touch touch);

    /// <summary>Called when the finger leaves the node while it is pressed.</summary>
    void Leave(Touch touch);
}

/// <summary>Receives drags that begin on its node or below it.</summary>
public interface IDragged
{
    /// <summary>False passes drags on to the nodes above in the tree.</summary>
    bool TakesDrags => true;

    void BeginDrag(Touch touch);
    void Drag(Touch touch);
    void EndDrag(Touch touch);
}

public interface IScrolled
{
    void Scroll(float lines);
}

/// <summary>Receives typed text while it has the focus.</summary>
public interface ITyped
{
    void Type(string text);
    void Press(EditKey key);

    /// <summary>Receives the unfinished text of an input method.</summary>
    void Compose(string text);
    void Blur();
}

public enum EditKey { Backspace, Delete, Left, Right, Home, End, Enter, SelectAll, Copy, Cut, Paste }
