using Art.Type;
using SkiaSharp;

namespace Art.Ink;

/// <summary>Text in the game's typeface, as shapes for pictures.</summary>
static class Letters
{
    const float Capital = 85;

    /// <summary>A line of text as one shape that starts at 0,0; <paramref name="size"/> is the height of a capital.</summary>
    public static SKPath Write(string text, float size, float align = 0)
    {
        using var line = new SKPathBuilder();
        var x = 0f;
        foreach (var character in text)
        {
            var glyph = Glyph.All[character];
            foreach (var part in glyph.Parts)
                line.AddPath(part.Size(1, -1), x, 0, SKPathAddMode.Append);
            x += glyph.Width;
        }
        return line.Detach().Move(-x * align, 0).Size(size / Capital);
    }
}
