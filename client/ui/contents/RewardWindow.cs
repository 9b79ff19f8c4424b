using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>How a content went and what it brought. The league goes on once the button has been pressed.</summary>
public sealed class RewardWindow : Component
{
    const float WidestValue = 560;

    Button btnOk = null!;
    Text result = null!;
    Image rewardIcon = null!;
    Text rewardValue = null!;
    Action? give;
    List<RewardData> owed = [];

    /// <summary>The next fight has not begun yet.</summary>
    bool isAwaited;

    /// <summary>Fills it. Whoever opens it may take a moment: what was earned is owed from here on.</summary>
    /// <param name="give">Null for what has been given already.</param>
    public void Show(string done, RewardData? earned, string value, Action? give = null)
    {
        EnsureBuilt();
        Give();
        Node.ActiveSelf = false;
        (this.give, isAwaited, owed) = (give, !CanvasMain.IsLeague, earned == null ? [] : [earned]);
        if (give != null)
            BinaryLog.Instance.Owe(owed);
        (result.Value, rewardValue.Value) = (done, value);
        // In the middle, with its picture or without.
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

    // An answer may come when the league has gone on. It can be watched over the window, another content cannot.
    void Leave(BattleContentsType type)
    {
        isAwaited = false;
        Give();
        if (!CanvasMain.IsLeague)
            Node.ActiveSelf = false;
    }
}

/// <summary>A few things side by side, each with its amount.</summary>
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
