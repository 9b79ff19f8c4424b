namespace Kestrune;

/// <summary>
/// Shows the player's state as it is, whatever has changed it: when it opens, and once in each frame that changed what it reads.
/// </summary>
public abstract class StatePanel : Component
{
    StateWatch? watch;

    protected static CommonData Tables => DataGame.Instance.CommonData;
    protected static PropertyStorage State => Player.Instance.Storage;
    protected static DateTime Now => DataServer.Instance.GetServerTime();

    /// <summary>The sections of the state that it shows.</summary>
    protected abstract PropertySyncType[] Reads { get; }

    protected abstract void Show();

    /// <summary>What counts down: called after each <see cref="Show"/>, and once a second.</summary>
    protected virtual void ShowTimes() { }

    /// <summary>For what is no part of the state: a chosen tab, a text that was typed. Drawn with the next frame, or when it opens.</summary>
    protected void Redraw() => watch?.Redraw();

    protected override void Created() => watch = new(Reads, Show, ShowTimes);
    protected override void Destroyed() => watch?.End();
    protected override void Visible() => watch!.Draw();
    protected override void Frame() => watch!.Frame();
}

/// <summary>The same in a window of its own.</summary>
public abstract class StatePopup : PopupBase
{
    StateWatch? watch;

    protected static CommonData Tables => DataGame.Instance.CommonData;
    protected static PropertyStorage State => Player.Instance.Storage;

    protected abstract PropertySyncType[] Reads { get; }

    protected abstract void Show();

    protected virtual void ShowTimes() { }

    protected void Redraw() => watch?.Redraw();

    /// <summary>For a window about one of many: say first which one.</summary>
    protected void Open()
    {
        Node.ActiveSelf = true;
        Redraw();
    }

    protected override void Created() => watch = new(Reads, Show, ShowTimes);
    protected override void Destroyed() => watch?.End();
    protected override void Frame() => watch!.Frame();

    protected override void Visible()
    {
        base.Visible();
        watch!.Draw();
    }
}
