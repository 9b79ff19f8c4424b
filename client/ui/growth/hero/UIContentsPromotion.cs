using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The ranks that the hero has reached, and the one that is to be fought for next.</summary>
public sealed class UIContentsPromotion : StatePanel
{
    RowList list = null!;
    Text leftQuota = null!;

    protected override PropertySyncType[] Reads => [ACHIEVEMENT, CONTENT_QUOTA];

    public static void Challenge()
    {
        if (Player.Instance.Enter(ContentEntry.Promotion, 0))
            PopupManager.Instance.CloseAll();
    }

    public static void GetReward(int index) => Player.Instance.GiveAchievementReward(Tables.GetMilitaryRank(index + 1).AchievementId, 1);

    // Scrolls past finished ranks to the first one with a reward to claim or a fight to start.
    protected override void Visible()
    {
        base.Visible();
        list.ShowFirst<PromotionRow>(static row => row.IsOpen);
    }

    protected override void updateItemList()
    {
        var next = Player.Instance.GetNextPromotionId();
        list.Show<PromotionRow, MilitaryRankData>(
            [.. Tables.GetAchievementDatasByType(AchievementType.ACHIEVEMENT_RANK_PROMOTION)!.Take(Tables.GetMilitaryRankCount())
                .Select(static (_, i) => Tables.GetMilitaryRank(i + 1))],
            (row, rank) => row.Show(rank, State.GetAchievement(rank.AchievementId), isNext: rank.Id == next));
        leftQuota.Value = ContentEntry.Promotion.LeftText("TEXT_DAILY_CHALLENGE_COUNT");
    }
}

/// <summary>A rank with its boss, its bonus and its reward.</summary>
public sealed class PromotionRow : Component
{
    const float CompletedAlpha = 0.65f;

    Image iconFrame = null!;
    Image iconImg = null!;
    Text title = null!;
    Text ability = null!;
    Button challengeBtn = null!;
    Button rewardBtn = null!;
    Text reward = null!;
    Node completed = null!;
    Image mask = null!;

    /// <summary>Whether the reward can be claimed or the boss can be challenged.</summary>
    public bool IsOpen => rewardBtn.Node.ActiveSelf || challengeBtn is { Node.ActiveSelf: true, Interactable: true };

    /// <summary>The name of a rank, which contains the name of its boss.</summary>
    public static string NameOf(MilitaryRankData rank) => DataText.Instance.GetTextValue("TEXT_GAINED_INSIGHT",
        DataText.Instance.GetText(DataGame.Instance.CommonData.GetCreature(rank.BossList[0]).NameAlias));

    /// <summary>"Attack +8  Health +8"</summary>
    public static string GainOf(MilitaryRankData rank)
    {
        var gain = rank.AbilityValue.ToAmountString();
        return $"{DataGame.GetAbilityText(AbilityType.DAMAGE)} +{gain}  {DataGame.GetAbilityText(AbilityType.HP)} +{gain}";
    }

    public void Show(MilitaryRankData rank, AchievementProperty? reached, bool isNext)
    {
        var tables = DataGame.Instance.CommonData;
        var guard = tables.GetCreature(rank.BossList[0]);
        iconFrame.Sprite = DataGame.GetGradeTile(guard.Grade);
        iconImg.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_HeroStanding", guard.IconImg);
        DataGame.WriteOnPaper(title, $"[{DataGame.GetItemClassText(guard.Grade)}] {NameOf(rank)}", guard.Grade);
        ability.Value = GainOf(rank);
        reward.Value = (tables.GetAchievementData(rank.AchievementId, 0)?.Reward?.Value ?? 0).ToMoneyString();

        var isWaiting = reached?.Finished == (byte)REWARD_STATE.COMPLETED;
        rewardBtn.Node.ActiveSelf = isWaiting;
        completed.ActiveSelf = reached != null && !isWaiting;
        (challengeBtn.Node.ActiveSelf, challengeBtn.Interactable) = (reached == null, isNext);
        mask.Node.ActiveSelf = !isWaiting && !isNext;
        if (reached != null)
            mask.Alpha = CompletedAlpha;
    }

    protected override void Built()
    {
        Buttons.On(challengeBtn, UIContentsPromotion.Challenge);
        Buttons.On(rewardBtn, () => UIContentsPromotion.GetReward(Node.SiblingIndex));
    }
}
