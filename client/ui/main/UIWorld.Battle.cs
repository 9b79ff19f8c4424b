using Engine.Tweens;
using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>Announces each kind of fight with its banner, and then shows the widgets for it.</summary>
public sealed partial class UIWorld
{
    const float BannerSeconds = 1.8f, BriefBannerSeconds = 0.8f;

    /// <summary>The parent of the banners that announce fights. It lies behind the results.</summary>
    Node banners = null!;
    Node uiHunting = null!;
    Node uiBoss = null!;
    Node uiDuel = null!;
    Node uiRaid = null!;
    Node uiTower = null!;
    Node bloodCurse = null!;
    StageTitle stageTitle = null!;
    Text textRegionName = null!;
    MovingLineEffect speedLines = null!;
    Slider sliderBossChallengeTimeLimit = null!;
    Toggle toggleBossRepeat = null!;
    Toggle toggleBossRepeatInBoss = null!;
    PartyInfo partyInfo = null!;
    BuffInfo buffInfo = null!;
    DuelStart? duelStartObj;
    Routine? widgets;
    Sequence? titleSeq;
    BattleContentsType battleContentsType = LEAGUE;

    void BindBattle()
    {
        Battle.BattleChangedEvent += BattleChanged;
        Battle.BattleVictoryEvent += BattleVictory;
        Battle.BattleDefeatedEvent += BattleDefeated;
        Battle.BattleTimeoutEvent += showBloodCurseTitle;
        toggleBossRepeat.Changed += showBossRepeatPopup;
        toggleBossRepeatInBoss.Changed += showBossRepeatPopup;
    }

    void ReleaseBattle()
    {
        Battle.BattleChangedEvent -= BattleChanged;
        Battle.BattleVictoryEvent -= BattleVictory;
        Battle.BattleDefeatedEvent -= BattleDefeated;
        Battle.BattleTimeoutEvent -= showBloodCurseTitle;
    }

    void BattleChanged(BattleContentsType type)
    {
        battleContentsType = type;
        textRegionName.Node.ActiveSelf = type == HUNTING_NORMAL;
        HideWidgets();
        HideDuelStart();
        widgets?.Stop();
        offer?.Stop();
        toggleBossRepeat.IsOn = toggleBossRepeatInBoss.IsOn = Battle.Instance.AutoBossChallenge;
        if (type == HUNTING_NORMAL)
        {
            textRegionName.Value = $"{DataText.Instance.GetText("TEXT_RANKING_STAGE")} {Battle.Instance.BattleContentsData.Id}";
            uiHunting.ActiveSelf = true;
            ShowStageTitle();
            return;
        }

        if (type is LEAGUE or LEAGUE_USER or DUEL)
            duelStartObj = Announce("DuelStart").Get<DuelStart>();
        else if (type is not (TOWER or DEFENSIVE_BATTLE))
            Announce("BossWarning");
        if (type is LEAGUE or LEAGUE_USER)
            updateLeagueInfo();
        if (type != EVENT_DUNGEON)
            widgets = StartRoutine(ShowWidgets());
    }

    IEnumerator<Wait> ShowWidgets()
    {
        yield return Wait.Seconds(battleContentsType == HUNTING_BOSS && Battle.Instance.AutoBossChallenge ? BriefBannerSeconds : BannerSeconds);
        (battleContentsType switch
        {
            LEAGUE or LEAGUE_USER => uiHunting,
            DUEL => uiDuel,
            RAID or DEVILS_WORLD => uiRaid,
            TOWER or DEFENSIVE_BATTLE => uiTower,
            _ => uiBoss,
        }).ActiveSelf = true;
        sliderBossChallengeTimeLimit.Node.ActiveSelf = true;
        toggleBossRepeatInBoss.Node.ActiveSelf = battleContentsType == HUNTING_BOSS;
        if (battleContentsType is not (LEAGUE or LEAGUE_USER or RAID))
            yield break;

        buffInfo.SetVisible(true);
        partyInfo.SetVisible(true);
    }

    void ShowStageTitle()
    {
        stageTitle.SetRegionName(DataText.Instance.GetText(DataGame.Instance.CommonData.GetMapData(Battle.Instance.MapId).NameAlias ?? ""));
        stageTitle.Node.ActiveSelf = true;
        titleSeq = PassBy(stageTitle.Node, 0.5f, 1.2f, 1.8f);
    }

    void showBloodCurseTitle()
    {
        sliderBossChallengeTimeLimit.Node.ActiveSelf = false;
        bloodCurse.ActiveSelf = true;
    }

    void HideWidgets()
    {
        titleSeq?.Kill();
        speedLines.HideEffect();
        stageTitle.Node.ActiveSelf = bloodCurse.ActiveSelf = false;
        uiHunting.ActiveSelf = uiBoss.ActiveSelf = uiDuel.ActiveSelf = uiRaid.ActiveSelf = uiTower.ActiveSelf = false;
        sliderBossChallengeTimeLimit.Node.ActiveSelf = toggleBossRepeatInBoss.Node.ActiveSelf = false;
        buffInfo.SetVisible(false);
    }

    void HideDuelStart()
    {
        duelStartObj?.Hide();
        duelStartObj = null;
    }

    Node Announce(string banner) => ResourceManager.Instance.GetResource<Engine.Assets.Template>(banner)!.Make(banners);

    /// <summary>Shows the league of the opponent.</summary>
    void updateLeagueInfo()
    {
        if (DataGame.Instance.CommonData.GetLeague(Battle.Instance.OpponentStorage.UserProp.MaxStageNo) is { } league)
            ShowLeague(league);
    }

    void showBossRepeatPopup(bool isOn)
    {
        Battle.Instance.SetBossDefeatIngore(false);
        Battle.Instance.RepeatBossChallenge(isOn);
    }

    void ShowFight()
    {
        var battle = Battle.Instance;
        speedLines.Scrolling = battle is { InBattle: true, BattleContentsType: TOWER } && battle.GetCharacter()?.State == CreatureState.MOVE;
        sliderBossChallengeTimeLimit.Value = battle.PassedTime / battle.TimeLimit;
    }
}
