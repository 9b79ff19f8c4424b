using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Ui;

namespace Tests.Engine;

public sealed class LayoutTests : GameTest, IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    void Write(string name, string xml)
    {
        var file = Path.Combine(folder, "layouts", name + ".xml");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, xml);
    }

    Node Make(string layout)
    {
        var scene = Start(new GameSetup { Content = folder, Assets = "", Code = [typeof(Screen).Assembly] });
        Game.Pictures.Add(new("UI_Common", "panel", 0, 8, 8, default, 1, 0));
        var node = Game.Layouts.Make(layout);
        scene.Add(node);
        return node;
    }

    [Fact]
    public void Fields_are_bound_before_the_first_moment_and_shared_parts_keep_what_they_are_not_told()
    {
        Write("Styles", "<Styles><Style name='Wide' width='300'/></Styles>");
        Write("common/Frame", """
            <Image sprite='panel' width='200' height='50'>
              <Box name='Title' x='5'/>
              <Box name='Inside' slot='true'/>
            </Image>
            """);
        Write("ui/Shop", """
            <Screen Screen.price='12' Screen.sounds='hit CLANG, step 3' width='400' height='200'>
              <Use layout='common/Frame' name='Top' style='Wide' field='frame' anchor='top left' x='10' y='-10'>
                <Set at='Title' x='7' field='title'><Image name='Mark'/><Set at='Mark' x='3'/></Set>
                <Box name='Row' field='rows'/>
                <Box name='Row2' field='rows'/>
              </Use>
            </Screen>
            """);
        var screen = Make("ui/Shop").Get<Screen>()!;
        Assert.Empty(Game.Layouts.Problems);
        Assert.Equal((12, 2), (screen.price, screen.RowsWhenCreated));
        Assert.Equal([("hit", "CLANG"), ("step", "3")], screen.sounds);
        Assert.Equal(["Row", "Row2"], screen.rows.Select(row => row.Name));
        Assert.Equal("Shop/Top/Inside/Row", screen.rows[0].ToString());
        Assert.Equal((7, 3), (screen.title.LocalPosition.X, screen.title.Find("Mark")!.LocalPosition.X));

        var rect = screen.frame.Rect;
        Assert.Equal((300, 50), (rect.Width, rect.Height));
        Assert.Equal((-40, 65), (screen.frame.Node.LocalPosition.X, screen.frame.Node.LocalPosition.Y));
    }

    [Fact]
    public void Mistakes_are_named_with_file_and_line_and_the_rest_is_built()
    {
        Write("ui/Bad", """
            <Screen>
              <Image sprite='nothing'/>
              <Imagge/>
              <Use layout='common/None'/>
              <Box style='None' colour='red' field='nobody'/>
              <Box name='Row' field='frame'/>
              <Box name='Row'/>
              <Image field='frame' active='yes' x='1 2'>words</Image>
              <Use layout='common/Frame' at='Top'><Set at='Title'/></Use>
            </Screen>
            """);
        Write("common/Frame", "<Box><Box slot='true'/><Box slot='true'/></Box>");
        Assert.Equal(8, Make("ui/Bad").Children.Count);
        Game.Layouts.CheckAll();
        Assert.Equal(
        [
            "(1): a layout can have only one slot",
            "(1): Screen.rows is not set by any element",
            "(1): Screen.title is not set by any element",
            "(2): Image.sprite: 'nothing' is no Sprite",
            "(3): there is no component 'Imagge'",
            "(4): there is no layout 'common/None'",
            "(5): <Box> has no attribute 'colour'",
            "(5): no component above has a field 'nobody'",
            "(5): there is no style 'None'",
            "(6): Screen.frame expects Image, but 'Row' has none",
            "(7): there are two 'Row' side by side",
            "(8): 'yes' is neither true nor false",
            "(8): Screen.frame is already set to another element",
            "(8): text outside of an attribute: 'words'",
            "(8): x can't be '1 2'",
            "(9): 'Frame' has no element 'Title'",
            "(9): <Box> has no attribute 'at'",
        ], Game.Layouts.Problems.Select(static problem => problem[(problem.IndexOf(".xml", StringComparison.Ordinal) + 4)..]));
    }

    [Fact]
    public void A_copy_of_a_row_stands_beside_it_and_hidden_rows_take_no_room()
    {
        Write("List", """
            <Column spacing='10' width='100' fit='true'>
              <Image name='Row' width='100' height='40' sprite='panel'><Box name='Text'/></Image>
            </Column>
            """);
        var list = Make("List");
        var copies = Enumerable.Range(0, 2).Select(_ => Game.Layouts.Copy(list.Children[0])).ToList();
        Step();
        Assert.Equal([50, 0, -50], list.Children.Select(row => row.LocalPosition.Y));
        Assert.Equal(140, list.Get<Rect>()!.Height);

        copies[0].ActiveSelf = false;
        Step();
        Assert.Equal(90, list.Get<Rect>()!.Height);
        Assert.Equal([25, -25], list.Children.Where(row => row.ActiveSelf).Select(row => row.LocalPosition.Y));
        Assert.NotNull(copies[1].Find("Text"));
    }

    [Fact]
    public void What_is_on_a_canvas_lands_on_the_page_in_the_order_of_its_layers()
    {
        Write("Canvas", """
            <Layer order='5' scale='0.00104166667' width='1080' height='1920'>
              <Group alpha='0.5'><Image sprite='panel' x='100' y='200' width='20' height='10'/></Group>
            </Layer>
            """);
        var canvas = Make("Canvas");
        var below = new Node("below") { LocalScale = new(Page.CanvasUnit) };
        below.Add(new Layer { Order = 1 });
        below.Add(new Image { Sprite = Game.Pictures.Find("panel"), Color = new(1, 0, 0) });
        canvas.Scene!.Add(below);

        var items = Game.Paint().Items;
        Assert.Equal(2, items.Length);
        Assert.Equal(new Color(1, 0, 0), items[0].Color);
        Assert.Equal(0.5f, items[1].Color.A);
        Assert.Equal(640, items[1].Place.Translation.X, 0.01);
        Assert.Equal(760, items[1].Place.Translation.Y, 0.01);
    }

#pragma warning disable CS0649, IDE1006 // filled by the layout, under the names that layouts use
    sealed class Screen : Component
    {
        public Image frame = null!;
        public Node title = null!;
        public Node[] rows = [];
        public int price;
        public (string, string)[] sounds = [];

        public int RowsWhenCreated { get; private set; }

        protected override void Created() => RowsWhenCreated = rows.Length;
    }
}
