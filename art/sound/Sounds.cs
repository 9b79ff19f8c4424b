using static Art.Sound.Timbre;

namespace Art.Sound;

/// <summary>All sounds, by the names that the data tables use.</summary>
static class Sounds
{
    /// <summary>Loudness by kind of sound: the more often it is heard, the softer it is.</summary>
    const float Music = .078f, Rare = .12f, Turn = .085f, Blow = .08f, Shout = .05f, Swish = .04f;

    /// <summary>"A#4" in hertz.</summary>
    public static float Pitch(string note)
    {
        var step = "C D EF G A B".IndexOf(note[0]) + (note[1] == '#' ? 1 : 0);
        return 440 * MathF.Pow(2, (step - 9 + 12 * (note[^1] - '4')) / 12f);
    }

    public static IEnumerable<(string Name, float Level, Func<Tape> Play)> All =>
    [
        .. Tunes.All.Select(tune => ("SOUND_BGM_" + tune.Name, Music, (Func<Tape>)tune.Play)),
        .. Rewards.Select(sound => ("SOUND_" + sound.Name, Rare, sound.Play)),
        .. Turns.Select(sound => ("SOUND_" + sound.Name, Turn, sound.Play)),
        .. Blows.Select(sound => ("SOUND_SFX_" + sound.Name, sound.Level, sound.Play)),
        .. Skills.All.Select(sound => ("SOUND_SKILL_" + sound.Name, Turn, sound.Play)),
    ];

    /// <summary>Rewards and other rare moments.</summary>
    static readonly (string Name, Func<Tape> Play)[] Rewards =
    [
        ("SFX_INTRO", () => new Tape(3.4).Run(0, .16, Harp, .6f, "D4 A4 D5 F#5 A5 D6").Note(.9, Pitch("D4"), 1.6, Choir, .7f)
            .Note(.9, Pitch("A4"), 1.6, Choir, .6f).Note(1, Pitch("D6"), .8, Bell, .5f).Hall(.5f)),
        ("SFX_FANFARE", () => new Tape(2.2).Run(0, .075, Mallet, .8f, "D4 F#4 A4 D5 F#5 A5").Run(.5, 0, Horn, .45f, "D5 F#5 A5 D6")
            .Note(.5, Pitch("D3"), .8, Bass, .8f).Note(.5, Pitch("A4"), 1.1, Choir, .5f).Hiss(.45, 6000, 11000, .8, .1f, attack: .2f).Hall(.35f)),
        ("SFX_FANFARE_2", () => new Tape(2.8).Run(0, .11, Horn, .6f, "F4 A4 C5").Run(.4, 0, Horn, .45f, "A#4 D5 F5")
            .Run(.8, 0, Horn, .5f, "C5 F5 A5 C6").Note(.8, Pitch("F3"), .9, Bass, .9f)
            .Note(.8, Pitch("C7"), .9, Bell, .3f).Hiss(.8, 5000, 10000, .9, .14f).Hall(.4f)),
        ("SFX_SUMMON", () => new Tape(2.5).Hiss(0, 300, 5200, .8, .3f, attack: .5f).Run(.1, .09, Bell, .45f, "A3 E4 A4 C#5 E5 A5 C#6")
            .Note(.78, Pitch("A4"), .7, Choir, .9f).Note(.78, Pitch("E5"), .7, Choir, .7f).Hiss(.76, 8000, 12000, .6, .16f).Hall(.4f)),
    ];

    /// <summary>Start and end of battles and the like, in the keys of the first lands. Win and defeat begin late, to let the last hit fade.</summary>
    static readonly (string Name, Func<Tape> Play)[] Turns =
    [
        ("SFX_BATTLE_START", () => new Tape(1.8).Note(0, Pitch("D4"), .16, Horn, .8f).Note(.18, Pitch("D4"), .1, Horn, .7f)
            .Note(.3, Pitch("A4"), .7, Horn, .9f).Note(.3, Pitch("D5"), .7, Horn, .6f)
            .Note(.3, 120, .2, Bass, 2.4f, .5f).Hiss(.3, 6000, 9000, .7, .2f).Hall(.35f)),
        ("SFX_BATTLE_WIN", () => new Tape(2.8).Run(.4, .13, Horn, .7f, "A4 A4 A4").Run(.82, 0, Horn, .5f, "D5 F#5 A5")
            .Note(.82, Pitch("D3"), .6, Bass, .9f).Note(.82, Pitch("D4"), 1.2, Choir, .5f).Note(.82, Pitch("A4"), 1.2, Choir, .4f)
            .Note(1.35, Pitch("B5"), .16, Horn, .4f).Note(1.5, Pitch("D6"), .6, Horn, .4f).Hiss(1.5, 6000, 10000, .7, .12f).Hall(.35f)),
        ("SFX_BATTLE_LOSE", () => new Tape(2.8).Run(.4, .3, Reed, .7f, "A4 G#4 G4").Note(1.3, Pitch("F#4"), .9, Reed, .8f, .94f)
            .Note(1.3, Pitch("D3"), .9, Horn, .4f).Hall(.4f)),
        ("SFX_EQUIP", () => new Tape(.6).Hiss(0, 5200, 1400, .07, .9f).Note(0, 620, .05, Tick, 1.6f).Note(.06, Pitch("D6"), .16, Bell, .5f)
            .Note(.065, Pitch("A6"), .12, Bell, .25f).Hall(.2f, .5f)),
        ("EFFECT_POPUP", () => new Tape(.5).Hiss(0, 500, 3800, .16, .28f, attack: .06f).Note(.03, Pitch("G4"), .06, Mallet)
            .Note(.09, Pitch("D5"), .1, Mallet, .9f).Hall(.25f, .5f)),
        ("EFFECT_GET_ITEM", () => new Tape(.8).Run(0, .06, Mallet, .9f, "A5 D6 F#6").Run(.06, .06, Bell, .3f, "D6 F#6").Hall(.2f, .6f)),
        ("EFFECT_CRITICAL", () => new Tape(.9).Hiss(0, 5200, 300, .26, 1.5f).Note(0, 210, .18, Bass, 3, .25f).Note(0, 392, .1, Mallet, 1.4f, .7f)
            .Note(.01, 1180, .3, Bell, .8f, 1.02f).Note(.015, 1770, .25, Bell, .5f).Hiss(.05, 7000, 9000, .3, .2f).Hall(.3f, .8f)),
        ("SFX_BOY_DIE", () => Cry(250, .55, .5f, "a")),
        ("SFX_GIRL_DIE", () => Cry(390, .5, .55f, "a")),
    ];

