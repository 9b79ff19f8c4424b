namespace Kestrune;

/// <summary>A boss on its land.</summary>
public class BossStage : Component
{
    LandView land = null!;
    MonsterView boss = null!;

    /// <param name="look">The boss by the name of its picture.</param>
    public void Show(string look, int mapId) =>
        (boss.Look, land.Land) = (look, DataGame.Instance.CommonData.GetMapData(mapId).PrefabName);
}

/// <summary>A place to go to: whoever waits there, what a visit brings, and the way in.</summary>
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

    /// <param name="count">Where the card tells apart what for and how much.</param>
    public void ShowReward(ItemType type, int dataId, string text, string count = "")
    {
        rewardIcon!.Sprite = DataGame.Instance.GetItemIconSprite(type, dataId);
        rewardText!.Value = text;
        rewardCount?.Value = count;
    }

    /// <param name="left">Null where one may come as often as one likes.</param>
    public void ShowEntries(string? left)
    {
        entries!.ActiveSelf = left != null;
        leftQuota!.Value = left ?? "";
    }

    /// <param name="condition">Null opens it.</param>
    public void Lock(string? condition) => mask!.Show(condition);

    protected override void Built() => Buttons.On(challengeBtn, () => challenge?.Invoke());
}

/// <summary>What is to be had, by its name, and how much.</summary>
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
