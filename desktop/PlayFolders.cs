namespace Desktop;

/// <summary>
/// Where the player's files and the world lie. Whoever takes a picture plays nothing: it gets copies, and the gallery, which raises its player, new
/// ones. They go with the game.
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
        // Another server's world can't be copied, so nobody who lives there is asked to play.
        if (options.Gallery == null && options.Server == null)
        {
            Copy(options.Data, Data);
            Copy(options.World, World);
        }
    }

    public string Data { get; }
    public string World { get; }

    /// <summary>Nobody goes on playing in this world.</summary>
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
                // What a running game keeps to itself is its lock, and what is gone by now was being replaced.
            }
        }
    }
}
