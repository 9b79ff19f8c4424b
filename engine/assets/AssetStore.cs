using Engine.Objects;
using Engine.Sound;

namespace Engine.Assets;

/// <summary>A text file of the game, such as a data table.</summary>
public sealed record TextAsset(string Label, string File)
{
    public string Text => System.IO.File.ReadAllText(File);

    public Stream Open() => System.IO.File.OpenRead(File);
}

/// <summary>A layout from which nodes are made.</summary>
public sealed record Template(string Label, string Layout)
{
    public Node Make(Node? parent = null) => Game.Layouts.Make(Layout, parent);
}

/// <summary>A named group of sprites.</summary>
public sealed record SpriteAtlas(string Label);

/// <summary>A way of drawing pictures: "Plain" or "Glow".</summary>
public sealed record Material(string Label);

/// <summary>The type and file of an asset, known before it is loaded.</summary>
public sealed record AssetPlace(string Label, string Group, Type Type, string File);

/// <summary>
/// The game's assets by label and by group. Tables and texts have the label "Data/NAME". Sounds with "BGM" in their name are in the group
/// "BGM", others in "SFX". <c>layouts/assets/GROUP/LABEL.xml</c> is a template. Loads finish in the order in which they began.
/// </summary>
public sealed class AssetStore
{
    const int LoadsPerFrame = 40;

    readonly Dictionary<string, AssetPlace> places = [];
    readonly Dictionary<string, List<AssetPlace>> groups = [];
    readonly Dictionary<string, object> loaded = [];
    readonly Queue<AssetLoad> waiting = new();

    public IReadOnlyList<AssetPlace> In(string group) => groups.TryGetValue(group, out var places) ? places : [];

    /// <summary>Begins to load an asset. With an unknown label the load finishes without a result.</summary>
    public AssetLoad Load(string label)
    {
        var load = new AssetLoad(label);
        waiting.Enqueue(load);
        return load;
    }

    /// <summary>Loads an asset at once; null if there is none or it has another type.</summary>
    public T? Get<T>(string label) where T : class
    {
        if (loaded.TryGetValue(label, out var known))
            return known as T;
        if (!places.TryGetValue(label, out var place))
            return null;

        try
        {
            return (loaded[label] = Open(place)) as T;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Game.Log($"error: {label}: {e.Message}");
            return null;
        }
    }

    public void Add(AssetPlace place)
    {
        places[place.Label] = place;
        if (!groups.TryGetValue(place.Group, out var group))
            groups[place.Group] = group = [];
        group.Add(place);
    }

    internal static AssetStore Read(string content, string assets)
    {
        var store = new AssetStore();
        foreach (var folder in new[] { "tables", "texts" })
        {
            foreach (var file in Files(Path.Combine(content, folder), "*.xml"))
                store.Add(new($"Data/{Path.GetFileNameWithoutExtension(file)}", "Data", typeof(TextAsset), file));
        }

        foreach (var file in Files(Path.Combine(assets, "sounds"), "*"))
        {
            var label = Path.GetFileNameWithoutExtension(file);
            store.Add(new(label, label.Contains("BGM", StringComparison.Ordinal) ? "BGM" : "SFX", typeof(AudioClip), file));
        }

        foreach (var atlas in Game.Pictures.Atlases.Order(StringComparer.Ordinal))
            store.Add(new(atlas, "Atlas", typeof(SpriteAtlas), atlas));

        foreach (var material in new[] { "Plain", "Glow" })
            store.Add(new(material, "Material", typeof(Material), ""));

        foreach (var layout in Game.Layouts.Names.Where(name => name.StartsWith("assets/", StringComparison.Ordinal)))
        {
            var parts = layout.Split('/', 3);
            store.Add(new(parts[2], parts[1], typeof(Template), layout));
        }

        return store;
    }

    internal void Advance()
    {
        for (var i = 0; i < LoadsPerFrame && waiting.TryDequeue(out var load); i++)
            load.Finish(Get<object>(load.Label));
    }

    static object Open(AssetPlace place) =>
        place.Type == typeof(AudioClip) ? AudioClip.Read(place.Label, place.File)
        : place.Type == typeof(Template) ? new Template(place.Label, place.File)
        : place.Type == typeof(Material) ? new Material(place.Label)
        : place.Type == typeof(SpriteAtlas) ? new SpriteAtlas(place.Label)
        : new TextAsset(place.Label, place.File);

    static IEnumerable<string> Files(string folder, string pattern) =>
        Directory.Exists(folder) ? Directory.GetFiles(folder, pattern).Order(StringComparer.Ordinal) : [];
}

/// <summary>An asset that is being loaded.</summary>
public sealed class AssetLoad(string label)
{
    public string Label => label;
    public float Progress { get; private set; }
    public bool IsDone { get; private set; }
    public object? Result { get; private set; }

    /// <summary>Raised on the game's thread, also if loading failed and there is no result.</summary>
    public event Action<AssetLoad>? Done;

    internal void Finish(object? result)
    {
        (Progress, IsDone, Result) = (1, true, result);
        Done?.Invoke(this);
    }
}
