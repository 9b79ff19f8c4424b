namespace Kestrune;

/// <summary>Draws of artifacts, rings and event prizes.</summary>
public sealed partial class Player
{
    /// <summary>Returns the ids of the artifacts drawn. Those at their last level are not drawn.</summary>
    public List<int> DrawArtifact(int shopId)
    {
        if (commonData.GetShopData(ShopType.SHOP_ARTIFACT_DRAW, shopId) is not { } shop || !HoldsAnything(shop))
            return [];
        if (IsAllArtifactMaxLevel())
        {
            Say("TEXT_ALL_ARTIFACT_MAX_LEVEL");
            return [];
        }

        var (price, before) = (GetDrawPrice(shop), UserProperty.Diamond);
        if (!Pay(ItemType.DIAMOND, 0, price))
            return [];

        PushClientLoggingData(ClientLoggingType.CD_Consume_Dia_Check, ClientLoggingSubType.CD_DAF, shopId, before, UserProperty.Diamond, price);
        var drawn = new List<int>();
        for (var i = 0; i < (int)shop.Reward.Value && !IsAllArtifactMaxLevel(); i++)
        {
            var id = PickArtifact(shop.Reward.DataId).DataId;
            drawn.Add(id);
            UpdateArtifactCount(id);
            DoQuest(AchievementDataId.REPEAT_DRAW_ARTIFACT, 1);
        }

        ArtifactChangedEvent?.Invoke();
        return drawn;
    }

    /// <summary>Returns the last ring drawn, or an empty reward if none was drawn.</summary>
    public RewardData DrawRing(int shopId, int count)
    {
        var last = new RewardData();
        if (commonData.GetShopData(ShopType.SHOP_RING, shopId) is not { PriceType: ItemType.DIAMOND or ItemType.GROCERY } shop ||
            !HoldsAnything(shop))
            return last;

        var (before, rows) = (UserProperty.Diamond, new List<RandomRewardData>());
        for (var i = 0; i < count && Pay(shop.PriceType, shop.PriceDataId, shop.PriceValue); i++)
        {
            rows.Clear();
            commonData.CalcRandombox(shop.Reward.DataId, rows);
            foreach (var row in rows)
            {
                last = new() { ItemType = row.RewardType, DataId = row.Id, Value = row.ValueMin };
                if (propStorage.GetRing(row.Id) != null)
                    propStorage.UpdateRing(row.Id, 1, replace: false);
                else
                    propStorage.AddRing(new() { UserNo = UserNo, DataId = row.Id, Count = 1 });
                ShowItemAcquisitionNotification(last, Popup.UsualSeconds);
            }
        }

        if (before > UserProperty.Diamond)
        {
            PushClientLoggingData(ClientLoggingType.CD_Consume_Dia_Check, ClientLoggingSubType.CD_DRC, shopId,
                before, UserProperty.Diamond, before - UserProperty.Diamond);
        }

        return last;
    }

    /// <summary>The last prize, or null where nothing was drawn.</summary>
    public RewardData? EventDraw(int shopId)
    {
        if (commonData.GetShopData(ShopType.SHOP_EVENT_DRAW, shopId) is not { PriceType: ItemType.GROCERY } shop || !HoldsAnything(shop) ||
            !Pay(ItemType.GROCERY, shop.PriceDataId, shop.PriceValue))
            return null;

        var rows = new List<RandomRewardData>();
        commonData.CalcRandombox(shop.Reward.DataId, rows);
        RewardData? last = null;
        foreach (var row in rows)
        {
            last = new() { ItemType = row.RewardType, DataId = row.Id, Value = row.ValueMin };
            GiveReward(last.ItemType, last.DataId, last.Value);
            var line = last.ItemType switch
            {
                ItemType.DIAMOND => $"AD, ED, val:{last.Value}, cul:{UserProperty.Diamond}",
                ItemType.GROCERY => $"AG, ED, dataId:{last.DataId}, val:{last.Value}, cul:{GetItemCount(last.DataId)}",
                ItemType.VIP => $"AV, ED, type:{last.ItemType}, val:{last.Value}, cul:{GetVipPoint()}",
                _ => null,
            };
            if (line != null)
                ClientLogging.Instance.Send(line);
        }

        return last;
    }

    bool HoldsAnything(ShopData shop) => commonData.GetRandomRewardDatas(shop.Reward.DataId).Count > 0;

    bool CanGrow(ArtifactInfoData artifact) => !(propStorage.GetArtifact(artifact.AbilityType)?.Level >= artifact.MaxLevel);

    ArtifactInfoData PickArtifact(int boxId)
    {
        var rows = new List<RandomRewardData>();
        for (var i = 0; i < MostRedraws; i++)
        {
            rows.Clear();
            commonData.CalcRandombox(boxId, rows);
            if (rows is [var row, ..] && commonData.GetArtifactInfoData(row.Id) is { } artifact && CanGrow(artifact))
                return artifact;
        }

        return commonData.GetArtifactInfoDatas().Find(CanGrow)!;
    }
}
