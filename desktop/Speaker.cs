using Engine.Sound;
using Microsoft.Xna.Framework.Audio;

namespace Desktop;

/// <summary>Plays what the game says is heard. A machine without a sound device stays silent.</summary>
sealed class Speaker : IDisposable
{
    readonly Dictionary<Voice, SoundEffectInstance?> playing = [];
    readonly Dictionary<AudioClip, SoundEffect?> clips = [];
    readonly List<Voice> ended = [];
    bool silent;

    public void Follow(SoundList sounds)
    {
        if (silent)
            return;

        foreach (var voice in sounds.Voices)
        {
            if (!playing.TryGetValue(voice, out var instance))
                playing[voice] = instance = Start(voice);
            if (instance != null)
                instance.Volume = sounds.Muted ? 0 : voice.Volume;
        }

        foreach (var voice in playing.Keys)
        {
            if (voice.Ended || !sounds.Voices.Contains(voice))
                ended.Add(voice);
        }

        foreach (var voice in ended)
        {
            playing.Remove(voice, out var instance);
            instance?.Dispose();
        }

        ended.Clear();
    }

    public void Dispose()
    {
        foreach (var instance in playing.Values)
            instance?.Dispose();
        foreach (var clip in clips.Values)
            clip?.Dispose();
    }

    SoundEffectInstance? Start(Voice voice)
    {
        try
        {
            if (!clips.TryGetValue(voice.Clip, out var clip))
                clips[voice.Clip] = clip = SoundEffect.FromFile(voice.Clip.File);
            var instance = clip?.CreateInstance();
            if (instance != null)
            {
                instance.IsLooped = voice.Loop;
                instance.Volume = 0;
                instance.Play();
            }

            return instance;
        }
        catch (NoAudioHardwareException)
        {
            silent = true;
        }
        catch (InstancePlayLimitException)
        {
            // So many at once that one more is not heard.
        }
        catch (Exception e) when (e is IOException or ArgumentException or NotSupportedException)
        {
            Engine.Game.Log($"error: {voice.Clip.File}: {e.Message}");
            clips[voice.Clip] = null;
        }

        return null;
    }
}
