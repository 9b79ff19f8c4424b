using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The four chests of the draw shop.</summary>
public sealed class UIShopDraw : StatePanel
{
    DrawCard[] itemList = [];
    EquipmentDrawResult popupEquipmentDrawResults = null!;
    SkillDrawResult popupSkillDrawResults = null!;
    EquipmentDrawReward popupDrawReward = null!;
    EquipmentDrawProb popupDrawProb = null!;

    public IReadOnlyList<DrawCard> ItemList => itemList;

    protected override PropertySyncType[] Reads => [PropertySyncType.ACHIEVEMENT, PropertySyncType.USER];

    public void Draw(DrawType drawType, int baseShopId)
    {
        var shopId = baseShopId + DrawChest.Of(drawType).Level;
        if (drawType == DrawType.DRAW_SKILL)
            popupSkillDrawResults.SetData(Player.Instance.DrawSkill(ShopType.SHOP_EQUIPMENT_DRAW, shopId), drawType, baseShopId);
        else
            popupEquipmentDrawResults.SetData(Player.Instance.DrawEquipment(ShopType.SHOP_EQUIPMENT_DRAW, shopId), drawType, baseShopId);
    }

    public void ShowProb(DrawType drawType) => popupDrawProb.SetData(drawType);
    public void ShowReward(DrawType drawType) => popupDrawReward.SetData(drawType);

    protected override void Created()
    {
        base.Created();
        for (var i = 0; i < itemList.Length; i++)
            itemList[i].Bind(this, DrawChest.Of(DrawType.DRAW_WEAPON + i));
    }

    protected override void updateItemList()
    {
        foreach (var card in itemList)
            card.Show();
    }
}

/// <summary>A chest with its level, the dot for its reward, and the prices of its draws.</summary>
public sealed class DrawCard : Component
{
    static readonly NotificationType[] Gifts =
    [
        NotificationType.EQUIPMENT_DRAW_WEAPON_REWARD, NotificationType.EQUIPMENT_DRAW_HELMET_REWARD,
        NotificationType.EQUIPMENT_DRAW_ARMOR_REWARD, NotificationType.EQUIPMENT_DRAW_SKILL_REWARD,
    ];

    PriceButton drawBtn1 = null!;
    PriceButton drawBtn2 = null!;
    Button probBtn = null!;
    Button rewardBtn = null!;
    Node onePlusIcon = null!;
    Slider slider = null!;
    Text drawLevel = null!;
    Text drawCount = null!;
    Dot notification = null!;
    DrawChest chest = null!;

    public PriceButton DrawBtn1 => drawBtn1;

    public void Bind(UIShopDraw shop, DrawChest chest)
    {
        this.chest = chest;
        On(drawBtn1.Button, () => shop.Draw(chest.Type, chest.Shops.One), "SOUND_SFX_SUMMON");
        On(drawBtn2.Button, () => shop.Draw(chest.Type, chest.Shops.Many), "SOUND_SFX_SUMMON");
        On(probBtn, () => shop.ShowProb(chest.Type));
        On(rewardBtn, () => shop.ShowReward(chest.Type));
        onePlusIcon.ActiveSelf = chest.Type != DrawType.DRAW_SKILL && Player.Instance.CopiesPerDraw > 1;
        notification.Kinds = [Gifts[chest.Type - DrawType.DRAW_WEAPON]];
    }

    public void Show()
    {
        var level = chest.Level;
        drawBtn1.ShowDraw(ShopType.SHOP_EQUIPMENT_DRAW, chest.Shops.One + level);
        drawBtn2.ShowDraw(ShopType.SHOP_EQUIPMENT_DRAW, chest.Shops.Many + level);
        drawLevel.Value = $"Lv.{level + 1}";
        var drawn = Player.Instance.Storage.GetAchievement(chest.Achievement)?.RepeatCount ?? 0;
        var next = DataGame.Instance.CommonData.GetAchievementData(chest.Achievement, level + 1)?.RepeatCount;
        drawCount.Value = next == null ? "MAX" : $"{drawn}/{next}";
        slider.Value = next == null ? 1 : drawn / (float)next;
    }
}
