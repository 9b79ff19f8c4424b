using Engine.Input;
using Engine.Objects;

namespace Engine.Ui;

/// <summary>A value within a range, shown by a bar that grows; a finger can set it where it is interactable.</summary>
public sealed class Slider : Component, IPressed, IDragged
{
    Rect bar = null!;
    Node? knob;
    float value;

    public event Action<float>? Changed;

    public float Min { get; set; }
    public float Max { get; set; } = 1;
    public bool Interactable { get; set; }

    /// <summary>Clipped to the range.</summary>
    public float Value
    {
        get => value;
        set
        {
            var next = float.IsNaN(value) ? Min : Math.Clamp(value, Min, Max);
            if (next == this.value)
                return;

            this.value = next;
            Show();
            Changed?.Invoke(next);
        }
    }

    public float Share => Max > Min ? (Value - Min) / (Max - Min) : 0;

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

    // The bar's own layout says where it is full; it shrinks from the right.
    void Show()
    {
        if (bar != null)
        {
            var full = Get<Rect>()!.Width - bar.Margin.X - bar.Margin.Z;
            bar.Hold = new(0, 0.5f);
            bar.Width = full * Share;
            bar.Node.ActiveSelf = Share > 0.001f;
        }

        if (knob != null)
            knob.LocalPosition = knob.LocalPosition with { X = Get<Rect>()!.Box.X + Get<Rect>()!.Width * Share };
    }
}
