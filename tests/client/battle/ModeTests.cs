using GameStruct;
using Kestrune;
using Tests.Engine;
using static Kestrune.BattleContentsType;
using static PROTOCOL;

namespace Tests.Client;

/// <summary>Every kind of fight ends, reports its result and returns to the league.</summary>
public sealed partial class ModeTests : GameTest, IClassFixture<BattleGround>, IDisposable
{
    readonly BattleGround ground;
    readonly List<(BattleContentsType Type, bool IsWon)> told = [];

    public ModeTests(BattleGround ground)
    {
        this.ground = ground;
        Battle.BattleVictoryEvent += NoteVictory;
        Battle.BattleDefeatedEvent += NoteDefeat;
        ground.Enter(stage: 30);
        Wait(() => IsBack, "the first fight");
    }

    static Battle Battle => Battle.Instance;
    static CreatureData Examiner =>
        BattleGround.Data.GetCreature(BattleGround.Data.GetMilitaryRank(BattleGround.Player.GetNextPromotionId()).BossList[0]);
    static bool IsBack => Battle.InBattle && Battle.BattleContentsType == LEAGUE;

    public void Dispose()
    {
        Battle.BattleVictoryEvent -= NoteVictory;
        Battle.BattleDefeatedEvent -= NoteDefeat;
        ground.Leave();
    }

    /// <summary>The result reported after a win, a defeat and a timeout; null if there is none, because the screen shows an amount.</summary>
    [Theory]
    [InlineData(HUNTING_BOSS, 0, true, false, false)]
    [InlineData(DUNGEON, 20101, null, null, null)]
    [InlineData(PROMOTION, 0, true, false, false)]
    [InlineData(RAID, 12001, null, null, null)]
    [InlineData(TOWER, 13001, null, null, null)]
    [InlineData(DEFENSIVE_BATTLE, 18001, null, null, null)]
    [InlineData(EVENT_DUNGEON, 21001, true, false, false)]
    [InlineData(DEVILS_WORLD, 22001, null, null, null)]
    [InlineData(DUEL, 0, null, null, false)]
    public void However_a_fight_ends_the_league_follows(BattleContentsType type, int battleId, bool? won, bool? beaten, bool? late)
    {
        foreach (var (result, expected) in new[] { (BattleResult.WIN, won), (BattleResult.LOSE, beaten), (BattleResult.DRAW, late) })
        {
            Begin(type, battleId);
            End(result);
            Assert.Equal(expected is { } isWon ? [(type, isWon)] : [], told);
            Wait(() => IsBack, $"the league after {result}");
        }
    }

    [Theory]
    [InlineData(BattleResult.WIN, true, 31)]
    [InlineData(BattleResult.LOSE, false, 30)]
    [InlineData(BattleResult.DRAW, false, 30)]
    public void Another_player_is_a_rival_of_the_league(BattleResult result, bool isWon, int stage)
    {
        Battle.RankerChallenge = true;
        Begin(LEAGUE_USER, 0);
        Assert.Equal(40, Battle.StageNo);
        End(result);
        Assert.Equal([(LEAGUE_USER, isWon)], told);
        Assert.Equal(stage, BattleGround.Player.UserProperty.MaxStageNo);

        Wait(() => IsBack, "the league");
        Battle.ChallengeBoss(LEAGUE_USER, 0);
        BattleGround.Run(() => false, 2);
        BattleGround.Answer(REQUEST_LEAGUE_BATTLE_FAIL,
            new RequestLeagueBattleFailResPacket { Result = PACKET_RESULT.REQUEST_LEAGUE_BATTLE_FAIL_NO_USER });
        Wait(() => IsBack, "the league where nobody is there");
    }

