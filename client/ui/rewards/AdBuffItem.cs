using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>Buffs that last for a while. The first use of each is free, later ones cost an advert. Battles won meanwhile raise their level.</summary>
public sealed class AdBuffItem : StatePopup
{
    BlessingRow[] itemList = [];

    protected override PropertySyncType[] Reads => [PropertySyncType.ITEM, PropertySyncType.CONTENT_QUOTA, PropertySyncType.ACHIEVEMENT];

    // The end of a buff does not change the state, so an event announces it.
    protected override void Created()
    {
        base.Created();
        Player.AdsBuffChangedEvent += Redraw;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Player.AdsBuffChangedEvent -= Redraw;
    }

    protected override void updateItemList()
    {
        foreach (var (row, buff) in itemList.Zip(Tables.GetAdBuffDatas()))
            row.Show(buff);
    }

    protected override void ShowTimes()
    {
        foreach (var row in itemList)
            row.ShowTime();
    }
}

public sealed class BlessingRow : Component
{
    Text title = null!;
    Text level = null!;
    Text desc = null!;
    Node timeIcon = null!;
    Text leftTime = null!;
    Text leftCount = null!;
    Button btnShowAds = null!;
    Text btnShowAdsText = null!;
    Image cost = null!;
    Slider slider = null!;
    Text exp = null!;
    Button btnLevelUp = null!;
    Text levelUpText = null!;
    Node iconFrame = null!;
    AdBuffData buff = null!;

    static PropertyStorage Storage => Player.Instance.Storage;

    int LevelAchievement => Player.GrowthOfAdBuff(buff.Id);
    bool Runs => Player.Instance.AdBuffActivated(buff.Id);
    ItemProperty? Item => Storage.GetItem(ItemType.ADS_BUFF, buff.Id);

    public void Show(AdBuffData buff)
    {
        this.buff = buff;
        var (isEndless, own) = (Player.Instance.AdsRemoved(), Storage.GetAchievement(LevelAchievement));
        var canGrow = own?.Finished == (byte)REWARD_STATE.COMPLETED;
        title.Value = DataText.Instance.GetText(buff.NameAlias);
        var growth = DataGame.GetAdBuffLevel(LevelAchievement);
        level.Value = $"Lv.{growth}";
        var value = buff.BaseValue + buff.LevelUpValue * growth;
        if (buff.AbilityType is AbilityType.GOLD or AbilityType.EXP)
            value = value / 100 + 1;
        desc.Value = DataText.Instance.GetTextValue(buff.DescAlias, Math.Round(value, 4));

        var (left, most) = (Storage.GetContentQuota(buff.ContentQuotaType, buff.Id)?.Value ?? 0,
            DataGame.Instance.CommonData.GetContentQuotaData(buff.ContentQuotaType, buff.Id).ChargingValue);
        leftCount.Value = $"({DataText.Instance.GetText("TEXT_AD_BUFF_AVAILABLE_INFO")} {left}/{most})";
        cost.Sprite = Game.Pictures.Find(Item == null ? "icon_gift" : "icon_video");
        btnShowAdsText.Value = Item == null
            ? DataText.Instance.GetText("TEXT_FIRST_FREE") : $"{buff.Duration / 60}{DataText.Instance.GetText("TEXT_TIME")}";
        leftCount.Node.ActiveSelf = !isEndless && !Runs;
        leftTime.Node.ActiveSelf = timeIcon.ActiveSelf = isEndless || Runs;
        btnLevelUp.Node.ActiveSelf = isEndless || Runs || canGrow;
        btnShowAds.Node.ActiveSelf = !btnLevelUp.Node.ActiveSelf;
        btnLevelUp.Interactable = canGrow;
        levelUpText.Value = own?.Finished == (byte)REWARD_STATE.FINISHED ? "MAX" : DataText.Instance.GetText("TEXT_LEVEL_UP");

        var gathered = own?.RepeatCount ?? 0;
        var needed = DataGame.Instance.CommonData.GetAchievementData(LevelAchievement, Math.Max(1, own?.SubId ?? 1))?.RepeatCount ?? 1;
        slider.Value = gathered / (float)needed;
        exp.Value = $"{gathered}/{needed}";
    }

    public void ShowTime()
    {
        var left = Item?.Expired - DataServer.Instance.GetServerTime() is { Ticks: > 0 } time ? time : default;
        leftTime.Value = Player.Instance.AdsRemoved() ? DataText.Instance.GetText("TEXT_AD_BUFF_UNLIMITED")
            : DataText.Instance.GetTextValue("TEXT_TIME_MIN_SEC", left.Minutes, left.Seconds);
    }

    protected override void Built()
    {
        On(btnShowAds, showAds);
        On(btnLevelUp, levelUp);
    }

    void showAds()
    {
        var id = buff.Id;
        if (Storage.GetContentQuota(buff.ContentQuotaType, id) is not { Value: > 0 })
        {
            Player.Say("TEXT_NOTIFICATION_NOT_ENOUGH_CONTENTQUOTA");
        }
        else if (Item == null || Player.Instance.AdsRemoved())
        {
            Player.Instance.ApplyAdBuff(id);
        }
        else
        {
            AdMobManager.Instance.OnFinishedRewarded = () => Player.Instance.ApplyAdBuff(id);
            AdMobManager.Instance.ShowRewardedAd();
        }
    }

    void levelUp()
    {
        Player.Instance.GiveAchievementReward(LevelAchievement, 1);
        DataGame.CreateEffectFromObjectPool(iconFrame, "UIEffect/MagicCircleBlastYellow", 2.1f, default);
    }
}
