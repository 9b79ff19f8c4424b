namespace Kestrune;

/// <summary>Runes under the skin, a page of them at a time.</summary>
public sealed class UIGrowthTattoo : OptionPanel
{
    const TattooType Type = TattooType.NORMAL;

    static readonly string[] Colours = ["Grey", "Green", "Blue", "Orange", "Purple", "Yellow"];

    PriceButton[] summonBtns = [];

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.TATTOO, PropertySyncType.ITEM, PropertySyncType.USER];
    protected override string Kind => "TATTOO";
    protected override string[] Inks { get; } = ["#d6d6d6", "#89B3A0", "#A5C5FF", "#f8a40d", "#a34ff1", "#eeeb09"];
    protected override int LastOpenPage => Player.Instance.UserProperty.TattooPage;

    protected override void Created()
    {
        base.Created();
        Player.HigherTattooAcquisitionEvent += CheckHigherTattooAcquisition;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Player.HigherTattooAcquisitionEvent -= CheckHigherTattooAcquisition;
    }

    protected override void Built()
    {
        base.Built();
        for (var i = 0; i < summonBtns.Length; i++)
        {
            var shopId = i + 1;
            summonBtns[i].Get<UIButton>()!.SetAction(count => Player.Instance.DrawTattoo(Type, CurrentPage, shopId, count));
        }
    }

    protected override void Show()
    {
        base.Show();
        for (var i = 0; i < summonBtns.Length; i++)
            summonBtns[i].ShowDraw(ShopType.SHOP_TATTOO_DRAW, i + 1, Player.Instance.CountFreeTattoos(Type, CurrentPage));
    }

    protected override OptionLook Look(int slot)
    {
        var ability = Tables.GetTattooData(Type, slot + 1)!.AbilityType;
        if (State.GetTattoo(Type, CurrentPage, slot + 1) is not { } tattoo)
            return new(null, "", "", IsLocked: false);

        var itemClass = ClassOf(tattoo.Grade);
        return new(ResourceManager.Instance.GetSpriteFromAtlas("UI_Tattoo", $"BlackRune{Colours[(int)itemClass]}_{ability}"),
            Name(itemClass, ability), $"+{AbilityLine.Amount(ability, tattoo.AbilityValue)}", tattoo.Locked != 0);
    }

    protected override bool SetLock(int slot, byte locked)
    {
        State.UpdateTattooLock(Type, CurrentPage, slot + 1, locked);
        return State.GetTattoo(Type, CurrentPage, slot + 1) != null;
    }

    void CheckHigherTattooAcquisition(int dataId, ItemClass itemClass) =>
        AskToLock(dataId - 1, Name(itemClass, Tables.GetTattooData(Type, dataId)!.AbilityType));
}
