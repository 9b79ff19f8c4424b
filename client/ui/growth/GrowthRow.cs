using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The step of one press.</summary>
public enum ScaleFactorType { ONE, TEN, HUNDRED }

/// <summary>Chooses how many levels one press buys, and remembers it in a slot of the settings.</summary>
public sealed class ScaleFactor : Component
{
    static readonly Color Chosen = Color.Parse("#FFF000");

    Button[] scaleFactorList = [];

    public int Setting { get; set; }

    public event Action? Changed;

    public ScaleFactorType Current { get; private set; }

    static ClientStoredData Settings => DataGame.Instance.ClientStoredData;

    /// <param name="count">What a held button asks for.</param>
    public int Points(int count) => Current switch
    {
        ScaleFactorType.TEN => 10,
        ScaleFactorType.HUNDRED => 100,
        _ => count,
    };

    public void ChangeScaleFactor(ScaleFactorType type)
    {
        Current = type;
        Settings.ReservedIntValues[Setting] = (int)type;
        DataGame.Instance.SaveClientStoredData();
        Show();
        Changed?.Invoke();
    }

    protected override void Built()
    {
        var kept = (ScaleFactorType)Settings.ReservedIntValues[Setting];
        Current = Enum.IsDefined(kept) ? kept : ScaleFactorType.ONE;
        for (var i = 0; i < scaleFactorList.Length; i++)
        {
            var type = (ScaleFactorType)i;
            On(scaleFactorList[i], () => ChangeScaleFactor(type));
        }

        Show();
    }

    void Show()
    {
        for (var i = 0; i < scaleFactorList.Length; i++)
            scaleFactorList[i].Node.Find("Text")!.Get<Text>()!.Color = i == (int)Current ? Chosen : Color.White;
    }
}

/// <summary>Something of the hero that grows level by level, with the button that raises it.</summary>
public sealed class GrowthRow : Component
{
    Text titleText = null!;
    Text levelText = null!;
    Text abilityText = null!;
    Button upgradeBtn = null!;
    Text goldText = null!;
    Node maxText = null!;
    Node goldImage = null!;
    Node mask = null!;
    Text levelLimitText = null!;
    Node icon = null!;

    /// <summary>Two decimals at most: sums of the tables' steps are not exact.</summary>
    public static string Number(double value) => value.ToString("0.##");

    public void Bind(Action<int> levelUp, string effect, float scale)
    {
        var button = upgradeBtn.Get<UIButton>()!;
        button.SetAction(count => levelUp(count));
        button.SetEffect(() => DataGame.CreateEffectFromObjectPool(icon, effect, 1.5f, default, scale));
    }

    public void Show(string title, int level, string ability, bool canRaise)
    {
        titleText.Value = title;
        levelText.Value = $"LV{level}";
        abilityText.Value = ability;
        upgradeBtn.Interactable = canRaise;
    }

    public void ShowPrice(double price)
    {
        goldText.Node.ActiveSelf = goldImage.ActiveSelf = true;
        goldText.Value = price.ToDamageString();
        maxText.ActiveSelf = false;
    }

    public void HidePrice()
    {
        goldText.Node.ActiveSelf = goldImage.ActiveSelf = false;
        maxText.ActiveSelf = true;
    }

    /// <param name="reason">Null uncovers the row, "" keeps the cover's own text.</param>
    public void Cover(string? reason)
    {
        mask.ActiveSelf = reason != null;
        if (reason is not (null or ""))
            levelLimitText.Value = reason;
    }
}
