namespace Art.Sound;

/// <summary>An instrument: a sum of sines, each at a ratio to the note, with its loudness and the seconds it takes to die away.</summary>
public sealed record Timbre(float Attack, float Release, params (float Ratio, float Level, float Fade)[] Partials)
{
    public float Vibrato { get; init; }

    /// <summary>The loudness of a note of usual length, by which instruments are balanced when one replaces another.</summary>
    public float Power => MathF.Sqrt(Partials.Sum(p => p.Level * p.Level * p.Fade * (1 - MathF.Exp(-1 / p.Fade))));

    public static readonly Timbre
        Tick = new(.001f, .02f, (1, 1, .018f), (2.7f, .4f, .008f)),
        Mallet = new(.002f, .12f, (1, 1, .45f), (2, .35f, .2f), (3.93f, .3f, .07f), (9.2f, .12f, .02f)),
        Pluck = new(.002f, .08f, (1, .9f, .35f), (2, .5f, .22f), (3, .32f, .14f), (4, .2f, .09f), (5, .13f, .06f)),
        Bell = new(.001f, .3f, (1, .8f, .7f), (2.76f, .45f, .35f), (5.4f, .25f, .16f), (8.9f, .12f, .07f)),
        Bass = new(.006f, .06f, (1, 1, .6f), (2, .5f, .25f), (3, .22f, .14f), (4, .1f, .08f)),
        Horn = new(.03f, .12f, (1, .8f, 3), (2, .5f, 2.5f), (3, .34f, 1.6f), (4, .18f, 1), (5, .1f, .7f), (6, .05f, .5f)) { Vibrato = .004f },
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
    readonly float[] sound = new float[(int)Math.Round(seconds * rate)];
    readonly Random noise = new(1);
    /// <summary>A piece plays the same notes again and again: each is made once.</summary>
    readonly Dictionary<(float Hertz, double Length, Timbre, float Slide), float[]> played = [];

    const int Turn = 2048;
    static readonly float[] Wave = [.. Enumerable.Range(0, Turn + 2).Select(i => MathF.Sin(i * MathF.Tau / Turn))];

    /// <summary>The sine of a share of a full turn, from a table: music needs hundreds of millions of them.</summary>
    static float Sine(float share)
    {
        var place = share * Turn;
        var i = (int)place;
        return Wave[i] + (Wave[i + 1] - Wave[i]) * (place - i);
    }

    /// <summary>A note, sliding to <paramref name="slide"/> times its pitch.</summary>
    public Tape Note(double at, float hertz, double length, Timbre timbre, float level = 1, float slide = 1)
    {
        if (!played.TryGetValue((hertz, length, timbre, slide), out var wave))
            played[(hertz, length, timbre, slide)] = wave = Ring(hertz, (float)length, timbre, slide);
        return Write(at, wave.Length, i => wave[i] * level * .175f);
    }

    float[] Ring(float hertz, float length, Timbre timbre, float slide)
    {
        var end = length + timbre.Release;
        float[] wave = new float[(int)(end * rate)], steps = new float[wave.Length];
        float step = hertz / rate, bend = MathF.Pow(slide, 1 / (length * rate));
        for (var i = 0; i < steps.Length; i++)
        {
            var t = i / (float)rate;
            if (t < length)
                step *= bend;
            steps[i] = timbre.Vibrato == 0 ? step : step * (1 + timbre.Vibrato * MathF.Sin(t * 34) * Math.Min(1, t * 3));
        }

        foreach (var (ratio, level, fade) in timbre.Partials.Where(p => hertz * p.Ratio < rate * .36f))
        {
            float phase = 0, loud = level, fall = MathF.Exp(-1 / (fade * rate));
            for (var i = 0; i < wave.Length && loud > .0001f; i++)
            {
                phase += steps[i] * ratio;
                phase -= (int)phase;
                wave[i] += loud * Sine(phase);
                loud *= fall;
            }
        }

        for (var i = 0; i < wave.Length; i++)
            wave[i] *= Math.Min(1, i / (timbre.Attack * rate)) * Math.Min(1, (end - i / (float)rate) / timbre.Release);
        return wave;
    }

    /// <summary>Noise through a band-pass filter that moves from one pitch to another: breath, blows, cymbals.</summary>
    public Tape Hiss(double at, float from, float to, double length, float level = 1, float width = .7f, float attack = .001f)
    {
        float low = 0, band = 0, cut = MathF.PI * from / rate, bend = MathF.Pow(to / from, 1 / ((float)length * rate));
        return Write(at, (int)(length * rate), place =>
        {
            var t = place / (float)rate;
            cut *= bend;
            for (var i = 0; i < 2; i++)
            {
                low += Math.Min(cut, .9f) * band;
                band += Math.Min(cut, .9f) * (noise.NextSingle() * 2 - 1 - low - width * band);
            }
            return band * Math.Min(1, t / attack) * MathF.Pow(1 - t / (float)length, 2.5f) * level * .7f;
        });
    }

