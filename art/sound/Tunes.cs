using static Art.Sound.Timbre;

namespace Art.Sound;

/// <summary>The music: a tune for the title, for each land and for each kind of battle.</summary>
static class Tunes
{
    public static readonly Tune[] All =
    [
        new("TITLE", 88, 3, "D4", Tune.Major)
        {
            A = "1 5 6 3: 10 . 12 | 9 . . | 8 . 10 | 7 . .", B = "4 1 4 5: 6 . 8 | 10 . 9 | 8 . 6 | 7 . .",
                C = "4 5 1 1: 8 . 6 | 9 . 7 | 8 . . | _",
            Form = "ABAC", Lead = Mallet, Double = Horn, Figure = "023132", Bass = "0..", Pad = .34f, Hall = .38f,
        },

        // Lands, in the order in which the hero comes to them.
        new("MEADOW", 112, 4, "D4", Tune.Major)
        {
            A = "1 4 1 5: 5 . 3 5 8 . 5 3 | 6 . 8 6 5 . . 3 | 5 . 3 1 2 3 5 3 | 2 . . . _ 5 6 7",
                B = "6 4 2 5: 8 . 7 8 10 . 8 . | 8 . 6 . 4 . 6 . | 6 . 5 4 6 . 8 . | 7 . . 6 5 . . .",
            C = "1 4 5 1: 5 . 3 5 8 . 10 8 | 6 . 8 9 8 . 6 . | 5 . 7 9 8 7 6 7 | 8 . . . . . _ _",
            Lead = Flute, Figure = "02130213", Bass = "0.2.", Pad = .16f, Hat = "o.xoo.xo", Kick = "x...o...", Hall = .22f,
        },
        new("AUTUMN", 104, 3, "G4", Tune.Major)
        {
            A = "1 1 4 5: 3 . 4 5 . 3 | 5 . . 1 2 3 | 4 . 5 6 . 4 | 2 . . . . .",
                B = "6 3 4 5: 6 . 5 6 . 8 | 7 . 5 3 . . | 4 . 3 4 . 6 | 5 . . 4 3 2",
            C = "4 1 5 1: 6 . 8 6 . 4 | 5 . 3 1 . 3 | 2 . 4 3 . 0 | 1 . . . . .",
            Form = "AABC", Lead = Reed, LeadLevel = .5f, Figure = ".12", Plays = Harp, FigureLevel = .34f, Bass = "0..", Pad = .12f,
                PadSound = Reed, Hall = .24f,
        },
        new("MARSH", 86, 4, "E4", Tune.Dorian)
        {
            A = "1 4 1 7: _ . 5 . 8 . 7 5 | 6 . . . 4 . . . | _ . 5 . 7 . 5 4 | 2 . . . . . _ _",
                B = "3 4 1 1: 7 . 5 . 3 . 5 . | 6 . 8 . 6 . . . | 5 . 4 3 1 . . . | _",
            Form = "ABAB", Lead = Reed, LeadLevel = .42f, Figure = "0.2.4.3.", Plays = Harp, FigureLevel = .42f, Bass = "0...", Pad = .16f,
                Anvil = "......o.", Hall = .5f,
        },
        new("SNOW", 80, 4, "B4", Tune.Minor)
        {
            A = "1 6 3 7: 5 . . 4 | 3 . 1 . | 5 . 7 . | 4 . . .", B = "4 1 6 5: 6 . 5 4 | 3 . . 1 | 1 . 3 . | 2 . . .",
            Form = "ABAB", Lead = Glass, LeadLevel = .6f, Figure = "3.5.4.5.", Plays = Bell, FigureLevel = .07f, Bass = "0", Pad = .4f,
                Hall = .65f,
        },
        new("CANYON", 126, 3, "E4", Tune.Mixolydian)
        {
            A = "1 7 4 1: 5 . 5 6 5 3 | 4 . 2 0 . 2 | 4 . 6 8 7 6 | 5 . . . 3 4",
                B = "7 4 7 1: 7 . 7 8 7 6 | 6 . 4 6 8 . | 7 . 6 5 4 2 | 1 . . . . _",
            C = "4 1 7 1: 8 . 8 9 8 6 | 5 . 3 5 8 . | 7 6 5 4 . 2 | 1 . . . . _", Form = "ABABAC",
            Lead = Fiddle, LeadLevel = .46f, Figure = "0.3213", Plays = Pluck, FigureLevel = .34f, Bass = "0..2..", Pad = 0,
                Kick = "x..o.o", Snare = "..o..o", Hat = "x.xxx.", Hall = .18f,
        },
        new("EMBER", 96, 4, "C4", Tune.Minor)
        {
            A = "1 1 6 7: 1 . . 3 5 . 4 3 | 1 . . . _ . 1 2 | 3 . . 5 8 . 7 5 | 4 . . . 2 . . .",
                B = "4 1 5 1: 6 . 4 . 8 . 6 4 | 5 . 3 . 1 . . . | 2 . 3 4 5 . 4 2 | 1 . . . . . _ _",
            Form = "AABB", Lead = Horn, LeadLevel = .52f, Figure = "0.0.2.0.", Plays = Fiddle, FigureLevel = .16f, Bass = "0.00..0.",
                Pad = .14f, Kick = "x...x.o.", Anvil = "..x...xo", Hall = .34f,
        },
        new("NIGHT", 84, 3, "F#4", Tune.Major)
        {
            A = "1 6 4 5: 5 . 3 | 8 . 6 | 6 5 4 | 5 . .", B = "3 6 2 5: 7 . 5 | 8 . 10 | 9 8 6 | 7 . .",
                C = "4 5 1 1: 6 5 4 | 5 4 2 | 1 . . | _",
            Form = "ABAC", Lead = Mallet, LeadLevel = .6f, Figure = "0.2.4.", Plays = Mallet, FigureLevel = .2f, Bass = "0..", Pad = .2f,
                Hall = .55f,
        },
        new("ARENA", 118, 4, "A#3", Tune.Major)
        {
            A = "1 1 4 5: 5 5 8 . 5 . 8 . | 10 . 9 8 5 . . . | 6 6 8 . 6 . 8 . | 9 . 7 . 5 . . .",
                B = "6 3 4 5: 10 . 8 . 6 . 8 . | 7 . 5 . 7 . . . | 8 . 6 . 8 9 10 . | 9 . . . 5 5 6 7",
            C = "1 4 5 1: 8 . 5 . 8 9 10 . | 11 . 10 9 8 . 6 . | 9 . 8 7 9 . 7 . | 8 . . . 8 . _ _",
            Lead = Horn, Figure = "2.22.22.", Plays = Pluck, FigureLevel = .2f, Bass = "0.2.", Pad = .12f, Kick = "x.x.x.x.",
                Snare = "..x.oox.x.oox.xo", Anvil = "x.......", Hall = .3f,
        },
        new("STAIRS", 132, 4, "F4", Tune.Lydian)
        {
            A = "1 2 1 2: 5 . . . 7 . 8 . | 9 . . 6 4 . . . | 5 . . . 8 . 10 . | 11 . . . 9 . . .",
                B = "6 3 2 5: 10 . . 8 6 . . . | 7 . . 5 3 . . . | 4 . 6 . 9 . 8 . | 7 . . . . . . .",
            Form = "ABAB", Lead = Glass, LeadLevel = .5f, Double = Flute, Figure = "0123456543210123", Plays = Mallet, FigureLevel = .2f,
                Bass = "0...2...", Pad = .22f, Hat = "..o...o.", Hall = .45f,
        },
        new("CLOUDS", 92, 4, "A#4", Tune.Major)
        {
            A = "1 3 4 1: 3 . . . 5 . . . | 7 . . 5 . . 3 . | 4 . . 6 . . 8 . | 5 . . . . . . .",
                B = "2 5 3 6: 4 . . . 6 . . . | 5 . . 4 . . 2 . | 3 . . 5 . . 7 . | 8 . . . . . . .",
            C = "4 5 1 1: 6 . . 4 . . 6 . | 5 . . 4 . . 2 . | 1 . . . . . . . | _", Form = "ABAC",
            Lead = Choir, LeadLevel = .6f, Figure = "02345432", Plays = Harp, FigureLevel = .36f, Bass = "0.", Pad = .1f, Hall = .5f,
        },
        new("HUSH", 58, 4, "A3", Tune.Phrygian)
        {
            A = "1 1 2 1: 8 . . . | _ . 5 . | 6 . . . | _", B = "1 4 2 1: _ . 3 . | 4 . . . | 2 . . . | _", Form = "AB",
            Lead = Glass, LeadLevel = .5f, Bass = "0", Pad = .34f, Kick = "o.......", Hall = .04f,
        },
        new("GATE", 92, 4, "C4", Tune.Major)
        {
            A = "1 5 6 3: 8 . 9 . 10 . 8 . | 7 . . . 9 . . . | 8 . 6 . 10 . 9 8 | 7 . . . . . 5 .",
                B = "4 1 2 5: 8 . 6 . 11 . 10 9 | 10 . . . 8 . . . | 9 . 8 . 6 . 9 . | 7 . . . . . . .",
            C = "4 5 1 1: 11 . 10 . 8 . 6 . | 9 . 8 . 7 . 9 . | 8 . . . . . . . | _",
            Lead = Organ, LeadLevel = .42f, Figure = "0...2...", Plays = Bell, FigureLevel = .12f, Bass = "0.0.", Pad = .26f,
                PadSound = Organ, Hall = .55f,
        },

        // Kinds of battle.
        new("BOSS", 144, 4, "D4", Tune.Minor)
        {
            A = "1 6 3 7: 8 . 10 . 12 . 11 10 | 10 . 8 . 10 . 11 . | 12 . . 14 12 . 11 10 | 11 . . . 9 . 7 .",
                B = "1 6 7 5: 8 . 10 . 12 . 15 . | 14 . 13 . 12 . 10 . | 11 . 12 . 13 . 12 11 | 12 . . . _ _ 9 .",
            C = "4 6 7 5: 13 . . 12 11 . 8 . | 10 . . 11 12 . 13 . | 14 . 13 . 12 . 11 . | 12 . . . 14 . 16 .", Form = "ABCABC",
            Lead = Horn, Figure = "0231023102310231", Bass = "00030003", Pad = .2f, Kick = "x.....x.x..x....", Snare = "....x.......x..x",
                Hat = "x.xxx.xxx.xxx.xx", Hall = .26f,
        },
        new("DUNGEON", 124, 4, "G3", Tune.Minor)
        {
            A = "1 5 4 5: 8 _ 10 _ 9 _ 8 _ | 7 _ 8 _ 5 . . _ | 11 _ 13 _ 12 _ 11 _ | 12 . 9 . 5 . . _",
                B = "6 3 4 5: 10 _ 8 _ 6 . 8 . | 7 _ 10 _ 12 . . _ | 11 _ 10 _ 8 . 6 . | 7 . . . 9 . . .",
            Form = "AABAB", Lead = Reed, LeadLevel = .5f, Figure = "0.1.2.1.", Plays = Pluck, FigureLevel = .34f, Bass = "0.0.2.0.",
                Pad = 0, Kick = "x.......x.x.....", Hat = "..x...x...x...xo", Snare = "........o.......", Hall = .4f,
        },
        new("PROMOTION", 132, 4, "D#4", Tune.Major)
        {
            A = "1 5 6 1: 5 . . 5 8 . . 9 | 9 . 9 . 7 . 5 . | 8 . . 8 10 . . 11 | 12 . 11 10 8 . . .",
                B = "4 1 2 5: 13 . 12 . 11 . 10 . | 12 . . 10 8 . . . | 9 . 10 11 . 9 . 6 | 7 . . 8 9 . . .",
            C = "4 5 1 1: 13 . 12 11 10 . 11 . | 12 . 11 . 9 . 7 . | 8 . . 5 8 . 10 . | 8 . . . _ _ _ _", Form = "ABABAC",
            Lead = Horn, Double = Horn, Figure = "0202132302021323", Plays = Fiddle, FigureLevel = .12f, Bass = "0.0.0.2.", Pad = .16f,
                Kick = "x...x...x.x.x...", Snare = "..x...x...x..oxx", Anvil = "x.......", Hall = .32f,
        },
        new("DUEL", 168, 3, "E4", Tune.Gypsy)
        {
            A = "1 2 1 2: 5 . 4 3 4 5 | 6 . 5 4 . . | 5 4 3 2 3 4 | 2 . . . . .",
                B = "4 3 2 1: 8 . 6 4 . 6 | 7 . 5 3 . 5 | 6 5 4 2 . 4 | 3 2 1 . . .", Form = "AABBAABB",
            Lead = Pluck, LeadLevel = .9f, Double = Harp, Figure = "0.2323", Plays = Pluck, FigureLevel = .3f, Bass = "0.....", Pad = 0,
                Snare = "..x..xx.x.x.", Kick = "x.....", Hat = "x..x.x", Hall = .22f,
        },
        new("RAID", 100, 4, "C4", Tune.Harmonic)
        {
            A = "1 6 4 5: 8 . . . 7 . 8 . | 10 . . . 8 . . . | 11 . . . 10 . 8 . | 9 . . . 7 . . .",
                B = "1 4 2 5: 12 . . . 11 . 10 . | 11 . . . 13 . . . | 9 . 10 . 11 . 9 . | 12 . . . . . 7 .",
            Form = "ABAB", Lead = Choir, LeadLevel = .8f, Double = Horn, Figure = "0000200030002000", Plays = Fiddle, FigureLevel = .2f,
                Bass = "0..00...", Pad = .12f, Kick = "x..x....x..x..x.", Snare = "....x.......x.oo", Hall = .42f,
        },
        new("TOWER", 138, 4, "A3", Tune.Dorian)
        {
            A = "1 4 4 1: 8 . 9 . 10 . 12 . | 11 10 9 . 8 . . . | 8 . 9 . 11 . 13 . | 12 11 10 . 9 . . .",
                B = "3 4 5 1: 10 . 12 . 14 . . . | 13 . 11 . 15 . . . | 14 . 13 12 11 . 9 . | 8 . . . . . _ _", Form = "ABABAB",
            Lead = Organ, LeadLevel = .4f, Figure = "0123012313241324", Plays = Organ, FigureLevel = .1f, Bass = "0.0.0.0.", Pad = 0,
                Kick = "x...x...x...x...", Hat = "..x...x...x...x.", Snare = "....o.......o...", Hall = .36f,
        },
        new("DEFENSE", 120, 4, "F4", Tune.Major)
        {
            A = "1 4 5 1: 5 3 5 . 8 . 5 . | 6 5 4 3 5 . . . | 4 2 4 . 7 . 4 . | 3 4 5 . 3 . 1 .",
                B = "4 1 5 1: 6 6 8 . 6 . 4 . | 5 5 8 . 5 . 3 . | 4 5 4 3 2 . 5 . | 1 . 3 . 1 . _ _", Form = "AABB",
            Lead = Flute, LeadLevel = .55f, Double = Reed, Bass = "0.2.", Pad = 0, Kick = "x...x...", Snare = "x..ox.oox..oxoxo",
                Hall = .2f,
        },
        new("DEVILS_WORLD", 150, 5, "B3", Tune.Harmonic)
        {
            A = "1 6 1 5: 8 . 7 . 8 . 10 . 9 . | 8 . 6 . 3 . . . _ _ | 8 . 7 . 8 . 12 . 11 . | 9 . 7 . 5 . . . _ _",
                B = "4 2 5 1: 11 . 10 . 11 . 13 . . . | 9 . 8 . 9 . 11 . . . | 7 . 9 . 12 . 11 . 9 . | 8 . . . . . . . _ _", Form = "ABAB",
            Lead = Glass, LeadLevel = .6f, Double = Reed, Figure = "0.21.30.21", Plays = Pluck, FigureLevel = .26f, Bass = "0..0..0.0.",
                Pad = .3f, Kick = "x.....x...", Snare = "...x....x.", Hat = "x.xx.xx.xx", Hall = .5f,
        },
    ];
}
