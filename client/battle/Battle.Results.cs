using static GameStruct.BattleResult;
using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>
/// The end of a fight: its rewards and what follows. After a league battle, the result screen starts the next fight. Other modes return to the
/// league, at once or when the player closes the reward window.
/// </summary>
public sealed partial class Battle
{
    /// <summary>How long the field stays visible after a fight without a result screen.</summary>
    const float ResultSeconds = 3;

    /// <summary>Seconds until the league continues if the server doesn't answer, and after a refusal.</summary>
    const float AnswerSeconds = 10, RefusalSeconds = 1;

    Routine? pause;

    public int NumberOfConsecutiveWins { get; private set; }

    /// <summary>The number of the event dungeon or devil that was entered. It can't be taken from StageNo, which changes with each boss.</summary>
    int Region => _battleId % 100;

    /// <param name="result">A draw is a fight that ran out of time.</param>
    void Finish(BattleResult result)
    {
        InBattle = false;
        hero.ChangeState(result == WIN && IsAgainstHero ? CreatureState.HAPPY : CreatureState.IDLE);
        if (result == WIN)
        {
            SoundManager.Instance.PlaySFX("SOUND_SFX_BATTLE_WIN");
            ShowPets(isWon: true);
        }

        Player.Instance.RecordFight(BattleContentsType, result);
        switch (BattleContentsType)
        {
            case DUEL when result != DRAW:
                FinishDuel(result == WIN);
                break;
            case DUNGEON:
                FinishDungeon();
                break;
            case RAID:
                FinishRaid();
                break;
            case TOWER:
                FinishTower();
                break;
            case DEFENSIVE_BATTLE:
                FinishDefensiveBattle();
                break;
            case EVENT_DUNGEON:
                FinishEventDungeon(result);
                break;
            case DEVILS_WORLD:
                FinishDevilsWorld();
                break;
            default:
                if (result == WIN)
                    Victory();
                else
                    Defeat(result);
                break;
        }
    }

    void Victory()
    {
        switch (BattleContentsType)
        {
            case LEAGUE or LEAGUE_USER:
                NumberOfConsecutiveWins++;
                Player.Instance.UpdateLeagueBattleResult(BattleContentsData, WIN, OpponentStorage.UserProp.MaxStageNo);
                break;
            case PROMOTION:
                ReportStrength("P");
                Player.Instance.GetPromoted();
                break;
            case HUNTING_BOSS when BattleContentsData.Id % 10 == 0:
                ReportStrength("KB");
                break;
        }

        BattleVictoryEvent?.Invoke(BattleContentsType, true);
        LeadOn(hasWon: true);
    }

    /// <summary>Handles a defeat or a draw. When the time is over, a league battle is a draw, but a fight against a boss is lost.</summary>
    void Defeat(BattleResult result)
    {
        SoundManager.Instance.PlaySFX("SOUND_SFX_BATTLE_LOSE");
        ShowPets(isWon: false);
        _monsterSpawner.BattleFinished();
        if (BattleContentsType is HUNTING_BOSS or PROMOTION or EVENT_DUNGEON)
            hero.ChangeState(CreatureState.DEAD);
        if (IsAgainstHero)
            opponent.ChangeState(result == LOSE ? CreatureState.HAPPY : CreatureState.IDLE);
        switch (BattleContentsType)
        {
            case LEAGUE or LEAGUE_USER:
                NumberOfConsecutiveWins = 0;
                Player.Instance.UpdateLeagueBattleResult(BattleContentsData, result, 0);
                break;
            case HUNTING_NORMAL when Player.Instance.UserProperty.CurrentStageNo > 1:
                Player.Instance.Storage.UpdateCurrentStage(Player.Instance.UserProperty.CurrentStageNo - 1);
                break;
            case HUNTING_BOSS when !BossDefeatIngore:
                AutoBossChallenge = false;
                break;
        }

        BattleDefeatedEvent?.Invoke(BattleContentsType);
        LeadOn(hasWon: false);
    }

    void LeadOn(bool hasWon)
    {
        if (BattleContentsType == HUNTING_BOSS && AutoBossChallenge)
            Reserve(HUNTING_BOSS, 0, 0);
        else if (BattleContentsType is HUNTING_BOSS or HUNTING_NORMAL && !hasWon)
            GoOnAfter(ResultSeconds);
        else if (BattleContentsType != LEAGUE)
            GoLeagueBattle(BattleContentsType switch { PROMOTION or EVENT_DUNGEON => 1, DUEL => 1.3f, HUNTING_BOSS => 2, _ => ResultSeconds });
    }

    void FinishDuel(bool userWin)
    {
        var (own, rival) = (Player.Instance.UserNo, OpponentStorage.UserNo);
        SendPacket.Server.FinishDuelReq(userWin ? own : rival, userWin ? rival : own);
        GoOnAfter(AnswerSeconds);
    }

    void FinishRaid()
    {
        SendPacket.Server.RaidResultReq(hero.TotalAttackDamage);
        GoOnAfter(AnswerSeconds);
    }

    void FinishTower()
    {
        var floor = StageNo % 100;
        SendPacket.User.TowerResultReq((short)floor, NumberOfMonsterKills);
        Player.Instance.UpdateDimensionTowerScore(floor, NumberOfMonsterKills);
        PassedTime = 0;
        GoOnAfter(AnswerSeconds);
    }

    void FinishDungeon()
    {
        if (Dungeon != null)
            Player.Instance.GetDungeonReward(Dungeon.RegionId, 1, false);
        GoOnUnlessShown();
    }

    void FinishDefensiveBattle()
    {
        if (DataGame.Instance.CommonData.GetDefensiveBattleDataByBattleId(StageNo) is { } defence)
            Player.Instance.GiveDefensiveBattleReward(defence.RegionId, NumberOfMonsterKills);
        GoOnUnlessShown();
    }

    /// <summary>Grants a reward for each boss defeated, even if the fight is lost.</summary>
    void FinishEventDungeon(BattleResult result)
    {
        if (NumberOfMonsterKills > 0)
            Player.Instance.GiveEventDungeonReward(Region, NumberOfMonsterKills);
        if (result == WIN)
            Victory();
        else
            Defeat(result);
    }

    void FinishDevilsWorld()
    {
        Player.Instance.GetDevilChallengeReward(Region, hero.TotalAttackDamage);
        GoOnUnlessShown();
    }

    void GoOnUnlessShown()
    {
        if (!Player.IsResultShown(BattleContentsType))
            GoOnAfter(ResultSeconds);
    }

    /// <summary>Continues with the league after a delay, unless another fight is requested before.</summary>
    void GoOnAfter(float seconds)
    {
        pause?.Stop();
        pause = StartRoutine(GoOn(seconds));
    }

    IEnumerator<Wait> GoOn(float seconds)
    {
        yield return Wait.Seconds(seconds);
        GoLeagueBattle(0);
    }

    void ReportStrength(string code) =>
        ClientLogging.Instance.Send($"{code}, dataId:{BattleContentsData.Id}, parameter:{hero.BattleParam}");
}
