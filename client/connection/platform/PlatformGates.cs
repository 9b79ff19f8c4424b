namespace Kestrune;

/// <summary>Prepares crash reporting, which all other platform services wait for. Whatever it finds, the game goes on.</summary>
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

public static class Share
{
    public static void SimpleShare(string title, string body) => Game.Platform.Links.Share(title, body);
}

public static class Links
{
    public static void Open(string address) => Game.Platform.Links.Open(address);
}
