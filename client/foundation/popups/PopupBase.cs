using Engine.Tweens;

namespace Kestrune;

/// <summary>A window on the stack of popups: becoming visible pushes it, hiding it pops the top.</summary>
public abstract class PopupBase : Component
{
    protected override void Visible()
    {
        PopupManager.Instance?.AddPopup(this);
        Node.MoveToLast();
        // While time stands still, it would never be there whole.
        if (Game.Time.Scale > 0 && (Node.Find("Panel") ?? Node.Find("BG") ?? Node.Find("Popup")) is { } panel)
            Arrive(panel);
    }

    /// <param name="force">The caller has taken it off the stack already.</param>
    public void Hide(bool force = false)
    {
        if (!force)
            PopupManager.Instance?.DelPopup();
        Leave();
    }

    protected virtual void Leave() => Node.ActiveSelf = false;

    static void Arrive(Node panel)
    {
        panel.KillTweens();
        panel.LocalScale = new(0.9f, 0.9f, 1);
        panel.ScaleTo(1, 0.16f).With(Ease.OutBack).Play();
    }
}

/// <summary>A window that is made anew each time, and ends when it is closed.</summary>
public abstract class PassingPopup : PopupBase
{
    protected override void Leave() => Node.Destroy();
}

/// <summary>The panel of a popup, with the button that closes it.</summary>
public sealed class Window : Component
{
    Button btnExit = null!;

    protected override void Built()
    {
        if (Node.GetAbove<PopupBase>() is { } popup)
            Buttons.Closes(btnExit, popup);
    }
}

/// <summary>The open popups. Entries, not identities: whoever hides pops the top one.</summary>
public sealed class PopupManager : SingletonObject<PopupManager>
{
    readonly List<PopupBase> popups = [];

    public override void PreInit() { }
    public override void Init() => IsInitialized = true;
    public override void Release() { }

    public void AddPopup(PopupBase popup) => popups.Add(popup);

    public void DelPopup()
    {
        if (popups.Count > 0)
            popups.RemoveAt(popups.Count - 1);
    }

    /// <summary>What the back key does.</summary>
    public void ClosePopup()
    {
        if (popups.Count > 0)
            ClosePopup(popups[^1]);
    }

    /// <summary>Closes one that may lie under others, which stay.</summary>
    public void ClosePopup(PopupBase popup)
    {
        var place = popups.LastIndexOf(popup);
        if (place < 0)
            return;

        popups.RemoveAt(place);
        if (popup.Exists)
            popup.Hide(true);
    }

    /// <summary>For what is to be seen behind them.</summary>
    public void CloseAll(Predicate<PopupBase>? stays = null)
    {
        foreach (var popup in popups.ToArray())
        {
            if (stays?.Invoke(popup) != true)
                ClosePopup(popup);
        }
    }

    public int GetPopupCount() => popups.Count;
}

/// <summary>The shared question, which ends with its answer.</summary>
public sealed class UICommonPopup : PassingPopup
{
    /// <summary>After an answer, and when it went without one.</summary>
    public event Action? Gone;

    protected override void Destroyed() => Gone?.Invoke();
}
