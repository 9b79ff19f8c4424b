using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The rings that the player has, and the draw for more.</summary>
public sealed class UIGrowthRing : StatePanel
{
    const int Draw = 1;

    RowList list = null!;
    PriceButton summonBtn = null!;
    Button collectionBtn = null!;
    Node ringCollectionPopup = null!;

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.RING, PropertySyncType.ITEM, PropertySyncType.USER];

    protected override void Built()
    {
        summonBtn.Get<UIButton>()!.SetAction(SummonRing);
        On(collectionBtn, () => ringCollectionPopup.ActiveSelf = true);
    }

    protected override void Show()
    {
        list.Show<RingCell, RingData>([.. Tables.GetRingDatas().Values], static (cell, ring) => cell.Show(ring));
        summonBtn.ShowDraw(ShopType.SHOP_RING, Draw);
    }

    void SummonRing(int count)
    {
        if (Player.Instance.DrawRing(Draw, count) is { DataId: > 0 } ring)
            DataGame.CreateEffectFromObjectPool(list.Node.Children[ring.DataId - 1], "UIEffect/MagicEnchantRed", 1.5f, default);
    }
}

/// <summary>A ring, and how many of it there are. Empty, it waits for its first.</summary>
public sealed class RingCell : Component
{
    Image icon = null!;
    Node innerFrame = null!;
    Text count = null!;
    Node hint = null!;

    public void Show(RingData ring)
    {
        var held = Player.Instance.Storage.GetRing(ring.DataId)?.Count;
        icon.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_Ring", ring.IconImg);
        icon.Node.ActiveSelf = innerFrame.ActiveSelf = held != null;
        hint.ActiveSelf = held == null;
        count.Value = $"x{held}";
    }
}

/// <summary>A ring that a set asks for, with how many there are of how many.</summary>
public sealed class RingNeed : Component
{
    Image icon = null!;
    Text count = null!;

    public void Show(int id, int required)
    {
        var held = Player.Instance.Storage.GetRing(id)?.Count ?? 0;
        icon.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_Ring", DataGame.Instance.CommonData.GetRingData(id).IconImg);
        (count.Value, count.Color) = ($"x{held}/{required}", held < required ? Color.Red : Color.White);
    }
}

/// <summary>Rings that help together, and what their next level asks for.</summary>
public sealed class RingSet : Component
{
    Text title = null!;
    Text level = null!;
    Text ability = null!;
    RowList ringList = null!;

    public void Show(RingCollectionData set)
    {
        var (tables, texts, now) = (DataGame.Instance.CommonData, DataText.Instance, Player.Instance.Storage.GetRingCollection(set.Id)?.Level ?? 0);
        var current = tables.GetRingCollectionAbilityData(set.Id, now);
        if ((Player.Instance.GetNextRingLevel(set.Id) ?? current) is not { } next)
            return;

        title.Value = texts.GetText(set.NameAlias);
        level.Value = $"Lv{now}";
        ability.Value = $"({texts.GetText("TEXT_HOLDING_EFFECT")}) {DataGame.GetAbilityText(set.AbilityType)} + " +
            $"{AbilityLine.Amount(set.AbilityType, current?.AbilityValue ?? 0)} -> + {AbilityLine.Amount(set.AbilityType, next.AbilityValue)}";
        ringList.Show<RingNeed, int>(next.RingIdList.FindAll(static id => id > 0), (need, id) => need.Show(id, next.RequiredCount));
    }
}
