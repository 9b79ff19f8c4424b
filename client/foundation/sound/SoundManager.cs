using Engine.Sound;

namespace Kestrune;

/// <summary>One looping music track, and any number of short effects, all by alias.</summary>
public sealed class SoundManager : SingletonObject<SoundManager>
{
    readonly Dictionary<string, List<SoundSource>> sfxList = [];
    string currBGM = "";
    SoundSource bgmSource = null!;

    /// <summary>Silences effects without touching the stored volume.</summary>
    public bool IsMuted { get; set; }

    public override void PreInit() => bgmSource = Get<SoundSource>() ?? Node.Add<SoundSource>();

    public override void Init()
    {
        SetBGMVolume(DataGame.Instance.ClientStoredData.BGMVolume);
        IsInitialized = true;
    }

    public override void Release()
    {
        StopBGM();
        sfxList.Clear();
    }

    public void PlayBGM(string alias)
    {
        if (DataGame.Instance.GetSoundClip(alias) is not { } clip || IsPlayBGM(alias))
            return;

        (bgmSource.Clip, bgmSource.Loop) = (clip, true);
        bgmSource.Play();
        currBGM = alias;
    }

    public bool IsPlayBGM(string alias) => currBGM == alias && bgmSource.IsPlaying;

    public void StopBGM() => bgmSource?.Stop();

    public void SetBGMVolume(float volume)
    {
        if (bgmSource != null)
            bgmSource.Volume = volume;
    }

    public void PlaySFX(string? alias)
    {
        if (string.IsNullOrEmpty(alias) || IsMuted || DataGame.Instance.GetSoundClip(alias) is not { } clip)
            return;

        var pooled = ObjectPool.Instance.GetObject("SoundObject", Node);
        var emitter = pooled ?? Node.AddChild(alias);
        var source = emitter.Get<SoundSource>() ?? emitter.Add<SoundSource>();
        (source.Clip, source.Loop, source.Volume) = (clip, false, DataGame.Instance.ClientStoredData.SFXVolume);
        source.Play();
        if (pooled == null)
        {
            emitter.Destroy(clip.Seconds);
            return;
        }

        ObjectPool.Instance.ReleaseObject(pooled, clip.Seconds);
        AddSFX(alias, source);
    }

    public void AddSFX(string alias, SoundSource source)
    {
        if (!sfxList.TryGetValue(alias, out var sources))
            sfxList[alias] = sources = [];
        sources.RemoveAll(static old => !old.Running);
        sources.Add(source);
    }

    /// <summary>Ends the oldest effect of that alias.</summary>
    public void StopSFX(string alias)
    {
        if (!sfxList.TryGetValue(alias, out var sources))
            return;

        sources.RemoveAll(static old => !old.Running);
        if (sources.Count == 0)
            return;

        sources[0].Stop();
        ObjectPool.Instance.ReleaseObject(sources[0].Node);
        sources.RemoveAt(0);
    }
}

/// <summary>Starts the music of its scene.</summary>
public sealed class SoundBGM : Component
{
    public string alias = "";

    protected override void FirstFrame() => SoundManager.Instance.PlayBGM(alias);
}

/// <summary>Plays the sounds of a figure's animation events; without a figure, plays the first sound when its node appears.</summary>
public sealed class SoundSFX : Component
{
    public readonly record struct SFX(string Event, string Alias);

    public RigView? skelAnim;
    public SFX[] list = [];

    protected override void FirstFrame()
    {
        if (skelAnim != null)
            skelAnim.Happened += OnEvent;
    }

    protected override void Visible()
    {
        if (skelAnim == null && list.Length > 0)
            SoundManager.Instance.PlaySFX(list[0].Alias);
    }

    void OnEvent(string name)
    {
        foreach (var (happening, alias) in list)
        {
            if (happening == name)
                SoundManager.Instance.PlaySFX(alias);
        }
    }
}
