using System.Globalization;
using System.Net;
using System.Net.WebSockets;
using System.Text;
using GameStruct;

namespace Server.Hosts;

/// <summary>Makes sure that a data folder has only one server: the server locks a file there and writes its addresses to another.</summary>
sealed class Presence : IDisposable
{
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(100), Patience = TimeSpan.FromSeconds(30);

    /// <summary>Error codes for a file that another process has locked.</summary>
    const int HeldOnLinux = 11, HeldOnMac = 35, HeldOnWindows = 32;

    readonly FileStream held;

    Presence(FileStream held) => this.held = held;

    /// <summary>Locks the folder. If another server runs there, returns null and that server's addresses.</summary>
    public static async Task<(Presence? Own, string Note)> Take(string folder, TimeProvider clock)
    {
        Directory.CreateDirectory(folder);
        for (var begin = clock.GetTimestamp(); clock.GetElapsedTime(begin) < Patience;)
        {
            try
            {
                return (new(new(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None)), "");
            }
            catch (IOException e) when ((e.HResult & 0xffff) is HeldOnLinux or HeldOnMac or HeldOnWindows)
            {
                // Another server is starting, running or ending.
            }

            if (await Ask(Path.Combine(folder, "address")).ConfigureAwait(false) is { } note)
                return (null, note);
            await Task.Delay(Pause, clock).ConfigureAwait(false);
        }

        throw new TimeoutException($"another server uses {folder}, but does not answer");
    }

    /// <summary>Writes the server's addresses to the folder, where later starts find them.</summary>
    public void Announce(string note)
    {
        var path = Path.Combine(Path.GetDirectoryName(held.Name)!, "address");
        File.WriteAllText(path + ".new", note);
        File.Move(path + ".new", path, overwrite: true);
    }

    public void Dispose() => held.Dispose();

    /// <summary>Returns the running server's addresses if it answers. The inquiry also keeps that server from ending right now.</summary>
    static async Task<string?> Ask(string path)
    {
        try
        {
            var note = await File.ReadAllTextAsync(path).ConfigureAwait(false);
            var port = int.Parse(note.Split("inquiry=")[1].Split(' ')[0], CultureInfo.InvariantCulture);
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(1));
            using var socket = new ClientWebSocket();
            socket.Options.Proxy = null;
            await socket.ConnectAsync(new($"ws://{IPAddress.Loopback}:{port}"), patience.Token).ConfigureAwait(false);
            var question = Encoding.UTF8.GetBytes(VersionReqPacket.Current);
            await socket.SendAsync(question, WebSocketMessageType.Text, true, patience.Token).ConfigureAwait(false);
            var answer = await socket.ReceiveAsync(new byte[64], patience.Token).ConfigureAwait(false);
            return answer.MessageType == WebSocketMessageType.Text ? note : null;
        }
        catch (Exception e) when (e is IOException or FormatException or IndexOutOfRangeException or WebSocketException or OperationCanceledException)
        {
            return null;
        }
    }
}
