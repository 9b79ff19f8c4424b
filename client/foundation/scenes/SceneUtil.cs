using Engine.Scenes;

namespace Kestrune;

public enum LoadSceneMode { Single, Additive }

/// <summary>Changes scenes by name; a change into the game goes through the loading scene.</summary>
public static class SceneUtil
{
    public const string TitleScene = "Title", LoadingScene = "Loading", GameScene = "Main";

    static readonly Dictionary<string, SceneLoad?> sceneOpers = [];

    /// <summary>What the loading scene is to load.</summary>
    public static string LoadSceneName { get; private set; } = "";
    public static LoadSceneMode LoadMode { get; private set; }
    public static bool IsMatching { get; private set; }

    public static void Loading(string loadName, LoadSceneMode mode, bool isMatching = false)
    {
        (LoadMode, LoadSceneName) = (mode, loadName);
        LoadScene(LoadingScene, LoadSceneMode.Additive, isMatching);
    }

    public static void Matching(string sceneName, LoadSceneMode mode) => Loading(sceneName, mode, true);

    public static void LoadScene(string name, LoadSceneMode mode, bool isMatching = false)
    {
        IsMatching = isMatching;
        sceneOpers[name] = Game.Scenes.Load(name, mode == LoadSceneMode.Additive);
    }

    /// <summary>The scene stays unseen until its load is activated.</summary>
    public static void LoadSceneAsync(string name, LoadSceneMode mode)
    {
        IsMatching = false;
        sceneOpers[name] = Game.Scenes.Load(name, mode == LoadSceneMode.Additive, held: true);
    }

    public static void UnLoadSceneAsync(string name, Action? completed = null)
    {
        if (!sceneOpers.TryGetValue(name, out var load))
            return;

        sceneOpers[name] = null;
        Game.Scenes.Unload(load?.Scene);
        completed?.Invoke();
    }

    public static bool TryGetLoadSceneOperationHandle(string name, out SceneLoad? handle) =>
        sceneOpers.TryGetValue(name, out handle) && handle != null;
}
