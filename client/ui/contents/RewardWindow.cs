using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>
/// How a content went and what it brought, until the button is pressed. While nobody does, the league goes on over it, and what has not
/// been taken by then is given all the same.
/// </summary>
public sealed class RewardWindow : Component
{
    /// <summary>For players who have looked away.</summary>
    const float PatienceSeconds = 10;

    Button btnOk = null!;
    Text result = null!;
    RewardList rewards = null!;
    Node[] joy = [];
    Node advice = null!;
    Action? give;
    List<RewardData> owed = [];

    /// <summary>The next fight has not begun yet.</summary>
    bool isAwaited;

    /// <summary>Fills it. Whoever opens it may take a moment: what was earned is owed from here on.</summary>
    public void Show(string done, IEnumerable<RewardData> earned, Action? give = null)
    {
        EnsureBuilt();
        Give();
        Node.ActiveSelf = false;
        (this.give, isAwaited, owed) = (give, !CanvasMain.IsLeague, [.. earned]);
        if (give != null)
            BinaryLog.Instance.Owe(owed);
        result.Value = done;
        advice.ActiveSelf = rewards.Show(owed) == 0;
        foreach (var part in joy)
            part.ActiveSelf = !advice.ActiveSelf;
    }

    protected override void Visible()
    {
        AndroidBackButton.Instance.AddBackButtonHandler(Escape);
        StartRoutine(LeadOn());
        if (advice.ActiveSelf)
            return;

        SoundManager.Instance.PlaySFX("SOUND_SFX_FANFARE");
        DataGame.CreateEffectFromObjectPool(rewards.Node.Parent!, "UIEffect/MagicCircleBlastYellow", 2.1f, default);
    }

    protected override void Hidden() => AndroidBackButton.Instance.RemoveBackButtonHandler(Escape);

    protected override void Created() => Battle.BattleChangedEvent += Leave;
    protected override void Built() => On(btnOk, confirm);
    protected override void Destroyed() => Battle.BattleChangedEvent -= Leave;

    // A window over it is closed first.
    bool Escape()
    {
        if (PopupManager.Instance.GetPopupCount() > 0)
            return false;

        confirm();
        return true;
    }

    void confirm()
    {
        GoOn();
        Node.ActiveSelf = false;
    }

    IEnumerator<Wait> LeadOn()
    {
        yield return Wait.Seconds(PatienceSeconds);
        GoOn();
    }

    void GoOn()
    {
        Give();
        if (isAwaited)
            Battle.Instance.GoLeagueBattle(0);
    }

    void Give()
    {
        if (give is not { } due)
            return;

        give = null;
        BinaryLog.Instance.Settle(owed);
        due();
    }

    // The league can be watched over the window, another content cannot.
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

    /// <returns>How many are worth showing.</returns>
    public int Show(IEnumerable<RewardData> rewards)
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

        return worth.Count;
    }
}
