using Engine.Assets;

namespace Kestrune;

/// <summary>The manager that loads a listed asset.</summary>
public enum ResourceSource { RESOURCE_MANAGER, OBJECT_POOL, ResourceSource_End }

/// <param name="Name">The asset's label.</param>
public readonly record struct ResourceInfo(ResourceSource Source, string Name, int Count);

public sealed class ResourceGroup
{
    public List<ResourceInfo> Resources { get; } = [];

    public void Clear() => Resources.Clear();

    public ResourceGroup FindAll(ResourceSource type)
    {
        var found = new ResourceGroup();
        found.Resources.AddRange(Resources.Where(resource => resource.Source == type));
        return found;
    }
}

/// <summary>Loads whole groups of assets and keeps them, by label, for the rest of the run.</summary>
public sealed class ResourceManager : SingletonObject<ResourceManager>
{
    readonly Dictionary<string, object> _originResources = [];
    readonly Dictionary<string, SpriteAtlas> _spriteAtlases = [];
    readonly Dictionary<string, AssetLoad> _opHandles = [];

    public override void PreInit() { }
    public override void Init() => IsInitialized = true;

    public override void Release()
    {
        _originResources.Clear();
        _spriteAtlases.Clear();
        _opHandles.Clear();
    }

    /// <summary>Begins to load every asset of exactly type <typeparamref name="T"/> in a group.</summary>
    public void LoadGroup<T>(string groupLabel)
    {
        var group = new ResourceGroup();
        foreach (var place in Game.Assets.In(groupLabel))
        {
            if (place.Type == typeof(T))
                group.Resources.Add(new(ResourceSource.RESOURCE_MANAGER, place.Label, 1));
        }

        LoadAssets(group, groupLabel);
    }

    /// <summary>
    /// 0 to 1, and 0 for a group of which nothing was loaded. Loads end in the order in which they began, so that the last one's
    /// progress is the group's.
    /// </summary>
    public float GetLoadingProgress(string label) => _opHandles.TryGetValue(label, out var load) ? load.Progress : 0;

    /// <summary>Null until it has been loaded.</summary>
    public T? GetResource<T>(string label) where T : class => (T?)_originResources.GetValueOrDefault(label);

    public Sprite? GetSpriteFromAtlas(string altas, string label) =>
        _spriteAtlases.ContainsKey(altas) ? Game.Pictures.Find(altas, label) : null;

    void LoadAssets(ResourceGroup resourceGroup, string label)
    {
        foreach (var (_, name, _) in resourceGroup.Resources)
        {
            if (_originResources.ContainsKey(name))
                continue;

            var load = Game.Assets.Load(name);
            _opHandles[label] = load;
            load.Done += OnLoadCompleted;
        }
    }

    void OnLoadCompleted(AssetLoad load)
    {
        if (load.Result is not { } asset || !_originResources.TryAdd(load.Label, asset))
            return;
        if (asset is SpriteAtlas atlas)
            _spriteAtlases[load.Label] = atlas;
    }
}
