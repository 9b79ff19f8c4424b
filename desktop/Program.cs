using Desktop;
using Engine;
using Engine.Platform;
using Engine.Text;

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

var setup = new GameSetup
{
    Seed = options.Seed,
    Content = Folder("content"),
    Assets = Folder("assets"),
    Data = options.Data,
    SystemFonts = SystemFonts.For,
    Device = DeviceInfo.Read(),
    Platform = new() { Links = new SystemLinks() },
    Log = Console.Error.WriteLine,
};

Sdl.Prepare(display: options.Shot == null);
GameHost host;
try
{
    host = new(options, setup, static () => Game.Scenes.Load("start"));
}
catch (Exception e) when (e is Microsoft.Xna.Framework.Graphics.NoSuitableGraphicsDeviceException or DllNotFoundException or InvalidOperationException)
{
    Console.Error.WriteLine(NoWindow, e.Message);
    return 1;
}

using (host)
    host.Run();
return 0;

// Beside the program where it was published, else in the source tree that it was built in.
static string Folder(string name)
{
    for (var folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
    {
        if (Directory.Exists(Path.Combine(folder, name)))
            return Path.Combine(folder, name);
    }

    throw new DirectoryNotFoundException($"the game's folder '{name}' is missing");
}
