using System.Globalization;
using System.Text;

namespace GameStruct;

/// <summary>What players write for others to read.</summary>
public static class PlainText
{
    /// <summary>They count as letters, signs or accents, but nothing of them is seen.</summary>
    const string Blanks = "\u034F\u115F\u1160\u17B4\u17B5\u2800\u3164\uFFA0";

    /// <summary>
    /// On one line, and without what can't be seen: controls of any kind, marks that turn the direction, halves of letters, blank letters,
    /// and accents without a letter below them.
    /// </summary>
    public static string Of(string? text)
    {
        var plain = new StringBuilder();
        foreach (var letter in (text ?? "").EnumerateRunes())
        {
            if (letter.Value is '\n' or '\t')
                plain.Append(' ');
            else if (letter != Rune.ReplacementChar && !IsHidden(letter) && !(IsAccent(letter) && (plain.Length == 0 || char.IsWhiteSpace(plain[^1]))))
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
