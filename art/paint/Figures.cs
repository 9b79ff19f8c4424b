using System.Collections.Concurrent;
using Art.Ink;
using Engine.Rigs;
using SkiaSharp;

namespace Art.Paint;

/// <summary>Figures that stand in one picture, put together on the same bones as in the game.</summary>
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

    /// <summary>Monsters as they lie in a cell.</summary>
    public static IEnumerable<Piece> Monsters() => Paint.Monsters.Variants.Select(monster => new Piece("UI_Boss", monster.Name, () =>
    {
        var parts = Paint.Monsters.Families[monster.Family](monster.Look).ToDictionary(part => part.Slot, part => part.Picture);
        var figure = Stand(monster.Family, "Idle", slot => parts.GetValueOrDefault(slot.Piece));
        return Gear.Held(monster.Family == "skeleton" ? new Sketch().Put(figure, SKMatrix.CreateScale(-1, 1)) : figure, 0);
    }));

    static readonly Lazy<Dictionary<string, Piece>> Wardrobe = new(() => Catalog.Dress().ToDictionary(piece => piece.Name));

    /// <summary>Who can be met, from the hero on: head, hair, clothes, what the hands hold, and a hat of their own.</summary>
    static readonly string[] Heroes =
    [
        "headA1 hairA_a1 base Sword_OneHand_Common1", "headA3 hairB_a1 costume_2 weapon_1003", "headB1 hairC_a3 costume_3 weapon_1005",
        "headA7 hairD_a4 Armor_Uncommon4 Sword_TwoHand_Common3", "headB3 hairC_a1 costume_3 weapon_1004 - wreath",
        "headA4 hairA_a2 costume_4 weapon_1005", "headB2 hairE_a4 costume_9 Dagger_Uncommon2 - goggles",
        "headA6 hairD_a2 costume_7 Sword_TwoHand_Common1 - horns", "headB7 hairC_a2 costume_11 weapon_1002 - veil",
        "headA5 hairB_a3 costume_3 weapon_1008 - cap", "headB4 hairC_a4 costume_10 Sword_OneHand_Uncommon4 - straw",
        "headA2 hairA_a2 costume_8 Dagger_Epic1", "headB6 hairE_a4 costume_6 weapon_1007 - sprout",
        "headB5 hairD_a4 costume_5 Sword_TwoHand_Magic2", "headA7 hairE_a1 costume_6 Dagger_Magic1 - cap",
        "headB3 hairC_a2 costume_6 Sword_OneHand_Rare1 Dagger_Rare1 goggles", "headA6 hairB_a2 costume_7 Sword_TwoHand_Rare2",
        "headB1 hairE_a1 costume_9 weapon_1012 - hood", "headA5 hairA_a4 costume_9 weapon_1010", "headB2 hairE_a2 costume_11 Sword_TwoHand_Rare1 - ice",
        "headA1 hairA_a3 Armor_Rare3 Sword_OneHand_Rare3 - crown", "headB7 hairC_a1 Armor_Common2 weapon_1002 Shield_Common2 kettle",
        "headA3 hairD_a2 costume_4 weapon_1011 - tophat", "headB4 hairC_a1 costume_10 Dagger_Legendary3 Dagger_Legendary1",
        "headA7 hairD_a4 costume_1 weapon_1002 - bell", "headB6 hairC_a4 costume_8 Sword_OneHand_Epic2 Dagger_Epic2",
        "headB5 hairB_a4 Armor_Magic4 Sword_TwoHand_Magic4 - helm", "headA4 hairB_a2 Armor_Epic2 Sword_OneHand_Epic3 Shield_Epic2 helm",
        "headB5 hairE_a3 costume_10 weapon_1009 - tiara", "blank hairD_a4 costume_12 Sword_TwoHand_Legendary3 - hood",
    ];

    public static IEnumerable<Piece> Standing() => Heroes.Select((hero, i) => new Piece("UI_HeroStanding", $"hero_{i + 1}", () =>
    {
        var words = hero.Split(' ');
        var left = words.ElementAtOrDefault(4);
        return Hero(i == 0 ? "dove" : words.ElementAtOrDefault(5) ?? "", "HEAD/" + words[0], "HAIR/" + words[1], "BODY/" + words[2],
            "RIGHTHAND/" + words[3], "LEFTHAND/" + left);
    }));

    /// <summary>A hero in skins, without the dove that only one has; <paramref name="hat"/> takes the place of the clothes' own.</summary>
    public static Sketch Hero(string hat, params string[] skins) => Gear.Held(Dressed(hat, skins), 0);

    /// <summary>Head and shoulders, as wide as a cell; what hangs below it is cut off.</summary>
    public static Sketch Bust(params string[] skins)
    {
        var figure = Dressed("", skins, "head", "hair", "hairback", "torso", "hat", "cape");
        var box = figure.Bounds;
        var size = 98 / Math.Max(box.Width, -74 - box.Top);
        return new Sketch().Put(figure, SKMatrix.CreateScale(size, size).PostConcat(SKMatrix.CreateTranslation(-box.MidX * size, -47 - box.Top * size)));
    }

    static Sketch Dressed(string hat, string[] skins, params string[] only) => Stand("hero", "Wait4", slot =>
    {
        if ((only.Length > 0 && !only.Contains(slot.Name)) || (hat != "dove" && slot.Folder == "HEAD" && slot.Piece != ""))
            return null;
        if (slot.Name == "hat" && hat is not ("" or "dove" or "costume"))
            return Paint.Hero.Hat(hat, skins[0] == "HEAD/blank" ? "#f4efe8" : "#c8503f");
        var skin = skins.FirstOrDefault(skin => skin.StartsWith(slot.Folder + "/", StringComparison.Ordinal));
        if (skin == "HEAD/blank")
            return Paint.Hero.Head("#f4efe8");
        return skin != null && (Wardrobe.Value.TryGetValue(slot.SpriteOf(skin), out var piece)
            || Wardrobe.Value.TryGetValue(skin.Replace("RIGHT", "LEFT"), out piece)) ? piece.Draw() : null;
    });
}
