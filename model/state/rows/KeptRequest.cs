/// <summary>A request that costs or grants something. It is stored until its answer has arrived.</summary>
[Serializable]
public sealed class KeptRequest
{
    public long UserNo;
    public PROTOCOL Id;
    public int Number; // the frame's sequence number, by which the server recognises a repeated request
    public byte[] Body = [];
    public bool IsLate; // left over from an earlier run of the game
}
