namespace Desktop;

/// <summary>Finds what belongs to the program: beside it where it was published, else in the source tree that it was built in.</summary>
static class Folders
{
    public static string? Find(string path)
    {
        for (var folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
        {
            var found = Path.Combine(folder, path);
            if (Directory.Exists(found) || File.Exists(found))
                return found;
        }

        return null;
    }

    public static string Need(string path) => Find(path) ?? throw new DirectoryNotFoundException(
        $"the folder '{path}' is missing: unpack the complete game, and start it from its own folder");
}
