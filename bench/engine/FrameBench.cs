using Engine;
using Engine.Drawing;
using Engine.Effects;
using Engine.Objects;
using Engine.Ui;

namespace Bench.Engine;

/// <summary>
/// Measures the main thread's work for a busy frame, without rasterising it: 500 moving sprites, 300 particles, and 300 labels of which ten change
/// every frame.
/// </summary>
static class FrameBench
{
    const int Frames = 120;

    public static void Run()
    {
        Game.Start(new GameSetup { Content = "", Assets = "", Strict = true });
        var scene = Game.Scenes.Make("Bench");
        var field = scene.AddNode("Field");
        field.Add<Layer>();
        var sprite = new Sprite("Bench", "dot", 0, 64, 64, new(32, 32), 1, 0);
        var movers = new Node[500];
        for (var i = 0; i < movers.Length; i++)
        {
            movers[i] = field.AddChild("Unit").AddChild("Body");
            movers[i].Add(new Picture { Sprite = sprite });
        }

        var particles = field.AddChild("Sparks").Add(new Particles { Sprite = sprite, Burst = 300, Life = new(1e6f, 1e6f) });
        var labels = new Text[300];
        for (var i = 0; i < labels.Length; i++)
        {
            labels[i] = field.AddChild("Label").Add(new Text { Value = $"Level {i}" });
            labels[i].Rect.Size = new(200, 50);
        }

        string[] numbers = [.. Enumerable.Range(0, 1000).Select(number => $"{number} damage")];
        var frame = 0;
        void Step()
        {
            frame++;
            for (var i = 0; i < movers.Length; i++)
                movers[i].Parent!.LocalPosition = new(i, frame % 100, 0);
            for (var i = 0; i < 10; i++)
                labels[i].Value = numbers[(frame * 10 + i) % numbers.Length];
            Game.Step();
            Game.Paint();
        }

        var time = Report.Time(Step, Frames);
        if (particles.Count != 300 || Game.Drawing.List.Count != 1100)
            throw new InvalidOperationException($"{Game.Drawing.List.Count} things were drawn, not 1100");

        Report.Line("frame with 1100 items to draw", $"{time:0.000} ms");
        Report.Line("  garbage", $"{Report.Garbage(Step)} bytes");
    }
}
