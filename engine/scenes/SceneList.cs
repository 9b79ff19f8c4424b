using Engine.Objects;

namespace Engine.Scenes;

/// <summary>All loaded scenes and those being loaded.</summary>
public sealed class SceneList
{
    readonly List<SceneLoad> loads = [];
    readonly List<Scene> loaded = [];

    /// <summary>The scene for nodes that survive every change of scenes.</summary>
    public Scene Kept { get; } = new("Kept");

    public Scene Active { get; private set; } = new("");

    public event Action<Scene>? Unloaded;

    /// <summary>
    /// Begins to load a scene. An additive one joins the loaded scenes, any other replaces
    /// them. A held one waits at a progress of 0.9 until <see cref="SceneLoad.Activate"/>.
    /// </summary>
    public SceneLoad Load(string name, bool additive = false, bool held = false)
    {
        var load = new SceneLoad(name, additive, held);
        loads.Add(load);
        return load;
    }

    /// <summary>Makes an empty scene at once, for tests and tools.</summary>
    public Scene Make(string name)
    {
        var scene = new Scene(name);
        loaded.Add(scene);
        Active = scene;
        return scene;
    }

    /// <summary>Does nothing if the scene has been unloaded already.</summary>
    public void Unload(Scene? scene)
    {
        if (scene == null || !loaded.Remove(scene))
            return;

        scene.End();
        if (Active == scene)
            Active = loaded.LastOrDefault() ?? new("");
        Unloaded?.Invoke(scene);
    }

    /// <summary>Moves a root node to <see cref="Kept"/>, so that it survives its scene.</summary>
    public void Keep(Node node)
    {
        if (node.Parent == null && node.Scene != Kept)
            Kept.Add(node);
    }

    /// <summary>The first active node of that name in any scene; null where there is none.</summary>
    public Node? Find(string name)
    {
        if (Find(Kept.Roots, name) is { } kept)
            return kept;

        foreach (var scene in loaded)
        {
            if (Find(scene.Roots, name) is { } found)
                return found;
        }

        return null;
    }

    internal void Advance()
    {
        for (var i = 0; i < loads.Count; i++)
        {
            var load = loads[i];
            load.Advance();
            if (load.Progress < 1)
                continue;

            loads.RemoveAt(i--);
            if (!load.Additive)
            {
                for (var old = loaded.Count - 1; old >= 0; old--)
                    Unload(loaded[old]);
            }

            var scene = new Scene(load.Name);
            loaded.Add(scene);
            Active = scene;
            foreach (var root in load.Roots)
                scene.Add(root);
            load.Finish(scene);
        }
    }

    internal void End()
    {
        for (var i = loaded.Count - 1; i >= 0; i--)
            Unload(loaded[i]);
        Kept.End();
    }

    static Node? Find(IReadOnlyList<Node> nodes, string name)
    {
        foreach (var node in nodes)
        {
            if (!node.Active)
                continue;
            if (node.Name == name)
                return node;
            if (Find(node.Children, name) is { } found)
                return found;
        }

        return null;
    }
}

/// <summary>A scene that is being loaded.</summary>
public sealed class SceneLoad(string name, bool additive, bool held)
{
    bool activate = !held;

    public string Name => name;
    public bool Additive => additive;

    /// <summary>0.9 when the scene is ready to be activated, 1 when it has been.</summary>
    public float Progress { get; private set; }
    public Scene? Scene { get; private set; }
    public bool IsDone => Scene != null;

    /// <summary>The root nodes, inactive until the scene is activated.</summary>
    internal IReadOnlyList<Node> Roots { get; private set; } = [];

    public event Action<Scene>? Done;

    public void Activate() => activate = true;

    internal void Advance()
    {
        if (Progress == 0)
        {
            Roots = Game.Layouts.MakeScene(name);
            Progress = 0.9f;
        }
        else if (activate)
        {
            Progress = 1;
        }
    }

    internal void Finish(Scene scene)
    {
        Scene = scene;
        Done?.Invoke(scene);
    }
}
