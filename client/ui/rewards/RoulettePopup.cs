using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The bonus gift: a wheel that pays the reward at which it stops.</summary>
public sealed class RoulettePopup : StatePopup
{
    const float ROLLING_SPEED = 1.3f, Turn = 720, Rest = 0.75f;
    const double ShortestRoll = 0.6, LongestRoll = 0.9;

    WheelSlot[] itemList = [];
    Node wheel = null!;
    Button btnRolling = null!;
    Button btnRollingAd = null!;
    Button btnExit = null!;
    Text leftQuota = null!;
    List<RewardData> rewardList = [];
    float stopDelay;
    bool isRolling;

    protected override PropertySyncType[] Reads => [PropertySyncType.CONTENT_QUOTA];

    static int Left => State.GetContentQuota(ContentQuotaType.DAILY_ROULETTE, 1)?.Value ?? 0;
    static int Most => (int)Tables.GetContentQuotaData(ContentQuotaType.DAILY_ROULETTE, 1).ChargingValue;

    protected override void Built()
    {
        On(btnRolling, Roll);
        On(btnRollingAd, RollAd);
        btnExit.Clicked += () =>
        {
            if (!btnExit.Interactable)
                return;

            Hide();
            SoundManager.Instance.PlaySFX("SOUND_EFFECT_POPUP");
        };
        placeRandomItem();
    }

    protected override void updateItemList()
    {
        leftQuota.Value = DataText.Instance.GetTextValue("TEXT_ROULETTE_LEFT_QUOTA", Left, Most);
        var isFree = Left > Most - (int)Tables.GetRuleServer("ROULLET_FREE_COUNT");
        (btnRolling.Node.ActiveSelf, btnRollingAd.Node.ActiveSelf) = (isFree, !isFree);
    }

    protected override void Frame()
    {
        base.Frame();
        if (!isRolling)
            return;

        wheel.LocalAngles += new Vector3(0, 0, Game.Time.Delta * Turn * ROLLING_SPEED);
        stopDelay -= Game.Time.Delta;
        if (stopDelay <= 0)
            StartRoutine(Stop());
    }

    // Closing the window while the wheel turns pays the reward that it points at.
    protected override void Leave()
    {
        if (isRolling)
            Pay();
        if (!btnExit.Interactable)
            placeRandomItem();
        base.Leave();
    }

    void placeRandomItem()
    {
        rewardList = [.. Tables.GetBonusGameRewardDatas(Player.Instance.GetCurrentLeagueId()).OrderBy(static _ => GameUtil.Random(0, int.MaxValue))];
        foreach (var (slot, reward) in itemList.Zip(rewardList))
            slot.Show(reward);
        wheel.LocalAngles = default;
        btnRolling.Interactable = btnRollingAd.Interactable = btnExit.Interactable = true;
    }

    void Roll()
    {
        if (!Player.Instance.UseRoulette())
            return;

        btnRolling.Interactable = btnRollingAd.Interactable = btnExit.Interactable = false;
        (isRolling, stopDelay) = (true, (float)GameUtil.Random(ShortestRoll, LongestRoll));
    }

    void RollAd()
    {
        if (Left < 1 || Player.Instance.AdsRemoved())
        {
            RollForAdvert();
            return;
        }

        AdMobManager.Instance.OnFinishedRewarded = RollForAdvert;
        AdMobManager.Instance.ShowRewardedAd();
    }

    void RollForAdvert()
    {
        Roll();
        if (isRolling)
            Player.Instance.DoQuest(AchievementDataId.DAILY_SHOW_ADS, 1);
    }

    IEnumerator<Wait> Stop()
    {
        Pay();
        yield return Wait.Seconds(Rest);
        placeRandomItem();
    }

    void Pay()
    {
        isRolling = false;
        var step = 360 / itemList.Length;
        var angle = (wheel.LocalAngles.Z % 360 + 360) % 360;
        var slot = Enumerable.Range(0, Math.Min(itemList.Length, rewardList.Count)).MinBy(i => Math.Abs(angle - step * i));
        wheel.LocalAngles = new(0, 0, step * slot);
        Player.Instance.GiveRouletteReward(rewardList[slot]);
    }
}

public sealed class WheelSlot : Component
{
    Image icon = null!;
    Text count = null!;

    public void Show(RewardData reward)
    {
        icon.Sprite = DataGame.Instance.GetItemIconSprite(reward.ItemType, reward.DataId);
        count.Value = $"x{reward.Value:N0}";
    }
}
