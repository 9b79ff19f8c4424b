namespace Kestrune;

/// <summary>A popup that leads to a fight, and closes when a fight outside the league begins.</summary>
public abstract class WayToFightPopup : StatePopup
{
    protected override void Created()
    {
        base.Created();
        Battle.BattleChangedEvent += BattleChanged;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Battle.BattleChangedEvent -= BattleChanged;
    }

    void BattleChanged(BattleContentsType type)
    {
        if (!Battle.IsInLeague)
            PopupManager.Instance.ClosePopup(this);
    }
}
