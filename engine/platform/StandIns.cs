using System.Diagnostics;

namespace Engine.Platform;

/// <summary>Replaces a crash reporting service, but reports nothing.</summary>
public sealed class NoCrashReports : ICrashReports
{
    /// <summary>The answer of <see cref="Check"/>; anything but 0 is a failure.</summary>
    public int Status { get; set; }

    public void Check(Action<int> done) => Game.Post(() => done(Status));
}

/// <summary>Accepts every player who has a credential.</summary>
public sealed class OpenDoor : IAuthentication
{
    public bool RefusesAll { get; set; }

    public void SignIn(string credential, Action<string?> done) =>
        Game.Post(() => done(RefusesAll || credential == "" ? null : credential));
}

public sealed class EventLog : IAnalytics
{
    public List<string> Events { get; } = [];

    public void Log(string name)
    {
        Events.Add(name);
        Game.Log($"event: {name}");
    }
}

/// <summary>Keeps reminders while the game runs. The window asks for those that are due.</summary>
public sealed class Reminders : INotifications
{
    public readonly record struct Reminder(int Id, DateTimeOffset Due, string Title, string Message);

    public List<Reminder> Waiting { get; } = [];
    public int PermissionRequests { get; private set; }

    public void RequestPermission() => PermissionRequests++;
    public void CancelAll() => Waiting.Clear();
    public void Send(int id, TimeSpan delay, string title, string message) =>
        Waiting.Add(new(id, Game.Setup.Clock.GetUtcNow() + delay, title, message));

    /// <summary>Removes a reminder that is due and returns it; null if there is none.</summary>
    public Reminder? TakeDue()
    {
        var index = Waiting.FindIndex(static reminder => reminder.Due <= Game.Setup.Clock.GetUtcNow());
        if (index < 0)
            return null;

        var due = Waiting[index];
        Waiting.RemoveAt(index);
        return due;
    }
}

/// <summary>Records addresses instead of opening them, so that tests never start a browser.</summary>
public sealed class LinkLog : ILinks
{
    public List<string> Opened { get; } = [];

    /// <summary>Simulates a machine without a browser.</summary>
    public bool HasNoProgram { get; set; }

    public bool Open(string address)
    {
        Opened.Add(address);
        return !HasNoProgram;
    }

    public void Share(string title, string text) => Opened.Add(text);
}

/// <summary>Opens links in the player's browser or e-mail program. Shared text goes to the clipboard.</summary>
public sealed class SystemLinks : ILinks
{
    public bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var link) || link.Scheme is not ("http" or "https" or "mailto"))
        {
            Game.Log($"error: '{address}' is neither a web nor a mail address");
            return false;
        }

        try
        {
            Process.Start(new ProcessStartInfo(link.AbsoluteUri) { UseShellExecute = true })?.Dispose();
            return true;
        }
        catch (Exception e) when (e is System.ComponentModel.Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            // Log only the scheme: an e-mail link, which the exception's message repeats, can identify the player.
            Game.Log($"error: no program opens {link.Scheme} addresses");
            return false;
        }
    }

    public void Share(string title, string text) => Game.Input.Clipboard = text;
}

/// <summary>Replaces the account's cloud storage with a subfolder of the player's files.</summary>
public sealed class CloudFolder : ICloudAccount
{
    const string Folder = "cloud/";

    public bool IsSignedIn { get; private set; }
    public bool RefusesSignIn { get; set; }
    public bool IsOffline { get; set; }

    public string? Credential => IsSignedIn ? "local" : null;

    bool IsReachable => IsSignedIn && !IsOffline;

    public void SignIn(Action<bool> done) => Game.Post(() => done(IsSignedIn = !RefusesSignIn));

    public void SignOut() => IsSignedIn = false;

    public void Write(string name, byte[] content, Action<bool> done) =>
        Game.Post(() => done(IsReachable && Game.Files.Write(Folder + name, content)));

    public void Read(string name, Action<bool, byte[]?> done) => Game.Post(() =>
    {
        var content = IsReachable ? Game.Files.Read(Folder + name) : null;
        done(IsReachable && (content != null || !Game.Files.Has(Folder + name)), content);
    });
}
