namespace Kestrune;

/// <summary>A boss in front of a landscape.</summary>
public class BossStage : Component
{
    LandView land = null!;
    MonsterView boss = null!;

    /// <param name="look">The name of the boss's picture.</param>
    public void Show(string look, int mapId) =>
        (boss.Look, land.Land) = (look, DataGame.Instance.CommonData.GetMapData(mapId).PrefabName);
}

/// <summary>The card of a fight: its boss, its reward, the entries left and the button that starts it.</summary>
public sealed class BossCard : BossStage
{
    Text? rewardCount;
    Text? leftQuota;
    Node? entries;
    OpenCondition? mask;
    Image? rewardIcon;
    Text? rewardText;
    Text bossName = null!;
    Button challengeBtn = null!;
    Action? challenge;

    public void Show(string name, string look, int mapId, Action challenge)
    {
        (bossName.Value, this.challenge) = (name, challenge);
        Show(look, mapId);
    }

    /// <param name="count">The amount, for cards that show it in a text of its own.</param>
    public void ShowReward(ItemType type, int dataId, string text, string count = "")
    {
        rewardIcon!.Sprite = DataGame.Instance.GetItemIconSprite(type, dataId);
        rewardText!.Value = text;
        rewardCount?.Value = count;
    }

    /// <param name="left">The text with the entries left; null if they are unlimited.</param>
    public void ShowEntries(string? left)
    {
        entries!.ActiveSelf = left != null;
        leftQuota!.Value = left ?? "";
    }

    /// <param name="condition">What unlocks the card; null if it is open.</param>
    public void Lock(string? condition) => mask!.Show(condition);

    protected override void Built() => Buttons.On(challengeBtn, () => challenge?.Invoke());
}

/// <summary>A reward with its icon, name and amount.</summary>
public sealed class RewardCard : Component
{
    Image rewardItemIcon = null!;
    Text rewardItemName = null!;
    Text rewardItemCount = null!;

    /// <param name="times">How often it is paid.</param>
    public void Show(RewardData reward, int times = 1)
    {
        rewardItemIcon.Sprite = DataGame.Instance.GetItemIconSprite(reward.ItemType, reward.DataId);
        rewardItemName.Value = DataGame.Instance.GetItemName(reward.ItemType, reward.DataId);
        rewardItemCount.Value = "x" + Player.Whole(reward.Value * times).ToAmountString();
    }
}
