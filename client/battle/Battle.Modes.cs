using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>The start of a fight: each mode has its own stage, time limit, map and opponent.</summary>
public sealed partial class Battle
{
    const int DuelStage = 11001, DuelMap = 8;

    /// <summary>The map of the devils' world.</summary>
    internal const int DevilsMap = 12;

    /// <summary>The hero's usual scale, its scale beside the raid's dragon, and the distance from centre to feet at scale 1.</summary>
    const float UsualScale = 1.5f, RaidScale = 0.65f, Feet = 0.98f;

    Node[] heroPartySpawnPosList = [];

    /// <summary>A single opponent stands at the first place; the defensive battle uses all of them.</summary>
    Node[] monsterPartySpawnPosList = [];

    public int StageNo { get; set; }
    public BattleContentsData BattleContentsData { get; private set; }

    /// <summary>The league of the running or last league battle, hunt or boss; other modes don't change it.</summary>
    public LeagueData? LeagueData { get; private set; }

    /// <summary>The dungeon that was entered; null in other modes.</summary>
    public DungeonData? Dungeon { get; private set; }

    /// <summary>The id of the monster party for hunting; every league has its own.</summary>
    public int EnemyPartyId { get; private set; }
    public int NumberOfMonsterKills { get; private set; }
    public Vector3 OpponentPlace => monsterPartySpawnPosList[0].LocalPosition;
    public Vector3 AnyOpponentPlace => monsterPartySpawnPosList[Game.Random.Next(monsterPartySpawnPosList.Length)].LocalPosition;

    /// <summary>How many seconds the running fight may take.</summary>
    public float TimeLimit => BattleContentsType switch { DUNGEON or DUEL => 20, RAID => 45, TOWER => 40, _ => 30 };

    /// <summary>The map of the running fight.</summary>
    public int MapId
    {
        get
        {
            var tables = DataGame.Instance.CommonData;
            return BattleContentsType switch
            {
                DUNGEON => Dungeon?.MapId,
                DUEL => DuelMap,
                DEVILS_WORLD => DevilsMap,
                RAID => tables.GetRaidDataByBattleId(StageNo)?.MapId,
                TOWER => tables.GetMapId(tables.GetDimensionTowerData(StageNo % 100)?.MapPrefab),
                DEFENSIVE_BATTLE => tables.GetDefensiveBattleDataByBattleId(StageNo)?.MapId,
                PROMOTION => tables.GetMilitaryRank(Player.Instance.GetNextPromotionId()).MapId,
                _ => LeagueData?.MapId,
            } ?? 1;
        }
    }

    /// <summary>The stage at which the player hunts.</summary>
    internal static int HuntingStage => OnLadder(Player.Instance.UserProperty.CurrentStageNo);

    bool IsAgainstHero => BattleContentsType is LEAGUE or LEAGUE_USER or DUEL;

    /// <summary>How long both sides stand on the field before the fight starts.</summary>
    float GreetingSeconds => BattleContentsType switch
    {
        HUNTING_BOSS when AutoBossChallenge => 0.9f,
        RAID => 2.6f,
        TOWER => 1.5f,
        DEFENSIVE_BATTLE => 1,
        _ => 1.8f,
    };

    public void KillMonster() => NumberOfMonsterKills++;

    void StartBattleContents()
    {
        _monsterSpawner.RemoveMonster();
        opponent.removeEnemy();
        var type = _reservedBattleContentsType;
        _reservedBattleContentsType = NONE;
        // Falls back to the league, also if initBattle throws: another player's state may hold ids that no table has.
        GoOnAfter(1);
        if (!initBattle(type))
            return;

        pause!.Stop();
        StartRoutine(ProgressBattle());
    }

