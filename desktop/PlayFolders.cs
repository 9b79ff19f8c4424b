namespace Desktop;

/// <summary>
/// The folders of the player's files and of the local server's world. If the game only takes pictures, they are temporary: copies for a single
/// picture, new folders for the gallery, which changes its player.
/// </summary>
sealed class PlayFolders : IDisposable
{
    readonly string? passing;

    public PlayFolders(Options options)
    {
        (Data, World) = (options.Data, options.World);
        if (!options.IsHidden)
            return;

        passing = Directory.CreateTempSubdirectory("sardove-").FullName;
        (Data, World) = (Path.Combine(passing, "player"), Path.Combine(passing, "world"));
        // With --server, start with a new player: the account there can't be copied, and taking the picture would change it.
        if (options.Gallery == null && options.Server == null)
        {
            Copy(options.Data, Data);
            Copy(options.World, World);
        }
    }

    public string Data { get; }
    public string World { get; }

    /// <summary>Whether the folders are temporary.</summary>
    public bool ArePassing => passing != null;

    public void Dispose()
    {
        try
        {
            if (passing != null)
                Directory.Delete(passing, recursive: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The system clears what is left there.
        }
    }

    static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (var file in Directory.Exists(from) ? Directory.GetFiles(from) : [])
        {
            try
            {
                File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
            }
            catch (IOException)
            {
                // Leave out the lock file of a running game, and files that were replaced meanwhile.
            }
        }
    }
}
