namespace Ostrel;

/// <summary>Sends a heartbeat every 30 seconds to keep an idle connection open.</summary>
sealed class CHeartbeatSender(CUserToken server)
{
    const float Interval = 30;
    float elapsed_time;

    public void update(float time)
    {
        elapsed_time += time;
        if (elapsed_time < Interval)
            return;

        elapsed_time = 0;
        server.send(CPacket.create(CUserToken.SYS_UPDATE_HEARTBEAT));
    }
}
