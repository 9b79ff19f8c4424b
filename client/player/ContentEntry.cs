using static GameStruct.ContentQuotaType;
using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>A fight that can be entered a limited number of times a day, and the quota that counts its entries.</summary>
/// <param name="Code">Its name in log reports; empty if its entries are not reported.</param>
public sealed record ContentEntry(BattleContentsType Fight, ContentQuotaType Quota, string Code = "")
{
    public static readonly ContentEntry Dungeon = new(DUNGEON, DUNGEON_FREE_ENTRANCE, "DGE");
    public static readonly ContentEntry Raid = new(RAID, RAID_FREE_ENTRANCE, "RDE");
    public static readonly ContentEntry Tower = new(TOWER, TOWER_FREE_ENTRANCE, "TWE");
    public static readonly ContentEntry Defence = new(DEFENSIVE_BATTLE, DEFENSIVE_BATTLE_FREE_ENTRANCE, "DFBE");
    public static readonly ContentEntry EventDungeon = new(EVENT_DUNGEON, EVENT_DUNGEON_ENTRANCE, "EDGE");
    public static readonly ContentEntry Devil = new(DEVILS_WORLD, DEVILS_WORLD_FREE_ENTRANCE, "DVE");
    public static readonly ContentEntry Promotion = new(PROMOTION, PROMOTION_ENTRANCE);

    /// <summary>The server subtracts the entries: the client only checks <see cref="MayEnter"/> and then requests the duel.</summary>
    public static readonly ContentEntry Duel = new(DUEL, DUEL_FREE_ENTRANCE);

    /// <param name="door">The id of the dungeon or devil, which have separate quotas; 1 for all other fights.</param>
    public int Left(int door = 1) => new Quota(Quota, door).Left;

    /// <summary>"Free entries 2/3", from the text with this alias.</summary>
    public string LeftText(string alias, int door = 1) => new Quota(Quota, door).In(alias);

    /// <summary>The entries left and the time of the next refill.</summary>
    public string LeftAndResetText()
    {
        var reset = DataText.Instance.GetTextValue("TEXT_DUEL_QUOTA_RESET_DESC", new Quota(Quota).RefillTime);
        return $"{LeftText("TEXT_DUEL_LEFT_QUOTA")} <color=#bfbfbf>({reset})</color>";
    }

    /// <summary>False if the player can't enter. Shows the reason as a toast, but not for a second tap while the next fight is loading.</summary>
    public bool MayEnter(int door = 1)
    {
        if (Battle.Instance.IsLeaving)
            return false;

        var refusal = !Battle.IsInLeague ? "TEXT_CANNOT_USE_CONTENTS_DURING_BATTLE_CHALLENGE"
            : Left(door) <= 0 ? "TEXT_NOTIFICATION_NOT_ENOUGH_CONTENTQUOTA"
            : null;
        if (refusal != null)
            Player.Say(refusal);
        return refusal == null;
    }
}
