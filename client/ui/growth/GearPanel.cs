using Engine.Assets;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>One kind of the hero's gear, a row for each grade: to wear it, merge it and enhance it.</summary>
public abstract class GearPanel : StatePanel
{
    protected const CreatureType Hero = CreatureType.KNIGHT;

    /// <summary>The tabs for the types of this gear; null for armour, which has only one.</summary>
    TabBar? menuList;
    GearList gear = null!;
    EquipmentEnhancementPopup enhancementPopup = null!;
    GearRow[] itemList = [];

    public IReadOnlyList<GearRow> ItemList => itemList;

    /// <summary>The button of the first tab if another one is open, else null.</summary>
    public Node? WayToFirstTab => Tab > 0 ? menuList?.Tabs[0].Node : null;

    /// <summary>The button to press next on the way to enhancing a piece.</summary>
    public Node? WayToEnhance => WayToFirstTab ?? itemList.FirstOrDefault(static row => row.CanEnhance)?.EnhancementBtn.Node;

    protected int Tab { get; private set; }
    protected abstract EquipmentType Kind { get; }

    /// <summary>Whether the panel shows one-handed weapons. Two-handed ones have a tab of their own.</summary>
    protected virtual bool OneHand => true;

    protected virtual string EffectLine => "{0} {1:0.###} ({2}: {3:0.###})";

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.EQUIPMENT, PropertySyncType.ITEM];

    protected override void Created()
    {
        base.Created();
        menuList?.Pressed += ChangeTab;
        menuList?.Choose(0);
    }

    protected void ChangeTab(int tab)
    {
        Tab = tab;
        menuList?.Choose(tab);
        updateItemList();
    }

    void MakeRows()
    {
        var row = ResourceManager.Instance.GetResource<Template>("GearRow")!;
        itemList = new GearRow[(int)ItemGrade.GRADE_End];
        for (var i = 0; i < itemList.Length; i++)
        {
            var grade = (ItemGrade)i;
            itemList[i] = row.Make(gear.List).Get<GearRow>()!;
            itemList[i].Bind(grade, () => Equip(grade), () => SyntheticAndExtract(grade), () => ShowEnhancementPopup(grade));
        }
    }

    void Equip(ItemGrade grade) => Player.Instance.ChangeEquipment(Kind, Hero, (int)grade, OneHand);
    void SyntheticAndExtract(ItemGrade grade) => Player.Instance.SyntheticEquipment(Kind, Hero, (int)grade, OneHand);

    void ShowEnhancementPopup(ItemGrade grade)
    {
        var id = Player.GetEquipmentIdForHeroType(Hero, (int)grade, Kind, OneHand);
        enhancementPopup.Node.ActiveSelf = true;
        enhancementPopup.Show(id);
    }

    protected override void updateItemList()
    {
        if (itemList.Length == 0)
            MakeRows();

        var stone = Tables.GetGroceryData("ITEM_GRINDING_STONE");
        var stones = stone == null ? 0 : Player.Instance.GetItemCount(stone.Id);
        var merged = (int)Tables.GetRuleServer("EQUIPMENT_SYNTHESIS_AVAILABLE_COUNT");
        var rows = (Tables.GetEquipmentData(Kind, Hero) ?? []).Where(row => Kind != EquipmentType.MAIN_WEAPON || row.OneHand == OneHand);
        var grade = 0;
        foreach (var data in rows.Take(itemList.Length))
        {
            var own = Player.Instance.Storage.GetEquipment(Kind, Hero, data.Id);
            var step = own?.EnhancementStep ?? 0;
            var (equip, holding) = GrowthBonuses.EquipmentValues(Tables, data, step);
            var effect = string.Format(
                null, EffectLine, DataGame.GetAbilityText(data.AbilityType), equip, DataText.Instance.GetText("TEXT_HOLDING_EFFECT"), holding);
            // The red dot also requires grinding stones, although an enhancement only uses up a copy.
            itemList[grade].Show(data, own, effect,
                canMerge: step >= Player.LastStep && grade <= (int)Player.LastGradeToMerge && own?.Count >= merged,
                canEnhance: own?.Count >= 1 && step < Player.LastStep && stones >= Player.Instance.GetEnhancementPrice(data, step));
            grade++;
        }

        for (var i = 0; i < itemList.Length; i++)
            itemList[i].Node.ActiveSelf = i < grade;
    }
}

