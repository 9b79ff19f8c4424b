using Engine.Input;

namespace Kestrune;

/// <summary>Steers the hero by dragging over the field or with the arrow keys. The stick appears where the drag began.</summary>
public sealed class Joystick : Component, IDragged
{
    /// <summary>How far the stick can be pushed, in design pixels, and the share of that distance that has no effect.</summary>
    const float Range = 90, Rest = 0.2f;

    Node stick = null!;
    Node knob = null!;
    float pushed;

    /// <summary>-1, 0 or 1.</summary>
    public int Horizontal => MathF.Abs(pushed) > Rest ? MathF.Sign(pushed) : Game.Input.Direction;

    public bool Released => Horizontal == 0;

    void IDragged.BeginDrag(Touch touch)
    {
        stick.LocalPosition = new(touch.In(Get<Rect>()!) - new Vector2(touch.Position.X - touch.Start.X, 0), 0);
        stick.ActiveSelf = true;
    }

    void IDragged.Drag(Touch touch)
    {
        pushed = Math.Clamp((touch.Position.X - touch.Start.X) / Range, -1, 1);
        knob.LocalPosition = new(pushed * Range, 0, 0);
    }

    void IDragged.EndDrag(Touch touch) => Release();

    protected override void Hidden() => Release();

    void Release() => (pushed, stick.ActiveSelf) = (0, false);
}
