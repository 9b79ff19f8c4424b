using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>Blessings for the whole guild, from its chest or from one's own pocket.</summary>
public sealed class GuildBuffPopup : GuildWindow
{
    RowList objList = null!;
    Text guildPoint = null!;
    GuildBuffRow[] rows = [];

    protected override void Show()
    {
        guildPoint.Value = Guild.GuildProp.GuildFunds.ToMoneyString();
        var buffs = Tables.GetGuildBuffDatas();
        rows = objList.Make<GuildBuffRow>(buffs.Count);
        for (var i = 0; i < rows.Length; i++)
            rows[i].Show(buffs[i]);
    }

    protected override void ShowTimes() => Array.ForEach(rows, static row => row.ShowTime());

    protected override void Answered(PROTOCOL protocol)
    {
        if (protocol == PROTOCOL.PURCHASE_GUILD_BUFF_RES)
            Player.Say("TEXT_GUILD_BUFF_PURCHASE_COMPLETED");
    }
}

/// <summary>A blessing, how long it still lasts, and its two prices.</summary>
public sealed class GuildBuffRow : Component
{
    Image icon = null!;
    Text abilityName = null!;
    Text leftTime = null!;
    PriceButton purchaseBtn1 = null!;
    PriceButton purchaseBtn2 = null!;
    int buff;
    double hours;

    public void Show(GuildBuffData data)
    {
        (buff, hours) = (data.Id, data.BuffTime / 60.0);
        icon.Sprite = AbilityLine.Sign(data.BuffAbility);
        abilityName.Value = $"{DataGame.GetAbilityText(data.BuffAbility)} {data.BuffValue.ToMoneyString()}%";
        purchaseBtn1.ShowPrice(data.GuildPointCost.ToMoneyString(), data.GuildPointCost <= Guild.Instance.GuildProp.GuildFunds);
        purchaseBtn2.ShowPrice(ItemType.DIAMOND, 0, data.DiamondCost);
    }

    public void ShowTime()
    {
        var left = Guild.Instance.GetTimeLeft(buff);
        var minutes = Math.Max(1, (int)left.TotalMinutes);
        leftTime.Value = left > TimeSpan.Zero ? $"<color=#3f8f3a>{DataText.Instance.GetTextValue("TEXT_GUILD_BUFF_LEFT_TIME", minutes / 60, minutes % 60)}</color>"
            : DataText.Instance.GetTextValue("TEXT_GUILD_BUFF_HOURS", hours);
    }

    protected override void Built()
    {
        On(purchaseBtn1.Button, () => Guild.Instance.PurchaseGuildBuffByGuildPoint(buff));
        On(purchaseBtn2.Button, () => Guild.Instance.PurchaseGuildBuffByDiamond(buff));
    }
}
