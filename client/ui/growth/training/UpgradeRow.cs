namespace Kestrune;

/// <summary>What an <see cref="UpgradeRow"/> shows.</summary>
/// <param name="Gain">What it gives now, and with the next level.</param>
/// <param name="Price">Of the next level; null at the last one.</param>
/// <param name="LevelUp">Takes as many levels as a held button asks for.</param>
/// <param name="Tile">The background of the icon; null leaves it as it is.</param>
public sealed record Upgrade(
    Sprite? Picture, string Name, string Gain, ItemType Currency, int ItemId, double? Price, Action<int> LevelUp, string? Tile = null);

/// <summary>A row for something that is raised level by level, with a button that repeats while it is held.</summary>
public sealed class UpgradeRow : Component
{
    Image iconFrame = null!;
    Image icon = null!;
    Text title = null!;
    Text desc = null!;
    PriceButton actionBtn = null!;
    Action<int> levelUp = null!;

    /// <summary>The name of the effect that is played at each new level.</summary>
    public string Effect { get; set; } = "";

    public PriceButton ActionBtn => actionBtn;

    public void Show(Upgrade upgrade)
    {
        icon.Sprite = upgrade.Picture;
        if (upgrade.Tile != null)
            iconFrame.Sprite = Game.Pictures.Find(upgrade.Tile);
        (title.Value, desc.Value, levelUp) = (upgrade.Name, upgrade.Gain, upgrade.LevelUp);
        actionBtn.ShowNext(upgrade.Currency, upgrade.ItemId, upgrade.Price);
    }

    protected override void Built()
    {
        var button = actionBtn.Get<UIButton>()!;
        button.SetAction(count => levelUp(count));
        button.SetEffect(() => DataGame.CreateEffectFromObjectPool(iconFrame.Node, Effect, 1.5f, default));
    }
}
