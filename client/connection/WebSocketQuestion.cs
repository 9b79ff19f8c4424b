using System.Net.WebSockets;
using System.Text;

namespace Kestrune;

/// <summary>Sends one text to a server and returns the text that it answers.</summary>
static class WebSocketQuestion
{
    const int LongestAnswer = 4096;

    /// <summary>Returns null if there is no answer in time.</summary>
    /// <param name="asked">Is called on another thread, once the question has been sent.</param>
    public static async Task<string?> Ask(string address, int port, string question, TimeSpan time, Action? asked = null)
    {
        using var patience = new CancellationTokenSource(time);
        try
        {
            using var socket = new ClientWebSocket();
            // The game itself connects directly too. A proxy from the player's settings could not reach a server on this machine.
            socket.Options.Proxy = null;
            await socket.ConnectAsync(new($"ws://{address}:{port}"), patience.Token).ConfigureAwait(false);
            var bytes = Encoding.UTF8.GetBytes(question);
            await socket.SendAsync(bytes, WebSocketMessageType.Text, endOfMessage: true, patience.Token).ConfigureAwait(false);
            asked?.Invoke();
            var answer = new byte[LongestAnswer];
            var received = await socket.ReceiveAsync(answer, patience.Token).ConfigureAwait(false);
            return received.MessageType == WebSocketMessageType.Text ? Encoding.UTF8.GetString(answer, 0, received.Count) : null;
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or UriFormatException)
        {
            return null;
        }
    }
}
