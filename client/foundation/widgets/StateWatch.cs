namespace Kestrune;

/// <summary>
/// Redraws a screen when it opens and in the next frame after one of its sections of the player's state has changed, and its remaining
/// times once a second.
/// </summary>
public sealed class StateWatch
{
    readonly PropertySyncType[] sections;
    readonly Action show, showTimes;
    bool isStale;
    long second;

    public StateWatch(PropertySyncType[] sections, Action show, Action showTimes)
    {
        (this.sections, this.show, this.showTimes) = (sections, show, showTimes);
        PropertyStorage.Touched += Note;
    }

    static long Second => DataServer.Instance.GetServerTime().Ticks / TimeSpan.TicksPerSecond;

    public void End() => PropertyStorage.Touched -= Note;

    /// <summary>Redraws the screen in the next frame.</summary>
    public void Redraw() => isStale = true;

    public void Draw()
    {
        isStale = false;
        show();
        DrawTimes();
    }

    public void Frame()
    {
        if (isStale)
            Draw();
        else if (second != Second)
            DrawTimes();
    }

    void DrawTimes()
    {
        second = Second;
        showTimes();
    }

    void Note(PropertyStorage storage, PropertySyncType section) => isStale |= storage == Player.Instance.Storage && sections.Contains(section);
}
