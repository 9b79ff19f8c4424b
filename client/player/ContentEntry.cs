using static GameStruct.ContentQuotaType;
using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>What may be entered a few times a day: the fight behind the door, and what counts the entries.</summary>
/// <param name="Code">What reports call it; without one nothing is reported.</param>
public sealed record ContentEntry(BattleContentsType Fight, ContentQuotaType Quota, string Code = "")
{
    public static readonly ContentEntry Dungeon = new(DUNGEON, DUNGEON_FREE_ENTRANCE, "DGE");
    public static readonly ContentEntry Raid = new(RAID, RAID_FREE_ENTRANCE, "RDE");
    public static readonly ContentEntry Tower = new(TOWER, TOWER_FREE_ENTRANCE, "TWE");
    public static readonly ContentEntry Defence = new(DEFENSIVE_BATTLE, DEFENSIVE_BATTLE_FREE_ENTRANCE, "DFBE");
    public static readonly ContentEntry EventDungeon = new(EVENT_DUNGEON, EVENT_DUNGEON_ENTRANCE, "EDGE");
    public static readonly ContentEntry Devil = new(DEVILS_WORLD, DEVILS_WORLD_FREE_ENTRANCE, "DVE");
    public static readonly ContentEntry Promotion = new(PROMOTION, PROMOTION_ENTRANCE);

    /// <summary>The server takes its entries: it is asked for the duel once the player <see cref="MayEnter"/>.</summary>
    public static readonly ContentEntry Duel = new(DUEL, DUEL_FREE_ENTRANCE);

    /// <param name="door">A dungeon or a devil has entries of its own; all others share one count.</param>
    public int Left(int door = 1) => new Quota(Quota, door).Left;

    /// <summary>"Free entries 2/3", by the text that says so.</summary>
    public string LeftText(string alias, int door = 1) => new Quota(Quota, door).In(alias);

    /// <summary>The same, with the hour at which they come back.</summary>
    public string LeftAndResetText() =>
        $"{LeftText("TEXT_DUEL_LEFT_QUOTA")} <color=#bfbfbf>({DataText.Instance.GetTextValue("TEXT_DUEL_QUOTA_RESET_DESC", new Quota(Quota).RefillTime)})</color>";

    /// <summary>False, with a toast that says why, during another challenge or without an entry left. A second tap is no reason for a word.</summary>
    public bool MayEnter(int door = 1)
    {
        if (Battle.Instance.IsLeaving)
            return false;

        var refusal = !CanvasMain.IsLeague ? "TEXT_CANNOT_USE_CONTENTS_DURING_BATTLE_CHALLENGE"
            : Left(door) <= 0 ? "TEXT_NOTIFICATION_NOT_ENOUGH_CONTENTQUOTA"
            : null;
        if (refusal != null)
            Player.Say(refusal);
        return refusal == null;
    }
}
