using System.Text;

namespace Engine.Text;

/// <summary>
/// Finds a font for each character: one of the game's own, or a system font if they lack it. System fonts are searched
/// in an order that depends on the language, because the same character looks different in Korean, Japanese and Chinese.
/// </summary>
public sealed class Fonts(IEnumerable<Typeface> own, Func<string, IEnumerable<Typeface>> system)
{
    readonly Dictionary<int, Typeface?> owners = [];
    readonly List<Typeface> ownFaces = [.. own];
    readonly List<Typeface> faces = [.. own];
    string language = "en";
    IEnumerator<Typeface>? further;

    public Fonts() : this([], static _ => []) { }

    /// <summary>Increases whenever texts have to be measured again.</summary>
    public int Version { get; private set; }

    /// <summary>The language whose system fonts are searched first: "en", "ko", "ja", "zh-Hans" or "zh-Hant".</summary>
    public string Language
    {
        get => language;
        set
        {
            if (language == value)
                return;

            language = value;
            faces.Clear();
            faces.AddRange(ownFaces);
            owners.Clear();
            further = null;
            Version++;
        }
    }

    public Typeface? Owner(Rune character) =>
        owners.TryGetValue(character.Value, out var owner) ? owner : Search(character);

    Typeface? Search(Rune character)
    {
        var owner = faces.Find(face => face.Has(character.Value));
        further ??= system(language).GetEnumerator();
        while (owner == null && further.MoveNext())
        {
            faces.Add(further.Current);
            if (further.Current.Has(character.Value))
                owner = further.Current;
        }

        return owners[character.Value] = owner;
    }

    /// <summary>The width of a character for a line height of 1; an estimate if no font has it.</summary>
    public float Width(Rune character) =>
        Owner(character)?.Width(character.Value) ?? (character.Value >= 0x1100 ? 0.8f : 0.45f);

    public float Ascent => faces.Count > 0 ? faces[0].Ascent : 0.8f;
}
