namespace Kestrune;

/// <summary>The battle values of a hero, with a cell for each ability.</summary>
public sealed class Strengths : Component
{
    AbilityCell[] itemList = [];

    /// <param name="valueOf">Null leaves an ability out.</param>
    public void Show(Func<AbilityType, string?> valueOf)
    {
        foreach (var cell in itemList)
            cell.Show(valueOf(cell.Ability));
    }
}

public sealed class AbilityCell : Component
{
    Image icon = null!;
    Text name = null!;
    Text value = null!;

    public AbilityType Ability { get; set; }

    public void Show(string? amount)
    {
        Node.ActiveSelf = amount != null;
        (name.Value, value.Value) = (DataGame.GetAbilityText(Ability), amount ?? "");
    }

    public void Show(string sign, string title, string amount) =>
        (icon.Sprite, name.Value, value.Value) = (Game.Pictures.Find(sign), title, amount);
}
