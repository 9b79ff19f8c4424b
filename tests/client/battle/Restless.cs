using GameStruct;
using Kestrune;
using static Kestrune.BattleContentsType;

namespace Tests.Client;

/// <summary>Requests random fights in quick succession, with random answers from the server.</summary>
public static class Restless
{
    const int BeforeRest = 25;

    /// <summary>The seconds after which the battle counts as stuck. No answer is awaited and no fight is prepared for so long.</summary>
    const float Patience = 25;

    static readonly (BattleContentsType Type, int BattleId)[] Contents =
    [
        (HUNTING_NORMAL, 0), (HUNTING_BOSS, 0), (LEAGUE, 0), (LEAGUE_USER, 0), (DUNGEON, 20101), (PROMOTION, 0), (DUEL, 0), (RAID, 12001),
        (TOWER, 13001), (DEFENSIVE_BATTLE, 18001), (EVENT_DUNGEON, 21001), (DEVILS_WORLD, 22001), (DEMENSION_PLUNDER, 0), (DUNGEON, -5), (NONE, 0),
    ];

    static readonly PROTOCOL[] Refusals =
        [PROTOCOL.FINISH_DUEL_FAIL, PROTOCOL.RAID_RESULT_FAIL, PROTOCOL.TOWER_RESULT_FAIL, PROTOCOL.REQUEST_LEAGUE_BATTLE_FAIL];

    /// <summary>The number of requests made until the battle was stuck; all of them if it never was.</summary>
    public static int Ask(int requests, int seed)
    {
        var (battle, random) = (Battle.Instance, new Random(seed));
        for (var i = 0; i < requests; i++)
        {
            Do(battle, random);
            BattleGround.Run(() => false, random.NextSingle() * random.NextSingle());
            if (i % BeforeRest != 0)
                continue;

            // Between two league fights, the screens start the next one.
            if (!battle.InBattle)
                battle.GoLeagueBattle(0);
            if (BattleGround.Run(() => battle.InBattle, Patience) < 0)
                return i;
        }

        return requests;
    }

    static void Do(Battle battle, Random random)
    {
        switch (random.Next(12))
        {
            case 0:
                battle.GoLeagueBattle(random.NextSingle() * 3);
                break;
            case 1:
                battle.RepeatBossChallenge(random.Next(2) == 0);
                break;
            case 2:
                battle.SetBossDefeatIngore(random.Next(2) == 0);
                break;
            case 3:
                BattleGround.Answer(PROTOCOL.REQUEST_DUEL_RES);
                break;
            case 4:
                BattleGround.Answer(PROTOCOL.REQUEST_LEAGUE_BATTLE_RES, BattleGround.Rival(random.Next(-1, 5000)));
                break;
            case 5:
                BattleGround.Answer(PROTOCOL.FINISH_DUEL_RES, new FinishDuelSuccessResPacket { WinnerUserNo = random.Next(7, 9) });
                break;
            case 6:
                BattleGround.Answer(PROTOCOL.RAID_RESULT_RES, new RaidResultSuccessResPacket { Damage = 10 });
                break;
            case 7:
                BattleGround.Answer(random.GetItems(Refusals, 1)[0]);
                break;
            default:
                var (type, battleId) = Contents[random.Next(Contents.Length)];
                battle.ChallengeBoss(type, battleId);
                break;
        }
    }
}
