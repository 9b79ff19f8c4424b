using static GameStruct.AchievementDataId;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>Shows the current quest of a series: the first one that is not done, or whose reward has not been claimed.</summary>
public abstract class QuestBanner : StatePanel
{
    Node frameProgress = null!;
    Node frameCompleted = null!;
    Text nameText = null!;
    Image rewardIcon = null!;
    Text valueText = null!;
    Node completedEffectPos = null!;
    Slider progress = null!;
    AchievementDataId shown;

    protected override PropertySyncType[] Reads => [PropertySyncType.ACHIEVEMENT];

    protected abstract AchievementDataId First { get; }
    protected abstract AchievementDataId Last { get; }

    /// <summary>Whether this series is shown at present.</summary>
    protected abstract bool IsOffered { get; }

    /// <summary>The quest in progress; none while a prize waits.</summary>
    protected AchievementDataId Current { get; private set; }

    protected abstract bool Claim();

    /// <summary>Called when the banner is pressed while the quest is in progress.</summary>
    protected abstract void Lead();

    protected override void Created()
    {
        base.Created();
        shown = First;
        On(Get<Button>()!, getReward);
    }

    protected override void Frame()
    {
        base.Frame();
        showAndHide(IsOffered && shown <= Last && Battle.IsInLeague);
    }

    // Claimed quests never return, so the search goes on from the quest shown last.
    protected override void updateItemList()
    {
        while (shown <= Last && StateOf(shown) == REWARD_STATE.FINISHED)
            shown++;
        Current = shown <= Last && StateOf(shown) == REWARD_STATE.NOT_YET ? shown : NONE;
        if (Tables.GetAchievementData((int)shown, 0) is not { } quest)
            return;

        var count = State.GetAchievement((int)shown)?.RepeatCount ?? 0;
        var name = DataText.Instance.GetText(quest.NameAlias);
        nameText.Value = count < quest.RepeatCount ? $"{name} ({count}/{quest.RepeatCount})"
            : $"{name} <color=#00FFF4>({DataText.Instance.GetText("TEXT_COMPLETED")})</color>";
        rewardIcon.Sprite = DataGame.Instance.GetItemIconSprite(quest.Reward.ItemType, quest.Reward.DataId);
        valueText.Value = $"x{quest.Reward.Value.ToMoneyString()}";
        // The bar of a finished quest is empty, so that the text is readable on its dark background.
        progress.Value = Current == NONE ? 0 : count / (float)quest.RepeatCount;
        (frameProgress.ActiveSelf, frameCompleted.ActiveSelf) = (Current != NONE, Current == NONE);
    }

    void showAndHide(bool show) => Node.LocalScale = show ? Vector3.One : Vector3.Zero;

    static REWARD_STATE StateOf(AchievementDataId quest) => (REWARD_STATE)(State.GetAchievement((int)quest)?.Finished ?? 0);

    void getReward()
    {
        if (Current != NONE)
            Lead();
        else if (Claim())
            DataGame.CreateEffectFromObjectPool(completedEffectPos, "UIEffect/MagicCircleBlastYellow", 2.1f, default);
    }
}

/// <summary>The tutorial quests.</summary>
public sealed class TutorialQuest : QuestBanner
{
    protected override AchievementDataId First => TUTORIAL_TYPE_START;
    protected override AchievementDataId Last => TUTORIAL_TYPE_END;
    protected override bool IsOffered => !Player.Instance.IsTutorialQuestFinished();

    protected override bool Claim() => Player.Instance.GetTutorialQuestReward();

    protected override void Lead() => Player.Instance.TriggerTutorialQuestEvent(TutorialGuide.ScreenOf(Current));

    protected override void Built()
    {
        Player.TutorialAllClearEvent += showAllClearPopup;
        if (IsOffered && Current != NONE)
            Player.Instance.StartTutorial(Current);
        if (State.GetAchievement((int)TUTORIAL_ALL_QUEST_FINISHED) is { Finished: (byte)REWARD_STATE.COMPLETED })
            showAllClearPopup();
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Player.TutorialAllClearEvent -= showAllClearPopup;
    }

    static void showAllClearPopup() =>
        ResourceManager.Instance.GetResource<Engine.Assets.Template>("TutorialQuestFinished")?.Make(Game.Scenes.Find("Canvas Popup"));
}

/// <summary>The quests after the tutorial, for winning one stage of the league after another.</summary>
public sealed class RankerChallenge : QuestBanner
{
    protected override AchievementDataId First => RANKER_CHALLENGE_LEAGUE_WIN_START;
    protected override AchievementDataId Last => RANKER_CHALLENGE_LEAGUE_WIN_END;
    protected override bool IsOffered => Player.Instance.IsTutorialQuestFinished();

    protected override bool Claim() => Player.Instance.GetRankerChallengeReward();
    protected override void Lead() { }
}

/// <summary>The reward for all tutorial quests together. It is claimed however the popup is closed.</summary>
public sealed class TutorialQuestFinished : PassingPopup
{
    Button btnOk = null!;
    Text desc = null!;
    Text reward = null!;

    protected override void Built()
    {
        Closes(btnOk, this);
        desc.Value = DataText.Instance.GetTextValue("TEXT_TUTORIAL_ALL_CLEAR_REWARD_DESC", Player.Instance.UserName);
        reward.Value = DataText.Instance.GetTextValue("TEXT_DIAMOND_COUNT",
            DataGame.Instance.CommonData.GetAchievementData((int)TUTORIAL_ALL_QUEST_FINISHED, 0)!.Reward.Value);
    }

    protected override void Leave()
    {
        Player.Instance.GetTutorialQuestReward();
        base.Leave();
    }
}
