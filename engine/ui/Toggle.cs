using Engine.Input;
using Engine.Objects;

namespace Engine.Ui;

/// <summary>An on/off switch. <see cref="Changed"/> is raised on every change, also when code makes it.</summary>
public sealed class Toggle : Component, IPressed
{
    Node mark = null!;
    Node? unmark;

    public event Action<bool>? Changed;

    public bool Interactable { get; set; } = true;

    /// <summary>Toggles with the same group name under one parent exclude each other; empty for none.</summary>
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
