namespace Kestrune;

/// <summary>The remaining health of a boss, or of several bosses together.</summary>
public sealed class BossHpSlider : Component
{
    public string TargetTagName = BattleUnit.EnemySide;

    readonly OpponentName name = new();
    Slider slider = null!;
    Text? nameText;
    double totalHp;

    protected override void Visible()
    {
        totalHp = 0;
        Node.LocalScale = default;
    }

    protected override void Frame()
    {
        var (left, full) = Battle.Instance.GetHitPoints(TargetTagName);
        if (full <= 0)
            return;

        if (nameText != null)
        {
            name.Follow();
            nameText.Value = name.Value;
        }

        totalHp = Math.Max(totalHp, full);
        slider.Value = (float)(left / totalHp * 100);
        Node.LocalScale = Vector3.One;
    }
}
