namespace Ostrel;

/// <summary>Sends heartbeats to keep an idle connection open: driven by game time through <see cref="update"/>, or by a timer.</summary>
/// <param name="interval">The time between two heartbeats in seconds.</param>
sealed class CHeartbeatSender(CUserToken server, uint interval, TimeProvider clock) : IDisposable
{
    readonly ITimer timer_heartbeat =
        clock.CreateTimer(static server => send((CUserToken)server!), server, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
    float elapsed_time;

    public void update(float time)
    {
        elapsed_time += time;
        if (elapsed_time < interval)
            return;

        elapsed_time = 0;
        send(server);
    }

    /// <summary>Starts the timer with a first heartbeat.</summary>
    public void play()
    {
        elapsed_time = 0;
        timer_heartbeat.Change(TimeSpan.Zero, TimeSpan.FromSeconds(interval));
    }

    public void stop()
    {
        elapsed_time = 0;
        timer_heartbeat.Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
    }

    public void Dispose() => timer_heartbeat.Dispose();

    static void send(CUserToken server) => server.send(CPacket.create(CUserToken.SYS_UPDATE_HEARTBEAT));
}
