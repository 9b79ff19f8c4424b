using static GameStruct.PropertySyncType;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The window in which the hero changes costumes.</summary>
public sealed class UIEquipmentCostumeMenu : PopupBase
{
    public enum MenuType { COSTUME, WEAPON, VEHICLE }

    public void ChangeMenu(MenuType type) => Get<TabHost>()!.Open((int)type);
}

/// <summary>Lists costumes of one kind, outfits or weapons, to wear and to buy.</summary>
public class UIEquipmentCostume : StatePanel
{
    RowList list = null!;
    CostumeData[] shown = [];

    public CostumeType Kind { get; set; } = CostumeType.COSTUME;

    /// <summary>All but the first one, which has no skin: it stands for wearing none.</summary>
    protected IEnumerable<CostumeData> Costumes => Tables.GetCostumeDatas(Kind)!.Where(static costume => costume.SkinIndex > 0);

    protected override PropertySyncType[] Reads => [COSTUME, USER];

    public void Equip(int index) => Player.Instance.ChangeCostume(Kind, shown[index].Id);
    public void UnEquip() => Player.Instance.ChangeCostume(Kind, 0);
    public void Purchase(int index) => Player.Instance.BuyShopItem(CostumeCard.ShopOf(Kind), shown[index].Id);

    protected override void updateItemList() => Show(Costumes, onlySells: false);

    protected void Show(IEnumerable<CostumeData> costumes, bool onlySells)
    {
        shown = [.. costumes];
        list.Show<CostumeCard, CostumeData>(shown, (card, costume) => card.Show(costume, onlySells));
    }
}

public sealed class CostumeCard : Component
{
    Text title = null!;
    Image costumeImg = null!;
    Text[] abilityList = [];
    Button equipBtn = null!;
    Button unequipBtn = null!;
    PriceButton purchaseBtn = null!;
    Node worn = null!;
    OpenCondition mask = null!;
    Node soldout = null!;

    UIEquipmentCostume Panel => Node.GetAbove<UIEquipmentCostume>()!;

    public static ShopType ShopOf(CostumeType type) => type == CostumeType.WEAPON ? ShopType.SHOP_COSTUME_WEAPON : ShopType.SHOP_COSTUME;

    public static ShopData? OfferOf(CostumeData costume) => DataGame.Instance.CommonData.GetShopData(ShopOf(costume.Type), costume.Id);

    public void Show(CostumeData costume, bool onlySells)
    {
        purchaseBtn.Button.Subject = costume;
        title.Value = DataText.Instance.GetText(costume.NameAlias);
        costumeImg.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_Costume", costume.IconImg);
        for (var i = 0; i < abilityList.Length; i++)
            abilityList[i].Value = i < costume.AbilityList.Count ? AbilityLine.Of(costume.AbilityList[i]) : "";

        var own = Player.Instance.Storage.GetCostume(costume.Type, costume.Id);
        worn.ActiveSelf = own is { EquipState: not 0 };
        equipBtn.Node.ActiveSelf = own is { EquipState: 0 } && !onlySells;
        unequipBtn.Node.ActiveSelf = own is { EquipState: not 0 } && !onlySells;
        soldout.ActiveSelf = own != null && onlySells;
        ShowPrice(own == null ? OfferOf(costume) : null);
    }

    protected override void Built()
    {
        On(equipBtn, () => Panel.Equip(Node.SiblingIndex), "SOUND_SFX_EQUIP");
        On(unequipBtn, () => Panel.UnEquip(), "SOUND_SFX_EQUIP");
        On(purchaseBtn.Button, () => Panel.Purchase(Node.SiblingIndex));
    }

    void ShowPrice(ShopData? offer)
    {
        var isOpen = offer == null || Player.Instance.GetCurrentLeagueId() >= offer.LeagueLimit;
        purchaseBtn.Node.ActiveSelf = offer != null;
        mask.Show(isOpen ? null : DataText.Instance.GetTextValue("TEXT_LEAGUE_OPEN_CONDITION", DataGame.Instance.GetLeagueName(offer!.LeagueLimit)));
        if (offer != null)
            purchaseBtn.ShowPrice(offer.PriceType, offer.PriceDataId, offer.PriceValue);
    }
}
