namespace Kestrune;

/// <summary>A row of buttons, one of them chosen. A press only raises <see cref="Pressed"/>; the owner then calls <see cref="Choose"/>.</summary>
public sealed class TabBar : Component
{
    const float Rim = 2.5f;

    static readonly Color Shine = Color.Parse("#FFF000");

    Button[] tabs = [];

    /// <summary>The picture of the chosen button.</summary>
    public Sprite? OnSprite { get; set; }
    public Color OnColor { get; set; } = Shine;
    public Color OffColor { get; set; } = Color.White;

    public string Sound { get; set; } = "SOUND_SFX_BUTTON";

    /// <summary>The chosen button takes no press.</summary>
    public bool ChosenRests { get; set; }

    public int Chosen { get; private set; } = -1;
    public IReadOnlyList<Button> Tabs => tabs;

    /// <summary>Raised with the number of the pressed button, which may be the chosen one unless <see cref="ChosenRests"/> is set.</summary>
    public event Action<int>? Pressed;

    /// <param name="frames">The contents of the tabs, in the same order; only those of the chosen tab are shown.</param>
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

    /// <summary>Gives a text the colour of a chosen or of any other tab.</summary>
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
