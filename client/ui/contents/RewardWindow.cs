using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The result and the reward of a fight outside the league. Its button returns to the league.</summary>
public sealed class RewardWindow : Component
{
    const float WidestValue = 560;

    Button btnOk = null!;
    Text result = null!;
    Image rewardIcon = null!;
    Text rewardValue = null!;
    Action? give;
    List<RewardData> owed = [];

    /// <summary>No other fight has begun yet, so the button has to start the league.</summary>
    bool isAwaited;

    /// <summary>Fills the window without opening it. The reward is recorded as owed from now on, in case the game ends before it is paid.</summary>
    /// <param name="give">Pays the reward; null if it has already been paid.</param>
    public void Show(string done, RewardData? earned, string value, Action? give = null)
    {
        EnsureBuilt();
        Give();
        Node.ActiveSelf = false;
        (this.give, isAwaited, owed) = (give, !Battle.IsInLeague, earned == null ? [] : [earned]);
        if (give != null)
            BinaryLog.Instance.Owe(owed);
        (result.Value, rewardValue.Value) = (done, value);
        // Fit the width to the text, so that the row is centred with and without an icon.
        rewardValue.Get<Rect>()!.Width = rewardValue.Measure(WidestValue).X;
        rewardIcon.Node.ActiveSelf = earned != null;
        if (earned != null)
            rewardIcon.Sprite = DataGame.Instance.GetItemIconSprite(earned.ItemType, earned.DataId);
    }

    protected override void Created() => Battle.BattleChangedEvent += Leave;
    protected override void Built() => On(btnOk, confirm);
    protected override void Destroyed() => Battle.BattleChangedEvent -= Leave;

    void confirm()
    {
        Give();
        if (isAwaited)
            Battle.Instance.GoLeagueBattle(0);
        Node.ActiveSelf = false;
    }

    void Give()
    {
        if (give is not { } due)
            return;

        give = null;
        BinaryLog.Instance.Settle(owed);
        due();
    }

    // Another fight begins: pay now. The window may stay open over the league, but not over other fights.
    void Leave(BattleContentsType type)
    {
        isAwaited = false;
        Give();
        if (!Battle.IsInLeague)
            Node.ActiveSelf = false;
    }
}

/// <summary>A row of rewards, each with its icon and amount.</summary>
public sealed class RewardList : Component
{
    Node[] objList = [];

    public void Show(IEnumerable<RewardData> rewards)
    {
        var worth = rewards.Where(static reward => reward.Value > 0).Take(objList.Length).ToList();
        for (var i = 0; i < objList.Length; i++)
        {
            objList[i].ActiveSelf = i < worth.Count;
            if (i >= worth.Count)
                continue;

            objList[i].Find("Icon")!.Get<Image>()!.Sprite = DataGame.Instance.GetItemIconSprite(worth[i].ItemType, worth[i].DataId);
            objList[i].Find("Value")!.Get<Text>()!.Value = worth[i].Value >= 1e6 ? worth[i].Value.ToDamageString() : worth[i].Value.ToMoneyString();
        }
    }
}
