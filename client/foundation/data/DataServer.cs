namespace Kestrune;

/// <summary>The server clock: the server's time at login plus the time that has passed on this machine since.</summary>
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

    /// <summary>Converts a server time to the player's time zone, for display only: rules use the server time.</summary>
    public static DateTime ToLocal(DateTime time) =>
        TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(time, DateTimeKind.Utc), Game.Setup.Clock.LocalTimeZone);

    /// <summary>"2026-05-04 21:30:00", by the player's own clock.</summary>
    public static string Show(DateTime time) => $"{ToLocal(time):yyyy-MM-dd HH:mm:ss}";
}
