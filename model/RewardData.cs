namespace GameStruct;

/// <summary>A reward: the kind of item, its id and the amount.</summary>
[Serializable]
public sealed class RewardData
{
    public ItemType ItemType;
    public int DataId;
    public double Value;
}
