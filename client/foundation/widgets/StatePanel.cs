namespace Kestrune;

/// <summary>
/// A panel that shows the player's state. It is redrawn when it opens, and in the next frame after a section that it reads has changed.
/// </summary>
public abstract class StatePanel : Component
{
    StateWatch? watch;

    protected static CommonData Tables => DataGame.Instance.CommonData;
    protected static PropertyStorage State => Player.Instance.Storage;
    protected static DateTime Now => DataServer.Instance.GetServerTime();

    /// <summary>The sections of the state that it shows.</summary>
    protected abstract PropertySyncType[] Reads { get; }

    /// <summary>Shows the current state.</summary>
    protected abstract void updateItemList();

    /// <summary>Shows remaining times. Called after each <see cref="updateItemList"/>, and once a second.</summary>
    protected virtual void ShowTimes() { }

    /// <summary>Redraws the panel in the next frame, after a change outside the player's state such as a chosen tab.</summary>
    protected void Redraw() => watch?.Redraw();

    protected override void Created() => watch = new(Reads, updateItemList, ShowTimes);
    protected override void Destroyed() => watch?.End();
    protected override void Visible() => watch!.Draw();
    protected override void Frame() => watch!.Frame();
}

/// <summary>A popup that is redrawn like a <see cref="StatePanel"/>.</summary>
public abstract class StatePopup : PopupBase
{
    StateWatch? watch;

    protected static CommonData Tables => DataGame.Instance.CommonData;
    protected static PropertyStorage State => Player.Instance.Storage;

    protected abstract PropertySyncType[] Reads { get; }

    /// <summary>Shows the current state.</summary>
    protected abstract void updateItemList();

    protected virtual void ShowTimes() { }

    protected void Redraw() => watch?.Redraw();

    /// <summary>Opens the popup. If it shows one of several subjects, set the subject first.</summary>
    protected void Open()
    {
        Node.ActiveSelf = true;
        Redraw();
    }

    protected override void Created() => watch = new(Reads, updateItemList, ShowTimes);
    protected override void Destroyed() => watch?.End();
    protected override void Frame() => watch!.Frame();

    protected override void Visible()
    {
        base.Visible();
        watch!.Draw();
    }
}
