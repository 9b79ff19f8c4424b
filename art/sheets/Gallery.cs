using Art.Ink;
using Art.Type;
using SkiaSharp;

namespace Art.Sheets;

/// <summary>Contact sheets of everything that is painted, to check by eye.</summary>
static class Gallery
{
    static readonly Hue Grass = "#b9d9a5", Sand = "#e9dcc3";

    static readonly string[] Wanderer = ["HEAD/headA1", "HAIR/hairA_a1", "BODY/base", "RIGHTHAND/Sword_OneHand_Common1"];

    static readonly Dictionary<string, Action<string>> Sheets = new()
    {
        ["interface"] = name => Sheet.Grid(name, 12, 130,
            Catalog.All().Where(p => p.Atlas == "UI_Common" && !p.Name.StartsWith("icon_", StringComparison.Ordinal)), "#8fb092"),
        ["icons"] = name => Sheet.Grid(name, 12, 130,
            Catalog.All().Where(p => p.Name.StartsWith("icon_", StringComparison.Ordinal)), Sand),
        ["effects"] = name => Sheet.Grid(name, 9, 170, Catalog.All().Where(p => p.Atlas is "Effect" or "UI_Effect"), "#4a4a62"),
        ["loot"] = name => Sheet.Grid(name, 16, 100,
            Catalog.All().Where(p => p.Atlas is "UI_Equipment" or "UI_Frame" or "UI_CommonIcon" or "UI_Item"), Sand),
        ["skills"] = name => Sheet.Grid(name, 12, 130, Catalog.All().Where(p => p.Atlas == "UI_SkillIcon"), Sand),
        ["badges"] = name => Sheet.Grid(name, 14, 110,
            Catalog.All().Where(p => p.Atlas is "UI_Medal" or "UI_LeagueIcon" or "UI_GuildMark" or "UI_Tattoo"), Sand),
        ["treasures"] = name => Sheet.Grid(name, 13, 120,
            Catalog.All().Where(p => p.Atlas is "UI_Item" or "UI_Ring" or "UI_Artifact" or "UI_Potion" or "UI_Pet" or "UI_DimensionSword"), Sand),
        ["goods"] = name => Sheet.Grid(name, 12, 120,
            Catalog.All().Where(p => p.Atlas is "UI_CommonIcon" or "UI_TreasurePlate" or "UI_Dungeon"), Sand),
        ["flags"] = name => Sheet.Grid(name, 10, 110, Catalog.All().Where(p => p.Atlas == "UI_NationFlag"), Sand),
        ["prologue"] = name => Sheet.Grid(name, 2, 760, Catalog.All().Where(p => p.Atlas is "Prologue_Cartoon" or "Home"), Sand),
        ["title"] = name => Sheet.Grid(name, 2, 1000, Catalog.All().Where(p => p.Atlas == "Title"), Sand),
        ["fair"] = name => Sheet.Grid(name, 3, 420, Catalog.All().Where(p => p.Atlas == "Fair"), Sand),
        ["followers"] = name => Sheet.Grid(name, 17, 90, Catalog.All().Where(p => p.Atlas == "UI_Follower"), Sand),
        ["heroes"] = name => Sheet.Grid(name, 10, 150, Catalog.All().Where(p => p.Atlas is "UI_HeroStanding" or "UI_Costume"), Sand),
        ["bosses"] = name => Sheet.Grid(name, 12, 120, Catalog.All().Where(p => p.Atlas == "UI_Boss"), Sand),
        ["pets"] = Pets,
        ["lands"] = Lands,
        ["maps"] = name => Sheet.Grid(name, 6, 230, Catalog.All().Where(p => p.Atlas == "UI_MonsterRaceMap"), Sand),
        ["hero"] = Hero,
        ["clips"] = Clips,
        ["monsters"] = Monsters,
        ["letters"] = Letters,
        ["screen"] = Screen.Save,
    };

    public static IEnumerable<string> Names => Sheets.Keys;

    public static void Save(string[] names)
    {
        foreach (var (name, save) in Sheets.Where(sheet => names.Length == 0 || names.Contains(sheet.Key)))
            save(name);
    }

    static void Hero(string name) => Sheet.Save(name, 1960, 1500, Grass, canvas =>
    {
        var stage = new Stage();
        (string Clip, float Time, string[] Skins)[] poses =
        [
            ("Wait4", 0, Wanderer),
            ("Run4", .1f, Wanderer),
            ("Attack_OneHand1", .2f, Wanderer),
            ("Attack_OneHand1", .27f, Wanderer),
            ("Cast1", .5f, Wanderer),
            ("Wait4", .4f, ["HEAD/headA1", "HAIR/hairC_a1", "BODY/Armor_Common3", "LEFTHAND/Shield_Magic2"]),
            ("Wait3", 0, ["HEAD/headA2", "HAIR/hairD_a1", "BODY/Armor_Common3", "RIGHTHAND/Sword_TwoHand_Rare2"]),
            ("Wait4", .8f, ["HEAD/headA2", "HAIR/hairB_a1", "BODY/Armor_Rare3", "RIGHTHAND/Sword_TwoHand_Legendary3"]),
            ("Wait4", 0, ["HEAD/headA1", "HAIR/hairC_a1", "BODY/base", "LEFTHAND/Shield_Epic3"]),
            ("Attack_DualHand1", .45f,
                ["HEAD/headA1", "HAIR/hairA_a1", "BODY/Armor_Rare3", "RIGHTHAND/Sword_OneHand_Common1", "LEFTHAND/Dagger_Epic2"]),
            .. new[] { 2, 5, 8, 9, 12 }.Select(costume => (costume == 9 ? "Run4" : "Wait4", .1f, Costume(costume))),
        ];
        foreach (var (i, (clip, time, skins)) in poses.Index())
            stage.Hero(canvas, clip, time, 180 + i % 5 * 390, 460 + i / 5 * 500, 2, skins);
    });

