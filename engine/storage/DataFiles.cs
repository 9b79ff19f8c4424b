namespace Engine.Storage;

/// <summary>
/// The player's folder. A file is written beside the old one and takes its place whole, so that a crash or a full disk
/// leaves the old one as it was.
/// </summary>
public class DataFiles(string folder) : IDisposable
{
    const string Lock = "game.lock";

    /// <summary>What the system says of a file that another process keeps to itself.</summary>
    const int HeldOnLinux = 11, HeldOnMac = 35, HeldOnWindows = 32;

    FileStream? held;

    public string Folder => folder;

    /// <summary>False for a folder that nobody needs after a crash, such as a test's.</summary>
    public bool WaitsForDisk { get; init; } = true;

    /// <summary>Another game plays with this folder: it can be read, and nothing in it is changed.</summary>
    public bool IsTaken { get; private set; }

    /// <summary>Makes the folder this game's own until <see cref="Dispose"/>, where no other one was faster.</summary>
    public void Claim()
    {
        try
        {
            Directory.CreateDirectory(folder);
            held = new(PathOf(Lock), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException e) when ((e.HResult & 0xffff) is HeldOnLinux or HeldOnMac or HeldOnWindows)
        {
            IsTaken = true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Game.Log($"error: {folder} can't be written to: {e.Message}");
        }
    }

    public void Dispose()
    {
        held?.Dispose();
        GC.SuppressFinalize(this);
    }

    public bool Has(string name) => File.Exists(PathOf(name));

    public byte[]? Read(string name)
    {
        try
        {
            return File.Exists(PathOf(name)) ? File.ReadAllBytes(PathOf(name)) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Game.Log($"error: {name} can't be read: {e.Message}");
            return null;
        }
    }

    /// <summary>False, with a line in the log, where the disk refuses.</summary>
    public virtual bool Write(string name, ReadOnlySpan<byte> data)
    {
        if (IsTaken)
            return false;

        var file = PathOf(name);
        var fresh = file + ".new";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            using (var stream = new FileStream(fresh, OwnersOnly()))
            {
                stream.Write(data);
                stream.Flush(WaitsForDisk);
            }

            File.Move(fresh, file, overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Game.Log($"error: {name} can't be written: {e.Message}");
            return false;
        }
    }

    public void Delete(string name) => Try(name, "deleted", File.Delete);

    /// <summary>Puts an unreadable file out of the way, where it can still be looked at.</summary>
    public void SetAside(string name) =>
        Try(name, "set aside", static file => File.Move(file, file + ".broken", overwrite: true));

    void Try(string name, string done, Action<string> act)
    {
        try
        {
            if (Has(name) && !IsTaken)
                act(PathOf(name));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Game.Log($"error: {name} can't be {done}: {e.Message}");
        }
    }

    /// <summary>What logs the player in stands among the settings, and others may use this machine, too.</summary>
    static FileStreamOptions OwnersOnly()
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return options;
    }

    string PathOf(string name) => Path.Combine(folder, name);
}
