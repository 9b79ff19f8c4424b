using Art.Ink;
using Art.Paint;

namespace Art;

/// <summary>A picture that the game asks for by atlas and name.</summary>
sealed record Piece(string Atlas, string Name, Func<Sketch> Draw, float Corner = 0);

/// <summary>Everything that is painted for the game.</summary>
static class Catalog
{
    public static IEnumerable<Piece> All() => [.. Interface(), .. Hero(), .. Monsters(), .. Effects()];

    static IEnumerable<Piece> Interface() => Ui.All().Select(p => new Piece("UI_Common", p.Name, () => p.Picture, p.Corner))
        .Concat(Icons.All.Select(icon => new Piece("UI_Common", icon.Name, icon.Draw)));

    static IEnumerable<Piece> Hero() => Paint.Hero.Parts().Select(p => new Piece("Hero", p.Name, () => p.Picture));

    static IEnumerable<Piece> Monsters() => Paint.Monsters.Variants.SelectMany(v =>
        Paint.Monsters.Families[v.Family](v.Look).Select(p => new Piece("Monster", $"{v.Name}.{p.Slot}", () => p.Picture)));

    static IEnumerable<Piece> Effects() => Paint.Effects.Colours.SelectMany(colour =>
        Paint.Effects.All(colour.Hue).Select(p => new Piece("Effect", $"{p.Name}_{colour.Name}", () => p.Picture)));
}
