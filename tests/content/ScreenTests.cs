using Desktop;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Ui;
using Kestrune;
using Tests.Client;
using Tests.Engine;

namespace Tests.Content;

/// <summary>Every screen, with all that it names: fields, shared pieces, styles, pictures and texts.</summary>
public sealed class ScreenTests : GameTest
{
    [Fact]
    public void Every_layout_finds_what_it_names()
    {
        Game.Start(PlayTest.Setup);
        ClientGame.Prepare();
        var texts = Tables.Texts();
        Game.Layouts.CheckValue = (field, text) =>
            field != "UITextMesh.alias" || text == "" || texts.ContainsKey(text) ? null : $"there is no text '{text}'";

        Game.Layouts.CheckAll();

        if (Game.Layouts.Problems.Count > 0)
            Assert.Fail(string.Join('\n', Game.Layouts.Problems));
    }

    [Fact]
    public void Every_word_of_a_layout_can_be_read_in_all_languages()
    {
        Game.Start(PlayTest.Setup);
        ClientGame.Prepare();
        var texts = Tables.Texts();
        var words = new List<UITextMesh>();
        var page = new Node("Page");
        page.Add(new Rect { Size = new(Page.Width, Page.Height) });
        foreach (var layout in Game.Layouts.Names.Where(static name => name.Split('/') is ["ui" or "popups", ..] or ["assets", "UI", ..]))
        {
            var screen = Game.Layouts.Make(layout, page);
            Game.Layout.Now(screen);
            All(screen, words);
        }

        var faults = new List<string>();
        foreach (var (column, language) in new[] { ("en", ""), ("ko", "ko"), ("jp", "ja"), ("cs", "zh-Hans"), ("ct", "zh-Hant") })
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

        if (faults.Count > 0)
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
