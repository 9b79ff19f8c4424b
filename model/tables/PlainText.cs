using System.Globalization;
using System.Text;

namespace GameStruct;

/// <summary>Cleans texts that players write for other players.</summary>
public static class PlainText
{
    /// <summary>Characters that count as letters, signs or accents, but are invisible.</summary>
    const string Blanks = "\u034F\u115F\u1160\u17B4\u17B5\u2800\u3164\uFFA0";

    /// <summary>
    /// Puts a text on one line and removes what can't be seen: control characters, direction marks, unpaired surrogates, blank letters, and
    /// accents without a letter before them.
    /// </summary>
    public static string Of(string? text)
    {
        var plain = new StringBuilder();
        foreach (var letter in (text ?? "").EnumerateRunes())
        {
            var begins = plain.Length == 0 || char.IsWhiteSpace(plain[^1]);
            if (letter.Value is '\n' or '\t')
                plain.Append(' ');
            else if (letter != Rune.ReplacementChar && !IsHidden(letter) && !(IsAccent(letter) && begins))
                plain.Append(letter);
        }

        return plain.ToString().Trim();
    }

    static bool IsHidden(Rune letter) => (letter.IsBmp && Blanks.Contains((char)letter.Value)) || Rune.GetUnicodeCategory(letter) is
        UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.Surrogate or UnicodeCategory.PrivateUse or
        UnicodeCategory.OtherNotAssigned or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;

    static bool IsAccent(Rune letter) => Rune.GetUnicodeCategory(letter) is
        UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark;
}
