using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>
/// Directs the fights, of which exactly one kind runs at a time. A request reserves the next one; the curtain falls, the field is
/// cleared, both sides come on, and when one of them has fallen or the time is up the result goes to the player's rules or the server.
/// </summary>
public sealed partial class Battle : SingletonObject<Battle>
{
    enum BattleState { NONE, FINISH_STAGE, REQUEST_LEAGUE_USER_BATTLE, INIT_BATTLE_CONTENT }

    /// <summary>For the curtain between two fights.</summary>
    const float CurtainSeconds = 0.8f;

    Soldier hero = null!;
    Character opponent = null!;
    MonsterSpawner _monsterSpawner = null!;
    BattleState _battleState;
    float _stateInterval;
    BattleContentsType _reservedBattleContentsType;
    int _battleId;

    public delegate void StageStartHandler();
    public delegate void StageFinishedHandler();
    public delegate void BattleChangedHandler(BattleContentsType type);
    public delegate void BattleDefeatedHandler(BattleContentsType type);
    public delegate void BattleVictoryHandler(BattleContentsType type, bool bossClear);
    public delegate void BossChallengeRepeatOffHandler();
    public delegate void BattleTimeoutHandler();

    /// <summary>Both sides stand on the field.</summary>
    public static event StageStartHandler? StageStartEvent;

    /// <summary>The field is about to be cleared: the curtain falls.</summary>
    public static event StageFinishedHandler? StageFinishedEvent;

    /// <summary>A fight has been chosen; its land and its values are known.</summary>
    public static event BattleChangedHandler? BattleChangedEvent;
    public static event BattleDefeatedHandler? BattleDefeatedEvent;
    public static event BattleVictoryHandler? BattleVictoryEvent;
    public static event BossChallengeRepeatOffHandler? BossChallengeRepeatOffEvent;

    /// <summary>The running kind of fight, or after its end the last one.</summary>
    public BattleContentsType BattleContentsType { get; private set; }

    /// <summary>The next fight has been chosen.</summary>
    public bool IsChanging => _reservedBattleContentsType != NONE;

    /// <summary>And it is none of the league's. Whoever takes an entrance fee asks first.</summary>
    public bool IsLeaving => _reservedBattleContentsType is not (NONE or LEAGUE or LEAGUE_USER);

    /// <summary>While a fight runs.</summary>
    public bool InBattle { get; private set; }

    /// <summary>The seconds left.</summary>
    public float PassedTime { get; private set; }

    /// <summary>One boss after the other, until one is lost.</summary>
    public bool AutoBossChallenge { get; private set; }

    /// <summary>A lost boss does not end the series.</summary>
    public bool BossDefeatIngore { get; private set; }

    /// <summary>On, a won league battle moves the player up; off, it drops items.</summary>
    public bool RankerChallenge { get; set; }

    /// <summary>In world units a second.</summary>
    public float CharacterMoveSpeed { get; set; }

    /// <summary>The ends of the field, between which everybody walks.</summary>
    public float MapLeft { get; set; } = -5;
    public float MapRight { get; set; } = 5;

    public override void PreInit() { }
    public override void Init() { }
    public override void Release() { }

    /// <summary>Leaves the running fight for a content.</summary>
    public void ChallengeBoss(BattleContentsType type, int battleId)
    {
        if (type == _reservedBattleContentsType || type == BattleContentsType)
            return;

        if (type != HUNTING_BOSS)
            RepeatBossChallenge(false);
        Reserve(type, battleId, 0);
    }

    /// <summary>The next league fight, against a newly chosen opponent. One that runs is left.</summary>
    public void GoLeagueBattle(float startDelay)
    {
        if (!IsChanging)
            Reserve(LEAGUE, 0, startDelay);
    }

    /// <summary>To the player's hunting stage, also from another one. A hunt goes on until the player leaves it or falls.</summary>
    public void GoHunting()
    {
        if (!IsLeaving)
            Reserve(HUNTING_NORMAL, 0, 0);
    }

