using Ostrel;

namespace Kestrune;

/// <summary>
/// Requests that cost or earn something. Each is saved with the player's state until its answer arrives, and sent again after the next login. The
/// server recognises a repeated request by its number, and then only repeats the answer.
/// </summary>
public static class KeptRequests
{
    static long latest;

    static KeptRows<KeptRequest> Rows => BinaryLog.Instance.Requests;

    /// <summary>Saves the request together with what the player has paid for it, then sends it.</summary>
    public static void Send<T>(T body) where T : struct
    {
        var id = MessageTypes.IdOf(typeof(T));
        var request = new KeptRequest { UserNo = Player.Instance.UserNo, Id = id, Number = NewNumber(), Body = MessageBodies.Pack(id, body) };
        Rows.Add([request]);
        if (NetworkManager.Instance.IsConnected())
            NetworkManager.Instance.NetworkLoading(id);
        BinaryLog.Instance.SaveBefore(() => Send(request));
    }

    public static bool Awaits(PROTOCOL request) => Rows.All.Any(row => row.Id == request);

    /// <summary>The request that an answer or a refusal settles; null where none was kept.</summary>
    public static KeptRequest? Settle(PROTOCOL answer)
    {
        var request = Rows.All.FirstOrDefault(row => answer - row.Id is 1 or 2);
        Rows.Remove(row => row == request);
        return request;
    }

    public static object? BodyOf(KeptRequest request) => MessageBodies.Unpack(request.Id, request.Body);

    /// <summary>Sends all saved requests again. Called after a login that keeps the local state, in which they are paid.</summary>
    public static void Resume()
    {
        Rows.Remove(static row => row.UserNo != Player.Instance.UserNo);
        foreach (var request in Rows.All)
        {
            request.IsLate = true;
            Send(request);
        }
    }

    /// <summary>Drops all saved requests. Called after a login that takes the server's state, in which nothing was paid for them.</summary>
    public static void Forget() => Rows.Remove(static _ => true);

    static void Send(KeptRequest request) => NetworkManager.Instance.Send(MessageBodies.Write(request.Id, BodyOf(request), request.Number));

    // The server time in hundredths of a second, or the next number if that is taken. As an int it repeats after more than a year, when the server
    // no longer has the old answers.
    static int NewNumber()
    {
        latest = Math.Max(latest + 1, DataServer.Instance.GetServerTime().Ticks / (TimeSpan.TicksPerSecond / 100));
        return unchecked((int)latest);
    }
}
