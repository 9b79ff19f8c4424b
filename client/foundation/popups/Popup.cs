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

    /// <summary>The canvas for texts and numbers that float above the battle.</summary>
    public static Node? CanvasNearest => canvasNearest is { Exists: true } ? canvasNearest : null;

    /// <summary>Finds the canvases of the scene that is active now.</summary>
    public static void SetCanvas()
    {
        canvasTop = Game.Scenes.Find("Canvas Top") ?? HighestCanvas();
        canvasNearest = Game.Scenes.Find("Canvas Nearest") ?? HighestCanvas();
    }

    /// <summary>
    /// Shows a dialog. <paramref name="title"/>, which also names its node, and <paramref name="content"/> are texts, the button labels aliases.
    /// There is a cancel button only with <paramref name="onClickCancel"/> or <paramref name="defaultCancelAction"/>. Returns null if the
    /// dialog could not be shown, or if a node on the canvas is named like the content.
    /// </summary>
    public static UICommonPopup? ShowOKCancel(
        Vector2 size, string title, string content, TextAlign alignment, Action? onClickOK, Action? onClickCancel,
        string okAlias = "TEXT_OK", string cancelAlias = "TEXT_CANCEL", bool defaultCancelAction = false)
    {
        return CanvasTop is not { } canvas ? null : Show(
            canvas, size, title, content, alignment, onClickOK, onClickCancel, okAlias, cancelAlias, onClickCancel != null || defaultCancelAction);
    }

    /// <summary>
    /// Shows a dialog after which the game can only end: its buttons and the back key quit, and it stays open when the scene changes.
    /// </summary>
    /// <param name="onClickOK">Runs instead of <see cref="Game.Quit"/>, and has to end the game itself.</param>
    public static void ShowLast(
        Vector2 size, string title, string content, TextAlign alignment = TextAlign.Center, Action? onClickOK = null,
        string okAlias = "TEXT_OK", string? cancelAlias = null)
    {
        if (Game.Scenes.Find("Canvas Last") is not { } canvas)
            return;

        var popup = Show(
            canvas, size, title, content, alignment, onClickOK ?? Game.Quit, Game.Quit, okAlias, cancelAlias ?? "", cancelAlias != null);
        popup?.Node.Add<LastWord>();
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
