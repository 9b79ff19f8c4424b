namespace Kestrune;

/// <summary>Stands before the door of a fight, and closes when one begins.</summary>
public abstract class ChallengePopup : StatePopup
{
    Button enterBtn = null!;

    protected abstract void Enter();

    protected override void Created()
    {
        base.Created();
        Battle.BattleChangedEvent += BattleChanged;
    }

    protected override void Built() => Buttons.On(enterBtn, Enter);

    protected override void Destroyed()
    {
        base.Destroyed();
        Battle.BattleChangedEvent -= BattleChanged;
    }

    void BattleChanged(BattleContentsType type)
    {
        if (!CanvasMain.IsLeague)
            PopupManager.Instance.ClosePopup(this);
    }
}
