using static GameStruct.AbilityType;
using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>Where the hero's battle values come from, source by source.</summary>
public sealed class BattleFormulaPopup : StatePopup
{
    static readonly AbilityType[] Tabs = [DAMAGE, HP, CRITICAL_DAMAGE];

    /// <summary>Their names stand on the menu, too.</summary>
    static readonly (string Alias, Func<BattleFormula, double> Damage, Func<BattleFormula, double> Hp, Func<BattleFormula, double> Critical)[] Sources =
    [
        ("TEXT_SUB_MENU_GROWTH_LEVEL", static from => from.StatStr, static from => from.StatHp, static _ => 0),
        ("TEXT_SUB_MENU_GROWTH_REINFORCEMENT", static from => from.AbilityDamage, static from => from.AbilityHp, static _ => 0),
        ("TEXT_SUB_MENU_GROWTH_TRAINING",
            static from => from.TrainingSumDamage + from.TrainingMulDamage + from.TrainingAmplifierDamage + from.TrainingAmplifierDamage4,
            static from => from.TrainingSumHp + from.TrainingMulHp + from.TrainingAmplifierHp + from.TrainingAmplifierHp4,
            static from => from.TrainingMulCriticalDamage + from.TrainingAmplifierCriticalDamage + from.TrainingAmplifierCriticalDamage4),
        ("TEXT_MAIN_MENU_EQUIPMENT", static from => from.EquipmentDamage, static from => from.EquipmentHp, static from => from.EquipmentCriticalDamage),
        ("TEXT_COSTUMES", static from => from.CostumeSumDamage, static from => from.CostumeSumHp, static _ => 0),
        ("TEXT_PROMOTION", static from => from.PromotionDamage, static from => from.PromotionHp, static _ => 0),
        ("TEXT_SUB_MENU_GROWTH_MEDAL",
            static from => from.MedalDamage + from.AdvancedMedalDamage, static from => from.MedalHp + from.AdvancedMedalHp,
            static from => from.MedalCriticalDamage + from.AdvancedMedalCriticalDamage),
        ("TEXT_SUB_MENU_GROWTH_ELIXIR",
            static from => from.ElixirDamage + from.AdvancedElixirDamage, static from => from.ElixirHp + from.AdvancedElixirHp,
            static from => from.ElixirCriticalDamage + from.AdvancedElixirCriticalDamage),
        ("TEXT_SUB_MENU_GROWTH_PET", static from => from.PetAmplifierDamage, static from => from.PetAmplifierHp, static from => from.PetAmplifierCriticalDamage),
        ("TEXT_SUB_MENU_GROWTH_TATTOO",
            static from => from.TattooDamage + from.AdvancedTattooDamage, static from => from.TattooHp + from.AdvancedTattooHp,
            static from => from.TattooCriticalDamage + from.AdvancedTattooCriticalDamage),
        ("TEXT_SUB_MENU_GROWTH_BAUGA", static from => from.BaguaDamage, static from => from.BaguaHp, static from => from.BaguaCriticalDamage),
        ("TEXT_SUB_MENU_GROWTH_FATE_MODIFICATION",
            static from => from.AssistOptionDamage, static from => from.AssistOptionHp, static from => from.AssistOptionCriticalDamage),
    ];

    RowList list = null!;
    TabBar menuList = null!;

    protected override PropertySyncType[] Reads => [USER, HERO_STATUS, HERO_ABILITY, EQUIPMENT];

    protected override void Built()
    {
        menuList.Pressed += ChangeMenu;
        ChangeMenu(0);
    }

    protected override void Show()
    {
        var (formula, ability) = (DataGame.Instance.BattleFormula, Tabs[Math.Max(0, menuList.Chosen)]);
        var lines = Sources.Select(source => (source.Alias, Value: (ability switch { DAMAGE => source.Damage, HP => source.Hp, _ => source.Critical })(formula)));
        list.Show<ValueRow, (string Alias, double Value)>([.. lines.Where(static line => line.Value > 0)], (row, line) =>
            row.Show(DataText.Instance.GetText(line.Alias), $"+{line.Value.ToAmountString()}{(ability == CRITICAL_DAMAGE ? "%" : "")}"));
    }

    void ChangeMenu(int tab)
    {
        menuList.Choose(tab);
        Redraw();
    }
}

/// <summary>A value by its name.</summary>
public sealed class ValueRow : Component
{
    Text title = null!;
    Text value = null!;

    public void Show(string name, string amount) => (title.Value, value.Value) = (name, amount);
}
