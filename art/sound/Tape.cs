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
        Choir = new(.25f, .5f, (.997f, .5f, 9), (1.003f, .5f, 9), (2.004f, .22f, 9), (1.996f, .2f, 9), (3, .07f, 9)),
        Flute = new(.05f, .1f, (1, 1, 6), (2, .16f, 3), (3, .06f, 1)) { Vibrato = .005f },
        Reed = new(.03f, .08f, (1, .9f, 5), (3, .34f, 4), (5, .16f, 3), (7, .07f, 2)) { Vibrato = .003f },
        Fiddle = new(.06f, .12f, (1, .7f, 6), (2, .45f, 6), (3, .32f, 5), (4, .2f, 4), (5, .15f, 3), (6, .09f, 2)) { Vibrato = .006f },
        Harp = new(.002f, .4f, (1, 1, .9f), (2, .34f, .5f), (3, .16f, .3f), (4, .07f, .2f)),
        Organ = new(.04f, .15f, (.5f, .4f, 9), (1, .7f, 9), (2, .4f, 9), (3, .16f, 9), (4, .14f, 9)),
        Glass = new(.01f, .6f, (1, .8f, 1.4f), (2.01f, .2f, .9f), (4.2f, .12f, .3f));
}

/// <summary>Sound under construction. On a loop, what runs over the end comes in again at the start.</summary>
public sealed class Tape(double seconds, bool loop = false, int rate = 44100)
{
    readonly float[] sound = new float[(int)(seconds * rate)];
    readonly Random noise = new(1);

    const int Turn = 2048;
    static readonly float[] Wave = [.. Enumerable.Range(0, Turn + 2).Select(i => MathF.Sin(i * MathF.Tau / Turn))];

    /// <summary>The sine of a share of a full turn: music is made of hundreds of millions of them.</summary>
    static float Sine(float share)
    {
        var place = share * Turn;
        var i = (int)place;
        return Wave[i] + (Wave[i + 1] - Wave[i]) * (place - i);
    }

    /// <summary>A note, sliding to <paramref name="slide"/> times its pitch.</summary>
    public Tape Note(double at, float hertz, double length, Timbre timbre, float level = 1, float slide = 1)
    {
        var end = (float)length + timbre.Release;
        var partials = timbre.Partials.Where(p => hertz * p.Ratio < rate * .36f).ToArray();
        var phase = new float[partials.Length];
        var loud = partials.Select(p => p.Level).ToArray();
        var fall = partials.Select(p => MathF.Exp(-1 / (p.Fade * rate))).ToArray();
        float step = hertz / rate, bend = MathF.Pow(slide, 1 / ((float)length * rate));
        return Write(at, end, level * .25f, t =>
        {
            if (t < length) step *= bend;
            float now = timbre.Vibrato == 0 ? step : step * (1 + timbre.Vibrato * MathF.Sin(t * 34) * Math.Min(1,
                t * 3)), sum = 0;
            for (var i = 0; i < phase.Length; i++)
            {
                phase[i] += now * partials[i].Ratio;
                phase[i] -= (int)phase[i];
                sum += loud[i] * Sine(phase[i]);
                loud[i] *= fall[i];
            }
            return sum * Math.Min(1, t / timbre.Attack) * Math.Min(1, (end - t) / timbre.Release);
        });
    }

    /// <summary>Noise through a narrow window that moves from one pitch to another: breath, blows, cymbals.</summary>
    public Tape Hiss(double at, float from, float to, double length, float level = 1, float width = .7f,
        float attack = .001f)
    {
        float low = 0, band = 0, cut = MathF.PI * from / rate, bend = MathF.Pow(to / from, 1 / ((float)length * rate));
        return Write(at, (float)length, level, t =>
        {
            var share = t / (float)length;
            cut *= bend;
            for (var i = 0; i < 2; i++)
            {
                low += Math.Min(cut, .9f) * band;
                band += Math.Min(cut, .9f) * (noise.NextSingle() * 2 - 1 - low - width * band);
            }
            return band * Math.Min(1, t / attack) * MathF.Pow(1 - share, 2.5f);
        });
    }

    Tape Write(double at, float length, float level, Func<float, float> wave)
    {
        int start = (int)(at * rate), count = (int)(length * rate);
        if (!loop) count = Math.Min(count, sound.Length - start);
        for (var i = 0; i < count; i++)
            sound[(start + i) % sound.Length] += wave(i / (float)rate) * level * .7f;
        return this;
    }

    /// <summary>A hall: eight echoes that feed on themselves, growing duller. A loop goes through twice, so that its start hears its end.</summary>
    public Tape Hall(float wet, float size = 1)
    {
        var dry = (float[])sound.Clone();
        int[] delays = [1116, 1188, 1277, 1356, 1422, 1491, 1557, 1617];
        var lines = delays.Select(d => new float[(int)(d * size * rate / 44100)]).ToArray();
        var places = new int[lines.Length];
        var dull = new float[lines.Length];
        for (var pass = loop ? 0 : 1; pass < 2; pass++)
            for (var i = 0; i < sound.Length; i++)
            {
                float sum = 0;
                for (var k = 0; k < lines.Length; k++)
                {
                    ref var cell = ref lines[k][places[k]];
                    if (++places[k] == lines[k].Length) places[k] = 0;
                    sum += cell;
                    dull[k] += (cell - dull[k]) * .6f;
                    cell = dry[i] + dull[k] * .78f;
                }

                sound[i] = dry[i] + sum * wet / 8;
            }
        return this;
    }

    /// <summary>16-bit WAV of one channel, as loud on the whole as <paramref name="level"/> says, but never near full scale.</summary>
    public void Save(string file, float level)
    {
        var fade = loop ? 0 : Math.Min(sound.Length, rate / 12);
        for (var i = 0; i < fade; i++) sound[^(i + 1)] *= i / (float)fade;
        var gain = Math.Min(level / MathF.Sqrt(sound.Sum(value => value * value) / sound.Length), .7f / sound.Max(MathF.Abs));
        using var w = new BinaryWriter(File.Create(file));
        var bytes = sound.Length * 2;
        w.Write("RIFF"u8); w.Write(36 + bytes); w.Write("WAVEfmt "u8); w.Write(16);
        w.Write((short)1); w.Write((short)1); w.Write(rate); w.Write(rate * 2); w.Write((short)2); w.Write((short)16);
        w.Write("data"u8); w.Write(bytes);
        foreach (var value in sound)
            w.Write((short)(value * gain * 32767));
    }
}
