using Engine;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Desktop;

/// <summary>Opens one layout after the other in the running game, in every language, and has each photographed.</summary>
sealed class Gallery(string folder)
{
    /// <summary>By then movements have settled and effects are at their best.</summary>
    const int FramesEach = 40;

    static readonly (Language Language, string Name)[] Languages =
    [
        (Language.ENGLISH, "en"), (Language.KOREAN, "ko"), (Language.JAPANESE, "ja"),
        (Language.CHINESE_SIMPLIFIED, "zh-Hans"), (Language.CHINESE_TRADITIONAL, "zh-Hant"),
    ];

    readonly Queue<(Language Language, string File, string Layout, Action<Node>? Fill)> waiting = new();
    Node? shown;

    /// <summary>The pictures are being taken, as fast as can be.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>After each frame. A file's name when the picture is to be taken now; "" when all is done.</summary>
    public string? Advance()
    {
        if (!IsOpen && !Begin())
            return null;

        shown?.Destroy();
        if (!waiting.TryDequeue(out var next))
            return "";
        Open(next.Language, next.Layout);
        next.Fill?.Invoke(shown!);
        for (var frame = 0; frame < FramesEach; frame++)
            Game.Step();
        return next.File;
    }

    // The game has to run: what is shown reads the player's state.
    bool Begin()
    {
        Game.Scenes.Find("SelectLanguage")?.Find("Panel/Content/Confirm")?.Get<Button>()?.Click();
        if (Game.Scenes.Active.Name != "Main")
            return false;

        // A new player's greeting would cover everything, and hold up the battle.
        DialoguePopup.WasSeen = true;
        Game.Scenes.Find("Canvas Dialogue")?.ActiveSelf = false;

        foreach (var (language, name) in Languages)
        {
            foreach (var layout in Game.Layouts.Names.Where(IsScreen).Order())
                waiting.Enqueue((language, Path.Combine(folder, name, layout.Replace('/', '_') + ".png"), layout, null));
            foreach (var (layout, state, fill) in GalleryStates.All)
                waiting.Enqueue((language, Path.Combine(folder, name, $"{layout.Replace('/', '_')}_{state}.png"), layout, fill));
        }

        return IsOpen = true;
    }

    // What stands on the battlefield is no larger than a pixel on a page; the overlay is seen behind every other screen.
    static bool IsScreen(string layout) => layout.Split('/') is not (["scenes", ..] or ["assets", not ("UI" or "Effect" or "Popup"), ..] or ["ui", "main", "Field" or "World"]);

    void Open(Language language, string layout)
    {
        DataGame.Instance.ClientStoredData.Language = language;
        DataGame.Instance.ApplyLanguage();
        shown = Game.Layouts.Make(layout, Popup.CanvasTop);
        shown.ActiveSelf = true;
    }
}