    Tape Write(double at, int count, Func<int, float> wave)
    {
        var start = (int)(at * rate);
        if (!loop)
            count = Math.Min(count, sound.Length - start);
        for (int i = 0, place = start % sound.Length; i < count; i++, place++)
        {
            if (place == sound.Length)
                place = 0;
            sound[place] += wave(i);
        }

        return this;
    }

    /// <summary>
    /// Adds reverberation: eight echoes with feedback that lose their high tones, and two more that blend them. On a loop, the end is played into the
    /// echoes first, so that they are heard at the start.
    /// </summary>
    public Tape Hall(float wet, float size = 1)
    {
        var dry = (float[])sound.Clone();
        int[] delays = [1116, 1188, 1277, 1356, 1422, 1491, 1557, 1617, 556, 225];
        var lines = delays.Select(d => new float[(int)(d * size * rate / 44100)]).ToArray();
        var places = new int[lines.Length];
        var dull = new float[8];
        for (var i = loop ? -3 * rate : 0; i < sound.Length; i++)
        {
            var place = i < 0 ? i + sound.Length : i;
            float sum = 0;
            for (var k = 0; k < lines.Length; k++)
            {
                ref var cell = ref lines[k][places[k]];
                if (++places[k] == lines[k].Length)
                    places[k] = 0;
                var old = cell;
                if (k < dull.Length)
                {
                    dull[k] += (old - dull[k]) * .6f;
                    cell = dry[place] + dull[k] * .78f;
                    sum += old;
                }
                else
                {
                    cell = sum + old * .5f;
                    sum = old - sum;
                }
            }

            sound[place] = dry[place] + sum * wet / 8;
        }

        return this;
    }

    /// <summary>
    /// The perceived loudness: the mean power of the loud fifths of a second, K-weighted, so that high tones count more and low ones less.
    /// </summary>
    float Loudness()
    {
        var parts = Weigh(Weigh(sound, 1682, .707f, 1.585f, 1.259f, 1), 38, .5f, 1, 0, 0).Chunk(rate / 20)
            .Select(part => part.Sum(value => value * value) * 20 / rate).ToArray();
        var power = Enumerable.Range(0, parts.Length - 3).Select(i => parts[i..(i + 4)].Average()).ToArray();
        var least = power.Max() / 10;
        return MathF.Sqrt(power.Where(value => value >= least).Average());
    }

    /// <summary>A filter with separate gains above, around and below a pitch.</summary>
    float[] Weigh(float[] sound, float hertz, float width, float above, float around, float below)
    {
        double k = Math.Tan(Math.PI * hertz / rate), slope = k / width, all = 1 + slope + k * k, first = 0, second = 0;
        double now = (above + around * slope + below * k * k) / all, last = 2 * (below * k * k - above) / all,
            earlier = (above - around * slope + below * k * k) / all, lastHeard = 2 * (k * k - 1) / all, earlierHeard = (1 - slope + k * k) / all;
        var weighed = new float[sound.Length];
        for (var i = 0; i < sound.Length; i++)
        {
            var heard = now * sound[i] + first;
            first = last * sound[i] - lastHeard * heard + second;
            second = earlier * sound[i] - earlierHeard * heard;
            weighed[i] = (float)heard;
        }

        return weighed;
    }

    /// <summary>Writes a mono WAV file of 16 bits with the loudness <paramref name="level"/>; peaks are limited softly below full scale.</summary>
    public void Save(string file, float level)
    {
        var fade = loop ? 0 : Math.Min(sound.Length, rate / 12);
        for (var i = 0; i < fade; i++)
            sound[^(i + 1)] *= i / (float)fade;
        var gain = level / Loudness();
        using var w = new BinaryWriter(File.Create(file));
        var bytes = sound.Length * 2;
        w.Write("RIFF"u8);
        w.Write(36 + bytes);
        w.Write("WAVEfmt "u8);
        w.Write(16);
        w.Write((short)1);
        w.Write((short)1);
        w.Write(rate);
        w.Write(rate * 2);
        w.Write((short)2);
        w.Write((short)16);
        w.Write("data"u8);
        w.Write(bytes);
        foreach (var value in sound)
            w.Write((short)(Bend(value * gain) * 32767));

        static float Bend(float value) => value / MathF.Cbrt(1 + MathF.Abs(value * value * value) * 1.6f);
    }
}
