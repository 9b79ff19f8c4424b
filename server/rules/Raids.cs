using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>
/// The raid and the tower. The client runs the fight; the server stores the result and determines the reward. Every change of the raid's record
/// is sent to the client, which may have logged in since it sent the request, and then has the record from before it.
/// </summary>
sealed class Raids(World world)
{
    /// <summary>The number of monsters on each floor of the tower.</summary>
    const int Monsters = 100;

    /// <summary>Not stored: this limit only stops a manipulated client, as the game counts its own entries.</summary>
    readonly Dictionary<(long UserNo, ContentQuotaType Entrance), (DateTime Since, int Count)> fights = [];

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
        player.Send(new ConnectRaidRankingNotifyPacket { RaidRankingProp = record });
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
        player.Send(new ConnectRaidRankingNotifyPacket { RaidRankingProp = record });
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT EndTower(Player player, TowerResultReqPacket request)
    {
        if (request.Score is < 0 or > Monsters || world.Data.GetDimensionTowerData(request.RegionId) is not { } floor ||
            !Enters(player, ContentQuotaType.TOWER_FREE_ENTRANCE))
            return PACKET_RESULT.INVALID_PARAMETER;

        var userNo = player.Account.UserNo;
        world.Guilds.SaveTower(userNo, request.RegionId, request.Score);
        var units = Math.Floor(request.Score / world.Data.GetRuleServer("TOWER_REWARD_UNIT"));
        var prize = floor.ChallengeReward;
        player.Send(new TowerResultResPacket
        {
            Score = request.Score,
            Reward = new() { ItemType = prize.ItemType, DataId = prize.DataId, Value = prize.Value * units * ShareOf(userNo, floor) },
        });
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT RankTower(Player player, TowerRankingReqPacket request)
    {
        var ranks = world.Guilds.RankedInTower(request.RegionId);
        player.Send(new TowerRankingResPacket
        {
            RegionId = request.RegionId,
            Ranking =
            [
                .. ranks.Take(Rankings.Shown)
                    .Select(static rank => new TowerRankingGuildInfo { GuildName = rank.Guild.GuildName, Score = (long)rank.Sum }),
            ],
            MyGuildScore = (long)(RankOf(player.Account.UserNo, ranks)?.Sum ?? 0),
        });
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT RankGuilds(Player player, GuildRaidRankingReqPacket _)
    {
        player.Send(new GuildRaidRankingSuccessResPacket
        {
            Ranking = [.. world.Guilds.RankedInRaid().Take(Rankings.Shown).Select(static rank => new GuildRaidRankingInfo
            {
                GuildNo = rank.Guild.GuildNo,
                GuildName = rank.Guild.GuildName,
                TotalDamage = rank.Sum,
                EmblemId = rank.Guild.EmblemId,
            })],
        });
        return PACKET_RESULT.SUCCESS;
    }

    /// <summary>The factor for a player's reward on a floor: more than 1 for the best guilds.</summary>
    double ShareOf(long userNo, DimensionTowerData floor) =>
        RankOf(userNo, world.Guilds.RankedInTower(floor.RegionId)) is { Rank: var rank } && rank <= floor.RankRewardValueList.Count
            ? floor.RankRewardValueList[rank - 1] : 1;

    GuildRank? RankOf(long userNo, List<GuildRank> ranks)
    {
        var guildNo = world.Guilds.GuildOf(userNo);
        return ranks.Find(rank => rank.Guild.GuildNo == guildNo);
    }

    /// <summary>Counts a fight and checks the daily limit. One more is allowed: the first may have begun before the entries were refilled.</summary>
    bool Enters(Player player, ContentQuotaType entrance)
    {
        var (key, data) = ((player.Account.UserNo, entrance), world.Data.GetContentQuotaData(entrance, 1));
        var (since, count) = fights.GetValueOrDefault(key);
        fights[key] = data.IsDue(since, world.Now) ? (data.LastRefill(world.Now), 1) : (since, count + 1);
        return fights[key].Count <= data.ChargingValue + 1;
    }
}
