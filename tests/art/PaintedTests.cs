using Engine.Assets;
using Engine.Rigs;
using Engine.Text;

namespace Tests.Art;

/// <summary>The font and the pictures that the build generates have everything that the game looks up.</summary>
public sealed class PaintedTests
{
    static readonly string Assets = Path.Combine(SourceTree.Root, "artifacts", "assets");

    [Fact]
    public void The_typeface_has_every_letter_of_western_and_central_Europe()
    {
        var face = new Typeface("sardove", Path.Combine(Assets, "fonts", "sardove.ttf"));
        const char SoftHyphen = '\u00ad';
        var letters = Enumerable.Range(' ', '~' - ' ' + 1).Concat(Enumerable.Range(0xA0, 0x180 - 0xA0)).Except([SoftHyphen])
            .Concat("–—‘’“”„…•€₩←→↑↓∞★™".Select(c => (int)c));

        Assert.Equal("", string.Concat(letters.Where(letter => !face.Has(letter)).Select(char.ConvertFromUtf32)));
        Assert.InRange(face.Width('W') / face.Width('i'), 3, 8);
    }

    [Fact]
    public void Every_monster_and_the_hero_find_pictures_for_their_slots()
    {
        var pictures = Pictures.Read(Path.Combine(Assets, "pictures"));
        var hero = Rig.Read(Path.Combine(SourceTree.Root, "content", "rigs", "hero.rig"));

        string[] dressed = [.. hero.Slots.Where(slot => slot.Folder is "BODY" && slot.Piece != "cape").Select(slot => slot.SpriteOf("BODY/base"))];
        string[] held = [.. pictures.In("UI_Equipment").Select(icon => icon.Name)
            .Where(name => name.Contains('_') && !name.StartsWith("hair", StringComparison.Ordinal))
            .Select(name => name.Split('_')[0] switch { "Sword" => $"RIGHTHAND/{name}", "Armor" => $"BODY/{name}.torso", _ => $"LEFTHAND/{name}" })];
        var heroes = File.ReadLines(Path.Combine(SourceTree.Root, "content", "rigs", "heroes.txt")).Where(line => !line.StartsWith('#'))
            .SelectMany(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries).Skip(1))
            .Select(skin => skin.StartsWith("BODY", StringComparison.Ordinal) ? skin + ".torso" : skin);
        Assert.DoesNotContain(dressed.Concat(held).Concat(heroes), name => pictures.Find("Hero", name) == null);

        string[] figures = [.. pictures.In("Monster").Concat(pictures.In("Pet")).Select(sprite => sprite.Name.Split('.', 2)[0])];
        var creatures = Content.Tables.Cells("creature", "icon_img").Select(cell => cell.Value)
            .Where(name => !name.StartsWith("hero_", StringComparison.Ordinal));
        var pets = Content.Tables.Cells("pet", "prefab").Select(cell => cell.Value["Pet/".Length..]);
        Assert.Empty(creatures.Concat(pets).Except(figures));

        foreach (var monster in pictures.In("Monster").GroupBy(sprite => sprite.Name.Split('.', 2)[0]))
        {
            var rig = Rig.Read(Path.Combine(SourceTree.Root, "content", "rigs", monster.Key.Split('_')[0] + ".rig"));
            Assert.Empty(monster.Select(sprite => sprite.Name).Except(rig.Slots.Select(slot => slot.SpriteOf(monster.Key))));
        }
    }
}
