using Engine.Input;

namespace Kestrune;

/// <summary>Raises events when its node is pressed and released, and in every frame while it is held.</summary>
public sealed class UIPointerEvent : Component, IPressed
{
    public event Action? OnPressed;
    public event Action? OnDown;
    public event Action? OnUp;

    public bool IsDown { get; private set; }

    protected override void Frame()
    {
        if (IsDown)
            OnPressed?.Invoke();
    }

    protected override void Hidden() => IsDown = false;

    void IPressed.Press(Touch touch)
    {
        IsDown = true;
        OnDown?.Invoke();
    }

    void IPressed.Release(Touch touch)
    {
        IsDown = false;
        OnUp?.Invoke();
    }

    void IPressed.Click(Touch touch) { }
    void IPressed.Leave(Touch touch) { }
}

/// <summary>Makes one element of a panel the only touchable one until the panel is hidden.</summary>
public sealed class UIOnlyOneEvent : Component
{
    readonly List<Graphic> selectables = [];
    readonly List<bool> oldValues = [];

    public void Init(Node? ui, bool replaceOldValue)
    {
        if (selectables.Count == 0)
            Node.GetAllBelow(selectables);
        if (oldValues.Count == 0 || (replaceOldValue && ui != null))
        {
            oldValues.Clear();
            oldValues.AddRange(selectables.Select(graphic => graphic.Touchable));
        }

        if (ui == null)
            return;

        foreach (var graphic in selectables)
            graphic.Touchable = graphic.Node == ui;
    }

    protected override void Hidden()
    {
        for (var i = 0; i < oldValues.Count; i++)
            selectables[i].Touchable = oldValues[i];
    }
}

/// <summary>Takes touches on its rectangle without being seen.</summary>
public sealed class UICollider : Graphic
{
    public override void Draw(in Brush brush) { }
}

/// <summary>The cameras through which a place can be touched.</summary>
public sealed class TouchPoint : Component
{
    public Camera[] cameraList = [];

    /// <summary>The first active camera; null if there is none.</summary>
    public Camera? activeCam => Array.Find(cameraList, static camera => camera.Node.Active);
}
