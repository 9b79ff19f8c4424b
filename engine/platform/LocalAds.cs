using Engine.Objects;
using Engine.Ui;

namespace Engine.Platform;

/// <summary>A loaded advertisement, which can be shown once.</summary>
public sealed class Advert(string layout)
{
    /// <summary>Raised after it was watched to its end and has closed: the player now gets the reward.</summary>
    public event Action? Seen;

    /// <summary>Raised with the amount and its currency when the ad network pays for a view.</summary>
    public event Action<decimal, string>? Paid;
    public event Action? Opened;
    public event Action? Clicked;
    public event Action? Closed;
    public event Action<string>? Failed;

    public bool CanShow { get; private set; } = true;

    /// <summary>Simulates an advertisement that fails when it is shown.</summary>
    public bool IsBroken { get; init; }

    /// <summary>Simulates an advertisement that closes without counting as watched.</summary>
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

        Opened?.Invoke();
        if (!Game.Layouts.Has(layout))
        {
            Game.Post(End);
            return;
        }

        // The window must survive a change of scenes.
        var window = Game.Layouts.Make(layout).Get<AdvertWindow>()!;
        window.Clicked += () => Clicked?.Invoke();
        window.Closed += End;
        Game.Scenes.Keep(window.Node);
    }

    public void Destroy() => CanShow = false;

    void End()
    {
        if (!IsUnseen)
        {
            Seen?.Invoke();
            Paid?.Invoke(0, "USD");
        }

        Closed?.Invoke();
    }
}

/// <summary>Replaces an ad network: shows a picture of the game for some seconds.</summary>
public sealed class LocalAds : IAds
{
    public const string Layout = "platform/Advert";

    public bool HasNone { get; set; }
    public bool ShowsNone { get; set; }
    public bool CountsNone { get; set; }

    /// <summary>The advertisement that was loaded last.</summary>
    public Advert? Latest { get; private set; }

    public void Initialize(Action done) => Game.Post(done);

    public void Load(string unit, Action<Advert?, string> done) => Game.Post(() =>
    {
        Latest = HasNone ? null : new(Layout) { IsBroken = ShowsNone, IsUnseen = CountsNone };
        done(Latest, HasNone ? "no advertisement" : Layout);
    });
}

/// <summary>The window of an advertisement. It can be closed after a countdown.</summary>
public sealed class AdvertWindow : Component
{
    const float Seconds = 3;

    Button picture = null!;
    Button close = null!;
    Ui.Text left = null!;
    float time = Seconds;

    public event Action? Clicked;
    public event Action? Closed;

    protected override void Built()
    {
        picture.Clicked += () => Clicked?.Invoke();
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
