using System.Globalization;
using System.Text;

namespace GameStruct;

/// <summary>What players write for others to read.</summary>
public static class PlainText
{
    /// <summary>On one line, and without what can't be seen: controls of any kind, marks that turn the direction, halves of letters.</summary>
    public static string Of(string? text)
    {
        var plain = new StringBuilder();
        foreach (var letter in (text ?? "").EnumerateRunes())
        {
            if (letter.Value is '\n' or '\t')
                plain.Append(' ');
            else if (letter != Rune.ReplacementChar && !IsHidden(Rune.GetUnicodeCategory(letter)))
                plain.Append(letter);
        }

        return plain.ToString().Trim();
    }

    static bool IsHidden(UnicodeCategory category) => category is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.Surrogate
        or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;
}
