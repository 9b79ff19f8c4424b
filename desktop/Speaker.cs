using Engine.Sound;
using Microsoft.Xna.Framework.Audio;

namespace Desktop;

/// <summary>Plays the game's list of sounds. Without a sound device it does nothing.</summary>
sealed class Speaker : IDisposable
{
    /// <summary>The time of a fade from full volume to silence; music that stops suddenly makes a click.</summary>
    const float FadeSeconds = 0.6f;

    const long MillisecondsBetweenLooks = 2000;

    readonly Dictionary<Voice, (SoundEffectInstance? Sound, Music? Music)> playing = [];
    readonly Dictionary<AudioClip, SoundEffect?> clips = [];
    readonly HashSet<AudioClip> begun = [];
    readonly List<Voice> ended = [];
    readonly Random dice = new(1);
    long now = Environment.TickCount64;
    long looked = Environment.TickCount64;
    bool silent;

    public void Follow(SoundList sounds)
    {
        if (silent)
            return;

        var step = (Environment.TickCount64 - now) / 1000f / FadeSeconds;
        now = Environment.TickCount64;
        if (playing.Count > 0 && now - looked > MillisecondsBetweenLooks)
        {
            looked = now;
            if (SoundDevice.Reopen())
                Stop();
        }

        foreach (var voice in sounds.Voices)
        {
            if (!playing.ContainsKey(voice))
                playing[voice] = Start(voice, sounds.Muted ? 0 : voice.Volume);
        }

        begun.Clear();
        foreach (var (voice, (instance, music)) in playing)
        {
            var isOver = voice.Ended || !sounds.Voices.Contains(voice);
            if (instance != null)
                instance.Volume += Math.Clamp((isOver || sounds.Muted ? 0 : voice.Volume) - instance.Volume, -step, step);
            if (isOver && instance is null or { Volume: 0 } or { State: SoundState.Stopped })
                ended.Add(voice);
            else
                music?.Feed();
        }

        foreach (var voice in ended)
        {
            playing.Remove(voice, out var over);
            over.Sound?.Dispose();
        }

        ended.Clear();
    }

    public void Dispose()
    {
        Stop();
        foreach (var clip in clips.Values)
            clip?.Dispose();
    }

    void Stop()
    {
        foreach (var (instance, _) in playing.Values)
            instance?.Dispose();
        playing.Clear();
    }

    (SoundEffectInstance? Sound, Music? Music) Start(Voice voice, float volume)
    {
        // The same sound twice in one moment is only louder.
        if (!voice.Loop && (volume == 0 || !begun.Add(voice.Clip)))
            return default;

        try
        {
            var music = voice.Loop ? new Music(voice.Clip) : null;
            var instance = music?.Sound ?? Once(voice.Clip);
            if (instance != null)
            {
                instance.Volume = volume;
                instance.Play();
            }

            return (instance, music);
        }
        catch (NoAudioHardwareException)
        {
            silent = true;
        }
        catch (InstancePlayLimitException)
        {
            // Too many sounds are playing: leave this one out.
        }
        catch (Exception e) when (e is IOException or ArgumentException or NotSupportedException)
        {
            Engine.Game.Log($"error: {voice.Clip.File}: {e.Message}");
            clips[voice.Clip] = null;
        }

        return default;
    }

    /// <summary>Creates a sound that plays once. Short ones vary in pitch, so that repetitions are less tiring; longer ones may be melodic.</summary>
    SoundEffectInstance? Once(AudioClip sound)
    {
        if (!clips.TryGetValue(sound, out var clip))
            clips[sound] = clip = SoundEffect.FromFile(sound.File);
        var instance = clip?.CreateInstance();
        if (instance != null && sound.Seconds < 0.7f)
            instance.Pitch = (dice.NextSingle() - 0.5f) * 0.1f / (1 + sound.Seconds);
        return instance;
    }
}
