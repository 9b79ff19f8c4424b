using Art.Ink;
using Art.Paint;
using Art.Sound;
using Art.Type;

namespace Art;

/// <summary>Makes the game's asset folder.</summary>
static class Bakery
{
    public static void Paint(string folder)
    {
        Parallel.Invoke(() => Pictures(Path.Combine(folder, "pictures")), () => Fonts(Path.Combine(folder, "fonts")),
            () => Music(Path.Combine(folder, "sounds")));
    }

    static void Pictures(string folder)
    {
        var pieces = Catalog.All().ToArray();
        var sprites = new Sprite[pieces.Length];
        Parallel.For(0, pieces.Length, i => sprites[i] = pieces[i].Bake());

        var album = new Album();
        foreach (var (piece, sprite) in pieces.Zip(sprites))
            album.Add(piece.Atlas, [piece.Name, .. piece.Also], sprite);
        album.Save(folder);
        File.WriteAllBytes(Path.Combine(folder, "icon.png"), IconFile.Paint(Mark.Icon(), 128));
        IconFile.Save(Mark.Icon(), Path.Combine(folder, "icon.ico"));
        Console.WriteLine(album);
    }

    static void Fonts(string folder)
    {
        Directory.CreateDirectory(folder);
        FontFile.Save(Path.Combine(folder, "sardove.ttf"));
    }

    static void Music(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var old in Directory.GetFiles(folder, "*.wav"))
            File.Delete(old);
        Parallel.ForEach(Sounds.All, sound => sound.Play().Save(Path.Combine(folder, sound.Name + ".wav"), sound.Level));
    }
}
