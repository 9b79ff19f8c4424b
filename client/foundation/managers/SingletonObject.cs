namespace Kestrune;

/// <summary>
/// A manager: one component, reached from everywhere through <see cref="Instance"/>, that outlives every scene change.
/// </summary>
public abstract class SingletonObject<T> : Component where T : SingletonObject<T>
{
    /// <summary>The first object of the class; null before it was created and after one was destroyed.</summary>
    public static T Instance { get; private set; } = null!;

    /// <summary>Set by the manager itself once it is ready; the start scene waits for it.</summary>
    public bool IsInitialized { get; protected set; }

    /// <summary>When the object is created.</summary>
    public abstract void PreInit();

    /// <summary>On its first frame, when all others of the scene have been created.</summary>
    public abstract void Init();

    /// <summary>When it is destroyed.</summary>
    public abstract void Release();

    protected override void Created()
    {
        Instance ??= (T)this;
        PreInit();
    }

    protected override void FirstFrame()
    {
        Init();
        Game.Scenes.Keep(Node);
        SingletonDestroyer.AddManager(Node);
    }

    protected override void Destroyed()
    {
        Release();
        Instance = null!;
        SingletonDestroyer.OnManagerDestroy();
    }
}

/// <summary>The objects of all managers that outlive scene changes.</summary>
public static class SingletonDestroyer
{
    static readonly List<Node> dontDestroyOnLoadObjects = [];
    static int objectCount;
    static int destroyedCount;

    public static void AddManager(Node manager)
    {
        if (!dontDestroyOnLoadObjects.Contains(manager))
            dontDestroyOnLoadObjects.Add(manager);
        (objectCount, destroyedCount) = (dontDestroyOnLoadObjects.Count, 0);
    }

    public static void OnManagerDestroy() => destroyedCount++;

    /// <summary>Whether every registered manager has been destroyed since the last one was registered.</summary>
    public static bool IsAllDestroyed() => objectCount == destroyedCount;

    public static void ClearManagers()
    {
        foreach (var manager in dontDestroyOnLoadObjects)
            manager.Destroy();
        dontDestroyOnLoadObjects.Clear();
    }
}
