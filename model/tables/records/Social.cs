namespace GameStruct;

public sealed class GuildEmblemData
{
    [Column("data_id")] public int DataId;
    [Column("icon_img")] public string IconName = "";
}

public sealed class GuildLevelData
{
    [Column("level")] public int Level;
    [Column("max_member")] public int MaxMember;
    [Column("max_coleader")] public int MaxColeader;
}

public sealed class GuildBuffData
{
    [Column("data_id")] public int Id;
    [Column("buff_ability")] public AbilityType BuffAbility;
    [Column("buff_value")] public double BuffValue;
    [Column("buff_time")] public int BuffTime;
    [Column("guild_point_cost")] public long GuildPointCost;
    [Column("diamond_cost")] public long DiamondCost;
}

public sealed class SystemChatData
{
    [Column("msg_type")] public SystemMsgType MsgType;
    [Column("league")] public LeagueType League;
    [Column("item_grade")] public ItemGrade Grade;
}

public sealed class DummyNameData
{
    [Column("name")] public string DummyName = "";
    [Column("code")] public string CountryCode = "";
}

public sealed class DummyInfoData
{
    [Column("head")] public int Head;
    [Column("hair")] public int Hair;
    [Column("e_w")] public int WeaponId;
    [Column("e_s")] public int ShieldId;
    [Column("e_s_w")] public int SecondaryWeaponId;
    [Column("e_a")] public int ArmorId;
    public List<int> SkillList = [];
    [Column("pet")] public int PetId;
}

public sealed class NationFlagData
{
    [Column("code")] public string CountryCode = "";
    [Column("icon_img")] public string IconImg = "";
    [Column("en")] public string Name = "";
}

public sealed class AppearanceData
{
    public List<string> HeadList = [];
    public List<string> HairList = [];
}
