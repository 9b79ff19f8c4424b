using System.Diagnostics;
using System.Net;

namespace Bench.Server;

/// <summary>The game server in a process of its own, with a temporary data folder.</summary>
/// <param name="content">The folder of the game's content. Without it the server has no tables.</param>
sealed class ServerProcess(string? content = null) : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("server").FullName;
    Process? process;

    public long Megabytes
    {
        get
        {
            process!.Refresh();
            return process.WorkingSet64 >> 20;
        }
    }

    public async Task<IPEndPoint> Start()
    {
        var program = Path.Combine(AppContext.BaseDirectory, "sardove-server");
        string[] arguments = ["--port", "0", "--data", folder, "--content", content ?? folder];
        process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true })!;
        var note = await process.StandardOutput.ReadLineAsync();
        _ = process.StandardOutput.ReadToEndAsync();
        return IPEndPoint.Parse(note!.Split("game=")[1].Split(' ')[0]);
    }

    public void Kill()
    {
        process!.Kill();
        process.WaitForExit();
        process.Dispose();
    }

    public void Dispose()
    {
        Kill();
        Directory.Delete(folder, recursive: true);
    }
}
