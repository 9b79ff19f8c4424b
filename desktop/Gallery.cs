using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Desktop;

/// <summary>Opens every screen of the running game in every language, one after the other, for a picture of each.</summary>
sealed class Gallery(string folder, string? only)
{
    /// <summary>The frames between opening a screen and its picture: opening animations are over, and effects are fully visible.</summary>
    public const int FramesEach = 40;

    static readonly (Language Language, string Name)[] Languages =
    [
        (Language.ENGLISH, "en"), (Language.KOREAN, "ko"), (Language.JAPANESE, "ja"),
        (Language.CHINESE_SIMPLIFIED, "zh-Hans"), (Language.CHINESE_TRADITIONAL, "zh-Hant"),
    ];

    /// <summary>Layouts that are filled with sample data, with the names of their pictures.</summary>
    static readonly (string Layout, string Name, Action<Node> Fill)[] Pages =
        [.. GalleryHome.All, .. GalleryWindows.All, .. GalleryPeople.All, .. GalleryPlaces.All];

    readonly Queue<(Language Language, string File, string Layout, Action<Node>? Fill)> waiting = new();
    Node? shown;
    readonly HashSet<string> told = [];

    /// <summary>Whether pictures are being taken; the window then runs the game as fast as possible.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Call after each update. Returns the file for the window's picture, null while the game is starting, and "" at the end.</summary>
    public string? Advance()
    {
        if (!IsOpen && !Begin())
            return null;

        shown?.Destroy();
        // Popups that open by themselves, such as daily rewards, would cover the page.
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

    // Checks the game behind the page as well, as it is visible too. Skips texts that are much reduced by an animation.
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

    // Returns false until the main scene is active, as the screens read the player's state.
    bool Begin()
    {
        Game.Scenes.Find("SelectLanguage")?.Find("Panel/Content/Confirm")?.Get<Button>()?.Click();
        if (Game.Scenes.Active.Name != SceneUtil.GameScene)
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

    // Leaves out parts and panels, which only appear within a screen, layouts in Pages, objects of the battlefield, which would be a pixel large,
    // and UIWorld, which is visible behind every other screen.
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

    // Loads the main scene again, so that all its texts are in the new language.
    static void Speak(Language language)
    {
        DataGame.Instance.ClientStoredData.Language = language;
        DataGame.Instance.ApplyLanguage();
        var scene = Game.Scenes.Load(SceneUtil.GameScene);
        Samples.Await(() => scene.IsDone, 600);
        Greet();
        Samples.Await(60);
    }

    // Skips the first dialogue of a new player, which covers the screen and stops the battle.
    static void Greet()
    {
        DialoguePopup.WasSeen = true;
        Game.Scenes.Find("Canvas Dialogue")?.ActiveSelf = false;
    }
}
