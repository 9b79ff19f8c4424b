using Desktop;
using Engine;
using Engine.Drawing;
using Engine.Ui;
using Tests.Client;
using Tests.Engine;

namespace Tests.Desktop;

public sealed class DrawingTests : GameTest, IDisposable
{
    const int Width = 540, Height = 960;

    readonly string folder = Directory.CreateTempSubdirectory("drawing").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>The pixels of a scene as the game's window draws it, without a display.</summary>
    uint[] Draw(Action begin)
    {
        var file = Path.Combine(folder, "shot.png");
        var options = new Options(["--shot", file, "--after", "0.05", "--size", $"{Width}x{Height}", "--data", folder, "--world", folder]);
        var setup = PlayTest.Setup with { Data = folder, Strict = true };
        Exception? failure = null;
        var isOpen = false;
        // The window must be used from a single thread, and the test runner has many.
        var thread = new Thread(() =>
        {
            try
            {
                Sdl.Prepare(display: false);
                using var window = new NativeWindow(options, setup, begin);
                try
                {
                    window.Run();
                }
                finally
                {
                    isOpen = window.IsOpen;
                }
            }
            catch (Exception e)
            {
                failure = e;
            }
        });
        thread.Start();
        thread.Join();
        Assert.SkipWhen(failure != null && !isOpen, $"nothing can be drawn here: {failure?.Message}");
        Assert.Null(failure);

        using var picture = new PictureFile(file);
        var pixels = new uint[picture.Width * picture.Height];
        picture.Read(pixels, premultiplied: false);
        return pixels;
    }

    [Fact]
    public void Letters_of_any_size_are_drawn_as_large_as_they_are_and_at_even_distances()
    {
        var pixels = Draw(static () =>
        {
            var canvas = Game.Scenes.Make("Test").AddNode("Canvas");
            canvas.Add<Layer>();
            canvas.LocalScale = new(Page.CanvasUnit);
            foreach (var (size, x, color) in new[] { (24_000f, 0f, new Color(1, 0, 0, 1)), (100f, -450f, Color.White), (1000f, 100f, Color.White) })
            {
                var text = canvas.AddChild("Text").Add<Text>();
                text.Node.LocalPosition = new(x, 0, 0);
                text.Rect.Size = new(size, size);
                (text.Value, text.Size, text.Color, text.Outline, text.OutlineColor) = ("H", size, color, size / 20, new(0, 0, 1, 1));
            }

            var row = canvas.AddChild("Row").Add<Text>();
            row.Node.LocalPosition = new(0, 800, 0);
            row.Rect.Size = new(1000, 100);
            (row.Value, row.Size, row.Color) = ("I I I I I I I I I I I I", 33, new(0, 1, 0, 1));
        });

        var (small, large) = (HeightOfWhite(0, Width / 6), HeightOfWhite(Width / 6, Width));
        Assert.InRange(small, 20, 50);
        Assert.InRange(large, small * 9, small * 11);
        Assert.Contains(0xff0000ff, pixels);
        var centres = CentresOfGreen(200).ToList();
        var distances = centres.Zip(centres.Skip(1), static (one, next) => next - one).ToList();
        Assert.Equal(11, distances.Count);
        Assert.InRange(distances.Max() - distances.Min(), 0, 0.5);

        int HeightOfWhite(int left, int right)
        {
            var rows = Enumerable.Range(0, Height).Where(y => pixels.AsSpan(y * Width + left, right - left).Contains(uint.MaxValue)).ToList();
            return rows.Count > 0 ? rows[^1] - rows[0] + 1 : 0;
        }

        // The centre of each letter in the topmost rows, between columns without green.
        IEnumerable<double> CentresOfGreen(int rows)
        {
            var (sum, moment) = (0d, 0d);
            for (var x = 0; x < Width; x++)
            {
                var green = Enumerable.Range(0, rows).Sum(y => (pixels[y * Width + x] >> 8) & 0xff);
                if (green == 0 && sum > 0)
                {
                    yield return moment / sum;
                    (sum, moment) = (0, 0);
                }

                (sum, moment) = (sum + green, moment + green * x);
            }
        }
    }
}
