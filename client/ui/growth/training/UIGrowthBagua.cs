namespace Kestrune;

/// <summary>Four constellations, one on each page. A star opens when the one before it has reached a certain grade.</summary>
public sealed class UIGrowthBagua : OptionPanel
{
    const int Draw = 1;

    static readonly string[] Colours = ["Silver", "Green", "Blue", "Bronze", "Purple", "Gold"];
    static readonly string[] HelpKeys = ["bagua_h", "bagua_e", "bagua_r", "bagua_o"];

    Text title = null!;
    Constellation[] constellationFrames = [];
    HelpButton btnHelp = null!;

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.BAGUA, PropertySyncType.ITEM, PropertySyncType.USER];
    protected override string Kind => "BAGUA";
    protected override string[] Inks { get; } = ["#a5a8ed", "#02d963", "#00d3f9", "#f47b4c", "#b752fe", "#fbe11f"];
    protected override int LastOpenPage => Player.Instance.UserProperty.BaguaPage;

    protected override void Created()
    {
        base.Created();
        Player.HigherBaguaAcquisitionEvent += checkHigherBaguaAcquisition;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Player.HigherBaguaAcquisitionEvent -= checkHigherBaguaAcquisition;
    }

    protected override void Built()
    {
        base.Built();
        for (var i = 0; i < ItemList.Count; i++)
        {
            var index = i;
            BindDraw(ItemList[i].SummonBtn, count => summonBagua(index, Draw, count), ItemList[i]);
        }
    }

    void summonBagua(int index, int shopId, int count) => Player.Instance.DrawBagua(CurrentPage, index + 1, shopId, count);

    protected override void updateItemList()
    {
        base.updateItemList();
        title.Value = $"{DataGame.GetBaugaPageName(CurrentPage)} {DataText.Instance.GetText("TEXT_CONSTELLATION")}";
        btnHelp.Key = HelpKeys[CurrentPage];
        foreach (var slot in ItemList)
            slot.SummonBtn.ShowDraw(ShopType.SHOP_BAGUA_DRAW, Draw);
        ShowCurrency(ShopType.SHOP_BAGUA_DRAW, Draw);
        for (var page = 0; page < constellationFrames.Length; page++)
            constellationFrames[page].Node.ActiveSelf = page == CurrentPage;
        var classes = Tables.GetBaguaDatas(CurrentPage)!.Select(
            star => State.GetBagua(CurrentPage, star.Id) is { } own ? ClassOf(own.Grade) : (ItemClass?)null);
        constellationFrames[CurrentPage].Show([.. classes]);
    }

    public static Sprite? Star(ItemClass itemClass) =>
        ResourceManager.Instance.GetSpriteFromAtlas("UI_CommonIcon", $"ItemIcon_Star_{Colours[(int)itemClass]}");

    protected override OptionLook Look(int slot)
    {
        var star = Tables.GetBaguaData(CurrentPage, slot + 1)!;
        if (State.GetBagua(CurrentPage, star.Id) is { } own)
        {
            var (itemClass, amount) = (ClassOf(own.Grade), AbilityLine.Amount(star.AbilityType, own.AbilityValue));
            return new(Star(itemClass), Name(itemClass, star.AbilityType), $"+{amount}", own.Locked != 0);
        }

        var (texts, isClosed) = (DataText.Instance, slot > 0 && star.OpenGrade >= 0);
        var condition = isClosed
            ? texts.GetTextValue("TEXT_BAGUA_OPEN_CONDITION", texts.GetText($"TEXT_STAR_ORDER_{slot}"), DataGame.GetItemClassText(star.OpenGrade))
            : null;
        return new(Star(ItemClass.CLASS_1), $"<color={Inks[0]}>{DataGame.GetAbilityText(star.AbilityType)}</color>", "0", isClosed, condition);
    }

    protected override bool SetLock(int slot, byte locked)
    {
        State.UpdateBaguaLock(CurrentPage, slot + 1, locked);
        return State.GetBagua(CurrentPage, slot + 1) != null;
    }

    void checkHigherBaguaAcquisition(int dataId, ItemClass itemClass) =>
        AskToLock(dataId - 1, itemClass, Tables.GetBaguaData(CurrentPage, dataId)!.AbilityType);
}
