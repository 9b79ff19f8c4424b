using System.Globalization;
using Engine.Drawing;

namespace Engine.Assets;

/// <summary>All sprites, by atlas and name. The image files themselves are loaded by the window.</summary>
public sealed class Pictures
{
    readonly Dictionary<string, Dictionary<string, Sprite>> atlases = [];

    public IEnumerable<string> Atlases => atlases.Keys;

    /// <summary>Reads the list of sprites from index.txt; without that file there are none.</summary>
    public static Pictures Read(string folder)
    {
        var pictures = new Pictures();
        var file = Path.Combine(folder, "index.txt");
        if (!File.Exists(file))
            return pictures;

        var row = 0;
        foreach (var line in File.ReadLines(file))
        {
            row++;
            try
            {
                pictures.Add(Parse(line.Split('\t')));
            }
            catch (Exception e) when (e is FormatException or OverflowException or IndexOutOfRangeException)
            {
                Game.Log($"error: {file}({row}): expected a picture's atlas, name and seven numbers");
            }
        }

        return pictures;
    }

    public void Add(Sprite sprite)
    {
        if (!atlases.TryGetValue(sprite.Atlas, out var sprites))
            atlases[sprite.Atlas] = sprites = [];
        sprites[sprite.Name] = sprite;
    }

    public IEnumerable<Sprite> In(string atlas) => atlases.TryGetValue(atlas, out var sprites) ? sprites.Values : [];

    public Sprite? Find(string atlas, string name) =>
        atlases.TryGetValue(atlas, out var sprites) ? sprites.GetValueOrDefault(name) : null;

    /// <summary>Finds a sprite by a path such as "UI_Item/gold". The atlas "UI_Common" can be left out.</summary>
    public Sprite? Find(string path)
    {
        var slash = path.IndexOf('/');
        return slash < 0 ? Find("UI_Common", path) : Find(path[..slash], path[(slash + 1)..]);
    }

    static Sprite Parse(string[] parts)
    {
        var scale = Number(parts[7]);
        return new(parts[0], parts[1], int.Parse(parts[2], CultureInfo.InvariantCulture),
            (int)Number(parts[3]), (int)Number(parts[4]), new(-Number(parts[5]) / scale, -Number(parts[6]) / scale), scale, Number(parts[8]));
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
