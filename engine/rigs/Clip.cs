namespace Engine.Rigs;

/// <summary>A named event at a given time of a clip, such as the hit of an attack.</summary>
public sealed record ClipEvent(string Name, float Time);

/// <summary>What a track changes. FootX and FootY are a point, relative to the rig's 0,0, at which the bone's end is held.</summary>
enum Channel { Turn, X, Y, Wide, Tall, FootX, FootY }

/// <summary>One value of one bone over a clip's time.</summary>
sealed record Track(int Bone, Channel Channel, Curve Curve);

/// <summary>An animation of a rig's bones.</summary>
public sealed class Clip
{
    readonly Track[] tracks;

    internal Clip(string name, float seconds, bool loops, IEnumerable<Track> tracks, IEnumerable<ClipEvent> events)
    {
        (Name, Seconds, Loops) = (name, seconds, loops);
        this.tracks = [.. tracks.OrderBy(track => track.Bone)];
        Events = [.. events.OrderBy(e => e.Time)];
        Stride = FindStride();
    }

    public string Name { get; }
    public float Seconds { get; }
    public bool Loops { get; }
    public IReadOnlyList<ClipEvent> Events { get; }

    /// <summary>The walking speed at which the feet don't slide over the ground, in design pixels a second; 0 without steps.</summary>
    public float Stride { get; }

    internal ReadOnlySpan<Track> Tracks => tracks;

    /// <summary>Converts the time since the start to a time within the clip: a loop begins again, any other clip stays at its end.</summary>
    public float Moment(float time) => Loops ? time - MathF.Floor(time / Seconds) * Seconds : Math.Clamp(time, 0, Seconds);

    float FindStride()
    {
        const int Moments = 60;
        var (way, standing) = (0f, 0);
        foreach (var foot in tracks.Where(static track => track.Channel == Channel.FootX))
        {
            var height = Array.Find(tracks, track => track.Bone == foot.Bone && track.Channel == Channel.FootY)?.Curve;
            for (var i = 0; i < Moments; i++)
            {
                var (now, next) = (i * Seconds / Moments, (i + 1) * Seconds / Moments);
                if (height == null || height.At(now) != 0 || height.At(next) != 0)
                    continue;

                way += foot.Curve.At(now) - foot.Curve.At(next);
                standing++;
            }
        }

        return standing == 0 ? 0 : way / standing * Moments / Seconds;
    }
}
