using System.Diagnostics;
using System.Globalization;
using Kestrune;

namespace Desktop;

/// <summary>
/// The game server on this machine. It is a process of its own: further games join it, and it ends some time after the last has left.
/// </summary>
sealed class LocalServer(Process process, string data = "") : IDisposable
{
    const int EndAfterSeconds = 60;

    /// <summary>Begins to start it, or to find the one that runs on the same folder.</summary>
    public static LocalServer Start(string data, string content)
    {
        var name = OperatingSystem.IsWindows() ? "sardove-server.exe" : "sardove-server";
        var build = Path.GetFileName(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory));
        var program = Folders.Find(Path.Combine("Server", build, name)) ?? Folders.Find(name) ?? throw new FileNotFoundException($"{name} is missing");
        var process = Process.Start(new ProcessStartInfo(program)
        {
            // Free ports: it tells which, and other worlds on this machine have servers of their own.
            ArgumentList = { "--data", data, "--content", content, "--end-after", $"{EndAfterSeconds}", "--port", "0" },
            RedirectStandardOutput = true,
            RedirectStandardInput = true,
            CreateNoWindow = true,
        });
        return new(process!, data);
    }

    /// <summary>Waits until it is there, and says where. Without one, the game itself will tell the player.</summary>
    public Deployment Place()
    {
        var line = process.StandardOutput.ReadLine() ?? "";
        // It goes on talking, and would stand still once a pipe that nobody reads is full.
        process.StandardOutput.Close();
        if (!line.StartsWith("ready ", StringComparison.Ordinal))
        {
            Engine.Game.Log("error: the game server did not start");
            return new() { Trouble = data };
        }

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

    /// <summary>Lets go of it; it runs on.</summary>
    public void Dispose() => process.Dispose();

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
