using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;

namespace Engine.Ui;

/// <summary>Makes its node clickable. Handlers run in the order in which they were added.</summary>
public sealed class Button : Component, IPressed
{
    static readonly Color Dimmed = new(0.62f, 0.58f, 0.66f, 0.9f);

    Image? image;
    Sprite? onSprite;
    bool down;

    public event Action? Clicked;

    /// <summary>Off, it takes touches without doing anything, and looks like it.</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Show();
        }
    } = true;

    /// <summary>It looks like off, but still answers, as a chosen tab does.</summary>
    public bool LooksOff
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Show();
        }
    }

    /// <summary>The picture while it looks like off; without one the button is dimmed.</summary>
    public Sprite? OffSprite { get; set; }

    /// <summary>
    /// What it acts on, where that may change, as in a list that closes up behind what was bought: neither a press that has begun for
    /// something else nor the second click of a double click is for it.
    /// </summary>
    public object? Subject { get; set; }

    /// <summary>How much it shrinks under the finger.</summary>
    public float Give { get; set; } = 0.95f;

    public void Click()
    {
        if (Interactable)
            Clicked?.Invoke();
    }

    protected override void Visible() => Show();

    protected override void Hidden()
    {
        if (down)
            Lift();
    }

    void IPressed.Press(Touch touch)
    {
        if (!Interactable || down)
            return;

        down = true;
        Node.LocalScale *= new Vector3(Give, Give, 1);
    }

    void IPressed.Release(Touch touch)
    {
        if (down)
            Lift();
    }

    void IPressed.Click(Touch touch) => Click();

    void IPressed.Leave(Touch touch)
    {
        if (down)
            Lift();
    }

    void Lift()
    {
        down = false;
        Node.LocalScale /= new Vector3(Give, Give, 1);
    }

    void Show()
    {
        image ??= Get<Image>();
        if (image == null)
            return;

        onSprite ??= image.Sprite;
        var isOn = Interactable && !LooksOff;
        if (OffSprite != null)
            image.Sprite = isOn ? onSprite : OffSprite;
        else
            image.Tint = isOn ? Color.White : Dimmed;
    }
}
