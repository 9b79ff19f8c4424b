namespace Art.Sound;

static class Sounds
{
    /// <summary>"A#4" in hertz.</summary>
    static float Pitch(string note)
    {
        var step = "C D EF G A B".IndexOf(note[0]) + (note[1] == '#' ? 1 : 0);
        return 440 * MathF.Pow(2, (step - 9 + 12 * (note[^1] - '4')) / 12f);
    }

    public static IEnumerable<(string Name, Func<Tape> Play)> All =>
    [
        ("SOUND_SFX_BUTTON", () => new Tape(.14).Note(0, 900, .06, Timbre.Tick, 2, slide: .6f).Hiss(0, 3200, 1800, .02, .3f).Hall(.1f, .3f)),
        ("SOUND_EFFECT_POPUP", () => new Tape(.5).Hiss(0, 500, 3800, .16, .28f, attack: .06f).Note(.03, Pitch("G4"), .06, Timbre.Mallet).Note(.09, Pitch("D5"), .1, Timbre.Mallet, .9f).Hall(.25f, .5f)),
        ("SOUND_SFX_HIT", () => new Tape(.4).Hiss(0, 2600, 260, .16, 1.3f).Note(0, 170, .11, Timbre.Bass, 2.4f, slide: .32f).Hall(.15f, .4f)),
        ("SOUND_SFX_CRITICAL", () => new Tape(.9).Hiss(0, 5200, 300, .26, 1.5f).Note(0, 210, .18, Timbre.Bass, 3, slide: .25f)
            .Note(.01, 1180, .3, Timbre.Bell, .8f, -.3f, 1.02f).Note(.015, 1770, .25, Timbre.Bell, .5f, .3f)
            .Hiss(.05, 7000, 9000, .3, .2f).Hall(.3f, .8f)),
        ("SOUND_SFX_FANFARE", () =>
        {
            var t = new Tape(2.2);
            string[] run = ["D4", "F#4", "A4", "D5", "F#5", "A5"];
            for (var i = 0; i < run.Length; i++) t.Note(i * .075, Pitch(run[i]), .2, Timbre.Mallet, .8f,
                (i - 2.5f) * .2f);
            foreach (var n in new[] { "D5", "F#5", "A5", "D6" }) t.Note(.5, Pitch(n), .6, Timbre.Horn, .45f)
                .Note(.5, Pitch(n) * 2, .5, Timbre.Bell, .16f);
            return t.Hiss(.45, 6000, 11000, .8, .1f, attack: .2f).Hall(.35f);
        }),
        ("SOUND_EFFECT_GET_ITEM",
            () => new Tape(.7).Note(0, 1661, .05, Timbre.Bell, .7f, -.1f).Note(.055, 2093, .2, Timbre.Bell, .9f, .1f)
                .Note(.057, 4210, .12, Timbre.Bell, .2f).Hall(.18f, .6f)),
        ("SOUND_SFX_SUMMON", () =>
        {
            var t = new Tape(1.9).Hiss(0, 300, 5200, .8, .3f, attack: .5f);
            string[] run = ["A3", "E4", "A4", "C#5", "E5", "A5", "C#6"];
            for (var i = 0; i < run.Length; i++) t.Note(.1 + i * .09, Pitch(run[i]), .3, Timbre.Bell, .3f + i * .06f,
                (i % 2 - .5f) * .9f);
            return t.Note(.78, Pitch("A4"), .7, Timbre.Choir, .9f).Note(.78, Pitch("E5"), .7, Timbre.Choir, .7f)
                .Hiss(.76, 8000, 12000, .6, .16f).Hall(.4f);
        }),
        ("SOUND_SFX_EQUIP", () => new Tape(.6).Hiss(0, 5200, 1400, .07, .9f).Note(0, 620, .05, Timbre.Tick, 1.6f)
            .Note(.06, 1480, .16, Timbre.Bell, .5f, -.2f).Note(.065, 2230, .12, Timbre.Bell, .3f, .2f).Hall(.2f, .5f)),
        ("SOUND_SFX_BATTLE_START",
            () => new Tape(1.8).Note(0, Pitch("D4"), .16, Timbre.Horn, .8f, -.2f)
                .Note(.18, Pitch("D4"), .1, Timbre.Horn, .7f, -.2f)
            .Note(.3, Pitch("A4"), .7, Timbre.Horn, .9f, .1f).Note(.3, Pitch("D5"), .7, Timbre.Horn, .6f, .2f)
            .Note(.3, 120, .2, Timbre.Bass, 2.4f, slide: .5f)
            .Hiss(.3, 6000, 9000, .7, .2f).Hall(.35f)),
        ("SOUND_BGM_BATTLE", Battle),
        ("SOUND_BGM_TITLE", Title),
    ];

    const string TitleChords = "D A Bm F#m  G D G A  D A Bm F#m  G A D D";

    /// <summary>Quarters of a slow three-four tune.</summary>
    const string TitleMelody = """
        F#5 . A5  E5 . .  D5 . F#5  C#5 . .   B4 . D5  F#5 . E5  D5 . B4  C#5 . .
        F#5 . A5  B5 . A5  F#5 . D5  E5 . C#5  D5 . B4  E5 . C#5  D5 . .   - - -
        """;

