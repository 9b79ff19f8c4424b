using Engine.Assets;
using Engine.Sound;

namespace Kestrune;

/// <summary>The loading screen: loads assets, fills the object pools, then shows the requested scene.</summary>
public sealed class CanvasLoading : Component
{
    const int groupCount = 4;

    Sprite[] titleSprite = [];
    Image title = null!;
    Text progText = null!;
    Image progBar = null!;
    float resourceProgress;
    float objectPoolProgress;

    protected override void FirstFrame()
    {
        Popup.SetCanvas();
        if (titleSprite.Length > 0)
            title.Sprite = titleSprite[Game.Random.Next(titleSprite.Length)];
        SoundManager.Instance.PlaySFX("SOUND_SFX_INTRO");
        StartRoutine(Load());
    }

    IEnumerator<Wait> Load()
    {
        var resources = ResourceManager.Instance;
        resources.LoadGroup<SpriteAtlas>("Atlas");
        resources.LoadGroup<AudioClip>("BGM");
        resources.LoadGroup<Material>("Material");
        resources.LoadGroup<Template>("Effect");
        do
        {
            yield return Wait.Frame;
            resourceProgress = (resources.GetLoadingProgress("Atlas") + resources.GetLoadingProgress("BGM") +
                resources.GetLoadingProgress("Material") + resources.GetLoadingProgress("Effect") + resources.GetLoadingProgress("Map")) / groupCount;
            Show(0);
        }
        while (resourceProgress < 1);

        DataPlay.Instance.CreateObjectPool();
        while (objectPoolProgress < 1)
        {
            yield return Wait.Frame;
            objectPoolProgress = DataPlay.Instance.CreatePoolProgress;
            Show(0);
        }

        SceneUtil.LoadSceneAsync(SceneUtil.LoadSceneName, SceneUtil.LoadMode);
        if (!SceneUtil.TryGetLoadSceneOperationHandle(SceneUtil.LoadSceneName, out var scene))
        {
            Game.Log("error: invalid scene");
            Game.Quit();
            yield break;
        }

        // A loaded scene stays at 0.9 until it is activated.
        while (scene!.Progress < 0.9f)
        {
            yield return Wait.Frame;
            Show(scene.Progress);
        }

        Show(1);
        yield return Wait.Frame;
        scene.Activate();
        // Keep the loading screen until the next scene is shown; the window would be black otherwise.
        while (scene.Progress < 1)
            yield return Wait.Frame;
        SceneUtil.UnLoadSceneAsync(SceneUtil.LoadingScene);
    }

    void Show(float scene)
    {
        var progress = resourceProgress * 0.5f + objectPoolProgress * 0.4f + scene * 0.1f;
        progBar.Fill = progress;
        progText.Value = $"{progress * 100:#0.#}%";
    }
}
