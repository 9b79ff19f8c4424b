using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The hero's trainings. Each takes its time, or diamonds instead.</summary>
public sealed class UIGrowthTraining : StatePanel
{
    RowList list = null!;
    TrainingRow[] itemList = [];

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.TRAINING, PropertySyncType.USER];

    protected override void updateItemList()
    {
        if (itemList.Length == 0)
            itemList = list.Make<TrainingRow>(Tables.GetTrainingInfoDataCount());

        // Of the trainings whose group is not open yet, only the first is shown.
        var isClosed = false;
        foreach (var (row, training) in itemList.Zip(Tables.GetTrainingInfoDatas().Values))
        {
            var gate = Player.Instance.GetTrainingGate(training);
            var waits = gate is TrainingGate.STAGE or TrainingGate.GROUP;
            row.Node.ActiveSelf = !waits || !isClosed;
            isClosed |= waits;
            row.Show(training, gate);
        }
    }

    protected override void ShowTimes()
    {
        foreach (var row in itemList)
            row.ShowTime();
    }
}

/// <summary>One training: what it brings, how long it goes on, and what ends it at once.</summary>
public sealed class TrainingRow : Component
{
    static readonly TimeSpan Day = TimeSpan.FromDays(1);

    Image tile = null!;
    Image icon = null!;
    Text textTitle = null!;
    Text textLevel = null!;
    Text textAbility = null!;
    Text textLeftTime = null!;
    Slider sliderTime = null!;
    Button btnTraining = null!;
    Text textTraining = null!;
    PriceButton btnInstantComplete = null!;
    OpenCondition frameMask = null!;
    TrainingInfoData data;

    public bool IsFinished => Level >= data.MaxLevel;

    static CommonData Tables => DataGame.Instance.CommonData;

    int Level => Player.Instance.Storage.GetTraining(data.Id)?.Level ?? 0;

    protected override void Built()
    {
        On(btnTraining, () => Player.Instance.StartTraining(data.Id));
        On(btnInstantComplete.Button, Finish);
    }

    public void Show(TrainingInfoData data, TrainingGate gate)
    {
        this.data = data;
        tile.Sprite = Game.Pictures.Find($"grade_{Math.Min(data.GroupNo + 1, 6)}");
        icon.Sprite = AbilityLine.Sign(data.AbilityType);
        textTitle.Value = $"{DataText.Instance.GetText(data.NameAlias)} <size=23><color=#BEB5B6>Max Lv.{data.MaxLevel}</color></size>";
        textLevel.Value = $"Lv{Level}";
        textAbility.Value = AbilityLine.Of(data.AbilityType, data.FormulaType,
            Tables.GetTrainingAbilityData(data.AbilityType, data.AbilityStartLevel + Math.Max(0, Level - 1)));
        btnTraining.Interactable = gate == TrainingGate.OPEN && !IsFinished;
        textTraining.Value = IsFinished ? "MAX" : DataText.Instance.GetText("TEXT_BTN_TRAINING");
        frameMask.Show(IsFinished ? null : Condition(gate));
    }

    public void ShowTime()
    {
        var (left, runs) = (Player.Instance.GetTrainingLeft(data.Id), Player.Instance.Storage.GetTraining(data.Id) is { Progress: not 0 });
        (btnTraining.Node.ActiveSelf, btnInstantComplete.Node.ActiveSelf) = (!runs && !frameMask.Node.ActiveSelf, runs);
        textLeftTime.Value = IsFinished ? "" : left >= Day ? $"{left.Days}d {left:hh\\:mm\\:ss}" : $"{left:hh\\:mm\\:ss}";
        sliderTime.Value = IsFinished ? 1
            : runs ? 1 - (float)(left.TotalSeconds / Tables.GetTrainingTimeData(data.TrainingTimeStartLevel + Level).Duration)
            : 0;
        if (Player.Instance.GetTrainingPrice(data.Id) is > 0 and var price)
            btnInstantComplete.ShowPrice(ItemType.DIAMOND, 0, price);
        else
            btnInstantComplete.ShowWord(DataText.Instance.GetText("TEXT_FREE"));
    }

    string? Condition(TrainingGate gate) => gate switch
    {
        TrainingGate.STAGE => Contents.Condition(data.OpenStageNo),
        TrainingGate.GROUP => DataText.Instance.GetText("TEXT_TRAINING_NEXT_STEP"),
        TrainingGate.PRECEDING => DataText.Instance.GetText(Tables.GetTrainingInfoData(data.PrecedingTrainingId).NameAlias) + " " +
            DataText.Instance.GetTextValue("TEXT_TRAINING_OPEN_CONDITION", data.PrecedingTrainingLevelLimit),
        _ => null,
    };

    void Finish()
    {
        if (Player.Instance.FinishTraining(data.Id))
            DataGame.CreateEffectFromObjectPool(icon.Node, "UIEffect/MagicCircleBlastYellow", 2.1f, default);
    }
}
