using static GameStruct.AbilityType;
using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>Where the hero's battle values come from, source by source.</summary>
public sealed class BattleFormulaPopup : StatePopup
{
    const float Border = 560, LineHeight = 112;

    static readonly AbilityType[] Tabs = [DAMAGE, HP, CRITICAL_DAMAGE];

    /// <summary>The icons and names are the same as in the main menu.</summary>
    static readonly (string Sign, string Alias, Func<BattleFormula, double> Damage, Func<BattleFormula, double> Hp, Func<BattleFormula, double> Critical)[] Sources =
    [
        ("icon_energy", "TEXT_SUB_MENU_GROWTH_LEVEL", static from => from.StatStr, static from => from.StatHp, static _ => 0),
        ("icon_anvil", "TEXT_SUB_MENU_GROWTH_REINFORCEMENT", static from => from.AbilityDamage, static from => from.AbilityHp, static _ => 0),
        ("icon_book", "TEXT_SUB_MENU_GROWTH_TRAINING",
            static from => from.TrainingSumDamage + from.TrainingMulDamage + from.TrainingAmplifierDamage + from.TrainingAmplifierDamage4,
            static from => from.TrainingSumHp + from.TrainingMulHp + from.TrainingAmplifierHp + from.TrainingAmplifierHp4,
            static from => from.TrainingMulCriticalDamage + from.TrainingAmplifierCriticalDamage + from.TrainingAmplifierCriticalDamage4),
        ("icon_sword", "TEXT_MAIN_MENU_EQUIPMENT", static from => from.EquipmentDamage, static from => from.EquipmentHp, static from => from.EquipmentCriticalDamage),
        ("icon_armour", "TEXT_COSTUMES", static from => from.CostumeSumDamage, static from => from.CostumeSumHp, static _ => 0),
        ("icon_flag", "TEXT_PROMOTION", static from => from.PromotionDamage, static from => from.PromotionHp, static _ => 0),
        ("icon_medal", "TEXT_SUB_MENU_GROWTH_MEDAL",
            static from => from.MedalDamage + from.AdvancedMedalDamage, static from => from.MedalHp + from.AdvancedMedalHp,
            static from => from.MedalCriticalDamage + from.AdvancedMedalCriticalDamage),
        ("icon_potion", "TEXT_SUB_MENU_GROWTH_ELIXIR",
            static from => from.ElixirDamage + from.AdvancedElixirDamage, static from => from.ElixirHp + from.AdvancedElixirHp,
            static from => from.ElixirCriticalDamage + from.AdvancedElixirCriticalDamage),
        ("icon_pet", "TEXT_SUB_MENU_GROWTH_PET", static from => from.PetAmplifierDamage, static from => from.PetAmplifierHp, static from => from.PetAmplifierCriticalDamage),
        ("icon_drop", "TEXT_SUB_MENU_GROWTH_TATTOO",
            static from => from.TattooDamage + from.AdvancedTattooDamage, static from => from.TattooHp + from.AdvancedTattooHp,
            static from => from.TattooCriticalDamage + from.AdvancedTattooCriticalDamage),
        ("icon_star", "TEXT_SUB_MENU_GROWTH_BAUGA", static from => from.BaguaDamage, static from => from.BaguaHp, static from => from.BaguaCriticalDamage),
        ("icon_die", "TEXT_SUB_MENU_GROWTH_FATE_MODIFICATION",
            static from => from.AssistOptionDamage, static from => from.AssistOptionHp, static from => from.AssistOptionCriticalDamage),
    ];

    Rect panel = null!;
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
        var ability = Tabs[Math.Max(0, menuList.Chosen)];
        list.Show<AbilityCell, (string Sign, string Alias, double Value)>(SourcesOf(ability), (cell, source) =>
            cell.Show(source.Sign, DataText.Instance.GetText(source.Alias), $"+{source.Value.ToAmountString()}{(ability == CRITICAL_DAMAGE ? "%" : "")}"));
        // The height fits the longest of the three lists, so that the tabs don't move.
        panel.Height = Border + LineHeight * ((Tabs.Max(static tab => SourcesOf(tab).Length) + 1) / 2);
    }

    /// <summary>What gives nothing yet is left out.</summary>
    static (string Sign, string Alias, double Value)[] SourcesOf(AbilityType ability)
    {
        var formula = DataGame.Instance.BattleFormula;
        var sources = Sources.Select(source => (source.Sign, source.Alias,
            Value: ability switch { DAMAGE => source.Damage(formula), HP => source.Hp(formula), _ => source.Critical(formula) }));
        return [.. sources.Where(static source => source.Value > 0)];
    }

    void ChangeMenu(int tab)
    {
        menuList.Choose(tab);
        Redraw();
    }
}
