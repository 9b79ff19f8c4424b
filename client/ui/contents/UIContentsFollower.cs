using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The followers, and the quests that they can be sent on.</summary>
public sealed class UIContentsFollower : StatePanel
{
    const int Classes = 6, StepsOfClass = 4;

    internal static readonly Quota FreeRecruits = new(ContentQuotaType.FOLLOWER_RECRUITMENT);
    internal static readonly Quota PaidRecruits = new(ContentQuotaType.FOLLOWER_RECRUITMENT, 2);

    static readonly Quota Errands = new(ContentQuotaType.FOLLOWER_QUEST);

    Text[] followerCount = [];
    RowList list = null!;
    Button btnRecruitmentFree = null!;
    Text freeRecruitmentQuota = null!;
    PriceButton btnRecruitmentPaid = null!;
    Text nextQuestRefreshTime = null!;
    Text leftQuota = null!;
    FollowerRecruitmentPopup followerRecruitmentPopup = null!;

    protected override PropertySyncType[] Reads => [FOLLOWER, FOLLOWER_QUEST, CONTENT_QUOTA];

    protected override void Built()
    {
        Buttons.On(btnRecruitmentFree, () => recruit(free: true));
        Buttons.On(btnRecruitmentPaid.Button, () => recruit(free: false));
    }

    protected override void updateItemList()
    {
        for (var i = 0; i < Classes; i++)
        {
            var grade = (ItemGrade)(i * StepsOfClass);
            var own = State.GetFollower((int)grade);
            (followerCount[i].Value, followerCount[i].Color) =
                ($"{DataGame.GetItemClassText(grade)}: {own?.Count ?? 0}/{own?.MaxCount ?? 0}", DataGame.GetGradeColor(grade));
        }

        btnRecruitmentFree.Node.ActiveSelf = FreeRecruits.Left > 0;
        btnRecruitmentPaid.Node.ActiveSelf = !btnRecruitmentFree.Node.ActiveSelf;
        btnRecruitmentPaid.Button.Interactable = PaidRecruits.Left > 0;
        freeRecruitmentQuota.Value = $"{FreeRecruits}";
        btnRecruitmentPaid.ShowPrice(ItemType.DIAMOND, 0, Tables.GetShopData(ShopType.SHOP_FOLLOWER, 1)?.PriceValue ?? 0);
        leftQuota.Value = Errands.In("TEXT_FOLLOWER_QUEST_LEFT_QUOTA");
        list.Show<ErrandRow, int>([.. Enumerable.Range(0, Player.FollowerQuestSlots).Where(static slot =>
            Tables.GetFollowerQuestData(State.GetFollowerQuest(slot)?.DataId ?? 0) != null)], static (row, slot) => row.Show(slot));
    }

    protected override void ShowTimes()
    {
        nextQuestRefreshTime.Value = DataText.Instance.GetTextValue("TEXT_NEXT_QUEST_REFRESH_TIME",
            ErrandRow.TimeText(Now.Date.AddHours(Now.Hour + 1) - Now));
        foreach (var row in list.Node.Children)
        {
            if (row.ActiveSelf)
                row.Get<ErrandRow>()!.ShowTime(Now);
        }
    }

    void recruit(bool free)
    {
        if (Player.Instance.RequestFollowerRecruitment(free))
            followerRecruitmentPopup.Show(free);
    }
}

/// <summary>A follower quest: the followers it needs, its duration and its reward.</summary>
public sealed class ErrandRow : Component
{
    /// <summary>Pictures from FirstSimple on show followers below the grade FirstRare, those before it rarer ones.</summary>
    const int FirstSimple = 500, Faces = 700, FirstRare = 9;

    Image frame = null!;
    Image face = null!;
    Text textTitle = null!;
    Text textRequiredFollower = null!;
    Image rewardIcon = null!;
    Text textRewardValue = null!;
    Slider sliderTime = null!;
    Text textLeftTime = null!;
    Button btnAceeptQuest = null!;
    Text textProgress = null!;
    Button btnGetReward = null!;
    FollowerQuestProperty quest = null!;
    int slot;

    static PropertyStorage State => Player.Instance.Storage;

    FollowerQuestProgressState Progress => (FollowerQuestProgressState)quest.Progress;

    FollowerQuestData Data => DataGame.Instance.CommonData.GetFollowerQuestData(quest.DataId)!;

    /// <summary>Returns the same picture whenever the number is the same.</summary>
    public static Sprite? FaceOf(ItemGrade grade, int number) => ResourceManager.Instance.GetSpriteFromAtlas("UI_Follower",
        $"follower_{((int)grade < FirstRare ? FirstSimple + number % (Faces - FirstSimple) : number % FirstSimple)}");

    public static string TileOf(ItemGrade grade) => $"grade_{(int)DataGame.GetItemClass(grade) + 1}";

    public static string TimeText(TimeSpan time) =>
        time.Days > 0 ? $"{time.Days}d {time:hh\\:mm\\:ss}" : time > TimeSpan.Zero ? $"{time:hh\\:mm\\:ss}" : "00:00:00";

