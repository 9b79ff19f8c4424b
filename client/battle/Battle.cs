using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>
/// Runs the fights, one at a time. A request reserves the next fight; the screen fades out, the field is cleared and both sides are placed. When one
/// side has fallen or the time is up, the result goes to <see cref="Player"/> or to the server.
/// </summary>
public sealed partial class Battle : SingletonObject<Battle>
{
    enum BattleState { NONE, FINISH_STAGE, REQUEST_LEAGUE_USER_BATTLE, INIT_BATTLE_CONTENT }

    /// <summary>The duration of the fade between two fights.</summary>
    const float CurtainSeconds = 0.8f;

    Soldier hero = null!;
    Character opponent = null!;
    MonsterSpawner _monsterSpawner = null!;

    /// <summary>The layers of the land behind the field; null while the battle runs without screens.</summary>
    BackgroundScroll[]? _parallaxBackgroundScroll;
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

    /// <summary>Raised when both sides stand on the field.</summary>
    public static event StageStartHandler? StageStartEvent;

    /// <summary>Raised when the screen starts to fade out, before the field is cleared.</summary>
    public static event StageFinishedHandler? StageFinishedEvent;

    /// <summary>Raised when a fight is set up: its mode, stage and map are known, but the units are not placed yet.</summary>
    public static event BattleChangedHandler? BattleChangedEvent;
    public static event BattleDefeatedHandler? BattleDefeatedEvent;
    public static event BattleVictoryHandler? BattleVictoryEvent;
    public static event BossChallengeRepeatOffHandler? BossChallengeRepeatOffEvent;

    /// <summary>The mode of the running fight, or of the last one after its end.</summary>
    public BattleContentsType BattleContentsType { get; private set; }

    /// <summary>Whether the idle league battle runs, also before the first fight. Menus and contents are only open then.</summary>
    public static bool IsInLeague => Instance is null or { BattleContentsType: LEAGUE or LEAGUE_USER or NONE };

    /// <summary>Whether another fight is reserved.</summary>
    public bool IsChanging => _reservedBattleContentsType != NONE;

    /// <summary>Whether a fight outside the league is reserved. Checked before a content takes its entry fee.</summary>
    public bool IsLeaving => _reservedBattleContentsType is not (NONE or LEAGUE or LEAGUE_USER);

    /// <summary>While a fight runs.</summary>
    public bool InBattle { get; private set; }

    /// <summary>The seconds left. Counts down from <see cref="TimeLimit"/>.</summary>
    public float PassedTime { get; private set; }

    /// <summary>Whether stage bosses are challenged one after the other until a defeat.</summary>
    public bool AutoBossChallenge { get; private set; }

    /// <summary>Whether <see cref="AutoBossChallenge"/> continues after a defeat.</summary>
    public bool BossDefeatIngore { get; private set; }

    /// <summary>If true, a won league battle raises the player's stage; if false, it drops items.</summary>
    public bool RankerChallenge { get; set; }

    /// <summary>The walking speed of all heroes, in world units a second.</summary>
    public float CharacterMoveSpeed { get; set; }

    /// <summary>The left and right ends of the field. Units walk only between them.</summary>
    public float MapLeft { get; set; } = -5;
    public float MapRight { get; set; } = 5;

    /// <summary>The field with everything on it.</summary>
    public Node Earth => Node;

    public override void PreInit() { }
    public override void Init() { }
    public override void Release() { }

    /// <summary>Leaves the running fight and starts one of another mode.</summary>
    public void ChallengeBoss(BattleContentsType type, int battleId)
    {
        if (type == _reservedBattleContentsType || type == BattleContentsType)
            return;

        if (type != HUNTING_BOSS)
            RepeatBossChallenge(false);
        Reserve(type, battleId, 0);
    }

    /// <summary>Leaves the running fight for a league battle against a new opponent.</summary>
    public void GoLeagueBattle(float startDelay)
    {
        if (!IsChanging)
            Reserve(LEAGUE, 0, startDelay);
    }

    /// <summary>Starts hunting at the player's hunting stage, also from another stage. Hunting has no time limit.</summary>
    public void GoHunting()
    {
        if (!IsLeaving)
            Reserve(HUNTING_NORMAL, 0, 0);
    }

    /// <summary>Switches the repeated boss challenge on or off. Switching it on leaves any other fight.</summary>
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

    /// <summary>Moves the field and the land behind it sideways.</summary>
    public void Shake(float way)
    {
        Earth.LocalPosition += new Vector3(way, 0, 0);
        foreach (var layer in _parallaxBackgroundScroll ?? [])
            layer.Shift(-way);
    }

    /// <summary>Does not call the base method, which would keep the object when the scene changes.</summary>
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
        // No fight starts before the player has seen the opening dialogue.
        if (_battleState != BattleState.NONE && DialoguePopup.WasSeen)
            processStep();
        if (!InBattle)
        {
            Scroll(0);
            return;
        }

        if (BattleContentsType != HUNTING_NORMAL)
            PassedTime = Math.Max(0, PassedTime - Game.Time.Delta);
        _monsterSpawner.Refill();
        if (BattleContentsType == TOWER && Game.Time.Delta > 0)
            FollowWalk();

        // A fight in which both fall is won.
        if (IsAgainstHero ? opponent.IsDied : _monsterSpawner.MonsterAllDied)
            Finish(BattleResult.WIN);
        else if (hero.IsDied)
            Finish(BattleResult.LOSE);
        else if (PassedTime <= 0)
            Finish(BattleResult.DRAW);
    }

    /// <summary>Moves the field so that the hero stays in the middle. The land and the pet move as the hero does.</summary>
    void FollowWalk()
    {
        _petList[0]?.ChangeState(hero.State == CreatureState.MOVE ? CreatureState.MOVE : CreatureState.IDLE);
        var (before, now) = (Earth.LocalPosition.X, Math.Min(0, -hero.Node.LocalPosition.X));
        Earth.LocalPosition = new(now, 0, 0);
        Scroll((before - now) / Game.Time.Delta);
    }

    void Scroll(float speed)
    {
        foreach (var layer in _parallaxBackgroundScroll ?? [])
            (layer.Scrolling, layer.SpeedUp) = (speed != 0, speed);
    }

    void updateParallaxBackgroundScroll()
    {
        foreach (var layer in _parallaxBackgroundScroll ?? [])
            layer.UpdateBG();
    }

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
                var next = _reservedBattleContentsType == LEAGUE_USER ? BattleState.REQUEST_LEAGUE_USER_BATTLE : BattleState.INIT_BATTLE_CONTENT;
                updateBattleState(next, CurtainSeconds);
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