    /// <summary>Returns false if the tables have no such stage.</summary>
    bool initBattle(BattleContentsType contentsType)
    {
        var tables = DataGame.Instance.CommonData;
        var stage = ChooseStage(contentsType);
        if (tables.GetBattleContentsData(stage) is not { Id: > 0 } row)
            return false;

        // The switch may have been tapped after this fight was requested.
        if (contentsType != HUNTING_BOSS)
            RepeatBossChallenge(false);
        (BattleContentsType, StageNo, BattleContentsData, NumberOfMonsterKills) = (contentsType, stage, row, 0);
        PassedTime = TimeLimit;
        Dungeon = contentsType == DUNGEON ? tables.GetDungeonDataByBattleId(stage) : null;
        if (contentsType is LEAGUE or LEAGUE_USER or HUNTING_NORMAL or HUNTING_BOSS)
            LeagueData = tables.GetLeague(stage);
        EnemyPartyId = Math.Min(LeagueData?.DataId ?? 0, tables.GetMonsterPartyCount() - 1);
        if (contentsType == LEAGUE)
            updateAIUserInfo();
        challenged = contentsType is LEAGUE_USER or DUEL ? DuelUserStorage : null;
        // The tower has no end to the right.
        MapRight = contentsType == TOWER ? float.MaxValue : -MapLeft;
        Earth.LocalPosition = default;
        updateParallaxBackgroundScroll();
        BattleChangedEvent?.Invoke(contentsType);
        PlaceHeroes();
        return true;
    }

    int ChooseStage(BattleContentsType type)
    {
        var (tables, player) = (DataGame.Instance.CommonData, Player.Instance);
        return type switch
        {
            LEAGUE => ChooseOpponent(),
            LEAGUE_USER => OnLadder(DuelUserStorage?.UserProp.MaxStageNo ?? 0),
            HUNTING_NORMAL => HuntingStage,
            HUNTING_BOSS => OnLadder(player.UserProperty.MaxStageNo),
            PROMOTION when player.GetNextPromotionId() is > 0 and var step => tables.GetMilitaryRank(step).BattleId,
            DUEL => DuelStage,
            DUNGEON or RAID or TOWER or DEFENSIVE_BATTLE or EVENT_DUNGEON or DEVILS_WORLD => _battleId,
            _ => 0,
        };
    }

    static int OnLadder(int stage) => Math.Clamp(stage, 1, DataGame.Instance.CommonData.MaxStageNo);

    void PlaceHeroes()
    {
        hero.resetBattleParam();
        hero.ResetBattleInfo();
        var scale = BattleContentsType == RAID ? RaidScale : UsualScale;
        hero.SetScale(scale);
        hero.ResetPos(heroPartySpawnPosList[0].LocalPosition - new Vector3(0, (UsualScale - scale) * Feet, 0));
        hero.ChangeState(CreatureState.IDLE, true);
        hero.Immovable = BattleContentsType == DEFENSIVE_BATTLE;
        (hero.TotalAttackDamage, hero.TotalDamageReceived) = (0, 0);
        if (IsAgainstHero)
        {
            opponent.Node.ActiveSelf = true;
            opponent.Node.Tag = BattleUnit.EnemySide;
            opponent.Init(CreatureType.KNIGHT, OpponentStorage.GetEquippedHero(CreatureType.KNIGHT)?.DataId ?? 1, OpponentStorage);
            opponent.ResetPos(OpponentPlace);
            AddBattleUnit(BattleUnit.EnemySide, opponent);
        }

        updatePet();
    }

    IEnumerator<Wait> ProgressBattle()
    {
        yield return Wait.For(StartRoutine(_monsterSpawner.Prepare()));
        // Falls back to the league if an opponent can't be placed.
        GoOnAfter(1);
        _monsterSpawner.SummonMonster();
        pause!.Stop();
        yield return Wait.Seconds(0.1f);
        // Without any opponent the fight is cancelled, not won.
        if (!_monsterSpawner.HasMore && GetBattleUnitCount(BattleUnit.EnemySide) == 0)
        {
            GoLeagueBattle(0);
            yield break;
        }

        if (IsAgainstHero)
            opponent.InitialDirectionSetting();
        hero.InitialDirectionSetting();
        StageStartEvent?.Invoke();
        yield return Wait.Seconds(GreetingSeconds);
        InBattle = true;
    }
}
