namespace Kestrune;

/// <summary>The condition that a training still has to meet.</summary>
public enum TrainingGate { OPEN, STAGE, GROUP, PRECEDING }

/// <summary>Trainings, which take time or are finished at once for diamonds.</summary>
public sealed partial class Player
{
    /// <summary>A group requires a stage and the completed group before it. Some trainings also require a level of another one.</summary>
    public TrainingGate GetTrainingGate(TrainingInfoData info) =>
        info.GroupNo >= 2 && UserProperty.MaxStageNo < info.OpenStageNo ? TrainingGate.STAGE
        : info.GroupNo >= 2 && !IsTrainingFormulaTypeFinished(info.GroupNo - 1) ? TrainingGate.GROUP
        : commonData.GetTrainingInfoDatas().ContainsKey(info.PrecedingTrainingId) &&
            !(propStorage.GetTraining(info.PrecedingTrainingId)?.Level >= info.PrecedingTrainingLevelLimit) ? TrainingGate.PRECEDING
        : TrainingGate.OPEN;

    /// <summary>The time left of a running training; zero if it is not running.</summary>
    public TimeSpan GetTrainingLeft(int dataId)
    {
        if (propStorage.GetTraining(dataId) is not { Progress: not 0 } training)
            return TimeSpan.Zero;

        var left = training.Finished - DataServer.Instance.GetServerTime();
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    /// <summary>The price in diamonds for finishing a training now. It falls with the time left.</summary>
    public int GetTrainingPrice(int dataId)
    {
        var price = (int)(GetTrainingLeft(dataId).TotalSeconds / Rule("SHORTEN_TRAINING_TIME"));
        return GetVipBenefits(AbilityType.TRAINING_COST_DOWN) is > 0 and var benefit ? (int)Whole(Math.Max(0, 1 - benefit) * price) : price;
    }

    /// <summary>Finishes a training now, for diamonds.</summary>
    public bool FinishTraining(int dataId)
    {
        var (left, price) = (GetTrainingLeft(dataId), GetTrainingPrice(dataId));
        if (left.TotalSeconds < 1 || !CanPay(ItemType.DIAMOND, 0, price))
            return false;

        CompleteTraining(dataId, price, left.TotalSeconds);
        DoQuest(AchievementDataId.TUTORIAL_TRAINING_INSTANT_COMPLETE, 1);
        return true;
    }

    public void StartTraining(int dataId)
    {
        var info = commonData.GetTrainingInfoData(dataId);
        var training = propStorage.GetTraining(dataId);
        if (training?.Progress == 1 || training?.Level >= info.MaxLevel)
            return;

        if (training == null)
            propStorage.AddTraining(training = new() { UserNo = UserNo, DataId = dataId });
        propStorage.UpdateTraining(dataId, training.Level, DataServer.Instance.GetServerTime() + TimeOf(training), 1);
        TrainingChangedEvent?.Invoke();
    }

    /// <summary>The duration of the next level.</summary>
    TimeSpan TimeOf(TrainingProperty training) => TimeSpan.FromSeconds(
        commonData.GetTrainingTimeData(commonData.GetTrainingInfoData(training.DataId).TrainingTimeStartLevel + training.Level).Duration);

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
        var name = texts.GetText(commonData.GetTrainingInfoData(dataId).NameAlias);
        Popup.Notification(texts.GetTextValue("TEXT_TRAINING_FINISHED", training.Level, name));
        DoQuests(QuestSeries.Training, 1);
        DoQuest(AchievementDataId.PERMANENT_HERO_TRAINING, 1);
    }

    /// <summary>Whether all trainings of a group are done.</summary>
    public bool IsTrainingFormulaTypeFinished(int groupNo)
    {
        foreach (var info in commonData.GetTrainingInfoDatas().Values)
        {
            if (info.GroupNo == groupNo && (propStorage.GetTraining(info.Id)?.Level ?? 0) < info.MaxLevel)
                return false;
        }

        return true;
    }
}
