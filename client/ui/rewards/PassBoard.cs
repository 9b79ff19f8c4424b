using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The passes of one type, and the steps of the chosen pass with their free and paid rewards.</summary>
public class PassBoard : StatePanel
{
    const int SecondsPerMinute = 60;

    RowList choices = null!;
    Image card = null!;
    Text currentCountText = null!;
    Text totalRewardText = null!;
    Button btnIapPurchase = null!;
    Text iapPrice = null!;
    Text purchaseCompleted = null!;
    Text vipPoint = null!;
    Node vipIcon = null!;
    RowList rewardList = null!;
    Button btnAllReceived = null!;
    PassData selected = null!;

    /// <summary>The index of the selected pass within its type.</summary>
    int selectedSubIndex;

    public PassType Type
    {
        get;
        set
        {
            field = value;
            if (Running)
                Redraw();
        }
    }

    protected override PropertySyncType[] Reads => [PropertySyncType.ACHIEVEMENT, PropertySyncType.ITEM];

    protected virtual IapType ProductType => IapType.IAP_PASS_PACKAGE;
    protected virtual bool ShowsVipPoints => true;

    /// <summary>Null if the pass is no longer sold.</summary>
    IapData? Product => Player.Products(ProductType).Find(row => row.DataId == selected.IapId);

    /// <summary>Whether a free reward can be claimed from any pass of a type.</summary>
    public static bool HasGift(PassType type) => (Tables.GetPassData(type) ?? []).Exists(static pass => IsOpen(pass.FreePassAchievementId));

    protected override void Built()
    {
        On(btnIapPurchase, purchase);
        On(btnAllReceived, getAllReward, "SOUND_EFFECT_GET_ITEM");
        purchaseCompleted.Value = DataText.Instance.GetText("TEXT_GUILD_BUFF_PURCHASE_COMPLETED");
    }

    protected override void updateItemList()
    {
        var passes = Tables.GetPassData(Type)!;
        if (passes.ElementAtOrDefault(selectedSubIndex) is not { } chosen || !IsListed(chosen))
            selectedSubIndex = 0;
        selected = passes[selectedSubIndex];
        choices.Show<SubMenuWiget, PassData>(passes.FindAll(IsListed), (row, pass) =>
            row.Show(pass, pass == selected, IsClaimable(pass), () => selectSubMenu(passes.IndexOf(pass))));

        var (owned, product) = (IsOwned(selected), Product);
        card.Sprite = SubMenuWiget.Picture(selected);
        iapPrice.Value = product == null ? "" : DataGame.Instance.GetCurrencyText(product);
        (btnIapPurchase.Node.ActiveSelf, purchaseCompleted.Node.ActiveSelf) = (!owned && product != null, owned);
        btnIapPurchase.Interactable = true;
        vipPoint.Value = $"+{product?.ExtraRuby.ToMoneyString()}";
        vipPoint.Node.ActiveSelf = vipIcon.ActiveSelf = ShowsVipPoints && product != null;
        var count = State.GetAchievement(selected.FreePassAchievementId)?.RepeatCount ?? 0;
        currentCountText.Value = DataText.Instance.GetTextValue(selected.CurrentAlias, Counted(count));

        var (free, paid) = (Tables.GetAchievementDatas(selected.FreePassAchievementId), Tables.GetAchievementDatas(selected.PaidPassAchievementId));
        rewardList.Show<RewardWiget, (AchievementData Free, AchievementData Paid)>([.. free.Zip(paid)], (row, step) =>
            row.Show(DataText.Instance.GetTextValue(selected.DescAlias, Counted(step.Free.RepeatCount)), step.Free, step.Paid, owned));
        btnAllReceived.Interactable = IsClaimable(selected);
        totalRewardText.Value = TotalReward(selected, (long)paid.Take(free.Count).Sum(static step => step.Reward.Value));
    }

    /// <summary>The text that says how much all paid rewards of a pass are worth together.</summary>
    protected virtual string TotalReward(PassData pass, long total)
    {
        var isDaily = pass.FreePassAchievementId == (int)AchievementDataId.PASS_DAILY_LEAGUE_MATCH_WIN_FREE;
        return DataText.Instance.GetTextValue(isDaily ? "TEXT_DAILY_PASS_TOTAL_REWARD" : "TEXT_PASS_TOTAL_REWARD", total);
    }

    static bool IsListed(PassData pass) => pass.PrecedingAchievementId < 1 ||
        State.GetAchievement(pass.PrecedingAchievementId) is { Finished: (byte)REWARD_STATE.FINISHED };

