namespace Kestrune;

/// <summary>A quest with its progress. Holding the button claims the rewards of several rounds.</summary>
public sealed class QuestRow : Component
{
    /// <summary>The first of these words that a quest's name contains decides on its icon.</summary>
    static readonly (string Word, string Picture)[] Pictures =
    [
        ("ALL_CLEAR", "icon_crown"), ("TIME", "icon_clock"), ("DRAW_WEAPON", "UI_CommonIcon/box_1"), ("DRAW_HELM", "UI_CommonIcon/box_2"),
        ("DRAW_SUB", "UI_CommonIcon/box_2"), ("DRAW_ARMOR", "UI_CommonIcon/box_3"), ("DRAW_SKILL", "UI_CommonIcon/box_4"),
        ("ARTIFACT", "icon_crown"), ("GOLD_ENHANCEMENT", "icon_hammer"), ("LEAGUE", "icon_swords"), ("ADS", "icon_video"),
        ("LEVEL_UP_MEDAL", "icon_medal"), ("MEDAL", "icon_medal"), ("ELIXIR", "icon_potion"), ("HERO_LEVEL", "icon_energy"),
        ("TRAINING", "icon_book"), ("COLLECTION", "icon_chest"), ("SKILL", "icon_star"), ("HELEMT", "icon_shield"), ("ARMOR", "icon_armour"),
        ("ENHANCE", "icon_sword"),
    ];

    Image picture = null!;
    Text level = null!;
    Text title = null!;
    Slider slider = null!;
    Text repeatCount = null!;
    Node mask = null!;
    UIButton rewardBtn = null!;
    Text rewardValue = null!;
    Image rewardIcon = null!;
    int achievementId;

    /// <summary>Lists the quests of a type at the steps that the player has reached. Returns true if a reward can be claimed.</summary>
    public static bool Fill(RowList list, AchievementType type)
    {
        var storage = Player.Instance.Storage;
        var quests = (DataGame.Instance.CommonData.GetAchievementDatasByType(type) ?? [])
            .Where(quest => quest.SubId == 0 || quest.SubId == (storage.GetAchievement(quest.Id)?.SubId ?? 1))
            .OrderBy(static quest => StateOf(quest) switch { REWARD_STATE.COMPLETED => 0, REWARD_STATE.NOT_YET => 1, _ => 2 }).ToList();
        list.Show<QuestRow, AchievementData>(quests, static (row, quest) => row.Show(quest));
        return quests.Exists(static quest => StateOf(quest) == REWARD_STATE.COMPLETED);
    }

    protected override void Built() => rewardBtn.SetAction(getReward);

    void getReward(int count) => Player.Instance.GiveAchievementReward(achievementId, count);

    static REWARD_STATE StateOf(AchievementData quest) => (REWARD_STATE)(Player.Instance.Storage.GetAchievement(quest.Id)?.Finished ?? 0);

    void Show(AchievementData quest)
    {
        achievementId = quest.Id;
        var (own, state) = (Player.Instance.Storage.GetAchievement(quest.Id), StateOf(quest));
        var count = own?.RepeatCount ?? 0;
        var name = $"{(AchievementDataId)quest.Id}";
        var known = Array.Find(Pictures, entry => name.Contains(entry.Word, StringComparison.Ordinal));
        picture.Sprite = Game.Pictures.Find(known.Picture ?? "icon_scroll");
        level.Value = quest.Type == AchievementType.ACHIEVEMENT_REPEAT ? $"Lv.{Math.Max(1, own?.SubId ?? 1)}" : "";
        title.Value = DataText.Instance.GetText(quest.NameAlias);
        slider.Value = count / (float)quest.RepeatCount;
        repeatCount.Value = $"{count}/{quest.RepeatCount}";
        rewardIcon.Sprite = DataGame.Instance.GetItemIconSprite(quest.Reward.ItemType, quest.Reward.DataId);
        rewardValue.Value = quest.Reward.Value.ToMoneyString();
        rewardBtn.Get<Button>()!.Interactable = state == REWARD_STATE.COMPLETED;
        mask.ActiveSelf = state == REWARD_STATE.FINISHED;
    }
}
