namespace GameStruct;

/// <summary>The player's language; <c>NONE</c> until the player or the device has chosen one.</summary>
public enum Language { NONE = -1, KOREAN, ENGLISH, JAPANESE, CHINESE_SIMPLIFIED, CHINESE_TRADITIONAL, Language_End }

public enum MarketType { MARKET_ANDROID = 1, MARKET_IOS, MARKET_ONESTORE, MarketType_End }

public enum BlockReasonType { NONE, BLACKLIST, TEMPBAN, CHATBAN }

public enum ChatType { CHAT, GUILD_CHAT, SYSTEM_BROADCAST, WHOLE_CHAT }

/// <summary>The event that a system chat line announces.</summary>
public enum SystemMsgType
{
    NONE, ACQUIRE_UPPER_EQUIPMENT, ACQUIRE_UPPER_SKILL, TRANSCEND_SKILL, ENHANCE_EQUIPMENT, ACHIEVE_UPPER_TATTOO,
    ACHIEVE_UPPER_BAGUA, COMPLETE_TATTOO, COMPLETE_BAGUA, SystemMsgType_End
}

/// <summary>The kind of a log message that the client sends.</summary>
public enum ClientLoggingType
{
    NONE, AD_FIELD_BOSS_GIVE_REWARD, AD_GIVE_ATTENDANCE_REWARD, AD_Give_Weekly_Attendance_Reward,
    AD_Get_Duel_Winning_Reward, AD_Get_Raid_Reward, AD_Get_Tower_Reward, AD_Get_MailItem, AD_Get_Ads_Reward,
    AD_Give_Achievement_Reward, AD_Roulette_Reward, AD_Guild_Attendance_Reward, AD_Buy_Shop_Item,
    AD_Extraction_Artifact, AD_Extraction_Emblem, CD_Consume_Dia_Check, CD_Consume_Dia_Check_ForTraining,
    OR_Offline_Reward, UQ_Content_Quota, ClientLoggingType_End
}
