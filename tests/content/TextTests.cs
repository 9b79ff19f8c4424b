using System.Text.RegularExpressions;
using System.Xml.Linq;
using GameStruct;

namespace Tests.Content;

public sealed partial class TextTests
{
    static readonly string[] Languages = ["ko", "en", "ct", "cs", "jp"];

    /// <summary>Texts that are called by the members of an enum, without the members that only mark an end.</summary>
    static readonly Dictionary<string, IEnumerable<string>> Families = new()
    {
        ["AbilityType"] = Enum.GetNames<AbilityType>().Where(name => name != nameof(AbilityType.AbilityType_End)),
        ["SkillEffectType"] = Enum.GetNames<SkillEffectType>(),
        ["GuildMemberGrade"] = Enum.GetNames<GuildMemberGrade>().Where(name => name is not ("INVALID" or "MAX")),
    };

    static readonly (string File, XElement Item)[] Items = [.. new[] { "texts/text_*.xml", "tables/text_ref*.xml" }
        .SelectMany(pattern => Directory.GetFiles(Path.Combine(Tables.Root, "content"), pattern).Order())
        .SelectMany(path => XDocument.Load(path).Root!.Elements("item").Select(item => (Path.GetFileName(path), item)))];

    static readonly ILookup<string, XElement> ByAlias = Items.ToLookup(text => text.Item.Element("alias")!.Value, text => text.Item);

    [Fact]
    public void Every_text_that_the_game_asks_for_stands_and_takes_what_it_is_given()
    {
        var faults = from line in File.ReadLines(Path.Combine(Tables.Root, "tests", "content", "texts.txt"))
                     let parts = line.Split(' ')
                     let count = parts.Length > 1 ? int.Parse(parts[1]) : 0
                     from alias in Expand(parts[0])
                     let item = ByAlias[alias].FirstOrDefault()
                     let taken = item is null ? -1 : Arguments(item.Element("en")!.Value).Count()
                     where taken != count
                     select item is null ? $"{alias} is missing" : $"{alias} takes {taken} values, not {count}";
        Assert.Empty(faults);
    }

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
    public void Every_row_that_has_a_name_finds_it()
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

    static IEnumerable<string> Expand(string alias)
    {
        var family = Family().Match(alias);
        if (!family.Success)
            return [alias];
        var members = Families.GetValueOrDefault(family.Groups["name"].Value) ?? Enumerable
            .Range(int.Parse(family.Groups["first"].Value), int.Parse(family.Groups["last"].Value) - int.Parse(family.Groups["first"].Value) + 1)
            .Select(number => number.ToString());
        return members.Select(member => alias.Replace(family.Value, member));
    }

    static IEnumerable<string> Arguments(string words) => Argument().Matches(words).Select(match => match.Value).Distinct().Order();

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

    [GeneratedRegex("<((?<first>\\d+)-(?<last>\\d+)|(?<name>\\w+))>")]
    private static partial Regex Family();

    [GeneratedRegex("@\\d")]
    private static partial Regex Argument();

    [GeneratedRegex("\\{((?<end>/)(?<name>color|size)|(?<name>color)=#[0-9A-Fa-f]{6}|(?<name>size)=\\d+)\\}")]
    private static partial Regex Tag();

    [GeneratedRegex("^((\\w*_)?(name|desc|current|organization|play)_?alias|constraints_desc)$")]
    private static partial Regex TextColumn();
}
