namespace Engine.Storage;

/// <summary>
/// The folder with the player's files. A file is written under a temporary name and
/// then replaces the old one, so that a crash or a full disk leaves the old one intact.
/// </summary>
public class DataFiles(string folder) : IDisposable
{
    const string Lock = "game.lock";

    /// <summary>The error codes for a file that another process has locked.</summary>
    const int HeldOnLinux = 11, HeldOnMac = 35, HeldOnWindows = 32;

    FileStream? held;

    public string Folder => folder;

    /// <summary>Whether each write is flushed to the disk. False for files that needn't survive a crash, such as a test's.</summary>
    public bool WaitsForDisk { get; init; } = true;

    /// <summary>True if another process has locked this folder: its files can be read, but not changed.</summary>
    public bool IsTaken { get; private set; }

    /// <summary>Locks the folder until <see cref="Dispose"/>, unless another process already has.</summary>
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

    /// <summary>Replaces a file. Returns false if the folder is taken or the disk refuses, which is logged.</summary>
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

    /// <summary>Renames an unreadable file to NAME.broken, so that it can still be examined.</summary>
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

    /// <summary>Only the owner may read the files, because the settings contain the player's login.</summary>
    static FileStreamOptions OwnersOnly()
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return options;
    }

    string PathOf(string name) => Path.Combine(folder, name);
}
