using System.Text;

namespace Engine.Text;

/// <summary>
/// The faces that letters are taken from: the game's own, and those of the system as soon as a letter is needed that the game's
/// lacks. The system's come in the order that suits the language, because the same character looks different in Korean, Japanese
/// and Chinese.
/// </summary>
public sealed class Fonts(IEnumerable<Typeface> own, Func<string, IEnumerable<Typeface>> system)
{
    readonly Dictionary<int, Typeface?> owners = [];
    readonly List<Typeface> ownFaces = [.. own];
    readonly List<Typeface> faces = [.. own];
    string language = "en";
    IEnumerator<Typeface>? further;

    public Fonts() : this([], static _ => []) { }

    /// <summary>Rises whenever texts have to be measured again.</summary>
    public int Version { get; private set; }

    /// <summary>"en", "ko", "ja", "zh-Hans" or "zh-Hant" decide whose characters are taken.</summary>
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

    /// <summary>For a line of height 1. Without a face that has it, about as wide as it would be.</summary>
    public float Width(Rune character) =>
        Owner(character)?.Width(character.Value) ?? (character.Value >= 0x1100 ? 0.8f : 0.45f);

    public float Ascent => faces.Count > 0 ? faces[0].Ascent : 0.8f;
}
