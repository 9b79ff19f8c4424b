using System.Globalization;
using System.Numerics;

namespace Engine.Drawing;

/// <summary>Straight (not premultiplied) red, green, blue and alpha, 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Red = new(1, 0, 0);
    public static readonly Color Green = new(0, 1, 0);
    public static readonly Color Clear = new(1, 1, 1, 0);

    public Color Fade(float alpha) => this with { A = A * alpha };

    public static Color operator *(Color one, Color other) =>
        new(one.R * other.R, one.G * other.G, one.B * other.B, one.A * other.A);

    public static Color Mix(Color from, Color to, float share) =>
        FromVector(Vector4.Lerp(from.ToVector(), to.ToVector(), share));

    /// <summary>Parses "#rrggbb", "#rrggbbaa" or one of a few colour names; false for anything else.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = text switch
        {
            "white" => White,
            "black" => Black,
            "yellow" => new(1, 0.92f, 0.016f),
            "red" => Red,
            "green" => Green,
            "blue" => new(0, 0, 1),
            "clear" => Clear,
            _ => default,
        };
        if (color != default)
            return true;
        if (text.Length is not (7 or 9) || text[0] != '#' ||
            !uint.TryParse(text[1..], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var bits))
            return false;

        if (text.Length == 7)
            bits = (bits << 8) | 0xff;
        color = new((bits >> 24) / 255f, ((bits >> 16) & 0xff) / 255f, ((bits >> 8) & 0xff) / 255f, (bits & 0xff) / 255f);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour such as #ffcc00");

    Vector4 ToVector() => new(R, G, B, A);

    static Color FromVector(Vector4 v) => new(v.X, v.Y, v.Z, v.W);
}
