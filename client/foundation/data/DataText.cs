using System.Globalization;
using System.Text;
using System.Xml;
using Engine.Assets;

namespace Kestrune;

/// <summary>All texts of the client by alias, in the language of the settings. A missing text is shown as its alias.</summary>
public sealed class DataText : SingletonObject<DataText>
{
    static readonly (string Column, Language Language)[] Columns =
    [
        ("en", Language.ENGLISH), ("ko", Language.KOREAN), ("ct", Language.CHINESE_TRADITIONAL),
        ("cs", Language.CHINESE_SIMPLIFIED), ("jp", Language.JAPANESE),
    ];

    readonly Dictionary<string, Dictionary<Language, string>> aliasData = [];
    Routine? procTextLoad;
    Routine? procTextScenarioLoad;

    public bool IsPreTextLoaded { get; private set; }
    public bool IsTextLoaded { get; private set; }
    public bool IsTextScenarioLoaded { get; private set; }

    /// <summary>Why a built-in table could not be read; null while all is well.</summary>
    public string? LoadError { get; private set; }

    public override void PreInit() => (IsPreTextLoaded, IsTextLoaded, IsTextScenarioLoaded) = (false, false, false);
    public override void Init() => IsInitialized = true;
    public override void Release() => aliasData.Clear();

    public void PreTextLoad()
    {
        if (!IsPreTextLoaded)
            StartRoutine(Load("Data/text_preload", () => IsPreTextLoaded = true));
    }

    public void TextLoad() => procTextLoad ??= StartRoutine(Load("Data/text_client", () => IsTextLoaded = true));

    public void TextScenarioLoad() =>
        procTextScenarioLoad ??= StartRoutine(Load("Data/text_scenario", () => IsTextScenarioLoaded = true));

    /// <summary>Adds the server's texts; existing ones are not replaced.</summary>
    public void ReadTextRef()
    {
        foreach (var (alias, texts) in DataGame.Instance.CommonData.GetTextAlias() ?? [])
            aliasData.TryAdd(alias, texts);
    }

    public bool Contain(string alias) => aliasData.ContainsKey(alias);

    public string GetText(string alias) => Find(alias) is { } text ? ConvertRichText(text) : alias;

    /// <summary>Puts values in the places that the text marks with "@0", "@1" and so on.</summary>
    public string GetTextValue(string alias, params object[] values)
    {
        if (Find(alias) is not { } text)
            return alias;

        var pieces = text.Split('@');
        if (pieces.Length - 1 > values.Length)
            return alias;

        var result = new StringBuilder(pieces[0]);
        for (var i = 1; i < pieces.Length; i++)
        {
            var piece = pieces[i];
            var digits = Math.Min(piece.Length, i <= 10 ? 1 : 2);
            if (!int.TryParse(piece.AsSpan(0, digits), CultureInfo.InvariantCulture, out var index) || index < 0 || index >= values.Length)
                continue;

            var written = index.ToString(CultureInfo.InvariantCulture);
            if (piece.StartsWith(written, StringComparison.Ordinal))
                result.Append(CultureInfo.InvariantCulture, $"{values[index]}").Append(piece, written.Length, piece.Length - written.Length);
        }

        return ConvertRichText(ConvertTextColor(result.ToString()));
    }

    /// <summary>Turns the braces of the tables into the tags of the text renderer.</summary>
    public static string ConvertRichText(string text) => text.Replace('{', '<').Replace('}', '>');

    public static string ConvertTextColor(string text)
    {
        const string mark = "{color=#";
        text = text.Replace("{/color}", "</color>", StringComparison.Ordinal);
        var at = -1;
        while ((at = text.IndexOf(mark, at + 1, StringComparison.Ordinal)) >= 0 && at + 15 <= text.Length)
            text = text.Replace(text.Substring(at, 15), $"<color=#{text.Substring(at + mark.Length, 6)}>", StringComparison.Ordinal);
        return text;
    }

    public static string CombineText(params string[] texts) => string.Concat(texts);

    string? Find(string alias) =>
        aliasData.TryGetValue(alias, out var texts) ? texts.GetValueOrDefault(DataGame.Instance.ClientStoredData.Language) : null;

    IEnumerator<Wait> Load(string label, Action loaded)
    {
        try
        {
            var asset = ResourceManager.Instance.GetResource<TextAsset>(label) ?? throw new InvalidDataException($"{label} is missing");
            using var stream = asset.Open();
            Read(stream);
        }
        catch (Exception e) when (e is XmlException or IOException or InvalidDataException or UnauthorizedAccessException)
        {
            LoadError = $"{label}: {e.Message}";
            Game.Log($"error: {LoadError}");
            yield break;
        }

        yield return Wait.Frame;
        loaded();
    }

    void Read(Stream stream)
    {
        using var xml = XmlReader.Create(stream, new() { IgnoreWhitespace = true, IgnoreComments = true });
        var item = new Dictionary<string, string>();
        while (xml.Read())
        {
            while (xml is { Depth: 2, NodeType: XmlNodeType.Element })
                item[xml.Name] = xml.ReadElementContentAsString();
            if (xml is not { Depth: 1, NodeType: XmlNodeType.EndElement })
                continue;

            var texts = Columns.ToDictionary(column => column.Language, column => item.GetValueOrDefault(column.Column, ""));
            aliasData.TryAdd(item.GetValueOrDefault("alias", ""), texts);
            item.Clear();
        }
    }
}
