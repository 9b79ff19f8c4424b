using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The window of the event, with tabs for exchange, packages, quests, pass and draw.</summary>
public sealed class EventPopup : PopupBase
{
    TabHost menu = null!;
    Button btnExit = null!;
    Text title = null!;
    Text eventItemName = null!;
    Counter eventItemCount = null!;
    Image eventItemIcon = null!;
    int eventItemId;

    public enum MenuType { EXCHNAGE, PACKAGE, QUEST, PASS, DRAW }

    public void ChangeMenu(MenuType type) => menu.Open((int)type);

    protected override void Built()
    {
        Closes(btnExit, this);
        menu.Changed += tab => title.Value = DataText.Instance.GetText($"TEXT_EVENT_{(MenuType)tab}");
        eventItemId = Player.Instance.EventItemId;
        if (DataGame.Instance.CommonData.GetGroceryData(eventItemId) != null)
        {
            eventItemName.Value = DataGame.Instance.GetItemName(ItemType.GROCERY, eventItemId);
            eventItemIcon.Sprite = DataGame.Instance.GetItemIconSprite(ItemType.GROCERY, eventItemId);
        }
    }

    protected override void Frame() => eventItemCount.Amount = Player.Instance.GetItemCount(eventItemId);
}

/// <summary>The event's draw: the possible prizes with their chances, and the button that draws one.</summary>
public sealed class EventPopupDraw : Component
{
    const int Box = 5001, Shop = 1;

    RowList itemList = null!;
    PriceButton btnDraw = null!;

    protected override void Built() => On(btnDraw.Button, Draw);

    protected override void Visible()
    {
        itemList.Show<TombolaPrize, RandomRewardData>(DataGame.Instance.CommonData.GetRandomRewardDatas(Box), static (row, prize) => row.Show(prize));
        btnDraw.ShowDraw(ShopType.SHOP_EVENT_DRAW, Shop);
    }

    void Draw()
    {
        if (Player.Instance.EventDraw(Shop) is not { } won)
            return;

        var prizes = DataGame.Instance.CommonData.GetRandomRewardDatas(Box);
        var place = prizes.FindIndex(prize => (prize.RewardType, prize.Id, prize.ValueMin) == (won.ItemType, won.DataId, won.Value));
        if (place >= 0)
            DataGame.CreateEffectFromObjectPool(itemList.Node.Children[place], "UIEffect/MagicEnchantYellow", 1.5f, default);
    }
}

public sealed class TombolaPrize : Component
{
    Image icon = null!;
    Text prob = null!;
    Text value = null!;

    public void Show(RandomRewardData prize)
    {
        icon.Sprite = DataGame.Instance.GetItemIconSprite(prize.RewardType, prize.Id);
        prob.Value = $"{prize.Prob / 100.0:N2}%";
        value.Value = prize.ValueMin.ToMoneyString();
    }
}
