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

var benches = new Dictionary<string, (string Purpose, Action Run)>
{
    ["codec"] = ("the message codec, compared with the platform's JSON and Deflate", CodecBench.Run),
    ["trips"] = ("round trips of messages", TripBench.Run),
    ["closings"] = ("3,000 connections that close at random moments", ClosingBench.Run),
    ["tables"] = ("reading all tables, compared with a plain XML reader", TableBench.Run),
    ["server"] = ("the server with a large account, and with a hundred of them", ServerBench.Run),
    ["kills"] = ("what is lost when the server is killed", KillBench.Run),
    ["chat"] = ("a hundred players who talk at once", ChatBench.Run),
    ["frame"] = ("the main thread's work for a busy frame", FrameBench.Run),
    ["layout"] = ("opening a screen of 300 elements", LayoutBench.Run),
    ["screens"] = ("opening each screen, and its frames", ScreensBench.Run),
    ["mails"] = ("a full mailbox", MailBench.Run),
    ["memory"] = ("the memory of the game with its window", MemoryBench.Run),
    ["balance"] = ("how far simulated players get in a hundred days", BalanceBench.Run),
    ["worth"] = ("how much stronger a hero gets by spending", OfferBench.Run),
    ["values"] = ("calculating a hero's battle values", BattleValuesBench.Run),
    ["play"] = ("100,000 random actions of a rich player", RandomPlayBench.Run),
    ["battle"] = ("the largest fight, and a day of league fights", BattleBench.Run),
};
var chosen = args is ["all"] ? [.. benches.Keys] : args;
if (chosen.Length == 0 || !chosen.All(benches.ContainsKey))
{
    Console.WriteLine("Name one or more benches, or 'all', which takes hours:");
    foreach (var (name, bench) in benches)
        Console.WriteLine($"  {name,-10}{bench.Purpose}");
    return chosen.Length == 0 ? 0 : 1;
}

foreach (var name in chosen)
{
    Console.WriteLine($"== {name}");
    var watch = Stopwatch.StartNew();
    benches[name].Run();
    Report.Line("time of this bench", $"{watch.Elapsed.TotalSeconds:0.0} s");
}

return 0;
