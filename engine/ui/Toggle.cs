using Engine.Input;
using Engine.Objects;

namespace Engine.Ui;

/// <summary>On or off. Tells its listeners only when that changes, also when code changes it.</summary>
public sealed class Toggle : Component, IPressed
{
    Node mark = null!;
    Node? unmark;

    public event Action<bool>? Changed;

    public bool Interactable { get; set; } = true;

    /// <summary>Of the toggles with one word here, below one parent, only one is on.</summary>
    public string Exclusive { get; set; } = "";

    public bool IsOn
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            ShowMark();
            if (value && Exclusive != "")
                SwitchOthersOff();
            Changed?.Invoke(value);
        }
    }

    protected override void Visible() => ShowMark();

    void IPressed.Press(Touch touch) { }
    void IPressed.Release(Touch touch) { }
    void IPressed.Leave(Touch touch) { }

    void IPressed.Click(Touch touch)
    {
        if (Interactable && (Exclusive == "" || !IsOn))
            IsOn = !IsOn;
    }

    void ShowMark()
    {
        if (mark != null)
            mark.ActiveSelf = IsOn;
        if (unmark != null)
            unmark.ActiveSelf = !IsOn;
    }

    void SwitchOthersOff()
    {
        foreach (var sibling in Node.Parent?.Children ?? [])
        {
            if (sibling.Get<Toggle>() is { } other && other != this && other.Exclusive == Exclusive)
                other.IsOn = false;
        }
    }
}
