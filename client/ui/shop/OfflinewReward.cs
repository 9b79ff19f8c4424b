using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>What was earned while the game was closed, and the same once more for an advert.</summary>
public sealed class OfflinewReward : PassingPopup
{
    const int Day = 86_400;
    const int AdvertsWatched = 8;
    const int LootInLine = 5;

    /// <summary>What a line of the loot takes, and the ground round all of them.</summary>
    const float LineHeight = 148, LootMargin = 12;

    Button btnOk = null!;
    Button btnAdReward = null!;
    Slider sliderTime = null!;
    Text offlineRewardTime = null!;
    Text offlineRewardMaxTime = null!;
    Node offlienReawrdFull = null!;
    Text goldText = null!;
    Text expText = null!;
    Text diamondText = null!;
    RowList items = null!;
    Rect loot = null!;
    Rect panel = null!;
    double gold;
    double exp;
    List<RewardData> rewardList = [];

    public void SetData(double offlineTime, double gold, double exp, List<RewardData> results)
    {
        (this.gold, this.exp, rewardList) = (gold, exp, [.. results]);
        var hours = DataGame.Instance.CommonData.GetRuleServer("MAX_OFFLINE_REWARD_TIME");
        offlineRewardMaxTime.Value = $"Max {(int)hours}{DataText.Instance.GetText("TEXT_TIME")}";
        offlineRewardTime.Value = $"({DataText.Instance.GetText("TEXT_OFFLINE_REWARD_TIME")}) {Duration((int)offlineTime)}";
        sliderTime.Value = (float)(offlineTime / (hours * 3600));
        offlienReawrdFull.ActiveSelf = offlineTime >= hours * 3600;
        goldText.Value = gold.ToDamageString();
        expText.Value = exp.ToDamageString();
        ShowLoot([.. rewardList.Where(static reward => reward is { Value: > 0, ItemType: not ItemType.DIAMOND })]);
        diamondText.Value = ((long)(rewardList.FindLast(static reward => reward.ItemType == ItemType.DIAMOND)?.Value ?? 0)).ToMoneyString();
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

    /// <summary>All that was found; the window is as high as that needs.</summary>
    void ShowLoot(List<RewardData> found)
    {
        items.Show<RewardSlot, RewardData>(found, static (slot, reward) => slot.Show(reward));
        loot.Node.ActiveSelf = found.Count > 0;
        var missing = loot.Height;
        loot.Height = LineHeight * ((found.Count + LootInLine - 1) / LootInLine) + LootMargin;
        panel.Height += loot.Height - missing;
    }

    static string Duration(int seconds) =>
        (seconds < Day ? "" : $"{seconds / Day}d ") + $"{seconds % Day / 3600:D2}:{seconds % 3600 / 60:D2}:{seconds % 60:D2}";

    // The popup is gone by the time the advert ends; its amounts live on in the action.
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
        player.DoQuest(AdvertsWatched, 1);
        Player.ShowItemAcquisitionNotification(ItemType.GOLD, 0, gold, Popup.UsualSeconds);
        Player.ShowItemAcquisitionNotification(ItemType.EXP, 0, exp, Popup.UsualSeconds);
        player.ResetOfflineReward();
    }
}
