using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The daily, the repeatable and the permanent quests.</summary>
public sealed class AchievementPopup : StatePopup
{
    const int StagesPerReview = 100;

    TabHost menu = null!;
    RowList list = null!;
    Button btnGetAll = null!;

    public enum MenuType { DAILY, REPEAT, PERMANENT }

    protected override PropertySyncType[] Reads => [PropertySyncType.ACHIEVEMENT];

    public void ChangeMenu(MenuType type) => menu.Open((int)type);

    protected override void Built()
    {
        menu.Changed += _ => Redraw();
        On(btnGetAll, getAllReward, "SOUND_EFFECT_GET_ITEM");
    }

    // The tabs have the order of AchievementType.
    protected override void updateItemList() => btnGetAll.Interactable = QuestRow.Fill(list, (AchievementType)menu.Chosen);

    protected override void Leave()
    {
        base.Leave();
        if (RatingPopup.Shown is > 0 and <= ClientStoredData.MAX_REVIEW_SHOWING_COUNT and var times &&
            Player.Instance.UserProperty.MaxStageNo >= times * StagesPerReview)
            RatingPopup.showRatingPopup();
    }

    void getAllReward() => Player.Instance.GiveAllAchievementReward((AchievementType)menu.Chosen);
}

/// <summary>The quests of the event.</summary>
public sealed class EventPopupQuest : StatePanel
{
    RowList list = null!;

    protected override PropertySyncType[] Reads => [PropertySyncType.ACHIEVEMENT];

    protected override void updateItemList() => QuestRow.Fill(list, AchievementType.ACHIEVEMENT_EVENT);
}
