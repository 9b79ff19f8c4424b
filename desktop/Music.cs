using Engine.Sound;
using Microsoft.Xna.Framework.Audio;

namespace Desktop;

/// <summary>A piece that repeats. As it is too long to keep in memory, it is read in the background while it plays.</summary>
sealed class Music
{
    /// <summary>The half seconds that wait to be played.</summary>
    const int Ahead = 6;

    readonly AudioClip piece;
    readonly MusicReader reader;
    Task<byte[]>? next;
    string fault = "it is empty";

    public Music(AudioClip piece)
    {
        (this.piece, reader) = (piece, new(piece.File));
        Sound = new(reader.Rate, AudioChannels.Mono);
        next = Task.Run(Read);
    }

    public DynamicSoundEffectInstance Sound { get; }

    /// <summary>Passes on what has been read. Call it in each frame.</summary>
    public void Feed()
    {
        var waiting = Sound.PendingBufferCount;
        if (next is not { IsCompleted: true } || waiting >= Ahead)
            return;

        if (next.GetAwaiter().GetResult() is { Length: > 0 } sound)
            Sound.SubmitBuffer(sound);
        else if (waiting == 0)
        {
            Engine.Game.Log($"error: {piece.File}: {fault}");
            next = null;
            return;
        }

        next = Task.Run(Read);
    }

    /// <summary>Returns nothing after a failure. The reader then begins again.</summary>
    byte[] Read()
    {
        try
        {
            return reader.Next();
        }
        catch (Exception e)
        {
            fault = e.Message;
            return [];
        }
    }
}
