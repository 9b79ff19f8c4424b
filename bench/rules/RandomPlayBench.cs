using Tests.Client;

namespace Bench.Rules;

/// <summary>Performs 100,000 random actions of a rich player. Fails if the account changes in a way that the action does not allow.</summary>
static class RandomPlayBench
{
    const int Deeds = 100_000;

    public static void Run()
    {
        using var rich = new RichPlayer();
        var play = new RandomPlay(rich, seed: 1);
        play.Play(Deeds);
        foreach (var (name, (made, felt)) in play.Seen)
            Report.Line($"{name}: actions with an effect", $"{felt} of {made}");
    }
}
