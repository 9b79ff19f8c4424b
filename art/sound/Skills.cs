using static Art.Sound.Sounds;
using static Art.Sound.Timbre;

namespace Art.Sound;

/// <summary>A sound for each kind of skill. The hit is heard when it is visible, 0.1 to 0.2 s after the cast.</summary>
static class Skills
{
    public static readonly (string Name, Func<Tape> Play)[] All =
    [
        ("SMITE", () => new Tape(1).Note(0, 1760, .19, Glass, .7f, .5f).Hiss(.18, 6000, 500, .3, 1.1f).Note(.18, 260, .2, Bass, 2, .4f)
            .Note(.2, 1318, .3, Bell, .5f).Hall(.35f)),
        ("SPEED_UP", () => new Tape(.9).Hiss(0, 600, 6000, .4, .5f, attack: .2f).Run(.04, .05, Mallet, .6f, "E4 G4 B4 E5 G5").Hall(.25f)),
        ("ATTACK_UP", () => new Tape(1.1).Note(0, 110, .4, Bass, 1.4f, 1.5f).Run(.1, .11, Horn, .6f, "D4 A4 D5")
            .Hiss(.3, 2000, 5000, .4, .3f, attack: .15f).Hall(.3f)),
        ("HEAL", () => new Tape(1.4).Note(0, Pitch("D5"), .7, Choir, .5f).Run(0, .1, Harp, .7f, "D5 F#5 A5 D6 F#6").Hall(.45f)),
        ("IGNITE", () => Crackle(new Tape(1).Hiss(0, 300, 1800, .2, 1, attack: .08f).Hiss(.15, 1400, 300, .6, .8f), .2, .6, 14).Hall(.2f)),
        ("ATTACK_DOWN", () => new Tape(1).Run(0, .12, Reed, .7f, "A4 F4 D4").Note(.3, 180, .4, Bass, .9f, .5f).Hall(.3f)),
        ("DIVINE_ARROW", () => new Tape(.9).Note(0, 240, .06, Pluck, 1.4f).Hiss(.03, 2500, 7000, .22, .8f, attack: .02f)
            .Note(.24, 1568, .3, Bell, .8f).Hiss(.24, 5000, 900, .14, .9f).Hall(.3f)),
        ("DISTORTION", () => new Tape(1.2).Note(0, 196, .4, Fiddle, .7f, 1.7f).Note(.35, 330, .5, Fiddle, .7f, .5f)
            .Note(.1, 98, .8, Bass, .8f, 1.2f).Hall(.4f)),
        ("GLACIER", () => Chips(new Tape(1.4).Hiss(0, 1500, 4500, .24, .6f, attack: .12f).Note(.14, 988, .4, Glass, .6f)
            .Note(.19, 1319, .5, Glass, .5f), .2, .45, 9).Hiss(.16, 900, 300, .3, .8f).Hall(.45f)),
        ("DAMAGE_BOUNCE", () => new Tape(.9).Note(0, 300, .16, Mallet, 1, 1.8f).Note(.14, 420, .14, Mallet, .9f, 1.8f)
            .Note(.26, 590, .2, Mallet, .8f, 1.8f).Note(.26, 1180, .3, Bell, .4f).Hall(.25f)),
        ("GREATSWORD", () => new Tape(1.2).Hiss(0, 700, 3600, .2, .9f, attack: .12f).Hiss(.18, 5000, 250, .4, 1.6f)
            .Note(.18, 130, .35, Bass, 3, .35f).Note(.19, 523, .5, Bell, .7f).Note(.19, 787, .4, Bell, .5f).Hall(.35f)),
        ("POISON_BOMB", () => Bubbles(new Tape(1.3).Hiss(.14, 900, 200, .25, 1.2f).Note(.14, 150, .15, Bass, 1.6f, .5f), .04, .9, 15)
            .Hall(.2f)),
        ("BUFF_CANCEL", () => new Tape(.9).Hiss(0, 3000, 300, .5, .9f, attack: .03f).Note(0, 880, .4, Glass, .6f, .5f).Hall(.3f)),
        ("TREATMENT", () => new Tape(1.4).Run(0, .16, Flute, .6f, "G4 B4 D5").Note(0, Pitch("G4"), .8, Choir, .4f)
            .Note(.5, Pitch("G6"), .3, Bell, .3f).Hall(.45f)),
        ("PURIFICATION", () => Chips(new Tape(1.4).Note(0, Pitch("A4"), .7, Choir, .5f).Note(0, Pitch("E5"), .7, Choir, .5f), 0, .7, 10)
            .Hiss(0, 5000, 9000, .8, .18f, attack: .3f).Hall(.5f)),
        ("GROUND_SHOCKWAVE", () => new Tape(1.3).Hiss(0, 150, 600, .16, .6f, attack: .12f).Note(.14, 95, .5, Bass, 3, .4f)
            .Hiss(.14, 900, 120, .7, 1.8f).Note(.26, 70, .4, Bass, 2, .5f).Hiss(.16, 2200, 500, .4, 1).Hall(.25f)),
        ("FLAME", () => Crackle(new Tape(1.3).Hiss(0, 240, 1500, .45, 1.5f, attack: .2f).Hiss(.4, 1500, 260, .7, 1.3f), .2, .8, 18)
            .Note(.3, 85, .5, Bass, 1, .7f).Hall(.2f)),
        ("ELETRIC_SHOCK", () => Sparks(new Tape(.9), .08, .45, 14).Hiss(.08, 4000, 1800, .3, .7f).Hall(.2f)),
        ("ICE_DRAGON", () => Chips(new Tape(1.7).Note(0, 165, .7, Fiddle, 1, .6f).Note(0, 247, .7, Fiddle, .7f, .62f)
            .Hiss(.1, 1200, 6000, .9, .9f, attack: .4f), .6, .5, 10).Hall(.5f)),
        ("REFLECT", () => new Tape(1.5).Note(0, 880, .3, Glass, .8f).Note(.08, 1175, .3, Glass, .7f).Note(.16, 1760, .4, Glass, .5f)
            .Hiss(0, 3000, 8000, .2, .3f).Hall(.4f)),
        ("FIRE_SWORD", () => Crackle(new Tape(1.1).Hiss(0, 700, 2400, .16, 1, attack: .08f).Hiss(.14, 2400, 300, .5, 1.3f)
            .Note(.15, 987, .3, Bell, .6f), .2, .5, 10).Hall(.25f)),
        ("SHOCK", () => Sparks(new Tape(.8).Note(.1, 120, .2, Bass, 1.8f, .5f), .08, .25, 8).Note(.11, 740, .25, Mallet, .7f, .7f).Hall(.25f)),
        ("GIANTS_STRIKE", () => new Tape(1.4).Hiss(0, 200, 900, .2, .7f, attack: .16f).Note(.18, 80, .6, Bass, 3.4f, .4f)
            .Hiss(.18, 2600, 100, .7, 2f).Note(.19, 160, .25, Bass, 2, .4f).Hall(.4f)),
        ("BLOOD_MAGIC_CAST", () => new Tape(1.4).Note(0, 220, .8, Choir, 1, 1.06f).Note(0, 311, .8, Choir, .8f, 1.06f)
            .Note(.5, 98, .3, Bass, 1.4f).Note(.72, 92, .4, Bass, 1.1f).Hiss(.3, 400, 1600, .6, .3f, attack: .4f).Hall(.5f)),
    ];

    static Tape Crackle(Tape tape, double at, double length, int count) =>
        Scatter(at, length, count, (time, chance) => tape.Hiss(time, 1300 + chance * 1500, 900, .02 + chance * .02, .7f), tape);

    static Tape Chips(Tape tape, double at, double length, int count) =>
        Scatter(at, length, count, (time, chance) => tape.Note(time, 1200 + chance * 1600, .08, Bell, .26f), tape);

    static Tape Bubbles(Tape tape, double at, double length, int count) =>
        Scatter(at, length, count, (time, chance) => tape.Note(time, 220 + chance * 380, .06, Tick, 1.1f, 1.9f), tape);

    static Tape Sparks(Tape tape, double at, double length, int count) =>
        Scatter(at, length, count, (time, chance) => tape.Hiss(time, 2000 + chance * 2000, 1200, .035, 1.1f, .4f)
            .Note(time, 90 + chance * 50, .03, Fiddle, 1.2f), tape);

    static Tape Scatter(double at, double length, int count, Action<double, float> play, Tape tape)
    {
        var dice = new Random(count);
        for (var i = 0; i < count; i++)
            play(at + (i + dice.NextSingle() * .7) * length / count, dice.NextSingle());
        return tape;
    }
}
