namespace Art.Sound;

/// <summary>An instrument: a sum of sines, each at a ratio to the note, with its loudness and the seconds it takes to die away.</summary>
public sealed record Timbre(float Attack, float Release, params (float Ratio, float Level, float Fade)[] Partials)
{
    public float Vibrato { get; init; }

    public static readonly Timbre
        Tick = new(.001f, .02f, (1, 1, .018f), (2.7f, .4f, .008f)),
        Mallet = new(.002f, .12f, (1, 1, .45f), (2, .35f, .2f), (3.93f, .3f, .07f), (9.2f, .12f, .02f)),
        Pluck = new(.002f, .08f, (1, .9f, .35f), (2, .5f, .22f), (3, .32f, .14f), (4, .2f, .09f), (5, .13f, .06f)),
        Bell = new(.001f, .3f, (1, .8f, .7f), (2.76f, .45f, .35f), (5.4f, .25f, .16f), (8.9f, .12f, .07f)),
        Bass = new(.006f, .06f, (1, 1, .6f), (2, .5f, .25f), (3, .22f, .14f), (4, .1f, .08f)),
        Horn = new(.03f, .12f, (1, .8f, 3), (2, .5f, 2.5f), (3, .34f, 1.6f), (4, .18f, 1), (5, .1f, .7f),
            (6, .05f, .5f))
        { Vibrato = .004f },
        Choir = new(.25f, .5f, (.997f, .5f, 9), (1.003f, .5f, 9), (2.004f, .22f, 9), (1.996f, .2f, 9), (3, .07f, 9));
}

/// <summary>Stereo sound under construction. On a loop, what runs over the end comes in again at the start.</summary>
public sealed class Tape(double seconds, bool loop = false)
{
    public const int Rate = 44100;
    readonly float[] left = new float[(int)(seconds * Rate)], right = new float[(int)(seconds * Rate)];
    readonly Random noise = new(1);

    /// <summary>A note, sliding to <paramref name="slide"/> times its pitch.</summary>
    public Tape Note(double at, float hertz, double length, Timbre timbre, float level = 1, float pan = 0,
        float slide = 1)
    {
        var end = (float)length + timbre.Release;
        var partials = timbre.Partials.Where(p => hertz * p.Ratio < 16000).ToArray();
        var phase = new float[partials.Length];
        var loud = partials.Select(p => p.Level).ToArray();
        var fall = partials.Select(p => MathF.Exp(-1 / (p.Fade * Rate))).ToArray();
        float step = hertz / Rate, bend = MathF.Pow(slide, 1 / ((float)length * Rate));
        return Write(at, end, level * .25f, pan, t =>
        {
            if (t < length) step *= bend;
            float now = timbre.Vibrato == 0 ? step : step * (1 + timbre.Vibrato * MathF.Sin(t * 34) * Math.Min(1,
                t * 3)), sum = 0;
            for (var i = 0; i < phase.Length; i++)
            {
                phase[i] += now * partials[i].Ratio;
                phase[i] -= (int)phase[i];
                sum += loud[i] * MathF.Sin(phase[i] * MathF.Tau);
                loud[i] *= fall[i];
            }
            return sum * Math.Min(1, t / timbre.Attack) * Math.Min(1, (end - t) / timbre.Release);
        });
    }

    /// <summary>Noise through a narrow window that moves from one pitch to another: breath, blows, cymbals.</summary>
    public Tape Hiss(double at, float from, float to, double length, float level = 1, float width = .7f, float pan = 0,
        float attack = .001f)
    {
        float low = 0, band = 0, cut = MathF.PI * from / Rate, bend = MathF.Pow(to / from, 1 / ((float)length * Rate));
        return Write(at, (float)length, level, pan, t =>
        {
            var share = t / (float)length;
            cut *= bend;
            for (var i = 0; i < 2; i++)
            {
                low += cut * band;
                band += cut * (noise.NextSingle() * 2 - 1 - low - width * band);
            }
            return band * Math.Min(1, t / attack) * MathF.Pow(1 - share, 2.5f);
        });
    }

    Tape Write(double at, float length, float level, float pan, Func<float, float> wave)
    {
        int start = (int)(at * Rate), count = (int)(length * Rate);
        float l = level * MathF.Sqrt((1 - pan) / 2), r = level * MathF.Sqrt((1 + pan) / 2);
        if (!loop) count = Math.Min(count, left.Length - start);
        for (var i = 0; i < count; i++)
        {
            var v = wave(i / (float)Rate);
            var place = (start + i) % left.Length;
            left[place] += v * l;
            right[place] += v * r;
        }
        return this;
    }

    /// <summary>A hall: eight echoes that feed on themselves, growing duller. A loop goes through twice, so that its start hears its end.</summary>
    public Tape Hall(float wet, float size = 1)
    {
        foreach (var (side, spread) in new[] { (left, 0), (right, 23) })
        {
            var dry = (float[])side.Clone();
            int[] delays = [1116, 1188, 1277, 1356, 1422, 1491, 1557, 1617];
            var lines = delays.Select(d => new float[(int)((d + spread) * size)]).ToArray();
            var dull = new float[lines.Length];
            for (var pass = loop ? 0 : 1; pass < 2; pass++)
                for (var i = 0; i < side.Length; i++)
                {
                    float sum = 0;
                    for (var k = 0; k < lines.Length; k++)
                    {
                        ref var cell = ref lines[k][i % lines[k].Length];
                        sum += cell;
                        dull[k] += (cell - dull[k]) * .6f;
                        cell = dry[i] + dull[k] * .78f;
                    }
                    side[i] = dry[i] + sum * wet / 8;
                }
        }
        return this;
    }

    /// <summary>16-bit WAV, its peak brought to <paramref name="peak"/> of full scale.</summary>
    public void Save(string file, float peak = .8f)
    {
        float top = Math.Max(left.Max(MathF.Abs), right.Max(MathF.Abs)), gain = peak / top;
        using var w = new BinaryWriter(File.Create(file));
        var bytes = left.Length * 4;
        w.Write("RIFF"u8); w.Write(36 + bytes); w.Write("WAVEfmt "u8); w.Write(16);
        w.Write((short)1); w.Write((short)2); w.Write(Rate); w.Write(Rate * 4); w.Write((short)4); w.Write((short)16);
        w.Write("data"u8); w.Write(bytes);
        for (var i = 0; i < left.Length; i++)
        {
            w.Write((short)(left[i] * gain * 32767));
            w.Write((short)(right[i] * gain * 32767));
        }
    }
}
