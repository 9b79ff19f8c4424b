using System.Collections.Concurrent;
using Art.Ink;
using Engine.Rigs;
using SkiaSharp;

namespace Art.Paint;

/// <summary>Whole figures as single pictures, assembled on the same rigs as in the game.</summary>
static class Figures
{
    static readonly ConcurrentDictionary<string, Rig> Rigs = new();

    public static Sketch Stand(string rig, string clip, Func<Slot, Sketch?> dress)
    {
        var bones = Rigs.GetOrAdd(rig, static name => Rig.Read(Path.Combine(AppContext.BaseDirectory, "rigs", name + ".rig")));
        var places = new System.Numerics.Matrix3x2[bones.Bones.Count];
        bones.Pose(bones.Clips[clip], 0, places);
        var figure = new Sketch();
        foreach (var slot in bones.Slots)
        {
            if (dress(slot) is not { } part)
                continue;
            var at = places[slot.Bone];
            figure.Put(part, new SKMatrix(at.M11, at.M21, at.M31, at.M12, at.M22, at.M32, 0, 0, 1));
        }
        return figure;
    }

    /// <summary>Icons of all monsters. The imp bosses are also in the atlas of the devil's world.</summary>
    public static IEnumerable<Piece> Monsters() =>
    [
        .. Paint.Monsters.Variants.Select(monster => Icon("UI_Boss", monster)),
        .. Paint.Monsters.Variants.Where(monster => monster.Name.StartsWith("imp_boss", StringComparison.Ordinal))
            .Select(monster => Icon("UI_DevilsWorld", monster)),
    ];

    static Piece Icon(string atlas, (string Name, string Family, Look Look) monster) => new(atlas, monster.Name, () =>
    {
        var parts = Paint.Monsters.Families[monster.Family](monster.Look).ToDictionary(part => part.Slot, part => part.Picture);
        var figure = Stand(monster.Family, "Idle", slot => parts.GetValueOrDefault(slot.Piece));
        return Gear.Held(monster.Family == "skeleton" ? new Sketch().Put(figure, SKMatrix.CreateScale(-1, 1)) : figure, 0);
    });

    static readonly Lazy<Dictionary<string, Piece>> Wardrobe = new(() => Catalog.Dress().ToDictionary(piece => piece.Name));

    /// <summary>The heroes, standing, in the skins of <c>heroes.txt</c>. Only the first one has the dove.</summary>
    public static IEnumerable<Piece> Standing() => File.ReadLines(Path.Combine(AppContext.BaseDirectory, "rigs", "heroes.txt"))
        .Where(line => !line.StartsWith('#')).Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        .Select(words => new Piece("UI_HeroStanding", words[0], () => Gear.Held(Dressed(words[0] == "hero_1", words[1..]), 0)));

    /// <summary>Head and shoulders, scaled to the width of an icon, whose frame cuts off the rest.</summary>
    public static Sketch Bust(params string[] skins)
    {
        var figure = Dressed(false, skins, "head", "hair", "hairback", "torso", "hat", "cape");
        var box = figure.Bounds;
        var size = 98 / Math.Max(box.Width, -74 - box.Top);
        return new Sketch().Put(figure, -box.MidX * size, -47 - box.Top * size, size);
    }

    public static Sketch Dressed(bool dove, string[] skins, params string[] only) => Dressed("Wait4", dove, skins, only);

    public static Sketch Dressed(string clip, bool dove, string[] skins, params string[] only) => Stand("hero", clip, slot =>
    {
        if ((only.Length > 0 && !only.Contains(slot.Name)) || (!dove && slot.Folder == "HEAD" && slot.Piece != ""))
            return null;
        var skin = skins.FirstOrDefault(skin => skin.StartsWith(slot.Folder + "/", StringComparison.Ordinal));
        return skin != null && Wardrobe.Value.TryGetValue(slot.SpriteOf(skin), out var piece) ? piece.Draw() : null;
    });
}