    static string[] Costume(int id) =>
        ["HEAD/headB1", "HAIR/hairC_a1", $"BODY/costume_{id}", $"HAT/costume_{id}", $"RIGHTHAND/weapon_{id + 1000}"];

    /// <summary>Every animation clip of the hero, as a row of frames.</summary>
    static void Clips(string name)
    {
        var stage = new Stage();
        var clips = stage.Rig("hero").Clips.Values.Distinct().ToList();
        const int Moments = 10, Cell = 190;
        Sheet.Save(name, Moments * Cell + 40, clips.Count * Cell, Grass, canvas =>
        {
            foreach (var (row, clip) in clips.Index())
            {
                Sheet.Write(canvas, clip.Name, 8, row * Cell + 20, 14, Sketch.Ink);
                var skins = clip.Name.Contains("Two") || clip.Name is "Wait3" or "Run3" ? [.. Wanderer[..3], "RIGHTHAND/Sword_TwoHand_Rare2"]
                    : clip.Name.Contains("Dual") ? [.. Wanderer, "LEFTHAND/Dagger_Epic2"]
                    : Wanderer;
                for (var i = 0; i < Moments; i++)
                    stage.Hero(canvas, clip.Name, clip.Seconds * i / (clip.Loops ? Moments : Moments - 1),
                        90 + i * Cell, row * Cell + 175, .78f, skins);
            }
        });
    }

    static void Monsters(string name)
    {
        string[] clips = ["Idle", "Walk", "Attack", "Cast", "Appear", "Dead"];
        var stage = new Stage();
        Sheet.Save(name, 2700, 3300, Grass, canvas =>
        {
            foreach (var (row, family) in Paint.Monsters.Variants.GroupBy(monster => monster.Family).Index())
                foreach (var (i, monster) in family.Index())
                {
                    var clip = stage.Rig(family.Key).Clips[i < 6 ? clips[i] : "Idle"];
                    stage.Monster(canvas, monster.Name, clip.Name, clip.Seconds * .5f, 140 + i * 275, 280 + row * 295, 1.2f);
                }
        });
    }

    /// <summary>The layers of each land laid over each other, as in a battle.</summary>
    static void Lands(string name) => Sheet.Save(name, 2200, 6 * 475, "#4a4a62", canvas =>
    {
        var stage = new Stage();
        foreach (var (i, (land, _)) in Paint.Lands.All.Index())
        {
            float x = 10 + i % 2 * 1100, y = 10 + i / 2 * 475;
            Draw("far", 0, 0);
            Draw("cloud", 300, 90);
            Draw("mid", 0, 0);
            Draw("near", 0, 0);

            void Draw(string layer, float right, float down) => stage.Find("Land", $"{land}_{layer}")!.Draw(canvas, x + right, y + down);
        }
    });

    static void Pets(string name) => Sheet.Save(name, 1500, 500, Grass, canvas =>
    {
        var stage = new Stage();
        foreach (var (i, pet) in Catalog.All().Where(p => p.Atlas == "Pet").Select(p => p.Name.Split('.')[0]).Distinct().Index())
            stage.Pet(canvas, pet, i % 3 == 2 ? "Walk" : "Idle", .1f, 130 + i % 6 * 240, 220 + i / 6 * 230, 1.6f);
    });

    /// <summary>The finished font file, as Skia and the game read it.</summary>
    static void Letters(string name)
    {
        var file = Path.Combine(Path.GetTempPath(), "art-sheets", "sardove.ttf");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        FontFile.Save(file);
        using var face = SKTypeface.FromFile(file) ?? throw new InvalidDataException("The font does not open");
        var reader = new Engine.Text.Typeface("sardove", file);
        Sheet.Save(name, 1500, 820, "#f6e7c8", canvas =>
        {
            using var ink = new SKPaint { IsAntialias = true, Color = (Hue)"#4a3048" };
            var y = 0f;
            void Line(string text, float size)
            {
                using var font = new SKFont(face, size) { Edging = SKFontEdging.Antialias };
                canvas.DrawText(text, 20, y += size * 1.25f, SKTextAlign.Left, font, ink);
            }

            var all = Glyph.All.Keys.Where(c => c > ' ').ToArray();
            if (all.FirstOrDefault(c => !reader.Has(c)) is not '\0' and var lost)
                throw new InvalidDataException($"The font has lost {lost}");
            foreach (var row in all.Chunk(36))
                Line(string.Join(' ', row), 46);
            foreach (var size in new[] { 40f, 30, 24, 20, 16 })
                Line("Zwölf Boxkämpfer jagen Eva quer über Sylt. Où est l'été? ¡Mañana, señor! 1,250 +13% Lv. 47", size);
        });
    }
}
