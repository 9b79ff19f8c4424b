using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The raid, in which the damage dealt to the boss decides on rewards and rank.</summary>
public sealed class UIContentsRaid : StatePanel
{
    const int Region = 1;

    Text currentDamage = null!;
    Text maxDamage = null!;
    Text leftQuota = null!;
    Button btnChallengeReward = null!;
    Button btnGetRankingReward = null!;
    Button btnChallenge = null!;
    Button assistOptBtn = null!;
    RaidChallengeReward challengeRewardPopup = null!;
    RaidRankingReward rankingRewardPopup = null!;

    protected override PropertySyncType[] Reads => [RANKING, CONTENT_QUOTA];

    protected override void Built()
    {
        Buttons.On(btnChallengeReward, showChallengeReward);
        Buttons.On(btnGetRankingReward, getRankingReward);
        Buttons.On(btnChallenge, challenge);
        Buttons.On(assistOptBtn, static () => CanvasMain.MoveTo(NotificationType.ASSIST_OPTION_OPEN));
    }

    protected override void updateItemList()
    {
        var (raid, texts) = (State.RaidRankingProp, DataText.Instance);
        currentDamage.Value = texts.GetTextValue("TEXT_RAID_CURRENT_DAMAGE", raid.CurrentDamage.ToDamageString());
        maxDamage.Value = texts.GetTextValue("TEXT_RAID_MAX_DAMAGE", raid.MaxDamage.ToDamageString());
        leftQuota.Value = ContentEntry.Raid.LeftAndResetText();
    }

    void showChallengeReward() => challengeRewardPopup.Node.ActiveSelf = true;

    void getRankingReward() => rankingRewardPopup.Node.ActiveSelf = true;

    static void challenge() => Player.Instance.Enter(ContentEntry.Raid, Tables.GetRaidData(Region)!.BattleStartId);
}
