namespace Kestrune;

/// <summary>A bar of tabs with the frame that each of them opens.</summary>
public sealed class TabHost : Component
{
    TabBar tabs = null!;
    Node[]? frames;

    public int Chosen => Math.Max(0, tabs.Chosen);

    /// <summary>Raised after a tab was opened, by a press or by code.</summary>
    public event Action<int>? Changed;

    /// <summary>Returns false, and tells the player why, if a tab can't be opened.</summary>
    public Func<int, bool> MayOpen { get; set; } = static _ => true;

    public void Open(int tab)
    {
        if (!MayOpen(tab))
            return;

        tabs.Choose(tab, frames);
        Changed?.Invoke(tab);
    }

    protected override void Built() => tabs.Pressed += Open;

    // Also if code has opened a tab before: nobody had subscribed to Changed yet.
    protected override void FirstFrame() => Open(Chosen);
}
