using System.Numerics;
using Art.Ink;
using Engine.Rigs;
using SkiaSharp;

namespace Art.Sheets;

/// <summary>Draws figures as the game does: sprites of the catalog on the bones of a rig.</summary>
sealed class Stage
{
    readonly Dictionary<(string, string), Piece> pieces = Catalog.All().ToDictionary(piece => (piece.Atlas, piece.Name));
    readonly Dictionary<(string, string), Sprite> sprites = [];
    readonly Dictionary<string, Rig> rigs = [];
    readonly SKPaint far = new() { ColorFilter = SKColorFilter.CreateLighting(new SKColor(205, 190, 220), SKColors.Black) };

    public Rig Rig(string name) =>
        rigs.TryGetValue(name, out var rig) ? rig : rigs[name] = Engine.Rigs.Rig.Read(Path.Combine(AppContext.BaseDirectory, "rigs", name + ".rig"));

    public Sprite? Find(string atlas, string name)
    {
        if (!sprites.TryGetValue((atlas, name), out var sprite) && pieces.TryGetValue((atlas, name), out var piece))
            sprites[(atlas, name)] = sprite = piece.Bake();
        return sprite;
    }

    public void Hero(SKCanvas canvas, string clip, float time, float x, float y, float size, params string[] skins) =>
        Act(canvas, Rig("hero"), clip, time, x, y, size, slot =>
        {
            var skin = skins.FirstOrDefault(skin => skin.StartsWith(slot.Folder + "/", StringComparison.Ordinal));
            return skin == null ? null : Find("Hero", slot.SpriteOf(skin));
        });

    public void Monster(SKCanvas canvas, string name, string clip, float time, float x, float y, float size)
    {
        var family = name[..name.IndexOf('_')];
        Act(canvas, Rig(family), clip, time, x, y, family == "skeleton" ? -size : size, slot => Find("Monster", slot.SpriteOf(name)));
    }

    public void Pet(SKCanvas canvas, string name, string clip, float time, float x, float y, float size)
    {
        var rig = name == "Dove" ? "dove" : name.StartsWith("Wisp", StringComparison.Ordinal) ? "wisp" : "drake";
        Act(canvas, Rig(rig), clip, time, x, y, size, slot => Find("Pet", slot.SpriteOf(name)));
    }

    void Act(SKCanvas canvas, Rig rig, string clip, float time, float x, float y, float size, Func<Slot, Sprite?> dress)
    {
        var places = new Matrix3x2[rig.Bones.Count];
        rig.Pose(rig.Clips[clip], time, places);
        canvas.Save();
        canvas.Translate(x, y);
        using (var shade = new SKPaint { IsAntialias = true, Color = Sketch.Ink.Fade(.28f) })
            canvas.DrawOval(0, 0, 50 * Math.Abs(size), 9 * Math.Abs(size), shade);
        canvas.Scale(size, Math.Abs(size));
        foreach (var slot in rig.Slots)
        {
            if (dress(slot) is not { } sprite)
                continue;
            var at = places[slot.Bone];
            canvas.Save();
            canvas.Concat(new SKMatrix(at.M11, at.M21, at.M31, at.M12, at.M22, at.M32, 0, 0, 1));
            sprite.Draw(canvas, paint: slot.IsFar ? far : null);
            canvas.Restore();
        }
        canvas.Restore();
    }
}
