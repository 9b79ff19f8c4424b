using static GameStruct.AbilityType;

namespace Kestrune;

/// <summary>Prices and payments, and the log of the diamonds spent.</summary>
public sealed partial class Player
{
    static readonly TimeSpan BurstPause = TimeSpan.FromSeconds(2);

    readonly Dictionary<(ClientLoggingType, ClientLoggingSubType), ClientLoggingInfo> clientLogging = [];

    /// <summary>Shows the text with this alias as a toast.</summary>
    public static void Say(string alias) => Popup.Notification(DataText.Instance.GetText(alias));

    /// <summary>The player's balance of a currency or item.</summary>
    public double Has(ItemType type, int dataId) => type switch
    {
        ItemType.GOLD => UserProperty.Gold,
        ItemType.DIAMOND => UserProperty.Diamond,
        ItemType.GROCERY => GetItemCount(dataId),
        _ => 0,
    };

    /// <summary>False if the price can't be paid; a toast then says what is missing.</summary>
    public bool CanPay(ItemType type, int dataId, double price)
    {
        var alias = type switch
        {
            ItemType.GOLD => "TEXT_NOTIFICATION_NOT_ENOUGH_GOLD",
            ItemType.DIAMOND => "TEXT_NOTIFICATION_NOT_ENOUGH_DIAMOND",
            ItemType.GROCERY => "TEXT_NOTIFICATION_NOT_ENOUGH_GROCERY",
            _ => null,
        };
        if (alias == null || price < 0)
            return false;
        if (Has(type, dataId) >= price)
            return true;

        Say(alias);
        return false;
    }

    /// <summary>Takes the price, or says what is missing and takes nothing.</summary>
    bool Pay(ItemType type, int dataId, double price)
    {
        if (!CanPay(type, dataId, price))
            return false;

        if (type == ItemType.GROCERY && price > 0)
            propStorage.UpdateItem(ItemType.GROCERY, dataId, -(long)price, replace: false);
        else if (type == ItemType.GOLD)
            UpdateMoney(-price, 0);
        else if (type == ItemType.DIAMOND)
            UpdateMoney(0, -(long)price);
        return true;
    }

    /// <summary>The price of one draw, or of one slot of a draw, less what the VIP level saves.</summary>
    public int GetDrawPrice(ShopData shop)
    {
        var discount = GetVipBenefits(shop.ShopType switch
        {
            ShopType.SHOP_EQUIPMENT_DRAW => commonData.GetRandomBoxData(shop.Reward.DataId).DrawType switch
            {
                // A chest of heroes: they have no draw type.
                DrawType.DRAW_NONE => HERO_DRAW_COST_DOWN,
                DrawType.DRAW_SKILL => SKILL_DRAW_COST_DOWN,
                _ => WEAPON_DRAW_COST_DOWN,
            },
            ShopType.SHOP_ARTIFACT_DRAW => ARTIFACT_DRAW_COST_DOWN,
            ShopType.SHOP_TATTOO_DRAW => TATTOO_DRAW_COST_DOWN,
            ShopType.SHOP_BAGUA_DRAW => BAGUA_DRAW_COST_DOWN,
            _ => NONE,
        });
        return discount > 0 ? (int)Whole(Math.Max(0, 1 - discount) * shop.PriceValue) : shop.PriceValue;
    }

    /// <summary>The price that the screens show for an enhancement: at least 1 after discounts, as each try uses up a copy.</summary>
    public int GetEnhancementPrice(EquipmentData data, int step)
    {
        var discount = Math.Max(0, GetVipBenefits(WEAPON_ENHANCEMENT_COST_DOWN));
        return Math.Max(1, (int)((data.BaseCost + step * data.LevelUpCost) * (1 - discount)));
    }

    /// <summary>Logs the diamonds spent since the balance was <paramref name="before"/>, if any.</summary>
    internal void ReportSpending(string source, long before, string more = "")
    {
        var now = UserProperty.Diamond;
        if (now >= before)
            return;

        ClientLogging.Instance.Send(
            $"CD, {source}, val:{now - before}, cur:{now}{more}", ClientLoggingType.CD_Consume_Dia_Check, now - before, before, now);
    }

    /// <summary>Adds up the cost of draws. Only a long series without a pause is logged, as one line.</summary>
    public void PushClientLoggingData(ClientLoggingType type, ClientLoggingSubType subType, int shopId, long before, long current, long cost)
    {
        var now = DataServer.Instance.GetServerTime();
        if (!clientLogging.TryGetValue((type, subType), out var info))
            clientLogging[(type, subType)] = info = new() { Updated = now };
        if (now - info.Updated >= BurstPause)
        {
            resetClientLoggingData(info);
            return;
        }

        (info.ShopId, info.Updated, info.Current) = (shopId, now, current);
        info.Cost += cost;
        info.Count++;
        if (info.Before == 0)
            info.Before = before;
        if (info.Count < (subType == ClientLoggingSubType.CD_DAF ? 5 : 10))
            return;

        var line = subType switch
        {
            ClientLoggingSubType.CD_DE or ClientLoggingSubType.CD_DS or ClientLoggingSubType.CD_DH =>
                $"CD, {$"{subType}"[3..]}, val:{-info.Cost}, cur:{info.Current}, shopId:{info.ShopId}",
            >= ClientLoggingSubType.CD_DAF and <= ClientLoggingSubType.CD_DRC => $"CD, {$"{subType}"[3..]}, val:{-info.Cost}, cur:{info.Current}",
            _ => null,
        };
        if (line == null)
            return;

        ClientLogging.Instance.Send(line, ClientLoggingType.CD_Consume_Dia_Check, -info.Cost, info.Before, info.Current);
        resetClientLoggingData(info);
    }

    public ClientLoggingInfo? GetClientLoggingInfo(ClientLoggingType type, ClientLoggingSubType subType) =>
        clientLogging.GetValueOrDefault((type, subType));

    public void resetClientLoggingData(ClientLoggingInfo info)
    {
        (info.ShopId, info.Cost, info.Before, info.Current, info.Count) = (0, 0, 0, 0, 0);
        info.Updated = DataServer.Instance.GetServerTime();
    }
}
