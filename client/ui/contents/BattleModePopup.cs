using Engine.Tweens;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The step between two league fights: against whom, and whether by itself.</summary>
public sealed class BattleModePopup : Component
{
    const float StartSeconds = 2;

    TabBar menuList = null!;
    Node[] highlightList = [];
    Text descText = null!;
    Text autoStartText = null!;
    Button confirmBtn = null!;
    Toggle autoBattleToggle = null!;
    Button autoBattleMask = null!;
    Node easyLock = null!;
    MenuType currentType = MenuType.RANKER;
    float _timeInterval;
    float _leftStartTime;
    Vector2 pointer;

    public enum MenuType { SMURFING, RANKER }

    static ClientStoredData Settings => DataGame.Instance.ClientStoredData;

    /// <summary>Whether the next fight begins by itself.</summary>
    public static bool RunsOn => Player.Instance.MayFightAlone && Settings.ReservedBoolValues[ClientStoredData.AutoLeagueStart];

    /// <summary>Comes down over the field.</summary>
    public void Show()
    {
        Node.KillTweens();
        Node.LocalPosition = new(0, 813, 0);
        Node.ActiveSelf = true;
        Node.MoveBy(new(0, -538, 0), 0.4f).Play();
    }

    public void ChangeMenu(MenuType type)
    {
        if (type == MenuType.SMURFING && Player.Instance.IsInFirstLeague)
        {
            Say("TEXT_BATTLE_MODE_SUMRFING_AVAILABLE");
            return;
        }

        currentType = type;
        Say(type == MenuType.RANKER ? "TEXT_BATTLE_MODE_RANKER_CHALLENGE" : "TEXT_BATTLE_MODE_SUMRFING");
        updateMenu();
    }

    protected override void Visible()
    {
        confirmBtn.Interactable = true;
        easyLock.ActiveSelf = Player.Instance.IsInFirstLeague;
        Describe();
        updateAutoBattle();
    }

    protected override void Built()
    {
        menuList.Pressed += tab => ChangeMenu((MenuType)tab);
        On(confirmBtn, confirmAction);
        On(autoBattleMask, static () => Say("TEXT_AUTO_BATTLE_AVAILABLE"));
        autoBattleToggle.Changed += changeBattleMode;
        currentType = Settings.ReservedBoolValues[ClientStoredData.RankerChallenge] ? MenuType.RANKER : MenuType.SMURFING;
        updateMenu();
        updateAutoBattle();
    }

    protected override void Frame()
    {
        // Another fight may have been chosen elsewhere.
        if (Battle.Instance is { InBattle: true } or { BattleContentsType: not BattleContentsType.LEAGUE })
        {
            Node.ActiveSelf = false;
            return;
        }

        // What has been bought meanwhile counts at once; and whoever reaches for the bar has time to choose.
        if (autoBattleMask.Node.ActiveSelf == Player.Instance.MayFightAlone || IsReachedFor())
            updateAutoBattle();
        if (!autoBattleToggle.IsOn || !confirmBtn.Interactable)
            return;

        _timeInterval += Game.Time.Delta;
        if (_timeInterval < 1)
            return;

        _timeInterval = 0;
        _leftStartTime--;
        ShowCountdown();
        if (_leftStartTime <= 0)
            confirmAction();
    }

    bool IsReachedFor()
    {
        var moved = pointer != Game.Input.Position;
        pointer = Game.Input.Position;
        return moved && Game.Input.Hit(pointer, out _)?.GetAbove<BattleModePopup>() == this;
    }

    static void Say(string alias) => Popup.Notification(DataText.Instance.GetText(alias));

    void updateMenu()
    {
        menuList.Choose((int)currentType);
        for (var i = 0; i < highlightList.Length; i++)
            highlightList[i].ActiveSelf = i == (int)currentType;
        var challenges = currentType == MenuType.RANKER;
        Describe();
        Battle.Instance.RankerChallenge = Settings.ReservedBoolValues[ClientStoredData.RankerChallenge] = challenges;
        DataGame.Instance.SaveClientStoredData();
    }

    void Describe() => descText.Value = DataText.Instance.GetText(
        currentType == MenuType.SMURFING ? "TEXT_BATTLE_MODE_DESC_SMURFING"
        : Player.Instance.IsAtTop ? "TEXT_BATTLE_MODE_DESC_TOP" : "TEXT_BATTLE_MODE_DESC_RANKER");

    void updateAutoBattle()
    {
        autoBattleMask.Node.ActiveSelf = !Player.Instance.MayFightAlone;
        autoBattleToggle.IsOn = RunsOn;
        var runs = autoBattleToggle.IsOn;
        (autoStartText.Node.ActiveSelf, confirmBtn.Node.ActiveSelf) = (runs, !runs);
        (_timeInterval, _leftStartTime) = (0, runs ? StartSeconds : 0);
        ShowCountdown();
    }

    void ShowCountdown() => autoStartText.Value = DataText.Instance.GetTextValue("TEXT_AUTO_BATTLE_DESC", (int)_leftStartTime);

    void changeBattleMode(bool bOn)
    {
        // While it is locked it is off, whatever the player has chosen.
        if (Player.Instance.MayFightAlone)
        {
            Settings.ReservedBoolValues[ClientStoredData.AutoLeagueStart] = bOn;
            DataGame.Instance.SaveClientStoredData();
        }

        updateAutoBattle();
    }

    void confirmAction()
    {
        if (!confirmBtn.Interactable)
            return;

        confirmBtn.Interactable = false;
        Battle.Instance.GoLeagueBattle(0);
        Node.ActiveSelf = false;
    }
}