    static Tape Title()
    {
        const double Beat = 60 / 88d, Bar = Beat * 3;
        string[] notes = TitleMelody.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries),
            chords = TitleChords.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var tape = new Tape(Bar * chords.Length, loop: true);
        for (var i = 0; i < notes.Length; i++)
        {
            if (notes[i] is "." or "-") continue;
            var hold = notes.Skip(i + 1).TakeWhile(n => n == ".").Count() + 1;
            tape.Note(i * Beat, Pitch(notes[i]), hold * Beat * .95, Timbre.Mallet, .7f, -.15f)
                .Note(i * Beat, Pitch(notes[i]) / 2, hold * Beat * .9, Timbre.Horn, .22f, .2f);
        }
        for (var b = 0; b < chords.Length; b++)
        {
            var minor = chords[b][^1] == 'm';
            var root = Pitch(chords[b].TrimEnd('m') + "3");
            float[] chord = [root, root * MathF.Pow(2, (minor ? 3 : 4) / 12f), root * 1.4983f, root * 2];
            foreach (var tone in chord[..3]) tape.Note(b * Bar, tone, Bar * .95, Timbre.Choir, .34f,
                (tone / root - 1.25f) * 1.6f);
            tape.Note(b * Bar, root / 2, Bar * .8, Timbre.Bass, .5f);
            for (var i = 0; i < 6; i++) tape.Note(b * Bar + i * Beat / 2, chord[Waltz[i]] * 2, .3, Timbre.Pluck,
                i == 0 ? .34f : .22f, i % 2 == 0 ? .4f : -.4f);
        }
        return tape.Hall(.38f);
    }

    /// <summary>Which tone of a chord each note of its accompaniment takes.</summary>
    static readonly int[] Waltz = [0, 2, 3, 1, 3, 2], Broken = [0, 2, 3, 1];

    const string Chords = "Dm A# F C  Dm A# C A  Gm A# C A";

    /// <summary>Eighths; . holds the note before it, - is silence.</summary>
    const string Melody = """
        D5 . F5 . A5 . G5 F5   F5 . D5 . F5 . G5 .    A5 . . C6 A5 . G5 F5    G5 . . . E5 . C5 .
        D5 . F5 . A5 . D6 .    C6 . A#5 . A5 . F5 .   G5 . A5 . A#5 . A5 G5   A5 . . . - - E5 .
        A#5 . . A5 G5 . D5 .   F5 . . G5 A5 . A#5 .   C6 . A#5 . A5 . G5 .    A5 . . . C#6 . E6 .
        """;

    /// <summary>Sixteenths of one bar.</summary>
    const string Kick = "x.....x.x..x....", Snare = "....x.......x..x", Hat = "x.xxx.xxx.xxx.xx";

    static Tape Battle()
    {
        const double Eighth = 60 / 144d / 2, Bar = Eighth * 8;
        var tape = new Tape(Bar * 12, loop: true);
        string[] notes = Melody.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries),
            chords = Chords.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i < notes.Length; i++)
        {
            if (notes[i] is "." or "-") continue;
            var hold = notes.Skip(i + 1).TakeWhile(n => n == ".").Count() + 1;
            tape.Note(i * Eighth, Pitch(notes[i]), hold * Eighth * .9, Timbre.Horn, .62f, -.1f)
                .Note(i * Eighth, Pitch(notes[i]), .1, Timbre.Mallet, .3f, .15f);
        }
        for (var b = 0; b < chords.Length; b++)
        {
            var minor = chords[b][^1] == 'm';
            var root = Pitch(chords[b].TrimEnd('m') + "3");
            float[] chord = [root, root * MathF.Pow(2, (minor ? 3 : 4) / 12f), root * 1.4983f, root * 2];
            var at = b * Bar;
            foreach (var tone in chord[..3]) tape.Note(at, tone < 230 ? tone * 2 : tone, Bar * .9, Timbre.Choir, .3f,
                (tone / root - 1.25f) * 1.6f);
            for (var i = 0; i < 16; i++)
            {
                var time = at + i * Eighth / 2;
                tape.Note(time, chord[Broken[i % 4]] * 2, .08, Timbre.Pluck, i % 4 == 0 ? .3f : .2f,
                    i % 2 == 0 ? .5f : -.5f);
                if (i % 2 == 0) tape.Note(time, root / 2 * (i % 8 == 6 ? 2 : 1), Eighth * .8, Timbre.Bass, .62f);
                if (Kick[i] == 'x') tape.Note(time, 150, .12, Timbre.Bass, 1.25f, slide: .3f);
                if (Snare[i] == 'x') tape.Hiss(time, 2400, 1500, .14, .55f, 1.2f)
                    .Note(time, 200, .06, Timbre.Bass, .6f, slide: .7f);
                if (Hat[i] == 'x') tape.Hiss(time, 9000, 10000, .045, i % 4 == 2 ? .16f : .09f, .9f, .25f);
            }
        }
        return tape.Hall(.28f);
    }
}
