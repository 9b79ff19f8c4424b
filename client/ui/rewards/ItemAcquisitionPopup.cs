namespace Kestrune;

/// <summary>Lists several rewards that were received at once.</summary>
public sealed class ItemAcquisitionPopup : PopupBase
{
    const float Tallest = 1480, Border = 130, RowHeight = 132;

    Rect panel = null!;
    RowList list = null!;

    public void Show(List<RewardData> rewardList)
    {
        Node.ActiveSelf = true;
        updateItemList(rewardList);
    }

    void updateItemList(List<RewardData> rewardList)
    {
        panel.Height = Math.Min(Tallest, Border + rewardList.Count * RowHeight);
        list.Show<AcquiredRow, RewardData>(rewardList, static (row, reward) => row.Show(reward));
    }
}

public sealed class AcquiredRow : Component
{
    Image icon = null!;
    Text text = null!;

    public void Show(RewardData reward)
    {
        icon.Sprite = DataGame.Instance.GetItemIconSprite(reward.ItemType, reward.DataId);
        var name = DataText.Instance.GetTextValue("TEXT_GETTING_ITEM", DataGame.Instance.GetItemName(reward.ItemType, reward.DataId));
        text.Value = $"{name} (x{reward.Value})";
    }
}
