using System.Text;

namespace Kestrune;

/// <summary>The five languages of the game, in the order in which they are offered.</summary>
static class Languages
{
    /// <summary>Sign is a sample character: a font that has it is assumed to have all characters of the language.</summary>
    static readonly (Language Language, string Code, char Sign)[] All =
    [
        (Language.ENGLISH, "en", 'e'), (Language.KOREAN, "ko", '한'), (Language.JAPANESE, "ja", 'の'),
        (Language.CHINESE_SIMPLIFIED, "zh-Hans", '这'), (Language.CHINESE_TRADITIONAL, "zh-Hant", '這'),
    ];

    public static Language At(int index) => All[index].Language;

    public static int IndexOf(Language language) => Math.Max(0, Array.FindIndex(All, row => row.Language == language));

    public static string CodeOf(Language language) => All[IndexOf(language)].Code;

    /// <summary>The system's language if it is offered and the fonts can show it, otherwise English.</summary>
    public static Language OfSystem
    {
        get
        {
            var index = Math.Max(0, Array.FindIndex(All, static row => row.Code == Game.Setup.Device.Language));
            return CanBeRead(index) ? At(index) : Language.ENGLISH;
        }
    }

    /// <summary>Whether the fonts have the characters of a language.</summary>
    public static bool CanBeRead(int index) => Game.Fonts.Owner(new Rune(All[index].Sign)) != null;
}
