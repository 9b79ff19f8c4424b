using static Kestrune.BattleContentsType;

namespace Kestrune;

public sealed partial class UIWorld
{
    const float BannerSeconds = 1.8f;

    Slider sliderBossChallengeTimeLimit = null!;
    Node victoryTitle = null!;
    Node bossWarning = null!;
    BattleContentsType battleContentsType = LEAGUE;

    void BindBattle()
    {
        Battle.BattleChangedEvent += BattleChanged;
        Battle.BattleVictoryEvent += BattleVictory;
    }

    void ReleaseBattle()
    {
        Battle.BattleChangedEvent -= BattleChanged;
        Battle.BattleVictoryEvent -= BattleVictory;
    }

    void BattleChanged(BattleContentsType type)
    {
        battleContentsType = type;
        sliderBossChallengeTimeLimit.Node.ActiveSelf = false;
        bossWarning.ActiveSelf = type is not (LEAGUE or LEAGUE_USER or HUNTING_NORMAL);
        if (type != HUNTING_NORMAL)
            StartRoutine(ShowBattleUi(type));
    }

    // Another mode may have begun during the banner.
    IEnumerator<Wait> ShowBattleUi(BattleContentsType type)
    {
        yield return Wait.Seconds(BannerSeconds);
        if (battleContentsType != type)
            yield break;

        bossWarning.ActiveSelf = false;
        sliderBossChallengeTimeLimit.Node.ActiveSelf = true;
    }

    // The league tells its results by itself.
    void BattleVictory(BattleContentsType type, bool bossClear)
    {
        if (type is not (LEAGUE or LEAGUE_USER or DUEL))
            StartRoutine(ShowVictoryTitle());
    }

    IEnumerator<Wait> ShowVictoryTitle()
    {
        yield return Wait.Seconds(0.4f);
        victoryTitle.ActiveSelf = true;
        yield return Wait.Seconds(1.6f);
        victoryTitle.ActiveSelf = false;
    }

    void ShowTime()
    {
        var limit = battleContentsType switch { DUNGEON or DUEL => 20, RAID => 45, TOWER => 40, _ => 30 };
        sliderBossChallengeTimeLimit.Value = Math.Max(0, Battle.Instance?.PassedTime ?? 0) / limit;
    }
}
