namespace Engine.Platform;

/// <summary>What a phone would offer, with stand-ins for a desktop. Each can be watched and made to fail.</summary>
public sealed record PlatformServices
{
    public ICrashReports CrashReports { get; init; } = new NoCrashReports();
    public IAds Ads { get; init; } = new LocalAds();
    public ICloudAccount Account { get; init; } = new CloudFolder();
    public IAuthentication Authentication { get; init; } = new OpenDoor();
    public IAnalytics Analytics { get; init; } = new EventLog();
    public INotifications Notifications { get; init; } = new Reminders();
    public ILinks Links { get; init; } = new LinkLog();
}

public interface ICrashReports
{
    /// <summary>0 where all is well. May answer on another thread.</summary>
    void Check(Action<int> done);
}

public interface IAds
{
    void Initialize(Action done);

    /// <summary>Answers with an advertisement, or with null and why there is none.</summary>
    void Load(string unit, Action<Advert?, string> done);
}

public interface ICloudAccount
{
    bool IsSignedIn { get; }
    void SignIn(Action<bool> done);
    void SignOut();

    /// <summary>What another service may know the player by; null while signed out.</summary>
    string? Credential { get; }

    /// <summary>Answers whether it could be kept.</summary>
    void Write(string name, byte[] content, Action<bool> done);

    /// <summary>Answers whether it could be opened; null where nothing was ever kept.</summary>
    void Read(string name, Action<bool, byte[]?> done);
}

public interface IAuthentication
{
    /// <summary>Answers with the player's id there, or with null where it refuses.</summary>
    void SignIn(string credential, Action<string?> done);
}

public interface IAnalytics
{
    void Log(string name);
}

public interface INotifications
{
    void RequestPermission();
    void CancelAll();
    void Send(int id, TimeSpan delay, string title, string message);
}

public interface ILinks
{
    /// <summary>A page or a letter. False where no program takes it.</summary>
    bool Open(string address);
    void Share(string title, string text);
}
