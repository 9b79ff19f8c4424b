using static Art.Sound.Timbre;

namespace Art.Sound;

/// <summary>
/// A tune as text. Notes are steps of its own scale: 1 is the key note, 8 its octave, 0 the step below; <c>.</c> holds the note before it, <c>_</c>
/// is silence. Bars are separated by |, and the notes of a bar are equally long.
/// </summary>
sealed record Tune(string Name, int Tempo, int Beats, string Key, string Scale)
{
    public const string Major = "0 2 4 5 7 9 11", Minor = "0 2 3 5 7 8 10", Dorian = "0 2 3 5 7 9 10", Mixolydian = "0 2 4 5 7 9 10",
        Lydian = "0 2 4 6 7 9 11", Phrygian = "0 1 3 5 7 8 10", Gypsy = "0 1 4 5 7 8 10", Harmonic = "0 2 3 5 7 8 11";

    /// <summary>
    /// A phrase: for each bar the root of its chord as a step of the scale, then a colon and the bars of the melody. 5# raises the third of that
    /// chord by a half tone in all voices, 4b lowers it.
    /// </summary>
    public required string A { get; init; }
    public required string B { get; init; }
    public string C { get; init; } = "";
    public string D { get; init; } = "";
    public string E { get; init; } = "";

    /// <summary>Which phrases follow each other, and before each group the words of its <see cref="Way"/>: "AB, harp calm CD, two AB".</summary>
    public required string Form { get; init; }

    public Timbre Lead { get; init; } = Flute;
    public float LeadLevel { get; init; } = .6f;
    /// <summary>The instrument of the second voice, for groups with the word "two".</summary>
    public Timbre Second { get; init; } = Reed;

    /// <summary>One bar of accompaniment: digits are tones of the chord, from its root up. After a | comes the next bar's.</summary>
    public string Figure { get; init; } = "";
    public Timbre Plays { get; init; } = Pluck;
    public float FigureLevel { get; init; } = .24f;
    /// <summary>Like <see cref="Figure"/>; &gt; is a passing note to the next chord.</summary>
    public string Bass { get; init; } = "0";
    public float Pad { get; init; } = .22f;
    public Timbre PadSound { get; init; } = Choir;

    /// <summary>Each drum, bar by bar like the figure: x is a beat, o a soft one.</summary>
    public string Kick { get; init; } = "";
    public string Snare { get; init; } = "";
    public string Hat { get; init; } = "";
    public string Anvil { get; init; } = "";
    public float Hall { get; init; } = .3f;

    public Tape Play() => new Band(this).Play();

    public IEnumerable<Bar> Bars()
    {
        var heard = new Dictionary<char, int>();
        foreach (var group in Form.Split(", "))
        {
            var words = group.Split(' ');
            var way = Way.Read(Lead, words[..^1]);
            var place = 0;
            foreach (var letter in words[^1])
            {
                var times = heard[letter] = heard.GetValueOrDefault(letter) + 1;
                foreach (var (chord, melody) in Phrase(letter switch { 'A' => A, 'B' => B, 'C' => C, 'D' => D, _ => E }))
                    yield return new(way, place++, times % 2 == 0, chord[0] - '0', chord[^1] switch { '#' => 1, 'b' => -1, _ => 0 }, melody);
            }
        }
    }

    /// <summary>"1 4 5# 1: 5 3 | 6 . | ..." as bars.</summary>
    IEnumerable<(string Chord, string[] Melody)> Phrase(string phrase)
    {
        var parts = phrase.Split(':');
        var chords = parts[0].Split(' ');
        var melody = parts[1].Split('|');
        if (chords.Length != melody.Length)
            throw new FormatException($"{Name} has {chords.Length} chords for the {melody.Length} bars of '{phrase}'");
        return chords.Zip(melody, (chord, notes) => (chord, notes.Split(' ', StringSplitOptions.RemoveEmptyEntries)));
    }
}

/// <summary>
/// One bar as it is played, at its place in its group. <paramref name="Varied"/> is every second time of a phrase; <paramref name="Third"/>
/// says how many half tones the chord's third is off the scale.
/// </summary>
sealed record Bar(Way Way, int Place, bool Varied, int Chord, int Third, string[] Melody);

/// <summary>How a group of phrases is played. An instrument's name gives it the melody, a number like +5 moves all by half tones.</summary>
sealed record Way(Timbre Lead)
{
    /// <summary>A second voice sings along below.</summary>
    public bool Two { get; init; }
    /// <summary>The drums rest, all play softer, and the accompaniment thins out.</summary>
    public bool Calm { get; init; }
    /// <summary>Calm, and without accompaniment.</summary>
    public bool Still { get; init; }
    /// <summary>The accompaniment sounds an octave higher besides.</summary>
    public bool Full { get; init; }
    /// <summary>The factor that moves the melody by an octave: 2 for "high", 0.5 for "low".</summary>
    public float Octave { get; init; } = 1;
    public float Key { get; init; } = 1;

    static readonly Dictionary<string, Timbre> Leads = new (string, Timbre)[]
    {
        ("bell", Bell), ("choir", Choir), ("fiddle", Fiddle), ("flute", Flute), ("glass", Glass), ("harp", Harp), ("horn", Horn),
        ("mallet", Mallet), ("organ", Organ), ("pluck", Pluck), ("reed", Reed),
    }.ToDictionary();

    public static Way Read(Timbre lead, string[] words) => words.Aggregate(new Way(lead), (way, word) => word switch
    {
        "two" => way with { Two = true },
        "calm" => way with { Calm = true },
        "still" => way with { Calm = true, Still = true },
        "full" => way with { Full = true },
        "high" => way with { Octave = 2 },
        "low" => way with { Octave = .5f },
        _ when int.TryParse(word, out var steps) => way with { Key = MathF.Pow(2, steps / 12f) },
        _ => way with { Lead = Leads[word] },
    });
}
