namespace Engine.Platform;

/// <summary>Services that a phone offers, with replacements for the desktop, which tests can observe and make fail.</summary>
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
    /// <summary>Answers with 0 if all is well, possibly on another thread.</summary>
    void Check(Action<int> done);
}

public interface IAds
{
    void Initialize(Action done);

    /// <summary>Answers with an advertisement and the network's response, or with null and the reason.</summary>
    void Load(string unit, Action<Advert?, string> done);
}

public interface ICloudAccount
{
    bool IsSignedIn { get; }
    void SignIn(Action<bool> done);
    void SignOut();

    /// <summary>Identifies the player to other services; null while signed out.</summary>
    string? Credential { get; }

    /// <summary>Answers whether the content was stored.</summary>
    void Write(string name, byte[] content, Action<bool> done);

    /// <summary>Answers whether the storage could be read, and with the content; null if nothing was stored.</summary>
    void Read(string name, Action<bool, byte[]?> done);
}

public interface IAuthentication
{
    /// <summary>Answers with the player's id at the service, or with null if it refuses.</summary>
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
    /// <summary>Opens a web page or an e-mail to an address; false if no program can.</summary>
    bool Open(string address);
    void Share(string title, string text);
}
