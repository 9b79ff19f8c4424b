namespace Kestrune;

/// <summary>The shared dialog, and the two canvases that dialogs and notices are placed under.</summary>
public static partial class Popup
{
    public static readonly Vector2 DefaultSize = new(730, 540);

    /// <summary>For dialogs with longer texts.</summary>
    public static readonly Vector2 ExpandedSize = DefaultSize * 1.15f;

    static Node? canvasTop;
    static Node? canvasNearest;

    public static Node? CanvasTop => canvasTop is { Exists: true } ? canvasTop : null;

    /// <summary>What floats above the battle hangs here.</summary>
    public static Node? CanvasNearest => canvasNearest is { Exists: true } ? canvasNearest : null;

    /// <summary>Finds the canvases of the scene that is active now.</summary>
    public static void SetCanvas()
    {
        canvasTop = Game.Scenes.Find("Canvas Top") ?? HighestCanvas();
        canvasNearest = Game.Scenes.Find("Canvas Nearest") ?? HighestCanvas();
    }

    /// <summary>
    /// Asks something; <paramref name="title"/> and <paramref name="content"/> are texts, the labels aliases. A dialog is named
    /// by its title. Without a cancel action there is only OK, unless <paramref name="defaultCancelAction"/> says otherwise. Null where
    /// it could not be asked.
    /// </summary>
    public static UICommonPopup? ShowOKCancel(
        Vector2 size, string title, string content, TextAlign alignment, Action? onClickOK, Action? onClickCancel,
        string okAlias = "TEXT_OK", string cancelAlias = "TEXT_CANCEL", bool defaultCancelAction = false)
    {
        return CanvasTop is not { } canvas ? null : Show(
            canvas, size, title, content, alignment, onClickOK, onClickCancel, okAlias, cancelAlias, onClickCancel != null || defaultCancelAction);
    }

    /// <summary>
    /// Says why there is no playing on. Every way out ends the game, the back key too, and no change of scenes takes the dialog away.
    /// </summary>
    /// <param name="onClickOK">What ends it, if something comes before.</param>
    public static void ShowLast(
        Vector2 size, string title, string content, TextAlign alignment = TextAlign.Center, Action? onClickOK = null,
        string okAlias = "TEXT_OK", string? cancelAlias = null)
    {
        if (Game.Scenes.Find("Canvas Last") is { } canvas)
            Show(canvas, size, title, content, alignment, onClickOK ?? Game.Quit, Game.Quit, okAlias, cancelAlias ?? "", cancelAlias != null)?.Node.Add<LastWord>();
    }

    static UICommonPopup? Show(
        Node canvas, Vector2 size, string title, string content, TextAlign alignment, Action? onClickOK, Action? onClickCancel,
        string okAlias, string cancelAlias, bool hasCancel)
    {
        if (HasChild(canvas, content))
            return null;
        if (ResourceManager.Instance.GetResource<Engine.Assets.Template>("CommonPopup") is not { } template)
        {
            Game.Log($"error: no dialog template for: {title}");
            return null;
        }

        var dialog = template.Make(canvas);
        dialog.Name = title;
        dialog.Find("BG")!.Get<Rect>()!.Size = size;
        dialog.Find("BG/Top/Text")!.Get<Text>()!.Value = title;
        var text = dialog.Find("BG/Content")!.Get<Text>()!;
        (text.Value, text.Align) = (content, alignment);

        var popup = dialog.Get<UICommonPopup>()!;
        Wire("BG/OK", okAlias, onClickOK, hasCancel ? 110 : 0);
        Wire("BG/Cancel", cancelAlias, onClickCancel, -110).ActiveSelf = hasCancel;
        return popup;

        Node Wire(string path, string alias, Action? action, float x)
        {
            var button = dialog.Find(path)!;
            button.Get<Rect>()!.Anchored = new(x, 72);
            button.Find("Text")!.Get<Text>()!.Value = DataText.Instance.GetText(alias);
            if (action != null)
                button.Get<Button>()!.Clicked += action;
            button.Get<Button>()!.Clicked += () => popup.Hide();
            return button;
        }
    }

    static bool HasChild(Node parent, string name)
    {
        foreach (var child in parent.Children)
        {
            if (child.Name == name)
                return true;
        }

        return false;
    }

    static Node? HighestCanvas() =>
        Game.Scenes.Active.Roots.Where(root => root.Get<Layer>() != null).Reverse().MaxBy(root => root.Get<Layer>()!.Order);
}
