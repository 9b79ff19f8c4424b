using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Tests.Content;

public sealed partial class TextTests
{
    static readonly string[] Languages = ["ko", "en", "ct", "cs", "jp"];

    static readonly (string File, XElement Item)[] Items = [.. new[] { "texts/text_*.xml", "tables/text_ref*.xml" }
        .SelectMany(pattern => Directory.GetFiles(Path.Combine(SourceTree.Root, "content"), pattern).Order())
        .SelectMany(path => XDocument.Load(path).Root!.Elements("item").Select(item => (Path.GetFileName(path), item)))];

    static readonly ILookup<string, XElement> ByAlias = Items.ToLookup(text => text.Item.Element("alias")!.Value, text => text.Item);

    [Fact]
    public void Every_text_is_whole_in_all_five_languages()
    {
        var faults = from text in Items
                     from language in Languages
                     let words = text.Item.Element(language)?.Value ?? ""
                     let fault = FaultOf(words, text.Item.Element("en")?.Value ?? "")
                     where fault.Length > 0
                     select $"{text.File}, {text.Item.Element("alias")?.Value}, {language}: {fault}";
        Assert.Empty(faults);
        Assert.Empty(ByAlias.Where(group => group.Count() > 1).Select(group => group.Key + " stands twice, the second is never seen"));
    }

    [Fact]
    public void Every_text_that_a_table_names_exists()
    {
        var missing = from table in Tables.Names
                      where !table.StartsWith("text_ref", StringComparison.Ordinal)
                      from row in Tables.Rows(table).Select((cells, i) => (Cells: cells, Number: i + 1))
                      from cell in row.Cells
                      where TextColumn().IsMatch(cell.Key) && cell.Value.Length > 0 && !ByAlias.Contains(cell.Value)
                      select $"{table}, row {row.Number}: {cell.Key} {cell.Value} has no text";
        Assert.Empty(missing);
    }

    [Fact]
    public void The_chat_knows_a_player_without_a_name_in_every_language() =>
        Assert.All(Languages, language => Assert.Equal("knight", ByAlias["TEXT_DEFAULT_USER_NAME"].Single().Element(language)!.Value));

    /// <summary>The texts that texts.txt lists, with the number of values that each is given. A numbered series is expanded.</summary>
    public static IEnumerable<(string Alias, int Values)> Told()
    {
        foreach (var line in File.ReadLines(Path.Combine(SourceTree.Root, "tests", "content", "texts.txt")).Select(static line => line.Split(' ')))
        {
            var values = line.Length > 1 ? int.Parse(line[1]) : 0;
            if (Series().Match(line[0]) is not { Success: true } series)
                yield return (line[0], values);
            else
                for (var number = int.Parse(series.Groups[1].Value); number <= int.Parse(series.Groups[2].Value); number++)
                    yield return (line[0].Replace(series.Value, number.ToString()), values);
        }
    }

    public static IEnumerable<string> Arguments(string words) => Argument().Matches(words).Select(match => match.Value).Distinct().Order();

    static string FaultOf(string words, string english)
    {
        if (string.IsNullOrWhiteSpace(words))
            return "is empty";
        if (!Arguments(words).SequenceEqual(Arguments(english)) || words.Count(c => c == '@') != Argument().Count(words))
            return "takes other values than the English one";
        var open = new Stack<string>();
        foreach (var tag in Tag().Matches(words).Select(match => match.Groups))
        {
            if (!tag["end"].Success)
                open.Push(tag["name"].Value);
            else if (!open.TryPop(out var name) || name != tag["name"].Value)
                return $"closes {tag["name"].Value}, which is not open";
        }

        return open.Count > 0 ? $"leaves {open.Peek()} open"
            : Tag().Replace(words, "").IndexOfAny(['{', '}', '<', '>']) >= 0 ? "has a tag that nobody knows" : "";
    }

    [GeneratedRegex("<(\\d+)-(\\d+)>")]
    private static partial Regex Series();

    [GeneratedRegex("@\\d")]
    private static partial Regex Argument();

    [GeneratedRegex("\\{((?<end>/)(?<name>color|size)|(?<name>color)=#[0-9A-Fa-f]{6}|(?<name>size)=\\d+)\\}")]
    private static partial Regex Tag();

    [GeneratedRegex("^((\\w*_)?(name|desc|current|organization|play)_?alias|constraints_desc)$")]
    private static partial Regex TextColumn();
}
