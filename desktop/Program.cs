using Desktop;
using Engine;
using Engine.Platform;
using Engine.Text;
using Kestrune;

const string NoWindow = """
    sardove: no window can be opened: {0}
    It needs a display and OpenGL 3; on Debian and Ubuntu: apt install libgl1
    """;
const string NoPicture = """
    sardove: no picture can be taken: {0}
    It needs OpenGL 3 and EGL; on Debian and Ubuntu: apt install libgl1 libegl1 libgl1-mesa-dri
    """;

if (args is ["--help"])
{
    Console.WriteLine(Options.Usage);
    return 0;
}

Options options;
try
{
    options = new(args);
}
catch (FormatException e)
{
    Console.Error.WriteLine($"sardove: {e.Message}");
    return 2;
}

var content = Folders.Need("content");
using var server = options.Server == null ? LocalServer.Start(options.World, content) : null;
var setup = new GameSetup
{
    Seed = options.Seed,
    Content = content,
    Assets = Folders.Need("assets"),
    Data = options.Data,
    SystemFonts = SystemFonts.For,
    Code = [ClientGame.Code],
    Device = DeviceInfo.Read(),
    Platform = new() { Links = new SystemLinks() },
    Log = Console.Error.WriteLine,
};

GameHost? host = null;
try
{
    Sdl.Prepare(display: !options.IsHidden);
    host = new(options, setup, () => ClientGame.Begin(server?.Place() ?? options.Server!));
    if (!options.IsHidden && !Sdl.HasDisplay)
        return Refuse("there is no display");

    host.Run();
    return 0;
}
catch (Exception e) when (host is not { IsOpen: true })
{
    return Refuse(host != null && Sdl.Error is { Length: > 0 } reason ? reason : e.GetBaseException().Message);
}
finally
{
    host?.Dispose();
}

int Refuse(string reason)
{
    Console.Error.WriteLine(options.IsHidden ? NoPicture : NoWindow, reason);
    return 1;
}
