namespace Kestrune;

/// <summary>Random bonuses for the hero on three pages. Only the open page takes effect.</summary>
public sealed class AssistOptionPopup : OptionPanel
{
    const int Draw = 1, LastPage = 2;

    PriceButton summonBtn = null!;

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.ASSIST_OPTION, PropertySyncType.ITEM, PropertySyncType.USER];
    protected override string Kind => "ASSIST_OPTION";
    protected override string[] Inks { get; } = ["#626E8B", "#34B153", "#3C88F6", "#FDB83A", "#734DEE", "#FFE600"];
    protected override int LastOpenPage => LastPage;

    protected override int CurrentPage
    {
        get => Player.Instance.UserProperty.AssistOptionPage;
        set => Player.Instance.UpdateAssistOptionPage(value);
    }

    protected override void Created()
    {
        base.Created();
        Player.HigherAssistOptionAcquisitionEvent += checkHigherAssistOptionAcquisition;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Player.HigherAssistOptionAcquisitionEvent -= checkHigherAssistOptionAcquisition;
    }

    protected override void Built()
    {
        base.Built();
        BindDraw(summonBtn, summonAssistOpt, ItemList);
    }

    static void summonAssistOpt(int count) => Player.Instance.DrawAssistOption(Draw, count);

    protected override void updateItemList()
    {
        base.updateItemList();
        summonBtn.ShowDraw(ShopType.SHOP_ASSIST_OPTION_DRAW, Draw, Player.Instance.CountFreeAssistOptions());
    }

    protected override OptionLook Look(int slot)
    {
        if (slot >= Player.Instance.GetAvailableAssistOptionSlotCount())
        {
            return new(null, "", "", IsLocked: null,
                Contents.Condition(Contents.OpensAt($"ASSIST_OPTION_UNLOCK_CONDITION_{slot + 1}"), "TEXT_ASSIST_OPTION_UNLOCK_CONDITION"), Tile(0));
        }

        // The tables may no longer have the option. Its slot is shown as empty, and can be unlocked.
        var own = State.GetAssistOptionByIndex(CurrentPage, slot);
        if (own == null || Tables.GetAssistOptionData(own.DataId) is not { AbilityType: var ability })
            return new(null, "", "", IsLocked: own is { Locked: not 0 } ? true : null, Tile: Tile(0));

        var itemClass = ClassOf(own.Grade);
        var amount = $"<color={Inks[(int)itemClass]}>+ {AbilityLine.Amount(ability, own.AbilityValue)}</color>";
        return new(AbilityLine.Sign(ability), Name(itemClass, ability), amount, own.Locked != 0, Tile: Tile((ItemGrade)own.Grade));
    }

    protected override bool SetLock(int slot, byte locked)
    {
        State.UpdateAssistOptionLock(CurrentPage, slot, locked);
        return State.GetAssistOptionByIndex(CurrentPage, slot) != null;
    }

    static Sprite? Tile(ItemGrade grade) =>
        ResourceManager.Instance.GetSpriteFromAtlas("UI_Frame", $"frame_itemframe_00_n_{DataGame.GetItemGradeColorName(grade)}");

    void checkHigherAssistOptionAcquisition(int dataId, int slotIndex, ItemClass itemClass) =>
        AskToLock(slotIndex, itemClass, Tables.GetAssistOptionData(dataId)!.AbilityType, itemClass == ItemClass.CLASS_6 ? "#FFC900" : null);
}
