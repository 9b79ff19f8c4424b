using Engine.Objects;
using Engine.Ui;

namespace Engine.Platform;

/// <summary>A loaded advertisement, good for one showing.</summary>
public sealed class Advert(string layout)
{
    /// <summary>It was watched to its end, and the game can be seen again: what was promised for it is due.</summary>
    public event Action? Seen;
    public event Action? Closed;
    public event Action<string>? Failed;

    public bool CanShow { get; private set; } = true;

    /// <summary>Refuses when it is shown, as a network may.</summary>
    public bool IsBroken { get; init; }

    /// <summary>Closes without ever having counted as seen.</summary>
    public bool IsUnseen { get; init; }

    public void Show()
    {
        if (!CanShow)
            return;

        CanShow = false;
        if (IsBroken)
        {
            Failed?.Invoke("the advertisement is broken");
            return;
        }

        if (!Game.Layouts.Has(layout))
        {
            Game.Post(End);
            return;
        }

        // No change of scenes takes it away.
        var window = Game.Layouts.Make(layout);
        window.Get<AdvertWindow>()!.Closed += End;
        Game.Scenes.Keep(window);
    }

    public void Destroy() => CanShow = false;

    void End()
    {
        if (!IsUnseen)
            Seen?.Invoke();
        Closed?.Invoke();
    }
}

/// <summary>Instead of an ad network: the game's own picture for some seconds.</summary>
public sealed class LocalAds : IAds
{
    public const string Layout = "platform/Advert";

    public bool HasNone { get; set; }
    public bool ShowsNone { get; set; }
    public bool CountsNone { get; set; }

    /// <summary>The one that was loaded last.</summary>
    public Advert? Latest { get; private set; }

    public void Initialize(Action done) => Game.Post(done);

    public void Load(string unit, Action<Advert?, string> done) => Game.Post(() =>
    {
        Latest = HasNone ? null : new(Layout) { IsBroken = ShowsNone, IsUnseen = CountsNone };
        done(Latest, HasNone ? "no advertisement" : "");
    });
}

/// <summary>Counts down until it can be closed.</summary>
public sealed class AdvertWindow : Component
{
    const float Seconds = 3;

    Button close = null!;
    Ui.Text left = null!;
    float time = Seconds;

    public event Action? Closed;

    protected override void Built()
    {
        close.Interactable = false;
        close.Clicked += () =>
        {
            Node.Destroy();
            Closed?.Invoke();
        };
    }

    protected override void Visible() => Game.Input.TakesBack = close.Click;
    protected override void Hidden() => Game.Input.TakesBack = null;

    protected internal override void Frame()
    {
        time -= Game.Time.RealDelta;
        close.Interactable = time <= 0;
        left.Value = time > 0 ? $"{MathF.Ceiling(time):0}" : "";
    }
}
