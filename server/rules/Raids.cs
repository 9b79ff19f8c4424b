using GameStruct;

namespace Server.Rules;

/// <summary>The raid and the tower: the client fights, the server keeps the record and knows the reward.</summary>
sealed class Raids(World world)
{
    /// <summary>On every floor of the tower.</summary>
    const int Monsters = 100;

    readonly Dictionary<(long UserNo, ContentQuotaType Entrance), int> fights = [];
    DateTime day;

    public PACKET_RESULT EndRaid(Player player, RaidResultReqPacket request)
    {
        var record = player.Account.State.RaidRankingProp;
        if (!double.IsFinite(record.TotalDamage + request.Damage) || request.Damage < 0 || !Enters(player, ContentQuotaType.RAID_FREE_ENTRANCE))
            return PACKET_RESULT.INVALID_PARAMETER;

        record.CurrentDamage = request.Damage;
        record.MaxDamage = Math.Max(record.MaxDamage, request.Damage);
        record.TotalDamage += request.Damage;
        world.Accounts.Save(player.Account);
        var reward = world.Data.GetRaidChallengeRewards().FindLast(step => step.Damage <= request.Damage)?.Reward;
        player.Send(new RaidResultSuccessResPacket { Damage = request.Damage, RewardDiamond = (long)(reward?.Value ?? 0) });
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT TakeReward(Player player, GetRaidRankingRewardReqPacket request)
    {
        var record = player.Account.State.RaidRankingProp;
        var type = (RaidType)request.RaidType;
        if (type is not (RaidType.PERSONAL or RaidType.GUILD))
            return PACKET_RESULT.INVALID_PARAMETER;

        var (rank, taken) = type == RaidType.PERSONAL ? (record.RewardRank, record.GetReward) : (record.GuildRewardRank, record.GetGuildReward);
        var reward = rank > 0 ? world.Data.GetRaidRankingRewards(type).Find(band => band.Rank >= rank)?.Reward : null;
        if (reward == null)
            return PACKET_RESULT.RANKING_REWARD_FAIL_NO_REWARD;
        if (taken != 0)
            return PACKET_RESULT.RANKING_REWARD_FAIL_ALREADY_GET_REWARD;
        if (type == RaidType.PERSONAL)
            record.GetReward = 1;
        else
            record.GetGuildReward = 1;
        world.Accounts.Save(player.Account);
        player.Send(new GetRaidRankingRewardSuccessResPacket { RaidType = request.RaidType, Reward = reward });
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT EndTower(Player player, TowerResultReqPacket request)
    {
        if (request.Score is < 0 or > Monsters || world.Data.GetDimensionTowerData(request.RegionId) is not { } floor ||
            !Enters(player, ContentQuotaType.TOWER_FREE_ENTRANCE))
            return PACKET_RESULT.INVALID_PARAMETER;

        var units = Math.Floor(request.Score / world.Data.GetRuleServer("TOWER_REWARD_UNIT"));
        var prize = floor.ChallengeReward;
        player.Send(new TowerResultResPacket
        {
            Score = request.Score,
            Reward = new() { ItemType = prize.ItemType, DataId = prize.DataId, Value = prize.Value * units },
        });
        return PACKET_RESULT.SUCCESS;
    }

    // Both are rankings of guilds.
    public static PACKET_RESULT RankTower(Player player, TowerRankingReqPacket request)
    {
        player.Send(new TowerRankingResPacket { RegionId = request.RegionId, Ranking = [] });
        return PACKET_RESULT.SUCCESS;
    }

    public static PACKET_RESULT RankGuilds(Player player, GuildRaidRankingReqPacket _)
    {
        player.Send(new GuildRaidRankingSuccessResPacket { Ranking = [] });
        return PACKET_RESULT.SUCCESS;
    }

    /// <summary>Nobody fights more often than a day allows, but the first fight may have begun before midnight.</summary>
    bool Enters(Player player, ContentQuotaType entrance)
    {
        if (day != world.State.Day)
        {
            fights.Clear();
            day = world.State.Day;
        }

        var key = (player.Account.UserNo, entrance);
        fights[key] = fights.GetValueOrDefault(key) + 1;
        return fights[key] <= world.Data.GetContentQuotaData(entrance, 1).ChargingValue + 1;
    }
}
