using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;

namespace Engine.Ui;

/// <summary>Clips its node's children to the rectangle.</summary>
public sealed class Mask : Component, IClips
{
    Vector4 IClips.ClipBox => Get<Rect>()!.Box;
}

/// <summary>Shows a part of a larger content. Drag and wheel scroll it, and it goes on moving a little after a drag.</summary>
public sealed class ScrollView : Component, IDragged, IScrolled, IClips
{
    const float Slowing = 0.94f;
    const float WheelStep = 110;

    Rect content = null!;
    Rect? bar;
    Vector2 speed;
    bool dragging;

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>
    /// The scroll position: 1 at the top, 0 at the bottom or if all of the content fits. Beyond these limits the content moves back by itself.
    /// </summary>
    public float VerticalPosition
    {
        get => Free.Y <= 0 ? 0 : 1 - Offset.Y / Free.Y;
        set => Offset = Offset with { Y = (1 - value) * MathF.Max(0, Free.Y) };
    }

    /// <summary>The height of the content above the visible part.</summary>
    public float Above => Offset.Y;

    Vector4 IClips.ClipBox => Get<Rect>()!.Box;

    Rect Window => Get<Rect>()!;

    /// <summary>How much larger the content is than the visible part.</summary>
    Vector2 Free => content.Size * Scale - Window.Size;

    Vector2 Scale => new(content.Node.LocalScale.X, content.Node.LocalScale.Y);

    /// <summary>The distance by which the content's left top corner is left of and above the visible part's.</summary>
    Vector2 Offset
    {
        get
        {
            var (box, at, inner) = (Window.Box, content.Node.LocalPosition, content.Box * new Vector4(Scale, Scale.X, Scale.Y));
            return new(box.X - (at.X + inner.X), at.Y + inner.Y + inner.W - (box.Y + box.W));
        }
        set
        {
            var step = value - Offset;
            content.Node.LocalPosition += new Vector3(-step.X, step.Y, 0);
        }
    }

    /// <summary>Scrolls to a node at any depth of the content. Does nothing if it is fully visible.</summary>
    public void ShowChild(Node child)
    {
        Game.Layout.Now(content.Node);
        if (child.Get<Rect>() is not { } rect)
            return;

        var upper = rect.Box.Y + rect.Box.W;
        for (var node = child; node != null && node != content.Node; node = node.Parent)
            upper += node.LocalPosition.Y;
        var (above, height) = ((content.Box.Y + content.Box.W - upper) * Scale.Y, rect.Height * Scale.Y);
        if (above < Offset.Y || above + height > Offset.Y + Window.Height)
            Offset = Offset with { Y = Math.Clamp(above - (Window.Height - height) / 2, 0, MathF.Max(0, Free.Y)) };
    }

    protected override void Visible() => speed = default;

    protected internal override void LateFrame()
    {
        if (content == null)
            return;

        if (dragging)
        {
            // Slows down while the finger rests, so that the content doesn't go on moving when it lifts.
            speed *= 0.8f;
        }
        else
        {
            Offset += speed;
            speed *= Slowing;
            if (speed.LengthSquared() < 0.01f)
                speed = default;
            PullBack();
        }

        if (bar != null)
            Show(bar);
    }

    public void BeginDrag(Touch touch) => (dragging, speed) = (true, default);

    public void Drag(Touch touch)
    {
        var step = new Vector2(Horizontal ? -touch.Delta.X : 0, Vertical ? touch.Delta.Y : 0);
        var beyond = Offset - Clamped(Offset);
        if (beyond != default)
            step *= 0.4f;
        Offset += step;
        speed = Vector2.Lerp(speed, step, 0.6f);
    }

    public void EndDrag(Touch touch) => dragging = false;

    void IScrolled.Scroll(float lines)
    {
        speed = default;
        var step = -lines * WheelStep;
        Offset = Clamped(Offset + (Vertical ? new Vector2(0, step) : new(step, 0)));
    }

    // The bar's length and position on its track show which part of the content is visible.
    void Show(Rect bar)
    {
        bar.Node.ActiveSelf = Free.Y > 1;
        var seen = Window.Height / (Window.Height + MathF.Max(0, Free.Y));
        var low = Math.Clamp(VerticalPosition, 0, 1) * (1 - seen);
        (bar.AnchorMin, bar.AnchorMax) = (new(0, low), new(1, low + seen));
        bar.Place(default);
    }

    void PullBack()
    {
        var inside = Clamped(Offset);
        if (inside == Offset)
            return;

        speed *= 0.5f;
        Offset = Vector2.Distance(inside, Offset) < 0.5f ? inside : Vector2.Lerp(Offset, inside, 0.2f);
    }

    Vector2 Clamped(Vector2 offset) => Vector2.Clamp(offset, default, Vector2.Max(default, Free));
}
