using System.Globalization;
using GameStruct;

namespace Server;

/// <summary>The switches of the command line.</summary>
sealed class Options
{
    public const string Usage = """
        sardove-server [switches]
          --data DIR          the folder for the accounts (data)
          --content DIR       the folder that contains the folder "tables" (content)
          --port N            the TCP port of the game (25000); with 0, this service and those without a switch use free ports
          --inquiry N         the port on which clients ask for the game's address (31000)
          --translation N     the port for chat translation (30000)
          --terms N           the port for the terms of service, for browsers (8801)
          --privacy N         the port for the privacy policy, for browsers (8802)
          --community N       the port for the community page, for browsers (8803)
          --store N           the port for the store page, for browsers (8804)
          --end-after SECONDS ends the server this long after the last player has left; without it, the server keeps running
        If a server is already running on the same data, this one prints its address and ends. The console accepts commands; "help" lists them.
        """;

    readonly Dictionary<string, string> values;

    public Options(params string[] args)
    {
        values = CommandLine.Read(Usage, args);
        Data = values.GetValueOrDefault("--data", "data");
        Content = values.GetValueOrDefault("--content", "content");
        Port = Number("--port", 25000);
        (Inquiry, Translation) = (Number("--inquiry", Usual(31000)), Number("--translation", Usual(30000)));
        (Terms, Privacy) = (Number("--terms", Usual(8801)), Number("--privacy", Usual(8802)));
        (Community, Store) = (Number("--community", Usual(8803)), Number("--store", Usual(8804)));
        EndAfter = values.ContainsKey("--end-after") ? TimeSpan.FromSeconds(Number("--end-after", 0, int.MaxValue)) : null;
    }

    public string Data { get; }
    public string Content { get; }
    public int Port { get; }
    public int Inquiry { get; }
    public int Translation { get; }
    public int Terms { get; }
    public int Privacy { get; }
    public int Community { get; }
    public int Store { get; }
    public TimeSpan? EndAfter { get; }

    int Usual(int port) => Port == 0 ? 0 : port;

    int Number(string name, int otherwise, int most = 65535)
    {
        if (!values.TryGetValue(name, out var text))
            return otherwise;
        return int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number <= most
            ? number : throw new FormatException($"{name} is '{text}' where a number up to {most} is expected");
    }
}
