using GameStruct;
using Kestrune;
using Tests.Client;

namespace Tests.Content.Balance;

/// <summary>One visit to each trial by whoever stands on the field: how long it takes and what it pays.</summary>
public static class Trials
{
    /// <summary>With the window that tells the result, and the way back.</summary>
    const double Way = 6;

    /// <summary>A day.</summary>
    const int Entries = 3;

    static CommonData Tables => DataGame.Instance.CommonData;
    static PropertyStorage State => Player.Instance.Storage;

    public static IEnumerable<(int Entries, string Name, double Seconds, RewardData Reward)> Visit()
    {
        foreach (var dungeon in Tables.GetDungeonDatas())
            yield return (Entries, $"dungeon {dungeon.RegionId}", Fight(ContentEntry.Dungeon, dungeon.BattleStartId, dungeon.RegionId), Player.Instance.GetClearReward(dungeon.RegionId));

        var raid = Fight(ContentEntry.Raid, Tables.GetRaidData(1)!.BattleStartId);
        var damage = Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.TotalAttackDamage;
        yield return (Entries, "raid", raid, Tables.GetRaidChallengeRewards().FindLast(step => step.Damage <= damage)?.Reward ?? new());

        var floor = Tables.GetDimensionTowerDatas().Last(static floor => UIContentsTower.ConditionOf(floor) == null);
        var tower = Fight(ContentEntry.Tower, 13000 + floor.RegionId);
        yield return (Entries, $"tower {floor.RegionId}", tower, Times(floor.ChallengeReward, Battle.Instance.NumberOfMonsterKills / (int)Tables.GetRuleServer("TOWER_REWARD_UNIT")));

        yield return Enumerable.Range(1, 10).Select(static region =>
        {
            var gate = Tables.GetDefensiveBattle(region)!;
            var seconds = Fight(ContentEntry.Defence, gate.BattleId);
            return (Entries, Name: $"gate {region}", seconds, Reward: Times(gate.ChallengeReward, Battle.Instance.NumberOfMonsterKills));
        }).MaxBy(static visit => visit.Reward.Value);
    }

    /// <summary>What a minute in the league pays in gold and experience.</summary>
    public static (double Gold, double Exp) MinuteInTheLeague()
    {
        const int Minutes = 5;
        var (gold, exp) = (0.0, 0.0);
        Player.BattleResultEvent += Note;
        BattleGround.Run(static () => false, 60 * Minutes);
        Player.BattleResultEvent -= Note;
        return (gold / Minutes, exp / Minutes);

        void Note(BattleResult result, int before, int after, List<RewardData> rewards)
        {
            gold += rewards.Where(static reward => reward.ItemType == ItemType.GOLD).Sum(static reward => reward.Value);
            exp += rewards.Where(static reward => reward.ItemType == ItemType.EXP).Sum(static reward => reward.Value);
        }
    }

    static RewardData Times(RewardData reward, int times) => new() { ItemType = reward.ItemType, DataId = reward.DataId, Value = reward.Value * times };

    static double Fight(ContentEntry entry, int battleId, int door = 1)
    {
        var battle = Battle.Instance;
        battle.GoLeagueBattle(0);
        BattleGround.Run(() => battle is { InBattle: true, BattleContentsType: BattleContentsType.LEAGUE }, 60);
        State.UpdateContentQuota(entry.Quota, door, DataServer.Instance.GetServerTime(), 1);
        Player.Instance.Enter(entry, battleId, door);
        return Way + BattleGround.Run(() => battle.InBattle && battle.BattleContentsType == entry.Fight, 20) + BattleGround.Run(() => !battle.InBattle, 60);
    }
}
