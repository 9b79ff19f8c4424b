namespace Kestrune;

/// <summary>The hit points of both sides, with a second bar that follows more slowly.</summary>
public sealed class PartyInfo : Component
{
    const float backSliderSpeed = 3;

    Text heroPartyName = null!;
    Text enemyPartyName = null!;
    HitPoints hero = null!;
    HitPoints opponent = null!;

    protected override void Created()
    {
        Battle.BattleChangedEvent += Reset;
        Get<Group>()!.Alpha = 0;
    }

    protected override void Destroyed() => Battle.BattleChangedEvent -= Reset;

    protected override void Frame()
    {
        hero.Show(BattleUnit.HeroSide, backSliderSpeed);
        opponent.Show(BattleUnit.EnemySide, backSliderSpeed);
    }

    void Reset(BattleContentsType type)
    {
        Get<Group>()!.Alpha = 1;
        heroPartyName.Value = Player.Instance.UserName;
        enemyPartyName.Value = Battle.Instance.OpponentStorage.UserProp.UserName;
        hero.Fill();
        opponent.Fill();
    }
}

/// <summary>What one side has left.</summary>
public sealed class HitPoints : Component
{
    Image front = null!;
    Image back = null!;
    Text totalHp = null!;
    double shown = -1;

    public void Fill() => (front.Fill, back.Fill) = (1, 1);

    public void Show(string side, float backSpeed)
    {
        var (left, full) = (0d, 0d);
        for (var i = 0; i < Battle.Instance.GetBattleUnitCount(side); i++)
        {
            var unit = Battle.Instance.GetBattleUnit(side, i)!;
            left += unit.IsDied ? 0 : Math.Max(0, unit.PlayBattleParam.Hp);
            full += unit.BattleParam.Hp;
        }

        front.Fill = full > 0 ? (float)(left / full) : 0;
        back.Fill = Math.Max(front.Fill, back.Fill + (front.Fill - back.Fill) * Math.Min(1, Game.Time.Delta * backSpeed));
        if (left == shown)
            return;

        shown = left;
        totalHp.Value = Math.Truncate(left).ToDamageString();
    }
}
