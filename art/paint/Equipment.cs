using Art.Ink;

namespace Art.Paint;

/// <summary>What a hero holds: one line gives both the sprite in the hand and the icon of the same name.</summary>
static class Equipment
{
    const string Right = "RIGHTHAND", Left = "LEFTHAND";

    static readonly (string Name, string Hand, Func<Kit, Sketch> Draw, float Lean, Kit Kit)[] Held =
    [
        ("Sword_OneHand_Common1", Right, Gear.Sword, 45, Gear.Iron),
        ("axe", Right, Gear.Axe, 30, Gear.Iron),
        ("hammer", Right, Gear.Hammer, 38, Gear.Iron),
        ("dagger", Left, Gear.Dagger, 45, Gear.Iron),
        ("bow", Left, Gear.Bow, 35, Gear.Iron),
        ("staff", Left, Gear.Staff, 40, Gear.Iron),
        ("shield", Left, Gear.Shield, 0, Gear.Iron),
    ];

    public static IEnumerable<Piece> All() => Held.SelectMany(item => new Piece[]
    {
        new("Hero", $"{item.Hand}/{item.Name}", () => item.Draw(item.Kit)),
        new("UI_Equipment", item.Name, () => Gear.Held(item.Draw(item.Kit), item.Lean)),
    }).Concat(Hero.Icons().Select(icon => new Piece("UI_Equipment", icon.Name, icon.Draw)));
}
