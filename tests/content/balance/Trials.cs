using GameStruct;
using Kestrune;
using Tests.Client;

namespace Tests.Content.Balance;

/// <summary>Plays each trial once with the current player, and measures its time and its reward.</summary>
public static class Trials
{
    /// <summary>The seconds for the result window and the return to the league.</summary>
    const double Way = 6;

    /// <summary>The entries to a trial per day.</summary>
    const int Entries = 3;

    /// <summary>The share of the highest stage at which the hero hunts without dying.</summary>
    const double SafeShare = 0.6;

    /// <summary>The sum of the probabilities of a random box.</summary>
    const double Whole = 10000;

    static CommonData Tables => DataGame.Instance.CommonData;
    static PropertyStorage State => Player.Instance.Storage;

    public static IEnumerable<(int Entries, string Name, double Seconds, RewardData Reward)> Visit()
    {
        foreach (var dungeon in Tables.GetDungeonDatas())
        {
            var seconds = Fight(ContentEntry.Dungeon, dungeon.BattleStartId, dungeon.RegionId);
            yield return (Entries, $"dungeon {dungeon.RegionId}", seconds, Player.Instance.GetClearReward(dungeon.RegionId));
        }

        var raid = Fight(ContentEntry.Raid, Tables.GetRaidData(1)!.BattleStartId);
        var damage = Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.TotalAttackDamage;
        yield return (Entries, "raid", raid, Tables.GetRaidChallengeRewards().FindLast(step => step.Damage <= damage)?.Reward ?? new());

        var floor = Tables.GetDimensionTowerDatas().Last(static floor => UIContentsTower.ConditionOf(floor) == null);
        var tower = Fight(ContentEntry.Tower, 13000 + floor.RegionId);
        var rewards = Battle.Instance.NumberOfMonsterKills / (int)Tables.GetRuleServer("TOWER_REWARD_UNIT");
        yield return (Entries, $"tower {floor.RegionId}", tower, Times(floor.ChallengeReward, rewards));

        var fair = Tables.GetEventDungeonData(1)!;
        var masks = Fight(ContentEntry.EventDungeon, fair.BattleId);
        var prize = Tables.GetRandomRewardDatas(fair.RandomBoxId).Find(row => row.Id == fair.PriceDataId)!;
        yield return (Entries, $"fair, wave {Battle.Instance.NumberOfMonsterKills}", masks, new()
        {
            ItemType = ItemType.GROCERY,
            DataId = fair.PriceDataId,
            Value = prize.ValueMin * prize.Prob / Whole * Battle.Instance.NumberOfMonsterKills - fair.PriceValue,
        });

        var devil = Tables.GetDevilAbilityData(1)![0];
        var rank = Player.Instance.GetNextPromotionId();
        if (rank == 0 || rank > devil.OpenPromotionId)
        {
            var seconds = Fight(ContentEntry.Devil, devil.BossId);
            damage = Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.TotalAttackDamage;
            yield return (1, "devil", seconds, Tables.GetDevilChallengeReward(1, damage)?.Reward ?? new());
        }

        yield return Enumerable.Range(1, 10).Select(static region =>
        {
            var gate = Tables.GetDefensiveBattle(region)!;
            var seconds = Fight(ContentEntry.Defence, gate.BattleId);
            return (Entries, Name: $"gate {region}", seconds, Reward: Times(gate.ChallengeReward, Battle.Instance.NumberOfMonsterKills));
        }).MaxBy(static visit => visit.Reward.Value);
    }

    /// <summary>The income of a minute in the league, and of a minute of hunting.</summary>
    public static Dictionary<string, (double Gold, double Exp, double Feathers)> Minutes()
    {
        var battle = Battle.Instance;
        battle.GoLeagueBattle(0);
        var league = Earn();
        State.UpdateCurrentStage((int)(SafeShare * Player.Instance.UserProperty.MaxStageNo));
        BattleGround.Run(() => battle is { InBattle: true, BattleContentsType: BattleContentsType.LEAGUE }, 60);
        battle.GoHunting();
        BattleGround.Run(() => battle is { InBattle: true, BattleContentsType: BattleContentsType.HUNTING_NORMAL }, 60);
        var hunt = Earn();
        battle.GoLeagueBattle(0);
        return new() { ["in the league"] = league, ["of hunting"] = hunt };
    }

    static (double Gold, double Exp, double Feathers) Earn()
    {
        const int Minutes = 5;
        var feather = Tables.GetEventDungeonData(1)!.PriceDataId;
        var (gold, exp, feathers) = (0.0, 0.0, Player.Instance.GetItemCount(feather));
        Battle.ItemDropEvent += Note;
        BattleGround.Run(static () => false, 60 * Minutes);
        Battle.ItemDropEvent -= Note;
        return (gold / Minutes, exp / Minutes, (Player.Instance.GetItemCount(feather) - feathers) / (double)Minutes);

        void Note(ItemType type, int id, double value)
        {
            gold += type == ItemType.GOLD ? value : 0;
            exp += type == ItemType.EXP ? value : 0;
        }
    }

    static RewardData Times(RewardData reward, int times) =>
        new() { ItemType = reward.ItemType, DataId = reward.DataId, Value = reward.Value * times };

    static double Fight(ContentEntry entry, int battleId, int door = 1)
    {
        var battle = Battle.Instance;
        battle.GoLeagueBattle(0);
        BattleGround.Run(() => battle is { InBattle: true, BattleContentsType: BattleContentsType.LEAGUE }, 60);
        if (entry.Left(door) == 0)
            State.UpdateContentQuota(entry.Quota, door, DataServer.Instance.GetServerTime(), 1);
        Player.Instance.Enter(entry, battleId, door);
        var entering = BattleGround.Run(() => battle.InBattle && battle.BattleContentsType == entry.Fight, 20);
        return Way + entering + BattleGround.Run(() => !battle.InBattle, 60);
    }
}
