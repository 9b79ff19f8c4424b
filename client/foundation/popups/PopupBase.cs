using Engine.Tweens;

namespace Kestrune;

/// <summary>A window on the stack of popups: becoming visible pushes it, hiding it takes it off.</summary>
public abstract class PopupBase : Component
{
    protected override void Visible()
    {
        PopupManager.Instance?.AddPopup(this);
        Node.MoveToLast();
        // No opening animation while the game's time is stopped: it would never finish.
        if (Game.Time.Scale > 0 && (Node.Find("Panel") ?? Node.Find("BG") ?? Node.Find("Popup")) is { } panel)
            Arrive(panel);
    }

    /// <param name="force">The caller has taken it off the stack already.</param>
    public void Hide(bool force = false)
    {
        if (!force)
            PopupManager.Instance?.DelPopup(this);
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

/// <summary>A popup that is created for each use and destroyed when it closes.</summary>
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

/// <summary>The stack of open popups. The back key closes the one in front.</summary>
public sealed class PopupManager : SingletonObject<PopupManager>
{
    readonly List<PopupBase> popups = [];

    // Popups that are still open at the end of their scene are destroyed without being hidden.
    public override void PreInit() => Game.Scenes.Unloaded += _ => popups.RemoveAll(static popup => !popup.Exists);

    public override void Init() => IsInitialized = true;
    public override void Release() { }

    public void AddPopup(PopupBase popup) => popups.Add(popup);

    public void DelPopup()
    {
        if (popups.Count > 0)
            popups.RemoveAt(popups.Count - 1);
    }

    /// <summary>Takes one popup off the stack, even if others lie above it. Returns false if it is not there.</summary>
    public bool DelPopup(PopupBase popup)
    {
        var place = popups.LastIndexOf(popup);
        if (place >= 0)
            popups.RemoveAt(place);
        return place >= 0;
    }

    /// <summary>Closes the popup in front, as the back key does: the one opened last in the highest layer.</summary>
    public void ClosePopup()
    {
        if (popups.Count > 0)
            ClosePopup(popups.OrderBy(static popup => popup.Node.GetAbove<Layer>()?.Order).Last());
    }

    /// <summary>Closes one popup, even if others lie above it; those stay open.</summary>
    public void ClosePopup(PopupBase popup)
    {
        if (DelPopup(popup) && popup.Exists)
            popup.Hide(true);
    }

    /// <summary>Closes all popups except those for which <paramref name="stays"/> returns true.</summary>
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

/// <summary>The shared dialog with OK and cancel buttons.</summary>
public sealed class UICommonPopup : PassingPopup
{
    /// <summary>Raised when the dialog is destroyed, whether or not a button was pressed.</summary>
    public event Action? Gone;

    protected override void Destroyed() => Gone?.Invoke();
}
