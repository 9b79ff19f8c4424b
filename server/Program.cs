using System.Runtime.InteropServices;
using GameStruct;
using Ostrel;
using Server.Hosts;

namespace Server;

/// <summary>The server program. The desktop game runs it too, in a second process, for the server on its own machine.</summary>
public static class Program
{
    public static async Task<int> Main(string[] args)
    {
        LastingConsole.Begin();
        if (args is ["--help"])
        {
            Console.WriteLine(Options.Usage);
            return 0;
        }

        try
        {
            var options = new Options(args);
            LogFile.Begin(options.Data);
            // With --end-after, a game has started this server in its own terminal: Ctrl+C or closing it must not end the server for others.
            using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, signal => signal.Cancel = options.EndAfter != null);
            using var closed = PosixSignalRegistration.Create(PosixSignal.SIGHUP, signal => signal.Cancel = options.EndAfter != null);
            var (presence, note) = await Presence.Take(options.Data, TimeProvider.System);
            if (presence == null)
            {
                Console.WriteLine($"ready {note}");
                return 0;
            }

            HeadStart.Take(options.Data);
            MessageBodies.PrepareLogin();
            using (presence)
            {
                using var server = new GameServer(options, TimeProvider.System, new(Environment.TickCount));
                presence.Announce(server.Note);
                Console.WriteLine($"ready {server.Note}");
                HeadStart.Finish();
                _ = Task.Run(() =>
                {
                    while (Console.ReadLine() is { } line)
                        server.Run(line, Console.WriteLine);
                });
                while (!server.IsOver)
                    await Task.Delay(200);
            }

            return 0;
        }
        catch (FormatException e)
        {
            Console.Error.WriteLine($"sardove-server: {e.Message}");
            return 1;
        }
        catch (Exception e)
        {
            Console.Error.WriteLine($"error: {e}");
            Console.WriteLine($"failed {Diagnosis.Of(e)} {e.GetBaseException().Message.ReplaceLineEndings(" ")}");
            return 1;
        }
    }
}
