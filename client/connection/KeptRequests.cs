using Ostrel;

namespace Kestrune;

/// <summary>
/// Requests that cost or bring something. Each is kept together with the state until its answer is there, whatever ends the game or the
/// connection, and goes out again after the next login. The server knows it by its number: what it has carried out it only answers again.
/// </summary>
public static class KeptRequests
{
    static long latest;

    static KeptRows<KeptRequest> Rows => BinaryLog.Instance.Requests;

    /// <summary>It goes out as soon as the disk has it, and with it what the player has paid.</summary>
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

    /// <summary>After a login with the state that has paid for them.</summary>
    public static void Resume()
    {
        Rows.Remove(static row => row.UserNo != Player.Instance.UserNo);
        foreach (var request in Rows.All)
        {
            request.IsLate = true;
            Send(request);
        }
    }

    /// <summary>After a login with another state.</summary>
    public static void Forget() => Rows.Remove(static _ => true);

    static void Send(KeptRequest request) => NetworkManager.Instance.Send(MessageBodies.Write(request.Id, BodyOf(request), request.Number));

    // Hundredths of a second, which begin anew after more than a year: the server remembers a few answers of each player. What is asked within
    // one has numbers of its own all the same.
    static int NewNumber()
    {
        latest = Math.Max(latest + 1, DataServer.Instance.GetServerTime().Ticks / (TimeSpan.TicksPerSecond / 100));
        return unchecked((int)latest);
    }
}
