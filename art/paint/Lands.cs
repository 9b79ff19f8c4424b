using Art.Ink;

namespace Art.Paint;

/// <summary>The places where battles are fought, in the order in which they are reached.</summary>
static class Lands
{
    public static readonly (string Name, Land Land)[] All =
    [
        ("meadow", new("#6fc3ee", "#d8f0ec", "#5f8fb0", "#4f9f5a", "#8ccb5c", "#e2c08a", "#f2789a", 7,
            Range: "hills", Landmark: "lanterns")),
        ("autumn", new("#f7a86a", "#ffe3b0", "#b0705a", "#c98a3a", "#e0b45a", "#f0d79a", "#d8453e", 11,
            Landmark: "mill")),
        ("marsh", new("#8fd0c8", "#e4f4dc", "#5f9a98", "#5a9a6a", "#8fb868", "#b8a074", "#f4e48a", 13,
            Range: "hills", Growth: "reed", Landmark: "jetty")),
        ("snow", new("#8fb8e8", "#f2f6fb", "#7a9ac8", "#5f98a8", "#e6eef5", "#c0cfe0", "#7ab8f0", 5,
            Growth: "pine", Landmark: "flags", Snow: true)),
        ("canyon", new("#7fc8e8", "#ffe8c0", "#d08a4a", "#a8a04a", "#e8b468", "#f4d49a", "#e8563a", 17,
            Range: "mesas", Growth: "bush", Landmark: "dovecote")),
        ("ember", new("#7a2f3a", "#f08a4a", "#5a2a3a", "#5a3440", "#6f4448", "#a0604a", "#ffb13a", 3,
            Growth: "bare", Landmark: "chimneys")),
        ("night", new("#2c2f66", "#7a6aa8", "#3a3a70", "#2f5a70", "#46707a", "#6a6a88", "#c88aff", 23,
            Growth: "pine", Landmark: "pond", Night: true)),
        ("arena", new("#f0a878", "#ffe6c8", "#a87a80", "#b07a68", "#d8a870", "#f2d8a0", "#d8453e", 29,
            Range: "hills", Growth: "stand", Landmark: "bell")),
        ("stairs", new("#1f1f52", "#5a58a8", "#3f3f88", "#6a68b8", "#5f5fa8", "#8f8cd0", "#ffe27a", 31,
            Range: "isles", Growth: "cypress", Landmark: "steps", Night: true)),
        ("clouds", new("#6fb4f0", "#ffffff", "#a8c8ea", "#cfe2f6", "#f4f9ff", "#dfeaf8", "#f0a0b8", 37,
            Range: "clouds", Growth: "puff", Landmark: "towers")),
        ("hush", new("#8d8c98", "#c4c2ca", "#75737f", "#6d6a78", "#98969f", "#b4b1b8", "#dcd9e0", 41,
            Growth: "bare", Landmark: "ruin")),
        ("gate", new("#a8b4f0", "#fdeef4", "#9a98c8", "#5f9a88", "#a8cc98", "#f0e4e0", "#f4b93a", 43,
            Range: "hills", Growth: "cypress", Landmark: "gate")),
    ];

    /// <summary>
    /// Layers repeat after 1080 units; two more units hide the seam. What the next layer always covers is left out. The scale is sharp enough for
    /// backgrounds, and lets two layers fit side by side on a texture.
    /// </summary>
    public static IEnumerable<Piece> Layers() => All.SelectMany(static place => new Scenery(place.Land).Layers()
        .Select((layer, depth) => new Piece("Land", $"{place.Name}_{layer.Name}", () => layer.Picture)
        {
            Scale = .94f,
            Frame = new(0, 0, 1082, depth switch { 0 => 310, 1 => 345, _ => 460 }),
        })
        .Append(new("Land", $"{place.Name}_cloud", () => new Scenery(place.Land).Drifting()))
        .Append(new("Land", $"{place.Name}_sky", () => new Scenery(place.Land).Sky()) { Frame = new(0, 0, 64, 64) }));

    /// <summary>A land on a card: the part round its landmark.</summary>
    public static IEnumerable<Piece> Cards() => All.Select(place => new Piece("UI_MonsterRaceMap", $"map_{place.Name}", () =>
    {
        const float Size = .4f;
        var card = new Sketch { Outline = 0 };
        foreach (var (_, layer) in new Scenery(place.Land).Layers())
            card.Put(layer, -75 * Size, -85 * Size, Size);
        return card;
    })
    { Frame = new(0, 0, 200, 124) });
}
