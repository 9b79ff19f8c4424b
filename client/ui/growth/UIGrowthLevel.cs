using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The stat points that level-ups bring, and the four stats that they go into.</summary>
public sealed class UIGrowthLevel : GrowthPanel
{
    static readonly (AbilityType Ability, string Now, string Next)[] Rows =
    [
        (AbilityType.DAMAGE, "{0} {1:0.##}", "{0} {1:0.##} -> {2:0.##}"),
        (AbilityType.HP, "{0} {1:0.##}", "{0} {1:0.##} -> {2:0.##}"),
        (AbilityType.CRITICAL_DAMAGE, "{0} {1:N2}%", "{0} {1:N2}% -> {2:N2}%"),
        (AbilityType.GOLD, "{0} {1:N1}%", "{0} {1:N1}% -> {2:N1}%"),
    ];

    Text textStatPoint = null!;
    Button btnReset = null!;
    Node popupResetStat = null!;

    public static int StatPoints => Player.Instance.Storage.GetHeroStatus(CreatureType.KNIGHT)?.StatPoint ?? 0;

    protected override int Setting => 1;

    protected override void Built()
    {
        Player.StatChangedEvent += updateItemList;
        On(btnReset, () => popupResetStat.ActiveSelf = true);
        for (var i = 0; i < ItemList.Count; i++)
        {
            var stat = (StatType)i;
            ItemList[i].Bind(count => LevelUp(stat, count), "UIEffect/MagicEnchantRed", 0.7f);
        }

        updateItemList();
    }

    protected override void Destroyed() => Player.StatChangedEvent -= updateItemList;

    void LevelUp(StatType stat, int count)
    {
        if (StatPoints > 0)
            Player.Instance.UpgradeStat(stat, Points(count));
    }

    protected override void updateItemList()
    {
        var tables = DataGame.Instance.CommonData;
        for (var i = 0; i < ItemList.Count; i++)
        {
            var (stat, row) = ((StatType)i, Rows[i]);
            var last = tables.GetLevelStatData(stat).MaxLevel;
            var level = Math.Min(Player.Instance.GetStatLevel(stat), last);
            var grows = level < last;
            var ability = string.Format(null, grows ? row.Next : row.Now, DataGame.GetAbilityText(row.Ability),
                tables.GetLevelStatValue(stat, level), grows ? tables.GetLevelStatValue(stat, level + 1) : 0);
            ItemList[i].Show($"{stat}", level, ability, grows && StatPoints > 0, isComplete: !grows);
            ItemList[i].UpgradeBtn.ShowWord(grows ? DataText.Instance.GetText("TEXT_LEVEL_UP") : "MAX");
            ItemList[i].Cover(Player.Instance.GetMainHero()?.Level >= Player.LastLevel ? "" : null);
        }

        textStatPoint.Value = $"STAT POINT : {StatPoints}";
    }
}

/// <summary>Asks for confirmation of a reset that costs something.</summary>
public abstract class ResetPopup : PopupBase
{
    PriceButton btnConfrim = null!;

    protected abstract (ItemType Type, int Id, int Value) Price { get; }

    protected override void Visible()
    {
        base.Visible();
        btnConfrim.ShowPrice(Price.Type, Price.Id, Price.Value);
    }

    protected override void Built() => On(btnConfrim.Button, Confirm);

    protected abstract void Reset();

    void Confirm()
    {
        if (!Player.Instance.CanPay(Price.Type, Price.Id, Price.Value))
            return;

        Reset();
        Hide();
    }
}

/// <summary>Gives all spent stat points back, for diamonds.</summary>
public sealed class ResetStatPoint : ResetPopup
{
    protected override (ItemType Type, int Id, int Value) Price =>
        (ItemType.DIAMOND, 0, (int)DataGame.Instance.CommonData.GetRuleServer("RESET_STATUS_POINT_COST"));

    protected override void Reset() => Player.Instance.ResetSP();
}
