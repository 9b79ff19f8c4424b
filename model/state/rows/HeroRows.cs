[Serializable]
public sealed class HeroProperty
{
    public long UserNo;
    public byte Type; // CreatureType
    public int DataId, Level;
    public double Exp;
    public int Count;
    public byte TranscendenceLevel, AppearanceHead, AppearanceHair, EquipState;
}

/// <summary>The stat points of one creature type, in three blocks for three ranges of the hero's level.</summary>
[Serializable]
public sealed class HeroStatusProperty
{
    public long UserNo;
    public byte DataId; // CreatureType
    public int StatPoint;
    public short StatusStr, StatusHp, StatusLuck, StatusCri;
    public short StatusStr2, StatusHp2, StatusLuck2, StatusCri2;
    public short StatusStr3, StatusHp3, StatusLuck3, StatusCri3;
}

[Serializable]
public sealed class HeroAbilityProperty
{
    public long UserNo;
    public byte DataId, AbilityType;
    public int AbilityValue;
}

[Serializable]
public sealed class HeroPassiveProperty
{
    public long UserNo;
    public int HeroId, PassiveId;
    public short Level;
}

[Serializable]
public sealed class SkillProperty
{
    public long UserNo;
    public byte Type; // CreatureType
    public int DataId, Count;
    public short Level;
    public byte TranscendenceLevel;
}

/// <summary>A deck of five skills; 0 is an empty slot.</summary>
[Serializable]
public sealed class ActionSkillDeckProperty
{
    public const int Slots = 5;

    public long UserNo;
    public byte DeckIndex;
    public short[] SkillIdList = new short[Slots];
}
