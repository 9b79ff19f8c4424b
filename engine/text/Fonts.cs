using System.Text;

namespace Engine.Text;

/// <summary>
/// The faces that letters are taken from: the game's own first, then those of the system in the order that suits the language,
/// because the same character looks different in Korean, Japanese and Chinese.
/// </summary>
public sealed class Fonts
{
    readonly Dictionary<int, Typeface?> owners = [];
    List<Typeface> faces = [];

    public IReadOnlyList<Typeface> Faces => faces;

    /// <summary>Rises whenever texts have to be measured again.</summary>
    public int Version { get; private set; }

    public void Use(IEnumerable<Typeface> ordered)
    {
        faces = [.. ordered];
        owners.Clear();
        Version++;
    }

    public Typeface? Owner(Rune character)
    {
        if (!owners.TryGetValue(character.Value, out var owner))
            owners[character.Value] = owner = faces.Find(face => face.Has(character.Value));
        return owner;
    }

    /// <summary>For a line of height 1. Without a face that has it, about as wide as it would be.</summary>
    public float Width(Rune character) =>
        Owner(character)?.Width(character.Value) ?? (character.Value >= 0x1100 ? 0.8f : 0.45f);

    public float Ascent => faces.Count > 0 ? faces[0].Ascent : 0.8f;
}
