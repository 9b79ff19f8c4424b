namespace Art.Sound;

/// <summary>
/// A tune as text. Notes are steps of its own scale: 1 is the key note, 8 its octave, 0 the step below; <c>.</c> holds the note before
/// it, <c>_</c> is silence. Bars stand between | and are shared out evenly among what stands in them.
/// </summary>
sealed record Tune(string Name, int Tempo, int Beats, string Key, string Scale)
{
    public const int Rate = 22050;

    public const string Major = "0 2 4 5 7 9 11", Minor = "0 2 3 5 7 8 10", Dorian = "0 2 3 5 7 9 10", Mixolydian = "0 2 4 5 7 9 10",
        Lydian = "0 2 4 6 7 9 11", Phrygian = "0 1 3 5 7 8 10", Gypsy = "0 1 4 5 7 8 10", Harmonic = "0 2 3 5 7 8 11";

    /// <summary>Which phrases follow each other.</summary>
    public string Form { get; init; } = "ABAC";
    /// <summary>A phrase: a chord for each bar by its lowest step, then the bars of the melody.</summary>
    public required string A { get; init; }
    public required string B { get; init; }
    public string C { get; init; } = "";

    public Timbre Lead { get; init; } = Timbre.Flute;
    public float LeadLevel { get; init; } = .6f;
    /// <summary>A second instrument on the melody, an octave lower.</summary>
    public Timbre? Double { get; init; }

    /// <summary>One bar of accompaniment: digits are tones of the chord, from its root up.</summary>
    public string Figure { get; init; } = "";
    public Timbre Plays { get; init; } = Timbre.Pluck;
    public float FigureLevel { get; init; } = .24f;
    public string Bass { get; init; } = "0";
    public float Pad { get; init; } = .22f;
    public Timbre PadSound { get; init; } = Timbre.Choir;

    /// <summary>One bar of each drum: x is a beat, o a soft one.</summary>
    public string Kick { get; init; } = "";
    public string Snare { get; init; } = "";
    public string Hat { get; init; } = "";
    public string Anvil { get; init; } = "";
    public float Hall { get; init; } = .3f;

    public Tape Play()
    {
        var steps = Scale.Split(' ').Select(int.Parse).ToArray();
        var key = Sounds.Pitch(Key);
        var bars = Form.SelectMany(phrase => Bars(phrase switch { 'A' => A, 'B' => B, _ => C })).ToArray();
        var bar = Beats * 60d / Tempo;
        var tape = new Tape(bar * bars.Length, loop: true, Rate);
        foreach (var (i, (chord, melody)) in bars.Index())
        {
            Sing(tape, i * bar, bar, melody);
            Accompany(tape, i * bar, bar, chord);
            Drum(tape, i * bar, bar);
        }

        return tape.Hall(Hall);

        float Tone(int step) => key * MathF.Pow(2, MathF.Floor((step - 1) / 7f) + steps[((step - 1) % 7 + 7) % 7] / 12f);

        void Sing(Tape tape, double at, double length, string[] notes)
        {
            var share = length / notes.Length;
            for (var i = 0; i < notes.Length; i++)
            {
                if (notes[i] is "." or "_") continue;
                var held = (notes.Skip(i + 1).TakeWhile(note => note == ".").Count() + 1) * share * .94;
                var pitch = Tone(int.Parse(notes[i]));
                tape.Note(at + i * share, pitch, held, Lead, LeadLevel);
                if (Double != null) tape.Note(at + i * share, pitch / 2, held, Double, LeadLevel * .45f);
            }
        }

        void Accompany(Tape tape, double at, double length, int chord)
        {
            for (var i = 0; i < 3 && Pad > 0; i++)
                tape.Note(at, Tone(chord + i * 2) / (chord + i * 2 > 7 ? 2 : 1), length * .95, PadSound, Pad);
            foreach (var (time, tone) in Beat(Figure, at, length))
                tape.Note(time, Tone(chord + Chord[tone - '0']), length / Figure.Length * 1.4, Plays,
                    FigureLevel * (time == at ? 1.3f : 1));
            foreach (var (time, tone) in Beat(Bass, at, length))
                tape.Note(time, Tone(chord + Chord[tone - '0']) / 4 * (chord > 4 ? 1 : 2) / (key > 330 ? 2 : 1), length / Bass.Length * .9,
                    Timbre.Bass, .55f);
        }
    }

    static readonly int[] Chord = [0, 2, 4, 7, 9, 11, 14];

    void Drum(Tape tape, double at, double length)
    {
        foreach (var (time, hit) in Beat(Kick, at, length)) tape.Note(time, 140, .12, Timbre.Bass, hit == 'x' ? 1.1f : .6f, .32f);
        foreach (var (time, hit) in Beat(Snare, at, length)) tape.Hiss(time, 2300, 1500, .13, hit == 'x' ? .42f : .18f, 1.2f)
            .Note(time, 200, .05, Timbre.Bass, hit == 'x' ? .5f : .2f, .7f);
        foreach (var (time, hit) in Beat(Hat, at, length)) tape.Hiss(time, 7000, 7600, .05, hit == 'x' ? .12f : .06f, .9f);
        foreach (var (time, hit) in Beat(Anvil, at, length)) tape.Note(time, hit == 'x' ? 1245 : 1661, .12, Timbre.Bell, .22f);
    }

    static IEnumerable<(double Time, char Sign)> Beat(string pattern, double at, double length) =>
        pattern.Select((sign, i) => (at + i * length / pattern.Length, sign)).Where(beat => beat.sign != '.');

    /// <summary>"1 4 5 1: 5 3 | 6 . | ..." as bars.</summary>
    IEnumerable<(int Chord, string[] Melody)> Bars(string phrase)
    {
        var parts = phrase.Split(':');
        var chords = parts[0].Split(' ').Select(int.Parse).ToArray();
        var melody = parts[1].Split('|');
        return chords.Length == melody.Length ? chords.Zip(melody, (chord, notes) =>
            (chord, notes.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
            : throw new FormatException($"{Name} has {chords.Length} chords for the {melody.Length} bars of '{phrase}'");
    }
}
