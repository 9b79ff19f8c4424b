namespace Kestrune;

/// <summary>The tattoos, in pages of slots. Golden tattoos have pages of their own.</summary>
public sealed class UIGrowthTattoo : OptionPanel
{
    /// <summary>The offset of the golden draws in the shop's ids.</summary>
    const int GoldenShops = 10;

    static readonly string[] Colours = ["Grey", "Green", "Blue", "Orange", "Purple", "Yellow"];

    PriceButton[] summonBtns = [];
    Button changeBtn = null!;
    Node golden = null!;
    HelpButton btnHelp = null!;
    TattooType currentType = TattooType.NORMAL;

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.TATTOO, PropertySyncType.ITEM, PropertySyncType.USER];
    protected override string Kind => "TATTOO";
    protected override string[] Inks { get; } = ["#d6d6d6", "#89B3A0", "#A5C5FF", "#f8a40d", "#a34ff1", "#eeeb09"];
    protected override int LastOpenPage => IsGolden ? Player.Instance.UserProperty.AdvancedTattooPage : Player.Instance.UserProperty.TattooPage;

    bool IsGolden => currentType == TattooType.ADVANCED;

    protected override void Created()
    {
        base.Created();
        Player.HigherTattooAcquisitionEvent += checkHigherTattooAcquisition;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Player.HigherTattooAcquisitionEvent -= checkHigherTattooAcquisition;
    }

    protected override void Built()
    {
        base.Built();
        Buttons.On(changeBtn, () => changeType(IsGolden ? TattooType.NORMAL : TattooType.ADVANCED), "SOUND_SFX_EQUIP");
        for (var i = 0; i < summonBtns.Length; i++)
        {
            var shopId = i + 1;
            BindDraw(summonBtns[i], count => summonTattoo(shopId, count), ItemList);
        }
    }

    void summonTattoo(int shopId, int count) => Player.Instance.DrawTattoo(currentType, CurrentPage, ShopOf(shopId), count);

    protected override void updateItemList()
    {
        base.updateItemList();
        golden.ActiveSelf = IsGolden;
        btnHelp.Key = IsGolden ? "tattoo_2" : "tattoo";
        for (var i = 0; i < summonBtns.Length; i++)
            summonBtns[i].ShowDraw(ShopType.SHOP_TATTOO_DRAW, ShopOf(i + 1), Player.Instance.CountFreeTattoos(currentType, CurrentPage));
        ShowCurrency(ShopType.SHOP_TATTOO_DRAW, ShopOf(2));
        // Golden tattoos have only one kind of draw.
        summonBtns[1].Node.ActiveSelf = !IsGolden;
    }

    void changeType(TattooType type)
    {
        currentType = type;
        updatePage(0);
    }

    /// <param name="shopId">The draw for plain tattoos.</param>
    int ShopOf(int shopId) => shopId + (IsGolden ? GoldenShops : 0);

    protected override OptionLook Look(int slot)
    {
        var ability = Tables.GetTattooData(currentType, slot + 1)!.AbilityType;
        if (State.GetTattoo(currentType, CurrentPage, slot + 1) is not { } tattoo)
            return new(null, "", "", IsLocked: false);

        var itemClass = ClassOf(tattoo.Grade);
        return new(ResourceManager.Instance.GetSpriteFromAtlas("UI_Tattoo", $"BlackRune{Colours[(int)itemClass]}_{ability}"),
            Name(itemClass, ability), $"+{AbilityLine.Amount(ability, tattoo.AbilityValue)}", tattoo.Locked != 0);
    }

    protected override bool SetLock(int slot, byte locked)
    {
        State.UpdateTattooLock(currentType, CurrentPage, slot + 1, locked);
        return State.GetTattoo(currentType, CurrentPage, slot + 1) != null;
    }

    void checkHigherTattooAcquisition(int dataId, ItemClass itemClass) =>
        AskToLock(dataId - 1, itemClass, Tables.GetTattooData(currentType, dataId)!.AbilityType);
}
