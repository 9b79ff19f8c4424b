namespace Kestrune;

/// <summary>Reports gains and spending to the server, which can check them against the state.</summary>
public sealed class ClientLogging : SingletonObject<ClientLogging>
{
    public override void PreInit() { }
    public override void Init() { }
    public override void Release() { }

    /// <param name="content">A code of what happened, one of where, and the values: "AD, CP, val:10, cur:20".</param>
    public void Send(
        string content, ClientLoggingType logType = ClientLoggingType.NONE,
        long logValue1 = 0, long logValue2 = 0, long logValue3 = 0, long logValue4 = 0, long logValue5 = 0) =>
        SendPacket.Server.ClientLogReq(content, (int)logType, logValue1, logValue2, logValue3, logValue4, logValue5);
}
