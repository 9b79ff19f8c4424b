using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>What the contents differ in: stage, time and land, and who is told how it went.</summary>
public sealed partial class Battle
{
    const int DuelStage = 11001, DuelMap = 8;

    /// <summary>For a look at the result, before the league goes on.</summary>
    const float ResultSeconds = 3;

    /// <summary>The dungeon that was entered; null in other modes.</summary>
    public DungeonData? Dungeon { get; private set; }
    public int NumberOfMonsterKills { get; private set; }
    public Vector3 OpponentPlace => monsterSpawnPos.LocalPosition;

    /// <summary>How many seconds the running fight may take.</summary>
    public float TimeLimit => BattleContentsType switch { DUNGEON or DUEL => 20, RAID => 45, TOWER => 40, _ => 30 };

    /// <summary>The land of the running fight.</summary>
    public int MapId
    {
        get
        {
            var tables = DataGame.Instance.CommonData;
            return BattleContentsType switch
            {
                DUNGEON => Dungeon?.MapId,
                DUEL => DuelMap,
                RAID => tables.GetRaidDataByBattleId(StageNo)?.MapId,
                DEFENSIVE_BATTLE => tables.GetDefensiveBattleDataByBattleId(StageNo)?.MapId,
                PROMOTION => tables.GetMilitaryRank(Player.Instance.GetNextPromotionId()).MapId,
                _ => LeagueData?.MapId,
            } ?? 1;
        }
    }

    bool IsAgainstHero => BattleContentsType is LEAGUE or DUEL;

    public void KillMonster() => NumberOfMonsterKills++;

    /// <summary>False where the tables have no such fight, or the opponent has not come.</summary>
    bool Enter()
    {
        var (tables, player, type) = (DataGame.Instance.CommonData, Player.Instance, reservedBattleContentsType);
        var stage = type switch
        {
            LEAGUE => ChooseOpponent(),
            HUNTING_BOSS => Math.Clamp(player.UserProperty.MaxStageNo, 1, tables.MaxStageNo),
            PROMOTION => player.GetNextPromotionId() is > 0 and var step ? tables.GetMilitaryRank(step).BattleId : 0,
            DUEL => DuelUserStorage == null ? 0 : DuelStage,
            _ => battleId,
        };
        reservedBattleContentsType = NONE;
        if (tables.GetBattleContentsData(stage) is not { Id: > 0 } row)
            return false;

        (BattleContentsType, StageNo, BattleContentsData, NumberOfMonsterKills) = (type, stage, row, 0);
        PassedTime = TimeLimit;
        Dungeon = type == DUNGEON ? tables.GetDungeonDataByBattleId(stage) : null;
        LeagueData = tables.GetLeague(type == LEAGUE ? stage : player.UserProperty.MaxStageNo);
        if (type == LEAGUE)
            updateAIUserInfo();
        // The tower has no end to the right.
        MapRight = type == TOWER ? float.MaxValue : -MapLeft;
        Node.LocalPosition = default;
        spawner.RemoveMonster();
        opponent.removeEnemy();
        BattleChangedEvent?.Invoke(type);

        hero.ResetForBattle();
        hero.ResetBattleInfo();
        hero.ResetPos(heroSpawnPos.LocalPosition);
        hero.ChangeState(CreatureState.IDLE, true);
        hero.Immovable = type == DEFENSIVE_BATTLE;
        (hero.TotalAttackDamage, hero.TotalDamageReceived) = (0, 0);
        if (!IsAgainstHero)
        {
            updatePet();
            return true;
        }

        var storage = type == DUEL ? DuelUserStorage! : MonsterStorage;
        opponent.Node.ActiveSelf = true;
        opponent.Node.Tag = BattleUnit.EnemySide;
        opponent.Init(CreatureType.KNIGHT, storage.GetEquippedHero(CreatureType.KNIGHT)?.DataId ?? 1, storage);
        opponent.ResetPos(monsterSpawnPos.LocalPosition);
        AddBattleUnit(BattleUnit.EnemySide, opponent);
        updatePet();
        return true;
    }

    /// <summary>Contents pay for how far one came. The league goes on by itself, whatever the server answers.</summary>
    void Finish(bool isWon)
    {
        InBattle = false;
        SoundManager.Instance.PlaySFX(isWon ? "SOUND_SFX_BATTLE_WIN" : "SOUND_SFX_BATTLE_LOSE");
        spawner.BattleFinished();
        ShowPets(isWon);
        hero.ChangeState(isWon ? CreatureState.HAPPY : CreatureState.IDLE);
        var (tables, player) = (DataGame.Instance.CommonData, Player.Instance);
        switch (BattleContentsType)
        {
            case PROMOTION when isWon:
                player.GetPromoted();
                break;
            case DUEL when isWon || hero.IsDied:
                var (own, rival) = (player.UserNo, DuelUserStorage!.UserNo);
                SendPacket.Server.FinishDuelReq(isWon ? own : rival, isWon ? rival : own);
                break;
            case DUNGEON when Dungeon != null:
                player.GetDungeonReward(Dungeon.RegionId, 1, false);
                break;
            case DEFENSIVE_BATTLE when tables.GetDefensiveBattleDataByBattleId(StageNo) is { } defence:
                player.GiveDefensiveBattleReward(defence.RegionId, NumberOfMonsterKills);
                break;
            case TOWER:
                SendPacket.User.TowerResultReq((short)(StageNo % 100), NumberOfMonsterKills);
                player.UpdateDimensionTowerScore(StageNo % 100, NumberOfMonsterKills);
                break;
            case RAID:
                SendPacket.Server.RaidResultReq(hero.TotalAttackDamage);
                break;
            case EVENT_DUNGEON:
                player.GiveEventDungeonReward(battleId % 100, NumberOfMonsterKills);
                break;
            case DEVILS_WORLD:
                player.GetDevilChallengeReward(battleId % 100, hero.TotalAttackDamage);
                break;
        }

        if (BattleContentsType is PROMOTION or HUNTING_BOSS && isWon)
            BattleVictoryEvent?.Invoke(BattleContentsType, true);
        else if (BattleContentsType is PROMOTION or HUNTING_BOSS or EVENT_DUNGEON || (BattleContentsType == DUEL && !isWon && !hero.IsDied))
            BattleDefeatedEvent?.Invoke(BattleContentsType);
        GoLeagueBattle(ResultSeconds);
    }
}
