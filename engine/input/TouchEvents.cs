using Engine.Objects;

namespace Engine.Input;

/// <summary>Raises events for touches on its node. It takes drags only if one of the drag events has a handler.</summary>
public sealed class TouchEvents : Component, IPressed, IDragged
{
    public event Action<Touch>? Down;
    public event Action<Touch>? Up;
    public event Action<Touch>? Exit;
    public event Action<Touch>? DragBegun;
    public event Action<Touch>? Dragged;
    public event Action<Touch>? DragEnded;

    /// <summary>True from the press until the finger lifts, wherever that is, or the node is hidden.</summary>
    public bool IsHeld { get; private set; }

    bool IDragged.TakesDrags => DragBegun != null || Dragged != null || DragEnded != null;

    protected override void Hidden() => IsHeld = false;

    void IPressed.Press(Touch touch)
    {
        IsHeld = true;
        Down?.Invoke(touch);
    }

    void IPressed.Release(Touch touch)
    {
        IsHeld = false;
        Up?.Invoke(touch);
    }

    void IPressed.Click(Touch touch) { }
    void IPressed.Leave(Touch touch) => Exit?.Invoke(touch);
    void IDragged.BeginDrag(Touch touch) => DragBegun?.Invoke(touch);
    void IDragged.Drag(Touch touch) => Dragged?.Invoke(touch);
    void IDragged.EndDrag(Touch touch) => DragEnded?.Invoke(touch);
}
