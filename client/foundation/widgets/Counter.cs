using Engine.Tweens;

namespace Kestrune;

/// <summary>An amount beside an icon, which bounces when the amount grows.</summary>
public sealed class Counter : Component
{
    const double LongAmount = 1e8;

    Text text = null!;
    Node icon = null!;
    Sequence? jump;

    /// <summary>Whether amounts of 100 million and more are abbreviated.</summary>
    public bool Shortens { get; set; }

    public double Amount
    {
        get;
        set
        {
            if (field == value)
                return;

            if (field >= 0 && value > field && jump is not { Playing: true })
                jump = new Sequence().Append(icon.ScaleTo(1.2f, 0.08f)).Append(icon.ScaleTo(1, 0.16f)).Play();
            field = value;
            text.Value = Shortens && value >= LongAmount ? value.ToDamageString() : value.ToMoneyString();
        }
    } = -1;

    protected override void Hidden()
    {
        jump?.Kill();
        icon.LocalScale = Vector3.One;
    }
}
