namespace Kestrune;

/// <summary>The health bar over an enemy. Lost health stays white for a moment.</summary>
public sealed class HpSlider : Component, IDrawn
{
    const float Edge = 0.05f, BackSpeed = 3.5f, Near = 0.03f;

    static readonly Color Ground = Color.Parse("#2c1f3c"), Left = Color.Parse("#ee4b4b");

    BattleUnit? unit;
    Sprite? plain;
    float front = 1;
    float back = 1;

    /// <summary>The highest maximum that the unit has had, so that a lowered maximum shows as lost health.</summary>
    double totalHp;

    /// <summary>Narrower than the body: in a crowd each bar stands alone.</summary>
    Vector2 Size => unit is { Box2DSize.X: var wide } ? new(wide * 0.8f, 0.12f + wide * 0.04f) : default;

    public void Draw(in Brush brush)
    {
        if (unit == null || plain == null || unit.IsDied || unit.State == CreatureState.NONE || !Battle.Instance.InBattle)
            return;

        var at = unit.getCenterPos();
        var place = Matrix3x2.CreateTranslation(at.X - Size.X / 2, at.Y + unit.UiHeight * 0.65f);
        Bar(brush, place, new(-Edge, -Edge, Size.X + Edge * 2, Size.Y + Edge * 2), Ground);
        Bar(brush, place, new(0, 0, Size.X * back, Size.Y), Color.White);
        Bar(brush, place, new(0, 0, Size.X * front, Size.Y), Left);
    }

    protected override void Created() => (unit, plain) = (Node.GetAbove<BattleUnit>(), Game.Pictures.Find("UI_Common", "panel_plain"));

    protected override void Visible() => (front, back, totalHp) = (1, 1, 0);

    protected override void LateFrame()
    {
        if (unit == null)
            return;

        totalHp = Math.Max(totalHp, unit.BattleParam.Hp);
        front = totalHp > 0 ? (float)Math.Clamp(unit.PlayBattleParam.Hp / totalHp, 0, 1) : 0;
        back += (front - back) * Math.Min(1, Game.Time.Delta * BackSpeed);
        if (front >= back - Near)
            back = front;
    }

    void Bar(in Brush brush, in Matrix3x2 place, Vector4 box, Color color) => brush.Draw(DrawKind.Slices, place, box, color).Sprite = plain;
}
