using Tests.Server;

namespace Bench.Server;

/// <summary>A hundred players talk at once. Fails where a line is lost, doubled or out of order.</summary>
static class ChatBench
{
    const int Players = 100, Lines = 3;

    public static void Run() => Talk().GetAwaiter().GetResult();

    static async Task Talk()
    {
        using var server = new ServerProcess();
        var slowest = await Talker.TalkAtOnce(await server.Start(), Players, Lines, TimeSpan.FromSeconds(10));
        Report.Line($"{Players} players, {Lines} lines each in 10 s, slowest delivery, ms", $"{slowest.TotalMilliseconds:0.0}");
    }
}
