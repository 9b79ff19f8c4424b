using System.Globalization;
using System.Net;
using System.Net.WebSockets;
using System.Text;

namespace Kestrune;

/// <summary>Asks where the game server is.</summary>
static class ServerInquiry
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    /// <summary>Null where nobody answers, or answers with anything but a numeric address and a port.</summary>
    public static async Task<IPEndPoint?> Ask(string address, int port, string version)
    {
        using var patience = new CancellationTokenSource(Patience);
        try
        {
            using var socket = new ClientWebSocket();
            await socket.ConnectAsync(new($"ws://{address}:{port}"), patience.Token).ConfigureAwait(false);
            await socket.SendAsync(Encoding.UTF8.GetBytes(version), WebSocketMessageType.Text, endOfMessage: true, patience.Token).ConfigureAwait(false);
            var answer = new byte[256];
            var received = await socket.ReceiveAsync(answer, patience.Token).ConfigureAwait(false);
            return Parse(Encoding.UTF8.GetString(answer, 0, received.Count));
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or UriFormatException)
        {
            return null;
        }
    }

    /// <summary>Further pieces after the port are for others.</summary>
    public static IPEndPoint? Parse(string answer) =>
        answer.Split(':') is [var host, var port, ..]
        && IPAddress.TryParse(host, out var address)
        && int.TryParse(port, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
        && number is > 0 and <= IPEndPoint.MaxPort
            ? new(address, number)
            : null;
}
