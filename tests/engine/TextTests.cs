using Engine.Text;
using Engine.Ui;

namespace Tests.Engine;

// Without a font, a letter is 0.45 of the line's height wide, and a wide character 0.8.
public sealed class TextTests : GameTest
{
    static Text Make(string value, float width, float height, float size = 20)
    {
        var node = Start().AddNode("Text");
        node.Add(new Rect { Size = new(width, height) });
        return node.Add(new Text { Value = value, Size = size });
    }

    static string[] Lines(Text text) =>
        [.. text.Block.Runs.GroupBy(run => run.At.Y).Select(line => string.Concat(line.Select(run => run.Text)))];

    [Theory]
    [InlineData("one two three", 80, "one two|three")]
    [InlineData("one two three four five", 180, "one two three|four five")]
    [InlineData("one two three four five\none two three", 180, "one two three|four five|one two three")]
    [InlineData("one two\nthree", 300, "one two|three")]
    [InlineData("unbreakableword x", 80, "unbreaka|bleword|x")]
    [InlineData("한국어 문장은 띄어쓰기로", 130, "한국어 문장은|띄어쓰기로")]
    [InlineData("日本語の文、です。", 80, "日本語の|文、です。")]
    [InlineData("大きなダメージ。", 80, "大きな|ダメージ。")]
    public void Lines_break_where_readers_expect_it(string value, float width, string lines)
    {
        var text = Make(value, width, 300);
        Assert.Equal(lines.Split('|'), Lines(text));
        Assert.All(text.Block.Runs, run => Assert.Equal(20, run.Size));
    }

    [Fact]
    public void Text_that_does_not_fit_shrinks_until_it_does_or_reaches_the_least_size()
    {
        var text = Make("abcdefghij", 72, 24);
        Assert.InRange(text.Block.Runs[0].Size, 15, 16.1f);
        Assert.Single(Lines(text));
        text.Value = new('a', 100);
        Assert.Equal(12, text.Block.Runs[0].Size);
    }

    [Theory]
    [InlineData("a<color=#ff0000>b<size=10>c</size></color>d", false, "a/20/False b/20/True c/10/True d/20/False")]
    [InlineData("1 <0> 2 <color=nope>", false, "1 <0> 2 <color=nope>/20/False")]
    [InlineData("a<color=red>b", false, "a/20/False b/20/True")]
    [InlineData("a<color=red>b", true, "a<color=red>b/20/False")]
    public void Known_tags_change_the_letters_and_all_else_is_text(string value, bool plain, string runs)
    {
        var text = Make(value, 900, 30);
        text.Plain = plain;
        Assert.Equal(runs, string.Join(' ', text.Block.Runs.Select(run => $"{run.Text}/{run.Size}/{run.Color != null}")));
    }

    [Fact]
    public void Escaped_tags_are_shown_as_text()
    {
        var text = Make($"<color=red>{Markup.Escape("<size=99>Bob</size>")}</color>!", 900, 30);
        Assert.Equal("<size=99>Bob</size>!", string.Concat(text.Block.Runs.Select(run => run.Text)));
    }

    [Fact]
    public void A_text_is_laid_out_again_only_after_a_change()
    {
        var text = Make("same", 100, 30);
        var version = text.Block.Version;
        text.Value = string.Concat("sa", "me");
        Assert.Equal(version, text.Block.Version);
        text.Value = "new";
        Assert.Equal((version + 1, "new"), (text.Block.Version, text.Block.Runs[0].Text));
    }
}
