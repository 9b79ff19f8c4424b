using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;

namespace Server.Hosts;

/// <summary>A small web server on the loopback address. Browsers get a fixed page, WebSocket messages an answer.</summary>
sealed class WebHost : IDisposable
{
    /// <summary>The pause after a failed accept.</summary>
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(100);

    const int LongestHeader = 8192;
    const int LongestText = 4096;
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    readonly TcpListener listener;
    readonly string page;
    readonly Func<string, string?> answer;
    readonly CancellationTokenSource ending = new();

    /// <param name="port">0 for any free port.</param>
    /// <param name="page">The HTML page for browsers.</param>
    /// <param name="answer">Returns the reply to a WebSocket message, or null for none.</param>
    public WebHost(int port, string page, Func<string, string?> answer)
    {
        (this.page, this.answer) = (page, answer);
        listener = new(IPAddress.Loopback, port);
        listener.Start();
        _ = Accept();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public void Dispose()
    {
        ending.Cancel();
        listener.Dispose();
    }

    async Task Accept()
    {
        while (!ending.IsCancellationRequested)
        {
            try
            {
                _ = Serve(await listener.AcceptTcpClientAsync(ending.Token).ConfigureAwait(false));
            }
            catch (SocketException) when (!ending.IsCancellationRequested)
            {
                // A client that has already disconnected must not stop the listener.
                await Task.Delay(Pause).ConfigureAwait(false);
            }
            catch (Exception e) when (IsEnd(e))
            {
                // The listener has been closed.
            }
        }
    }

    async Task Serve(TcpClient client)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(ending.Token);
        patience.CancelAfter(Patience);
        try
        {
            using (client)
            {
                var stream = client.GetStream();
                var header = await ReadHeader(stream, patience.Token).ConfigureAwait(false);
                if (Field(header, "Sec-WebSocket-Key") is { } key)
                    await Talk(stream, key, patience.Token).ConfigureAwait(false);
                else
                    await Show(stream, patience.Token).ConfigureAwait(false);
            }
        }
        catch (Exception e) when (IsEnd(e) || e is WebSocketException)
        {
            // The client has disconnected, was too slow or sent an invalid request.
        }
    }

    async Task Show(NetworkStream stream, CancellationToken patience)
    {
        var body = Encoding.UTF8.GetBytes(page);
        var header = $"HTTP/1.1 200 OK\r\nContent-Type: text/html; charset=utf-8\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(header), patience).ConfigureAwait(false);
        await stream.WriteAsync(body, patience).ConfigureAwait(false);
    }

    async Task Talk(NetworkStream stream, string key, CancellationToken patience)
    {
#pragma warning disable CA5350 // The WebSocket handshake requires SHA-1, and does not rely on it for security.
        var accept = Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11")));
#pragma warning restore CA5350
        var header = $"HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: {accept}\r\n\r\n";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(header), patience).ConfigureAwait(false);
        using var socket = WebSocket.CreateFromStream(stream, new WebSocketCreationOptions { IsServer = true });
        var buffer = new byte[LongestText];
        while (true)
        {
            var received = await socket.ReceiveAsync(buffer, patience).ConfigureAwait(false);
            if (received.MessageType == WebSocketMessageType.Close || !received.EndOfMessage)
            {
                await socket.CloseAsync(WebSocketCloseStatus.NormalClosure, null, patience).ConfigureAwait(false);
                return;
            }

            if (answer(Encoding.UTF8.GetString(buffer, 0, received.Count)) is { } reply)
                await socket.SendAsync(Encoding.UTF8.GetBytes(reply), WebSocketMessageType.Text, true, patience).ConfigureAwait(false);
        }
    }

    // Reads single bytes, as everything after the header belongs to the WebSocket.
    static async Task<string> ReadHeader(NetworkStream stream, CancellationToken patience)
    {
        var header = new StringBuilder();
        var one = new byte[1];
        while (header.Length < LongestHeader && await stream.ReadAsync(one, patience).ConfigureAwait(false) > 0)
        {
            header.Append((char)one[0]);
            if (one[0] == '\n' && header.Length >= 4 && header.ToString(header.Length - 4, 4) == "\r\n\r\n")
                return header.ToString();
        }

        throw new IOException("the header has no end");
    }

    static string? Field(string header, string name) => header.Split("\r\n").Select(static line => line.Split(':', 2))
        .FirstOrDefault(parts => parts.Length == 2 && parts[0].Equals(name, StringComparison.OrdinalIgnoreCase))?[1].Trim();

    static bool IsEnd(Exception e) => e is IOException or SocketException or ObjectDisposedException or OperationCanceledException;
}
