using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>From one hunting ground to another, or back to the league.</summary>
public sealed class MoveStage : PopupBase
{
    Text currentStage = null!;
    UIButton btnLeft = null!;
    UIButton btnLeft10 = null!;
    UIButton btnRight = null!;
    UIButton btnRight10 = null!;
    Button btnConfrim = null!;
    Button btnLeague = null!;
    int stageToMove;

    static CommonData Tables => DataGame.Instance.CommonData;

    protected override void Visible()
    {
        base.Visible();
        stageToMove = Player.Instance.UserProperty.CurrentStageNo;
        updateStage();
    }

    protected override void Built()
    {
        btnLeft.SetAction(leftStage);
        btnLeft10.SetAction(count => leftStage(count * 10));
        btnRight.SetAction(rightStage);
        btnRight10.SetAction(count => rightStage(count * 10));
        Buttons.On(btnConfrim, moveStage);
        Buttons.On(btnLeague, () =>
        {
            Battle.Instance.GoLeagueBattle(0);
            Hide();
        });
    }

    void leftStage(int moveCount) => Choose(stageToMove - moveCount);

    /// <summary>Stops at the highest stage that the player has reached.</summary>
    void rightStage(int moveCount) => Choose(stageToMove + moveCount);

    void Choose(int stage)
    {
        stageToMove = Math.Clamp(stage, 1, Math.Max(1, Player.Instance.UserProperty.MaxStageNo));
        updateStage();
    }

    void updateStage()
    {
        if (Tables.GetBattleContentsData(stageToMove) is { Id: > 0 } stage)
            currentStage.Value = $"{stage.BossRank}-{stage.BossNo}";
        else
            Player.Say("TEXT_THIS_STAGE_DOES_NOT_EXIST");
    }

    void moveStage()
    {
        var refusal = Battle.Instance.BattleContentsType != HUNTING_NORMAL ? "TEXT_CANNOT_MOVE_STAGE"
            : Tables.GetBattleContentsData(stageToMove).Id == 0 ? "TEXT_THIS_STAGE_DOES_NOT_EXIST" : null;
        if (refusal != null)
        {
            Player.Say(refusal);
            return;
        }

        Player.Instance.Storage.UpdateCurrentStage(stageToMove);
        Battle.Instance.GoHunting();
        Hide();
    }
}
