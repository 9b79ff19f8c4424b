namespace Kestrune;

/// <summary>Trainings take time, or diamonds instead.</summary>
public sealed partial class Player
{
    public void StartTraining(int dataId)
    {
        var info = commonData.GetTrainingInfoData(dataId);
        var training = propStorage.GetTraining(dataId);
        if (training?.Progress == 1 || training?.Level >= info.MaxLevel)
            return;

        if (training == null)
            propStorage.AddTraining(training = new() { UserNo = UserNo, DataId = dataId });
        var seconds = commonData.GetTrainingTimeData(info.TrainingTimeStartLevel + training.Level).Duration;
        propStorage.UpdateTraining(dataId, training.Level, DataServer.Instance.GetServerTime().AddSeconds(seconds), 1);
        TrainingChangedEvent?.Invoke();
        RefreshDots(NotificationType.HERO_TRAINING_AVAILABLE);
    }

    /// <param name="diaCost">What ending it early costs; 0 once its time is over.</param>
    public void CompleteTraining(int dataId, long diaCost, double leftTimeSec)
    {
        if (propStorage.GetTraining(dataId) is not { Progress: 1 } training)
            return;

        var before = UserProperty.Diamond;
        if (diaCost > 0)
        {
            if (!Pay(ItemType.DIAMOND, 0, diaCost))
                return;

            ClientLogging.Instance.Send($"CD, TR, val:{-diaCost}, cur:{UserProperty.Diamond}, dataId:{dataId}, level:{training.Level}",
                ClientLoggingType.CD_Consume_Dia_Check_ForTraining, -diaCost, before, UserProperty.Diamond, (long)leftTimeSec);
        }

        propStorage.UpdateTraining(dataId, (short)(training.Level + 1), DataServer.Instance.GetServerTime(), 0);
        TrainingChangedEvent?.Invoke();
        TrainingCompletedEvent?.Invoke();
        var texts = DataText.Instance;
        Popup.Notification(texts.GetTextValue("TEXT_TRAINING_FINISHED", training.Level, texts.GetText(commonData.GetTrainingInfoData(dataId).NameAlias)));
        DoQuests(QuestSeries.Training, 1);
        DoQuest(AchievementDataId.PERMANENT_HERO_TRAINING, 1);
        RefreshDots(NotificationType.HERO_TRAINING_AVAILABLE);
    }

    /// <summary>Whether all trainings of a group are done.</summary>
    public bool IsTrainingFormulaTypeFinished(int groupNo)
    {
        for (var id = 1; id <= commonData.GetTrainingInfoDataCount(); id++)
        {
            var info = commonData.GetTrainingInfoData(id);
            if (info.GroupNo == groupNo && (propStorage.GetTraining(id)?.Level ?? 0) < info.MaxLevel)
                return false;
        }

        return true;
    }
}
