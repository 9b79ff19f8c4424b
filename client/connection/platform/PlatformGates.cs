namespace Kestrune;

/// <summary>Initialises crash reporting, which all other platform services wait for. The game continues even if it is not available.</summary>
public sealed class FirebaseCrashInit : SingletonObject<FirebaseCrashInit>
{
    volatile bool checkedOnce;

    public override void PreInit() { }

    public override void Init() => Game.Platform.CrashReports.Check(status =>
    {
        if (status != 0)
            Game.Log($"error: Could not resolve all Firebase dependencies: {status}");
        checkedOnce = true;
    });

    public override void Release() { }

    protected override void Frame() => IsInitialized = checkedOnce;
}

/// <summary>Ready once crash reporting, ads and the account are.</summary>
public sealed class FaceBookInit : SingletonObject<FaceBookInit>
{
    public override void PreInit() { }
    public override void Init() { }
    public override void Release() { }

    protected override void Frame() => IsInitialized = IsInitialized || (FirebaseCrashInit.Instance is { IsInitialized: true } &&
        AdMobManager.Instance is { IsInitialized: true } && SocialManager.Instance is { IsInitialized: true });
}

public static class FirebaseEvent
{
    public static void FireBaseEventLog(string name) => Game.Platform.Analytics.Log(name);
}

public static partial class Share
{
    public static void SimpleShare(string title, string body) => Game.Platform.Links.Share(title, body);
}

public static class Links
{
    /// <summary>Opens an address. If no program can open it, copies it to the clipboard and tells the player.</summary>
    public static void Open(string address)
    {
        if (!Game.Platform.Links.Open(address))
            Popup.ShowOKCancel(Popup.ExpandedSize, NoProgram, Hand(address), TextAlign.Center, null, null);
    }

    /// <summary>Opens an address like <see cref="Open"/>, then ends the game.</summary>
    public static void OpenLast(string address)
    {
        if (Game.Platform.Links.Open(address))
            Game.Quit();
        else
            Popup.ShowLast(Popup.ExpandedSize, NoProgram, Hand(address));
    }

    static string NoProgram => DataText.Instance.GetText("TEXT_NO_PROGRAM_TITLE");

    static string Hand(string address)
    {
        Game.Input.Clipboard = address.Split('?')[0].Replace("mailto:", "", StringComparison.Ordinal);
        return DataText.Instance.GetTextValue("TEXT_NO_PROGRAM_DESC", Game.Input.Clipboard);
    }
}
