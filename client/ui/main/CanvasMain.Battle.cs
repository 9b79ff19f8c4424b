using Engine.Tweens;
using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>What the main screen does when a battle changes: it moves the curtain, plays the music and hides frames for announcements.</summary>
public sealed partial class CanvasMain
{
    /// <summary>How long the frames are hidden while a challenge is announced.</summary>
    const float AsideSeconds = 2;
    const float DefeatSeconds = 2.6f;

    Image imageWorldMask = null!;
    Node uiTopFrame = null!;
    Node uiMoneyFrame = null!;
    Node uiTopMenuFrame = null!;
    Node uiBottomMask = null!;
    Group uiDefeated = null!;
    Routine? aside;
    bool defeatedCompleted;
    int prevLeagueId;

    static bool IsChallenge(BattleContentsType type) => type is not (LEAGUE or LEAGUE_USER or HUNTING_NORMAL);

    void BindBattle()
    {
        Battle.BattleChangedEvent += BattleChanged;
        Battle.StageStartEvent += StartStage;
        Battle.StageFinishedEvent += FinishStage;
        Battle.BattleDefeatedEvent += Defeated;
        imageWorldMask.Alpha = 1;
    }

    void ReleaseBattle()
    {
        Battle.BattleChangedEvent -= BattleChanged;
        Battle.StageStartEvent -= StartStage;
        Battle.StageFinishedEvent -= FinishStage;
        Battle.BattleDefeatedEvent -= Defeated;
    }

    void StartStage() => Draw(0, 0.5f);

    void FinishStage() => Draw(1, 0.8f);

    void Draw(float alpha, float seconds)
    {
        imageWorldMask.Node.KillTweens();
        imageWorldMask.FadeTo(alpha, seconds).Play();
    }

    void BattleChanged(BattleContentsType type)
    {
        Popup.SetCanvas();
        uiBottomMask.ActiveSelf = type == DEVILS_WORLD;
        uiDefeated.Node.ActiveSelf = false;
        aside?.Stop();
        ShowFrames(!IsChallenge(type));
        if (IsChallenge(type))
            aside = StartRoutine(ReturnFrames());
        PlayMusic(type);
    }

    void PlayMusic(BattleContentsType type)
    {
        if (!IsChallenge(type))
        {
            if (Battle.Instance.LeagueData is not { } league || league.DataId == prevLeagueId)
                return;

            prevLeagueId = league.DataId;
            SoundManager.Instance.PlayBGM(DataGame.Instance.CommonData.GetMapData(league.MapId).SoundName ?? "");
            return;
        }

        prevLeagueId = 0;
        SoundManager.Instance.PlayBGM(type switch
        {
            HUNTING_BOSS => "SOUND_BGM_BOSS",
            DUNGEON or EVENT_DUNGEON => "SOUND_BGM_DUNGEON",
            DEFENSIVE_BATTLE => "SOUND_BGM_DEFENSE",
            _ => $"SOUND_BGM_{type}",
        });
    }

    void ShowFrames(bool shown) => uiTopFrame.ActiveSelf = uiMoneyFrame.ActiveSelf = uiTopMenuFrame.ActiveSelf = shown;

    IEnumerator<Wait> ReturnFrames()
    {
        yield return Wait.Seconds(AsideSeconds);
        ShowFrames(true);
    }

    void Defeated(BattleContentsType type)
    {
        if (type == HUNTING_BOSS && !Battle.Instance.BossDefeatIngore)
            StartRoutine(BattleDefeated());
    }

    // Stays until the player taps or the next fight begins.
    IEnumerator<Wait> BattleDefeated()
    {
        (uiDefeated.Alpha, defeatedCompleted) = (0, false);
        uiDefeated.Node.ActiveSelf = true;
        uiDefeated.FadeTo(1, 1).Play();
        yield return Wait.Seconds(DefeatSeconds);
        defeatedCompleted = true;
    }

    void DismissDefeat()
    {
        if (defeatedCompleted)
            uiDefeated.Node.ActiveSelf = false;
    }
}
