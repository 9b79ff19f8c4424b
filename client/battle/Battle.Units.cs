namespace Kestrune;

/// <summary>Who stands on which side.</summary>
public sealed partial class Battle
{
    readonly Dictionary<string, List<BattleUnit>> _battleUnitList = [];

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

    /// <summary>The player's own hero, whoever fights beside it.</summary>
    public Soldier? GetCharacter() => hero;

    /// <summary>Null beyond the last one.</summary>
    public BattleUnit? GetBattleUnit(string targetTag, int index) =>
        _battleUnitList.TryGetValue(targetTag, out var units) && index < units.Count ? units[index] : null;

    /// <summary>Null once it has left.</summary>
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

    /// <summary>What a side has left, and what it would have unhurt.</summary>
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
