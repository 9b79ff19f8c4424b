using System.Globalization;
using System.Net;
using System.Net.Sockets;
using GameStruct;
using Kestrune;

namespace Desktop;

/// <summary>The command line.</summary>
sealed class Options
{
    public const string Usage = """
        sardove [switches]
          --data DIR        the folder for the player's files and log.txt; two games at the same time need two folders
          --world DIR       the folder for the accounts of the game server on this machine; games with the same folder share a server
          --server IP:PORT  connects to another server
          --size WxH        the size of the window in pixels
          --shot FILE       saves a picture of the game as PNG and quits; needs no display, and uses copies of both folders
          --after SECONDS   when --shot saves its picture (3); if the game ends earlier, it is saved then
          --gallery DIR     saves pictures of every screen in every language and quits; uses temporary folders
          --only WORD       limits --gallery to pictures with this word in their names, in English and Japanese
          --measure SECONDS prints the time until the first picture, and then memory and processor load at this interval
          --seed N          the seed of the random numbers, to repeat a run
          --help            shows this text
        """;

    readonly Dictionary<string, string> values;

    public Options(IReadOnlyList<string> args)
    {
        values = CommandLine.Read(Usage, args);
        Data = values.GetValueOrDefault("--data") ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "sardove");
        World = values.GetValueOrDefault("--world") ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "sardove-world");
        if (values.TryGetValue("--server", out var server))
        {
            if (!IPEndPoint.TryParse(server, out var place) || place is not { AddressFamily: AddressFamily.InterNetwork, Port: > 0 })
                throw new FormatException($"--server is '{server}' where an address such as 127.0.0.1:25000 is expected");
            Server = new() { GameAddress = $"{place.Address}", GamePort = place.Port, InquiryPort = 0 };
        }

        Shot = values.GetValueOrDefault("--shot");
        Gallery = values.GetValueOrDefault("--gallery");
        Only = values.GetValueOrDefault("--only");
        After = Number("--after", 3);
        Measure = Number("--measure", 0);
        Seed = values.ContainsKey("--seed") ? (int)Number("--seed", 0) : Environment.TickCount;
        if (values.TryGetValue("--size", out var size))
            Size = size.Split('x') is [var width, var height] && int.TryParse(width, out var w) && int.TryParse(height, out var h) && w > 0 && h > 0
                ? (w, h) : throw new FormatException($"--size is '{size}' where pixels such as 540x960 are expected");
    }

    public string Data { get; }
    public string World { get; }
    public Deployment? Server { get; }
    public string? Shot { get; }
    public string? Gallery { get; }
    public string? Only { get; }
    public float After { get; }
    public float Measure { get; }

    /// <summary>Whether the game only takes pictures, without a visible window.</summary>
    public bool IsHidden => Shot != null || Gallery != null;
    public int Seed { get; }
    public (int Width, int Height)? Size { get; }

    float Number(string name, float otherwise) => !values.TryGetValue(name, out var text) ? otherwise
        : float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && number >= 0 ? number
        : throw new FormatException($"{name} is '{text}' where a number is expected");
}
