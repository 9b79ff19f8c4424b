namespace Kestrune;

/// <summary>The server's clock: what it said at login, and what has passed on this machine since.</summary>
public sealed class DataServer : SingletonObject<DataServer>
{
    DateTime? serverTime;
    DateTimeOffset clientTime;

    public override void PreInit() { }
    public override void Init() => IsInitialized = true;
    public override void Release() { }

    public void SetServerTime(DateTime server) => (serverTime, clientTime) = (server, Game.Setup.Clock.GetUtcNow());

    /// <summary>Before the first login it is the machine's own local time.</summary>
    public DateTime GetServerTime() =>
        // Differences are taken in universal time, so that a change to summer time moves nothing.
        serverTime is { } server ? server + (Game.Setup.Clock.GetUtcNow() - clientTime) : Game.Setup.Clock.GetLocalNow().DateTime;
}
