using Tests.Client;

namespace Bench.Rules;

/// <summary>A hundred thousand random deeds of a rich player; each change of the account must have its reason.</summary>
static class RandomPlayBench
{
    const int Deeds = 100_000;

    public static void Run()
    {
        using var rich = new RichPlayer();
        var play = new RandomPlay(rich, seed: 1);
        play.Play(Deeds);
        foreach (var (name, (made, felt)) in play.Seen)
            Report.Line(name, $"{felt} of {made}");
    }
}
