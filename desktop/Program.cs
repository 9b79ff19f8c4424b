using Desktop;
using Engine;
using Engine.Platform;
using Engine.Text;
using Kestrune;

const string NoWindow = """
    sardove: no window can be opened: {0}
    It needs a display and OpenGL 3; on Debian and Ubuntu: apt install libgl1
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

Sdl.Prepare(display: !options.IsHidden);
GameHost host;
try
{
    host = new(options, setup, () => ClientGame.Begin(server?.Place() ?? options.Server!));
}
catch (Exception e) when (e is Microsoft.Xna.Framework.Graphics.NoSuitableGraphicsDeviceException or DllNotFoundException or InvalidOperationException)
{
    Console.Error.WriteLine(NoWindow, e.Message);
    return 1;
}

using (host)
{
    if (!options.IsHidden && !Sdl.HasDisplay)
    {
        Console.Error.WriteLine(NoWindow, "there is no display");
        return 1;
    }

    host.Run();
}

return 0;
