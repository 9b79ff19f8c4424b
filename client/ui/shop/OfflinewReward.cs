using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>What was earned while the game was closed, and the same once more for an advert.</summary>
public sealed class OfflinewReward : PassingPopup
{
    const int Day = 86_400;

    Button btnOk = null!;
    Button btnAdReward = null!;
    Slider sliderTime = null!;
    Text offlineRewardTime = null!;
    Text offlineRewardMaxTime = null!;
    Node offlienReawrdFull = null!;
    Text goldText = null!;
    Text expText = null!;
    Text diamondText = null!;
    double offlineTime;
    double gold;
    double exp;
    List<RewardData> rewardList = [];

    public void SetData(double offlineTime, double gold, double exp, List<RewardData> results)
    {
        (this.offlineTime, this.gold, this.exp, rewardList) = (offlineTime, gold, exp, [.. results]);
        updateItems();
    }

    protected override void Created()
    {
        On(btnOk, () =>
        {
            Player.Instance.ResetOfflineReward();
            Hide();
        }, "SOUND_EFFECT_POPUP");
        On(btnAdReward, () =>
        {
            showAds();
            Hide();
        });
    }

    void updateItems()
    {
        var hours = DataGame.Instance.CommonData.GetRuleServer("MAX_OFFLINE_REWARD_TIME");
        offlineRewardMaxTime.Value = $"Max {(int)hours}{DataText.Instance.GetText("TEXT_TIME")}";
        offlineRewardTime.Value = $"({DataText.Instance.GetText("TEXT_OFFLINE_REWARD_TIME")}) {Duration((int)offlineTime)}";
        sliderTime.Value = (float)(offlineTime / (hours * 3600));
        offlienReawrdFull.ActiveSelf = offlineTime >= hours * 3600;
        goldText.Value = gold.ToDamageString();
        expText.Value = exp.ToDamageString();
        diamondText.Value = ((long)(rewardList.FindLast(static reward => reward.ItemType == ItemType.DIAMOND)?.Value ?? 0)).ToMoneyString();
    }

    static string Duration(int seconds) =>
        (seconds < Day ? "" : $"{seconds / Day}d ") + $"{seconds % Day / 3600:D2}:{seconds % 3600 / 60:D2}:{seconds % 60:D2}";

    // The popup is destroyed before the advert ends. The callback keeps its amounts.
    void showAds()
    {
        if (Player.Instance.AdsRemoved())
        {
            getAdsReward();
            return;
        }

        AdMobManager.Instance.OnFinishedRewarded = getAdsReward;
        AdMobManager.Instance.ShowRewardedAd();
    }

    void getAdsReward()
    {
        var player = Player.Instance;
        player.UpdateMoney(gold, 0);
        player.UpdateHeroExp(CreatureType.KNIGHT, 1, exp);
        foreach (var reward in rewardList)
            player.GiveReward(reward);
        player.DoQuest(AchievementDataId.DAILY_SHOW_ADS, 1);
        Player.ShowItemAcquisitionNotification(ItemType.GOLD, 0, gold, Popup.UsualSeconds);
        Player.ShowItemAcquisitionNotification(ItemType.EXP, 0, exp, Popup.UsualSeconds);
        player.ResetOfflineReward();
    }
}
