namespace Kestrune;

/// <summary>Buttons side by side, one of them chosen. Whoever owns the bar decides whether a press changes that.</summary>
public sealed class TabBar : Component
{
    const float Rim = 2.5f;

    static readonly Color Shine = Color.Parse("#FFF000");

    Button[] tabs = [];

    /// <summary>What the chosen button looks like, which is off.</summary>
    public Sprite? OnSprite { get; set; }
    public Color OnColor { get; set; } = Shine;
    public Color OffColor { get; set; } = Color.White;

    public string Sound { get; set; } = "SOUND_SFX_BUTTON";

    /// <summary>The chosen button takes no press.</summary>
    public bool ChosenRests { get; set; }

    public int Chosen { get; private set; } = -1;
    public IReadOnlyList<Button> Tabs => tabs;

    /// <summary>Also by the chosen one, unless it rests.</summary>
    public event Action<int>? Pressed;

    /// <param name="frames">What the tabs open, in their order; only that of the chosen one is shown.</param>
    public void Choose(int tab, params ReadOnlySpan<Node> frames)
    {
        Chosen = tab;
        for (var i = 0; i < frames.Length; i++)
            frames[i].ActiveSelf = i == tab;
        for (var i = 0; i < tabs.Length; i++)
        {
            tabs[i].OffSprite = OnSprite;
            (tabs[i].LooksOff, tabs[i].Interactable) = (i == tab, i != tab || !ChosenRests);
            Mark(tabs[i].Find<Text>("Text")!, i == tab ? OnColor : OffColor);
        }
    }

    /// <summary>The word of what is chosen shines.</summary>
    public static void Mark(Text word, bool chosen) => Mark(word, chosen ? Shine : Color.White);

    static void Mark(Text word, Color color) => (word.Color, word.Outline) = (color, Rim);

    protected override void Created()
    {
        for (var i = 0; i < tabs.Length; i++)
        {
            var tab = i;
            Buttons.On(tabs[i], () => Pressed?.Invoke(tab), Sound);
        }
    }
}
