using Engine;

namespace Bench.Engine;

/// <summary>How long the player waits for a screen of 300 elements that has been opened before.</summary>
static class LayoutBench
{
    const int Rows = 49;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            Directory.CreateDirectory(Path.Combine(folder, "layouts"));
            var row = """
                <Image height='120' color='#ffeeaa' with='Button'>
                  <Image name='Icon' anchor='left' x='20' width='90' height='90'/>
                  <Text name='Title' anchor='top left' x='130' y='-10' size='34' align='Left'/>
                  <Text name='Level' anchor='bottom left' x='130' y='10' size='28' align='Left'/>
                  <Image name='Buy' with='Button' anchor='right' x='-20' width='200' height='80'>
                    <Text name='Price' anchor='fill' margin='8' Text.value='1,234'/>
                  </Image>
                </Image>
                """;
            var rows = string.Concat(Enumerable.Range(0, Rows)
                .Select(i => row.Replace("<Image height", $"<Image name='Row{i}' height", StringComparison.Ordinal)));
            File.WriteAllText(Path.Combine(folder, "layouts", "Shop.xml"), $"""
                <Image width='1000' height='1600'>
                  <Text name='Title' anchor='top' height='80' Text.value='Shop'/>
                  <ScrollView name='List' anchor='fill' margin='20 100 20 20'>
                    <Column name='Rows' field='content' anchor='wide top' spacing='10' fit='true' stretch='true'>{rows}</Column>
                  </ScrollView>
                  <Image name='Close' with='Button' anchor='top right'/>
                  <Image name='Help' with='Button' anchor='top left'/>
                </Image>
                """);
            Game.Start(new GameSetup { Content = folder, Assets = "", Strict = true });
            var canvas = Game.Scenes.Make("Bench").AddNode("Canvas");
            canvas.Add<global::Engine.Drawing.Layer>();
            var made = Count(Game.Layouts.Make("Shop"));
            if (made != 300 || Game.Layouts.Problems.Count > 0)
                throw new InvalidOperationException($"{made} elements, not 300: {string.Join(' ', Game.Layouts.Problems)}");

            Report.Line("opening a screen of 300 elements, and first frame", $"{Report.Time(Open):0.00} ms");
            Report.Line("  garbage", $"{Report.Garbage(Open) / 1024} KiB");

            void Open()
            {
                var screen = Game.Layouts.Make("Shop", canvas);
                Game.Step();
                Game.Paint();
                screen.Destroy();
            }
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    static int Count(global::Engine.Objects.Node node) => 1 + node.Children.Sum(Count);
}
