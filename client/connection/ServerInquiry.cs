using System.Globalization;
using System.Net;

namespace Kestrune;

/// <summary>Asks where the game server is.</summary>
static class ServerInquiry
{
    /// <summary>The timeout for connecting and for the answer together.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    /// <summary>Returns null without an answer, or if the answer is not a numeric address and a port.</summary>
    public static async Task<IPEndPoint?> Ask(string address, int port, string version, Action asked) =>
        await WebSocketQuestion.Ask(address, port, version, Patience, asked).ConfigureAwait(false) is { } answer ? Parse(answer) : null;

    /// <summary>Reads "address:port". Further parts are ignored.</summary>
    public static IPEndPoint? Parse(string answer) =>
        answer.Split(':') is [var host, var port, ..]
        && IPAddress.TryParse(host, out var address)
        && int.TryParse(port, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
        && number is > 0 and <= IPEndPoint.MaxPort
            ? new(address, number)
            : null;
}
