using System.Globalization;
using System.Net;

namespace Kestrune;

/// <summary>Asks where the game server is.</summary>
static class ServerInquiry
{
    /// <summary>Half of it to be heard.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    /// <summary>Null where nobody answers, or answers with anything but a numeric address and a port.</summary>
    public static async Task<IPEndPoint?> Ask(string address, int port, string version, Action asked) =>
        await WebSocketQuestion.Ask(address, port, version, Patience, asked).ConfigureAwait(false) is { } answer ? Parse(answer) : null;

    /// <summary>Further pieces after the port are for others.</summary>
    public static IPEndPoint? Parse(string answer) =>
        answer.Split(':') is [var host, var port, ..]
        && IPAddress.TryParse(host, out var address)
        && int.TryParse(port, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
        && number is > 0 and <= IPEndPoint.MaxPort
            ? new(address, number)
            : null;
}
