namespace Kestrune;

/// <summary>The tab of the shop that sells costumes, with a tab for each kind.</summary>
public sealed class UIShopCostume : Component
{
    public enum MenuType { COSTUME, WEAPON, VEHICLE }

    public void ChangeMenu(MenuType type) => Get<TabHost>()!.Open((int)type);
}

/// <summary>Lists the costumes of one kind that are for sale. Those that the player owns come last, and are sold out.</summary>
public sealed class UIShopCostumeCostume : UIEquipmentCostume
{
    protected override void updateItemList()
    {
        var offers = Costumes.Where(static costume => CostumeCard.OfferOf(costume) != null);
        Show(offers.OrderBy(costume => State.GetCostume(Kind, costume.Id) != null), onlySells: true);
    }
}
