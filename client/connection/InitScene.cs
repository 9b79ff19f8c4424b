using System.Globalization;
using Engine.Assets;
using Engine.Sound;
using Engine.Text;
using Ostrel;

namespace Kestrune;

/// <summary>From the launch to the first request: waits for the managers in their order, loads what the first screens need, connects.</summary>
public sealed class InitScene : Component
{
    static readonly Func<bool>[] Managers =
    [
        static () => ResourceManager.Instance.IsInitialized,
        static () => FirebaseCrashInit.Instance.IsInitialized,
        static () => AdMobManager.Instance.IsInitialized,
        static () => SocialManager.Instance.IsInitialized,
        static () => FaceBookInit.Instance.IsInitialized,
        static () => SoundManager.Instance.IsInitialized,
        static () => DataGame.Instance.IsInitialized,
        static () => BinaryLog.Instance.IsInitialized,
        static () => DataPlay.Instance.IsInitialized,
        static () => ContentsNotification.Instance.IsInitialized,
        static () => DataServer.Instance.IsInitialized,
        static () => DataText.Instance.IsInitialized,
        static () => Guild.Instance.IsInitialized,
        static () => ObjectPool.Instance.IsInitialized,
        static () => Player.Instance.IsInitialized,
        static () => NetworkManager.Instance.IsInitialized,
    ];

    Routine? procPreload;

    protected override void Created() => CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

    protected override void FirstFrame()
    {
        procPreload ??= StartRoutine(ProcPreload());
        Popup.SetCanvas();
    }

    static IEnumerator<Wait> ProcPreload()
    {
        foreach (var ready in Managers)
            yield return Wait.Until(ready);

        Game.Log("init resourceManager");
        var resources = ResourceManager.Instance;
        resources.LoadGroup<TextAsset>("Data");
        resources.LoadGroup<AudioClip>("SFX");
        resources.LoadGroup<Template>("UI");
        yield return Wait.Until(() => Array.TrueForAll(["Data", "SFX", "UI"], group => resources.GetLoadingProgress(group) >= 1));

        // Prepared in the background while the title is shown.
        Game.Layouts.Prepare("scenes/Main");
        MessageBodies.PrepareLogin();

        var texts = DataText.Instance;
        texts.PreTextLoad();
        yield return Wait.Until(() => texts.IsPreTextLoaded || texts.LoadError != null);

        if (Game.Files.IsTaken)
        {
            Popup.ShowLast(Popup.DefaultSize, texts.GetText("TEXT_ALREADY_OPEN_TITLE"), texts.GetText("TEXT_ALREADY_OPEN_DESC"));
            yield break;
        }

        yield return Wait.Until(static () => Deployment.Coming.IsCompleted);
        Deployment.Current = Deployment.Coming.GetAwaiter().GetResult();
        if (Deployment.Current.Trouble is { } trouble)
        {
            ShowTrouble(trouble, Deployment.Current.World);
            yield break;
        }

        if (LoadData() is { } error)
        {
            ShowDataError(error);
            yield break;
        }

        Game.Log("load predata Assets");
        texts.TextLoad();
        yield return Wait.Until(() => texts.IsTextLoaded || texts.LoadError != null);
        texts.TextScenarioLoad();
        yield return Wait.Until(() => texts.IsTextScenarioLoaded || texts.LoadError != null);
        if (texts.LoadError != null)
        {
            ShowDataError(texts.LoadError);
            yield break;
        }

        Game.Log("load Text Assets");
        Game.Log("load GameData Assets");
        ObjectPool.Instance.CreatePool("Notify", 20);
        DataPlay.CheckLanguageSelection();
    }

    static string? LoadData()
    {
        try
        {
            DataGame.Instance.Load();
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException or System.Xml.XmlException)
        {
            return e.Message;
        }

        if (Game.Store.Has(DataGame.ClientData))
            return null;

        Game.Log("no client data");
        return "1";
    }

    static void ShowTrouble(ServerTrouble trouble, string world)
    {
        var texts = DataText.Instance;
        var sentence = trouble switch
        {
            ServerTrouble.Missing => "TEXT_SERVER_TROUBLE_MISSING",
            ServerTrouble.Port => "TEXT_SERVER_TROUBLE_PORT",
            ServerTrouble.World => "TEXT_SERVER_TROUBLE_WORLD",
            ServerTrouble.Disk => "TEXT_SERVER_TROUBLE_DISK",
            ServerTrouble.Access => "TEXT_SERVER_TROUBLE_ACCESS",
            ServerTrouble.Busy => "TEXT_SERVER_TROUBLE_BUSY",
            _ => "TEXT_SERVER_TROUBLE_UNKNOWN",
        };
        // A missing server program has no log, so the game's own is named. A folder that can't be written is named itself.
        var log = Path.GetFullPath(Path.Combine(trouble == ServerTrouble.Missing ? Game.Files.Folder : world, LogFile.Name));
        var place = trouble is ServerTrouble.Disk or ServerTrouble.Access
            ? Path.GetFullPath(world) : texts.GetTextValue("TEXT_SERVER_TROUBLE_LOG", log);
        Popup.ShowLast(Popup.ExpandedSize, texts.GetText("TEXT_SERVER_TROUBLE_TITLE"),
            $"{texts.GetText(sentence)}\n\n<size=30>{Markup.Escape(place)}</size>");
    }

    /// <param name="error">The error message, or the folder that caused the error.</param>
    public static void ShowDataError(string error) =>
        Popup.ShowLast(Popup.DefaultSize, DataText.Instance.GetText("UI_TEXT_LOCAL_DATA_SAVE_ERROR_TITLE"),
            DataText.Instance.GetTextValue("UI_TEXT_LOCAL_DATA_SAVE_ERROR_DESC", error));
}