    static bool IsOpen(int achievement) => State.GetAchievement(achievement) is { Finished: (byte)REWARD_STATE.COMPLETED };

    static bool IsOwned(PassData pass) => State.GetItem(ItemType.IAP, pass.IapId) != null;

    static bool IsClaimable(PassData pass) => IsOpen(pass.FreePassAchievementId) || (IsOwned(pass) && IsOpen(pass.PaidPassAchievementId));

    // Time is counted in seconds and told in minutes.
    int Counted(int count) => selected.FreePassAchievementId == (int)AchievementDataId.PASS_EVENT_PLAYTIME_FREE ? count / SecondsPerMinute : count;

    void selectSubMenu(int index)
    {
        selectedSubIndex = index;
        Redraw();
    }

    void purchase()
    {
        btnIapPurchase.Interactable = false;
        Player.Instance.FinishPurchase(true, Product!.ProductId);
        Redraw();
    }

    void getAllReward()
    {
        Take(selected.FreePassAchievementId);
        if (IsOwned(selected))
            Take(selected.PaidPassAchievementId);
    }

    static void Take(int achievement) => Player.Instance.GiveAchievementReward(achievement, Tables.GetAchievementDatas(achievement).Count);
}

/// <summary>The passes of the event, which pay in its currency.</summary>
public sealed class EventPopupPass : PassBoard
{
    public EventPopupPass() => Type = PassType.PASS_EVENT;

    protected override IapType ProductType => IapType.IAP_EVENT_PASS_PACKAGE;
    protected override bool ShowsVipPoints => false;

    protected override string TotalReward(PassData pass, long total)
    {
        var reward = Tables.GetAchievementDatas(pass.PaidPassAchievementId)[0].Reward;
        return DataText.Instance.GetTextValue("TEXT_EVENT_PASS_TOTAL_REWARD", DataGame.Instance.GetItemName(reward.ItemType, reward.DataId), total);
    }
}

/// <summary>The button that selects one of several passes.</summary>
public sealed class SubMenuWiget : Component
{
    Text title = null!;
    Image icon = null!;
    Node selected = null!;
    Node notify = null!;
    Action? choose;

    public static Sprite? Picture(PassData pass) => Game.Pictures.Find($"UI_CommonIcon/product_{pass.IapId}");

    public void Show(PassData pass, bool isSelected, bool hasGift, Action choose)
    {
        this.choose = choose;
        title.Value = DataText.Instance.GetText(pass.NameAlias);
        TabBar.Mark(title, isSelected);
        icon.Sprite = Picture(pass);
        (selected.ActiveSelf, notify.ActiveSelf) = (isSelected, hasGift);
    }

    protected override void Built() => On(Get<Button>()!, () => choose?.Invoke());
}

/// <summary>A step of a pass, with its condition, its free and its paid reward.</summary>
public sealed class RewardWiget : Component
{
    Text title = null!;
    PassReward free = null!;
    PassReward paid = null!;
    Node reached = null!;

    public void Show(string text, AchievementData freeStep, AchievementData paidStep, bool isOwned)
    {
        title.Value = text;
        free.Show(freeStep, isOwned: true);
        paid.Show(paidStep, isOwned);
        reached.ActiveSelf = Player.Instance.Storage.GetAchievement(freeStep.Id)?.RepeatCount >= freeStep.RepeatCount;
    }
}

public sealed class PassReward : Component
{
    static readonly Sprite? Open = Game.Pictures.Find("button_gold");

    Image icon = null!;
    Text count = null!;
    Node mask = null!;
    Node received = null!;
    Sprite? ground;
    int achievement;

    public void Show(AchievementData step, bool isOwned)
    {
        achievement = step.Id;
        var own = Player.Instance.Storage.GetAchievement(step.Id);
        var isTaken = isOwned && own != null && (own.SubId > step.SubId || own.Finished == (byte)REWARD_STATE.FINISHED);
        var isOpen = isOwned && own?.SubId == step.SubId && own.Finished == (byte)REWARD_STATE.COMPLETED;
        icon.Sprite = DataGame.Instance.GetItemIconSprite(step.Reward.ItemType, step.Reward.DataId);
        count.Value = step.Reward.Value.ToMoneyString();
        (mask.ActiveSelf, received.ActiveSelf) = (!isTaken && !isOpen, isTaken);
        Get<Button>()!.Interactable = isOpen;
        ground ??= Get<Image>()!.Sprite;
        Get<Image>()!.Sprite = isOpen ? Open : ground;
    }

    protected override void Built() => On(Get<Button>()!, getReward);

    void getReward() => Player.Instance.GiveAchievementReward(achievement, 1);
}
