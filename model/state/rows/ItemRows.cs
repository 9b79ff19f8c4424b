using GameStruct;

[Serializable]
public sealed class ItemProperty
{
    public long UserNo;
    public ItemType ItemType;
    public int ItemId;
    public long Count;
    public DateTime Created, Expired;
}

[Serializable]
public sealed class EquipmentProperty
{
    public long UserNo;
    public EquipmentType Type;
    public CreatureType CreatureType;
    public int DataId, EnhancementStep, Count;
    public byte EquipState;
}

[Serializable]
public sealed class EquipmentCollectionProperty
{
    public long UserNo;
    public int DataId;
    public short Level;
}

[Serializable]
public sealed class CostumeProperty
{
    public long UserNo;
    public byte Type; // CostumeType
    public short DataId;
    public byte EquipState;
}

[Serializable]
public sealed class PetProperty
{
    public long UserNo;
    public int DataId;
    public short Level;
    public byte EquipState;
}

[Serializable]
public sealed class RingProperty
{
    public long UserNo;
    public int DataId, Count;
}

[Serializable]
public sealed class RingCollectionProperty
{
    public long UserNo;
    public int DataId;
    public short Level;
}

[Serializable]
public sealed class SpecialRingProperty
{
    public long UserNo;
    public int DataId;
    public short Level;
}

[Serializable]
public sealed class DimensionSwordProperty
{
    public long UserNo;
    public byte Type; // DimensionSwordType
    public short DataId, Level;
}
