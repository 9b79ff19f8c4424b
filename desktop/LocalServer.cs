using System.Diagnostics;
using System.Globalization;
using System.Net.Sockets;
using GameStruct;
using Kestrune;

namespace Desktop;

/// <summary>
/// The game server on this machine. It is a process of its own that further games join, and each holds a connection to it for as long as
/// it runs, whatever its player is doing: soon after the last one has gone, killed or not, the server ends.
/// </summary>
sealed class LocalServer : IDisposable
{
    const int EndAfterSeconds = 5, Tries = 3;

    readonly Func<Process> run;
    readonly string world;
    readonly bool isPassing;
    Process? process;
    TcpClient? held;

    /// <param name="run">Runs the program, which says in its first line where the server is: the one that it has become, or had found.</param>
    /// <param name="world">The folder that it keeps.</param>
    /// <param name="isPassing">That folder is about to be deleted: the server ends with this.</param>
    public LocalServer(Func<Process> run, string world, bool isPassing = false)
    {
        (this.run, this.world, this.isPassing) = (run, world, isPassing);
        Place = Task.Run(Find);
    }

    /// <summary>Where it is once it is there, or why it is not.</summary>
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
        var name = OperatingSystem.IsWindows() ? "sardove-server.exe" : "sardove-server";
        var build = Path.GetFileName(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory));
        var program = Folders.Find(Path.Combine("Server", build, name)) ?? Folders.Find(name) ?? throw new FileNotFoundException($"{name} is missing");
        return Process.Start(new ProcessStartInfo(program)
        {
            // Free ports: it tells which, and other worlds on this machine have servers of their own.
            ArgumentList = { "--data", world, "--content", content, "--end-after", $"{EndAfterSeconds}", "--port", "0" },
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
                // The one that was found has just ended.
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
        // It goes on talking, and would stand still once a pipe that nobody reads is full.
        process.StandardOutput.Close();
        return line.Split(' ', 3) switch
        {
            ["ready", ..] => Read(line),
            ["failed", var trouble, var reason] when Enum.TryParse<ServerTrouble>(trouble, out var known) => Fail(known, reason),
            _ => Fail(ServerTrouble.Missing, "it ended without a word"),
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
            TermsPage = $"http://127.0.0.1:{places["terms"]}",
            PrivacyPage = $"http://127.0.0.1:{places["privacy"]}",
        };
    }

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
