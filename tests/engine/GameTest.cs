using System.Runtime.CompilerServices;
using Engine;
using Engine.Objects;
using Engine.Scenes;

namespace Tests.Engine;

/// <summary>
/// A new game for each test, without window, files or real time. A process can run only one game, so all tests with a game derive from this class and
/// run one after the other. Tests without a game run in parallel to them.
/// </summary>
[Collection("game")]
public abstract class GameTest
{
    protected static Scene Start(GameSetup? setup = null)
    {
        Game.Start((setup ?? new GameSetup { Content = "", Assets = "" }) with { Strict = true });
        return Game.Scenes.Make("Test");
    }

    protected static void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            Game.Step();
    }

    protected static void Seconds(float seconds) => Step((int)MathF.Round(seconds * 60));
}

/// <summary>Records the lifecycle calls that it receives.</summary>
class Witness : Component
{
    public List<string> Seen { get; init; } = [];
    public Action<string>? Do { get; init; }

    protected override void Created() => Note();
    protected override void Visible() => Note();
    protected override void Built() => Note();
    protected override void FirstFrame() => Note();
    protected override void Frame() => Note();
    protected override void LateFrame() => Note();
    protected override void FixedStep() => Note();
    protected override void Hidden() => Note();
    protected override void Destroyed() => Note();

    void Note([CallerMemberName] string moment = "")
    {
        Seen.Add(Node.Name == "" ? moment : $"{Node.Name}.{moment}");
        Do?.Invoke(moment);
    }
}