/// <summary>The list of rows, and the switches for automatic enhancement and merging.</summary>
public sealed class GearList : Component
{
    Toggle autoEnhancement = null!;
    Toggle autoSynthesis = null!;
    Node list = null!;

    public Node List => list;

    protected override void Visible() =>
        (autoSynthesis.IsOn, autoEnhancement.IsOn) = (Player.Instance.AutoEquipmentSynthesis, Player.Instance.AutoEnhancement);

    protected override void Built()
    {
        autoSynthesis.Changed += ChangeAutoSynthesis;
        autoEnhancement.Changed += ChangeAutoEquipped;
    }

    static void ChangeAutoSynthesis(bool bOn)
    {
        Player.Instance.AutoEquipmentSynthesis = bOn;
        if (bOn)
            Player.Instance.ProcessAutoEquipmentSynthesis();
    }

    static void ChangeAutoEquipped(bool bOn)
    {
        Player.Instance.AutoEnhancement = bOn;
        if (bOn)
            Player.Instance.ProcessAutoEnhancement();
    }
}

/// <summary>One grade of a kind of gear.</summary>
public sealed class GearRow : Component
{
    Node itemFrame = null!;
    Text title = null!;
    Text ability = null!;
    Button equipBtn = null!;
    Button synthesisBtn = null!;
    Button enhancementBtn = null!;
    Node enhancementNotification = null!;
    Node mask = null!;
    Node worn = null!;
    ItemCell cell = null!;

    public Button EnhancementBtn => enhancementBtn;

    /// <summary>Whether the player has a copy to use up and the last step has not been reached.</summary>
    public bool CanEnhance { get; private set; }

    public void Bind(ItemGrade grade, Action equip, Action merge, Action enhance)
    {
        cell = ItemCell.Make(grade, itemFrame);
        On(equipBtn, equip, "SOUND_SFX_EQUIP");
        On(synthesisBtn, merge);
        On(enhancementBtn, enhance);
    }

    /// <param name="canMerge">There are copies enough to make one of the next grade.</param>
    public void Show(EquipmentData data, EquipmentProperty? own, string effect, bool canMerge, bool canEnhance)
    {
        var isFinished = own?.EnhancementStep >= Player.LastStep;
        CanEnhance = own is { Count: > 0 } && !isFinished;
        cell.Icon = ResourceManager.Instance.GetSpriteFromAtlas("UI_Equipment", data.IconImg);
        cell.Count = own?.Count ?? 0;
        title.Value = $"(+{own?.EnhancementStep ?? 0}) {DataText.Instance.GetText(data.NameAlias)}";
        ability.Value = effect;
        equipBtn.Interactable = own is { EquipState: 0 };
        synthesisBtn.Interactable = canMerge;
        (synthesisBtn.Node.ActiveSelf, enhancementBtn.Node.ActiveSelf) = (isFinished, !isFinished);
        enhancementNotification.ActiveSelf = canEnhance;
        mask.ActiveSelf = own == null;
        worn.ActiveSelf = own is { EquipState: not 0 };
    }
}

public sealed class UIEquipmentMainWeapon : GearPanel
{
    public enum MenuType { NONE = -1, ONE_HAND, TWO_HAND }

    public MenuType CurrentType => (MenuType)Tab;

    protected override EquipmentType Kind => EquipmentType.MAIN_WEAPON;
    protected override bool OneHand => CurrentType != MenuType.TWO_HAND;

    public void ChangeMenu(MenuType type) => ChangeTab((int)type);
}

public sealed class UIEquipmentSecondaryEquipment : GearPanel
{
    public enum MenuType { NONE = -1, SHIELD, DAGGER }

    public MenuType CurrentType => (MenuType)Tab;

    protected override EquipmentType Kind => CurrentType == MenuType.DAGGER ? EquipmentType.SECONDARY_WEAPON : EquipmentType.SHIELD;
    protected override string EffectLine => "{0} {1:N2}% ({2}: {3:N3}%)";

    public void ChangeMenu(MenuType type) => ChangeTab((int)type);
}

public sealed class UIEquipmentArmor : GearPanel
{
    protected override EquipmentType Kind => EquipmentType.ARMOR;
}
