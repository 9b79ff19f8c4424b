using Engine.Objects;

namespace Engine.Sound;

/// <summary>Plays one clip at a time.</summary>
public sealed class SoundSource : Component
{
    Voice? voice;
    float volume = 1;

    public AudioClip? Clip { get; set; }
    public bool Loop { get; set; }

    public float Volume
    {
        get => volume;
        set
        {
            volume = Math.Clamp(value, 0, 1);
            if (voice != null)
                voice.Volume = volume;
        }
    }

    public bool IsPlaying => voice is { Ended: false };

    /// <summary>Plays the clip from its beginning.</summary>
    public void Play()
    {
        Stop();
        if (Clip != null && Running)
            voice = Game.Sounds.Start(Clip, volume, Loop);
    }

    public void Stop()
    {
        if (voice != null)
            voice.Ended = true;
        voice = null;
    }

    protected override void Hidden() => Stop();
}

/// <summary>A clip that is being played.</summary>
public sealed class Voice(AudioClip clip, bool loop)
{
    public AudioClip Clip => clip;
    public bool Loop => loop;
    public float Volume { get; set; }
    public bool Ended { get; internal set; }
    internal float Left { get; set; } = clip.Seconds;
}

/// <summary>
/// All clips that are being played. The window starts those that are new here, follows their volume and stops those that have been removed.
/// </summary>
public sealed class SoundList
{
    readonly List<Voice> voices = [];

    public IReadOnlyList<Voice> Voices => voices;

    /// <summary>Mutes all sounds without changing their volumes.</summary>
    public bool Muted { get; set; }

    internal Voice Start(AudioClip clip, float volume, bool loop)
    {
        var voice = new Voice(clip, loop) { Volume = volume };
        voices.Add(voice);
        return voice;
    }

    internal void Advance()
    {
        for (var i = voices.Count - 1; i >= 0; i--)
        {
            var voice = voices[i];
            voice.Left -= Game.Time.RealDelta;
            if (voice.Left <= 0 && !voice.Loop)
                voice.Ended = true;
            if (voice.Ended)
                voices.RemoveAt(i);
        }
    }
}
