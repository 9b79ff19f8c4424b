using Engine.Tweens;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>Shown between league fights: chooses higher or lower ranks as opponents, and whether fights start by themselves.</summary>
public sealed class BattleModePopup : Component
{
    const float StartSeconds = 2;

    TabBar menuList = null!;
    Node[] highlightList = [];
    Text descText = null!;
    Text autoStartText = null!;
    Button confirmBtn = null!;
    Toggle autoBattleToggle = null!;
    Node autoBattleMask = null!;
    MenuType currentType = MenuType.RANKER;
    float _timeInterval;
    float _leftStartTime;

    public enum MenuType { SMURFING, RANKER }

    static ClientStoredData Settings => DataGame.Instance.ClientStoredData;

    /// <summary>Opens the popup and slides it in from above.</summary>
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
            Player.Say("TEXT_BATTLE_MODE_SUMRFING_AVAILABLE");
            return;
        }

        currentType = type;
        updateMenu(init: false);
    }

    protected override void Visible()
    {
        confirmBtn.Interactable = true;
        updateAutoBattle();
    }

    protected override void Built()
    {
        menuList.Pressed += tab => ChangeMenu((MenuType)tab);
        On(confirmBtn, confirmAction);
        autoBattleToggle.Changed += changeBattleMode;
        autoBattleToggle.IsOn = Settings.ReservedBoolValues[ClientStoredData.AutoLeagueStart];
        currentType = Settings.ReservedBoolValues[ClientStoredData.RankerChallenge] ? MenuType.RANKER : MenuType.SMURFING;
        updateMenu(init: true);
        updateAutoBattle();
    }

    protected override void Frame()
    {
        // Close when a fight has begun or the player has left the league.
        if (Battle.Instance is { InBattle: true } or { BattleContentsType: not BattleContentsType.LEAGUE })
        {
            Node.ActiveSelf = false;
            return;
        }

        // A purchase may have unlocked automatic fights while the popup is open.
        if (autoBattleMask.ActiveSelf && Player.Instance.MayFightAlone)
            updateAutoBattle();
        if (!autoBattleToggle.IsOn)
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

    void updateMenu(bool init)
    {
        menuList.Choose((int)currentType);
        for (var i = 0; i < highlightList.Length; i++)
            highlightList[i].ActiveSelf = i == (int)currentType;
        var challenges = currentType == MenuType.RANKER;
        if (!init)
            Player.Say(challenges ? "TEXT_BATTLE_MODE_RANKER_CHALLENGE" : "TEXT_BATTLE_MODE_SUMRFING");
        descText.Value = DataText.Instance.GetText(challenges ? "TEXT_BATTLE_MODE_DESC_RANKER" : "TEXT_BATTLE_MODE_DESC_SMURFING");
        Battle.Instance.RankerChallenge = Settings.ReservedBoolValues[ClientStoredData.RankerChallenge] = challenges;
        DataGame.Instance.SaveClientStoredData();
    }

    void updateAutoBattle()
    {
        autoBattleMask.ActiveSelf = !Player.Instance.MayFightAlone;
        if (autoBattleMask.ActiveSelf)
            autoBattleToggle.IsOn = false;
        var runs = autoBattleToggle.IsOn;
        (autoStartText.Node.ActiveSelf, confirmBtn.Node.ActiveSelf) = (runs, !runs);
        (_timeInterval, _leftStartTime) = (0, runs ? StartSeconds : 0);
        ShowCountdown();
    }

    void ShowCountdown() => autoStartText.Value = DataText.Instance.GetTextValue("TEXT_AUTO_BATTLE_DESC", (int)_leftStartTime);

    void changeBattleMode(bool bOn)
    {
        Settings.ReservedBoolValues[ClientStoredData.AutoLeagueStart] = bOn;
        DataGame.Instance.SaveClientStoredData();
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
