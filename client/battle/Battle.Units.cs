namespace Kestrune;

/// <summary>The units of both sides.</summary>
public sealed partial class Battle
{
    readonly Dictionary<string, List<BattleUnit>> _battleUnitList = [];

    /// <summary>The power of the player's hero, as screens and rankings show it.</summary>
    public double TotalBattlePower => Player.Instance.UserProperty.BattlePower;

    /// <summary>Call after the values of the player's hero have changed.</summary>
    public void UpdateBattlePower() => Player.Instance.Storage.UpdateBattlePower(hero.BattleParam.Power);

    public void AddBattleUnit(string targetTag, BattleUnit unit)
    {
        if (!_battleUnitList.TryGetValue(targetTag, out var units))
            _battleUnitList[targetTag] = units = [];
        units.Add(unit);
    }

    public void RemoveBattleUnit(string targetTag, BattleUnit unit)
    {
        if (_battleUnitList.TryGetValue(targetTag, out var units))
            units.Remove(unit);
    }

    /// <summary>The player's own hero.</summary>
    public Soldier? GetCharacter() => hero;

    /// <summary>Returns null past the last unit.</summary>
    public BattleUnit? GetBattleUnit(string targetTag, int index) =>
        _battleUnitList.TryGetValue(targetTag, out var units) && index < units.Count ? units[index] : null;

    /// <summary>Returns null if the unit has left the fight.</summary>
    public BattleUnit? GetBattleUnitByInstanceId(string targetTag, long instanceId)
    {
        if (!_battleUnitList.TryGetValue(targetTag, out var units))
            return null;

        foreach (var unit in units)
        {
            if (unit.InstanceId == instanceId)
                return unit;
        }

        return null;
    }

    public int GetBattleUnitCount(string targetTag) => _battleUnitList.TryGetValue(targetTag, out var units) ? units.Count : 0;

    /// <summary>The remaining and the maximum hit points of a side.</summary>
    public (double Left, double Full) GetHitPoints(string targetTag)
    {
        var (left, full) = (0d, 0d);
        for (var i = 0; i < GetBattleUnitCount(targetTag); i++)
        {
            var unit = GetBattleUnit(targetTag, i)!;
            left += unit.IsDied ? 0 : Math.Max(0, unit.PlayBattleParam.Hp);
            full += unit.BattleParam.Hp;
        }

        return (left, full);
    }
}
