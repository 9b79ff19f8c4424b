namespace Kestrune;

/// <summary>
/// Has a screen drawn when it opens and once in each frame that changed the sections which it shows, and what counts down once a second.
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

    /// <summary>With the next frame.</summary>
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
