using System.Data.Common;
using GameStruct;
using Server;
using Server.Hosts;

try
{
    if (args is ["--help"])
    {
        Console.WriteLine(Options.Usage);
        return 0;
    }

    var options = new Options(args);
    var (presence, note) = await Presence.Take(options.Data, TimeProvider.System);
    if (presence == null)
    {
        Console.WriteLine($"ready {note}");
        return 0;
    }

    HeadStart.Take(options.Data);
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
catch (Exception e) when (e is IOException or FormatException or InvalidDataException or UnauthorizedAccessException or DbException)
{
    Console.Error.WriteLine($"sardove-server: {e.Message}");
    return 1;
}
