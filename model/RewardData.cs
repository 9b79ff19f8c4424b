namespace GameStruct;

/// <summary>What is given, which one of its kind, and how much.</summary>
[Serializable]
public sealed class RewardData
{
    public ItemType ItemType;
    public int DataId;
    public double Value;
}
