namespace Kestrune;

/// <summary>
/// Shows the player's state as it is, whatever has changed it: when it opens, and once in each frame that changed what it reads.
/// </summary>
public abstract class StatePanel : Component
{
    bool isStale;
    long second;

    protected static CommonData Tables => DataGame.Instance.CommonData;
    protected static PropertyStorage State => Player.Instance.Storage;
    protected static DateTime Now => DataServer.Instance.GetServerTime();

    /// <summary>The sections of the state that it shows.</summary>
    protected abstract PropertySyncType[] Reads { get; }

    protected abstract void Show();

    /// <summary>What counts down: called after each <see cref="Show"/>, and once a second.</summary>
    protected virtual void ShowTimes() { }

    /// <summary>For what is no part of the state: a chosen tab, a text that was typed. Drawn with the next frame.</summary>
    protected void Redraw() => isStale = true;

    protected override void Created() => PropertyStorage.Touched += Note;
    protected override void Destroyed() => PropertyStorage.Touched -= Note;
    protected override void Visible() => ShowAll();

    protected override void Frame()
    {
        if (isStale)
            ShowAll();
        else if (second != Now.Ticks / TimeSpan.TicksPerSecond)
            ShowTime();
    }

    void ShowAll()
    {
        isStale = false;
        Show();
        ShowTime();
    }

    void ShowTime()
    {
        second = Now.Ticks / TimeSpan.TicksPerSecond;
        ShowTimes();
    }

    void Note(PropertyStorage storage, PropertySyncType section) => isStale |= storage == State && Reads.Contains(section);
}
