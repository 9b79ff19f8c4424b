using System.Runtime.InteropServices;
using Desktop;
using Engine;
using Engine.Platform;
using Engine.Text;
using GameStruct;
using Kestrune;

var driver = OperatingSystem.IsWindows() ? "install the driver of the graphics card" : "on Debian and Ubuntu: apt install libgl1";
var noWindow = $$"""
    sardove: no window can be opened: {0}
    It needs a display and OpenGL 3; {{driver}}
    """;
const string NoPicture = """
    sardove: no picture can be taken: {0}
    It needs OpenGL 3 and EGL; on Debian and Ubuntu: apt install libgl1 libegl1 libgl1-mesa-dri
    """;

if (args is [LocalServer.Role, .. var switches])
    return Server.Program.Main(switches).GetAwaiter().GetResult();

Terminal.Join();
LastingConsole.Begin();
if (args is ["--help"])
{
    Console.WriteLine(Options.Usage);
    return 0;
}

Options options;
PlayFolders? folders = null;
string content, assets;
LocalServer? server;
var console = Console.Error;
try
{
    options = new(args);
    folders = new(options);
    LogFile.Begin(folders.Data);
    HeadStart.Take(folders.Data);
    (content, assets) = (Folders.Need("content"), Folders.Need("assets"));
    server = options.Server == null ? LocalServer.Start(folders.World, content, folders.ArePassing) : null;
}
catch (Exception e) when (e is FormatException or IOException or UnauthorizedAccessException)
{
    folders?.Dispose();
    Terminal.Refuse($"sardove: {e.Message}");
    return e is FormatException ? 2 : 1;
}

var setup = new GameSetup
{
    Seed = options.Seed,
    Content = content,
    Assets = assets,
    Data = folders.Data,
    SystemFonts = SystemFonts.For,
    Code = [ClientGame.Code],
    Device = DeviceInfo.Read(Sdl.Locale),
    Platform = new() { Links = new SystemLinks() },
    Log = line => (line.Split(':')[0] is "error" or "refused" ? Console.Error : console).WriteLine(line),
};

NativeWindow? window = null;
try
{
    Sdl.Prepare(display: !options.IsHidden);
    window = new(options, setup, () =>
    {
        ClientGame.Begin(server?.Place ?? Task.FromResult(options.Server!));
        Game.Scenes.Unloaded += static scene =>
        {
            if (scene.Name == SceneUtil.LoadingScene)
                HeadStart.Finish();
        };
    });
    if (!options.IsHidden && !Sdl.HasDisplay)
        return Refuse("there is no display");

    // When the machine shuts down, and after Ctrl+C or closing the terminal, quit normally so that the latest progress is saved.
    using PosixSignalRegistration end = EndOn(PosixSignal.SIGTERM), interrupt = EndOn(PosixSignal.SIGINT), hangUp = EndOn(PosixSignal.SIGHUP);
    window.Run();
    return 0;
}
catch (Exception e) when (window is not { IsOpen: true })
{
    return Refuse(window != null && Sdl.Error is { Length: > 0 } reason ? reason : e.GetBaseException().Message);
}
finally
{
    window?.Dispose();
    server?.Dispose();
    folders.Dispose();
}

PosixSignalRegistration EndOn(PosixSignal kind) => PosixSignalRegistration.Create(kind, signal =>
{
    signal.Cancel = window.IsOpen;
    Game.Post(Game.Quit);
});

int Refuse(string reason)
{
    Terminal.Refuse(string.Format(null, options.IsHidden ? NoPicture : noWindow, reason));
    return 1;
}
