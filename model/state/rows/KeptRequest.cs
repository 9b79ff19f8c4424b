/// <summary>A request that costs or brings something, while its answer is awaited.</summary>
[Serializable]
public sealed class KeptRequest
{
    public long UserNo;
    public PROTOCOL Id;
    public int Number; // in the frame: by it the server knows one that comes again
    public byte[] Body = [];
    public bool IsLate; // of an earlier run
}
