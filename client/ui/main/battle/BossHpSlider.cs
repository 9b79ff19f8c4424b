namespace Kestrune;

/// <summary>What a boss, or several of them together, have left.</summary>
public sealed class BossHpSlider : Component
{
    public string TargetTagName = BattleUnit.EnemySide;

    readonly OpponentName name = new();
    Slider slider = null!;
    Text nameText = null!;
    double totalHp;

    protected override void Visible()
    {
        totalHp = 0;
        Node.LocalScale = default;
    }

    protected override void Frame()
    {
        var (battle, left, full) = (Battle.Instance, 0d, 0d);
        var count = battle.GetBattleUnitCount(TargetTagName);
        if (count == 0)
            return;

        for (var i = 0; i < count; i++)
        {
            var unit = battle.GetBattleUnit(TargetTagName, i)!;
            left += Math.Max(0, unit.PlayBattleParam.Hp);
            full += unit.BattleParam.Hp;
        }

        name.Follow();
        nameText.Value = name.Value;
        totalHp = Math.Max(totalHp, full);
        slider.Value = totalHp > 0 ? (float)(left / totalHp * 100) : 0;
        Node.LocalScale = Vector3.One;
    }
}