    /// <summary>The league goes on 10 s after a fight without an answer, 1 s after a refusal, and 3 s after an answer that no screen shows.</summary>
    [Theory]
    [MemberData(nameof(Answers))]
    public void The_league_waits_for_the_server_and_for_the_screen_that_shows_its_answer(
        BattleContentsType type, PROTOCOL refusal, PROTOCOL id, object answer)
    {
        foreach (var (message, body, seconds) in new (PROTOCOL, object?, float)[] { (0, null, 10), (refusal, null, 1), (id, answer, 3) })
        {
            Fight();
            if (message != 0)
                BattleGround.Answer(message, body);
            Assert.InRange(BattleGround.Run(() => IsBack, 30), seconds, seconds + 5);
        }

        var shown = 0;
        void ShowDuel(int from, int to, long diamonds) => shown++;
        void ShowRaid(double damage, long diamonds) => shown++;
        void ShowTower(long kills, RewardData reward) => shown++;
        Battle.DuelWinEvent += ShowDuel;
        Battle.RaidResultEvent += ShowRaid;
        Battle.TowerResultEvent += ShowTower;
        Fight();
        BattleGround.Answer(id, answer);
        Assert.Equal(-1, BattleGround.Run(() => Battle.IsChanging, 30));
        Battle.GoLeagueBattle(0);

        // A late answer is still reported, on the way to the league and there, but it does not end the next fight.
        BattleGround.Answer(id, answer);
        Wait(() => IsBack, "the league, after the screen has been closed");
        BattleGround.Answer(id, answer);
        Assert.Equal((3, -1), (shown, BattleGround.Run(() => !Battle.InBattle, 0.5f)));

        // During another trial it only pays, and a duel that is granted then gives its entry back.
        Begin(DUNGEON, 20101);
        var (diamonds, duels) = (BattleGround.Player.UserProperty.Diamond, ContentEntry.Duel.Left());
        BattleGround.Storage.UpdateContentQuota(ContentQuotaType.DUEL_FREE_ENTRANCE, 1, default, duels - 1);
        BattleGround.Answer(id, answer);
        BattleGround.Answer(REQUEST_DUEL_RES);
        Assert.Equal((3, diamonds + 5, duels, false), (shown, BattleGround.Player.UserProperty.Diamond, ContentEntry.Duel.Left(), Battle.IsChanging));
        Battle.DuelWinEvent -= ShowDuel;
        Battle.RaidResultEvent -= ShowRaid;
        Battle.TowerResultEvent -= ShowTower;

        void Fight()
        {
            Begin(type, type == RAID ? 12001 : 13001);
            End(BattleResult.WIN);
        }
    }

    public static TheoryData<BattleContentsType, PROTOCOL, PROTOCOL, object> Answers => new()
    {
        { DUEL, FINISH_DUEL_FAIL, FINISH_DUEL_RES, new FinishDuelSuccessResPacket { WinnerUserNo = 7, CurrentRank = 3, RewardDiamond = 5 } },
        { RAID, RAID_RESULT_FAIL, RAID_RESULT_RES, new RaidResultSuccessResPacket { Damage = 10, RewardDiamond = 5 } },
        {
            TOWER, TOWER_RESULT_FAIL, TOWER_RESULT_RES,
            new TowerResultResPacket { Score = 10, Reward = new() { ItemType = ItemType.DIAMOND, Value = 5 } }
        },
    };

    /// <summary>A hit clears at most one step, however strong it is.</summary>
    [Fact]
    public void The_last_step_of_a_dungeon_can_be_reached_with_normal_hits()
    {
        BattleGround.Arm(20_000, 20_000);
        BattleGround.Storage.AddHeroAbility(
            new() { DataId = (byte)CreatureType.KNIGHT, AbilityType = (byte)AbilityType.CRITICAL_PROB, AbilityValue = 1000 });
        BattleGround.Storage.AddBagua(0, new() { DataId = 4, AbilityValue = 100_000 });
        Begin(DUNGEON, 20101);
        Wait(() => !Battle.InBattle, "its end");
        Assert.Equal(BattleGround.Data.GetDungeonData(1)!.MaxStage, BattleGround.Storage.GetDungeon(1)!.ClearStage);
    }

    [Fact]
    public void A_defeated_hunting_boss_pays_the_gold_of_its_stage_and_opens_the_next_one()
    {
        var (user, pay) = (BattleGround.Player.UserProperty, BattleGround.Data.GetBattleContentsData(30).Gold);
        Begin(HUNTING_BOSS, 0);
        var (gold, diamonds) = (user.Gold, user.Diamond);
        End(BattleResult.WIN);
        Assert.Equal((31, gold + pay, diamonds), (user.MaxStageNo, user.Gold, user.Diamond));
        // One of the tutorial quests asks for this stage.
        Assert.Equal((byte)1, BattleGround.Player.Storage.GetAchievement((int)AchievementDataId.TUTORIAL_LEAGUE_WIN_17)?.Finished);
    }

