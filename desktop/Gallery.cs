using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Desktop;

/// <summary>Opens one screen after the other in the running game, in every language, and has each photographed.</summary>
sealed class Gallery(string folder, string? only)
{
    /// <summary>By then movements have settled and effects are at their best.</summary>
    public const int FramesEach = 40;

    static readonly (Language Language, string Name)[] Languages =
    [
        (Language.ENGLISH, "en"), (Language.KOREAN, "ko"), (Language.JAPANESE, "ja"),
        (Language.CHINESE_SIMPLIFIED, "zh-Hans"), (Language.CHINESE_TRADITIONAL, "zh-Hant"),
    ];

    /// <summary>Layouts with something in them, under the names of their screens.</summary>
    static readonly (string Layout, string Name, Action<Node> Fill)[] Pages =
        [.. GalleryHome.All, .. GalleryWindows.All, .. GalleryPeople.All, .. GalleryPlaces.All];

    readonly Queue<(Language Language, string File, string Layout, Action<Node>? Fill)> waiting = new();
    Node? shown;
    readonly HashSet<string> told = [];

    /// <summary>The pictures are being taken, as fast as can be.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>After each frame. A file's name when the picture is to be taken now; "" when all is done.</summary>
    public string? Advance()
    {
        if (!IsOpen && !Begin())
            return null;

        shown?.Destroy();
        // What greets the player of a new day would lie over every page.
        while (PopupManager.Instance.GetPopupCount() > 0)
            PopupManager.Instance.ClosePopup();
        if (!waiting.TryDequeue(out var next))
            return "";
        Open(next.Language, next.Layout);
        next.Fill?.Invoke(shown!);
        for (var frame = 0; frame < FramesEach; frame++)
            Game.Step();
        TellFaults(next.File);
        return next.File;
    }

    // The game behind the page is seen, too. What grows or shrinks just now has no size yet.
    void TellFaults(string file)
    {
        var texts = new List<Text>();
        foreach (var canvas in new[] { "Canvas Main", "Canvas World", "Canvas Top" })
            Game.Scenes.Find(canvas)?.GetAllBelow(texts);
        foreach (var text in texts.Where(static text => text.Color.A > 0 && text.Node.World.M22 > Page.CanvasUnit / 2))
        {
            if (Legibility.FaultOf(text, Page.CanvasUnit) is { } fault && told.Add(fault))
                Game.Log($"{file}: {fault}");
        }
    }

    // The game has to run: what is shown reads the player's state.
    bool Begin()
    {
        Game.Scenes.Find("SelectLanguage")?.Find("Panel/Content/Confirm")?.Get<Button>()?.Click();
        if (Game.Scenes.Active.Name != "Main")
            return false;

        Greet();
        foreach (var (language, name) in Languages.Where(language => only == null || language.Name is "en" or "ja"))
        {
            foreach (var layout in Game.Layouts.Names.Where(IsScreen).Order())
                Await(language, name, layout, layout, null);
            foreach (var (layout, page, fill) in Pages)
                Await(language, name, "page_" + page, layout, fill);
        }

        return IsOpen = true;
    }

    void Await(Language language, string name, string file, string layout, Action<Node>? fill)
    {
        file = file.Replace('/', '_');
        if (only == null || file.Contains(only, StringComparison.OrdinalIgnoreCase))
            waiting.Enqueue((language, Path.Combine(folder, name, file + ".png"), layout, fill));
    }

    // Parts and panels only live in a screen, and what has a page is seen there with something in it. What stands on the battlefield is no
    // larger than a pixel on a page; the overlay is seen behind every other screen.
    static bool IsScreen(string layout) => !Array.Exists(Pages, page => page.Layout == layout) && layout.Split('/') switch
    {
        ["assets", "UI" or "Effect" or "Popup", ..] or ["platform", ..] => true,
        ["ui", "main", var name] => name != "UIWorld",
        ["ui", .., var name] => ClientGame.Code.GetType($"{nameof(Kestrune)}.{name}")?.IsSubclassOf(typeof(PopupBase)) == true,
        _ => false,
    };

    void Open(Language language, string layout)
    {
        if (DataGame.Instance.ClientStoredData.Language != language)
            Speak(language);
        while (PopupManager.Instance.GetPopupCount() > 0)
            PopupManager.Instance.ClosePopup();
        shown = Game.Layouts.Make(layout, Popup.CanvasTop);
        shown.ActiveSelf = true;
    }

    // As with the game's next start, every text is made anew.
    static void Speak(Language language)
    {
        DataGame.Instance.ClientStoredData.Language = language;
        DataGame.Instance.ApplyLanguage();
        var scene = Game.Scenes.Load("Main");
        Samples.Await(() => scene.IsDone, 600);
        Greet();
        Samples.Await(60);
    }

    // A new player's greeting would cover everything, and hold up the battle.
    static void Greet()
    {
        DialoguePopup.WasSeen = true;
        Game.Scenes.Find("Canvas Dialogue")?.ActiveSelf = false;
    }
}
