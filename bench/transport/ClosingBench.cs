using Tests.Transport;

namespace Bench.Transport;

/// <summary>Closes 3,000 connections at random moments, from several threads. Fails if one does not end once or messages are mixed up.</summary>
static class ClosingBench
{
    const int Connections = 3000;

    public static void Run()
    {
        // Every end and every failed send writes a line.
        var (output, errors) = (Console.Out, Console.Error);
        Console.SetOut(TextWriter.Null);
        Console.SetError(TextWriter.Null);
        var (messages, contexts) = Closings.Run(Connections, seed: 1).GetAwaiter().GetResult();
        Console.SetOut(output);
        Console.SetError(errors);
        Report.Line($"{Connections} connections closed at random, messages", $"{messages}");
        Report.Line("socket contexts that they shared", $"{contexts}");
    }
}
