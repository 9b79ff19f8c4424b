using System.Diagnostics;
using System.Globalization;
using System.Net;
using GameStruct;

namespace Tests.Server;

/// <summary>Clients that chat and check that each of them receives all lines.</summary>
static class Talker
{
    public static async Task<Bot> Enter(IPEndPoint place, string name)
    {
        var bot = await Bot.Connect(place);
        await bot.Enter(name: name);
        return bot;
    }

    /// <summary>
    /// Each client sends this number of lines within the time. Returns the longest delivery time. Fails if a line is lost, doubled or out of order.
    /// </summary>
    public static async Task<TimeSpan> TalkAtOnce(IPEndPoint place, int clients, int lines, TimeSpan time)
    {
        var bots = new List<Bot>();
        for (var i = 0; i < clients; i++)
            bots.Add(await Enter(place, $"Pal{i}"));
        var sent = new long[clients, lines];
        var heard = bots.ConvertAll(bot => Listen(bot, clients * lines, sent));
        var random = new Random(1);
        await Task.WhenAll(bots.Select((bot, i) => Talk(bot, i, Times(), sent)));
        var all = await Task.WhenAll(heard).WaitAsync(TimeSpan.FromSeconds(30));
        bots.ForEach(static bot => bot.Dispose());
        var first = all[0].Lines;
        for (var writer = 0; writer < clients; writer++)
        {
            var own = first.Where(line => line.StartsWith($"{writer} ", StringComparison.Ordinal));
            if (!own.SequenceEqual(Enumerable.Range(0, lines).Select(line => $"{writer} {line}")))
                throw new InvalidDataException($"of {writer} was heard: {string.Join(", ", own)}");
        }

        if (!all.All(one => one.Lines.SequenceEqual(first)))
            throw new InvalidDataException("not everybody heard the same");
        return all.Max(static one => one.Slowest);

        TimeSpan[] Times() => [.. Enumerable.Range(0, lines).Select(_ => random.NextDouble() * time).Order()];
    }

    static async Task Talk(Bot bot, int writer, TimeSpan[] times, long[,] sent)
    {
        var began = Stopwatch.GetTimestamp();
        for (var line = 0; line < times.Length; line++)
        {
            if (times[line] - Stopwatch.GetElapsedTime(began) is { Ticks: > 0 } rest)
                await Task.Delay(rest);
            sent[writer, line] = Stopwatch.GetTimestamp();
            bot.Send(new ChatReqPacket { Message = $"{writer} {line}" });
        }
    }

    static async Task<(List<string> Lines, TimeSpan Slowest)> Listen(Bot bot, int most, long[,] sent)
    {
        var (lines, slowest) = (new List<string>(), TimeSpan.Zero);
        while (lines.Count < most)
        {
            foreach (var line in (await bot.Receive<ChatNotifyPacket>()).ChatList)
            {
                lines.Add(line.Content);
                var numbers = Array.ConvertAll(line.Content.Split(' '), static word => int.Parse(word, CultureInfo.InvariantCulture));
                var way = Stopwatch.GetElapsedTime(sent[numbers[0], numbers[1]]);
                slowest = way > slowest ? way : slowest;
            }
        }

        return (lines, slowest);
    }
}