    public void Show(int slot)
    {
        (this.slot, quest) = (slot, State.GetFollowerQuest(slot)!);
        var (data, texts) = (Data, DataText.Instance);
        // LOW and NORMAL are the same value, which could be written as either name.
        var grade = data.QuestGrade == FollowerQuestGrade.LOW ? "LOW" : $"{data.QuestGrade}";
        frame.Sprite = Game.Pictures.Find(TileOf(data.FellowerGrade));
        face.Sprite = FaceOf(data.FellowerGrade, quest.DataId * 31 + slot);
        textTitle.Value = $"<color=#DAFF00>[{texts.GetText($"TEXT_QUEST_GRADE_{grade}")} Lv.{data.Level}]</color> {texts.GetText(data.NameAlias)}";
        textRequiredFollower.Value = texts.GetTextValue(
            "TEXT_REQUIRED_FELLOWER_INFO", DataGame.GetItemClassText(data.FellowerGrade), data.RequiredFellower);
        rewardIcon.Sprite = DataGame.Instance.GetItemIconSprite(data.Reward.ItemType, data.Reward.DataId);
        textRewardValue.Value = data.Reward.Value.ToMoneyString();
        btnGetReward.Node.ActiveSelf = Progress == FollowerQuestProgressState.GET_REWARD;
        btnAceeptQuest.Node.ActiveSelf = !btnGetReward.Node.ActiveSelf;
        btnAceeptQuest.Interactable = Progress == FollowerQuestProgressState.NOT_CONFIRM;
        textProgress.Value = texts.GetText(Progress switch
        {
            FollowerQuestProgressState.NOT_CONFIRM => "TEXT_FOLLOWER_QUEST_ACCETP",
            FollowerQuestProgressState.ON_GOING => "TEXT_ON_GOING",
            _ => "TEXT_COMPLETED",
        });
    }

    public void ShowTime(DateTime now)
    {
        var whole = TimeSpan.FromMinutes(Data.RequiredTime);
        var left = Progress switch
        {
            FollowerQuestProgressState.GET_REWARD => TimeSpan.Zero,
            FollowerQuestProgressState.ON_GOING => quest.Finished > now ? quest.Finished - now : TimeSpan.Zero,
            _ => whole,
        };
        sliderTime.Value = (float)((whole - left) / whole);
        textLeftTime.Value = Progress == FollowerQuestProgressState.GET_REWARD ? DataText.Instance.GetText("TEXT_QUEST_FINISHED") : TimeText(left);
    }

    protected override void Built()
    {
        Buttons.On(btnAceeptQuest, () => Player.Instance.AcceptFollowerQuest(slot));
        Buttons.On(btnGetReward, () => Player.Instance.GetFollowerQuestReward(slot));
    }
}

/// <summary>Offers three followers, of whom one can be hired. Closing the popup declines them all.</summary>
public sealed class FollowerRecruitmentPopup : PopupBase
{
    RecruitCard[] objList = [];
    Text leftQuota = null!;
    ItemGrade[] _followerGradeList = [];

    public void Show(bool free)
    {
        Node.ActiveSelf = true;
        pickRandomFollower();
        updateItemList(free);
    }

    protected override void Built()
    {
        for (var i = 0; i < objList.Length; i++)
        {
            var index = i;
            Buttons.On(objList[index].BtnRecruitment, () => hireFollower(index));
        }
    }

    void pickRandomFollower() => _followerGradeList = [.. objList.Select(static _ => Player.Instance.MeetFollower())];

    void updateItemList(bool free)
    {
        for (var i = 0; i < objList.Length; i++)
            objList[i].Show(_followerGradeList[i]);
        leftQuota.Value = free
            ? UIContentsFollower.FreeRecruits.In("TEXT_FREE_RECRUIT_LEFT_QUOTA")
            : UIContentsFollower.PaidRecruits.In("TEXT_PAID_RECRUIT_LEFT_QUOTA");
    }

    void hireFollower(int index)
    {
        var grade = _followerGradeList[index];
        Player.Instance.HireFollower((int)grade);
        Popup.Notification(DataText.Instance.GetTextValue("TEXT_HAVE_HIRED_FOLLOWER", DataGame.GetItemClassText(grade)));
        Hide();
    }
}

/// <summary>A follower that can be hired.</summary>
public sealed class RecruitCard : Component
{
    Image frame = null!;
    Image icon = null!;
    Text grade = null!;
    Button btnRecruitment = null!;

    public Button BtnRecruitment => btnRecruitment;

    public void Show(ItemGrade offered)
    {
        frame.Sprite = Game.Pictures.Find(ErrandRow.TileOf(offered));
        icon.Sprite = ErrandRow.FaceOf(offered, Game.Random.Next(1000));
        DataGame.WriteOnPaper(grade, DataGame.GetItemClassText(offered), offered);
    }
}
