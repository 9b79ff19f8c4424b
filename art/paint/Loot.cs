using Art.Ink;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>Frames, stars and currencies, under the names by which the game looks them up.</summary>
static class Loot
{
    static readonly string[] Frames = ["black", "green", "blue", "orange", "purple", "yellow"],
        Cells = ["Gray", "Green", "Blue", "Orange", "Purple", "Yellow"];

    static readonly (string Name, Hue Hue)[] Stars =
    [
        ("Silver", "#b9bfe0"), ("Green", "#4fc96a"), ("Blue", "#3fb4f2"), ("Bronze", "#e0804a"), ("Purple", "#a85cf0"), ("Gold", "#f7c92e"),
    ];

    public static IEnumerable<Piece> All()
    {
        for (var i = 0; i < Frames.Length; i++)
        {
            var grade = i;
            yield return new("UI_Frame", $"frame_itemframe_00_n_{Frames[i]}", () => Gear.Tile(grade));
            yield return new("UI_Frame", $"ItemFrame03_{Cells[i]}", () => Gear.Tile(grade));
        }

        foreach (var (name, hue) in Stars)
            yield return new("UI_CommonIcon", $"ItemIcon_Star_{name}", () => new Sketch { Outline = 3 }
                .Fill(Star(5, 44, 23, 8).Move(0, 4), Finish.Metal(hue) with { Mirror = false, Gloss = .8f }));

        yield return new("UI_Item", "icon_gold_2", Gear.Coin);
        yield return new("UI_Item", "icon_diamond", () => Gear.Gem("#4fb8ff"));
        yield return new("UI_Item", "icon_exp", () => Token("#5fb54a", "EXP", 24));
        yield return new("UI_Item", "icon_vip", () => Token("#8f55e0", "VIP", 26));
    }

    static Sketch Token(Hue hue, string text, float size)
    {
        var letters = Letters.Write(text, size, .47f).Move(0, size / 2);
        return new Sketch()
            .Fill(Block(6, "0,-44 38,-22 38,22 0,44 -38,22 -38,-22"), Finish.Metal("#f4b93a"))
            .Fill(Block(5, "0,-34 29,-17 29,17 0,34 -29,17 -29,-17"), Finish.Gel(hue) with { Inner = .3f, Gloss = .5f })
            .Flat(letters.Stroke(6), Sketch.Ink).Flat(letters, "#fffaf0");
    }
}
