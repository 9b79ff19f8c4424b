using System.Globalization;
using Engine.Drawing;

namespace Engine.Text;

/// <summary>A part of a text in one size and colour.</summary>
readonly record struct Stretch(string Text, float Size, Color? Color);

/// <summary>
/// Parses the tags in texts: <c>&lt;color=#ffcc00&gt;…&lt;/color&gt;</c> and
/// <c>&lt;size=23&gt;…&lt;/size&gt;</c>, which may be nested. Anything else in angle brackets is ordinary text.
/// </summary>
public static class Markup
{
    // A zero-width space. After a '<' it keeps the text from being read as a tag.
    const char Guard = '\u200b';

    /// <summary>Escapes text typed by players for use in a text with tags, so that it is shown as typed.</summary>
    public static string Escape(string words) => words.Replace("<", $"<{Guard}", StringComparison.Ordinal);

    internal static void Read(string text, float size, bool plain, List<Stretch> stretches)
    {
        if (plain || !text.Contains('<', StringComparison.Ordinal))
        {
            stretches.Add(new(text, size, null));
            return;
        }

        var colors = new Stack<Color?>([null]);
        var sizes = new Stack<float>([size]);
        var start = 0;
        for (var at = text.IndexOf('<', StringComparison.Ordinal); at >= 0; at = text.IndexOf('<', at + 1))
        {
            var end = text.IndexOf('>', at);
            if (end < 0)
                break;

            var (color, letters) = (colors.Peek(), sizes.Peek());
            if (!Take(text.AsSpan(at + 1, end - at - 1), colors, sizes))
                continue;

            Add(text[start..at], letters, color, stretches);
            start = end + 1;
            at = end;
        }

        Add(text[start..], sizes.Peek(), colors.Peek(), stretches);
    }

    static void Add(string text, float size, Color? color, List<Stretch> stretches)
    {
        if (text != "")
            stretches.Add(new(text.Replace($"{Guard}", "", StringComparison.Ordinal), size, color));
    }

    static bool Take(ReadOnlySpan<char> tag, Stack<Color?> colors, Stack<float> sizes)
    {
        if (tag.StartsWith("color=") && Color.TryParse(tag[6..].Trim('"'), out var color))
            colors.Push(color);
        else if (tag.StartsWith("size=") && float.TryParse(tag[5..], CultureInfo.InvariantCulture, out var size))
            sizes.Push(size);
        else if (tag is "/color" && colors.Count > 1)
            colors.Pop();
        else if (tag is "/size" && sizes.Count > 1)
            sizes.Pop();
        else
            return false;
        return true;
    }
}
