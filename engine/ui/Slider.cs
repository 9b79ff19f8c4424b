using System.Numerics;
using Engine.Input;
using Engine.Objects;

namespace Engine.Ui;

/// <summary>A value within a range, shown as a bar. The player can change it by touch if it is interactable.</summary>
public sealed class Slider : Component, IPressed, IDragged
{
    Rect bar = null!;
    Node? knob;
    Vector4? edges;
    float value;

    public event Action<float>? Changed;

    public float Min
    {
        get;
        set => ChangeRange(ref field, value);
    }

    public float Max
    {
        get;
        set => ChangeRange(ref field, value);
    } = 1;

    public bool Interactable { get; set; }

    /// <summary>The current value, always within the range.</summary>
    public float Value
    {
        get => value;
        set
        {
            var next = float.IsNaN(value) ? Min : MathF.Min(Max, MathF.Max(Min, value));
            if (next == this.value)
                return;

            this.value = next;
            Show();
            Changed?.Invoke(next);
        }
    }

    public float Share => Max > Min ? (Value - Min) / (Max - Min) : 0;

    // A slider that only displays a value must pass taps on to the button below it, and drags to its list.
    bool IPressed.TakesPresses => Interactable;
    bool IDragged.TakesDrags => Interactable;

    protected override void Visible() => Show();

    void IPressed.Press(Touch touch) => Take(touch);
    void IPressed.Release(Touch touch) { }
    void IPressed.Click(Touch touch) { }
    void IPressed.Leave(Touch touch) { }
    void IDragged.BeginDrag(Touch touch) { }
    void IDragged.Drag(Touch touch) => Take(touch);
    void IDragged.EndDrag(Touch touch) { }

    void Take(Touch touch)
    {
        if (!Interactable || Get<Rect>() is not { } rect)
            return;

        Value = Min + Math.Clamp((touch.In(rect).X - rect.Box.X) / rect.Width, 0, 1) * (Max - Min);
    }

    void ChangeRange(ref float end, float now)
    {
        end = now;
        Value = value;
        Show();
    }

    // The margins from the layout define the bar's full length. The value moves its right anchor, so that it still follows the slider's size.
    void Show()
    {
        if (bar != null)
        {
            var full = edges ??= bar.Margin;
            bar.AnchorMax = bar.AnchorMax with { X = Share };
            bar.Margin = full with { Z = (full.X + full.Z) * Share - full.X };
            bar.Place(default);
            bar.Node.ActiveSelf = Share > 0.001f;
        }

        if (knob != null)
            knob.LocalPosition = knob.LocalPosition with { X = Get<Rect>()!.Box.X + Get<Rect>()!.Width * Share };
    }
}