    /// <summary>Sounds heard many times a minute: short, soft, and in several variants.</summary>
    static readonly (string Name, float Level, Func<Tape> Play)[] Blows =
    [
        ("BUTTON", Blow, () => new Tape(.2).Note(0, 900, .06, Tick, 1.6f, .6f).Note(0, 440, .03, Mallet, .9f, .8f)
            .Hiss(0, 3200, 1800, .02, .25f).Hall(.1f, .3f)),
        ("SWING_1", Swish, () => Swing(1)), ("SWING_2", Swish, () => Swing(1.16f)), ("SWING_3", Swish, () => Swing(.88f)),
        ("HIT_1", Blow, () => Hit(1, 1240)), ("HIT_2", Blow, () => Hit(1.12f, 1480)),
        ("HIT_3", Blow, () => Hit(.9f, 1110)), ("HIT_4", Blow, () => Hit(1.05f, 1660)),
        ("BOY_SHOUT_1", Shout, () => Cry(270, .17, .8f, "a")), ("BOY_SHOUT_2", Shout, () => Cry(235, .24, 1.25f, "e")),
        ("GIRL_SHOUT_1", Shout, () => Cry(410, .15, .82f, "a")), ("GIRL_SHOUT_2", Shout, () => Cry(370, .22, 1.25f, "e")),
        ("LAST_BLOW", Turn, () => new Tape(1.6).Hiss(0, 5200, 200, .24, 1.2f).Note(0, 120, .3, Bass, 3, .3f).Note(.01, Pitch("D4"), 1.1, Bell, .8f)
            .Note(.01, Pitch("A4"), .8, Bell, .35f).Hall(.35f)),
        ("FALL", Blow, () => new Tape(.5).Note(0, 110, .14, Bass, 2, .45f).Note(0, 330, .06, Mallet, .7f, .6f)
            .Hiss(0, 900, 220, .2, .9f, 1.2f).Hiss(.09, 1400, 500, .1, .25f, 1.2f).Hall(.12f, .4f)),
    ];

    static Tape Swing(float pitch) => new Tape(.3).Hiss(0, 700 * pitch, 2900 * pitch, .13, .6f, .8f, attack: .06f).Hall(.08f, .3f);

    static Tape Hit(float pitch, float ring) => new Tape(.4).Hiss(0, 4200 * pitch, 500, .07, .9f, .9f).Note(0, 190 * pitch, .09, Bass, 1.5f, .4f)
        .Note(0, 350 * pitch, .05, Mallet, 1.4f, .6f).Note(0, 760 * pitch, .04, Tick, .9f).Note(.005, ring, .1, Bell, .16f).Hall(.1f, .35f);

    /// <summary>Notes one after the other, or together when there is no time between them.</summary>
    public static Tape Run(this Tape tape, double at, double gap, Timbre timbre, float level, string notes)
    {
        foreach (var (i, note) in notes.Split(' ').Index())
            tape.Note(at + i * gap, Pitch(note), gap == 0 ? .6 : Math.Max(gap * .9, .1), timbre, level);
        return tape;
    }

    /// <summary>A hero's short cry: overtones of a voice, loudest at the formants of the vowel.</summary>
    static Tape Cry(float pitch, double length, float slide, string vowel)
    {
        float[] peaks = vowel == "a" ? [850, 1300, 2900] : [480, 2000, 2800];
        float Loud(int tone) => .1f / tone + peaks.Sum(peak => 500 / peak * MathF.Exp(-MathF.Pow((tone * pitch - peak) / 260, 2)));
        var throat = new Timbre(.012f, .07f, [.. Enumerable.Range(1, 14).Select(tone => ((float)tone, Loud(tone), .5f))])
        {
            Vibrato = .008f,
        };
        return new Tape(length + .35).Hiss(0, 1800, 1200, .08, .16f, 1.2f).Note(.01, pitch, length, throat, 1, slide)
            .Hiss(length * .7, 1500, 900, .14, .1f, 1.2f).Hall(.12f, .5f);
    }
}
