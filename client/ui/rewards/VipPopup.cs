using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The VIP levels, with the points that they need, their gifts and their benefits.</summary>
public sealed class VipPopup : StatePopup
{
    RowList levels = null!;
    RowList rewards = null!;
    RowList benefits = null!;
    Button btnGetReward = null!;
    Text title = null!;
    Text currentVipLevel = null!;
    Text nextVipLevel = null!;
    Slider vipPointSlider = null!;
    Text vipPoint = null!;
    Node rewardMask = null!;
    int _selectedVipLevel = 1;

    protected override PropertySyncType[] Reads => [PropertySyncType.ACHIEVEMENT];

    public void changeVipLevel(int index)
    {
        _selectedVipLevel = index + 1;
        Redraw();
    }

    protected override void Created()
    {
        base.Created();
        _selectedVipLevel = Math.Max(1, State.GetAchievement(Player.AchievementOfVip(Tables.GetVipDataCount()))?.SubId ?? 1);
    }

    protected override void Built() => On(btnGetReward, getReward);

    protected override void updateItemList()
    {
        var (selected, count, own) = (_selectedVipLevel, Tables.GetVipDataCount(), Player.Instance.GetVipLevel());
        title.Value = $"VIP {selected}";
        currentVipLevel.Value = $"{selected}";
        nextVipLevel.Value = selected < count ? $"{selected + 1}" : "Max";
        levels.Show<VipMenuWidget, int>([.. Enumerable.Range(1, count)],
            (row, level) => row.Show(this, level, level == selected, level == own, StateOf(level) == REWARD_STATE.COMPLETED));
        btnGetReward.Interactable = StateOf(selected) == REWARD_STATE.COMPLETED;
        rewardMask.ActiveSelf = StateOf(selected) == REWARD_STATE.FINISHED;
        if (Tables.GetVipData(selected) is not { } data)
            return;

        ShowPoints(data, own >= selected);
        rewards.Show<RewardItemWiget, RewardData>(data.RewardList, static (slot, reward) => slot.Show(reward));
        benefits.Show<BenefitsItemWiget, AbilityInfo>(data.AbilityList.FindAll(static ability => ability.Value > 0),
            (row, ability) => row.Show(ability, isApplied: own >= selected));
    }

    void getReward() => Player.Instance.GiveVipReward(_selectedVipLevel);

    static REWARD_STATE StateOf(int level) => (REWARD_STATE)(State.GetAchievement(Player.AchievementOfVip(level))?.Finished ?? 0);

    void ShowPoints(VipData level, bool isReached)
    {
        var before = Tables.GetVipData(level.DataId - 1)?.VipPoint ?? 0;
        var (have, need) = (Math.Max(0, Player.Instance.GetVipPoint() - before), level.VipPoint - before);
        vipPointSlider.Value = isReached ? 1 : have / (float)need;
        vipPoint.Value = isReached ? DataText.Instance.GetText("TEXT_ACHIEVEMENT_COMPLETED") : $"{have}/{need}";
    }
}

/// <summary>The button that selects a VIP level.</summary>
public sealed class VipMenuWidget : Component
{
    Text vipLevel = null!;
    Node notify = null!;
    Node rewardNotify = null!;
    Node selected = null!;
    VipPopup? popup;
    int level;

    public void Show(VipPopup popup, int level, bool isSelected, bool isOwn, bool hasReward)
    {
        (this.popup, this.level) = (popup, level);
        vipLevel.Value = $"{level}";
        (selected.ActiveSelf, notify.ActiveSelf, rewardNotify.ActiveSelf) = (isSelected, isOwn, hasReward);
    }

    protected override void Built() => Get<Button>()!.Clicked += () => popup?.changeVipLevel(level - 1);
}

/// <summary>A benefit of the selected VIP level.</summary>
public sealed class BenefitsItemWiget : Component
{
    Image icon = null!;
    Text benefits = null!;

    public void Show(AbilityInfo ability, bool isApplied)
    {
        icon.Sprite = AbilityLine.Sign(ability.Type);
        var text = DataText.Instance.GetTextValue($"TEXT_VIP_BENEFTIS_{ability.Type}", ability.Value);
        benefits.Value = isApplied ? $"<color=#3f8f3a>({DataText.Instance.GetText("TEXT_APPLYING")})</color> {text}" : text;
    }
}

/// <summary>A reward with its icon and amount.</summary>
public sealed class RewardItemWiget : Component
{
    Image rewardIcon = null!;
    Text rewardValue = null!;

    public void Show(RewardData reward)
    {
        rewardIcon.Sprite = DataGame.Instance.GetItemIconSprite(reward.ItemType, reward.DataId);
        rewardValue.Value = $"x{reward.Value}";
    }
}
