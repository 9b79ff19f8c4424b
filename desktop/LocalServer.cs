using System.Diagnostics;
using System.Globalization;
using System.Net.Sockets;
using GameStruct;
using Kestrune;

namespace Desktop;

/// <summary>
/// The game server on this machine, a second process of this program that several games can share. Each game keeps a connection open
/// while it runs; the server ends a few seconds after the last one is closed, even if the game was killed.
/// </summary>
sealed class LocalServer : IDisposable
{
    /// <summary>The first argument that makes this program a game server; the server's own switches follow it.</summary>
    public const string Role = "--serve";

    const int EndAfterSeconds = 5, Tries = 3;

    readonly Func<Process> run;
    readonly string world;
    readonly bool isPassing;
    Process? process;
    TcpClient? held;

    /// <param name="run">Starts the server program. Its first line of output has its address, or that of a server already running.</param>
    /// <param name="world">The folder with the server's data.</param>
    /// <param name="isPassing">Whether the folder is temporary: <see cref="Dispose"/> then ends the server, so that it can be deleted.</param>
    public LocalServer(Func<Process> run, string world, bool isPassing = false)
    {
        (this.run, this.world, this.isPassing) = (run, world, isPassing);
        Place = Task.Run(Find);
    }

    /// <summary>The addresses of the server once it is ready, or the reason why it did not start.</summary>
    public Task<Deployment> Place { get; }

    public static LocalServer Start(string world, string content, bool isPassing = false) => new(() => Run(world, content), world, isPassing);

    public void Dispose()
    {
        held?.Dispose();
        if (!isPassing || process == null)
            return;

        process.Kill();
        process.WaitForExit();
    }

    static Process Run(string world, string content)
    {
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "sardove.exe" : "sardove");
        // If the player has renamed the program, its path is that of this process. Under a debugger, that would be the .NET host.
        return Process.Start(new ProcessStartInfo(File.Exists(program) ? program : Environment.ProcessPath!)
        {
            // Port 0 lets the server choose free ports, as another world on this machine may have a server too. It reports its choice.
            ArgumentList = { Role, "--data", world, "--content", content, "--end-after", $"{EndAfterSeconds}", "--port", "0" },
            RedirectStandardOutput = true,
            RedirectStandardInput = true,
            CreateNoWindow = true,
        })!;
    }

    async Task<Deployment> Find()
    {
        for (var tries = 1; ; tries++)
        {
            try
            {
                var place = await Ask().ConfigureAwait(false);
                if (place.Trouble == null)
                    held = new(place.GameAddress, place.GamePort);
                return place;
            }
            catch (SocketException) when (tries < Tries)
            {
                // The running server that was found has just ended: start again.
            }
            catch (Exception e)
            {
                return Fail(e is SocketException ? ServerTrouble.Port : ServerTrouble.Missing, e.Message);
            }
        }
    }

    async Task<Deployment> Ask()
    {
        process = run();
        var line = await process.StandardOutput.ReadLineAsync().ConfigureAwait(false) ?? "";
        // The server continues to write output, and would block once an unread pipe is full.
        process.StandardOutput.Close();
        return line.Split(' ', 3) switch
        {
            ["ready", ..] => Read(line),
            ["failed", var trouble, var reason] when Enum.TryParse<ServerTrouble>(trouble, out var known) => Fail(known, reason),
            _ => Fail(ServerTrouble.Missing, "it ended without any output"),
        };
    }

    Deployment Fail(ServerTrouble trouble, string reason)
    {
        Console.Error.WriteLine($"error: the game server did not start: {reason}");
        return new() { Trouble = trouble, World = world };
    }

    static Deployment Read(string line)
    {
        var places = line.Split(' ').Skip(1).Select(static word => word.Split('=')).ToDictionary(static pair => pair[0], static pair => pair[^1]);
        var game = places["game"].Split(':');
        return new()
        {
            InquiryPort = Number(places["inquiry"]),
            GameAddress = game[0],
            GamePort = Number(game[1]),
            TranslationPort = Number(places["translation"]),
            TermsPage = Page("terms"),
            PrivacyPage = Page("privacy"),
            CommunityPage = Page("community"),
            StorePage = Page("store"),
            MakerPage = Page("store"),
        };

        // A server of an earlier version that still runs lacks some pages.
        string Page(string name) => $"http://127.0.0.1:{places.GetValueOrDefault(name)}";
    }

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
