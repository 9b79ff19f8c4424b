using static GameStruct.AchievementDataId;

namespace Kestrune;

/// <summary>The tutorial: a series of quests, each an achievement, and one more achievement for the whole series.</summary>
public sealed partial class Player
{
    /// <summary>The screen that the current quest leads to.</summary>
    public TutorialQuestType CurrentTutorialQuestType { get; private set; }

    public void StartTutorial(AchievementDataId id) => TutorialCompletedEvent?.Invoke(id);

    /// <summary>Claims the first quest that is done; false without one.</summary>
    public bool GetTutorialQuestReward()
    {
        for (var id = TUTORIAL_TYPE_START; id <= TUTORIAL_ALL_QUEST_FINISHED; id++)
        {
            if (propStorage.GetAchievement((int)id) is not { Finished: Completed })
                continue;

            GiveAchievementReward((int)id, 1);
            if (id == TUTORIAL_TYPE_END)
            {
                DoQuest(TUTORIAL_ALL_QUEST_FINISHED, 1);
                TutorialAllClearEvent?.Invoke();
            }
            else
            {
                TutorialCompletedEvent?.Invoke(id + 1);
            }

            FirebaseEvent.FireBaseEventLog($"tutorial{(int)id % 100:D2}");
            return true;
        }

        return false;
    }

    public bool IsTutorialQuestFinished() => propStorage.GetAchievement((int)TUTORIAL_ALL_QUEST_FINISHED) != null;

    public void TriggerTutorialQuestEvent(TutorialQuestType type)
    {
        CurrentTutorialQuestType = type;
        TutorialQuestShortCutEvent?.Invoke(type);
    }

    /// <summary>The first quest that is not done; the last one when all are.</summary>
    public AchievementDataId GetCurrentTutorialQuestId()
    {
        for (var id = TUTORIAL_TYPE_START; id <= TUTORIAL_TYPE_END; id++)
        {
            if (commonData.GetAchievementData((int)id, 0) == null)
                return id == TUTORIAL_TYPE_START ? NONE : id - 1;
            if (!IsCompleted(id))
                return id;
        }

        return TUTORIAL_TYPE_END;
    }
}
