using Engine.Tweens;

namespace Kestrune;

/// <summary>How many levels one press buys.</summary>
public enum ScaleFactorType { ONE, TEN, HUNDRED }

/// <summary>Stats or abilities to raise, and the choice of how many levels one press buys.</summary>
public abstract class GrowthPanel : Component
{
    GrowthRow[] itemList = [];
    TabBar scaleFactorList = null!;

    public IReadOnlyList<GrowthRow> ItemList => itemList;

    /// <summary>The slot of the settings that keeps the choice.</summary>
    protected abstract int Setting { get; }

    static ClientStoredData Settings => DataGame.Instance.ClientStoredData;

    public void ChangeScaleFactor(ScaleFactorType type)
    {
        scaleFactorList.Choose((int)type);
        Settings.ReservedIntValues[Setting] = (int)type;
        DataGame.Instance.SaveClientStoredData();
        updateItemList();
    }

    protected abstract void updateItemList();

    /// <param name="count">The number of levels that a held button asks for.</param>
    protected int Points(int count) => (ScaleFactorType)scaleFactorList.Chosen switch
    {
        ScaleFactorType.TEN => 10,
        ScaleFactorType.HUNDRED => 100,
        _ => count,
    };

    protected override void Created()
    {
        var kept = (ScaleFactorType)Settings.ReservedIntValues[Setting];
        scaleFactorList.Choose((int)(Enum.IsDefined(kept) ? kept : ScaleFactorType.ONE));
        scaleFactorList.Pressed += tab => ChangeScaleFactor((ScaleFactorType)tab);
    }
}

/// <summary>A stat or ability of the hero, with its level and the button that raises it.</summary>
public sealed class GrowthRow : Component
{
    Text titleText = null!;
    Text levelText = null!;
    Text abilityText = null!;
    PriceButton upgradeBtn = null!;
    Node mask = null!;
    Text levelLimitText = null!;
    Node icon = null!;
    Node complete = null!;
    int level = -1;

    public PriceButton UpgradeBtn => upgradeBtn;

    /// <summary>Two decimals at most: sums of the tables' steps are not exact.</summary>
    public static string Number(double value) => value.ToString("0.##");

    public void Bind(Action<int> levelUp, string effect, float scale)
    {
        var button = upgradeBtn.Get<UIButton>()!;
        button.SetAction(count => levelUp(count));
        button.SetEffect(() => DataGame.CreateEffectFromObjectPool(icon, effect, 1.5f, default, scale));
    }

    /// <param name="isComplete">It can't grow any more.</param>
    public void Show(string title, int level, string ability, bool canRaise, bool isComplete)
    {
        if (this.level >= 0 && level > this.level)
            new Sequence().Append(levelText.Node.ScaleTo(1.3f, 0.06f)).Append(levelText.Node.ScaleTo(1, 0.14f)).Play();
        this.level = level;
        titleText.Value = title;
        levelText.Value = $"LV{level}";
        abilityText.Value = ability;
        upgradeBtn.Button.Interactable = canRaise;
        complete.ActiveSelf = isComplete;
    }

    /// <param name="reason">Null uncovers the row, "" keeps the cover's own text.</param>
    public void Cover(string? reason)
    {
        mask.ActiveSelf = reason != null;
        if (reason is not (null or ""))
            levelLimitText.Value = reason;
    }
}