    [Fact]
    public void A_victory_against_a_player_pays_for_the_new_stage_and_for_a_new_league()
    {
        var (player, data) = (BattleGround.Player, BattleGround.Data);
        var first = player.GetMaxStageNo(1);
        ground.Enter(stage: first - 1);
        Battle.RankerChallenge = true;
        Wait(() => IsBack, "the league");
        for (var stage = first; stage < first + 3; stage++)
        {
            var diamonds = player.UserProperty.Diamond;
            Begin(LEAGUE_USER, 0);
            End(BattleResult.WIN);
            Assert.Equal(stage, player.UserProperty.MaxStageNo);
            var prize = stage * data.GetRuleServer("BOSS_KILL_DIAMOND_REWARD_VALUE") +
                (stage == first ? data.GetRuleServer("FIRST_PLACE_REWARD_1") : 0);
            Assert.Equal(prize, player.UserProperty.Diamond - diamonds);
            Wait(() => IsBack, "the league");
        }
    }

    [Fact]
    public void Bosses_follow_each_other_until_one_is_lost()
    {
        Battle.RepeatBossChallenge(true);
        for (var stage = 30; stage < 33; stage++)
        {
            Wait(() => Battle.InBattle && Battle.BattleContentsType == HUNTING_BOSS, $"boss {stage}");
            Assert.Equal(stage, Battle.StageNo);
            End(BattleResult.WIN);
        }

        Wait(() => Battle.InBattle, "the last boss");
        End(BattleResult.LOSE);
        Assert.False(Battle.AutoBossChallenge);
        Wait(() => IsBack, "the league");
    }

    [Fact]
    public void Repeating_bosses_ends_when_another_fight_begins_even_if_it_was_switched_on_after_the_request()
    {
        Battle.ChallengeBoss(DUNGEON, 20101);
        Battle.RepeatBossChallenge(true);
        Wait(static () => Battle.BattleContentsType == DUNGEON, "the dungeon");
        Assert.False(Battle.AutoBossChallenge);
    }

    [Theory]
    [InlineData(DUNGEON, 1)]
    [InlineData(PROMOTION, 0)]
    [InlineData(DUEL, 0)]
    [InlineData(DEMENSION_PLUNDER, 0)]
    public void What_cannot_be_fought_leads_back_to_the_league(BattleContentsType type, int battleId)
    {
        for (var step = 1; type == PROMOTION && BattleGround.Player.GetNextPromotionId() > 0 && step < 200; step++)
            BattleGround.Player.GetPromoted();
        if (type == DUEL)
            BattleGround.Answer(REQUEST_DUEL_RES);
        else
            Battle.ChallengeBoss(type, battleId);
        Wait(() => !Battle.InBattle, "the curtain");
        Wait(() => Battle.InBattle, "the next fight");
        Assert.Equal(LEAGUE, Battle.BattleContentsType);
    }

    [Fact]
    public void Random_requests_never_stop_the_battle() => Assert.Equal(300, Restless.Ask(300, seed: 1));

    void Begin(BattleContentsType type, int battleId)
    {
        if (type == DUEL)
            BattleGround.Answer(REQUEST_DUEL_RES);
        else
            Battle.ChallengeBoss(type, battleId);
        Assert.True(Battle.IsChanging);
        BattleGround.Run(() => false, 1.7f);
        if (type is DUEL or LEAGUE_USER)
            BattleGround.Answer(REQUEST_LEAGUE_BATTLE_RES, BattleGround.Rival(stage: 40));
        Wait(() => Battle.InBattle && Battle.BattleContentsType == type, $"{type}");
        told.Clear();
    }

    /// <summary>Kills one side, or stops both until the time is up.</summary>
    static void End(BattleResult result)
    {
        Wait(
            () =>
            {
                foreach (var side in new[] { BattleUnit.HeroSide, BattleUnit.EnemySide })
                {
                    for (var i = Battle.GetBattleUnitCount(side) - 1; i >= 0; i--)
                    {
                        var unit = Battle.GetBattleUnit(side, i)!;
                        if (result == BattleResult.DRAW)
                            unit.SetBlock(1, isStun: false);
                        else if (side == BattleUnit.HeroSide == (result == BattleResult.LOSE))
                            unit.ChangeState(CreatureState.DEAD);
                    }
                }

                return !Battle.InBattle;
            }, $"{result}", 50);
    }

    static void Wait(Func<bool> happens, string what, float seconds = 20) =>
        Assert.True(BattleGround.Run(happens, seconds) >= 0, $"{what} did not come; {Battle.BattleContentsType}, {Battle.PassedTime} s left");

    void NoteVictory(BattleContentsType type, bool isClear) => told.Add((type, true));
    void NoteDefeat(BattleContentsType type) => told.Add((type, false));
}
