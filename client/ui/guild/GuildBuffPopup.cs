using Ostrel;

namespace Kestrune;

/// <summary>Buffs for the whole guild, paid with guild points or with the player's own diamonds.</summary>
public sealed class GuildBuffPopup : GuildWindow
{
    RowList objList = null!;
    Text guildPoint = null!;
    GuildBuffRow[] rows = [];

    /// <param name="index">The buff's place in the list.</param>
    public void PurchaseBuffByGuildPoint(int index) => Guild.PurchaseGuildBuffByGuildPoint(Tables.GetGuildBuffDatas()[index].Id);

    /// <inheritdoc cref="PurchaseBuffByGuildPoint"/>
    public void purchaseBuffByDiamond(int index) => Guild.PurchaseGuildBuffByDiamond(Tables.GetGuildBuffDatas()[index].Id);

    protected override void updateItemList()
    {
        guildPoint.Value = Guild.GuildProp.GuildFunds.ToMoneyString();
        var buffs = Tables.GetGuildBuffDatas();
        rows = objList.Make<GuildBuffRow>(buffs.Count);
        for (var i = 0; i < rows.Length; i++)
            rows[i].Show(i, buffs[i]);
    }

    protected override void ShowTimes() => Array.ForEach(rows, static row => row.ShowTime());

    protected override void processPacket(PROTOCOL protocol, CPacket msg)
    {
        if (protocol == PROTOCOL.PURCHASE_GUILD_BUFF_RES)
            Player.Say("TEXT_GUILD_BUFF_PURCHASE_COMPLETED");
    }
}

/// <summary>A guild buff with its remaining time and its two prices.</summary>
public sealed class GuildBuffRow : Component
{
    Image icon = null!;
    Text abilityName = null!;
    Text leftTime = null!;
    PriceButton purchaseBtn1 = null!;
    PriceButton purchaseBtn2 = null!;
    int index;
    int buff;

    public void Show(int index, GuildBuffData data)
    {
        (this.index, buff) = (index, data.Id);
        icon.Sprite = AbilityLine.Sign(data.BuffAbility);
        abilityName.Value = $"{DataGame.GetAbilityText(data.BuffAbility)} {data.BuffValue.ToMoneyString()}%";
        purchaseBtn1.ShowPrice(data.GuildPointCost.ToMoneyString());
        purchaseBtn2.ShowPrice(ItemType.DIAMOND, 0, data.DiamondCost);
    }

    public void ShowTime()
    {
        var minutes = (int)Guild.Instance.GetTimeLeft(buff).TotalMinutes;
        leftTime.Value = DataText.Instance.GetTextValue("TEXT_GUILD_BUFF_LEFT_TIME", minutes / 60, minutes % 60);
    }

    protected override void Built()
    {
        var popup = Node.GetAbove<GuildBuffPopup>()!;
        purchaseBtn1.Button.Clicked += () => popup.PurchaseBuffByGuildPoint(index);
        purchaseBtn2.Button.Clicked += () => popup.purchaseBuffByDiamond(index);
    }
}
