using static Kestrune.BattleContentsType;

namespace Kestrune;

/// <summary>
/// Directs the fights: calls the next opponent onto the field, watches how it ends, and hands the result to the player's rules. After
/// a result it waits until somebody asks for the next fight.
/// </summary>
public sealed partial class Battle : SingletonObject<Battle>
{
    const int RankerChallengeSetting = 8;

    /// <summary>For the curtain between two fights.</summary>
    const float CurtainSeconds = 0.8f;

    /// <summary>The opponents look at each other before they run.</summary>
    const float GreetingSeconds = 1.8f;

    Soldier hero = null!;
    Character opponent = null!;
    MonsterSpawner spawner = null!;
    Node heroSpawnPos = null!;
    Node monsterSpawnPos = null!;
    Routine? fight;
    BattleContentsType reservedBattleContentsType;
    int battleId;

    public delegate void StageStartHandler();
    public delegate void BattleChangedHandler(BattleContentsType type);
    public delegate void BattleDefeatedHandler(BattleContentsType type);
    public delegate void BattleVictoryHandler(BattleContentsType type, bool bossClear);

    /// <summary>Both sides stand on the field.</summary>
    public static event StageStartHandler? StageStartEvent;

    /// <summary>A fight has been chosen; its land and its values are known.</summary>
    public static event BattleChangedHandler? BattleChangedEvent;
    public static event BattleDefeatedHandler? BattleDefeatedEvent;
    public static event BattleVictoryHandler? BattleVictoryEvent;

    public BattleContentsType BattleContentsType { get; private set; }
    public int StageNo { get; set; }
    public BattleContentsData BattleContentsData { get; private set; }
    public LeagueData? LeagueData { get; private set; }

    /// <summary>While a fight runs.</summary>
    public bool InBattle { get; private set; }

    /// <summary>The seconds left.</summary>
    public float PassedTime { get; private set; }
    public int NumberOfConsecutiveWins { get; private set; }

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
        if (type != reservedBattleContentsType && (type != BattleContentsType || !InBattle))
            Go(type, battleId, 0);
    }

    /// <summary>The next league fight, against a newly chosen opponent. One that runs is left.</summary>
    public void GoLeagueBattle(float startDelay)
    {
        if (reservedBattleContentsType is NONE or LEAGUE)
            Go(LEAGUE, 0, startDelay);
    }

    /// <summary>It goes with its scene.</summary>
    protected override void FirstFrame()
    {
        RankerChallenge = DataGame.Instance.ClientStoredData.ReservedBoolValues[RankerChallengeSetting];
        var player = Player.Instance.Storage;
        hero.Init(CreatureType.KNIGHT, player.GetEquippedHero(CreatureType.KNIGHT)?.DataId ?? 1, player);
        hero.RegisterEvent();
        AddBattleUnit(BattleUnit.HeroSide, hero);
        ProcessPacket.RecvSuccessPacketEvent += processPacket;
        Player.EquippedPetChangedEvent += updatePet;
        Go(LEAGUE, 0, -CurtainSeconds);
    }

    protected override void Destroyed()
    {
        ProcessPacket.RecvSuccessPacketEvent -= processPacket;
        Player.EquippedPetChangedEvent -= updatePet;
        base.Destroyed();
    }

    protected override void Frame()
    {
        if (!InBattle)
            return;

        // A fight in which both fall is won.
        PassedTime = Math.Max(0, PassedTime - Game.Time.Delta);
        spawner.Refill();
        if (BattleContentsType == TOWER)
            Node.LocalPosition = new(Math.Min(0, -hero.Node.LocalPosition.X), 0, 0);
        var isWon = IsAgainstHero ? opponent.IsDied : spawner.MonsterAllDied;
        if (!isWon && !hero.IsDied && PassedTime > 0)
            return;

        if (BattleContentsType != LEAGUE)
            Finish(isWon);
        else if (isWon)
            Victory();
        else
            Defeat();
    }

    IEnumerator<Wait> Fight(float delay)
    {
        yield return Wait.Until(static () => DialoguePopup.WasSeen);
        yield return Wait.Seconds(delay);
        if (!Enter())
        {
            Go(LEAGUE, 0, 1);
            yield break;
        }

        yield return Wait.For(StartRoutine(spawner.Prepare()));
        spawner.SummonMonster();
        yield return Wait.Seconds(0.1f);
        if (IsAgainstHero)
            opponent.InitialDirectionSetting();
        hero.InitialDirectionSetting();
        StageStartEvent?.Invoke();
        yield return Wait.Seconds(GreetingSeconds);
        SoundManager.Instance.PlaySFX("SOUND_SFX_BATTLE_START");
        InBattle = true;
    }

    void Go(BattleContentsType type, int battleId, float delay)
    {
        (reservedBattleContentsType, this.battleId, InBattle) = (type, battleId, false);
        fight?.Stop();
        fight = StartRoutine(Fight(delay + CurtainSeconds));
    }

    void Victory()
    {
        InBattle = false;
        SoundManager.Instance.PlaySFX("SOUND_SFX_BATTLE_WIN");
        NumberOfConsecutiveWins++;
        ShowPets(isWon: true);
        Player.Instance.UpdateLeagueBattleResult(BattleContentsData, LeagueData!, BattleResult.WIN, MonsterStorage.UserProp.MaxStageNo);
        BattleVictoryEvent?.Invoke(LEAGUE, true);
        hero.ChangeState(CreatureState.HAPPY);
    }

    /// <summary>Whoever still stands at the end of the time has not lost.</summary>
    void Defeat()
    {
        InBattle = false;
        SoundManager.Instance.PlaySFX("SOUND_SFX_BATTLE_LOSE");
        NumberOfConsecutiveWins = 0;
        ShowPets(isWon: false);
        opponent.ChangeState(hero.IsDied ? CreatureState.HAPPY : CreatureState.IDLE);
        var result = hero.IsDied ? BattleResult.LOSE : BattleResult.DRAW;
        hero.ChangeState(CreatureState.IDLE);
        Player.Instance.UpdateLeagueBattleResult(BattleContentsData, LeagueData!, result, 0);
        BattleDefeatedEvent?.Invoke(LEAGUE);
    }
}
