using static Art.Sound.Timbre;

namespace Art.Sound;

/// <summary>The music: a tune for the title, for each land and for each kind of battle.</summary>
static class Tunes
{
    public static readonly Tune[] All =
    [
        new("TITLE", 88, 3, "D4", Tune.Major)
        {
            A = "1 5 6 3: 10 . 12 | 9 . . | 8 . 10 | 7 . .",
            B = "4 1 4 5: 6 . 8 | 10 . 9 | 8 . 6 | 7 . .",
            C = "4 5 1 1: 6 . 8 | 9 . 7 | 8 . . | _",
            D = "6 3 4 1: 10 . 13 | 12 . 10 | 11 . 8 | 10 . .",
            E = "2 6 2# 5: 9 . 11 | 10 . 13 | 11 . 9 | 12 . .",
            Form = "calm AB, AC, flute DE, two AC, harp still DE, low horn two AB, full AC", Lead = Mallet, Second = Flute,
            Figure = "023132|024342", Bass = "0..|0.>", Pad = .24f, Hall = .38f,
        },

        // Lands, in the order in which the hero comes to them.
        new("MEADOW", 112, 4, "D4", Tune.Major)
        {
            A = "1 4 1 5: 5 . 3 5 8 . 5 3 | 4 . 6 8 6 . . 4 | 3 . 5 8 5 . 4 3 | 2 . . . _ 5 6 7",
            B = "6 4 2 5: 8 . 7 8 10 . 8 . | 6 . 8 . 11 . 8 . | 9 . 8 6 4 . 6 . | 7 . . 6 5 . . .",
            C = "1 4 5 1: 5 . 3 5 8 . 10 8 | 6 . 8 9 8 . 6 . | 7 . 5 7 9 8 6 7 | 8 . . . . . _ _",
            D = "6 3 4 1: 8 . . . 10 . 8 . | 7 . . 8 7 . 5 . | 6 . . . 8 . 6 . | 5 . . . . . 3 .",
            E = "2 6 2# 5: 4 . 6 . 9 . 8 . | 8 . . 7 6 . 3 . | 6 . 4 . 6 . 8 . | 7 . . . 9 . . .",
            Form = "AB, AC, harp calm DE, two AC, reed +3 DE, calm AB, low horn full AC", Lead = Flute,
            Figure = "02130213|02140312", Bass = "0.2.|0.2>", Pad = .16f, Hat = "o.xoo.xo", Kick = "x...o...|x...o.o.", Hall = .22f,
        },
        new("AUTUMN", 104, 3, "G4", Tune.Major)
        {
            A = "1 1 4 5: 3 . 4 5 . 3 | 5 . . 1 2 3 | 4 . 5 6 . 4 | 2 . . . . .",
            B = "6 3 4 5: 6 . 5 6 . 8 | 7 . 5 3 . . | 6 . 5 4 . 6 | 5 . . 4 3 2",
            C = "4 1 5 1: 6 . 8 6 . 4 | 3 . 5 3 . 1 | 2 . 4 3 . 0 | 1 . . . . .",
            D = "6 2 5 1: 8 . 7 8 . 10 | 9 . 8 6 . 4 | 7 . 6 7 . 9 | 8 . . 5 . .",
            E = "4 7 3# 6: 8 . 10 11 . 8 | 9 . 8 7 . 4 | 5 . 7 10 . 9 | 8 . . 6 . .",
            Form = "AB, AC, harp calm DE, two AC, flute DE, calm AB, fiddle two DE, full AC", Lead = Reed, LeadLevel = .5f, Second = Flute,
            Figure = ".12|.21", Plays = Harp, FigureLevel = .34f, Bass = "0..|0.>", Pad = .12f, PadSound = Reed, Hall = .24f,
        },
        new("MARSH", 86, 4, "E4", Tune.Dorian)
        {
            A = "1 4 1 7: _ . 5 . 8 . 7 5 | 6 . . . 4 . . . | _ . 3 . 5 . 4 3 | 2 . . . . . _ _",
            B = "3 4 1 1: 7 . 5 . 3 . 5 . | 6 . 8 . 6 . . . | 5 . 4 3 1 . . . | _",
            C = "1 4 7 1: _ . 8 . 10 . 9 8 | 8 . . . 6 . 8 . | 9 . 7 . 4 . 2 . | 1 . . . . . _ _",
            D = "3 7 4 1: 5 . . 7 10 . . . | 9 . . 8 7 . 4 . | 6 . . 5 4 . 6 . | 5 . . . . . _ _",
            E = "4 7 3 5: 6 . 8 . 11 . 8 . | 9 . . 8 7 . . . | 10 . . 9 7 . 5 . | 9 . . . 7 . . .",
            Form = "AB, two AC, flute calm DE, harp AB, full DC", Lead = Reed, LeadLevel = .42f, Second = Choir,
            Figure = "0.2.4.3.|0.3.2.4.", Plays = Harp, FigureLevel = .33f, Bass = "0...|0..>", Pad = .16f, Anvil = "......o.|........",
            Hall = .5f,
        },
        new("SNOW", 80, 4, "B4", Tune.Minor)
        {
            A = "1 6 3 7: 3 . . 5 | 8 . . 6 | 5 . 7 . | 4 . . .",
            B = "4 1 6 5#: 6 . . 4 | 3 . . 1 | 1 . 3 . | 2 . . .",
            C = "4 5# 1 1: 6 . 4 . | 5 . 2 . | 3 . . 2 | 1 . . .",
            D = "6 7 3 4: 1 . 3 . | 2 . 4 . | 5 . 7 . | 6 . . 4",
            E = "6 4 1 5#: 3 . . 1 | 4 . 6 . | 3 . 5 3 | 2 . . .",
            Form = "AB, low choir AC, harp still DE, two AB, flute DC", Lead = Glass, LeadLevel = .6f, Second = Glass,
            Figure = "3.5.4.5.|4.5.3.5.", Plays = Bell, FigureLevel = .07f, Bass = "0|0..>", Pad = .26f, Hall = .65f,
        },
        new("CANYON", 126, 3, "E4", Tune.Mixolydian)
        {
            A = "1 7 4 1: 5 . 5 6 5 3 | 2 . 4 2 . 0 | 4 . 6 8 7 6 | 5 . . . 3 4",
            B = "7 4 7 1: 7 . 7 8 7 6 | 6 . 4 6 8 . | 9 . 7 6 4 2 | 1 . . . . _",
            C = "4 1 7 1: 6 . 8 9 8 6 | 5 . 3 5 8 . | 9 8 7 4 . 2 | 1 . . . . _",
            D = "6 5 4 1: 8 . . 10 9 8 | 9 . . 7 . 5 | 6 . . 8 7 6 | 5 . . . . _",
            E = "2 6 7 7: 9 . 8 9 11 9 | 10 . 8 6 . 8 | 9 . 8 9 11 9 | 7 . . 4 . 2",
            Form = "AB, two AC, pluck calm DE, AB, flute +5 AC, reed DE, calm AB, horn DE, two full AC", Lead = Fiddle, LeadLevel = .46f,
            Figure = "0.3213|0.2314", Plays = Pluck, FigureLevel = .34f, Bass = "0..2..|0..2.>", Pad = 0, Kick = "x..o.o",
            Snare = "..o..o|..o..o|..o..o|..o.ox", Hat = "x.xxx.", Hall = .18f,
        },
        new("EMBER", 96, 4, "C4", Tune.Minor)
        {
            A = "1 1 6 7: 1 . . 3 5 . 4 3 | 1 . . . _ . 1 2 | 3 . . 5 8 . 5 3 | 2 . . . 4 . . .",
            B = "4 1 5# 1: 6 . 4 . 8 . 6 4 | 3 . 5 . 1 . . . | 2 . 3 4 5 . 4 2 | 1 . . . . . _ _",
            C = "4 1 6 5#: 8 . . 6 4 . 6 . | 3 . . 5 8 . 7 . | 8 . . 6 3 . 6 . | 5 . . . 7 . . .",
            D = "3 7 6 3: 5 . 7 . 10 . 9 . | 9 . 7 . 4 . . . | 8 . 6 . 10 . 8 . | 7 . . . 5 . . .",
            E = "4 7 1 5#: 6 . 8 . 11 . 10 8 | 9 . 7 . 4 . 2 . | 3 . 5 . 8 . 10 . | 9 . . . 7 . . .",
            Form = "AB, two CB, fiddle calm DE, AB, choir still +5 DE, two full CB", Lead = Horn, LeadLevel = .52f, Second = Fiddle,
            Figure = "0.0.2.0.|0.0.3.2.", Plays = Fiddle, FigureLevel = .16f, Bass = "0.00..0.|0.00..0>", Pad = .14f, Kick = "x...x.o.",
            Anvil = "..x...xo|..x...x.", Hall = .34f,
        },
        new("NIGHT", 84, 3, "F#4", Tune.Major)
        {
            A = "1 6 4 5: 5 . 3 | 8 . 6 | 6 5 4 | 5 . .",
            B = "3 6 2 5: 7 . 5 | 8 . 10 | 9 8 6 | 7 . .",
            C = "4 5 1 1: 6 5 4 | 2 3 4 | 3 . . | _",
            D = "4 4b 1 6: 8 . 6 | 6 . 4 | 5 . 3 | 8 . .",
            E = "2 3 4 5: 4 . 6 | 5 . 7 | 6 . 8 | 9 . 7",
            Form = "AB, AC, harp still DE, two AB, flute +5 DE, glass calm AB, two full AC", Lead = Mallet, LeadLevel = .6f, Second = Flute,
            Figure = "0.2.4.|0.3.2.", Plays = Mallet, FigureLevel = .2f, Bass = "0..|0.>", Pad = .16f, Hall = .55f,
        },
        new("ARENA", 118, 4, "A#3", Tune.Major)
        {
            A = "1 1 4 5: 5 5 8 . 5 . 8 . | 10 . 9 8 5 . . . | 6 6 8 . 6 . 8 . | 9 . 7 . 5 . . .",
            B = "6 3 4 5: 8 . 10 . 13 . 12 . | 10 . 7 . 5 . 7 . | 6 . 8 . 11 . 10 . | 7 . 9 . 5 5 6 7",
            C = "1 4 5 1: 8 . 5 . 8 9 10 . | 13 . 12 11 8 . 6 . | 9 . 8 7 9 . 7 . | 8 . . . 8 . _ _",
            D = "4 1 2# 5: 8 . . 9 11 . 8 . | 10 . . 9 8 . 5 . | 6 . . 8 11 . 9 . | 12 . . . 9 . 7 .",
            E = "6 2 5 1: 8 . 10 . 13 . 12 . | 11 . 9 . 6 . . . | 7 . 9 . 12 . 11 . | 10 . . . 8 . . .",
            Form = "AB, two AC, reed calm D, full E, AB, fiddle +5 DE, flute calm AB, two full AC", Lead = Horn, Second = Horn,
            Figure = "2.22.22.|2.33.22.", Plays = Pluck, FigureLevel = .2f, Bass = "0.2.|0.2>", Pad = .12f, Kick = "x.x.x.x.",
            Snare = "..x.oox.x.oox.xo|..x.oox.x.oox.xo|..x.oox.x.oox.xo|..x.oox.xoxoxxxx", Anvil = "x.......", Hall = .3f,
        },
        new("STAIRS", 132, 4, "F4", Tune.Lydian)
        {
            A = "1 2 1 2: 5 . . . 3 . 5 . | 4 . . 6 9 . . . | 8 . . . 5 . 8 . | 6 . . . 11 . . .",
            B = "6 3 2 5: 10 . . 8 6 . . . | 5 . . 7 10 . . . | 9 . 8 . 6 . 8 . | 7 . . . . . . .",
            C = "6 2 5 1: 10 . . 9 8 . 6 . | 9 . . 8 6 . 4 . | 7 . . 6 5 . 2 . | 1 . . . 5 . . .",
            D = "3 6 2 1: 7 . 10 . 12 . . . | 13 . 10 . 8 . . . | 11 . 9 . 13 . . . | 12 . . . 10 . . .",
            E = "6 3 2 5: 8 . . 10 13 . 12 . | 12 . . 10 7 . . . | 11 . . 9 6 . 8 . | 9 . . . 7 . . .",
            Form = "calm A, B, AC, flute calm DE, two AB, harp DE, choir calm AB, two AC", Lead = Glass, LeadLevel = .5f, Second = Flute,
            Figure = "0123456543210123|0234565432102342", Plays = Mallet, FigureLevel = .2f, Bass = "0...2...|0...2..>", Pad = .22f,
            Hat = "..o...o.|..o..oo.", Hall = .45f,
        },
        new("CLOUDS", 92, 4, "A#4", Tune.Major)
        {
            A = "1 3 4 1: 3 . . . 5 . . . | 7 . . 5 . . 3 . | 4 . . 6 . . 8 . | 5 . . . . . . .",
            B = "2 5 3 6: 4 . . . 6 . . . | 7 . . 5 . . 2 . | 3 . . 5 . . 7 . | 8 . . . . . . .",
            C = "4 5 1 1: 6 . . 4 . . 6 . | 7 . . 5 . . 2 . | 1 . . . . . . . | _",
            D = "6 2 4 4b: 6 . . . 8 . . . | 6 . . 4 . . 2 . | 4 . . . 8 . . . | 6 . . . . . . .",
            E = "1 6 2 5: 5 . . 3 . . 5 . | 6 . . . 8 . . . | 4 . . 6 . . 9 . | 7 . . . . . . .",
            Form = "AB, flute AC, harp still DE, two AB, low glass +5 DE, two full AC", Lead = Choir, LeadLevel = .6f, Second = Choir,
            Figure = "02345432|02435342", Plays = Harp, FigureLevel = .28f, Bass = "0.|0...2..>", Pad = .1f, Hall = .5f,
        },
        new("HUSH", 58, 4, "A3", Tune.Phrygian)
        {
            A = "1 1 2 1: 8 . . . | _ . 5 . | 6 . . . | _",
            B = "1 4 2 1: _ . 3 . | 4 . . . | 6 . 4 . | 3 . . .",
            C = "6 7 1 1: 1 . . 3 | 2 . . . | 1 . . . | _",
            D = "4 2 6 1: 8 . 6 . | 9 . 6 . | 8 . . 6 | 5 . . .",
            Form = "AB, choir DC, bell AB, two C", Lead = Glass, LeadLevel = .5f, Second = Choir, Bass = "0", Pad = .26f,
            Kick = "o.......|........", Hall = .04f,
        },
        new("GATE", 92, 4, "C4", Tune.Major)
        {
            A = "1 5 6 3: 8 . 9 . 10 . 8 . | 7 . . . 9 . . . | 8 . 6 . 10 . 9 8 | 7 . . . . . 5 .",
            B = "4 1 2 5: 8 . 6 . 11 . 10 9 | 10 . . . 8 . . . | 9 . 8 . 6 . 9 . | 7 . . . . . . .",
            C = "4 5 1 1: 6 . 8 . 11 . 10 . | 9 . 8 . 7 . 9 . | 8 . . . . . . . | _",
            D = "6 3# 6 2: 10 . . 9 8 . 6 . | 5 . 7 . 10 . 7 . | 8 . . 7 6 . 8 . | 9 . . . 6 . . .",
            E = "4 1 2# 5: 8 . . 10 11 . . . | 10 . . 9 8 . . . | 6 . 8 . 9 . 11 . | 12 . . . 9 . 7 .",
            Form = "still A, B, AC, choir still DE, two AB, low horn +5 DE, two full AC", Lead = Organ, LeadLevel = .42f, Second = Horn,
            Figure = "0...2...|0...3.2.", Plays = Bell, FigureLevel = .12f, Bass = "0.0.|0.0>", Pad = .2f, PadSound = Organ, Hall = .55f,
        },

        // Kinds of battle.
        new("BOSS", 144, 4, "D4", Tune.Minor)
        {
            A = "1 6 3 7: 5 . 8 . 10 . 9 8 | 8 . 6 . 8 . 10 . | 10 . . 12 10 . 7 . | 9 . . . 7 . 4 .",
            B = "1 6 4 5#: 5 . 8 . 10 . 12 . | 13 . . 12 10 . 8 . | 6 . 8 . 11 . 10 8 | 7 . . . 9 . . .",
            C = "4 6 7 1: 8 . . 9 11 . 8 . | 8 . . 10 13 . 10 . | 9 . 7 . 11 . 9 . | 8 . . . . . _ _",
            D = "6 3 4 1: 8 . . . 10 . . . | 7 . . . 5 . . . | 6 . . 8 11 . . . | 10 . . . 8 . . .",
            E = "6 7 1 5#: 8 . 6 . 8 . 10 . | 9 . 7 . 9 . 11 . | 10 . 8 . 10 . 12 . | 9 . . . 7 . . .",
            Form = "AB, AC, fiddle calm D, full E, two AB, low choir +5 DE, two full AC", Lead = Horn, Second = Fiddle,
            Figure = "0231023102310231|0231023104320231", Bass = "00030003|0003000>", Pad = .2f, Kick = "x.....x.x..x....",
            Snare = "....x.......x..x|....x.......x..x|....x.......x..x|....x.....x.xxxx", Hat = "x.xxx.xxx.xxx.xx", Hall = .26f,
        },
        new("DUNGEON", 124, 4, "G3", Tune.Minor)
        {
            A = "1 5 4 5#: 8 _ 10 _ 12 _ 10 _ | 7 _ 9 _ 12 . . _ | 11 _ 8 _ 13 _ 11 _ | 9 . 12 . 7 . . _",
            B = "6 3 4 5#: 10 _ 8 _ 6 . 8 . | 5 _ 7 _ 10 . . _ | 11 _ 10 _ 8 . 6 . | 7 . . . 9 . . .",
            C = "6 4 5# 1: 10 _ 8 _ 6 _ 8 _ | 11 _ 8 _ 6 _ 8 _ | 9 _ 7 _ 5 . 7 . | 8 . . . . . _ _",
            D = "3 7 6 4: 12 . . . 10 . . . | 9 . . . 11 . . . | 10 . . . 8 . . . | 11 . . 10 8 . . .",
            E = "1 7 6 5#: 10 . 12 . 10 . 8 . | 9 . 11 . 9 . 7 . | 8 . 10 . 8 . 6 . | 7 . . . 9 . . .",
            Form = "AB, AC, harp calm DE, two AB, pluck +5 DE, full AC", Lead = Reed, LeadLevel = .5f, Second = Pluck,
            Figure = "0.1.2.1.|0.2.3.1.", Plays = Pluck, FigureLevel = .34f, Bass = "0.0.2.0.|0.0.2.0>", Pad = 0,
            Kick = "x.......x.x.....", Hat = "..x...x...x...xo", Snare = "........o.......|........o.....oo", Hall = .4f,
        },
        new("PROMOTION", 132, 4, "D#4", Tune.Major)
        {
            A = "1 5 6 1: 5 . . 5 8 . . 9 | 7 . 7 . 9 . 7 . | 8 . . 8 10 . . 11 | 12 . 11 10 8 . . .",
            B = "4 1 2 5: 13 . 12 . 11 . 10 . | 12 . . 10 8 . . . | 9 . 10 11 9 . 6 . | 7 . . 8 9 . . .",
            C = "4 5 1 1: 13 . 12 . 11 . 8 . | 9 . 10 . 9 . 7 . | 8 . . 5 8 . 10 . | 8 . . . _ _ _ _",
            D = "6 3 4 1: 8 . . . 10 . 8 . | 7 . . . 5 . 7 . | 6 . . . 8 . 11 . | 10 . . 9 8 . . .",
            E = "2 3 4 5: 4 . 6 . 9 . 6 . | 5 . 7 . 10 . 7 . | 6 . 8 . 11 . 8 . | 7 . 9 . 12 . 9 .",
            Form = "AB, AC, reed calm D, full E, two AB, flute +3 DE, two full AC", Lead = Horn, Second = Horn,
            Figure = "0202132302021323|0202132304342321", Plays = Fiddle, FigureLevel = .12f, Bass = "0.0.0.2.|0.0.0.2>", Pad = .16f,
            Kick = "x...x...x.x.x...", Snare = "..x...x...x..oxx", Anvil = "x.......|........", Hall = .32f,
        },
        new("DUEL", 168, 3, "E4", Tune.Gypsy)
        {
            A = "1 2 1 2: 5 . 4 3 4 5 | 4 . 5 6 . . | 5 4 3 2 3 4 | 2 . . . . .",
            B = "4 3 2 1: 6 . 8 6 . 4 | 5 . 7 5 . 3 | 4 . 6 4 . 2 | 3 2 1 . . .",
            C = "4 1 2 1: 6 . 8 9 8 6 | 5 . 6 5 . 3 | 4 3 2 4 3 2 | 1 . . . . .",
            D = "7 2 4 1: 9 . . 7 . . | 9 . 8 6 . 4 | 6 . . 8 . . | 5 . . 3 . .",
            E = "4 7 2 1: 8 . 10 11 . 8 | 9 . 11 9 . 7 | 9 8 6 4 . 6 | 5 . . 3 4 5",
            Form = "AB, AC, harp calm DE, two AB, fiddle DE, reed +5 AB, calm AB, two DE, AC", Lead = Pluck, LeadLevel = .9f, Second = Harp,
            Figure = "0.2323|0.3232", Plays = Pluck, FigureLevel = .3f, Bass = "0.....|0....>", Pad = 0,
            Snare = "..x..xx.x.x.", Kick = "x.....", Hat = "x..x.x", Hall = .22f,
        },
        new("RAID", 100, 4, "C4", Tune.Harmonic)
        {
            A = "1 6 4 5: 8 . . 7 8 . 9 . | 10 . . . 8 . . . | 11 . . . 8 . 10 . | 9 . . . 7 . . .",
            B = "1 4 2 5: 10 . . 11 12 . 10 . | 8 . 11 . 13 . . . | 11 . 9 . 6 . 9 . | 7 . . . 9 . . .",
            C = "4 1 5 1: 8 . . 10 13 . 11 . | 10 . . 8 5 . . . | 7 . . 8 9 . 7 . | 8 . . . . . _ _",
            D = "6 2 5 1: 10 . 8 . 13 . 12 . | 11 . . . 9 . . . | 9 . 7 . 12 . 11 . | 10 . . . 8 . . .",
            E = "4 1 6 5: 8 . . . 11 . . . | 10 . . . 12 . . . | 13 . . 12 10 . 8 . | 9 . . . 7 . . .",
            Form = "AB, AC, horn calm DE, two AB, fiddle two full DC", Lead = Choir, LeadLevel = .8f, Second = Horn,
            Figure = "0000200030002000|0000200040003000", Plays = Fiddle, FigureLevel = .2f, Bass = "0..00...|0..00..>", Pad = .12f,
            Kick = "x..x....x..x..x.", Snare = "....x.......x.oo|....x.......x.oo|....x.......x.oo|....x...o.x.xxxx", Hall = .42f,
        },
        new("TOWER", 138, 4, "A3", Tune.Dorian)
        {
            A = "1 4 4 1: 8 . 9 . 10 . 12 . | 13 12 11 . 8 . . . | 11 . 8 . 11 . 13 . | 12 11 9 . 10 . . .",
            B = "3 4 5 1: 10 . 12 . 14 . . . | 13 . 11 . 8 . . . | 9 . 12 . 14 . 12 . | 15 . . . . . _ _",
            C = "4 7 5 1: 13 . 11 . 8 . 11 . | 9 . 11 . 14 . 11 . | 9 . 12 . 7 . 9 . | 8 . . . . . _ _",
            D = "3 7 4 1: 7 . . . 10 . . . | 9 . . . 11 . . . | 13 . . . 11 . . . | 12 . . . . . _ _",
            E = "3 4 1 5#: 12 . . 10 7 . . . | 11 . . 10 8 . . . | 10 . . 9 8 . . . | 9 . . . 7 . . .",
            Form = "AB, AC, flute calm D, full E, two AB, reed +5 DE, two full AC", Lead = Organ, LeadLevel = .4f, Second = Organ,
            Figure = "0123012313241324|0123012324353421", Plays = Organ, FigureLevel = .1f, Bass = "0.0.0.0.|0.0.0.0>", Pad = 0,
            Kick = "x...x...x...x...", Hat = "..x...x...x...x.", Snare = "....o.......o...|....o.......o.oo", Hall = .36f,
        },
        new("DEFENSE", 120, 4, "F4", Tune.Major)
        {
            A = "1 4 5 1: 5 3 5 . 8 . 5 . | 6 4 6 . 8 . . . | 7 5 7 . 9 . 7 . | 8 7 6 . 5 . . .",
            B = "4 1 5 1: 6 6 8 . 6 . 4 . | 3 3 5 . 8 . 5 . | 2 2 4 . 5 . 7 . | 8 . 8 . 8 . _ _",
            C = "1 6 2# 5: 8 8 5 . 3 . 5 . | 8 8 6 . 3 . 6 . | 4 4 6 . 9 . 8 . | 7 . 7 . 5 . . .",
            D = "4 1 2 5: 8 . . . 6 . 8 . | 10 . . . 8 . . . | 9 . . 8 6 . 8 . | 7 . . . 5 . . .",
            E = "4 4b 1 5: 8 . . 9 11 . 8 . | 8 . . 6 8 . . . | 10 . . 9 8 . 5 . | 7 . . . 9 . . .",
            Form = "AC, AB, reed calm DE, two AC, low horn +5 DE, two AB", Lead = Flute, LeadLevel = .55f, Second = Reed, Bass = "0.2.|0.2>",
            Pad = 0, Kick = "x...x...", Snare = "x..ox.oox..oxoxo|x..ox.oox..oxoxo|x..ox.oox..oxoxo|x..ox.ooxxoxxxxx", Hall = .2f,
        },
        new("DEVILS_WORLD", 150, 5, "B3", Tune.Harmonic)
        {
            A = "1 6 1 5: 8 . 7 . 8 . 10 . 9 . | 8 . 6 . 3 . . . _ _ | 8 . 7 . 8 . 12 . 11 . | 9 . 7 . 5 . . . _ _",
            B = "4 2 5 1: 6 . 8 . 11 . 13 . . . | 11 . 10 . 11 . 9 . . . | 7 . 9 . 11 . 12 . 9 . | 8 . . . . . . . _ _",
            C = "6 4 5 1: 8 . 9 . 10 . 8 . 6 . | 8 . 10 . 11 . 8 . . . | 7 . 8 . 9 . 7 . 5 . | 8 . . . . . . . _ _",
            D = "4 1 4 5: 8 . . . 11 . . . 10 . | 10 . . . . . 8 . . . | 13 . . . 11 . . . 8 . | 9 . . . . . 7 . . .",
            E = "6 2 1 5: 8 . . . 10 . 13 . . . | 11 . . . 9 . 6 . . . | 10 . . . 9 . 8 . . . | 9 . . . . . 7 . . .",
            Form = "AB, AC, reed calm D, full E, two AB, low choir +5 DE, two full AC", Lead = Glass, LeadLevel = .6f, Second = Reed,
            Figure = "0.21.30.21|0.21.40.32", Plays = Pluck, FigureLevel = .26f, Bass = "0..0..0.0.|0..0..0.0>", Pad = .2f,
            Kick = "x.....x...", Snare = "...x....x.|...x....xo", Hat = "x.xx.xx.xx", Hall = .5f,
        },
    ];
}
