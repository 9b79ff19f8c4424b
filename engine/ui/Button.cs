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

    /// <summary>False makes the button look disabled and ignore clicks; it still blocks touches from what is behind it.</summary>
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

    /// <summary>Makes the button look disabled although it can be clicked, as the selected tab does.</summary>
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

    /// <summary>The sprite while the button looks disabled; without one it is dimmed.</summary>
    public Sprite? OffSprite { get; set; }

    /// <summary>
    /// The item that the button acts on, where it may change, as in a list whose rows move up
    /// after a purchase. Presses and double clicks that began on another item are ignored.
    /// </summary>
    public object? Subject { get; set; }

    /// <summary>The scale of the button while it is pressed.</summary>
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
