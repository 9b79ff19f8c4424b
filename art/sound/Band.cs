namespace Art.Sound;

/// <summary>Plays a tune.</summary>
sealed class Band(Tune tune)
{
    const int Rate = 24000;

    readonly int[] scale = [.. tune.Scale.Split(' ').Select(int.Parse)];
    readonly Bar[] bars = [.. tune.Bars()];
    readonly Random hand = new(tune.Tempo);
    Tape tape = null!;
    /// <summary>The seconds of a bar.</summary>
    double length;
    float low = 110, force = 1;

    public Tape Play()
    {
        // The tempo changes by up to 0.02 %, so that the piece is a whole number of packets.
        var packets = Math.Round(tune.Beats * 60d / tune.Tempo * bars.Length * OpusFile.PacketsPerSecond);
        length = packets / OpusFile.PacketsPerSecond / bars.Length;
        tape = new(length * bars.Length, loop: true, Rate);
        foreach (var (i, bar) in bars.Index())
        {
            var next = bars[(i + 1) % bars.Length];
            force = bar.Way.Calm ? .78f : 1;
            Sing(i * length, bar, next);
            Accompany(i * length, bar);
            Ground(i * length, bar, next);
            if (!bar.Way.Calm)
                Drum(i * length, bar.Place);
        }

        return tape.Hall(tune.Hall);
    }

    void Sing(double at, Bar bar, Bar next)
    {
        var share = length / bar.Melody.Length;
        for (var i = 0; i < bar.Melody.Length; i++)
        {
            if (!int.TryParse(bar.Melody[i], out var step))
                continue;
            var held = bar.Melody.Skip(i + 1).TakeWhile(note => note == ".").Count() + 1;
            // In a varied phrase, the end of a long note becomes a passing note to the next one.
            if (bar.Varied && held > 1 && int.TryParse(bar.Melody.Concat(next.Melody).ElementAt(i + held), out var goal)
                && Math.Abs(goal - step) == 2)
                Voice(at + (i + --held) * share, share, (step + goal) / 2);
            Voice(at + i * share, held * share, step);
        }

        void Voice(double start, double held, int step)
        {
            var (lead, level) = (bar.Way.Lead, tune.LeadLevel * tune.Lead.Power * (.9f + step * .015f));
            Note(start, Tone(bar, step) * bar.Way.Octave, held * .94, lead, level / lead.Power);
            if (!bar.Way.Two)
                return;
            // The second voice is a third below; under chord notes and long notes it moves down to a note of the chord.
            var below = step - 2;
            if (InChord(step) || held >= length / tune.Beats)
                while (!InChord(below))
                    below--;
            Note(start, Tone(bar, below) * bar.Way.Octave, held * .94, tune.Second, level * .55f / tune.Second.Power);
        }

        bool InChord(int step) => ((step - bar.Chord) % 7 + 7) % 7 is 0 or 2 or 4;
    }

    void Accompany(double at, Bar bar)
    {
        for (var step = bar.Chord; step < bar.Chord + 6 && tune.Pad > 0; step += 2)
            Note(at, Tone(bar, step) / (step > 7 ? 2 : 1), length * .95, tune.PadSound, tune.Pad);

        foreach (var (time, tone, count) in Beats(tune.Figure, at, bar.Place))
        {
            if (bar.Way.Still || bar.Way.Calm && Math.Round((time - at) / length * count) % 2 != 0)
                continue;
            var (pitch, held) = (Tone(bar, bar.Chord + Chord[tone - '0']), length / count * (bar.Way.Calm ? 2.4 : 1.4));
            var level = tune.FigureLevel * (time == at ? 1.3f : 1);
            Note(time, pitch, held, tune.Plays, level);
            if (bar.Way.Full && pitch < 1000)
                Note(time, pitch * 2, held, tune.Plays, level * .5f);
        }
    }

    /// <summary>Plays the bass. Each root is in the octave nearest to the middle between the last root and 110 Hz.</summary>
    void Ground(double at, Bar bar, Bar next)
    {
        var root = Near(Tone(bar, bar.Chord), MathF.Sqrt(low * 110));
        var goal = Near(Tone(next, next.Chord), root);
        foreach (var (time, tone, count) in Beats(tune.Bass, at, bar.Place))
        {
            var pitch = tone == '>' ? Near(Tone(next, next.Chord + (goal > root ? -1 : 1)), goal)
                : root * Tone(bar, bar.Chord + Chord[tone - '0']) / Tone(bar, bar.Chord);
            Note(time, pitch > 240 ? pitch / 2 : pitch, length / count * .9, Timbre.Bass, .48f);
        }

        low = root;
    }

    void Drum(double at, int place)
    {
        // A cymbal opens each group.
        if (place == 0 && tune.Snare != "")
            tape.Hiss(at, 5000, 8500, 1.2, .16f);
        foreach (var (time, hit, _) in Beats(tune.Kick, at, place))
            Note(time, 140, .12, Timbre.Bass, hit == 'x' ? 1.1f : .6f, .32f);
        foreach (var (time, hit, _) in Beats(tune.Snare, at, place))
            tape.Hiss(time, 2300, 1500, .13, hit == 'x' ? .42f : .18f, 1.2f)
                .Note(time, 200, .05, Timbre.Bass, hit == 'x' ? .5f : .2f, .7f);
        foreach (var (time, hit, _) in Beats(tune.Hat, at, place))
            tape.Hiss(time, 7000, 7600, .05, hit == 'x' ? .12f : .06f, .9f);
        foreach (var (time, hit, _) in Beats(tune.Anvil, at, place))
            Note(time, hit == 'x' ? 1245 : 1661, .12, Timbre.Bell, .22f);
    }

    /// <summary>Plays a note with small random changes of start and loudness, like a human player.</summary>
    void Note(double at, float pitch, double held, Timbre timbre, float level, float slide = 1) =>
        tape.Note(at + hand.NextSingle() * .008, pitch, held, timbre, force * level * (.88f + hand.NextSingle() * .24f), slide);

    float Tone(Bar bar, int step)
    {
        var place = ((step - 1) % 7 + 7) % 7;
        var third = place == (bar.Chord + 1) % 7 ? bar.Third : 0;
        return Sounds.Pitch(tune.Key) * bar.Way.Key * MathF.Pow(2, MathF.Floor((step - 1) / 7f) + (scale[place] + third) / 12f);
    }

    /// <summary>That tone in the octave nearest to another.</summary>
    static float Near(float tone, float other) => tone * MathF.Pow(2, MathF.Round(MathF.Log2(other / tone)));

    static readonly int[] Chord = [0, 2, 4, 7, 9, 11, 14];

    /// <summary>The beats of a pattern in the bar at a place, with their times and the number of signs in that bar.</summary>
    IEnumerable<(double Time, char Sign, int Count)> Beats(string pattern, double at, int place)
    {
        var turns = pattern.Split('|');
        var bar = turns[place % turns.Length];
        return bar.Select((sign, i) => (at + i * length / bar.Length, sign, bar.Length)).Where(beat => beat.sign != '.');
    }
}
