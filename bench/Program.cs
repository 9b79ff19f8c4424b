using System.Diagnostics;
using Bench;
using Bench.Balance;
using Bench.Engine;
using Bench.Fights;
using Bench.Rules;
using Bench.Screens;
using Bench.Server;
using Bench.Tables;
using Bench.Transport;

var benches = new Dictionary<string, Action>
{
    ["codec"] = CodecBench.Run,
    ["trips"] = TripBench.Run,
    ["closings"] = ClosingBench.Run,
    ["tables"] = TableBench.Run,
    ["server"] = ServerBench.Run,
    ["kills"] = KillBench.Run,
    ["chat"] = ChatBench.Run,
    ["frame"] = FrameBench.Run,
    ["layout"] = LayoutBench.Run,
    ["screens"] = ScreensBench.Run,
    ["mails"] = MailBench.Run,
    ["memory"] = MemoryBench.Run,
    ["balance"] = BalanceBench.Run,
    ["worth"] = OfferBench.Run,
    ["values"] = BattleValuesBench.Run,
    ["play"] = RandomPlayBench.Run,
    ["battle"] = BattleBench.Run,
};
var chosen = args.Length > 0 ? args : [.. benches.Keys];
foreach (var name in chosen)
{
    if (!benches.TryGetValue(name, out var run))
    {
        Console.WriteLine($"there is no bench '{name}'; the benches are {string.Join(", ", benches.Keys)}");
        return 1;
    }

    Console.WriteLine($"== {name}");
    var watch = Stopwatch.StartNew();
    run();
    Report.Line("time of this bench", $"{watch.Elapsed.TotalSeconds:0.0} s");
}

return 0;