    /// <summary>Switched on, it leaves any other fight for the boss.</summary>
    public void RepeatBossChallenge(bool bOn)
    {
        if (AutoBossChallenge == bOn)
            return;

        AutoBossChallenge = bOn;
        if (!bOn)
        {
            BossDefeatIngore = false;
            BossChallengeRepeatOffEvent?.Invoke();
            return;
        }

        if (_reservedBattleContentsType == LEAGUE || (!IsChanging && BattleContentsType != HUNTING_BOSS))
            Reserve(HUNTING_BOSS, 0, 0);
        if (!BossDefeatIngore)
            Player.Say("TEXT_AUTO_REPEAT_BOSS_CHALLENGE");
    }

    public void SetBossDefeatIngore(bool bOn) => BossDefeatIngore = bOn;

    /// <summary>It goes with its scene.</summary>
    protected override void FirstFrame()
    {
        RankerChallenge = DataGame.Instance.ClientStoredData.ReservedBoolValues[ClientStoredData.RankerChallenge];
        var player = Player.Instance.Storage;
        hero.Init(CreatureType.KNIGHT, player.GetEquippedHero(CreatureType.KNIGHT)?.DataId ?? 1, player);
        hero.RegisterEvent();
        AddBattleUnit(BattleUnit.HeroSide, hero);
        ProcessPacket.RecvSuccessPacketEvent += processPacket;
        ProcessPacket.RefusedEvent += OnRefused;
        Player.EquippedPetChangedEvent += updatePet;
        _reservedBattleContentsType = LEAGUE;
        updateBattleState(BattleState.INIT_BATTLE_CONTENT, 0);
    }

    protected override void Destroyed()
    {
        ProcessPacket.RecvSuccessPacketEvent -= processPacket;
        ProcessPacket.RefusedEvent -= OnRefused;
        Player.EquippedPetChangedEvent -= updatePet;
        base.Destroyed();
    }

    protected override void Frame()
    {
        // Nobody fights behind the story of the first day.
        if (_battleState != BattleState.NONE && DialoguePopup.WasSeen)
            processStep();
        if (!InBattle)
            return;

        if (BattleContentsType != HUNTING_NORMAL)
            PassedTime = Math.Max(0, PassedTime - Game.Time.Delta);
        _monsterSpawner.Refill();
        if (BattleContentsType == TOWER)
            FollowWalk();

        // A fight in which both fall is won.
        if (IsAgainstHero ? opponent.IsDied : _monsterSpawner.MonsterAllDied)
            Finish(BattleResult.WIN);
        else if (hero.IsDied)
            Finish(BattleResult.LOSE);
        else if (PassedTime <= 0)
            Finish(BattleResult.DRAW);
    }

    /// <summary>The hero stays in the middle, and the land goes by.</summary>
    void FollowWalk() => Node.LocalPosition = new(Math.Min(0, -hero.Node.LocalPosition.X), 0, 0);

    void Reserve(BattleContentsType type, int battleId, float delay)
    {
        (_reservedBattleContentsType, _battleId, InBattle) = (type, battleId, false);
        StopRoutines();
        updateBattleState(BattleState.FINISH_STAGE, delay);
    }

    void updateBattleState(BattleState state, float time) => (_battleState, _stateInterval) = (state, time);

    void processStep()
    {
        if (_stateInterval > 0)
        {
            _stateInterval -= Game.Time.Delta;
            return;
        }

        switch (_battleState)
        {
            case BattleState.FINISH_STAGE:
                updateBattleState(
                    _reservedBattleContentsType == LEAGUE_USER ? BattleState.REQUEST_LEAGUE_USER_BATTLE : BattleState.INIT_BATTLE_CONTENT, CurtainSeconds);
                StageFinishedEvent?.Invoke();
                break;
            case BattleState.REQUEST_LEAGUE_USER_BATTLE:
                DuelUserStorage = null;
                SendPacket.Server.RequestLeagueBattleReq();
                updateBattleState(BattleState.INIT_BATTLE_CONTENT, 0);
                break;
            case BattleState.INIT_BATTLE_CONTENT when !IsWaitingForRival():
                _battleState = BattleState.NONE;
                StartBattleContents();
                break;
        }
    }
}
