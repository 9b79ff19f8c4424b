[Serializable]
public sealed class TrainingProperty
{
    public long UserNo;
    public int DataId;
    public short Level;
    public DateTime Finished;
    public byte Progress; // 1 while it runs
}

[Serializable]
public sealed class MedalProperty
{
    public long UserNo;
    public byte Type; // MedalType
    public byte AbilityType;
    public short Level;
}

[Serializable]
public sealed class ArtifactProperty
{
    public long UserNo;
    public byte AbilityType;
    public short Level;
    public int Count;
}

[Serializable]
public sealed class ElixirProperty
{
    public long UserNo;
    public byte CreatureType, ElixirType, AbilityType;
    public short Level;
}

[Serializable]
public sealed class TattooProperty
{
    public long UserNo;
    public byte Type; // TattooType
    public byte PageIndex;
    public int DataId;
    public short Grade;
    public int AbilityValue;
    public byte Locked;
}

[Serializable]
public sealed class BaguaProperty
{
    public long UserNo;
    public byte PageIndex;
    public int DataId;
    public short Grade;
    public int AbilityValue;
    public byte Locked;
}

[Serializable]
public sealed class AssistProperty
{
    public long UserNo;
    public byte CreatureType;
    public int DataId;
    public byte EquipState;
}

[Serializable]
public sealed class AssistOptionProperty
{
    public long UserNo;
    public byte PageIndex, SlotIndex;
    public int DataId;
    public short Grade;
    public int AbilityValue;
    public byte Locked;
}
