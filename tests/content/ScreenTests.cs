using System.IO.Enumeration;
using System.Text.RegularExpressions;
using Desktop;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Ui;
using Kestrune;
using Tests.Client;
using Tests.Engine;

namespace Tests.Content;

/// <summary>Everything that a screen names must exist: fields, shared parts, styles, pictures and texts.</summary>
public sealed partial class ScreenTests : GameTest
{
    [Fact]
    public void Every_layout_finds_what_it_names()
    {
        Game.Start(PlayTest.Setup);
        ClientGame.Prepare();
        var texts = Tables.Texts();
        Game.Layouts.CheckValue = (field, text) =>
            field != "UITextMesh.alias" || text == "" ? null
            : !texts.TryGetValue(text, out var words) ? $"there is no text '{text}'"
            : TextTests.Arguments(words.Element("en")!.Value).Any() ? $"'{text}' is given values, which a layout has none of" : null;

        Game.Layouts.CheckAll();

        AssertNone(Game.Layouts.Problems);
    }

    /// <summary>
    /// Includes texts whose names are composed at run time. The number of values comes from the call, or from texts.txt if the call does not show it.
    /// </summary>
    [Fact]
    public void Every_text_that_the_game_asks_for_exists_and_takes_the_values_given()
    {
        var texts = Tables.Texts();
        var told = TextTests.Told().ToDictionary();
        var asked = new HashSet<string>(new[] { "content/layouts", "content/scenes", "content/tables", "server" }.SelectMany(Names));
        var faults = new SortedSet<string>();
        foreach (var use in TextUses.Read(texts.Keys.ToHashSet()))
        {
            var found = texts.Keys.Where(alias => FileSystemName.MatchesSimpleExpression(use.Alias, alias)).ToList();
            if (found.Count == 0 && !use.MayLack)
                faults.Add($"{use.Place}: there is no text '{use.Alias}'");
            found.ForEach(alias => Check(alias, told.GetValueOrDefault(alias, use.Values ?? 0), use.Place));
        }

        foreach (var (alias, values) in told)
            Check(alias, values, "texts.txt");
        faults.UnionWith(texts.Keys.Where(alias => !asked.Contains(alias)).Select(static alias => $"nobody asks for the text '{alias}'"));
        AssertNone(faults);

        void Check(string alias, int values, string place)
        {
            asked.Add(alias);
            var taken = texts.TryGetValue(alias, out var words) ? TextTests.Arguments(words.Element("en")!.Value).Count() : -1;
            if (taken == values)
                return;

            var fault = taken < 0 ? "is missing"
                : $"takes {taken} values, not {values} (tests/content/texts.txt tells of those that are given elsewhere)";
            faults.Add($"{place}: the text '{alias}' {fault}");
        }
    }

    /// <summary>The layout of a screen has the same path as its class. Layouts whose root has only shared widgets are exempt.</summary>
    [Fact]
    public void A_screen_has_one_name_and_one_folder()
    {
        Game.Start(PlayTest.Setup);
        ClientGame.Prepare();
        var client = Path.Combine(SourceTree.Root, "client");
        var places = Directory.GetFiles(client, "*.cs", SearchOption.AllDirectories)
            .Select(file => (Folder: Path.GetRelativePath(client, Path.GetDirectoryName(file)!).Replace('\\', '/'), Text: File.ReadAllText(file)))
            .SelectMany(static file => Classes().Matches(file.Text).Select(found => (Name: found.Groups[1].Value, file.Folder)))
            .Where(static found => !found.Folder.StartsWith("foundation", StringComparison.Ordinal))
            .DistinctBy(static found => found.Name)
            .ToDictionary(static found => found.Name, static found => found.Folder + "/" + found.Name);

        var faults =
            from layout in Game.Layouts.Names
            where layout.Split('/') is not ["scenes" or "common" or "parts" or "assets", ..]
            let screen = Game.Layouts.Make(layout).Components.Select(component => places.GetValueOrDefault(component.GetType().Name)).OfType<string>()
            where screen.Any() && screen.First() != layout
            select $"content/layouts/{layout}.xml is content/layouts/{screen.First()}.xml, like its class";

        AssertNone(faults);
    }

    /// <summary>The enum of the tabs, their descriptions and the frames of the layout must match one to one.</summary>
    [Fact]
    public void Every_tab_of_the_menu_has_its_frame()
    {
        Game.Start(PlayTest.Setup);
        ClientGame.Prepare();
        var tabs = Enumerable.Range(0, (int)UIMainMenu.SubMenuType.SubMenuType_End)
            .Select(static tab => $"{(UIMainMenu.SubMenuType)tab}".Replace("_", ""));
        var frames = Game.Layouts.Make("ui/main/UIMainMenu").Find("Board/Panel/Frames")!.Children.Select(static frame => frame.Name);
        Assert.Equal(tabs, frames, StringComparer.OrdinalIgnoreCase);
        Assert.Equal(tabs.Count(), UIMainMenu.SubMenuInfo.Length);
    }

    static IEnumerable<string> Names(string folder) => Directory.GetFiles(Path.Combine(SourceTree.Root, folder), "*.*", SearchOption.AllDirectories)
        .Where(static file => !Path.GetFileName(file).StartsWith("text_", StringComparison.Ordinal))
        .SelectMany(static file => Name().Matches(File.ReadAllText(file)).Select(static name => name.Value));

    [GeneratedRegex(@"\b[A-Z][A-Z0-9_]+\b")]
    private static partial Regex Name();

    [GeneratedRegex(@"^public (?:\w+ )*class (\w+)", RegexOptions.Multiline)]
    private static partial Regex Classes();

    [Fact]
    public void Every_word_of_a_layout_can_be_read_in_all_languages()
    {
        Game.Start(PlayTest.Setup);
        ClientGame.Prepare();
        var texts = Tables.Texts();
        var words = new List<UITextMesh>();
        var page = new Node("Page");
        page.Add(new Rect { Size = new(Page.Width, Page.Height) });
        foreach (var layout in Game.Layouts.Names.Where(static name => name.Split('/') is ["ui", ..] or ["assets", "UI", ..]))
        {
            var screen = Game.Layouts.Make(layout, page);
            Game.Layout.Now(screen);
            All(screen, words);
        }

        var faults = new List<string>();
        foreach (var (column, language) in new[] { ("en", "en"), ("ko", "ko"), ("jp", "ja"), ("cs", "zh-Hans"), ("ct", "zh-Hant") })
        {
            Game.Fonts.Language = language;
            foreach (var word in words)
            {
                var text = word.Get<Text>()!;
                text.Value = (string)texts[word.alias].Element(column)!;
                if (Legibility.FaultOf(text, unit: 1) is { } fault)
                    faults.Add($"{column}: {fault}");
            }
        }

        AssertNone(faults);
    }

    static void AssertNone(IEnumerable<string> faults)
    {
        if (faults.Any())
            Assert.Fail(string.Join('\n', faults));
    }

    static void All(Node node, List<UITextMesh> words)
    {
        if (node.Get<UITextMesh>() is { alias: not "" } word)
            words.Add(word);
        foreach (var child in node.Children)
            All(child, words);
    }
}
