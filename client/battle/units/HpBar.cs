namespace Kestrune;

/// <summary>How much a unit has left, drawn over its head; what was just lost stays white for a moment.</summary>
public sealed class HpBar : Component, IDrawn
{
    const float Edge = 0.05f;

    static readonly Color Ground = Color.Parse("#2c1f3c"), Mine = Color.Parse("#5fd35a"), Theirs = Color.Parse("#ee4b4b");

    BattleUnit? unit;
    Sprite? white;
    float shown = 1;

    Vector2 Size => unit is { Box2DSize.X: var wide } ? new(wide, 0.12f + wide * 0.04f) : default;

    float Share => unit is { BattleParam.Hp: > 0 } ? (float)Math.Clamp(unit.PlayBattleParam.Hp / unit.BattleParam.Hp, 0, 1) : 0;

    public void Draw(in Brush brush)
    {
        if (unit == null || white == null || unit.IsDied || !Battle.Instance.InBattle)
            return;

        var at = unit.getCenterPos();
        var place = Matrix3x2.CreateTranslation(at.X - Size.X / 2, at.Y + unit.Box2DSize.Y / 2 + 0.15f);
        Bar(brush, place, new(-Edge, -Edge, Size.X + Edge * 2, Size.Y + Edge * 2), Ground);
        Bar(brush, place, new(0, 0, Size.X * shown, Size.Y), Color.White);
        Bar(brush, place, new(0, 0, Size.X * Share, Size.Y), unit.MyTag == BattleUnit.EnemySide ? Theirs : Mine);
    }

    protected override void Created() => (unit, white) = (Get<BattleUnit>(), Game.Pictures.Find("UI_Common", "white"));

    protected override void LateFrame() => shown = Share > shown ? Share : MathF.Max(Share, shown - Game.Time.Delta * 0.8f);

    void Bar(in Brush brush, in Matrix3x2 place, Vector4 box, Color color) => brush.Draw(DrawKind.Sprite, place, box, color).Sprite = white;
}
