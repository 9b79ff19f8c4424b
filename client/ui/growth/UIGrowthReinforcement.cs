namespace Kestrune;

/// <summary>Raises the hero's abilities for gold. Redrawn whenever the amount of gold has changed.</summary>
public sealed class UIGrowthReinforcement : GrowthPanel
{
    static readonly AbilityType[] Abilities = [.. Enum.GetNames<ReinforcementAbility>().Select(Enum.Parse<AbilityType>)];

    double shownGold = -1;

    public enum ReinforcementAbility
    {
        DAMAGE, HP, CRITICAL_PROB, CRITICAL_DAMAGE_2, CRITICAL_DAMAGE_3, CRITICAL_DAMAGE_4, CRITICAL_DAMAGE_5, CRITICAL_DAMAGE_6,
        CRITICAL_DAMAGE_7, CRITICAL_DAMAGE_8, CRITICAL_DAMAGE_9, CRITICAL_DAMAGE_10
    }

    protected override int Setting => 0;

    static CommonData Tables => DataGame.Instance.CommonData;

    protected override void Built()
    {
        Player.AbilityChangedEvent += updateItemList;
        for (var i = 0; i < ItemList.Count; i++)
        {
            var type = AbilityOf((ReinforcementAbility)i);
            ItemList[i].Bind(count => Player.Instance.UpgradeAbility(type, Points(count)), "UIEffect/MagicEnchantYellow", 1);
        }
    }

    protected override void Destroyed() => Player.AbilityChangedEvent -= updateItemList;

    protected override void Visible() => updateItemList();

    protected override void Frame()
    {
        if (shownGold != Player.Instance.UserProperty.Gold)
            updateItemList();
    }

    static AbilityType AbilityOf(ReinforcementAbility row) => Abilities[(int)row];

    static int LevelOf(AbilityType type) =>
        Player.Instance.Storage.GetHeroAbility((byte)CreatureType.KNIGHT, (byte)type)?.AbilityValue ?? 0;

    protected override void updateItemList()
    {
        shownGold = Player.Instance.UserProperty.Gold;
        for (var i = 0; i < ItemList.Count; i++)
            Show(ItemList[i], (ReinforcementAbility)i);
    }

    void Show(GrowthRow row, ReinforcementAbility ability)
    {
        var type = AbilityOf(ability);
        var level = LevelOf(type);
        var (data, last) = (Tables.GetLevelAbilityData(CreatureType.KNIGHT, type), Tables.GetLevelAbilityMaxLevel(CreatureType.KNIGHT, type));
        var value = Tables.GetLevelAbilityValue(CreatureType.KNIGHT, type, level);
        var chance = ability >= ReinforcementAbility.CRITICAL_DAMAGE_2 ? " " + DataText.Instance.GetText("TEXT_PROB") : "";
        var title = $"{DataGame.GetAbilityText(type)}{chance} <size=23><color=#E7E7E7>Max Lv.{last}</color></size>";
        if (data is { PreConditionType: not AbilityType.NONE } && LevelOf(data.PreConditionType) < data.PreConditionLevel)
        {
            row.Show(title, level, GrowthRow.Number(value), canRaise: false, isComplete: false);
            row.UpgradeBtn.ShowWord(DataText.Instance.GetText("TEXT_LEVEL_UP"));
            row.Cover(DataText.Instance.GetTextValue(
                "TEXT_REINFORCEMENT_LEVEL_OPEN_CONDITION", DataGame.GetAbilityText(data.PreConditionType), data.PreConditionLevel));
            return;
        }

        row.Cover(null);
        if (level >= last)
        {
            row.Show(title, level, Amount(ability, value), canRaise: false, isComplete: true);
            row.UpgradeBtn.ShowWord("MAX");
            return;
        }

        var price = 0.0;
        for (var step = 0; step < Points(1) && level + step < last; step++)
            price += Player.Instance.GetAbilityPrice(type, level + step);
        var next = Tables.GetLevelAbilityValue(CreatureType.KNIGHT, type, level + 1);
        var canPay = price <= Player.Instance.UserProperty.Gold;
        row.Show(title, level, $"{Amount(ability, value)} -> {Amount(ability, next)}", canPay, isComplete: false);
        row.UpgradeBtn.ShowPrice(price.ToDamageString());
    }

    static string Amount(ReinforcementAbility ability, double value) => ability switch
    {
        ReinforcementAbility.DAMAGE => $"{value:N1}",
        ReinforcementAbility.HP => GrowthRow.Number(value),
        _ => $"{value:N2}%",
    };
}
