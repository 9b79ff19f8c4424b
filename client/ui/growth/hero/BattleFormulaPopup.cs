using static GameStruct.PropertySyncType;
using static Kestrune.BattleFormulaPopup.MenuType;

namespace Kestrune;

/// <summary>Where the hero's battle values come from, source by source.</summary>
public sealed class BattleFormulaPopup : StatePopup
{
    const float Border = 560, LineHeight = 112;

    /// <summary>The icons and names are the same as in the main menu.</summary>
    static readonly Source[] Sources =
    [
        new("icon_energy", "TEXT_SUB_MENU_GROWTH_LEVEL", static from => from.StatStr, static from => from.StatHp, static _ => 0),
        new("icon_anvil", "TEXT_SUB_MENU_GROWTH_REINFORCEMENT", static from => from.AbilityDamage, static from => from.AbilityHp, static _ => 0),
        new("icon_book", "TEXT_SUB_MENU_GROWTH_TRAINING",
            static from => from.TrainingSumDamage + from.TrainingMulDamage + from.TrainingAmplifierDamage + from.TrainingAmplifierDamage4,
            static from => from.TrainingSumHp + from.TrainingMulHp + from.TrainingAmplifierHp + from.TrainingAmplifierHp4,
            static from => from.TrainingMulCriticalDamage + from.TrainingAmplifierCriticalDamage + from.TrainingAmplifierCriticalDamage4),
        new("icon_sword", "TEXT_MAIN_MENU_EQUIPMENT",
            static from => from.EquipmentDamage, static from => from.EquipmentHp, static from => from.EquipmentCriticalDamage),
        new("icon_armour", "TEXT_COSTUMES", static from => from.CostumeSumDamage, static from => from.CostumeSumHp, static _ => 0),
        new("icon_flag", "TEXT_PROMOTION", static from => from.PromotionDamage, static from => from.PromotionHp, static _ => 0),
        new("icon_medal", "TEXT_SUB_MENU_GROWTH_MEDAL",
            static from => from.MedalDamage + from.AdvancedMedalDamage, static from => from.MedalHp + from.AdvancedMedalHp,
            static from => from.MedalCriticalDamage + from.AdvancedMedalCriticalDamage),
        new("icon_potion", "TEXT_SUB_MENU_GROWTH_ELIXIR",
            static from => from.ElixirDamage + from.AdvancedElixirDamage, static from => from.ElixirHp + from.AdvancedElixirHp,
            static from => from.ElixirCriticalDamage + from.AdvancedElixirCriticalDamage),
        new("icon_pet", "TEXT_SUB_MENU_GROWTH_PET",
            static from => from.PetAmplifierDamage, static from => from.PetAmplifierHp, static from => from.PetAmplifierCriticalDamage),
        new("icon_drop", "TEXT_SUB_MENU_GROWTH_TATTOO",
            static from => from.TattooDamage + from.AdvancedTattooDamage, static from => from.TattooHp + from.AdvancedTattooHp,
            static from => from.TattooCriticalDamage + from.AdvancedTattooCriticalDamage),
        new("icon_star", "TEXT_SUB_MENU_GROWTH_BAUGA",
            static from => from.BaguaDamage, static from => from.BaguaHp, static from => from.BaguaCriticalDamage),
        new("icon_die", "TEXT_SUB_MENU_GROWTH_FATE_MODIFICATION",
            static from => from.AssistOptionDamage, static from => from.AssistOptionHp, static from => from.AssistOptionCriticalDamage),
    ];

    Rect panel = null!;
    RowList list = null!;
    TabBar menuList = null!;
    MenuType currentType;

    /// <summary>The last one is for critical damage.</summary>
    public enum MenuType { DAMAGE, HP, ETC }

    protected override PropertySyncType[] Reads => [USER, HERO_STATUS, HERO_ABILITY, EQUIPMENT];

    public void ChangeMenu(MenuType type)
    {
        currentType = type;
        Redraw();
    }

    protected override void Built() => menuList.Pressed += tab => ChangeMenu((MenuType)tab);

    protected override void updateItemList()
    {
        menuList.Choose((int)currentType);
        list.Show<AbilityCell, (string Sign, string Alias, double Value)>(SourcesOf(currentType), (cell, source) =>
            cell.Show(source.Sign, DataText.Instance.GetText(source.Alias), $"+{source.Value.ToAmountString()}{(currentType == ETC ? "%" : "")}"));
        // The height fits the longest of the three lists, so that the tabs don't move.
        panel.Height = Border + LineHeight * ((Enum.GetValues<MenuType>().Max(static type => SourcesOf(type).Length) + 1) / 2);
    }

    /// <summary>What gives nothing yet is left out.</summary>
    static (string Sign, string Alias, double Value)[] SourcesOf(MenuType type)
    {
        var formula = DataGame.Instance.BattleFormula;
        var sources = Sources.Select(source => (source.Sign, source.Alias,
            Value: type switch { DAMAGE => source.Damage(formula), HP => source.Hp(formula), _ => source.Critical(formula) }));
        return [.. sources.Where(static source => source.Value > 0)];
    }

    sealed record Source(
        string Sign, string Alias, Func<BattleFormula, double> Damage, Func<BattleFormula, double> Hp, Func<BattleFormula, double> Critical);
}
