using Engine;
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
            field != "UITextMesh.alias" || text == "" || texts.Contains(text) ? null : $"there is no text '{text}'";

        Game.Layouts.CheckAll();

        if (Game.Layouts.Problems.Count > 0)
            Assert.Fail(string.Join('\n', Game.Layouts.Problems));
    }
}
