using Art.Ink;
using Art.Paint;
using SkiaSharp;

namespace Art;

/// <summary>A picture that the game asks for by atlas and name.</summary>
sealed record Piece(string Atlas, string Name, Func<Sketch> Draw, float Corner = 0)
{
    /// <summary>Pixels painted for one unit.</summary>
    public float Scale { get; init; } = 2;

    /// <summary>The area of the picture to keep; null keeps all of it.</summary>
    public SKRect? Frame { get; init; }

    /// <summary>More names under which the game finds the same picture.</summary>
    public string[] Also { get; init; } = [];

    public Sprite Bake() => Sprite.Bake(Draw(), Scale, Corner, Frame);
}

/// <summary>Everything that is painted for the game.</summary>
static class Catalog
{
    public static IEnumerable<Piece> All() =>
    [
        .. Interface(), .. Home.All(), .. Fair.All(), .. Dress(), .. Pets.All(), .. Monsters(), .. Effects(), .. Spells.All(),
        .. Lands.Layers(), .. Prologue.All(), .. Title.All(), .. Figures.Standing(), .. Collections(),
    ];

    /// <summary>The hero's body parts, equipment and costumes.</summary>
    public static IEnumerable<Piece> Dress() => [.. Hero(), .. Equipment.Skins(), .. Costumes.All()];

    /// <summary>Icons, painted at a lower scale because they are seldom enlarged.</summary>
    static IEnumerable<Piece> Collections()
    {
        IEnumerable<Piece> icons =
        [
            .. Equipment.Icons(), .. Costumes.Icons(), .. Figures.Monsters(), .. Lands.Cards(), .. Loot.All(), .. Treasures.All(),
            .. Badges.All(), .. Goods.All(), .. Flags.All(), .. Followers.All(),
        ];
        return icons.Select(icon => icon with { Scale = Math.Min(icon.Scale, 1.5f) });
    }

    static IEnumerable<Piece> Interface() => Ui.All()
        .Select(p => new Piece("UI_Common", p.Name, () => p.Picture, p.Corner))
        .Concat(Icons.All.Select(icon => new Piece("UI_Common", icon.Name, icon.Draw)));

    static IEnumerable<Piece> Hero() => Paint.Hero.Parts().Select(p => new Piece("Hero", p.Name, () => p.Picture));

    static IEnumerable<Piece> Monsters() => Paint.Monsters.Variants.SelectMany(v =>
        Paint.Monsters.Families[v.Family](v.Look)
            .Select(p => new Piece("Monster", $"{v.Name}.{p.Slot}", () => p.Picture) { Scale = 1.5f }));

    static IEnumerable<Piece> Effects() => Paint.Effects.Colours.SelectMany(colour =>
        Paint.Effects.All(colour.Hue).Select(p => new Piece("Effect", $"{p.Name}_{colour.Name}", () => p.Picture)));
}
