namespace Kestrune;

/// <summary>Entries and rewards of dungeons, duels, raids, the tower and the defence. The server sets the amounts of some rewards.</summary>
public sealed partial class Player
{
    const int SharedQuota = 1;

    /// <summary>Whether a screen shows the result of this content and then returns to the league.</summary>
    public static bool IsResultShown(BattleContentsType type) => type switch
    {
        BattleContentsType.DUNGEON => DungeonResultEvent != null,
        BattleContentsType.DEFENSIVE_BATTLE => DefensiveBattleResultEvent != null,
        BattleContentsType.DEVILS_WORLD => DevilsWorldResultEvent != null,
        _ => false,
    };

    /// <summary>The table's reward for the best cleared step of a dungeon, or for step 1 if none was cleared.</summary>
    public RewardData? GetPlainClearReward(int dungeonId) =>
        commonData.GetDungeonReward(dungeonId, propStorage.GetDungeon(dungeonId)?.ClearStage ?? 0) ?? commonData.GetDungeonReward(dungeonId, 1);

    /// <summary>The reward for clearing a dungeon, with the player's bonuses.</summary>
    public RewardData GetClearReward(int dungeonId)
    {
        if (GetPlainClearReward(dungeonId) is not { } reward)
            return new();

        var value = reward.Value * Factor(DungeonFactor(dungeonId, reward.ItemType)) * (1 + Math.Max(0, DungeonBenefit(reward.ItemType)));
        return new() { ItemType = reward.ItemType, DataId = reward.DataId, Value = value };
    }

    /// <param name="rewardUnit">How many clears at once.</param>
    public void GetDungeonReward(int dungeonId, int rewardUnit, bool isSweep)
    {
        if (commonData.GetDungeonData(dungeonId) == null || commonData.GetDungeonReward(dungeonId, 1) == null)
            return;

        // Rounded here, since the result shows the amount before it is paid.
        var reward = GetClearReward(dungeonId);
        reward.Value = Whole(reward.Value * rewardUnit);
        if (!isSweep)
            DungeonResultEvent?.Invoke(propStorage.GetDungeon(dungeonId)?.ClearStage ?? 0, reward);
        Grant(reward);
        ClientLogging.Instance.Send(
            $"AG, DG, datatype:{reward.ItemType:D}, dataid:{reward.DataId}, val:{reward.Value}, cul:{GetItemCount(reward.DataId)}, " +
            $"buff:{DungeonFactor(dungeonId, reward.ItemType):N2}, vip:{DungeonBenefit(reward.ItemType)}, dungeonid:{dungeonId}, count:{rewardUnit}");
    }

    /// <summary>Clears a dungeon several times without a fight. Uses free entries first, then tickets.</summary>
    public void SweepDungeon(int dungeonId, int countToConsume, bool consumeQuota)
    {
        var entries = consumeQuota ? propStorage.GetContentQuota(ContentQuotaType.DUNGEON_FREE_ENTRANCE, dungeonId)?.Value ?? 0 : 0;
        var free = Math.Min(Math.Max(0, entries), countToConsume);
        var tickets = countToConsume - free;
        if (countToConsume <= 0 || commonData.GetDungeonReward(dungeonId, 1) == null ||
            commonData.GetGroceryData("ITEM_DUNGEON_TICKET") is not { } ticket ||
            propStorage.GetContentQuota(ContentQuotaType.DUNGEON_MAX_SWEEP, dungeonId) is not { } sweeps || sweeps.Value < countToConsume ||
            GetItemCount(ticket.Id) < tickets || HasLearntAll(dungeonId))
            return;

        propStorage.UpdateContentQuota(ContentQuotaType.DUNGEON_MAX_SWEEP, dungeonId, sweeps.ChargingTime, sweeps.Value - countToConsume);
        ClientLogging.Instance.Send($"UQ, DGMS, cur:{sweeps.Value}, dungeonId:{dungeonId}");
        if (free > 0)
            UseQuota(ContentQuotaType.DUNGEON_FREE_ENTRANCE, dungeonId, left => $"UQ, DGE, cur:{left}, dungeonId:{dungeonId}", free);
        if (tickets > 0)
            UpdateItem(ItemType.GROCERY, ticket.Id, -tickets, 0);
        GetDungeonReward(dungeonId, countToConsume, isSweep: true);
        DungeonQuotaChangedEvent?.Invoke();
    }

    public void UpdateDungeonClear(int dungeonId, int stage)
    {
        if (propStorage.GetDungeon(dungeonId) is not { } dungeon)
            propStorage.AddDungeon(new() { UserNo = UserNo, DataId = dungeonId, ClearStage = (short)stage });
        else if (dungeon.ClearStage < stage)
            propStorage.UpdateDungeon(dungeonId, (short)stage);
    }

    /// <summary>Lowers recorded clears that exceed the dungeon's current number of steps.</summary>
    public void AdjustDungeonClears()
    {
        foreach (var dungeon in commonData.GetDungeonDatas())
        {
            if (propStorage.GetDungeon(dungeon.RegionId)?.ClearStage > dungeon.MaxStage)
                propStorage.UpdateDungeon(dungeon.RegionId, (short)dungeon.MaxStage);
        }
    }

    /// <summary>Takes an entry and starts the fight. Returns false and takes nothing if the player can't enter.</summary>
    /// <param name="battleId">The stage to start with; 0 if the battle chooses it.</param>
    /// <param name="more">Text to append to the log report.</param>
    public bool Enter(ContentEntry entry, int battleId, int door = SharedQuota, string more = "")
    {
        if (!entry.MayEnter(door) || (entry.Fight == BattleContentsType.DUNGEON && HasLearntAll(door)))
            return false;

        if (entry.Fight is BattleContentsType.DUNGEON or BattleContentsType.DEVILS_WORLD)
            more = $", id:{door}";
        UseQuota(entry.Quota, door, entry.Code == "" ? null : left => $"UQ, {entry.Code}, cur:{left}{more}");
        Battle.Instance.ChallengeBoss(entry.Fight, battleId);
        return true;
    }

    public bool EnterEventDungeon(int dungeonId) =>
        commonData.GetEventDungeonData(dungeonId) is { } dungeon && ContentEntry.EventDungeon.MayEnter() &&
        Pay(ItemType.GROCERY, dungeon.PriceDataId, dungeon.PriceValue) &&
        Enter(ContentEntry.EventDungeon, dungeon.BattleId, more: $", eventItem:{GetItemCount(dungeon.PriceDataId)}");

    public void GiveEventDungeonReward(int eventDungeonId, int wave)
    {
        if (commonData.GetEventDungeonData(eventDungeonId) is not { } dungeon)
            return;

        var drops = new List<RandomRewardData>();
        commonData.CalcRandombox(dungeon.RandomBoxId, drops);
        foreach (var drop in drops)
        {
            var reward = new RewardData { ItemType = drop.RewardType, DataId = drop.Id, Value = drop.ValueMin * wave };
            GiveReward(reward);
            ClientLogging.Instance.Send($"AG, EDG, dataId:{reward.DataId}, val:{reward.Value}, cul:{GetItemCount(reward.DataId)}");
            ShowItemAcquisitionNotification(reward, 1.3f);
        }
    }

    public void GetDuelWinningReward(long diamond, int curRank)
    {
        GiveReward(ItemType.DIAMOND, 0, diamond);
        propStorage.UpdateDuelRank(curRank);
        SendPacket.Server.SearchDuelTargetReq();
        ClientLogging.Instance.Send($"AD, DUW, val:{diamond}, cur:{UserProperty.Diamond}, leagueId:{GetCurrentLeagueId()}, " +
            $"vip:{GetVipBenefits(AbilityType.DUEL_CHALLENGE_REWARD_UP)}");
    }

    public void GetDuelRankingReward(RewardData rewardData)
    {
        if (!UseQuota(ContentQuotaType.DAILY_DUEL_REWARD, SharedQuota))
            return;

        Grant(rewardData);
        var rank = propStorage.RankingProp.RewardRank;
        propStorage.UpdateDuelRewardRank(rank, 1);
        ReportGrocery("DUR", rewardData, $"rewardRank:{rank}");
    }

    public void GetRaidReward(long diamond, double damage)
    {
        GiveReward(ItemType.DIAMOND, 0, diamond);
        ClientLogging.Instance.Send($"AD, RD, val:{diamond}, cur:{UserProperty.Diamond}, damage:{damage}, " +
            Bonuses(AbilityOpt.RaidChallengeRewardUp, AbilityType.RAID_CHALLENGE_REWARD_UP));
    }

    public void GetRaidRankingReward(RaidType raidType, RewardData reward)
    {
        Grant(reward);
        var raid = propStorage.RaidRankingProp;
        if (raidType == RaidType.PERSONAL)
        {
            propStorage.UpdateRaidRewardRank(raid.RewardRank, 1);
            ReportGrocery("RDR", reward, $"rewardRank:{raid.RewardRank}");
        }
        else if (raidType == RaidType.GUILD)
        {
            propStorage.UpdateGuildRaidRewardRank(raid.GuildRewardRank, 1);
            ReportGrocery("GRDR", reward, $"rewardRank:{raid.GuildRewardRank}");
        }
    }

    public void GetTowerReward(RewardData reward)
    {
        Grant(reward);
        var bonuses = Bonuses(AbilityOpt.TowerRewardUp, AbilityType.TOWER_REWARD_UP);
        if (reward.ItemType == ItemType.GROCERY)
            ReportGrocery("TW", reward, bonuses);
        else if (reward.ItemType == ItemType.DIAMOND)
            ClientLogging.Instance.Send($"AD, TW, val:{reward.Value}, cur:{UserProperty.Diamond}, {bonuses}");
    }

    /// <summary>Stores the number of kills if it is a new record.</summary>
    public void UpdateDimensionTowerScore(int dataId, int monsterKillCount)
    {
        if (propStorage.GetDimensionTower(dataId) is not { } tower)
            propStorage.AddDimensionTower(new() { UserNo = UserNo, DataId = dataId, MaxKill = (short)monsterKillCount });
        else if (tower.MaxKill < monsterKillCount)
            propStorage.UpdateDimensionTower(dataId, (short)monsterKillCount);
        else
            return;

        DimensionSwordChangedEvent?.Invoke();
    }

    /// <summary>Announces the reward of a defence. It is given when the player confirms it.</summary>
    /// <param name="rewardUnit">The monsters killed.</param>
    public void GiveDefensiveBattleReward(int regionId, int rewardUnit)
    {
        if (commonData.GetDefensiveBattle(regionId)?.ChallengeReward is not { } each)
            return;

        var value = Whole(each.Value * rewardUnit * Factor(AbilityOpt.DefensiveBattleRewardUp) *
            (1 + Math.Max(0, GetVipBenefits(AbilityType.DEFENSIVE_BATTLE_REWARD_UP))));
        DefensiveBattleResultEvent?.Invoke(rewardUnit, new() { ItemType = each.ItemType, DataId = each.DataId, Value = value });
    }

    public void GetDefensiveBattleReward(RewardData reward)
    {
        Grant(reward);
        ReportGrocery("DFB", reward, Bonuses(AbilityOpt.DefensiveBattleRewardUp, AbilityType.DEFENSIVE_BATTLE_REWARD_UP));
    }

    public void GetDevilChallengeReward(int dataId, double damage)
    {
        if (commonData.GetDevilChallengeReward(dataId, damage)?.Reward is not { } tier)
        {
            DevilsWorldResultEvent?.Invoke(damage, null);
            return;
        }

        var reward = new RewardData { ItemType = tier.ItemType, DataId = tier.DataId, Value = tier.Value };
        Grant(reward);
        DevilsWorldResultEvent?.Invoke(damage, reward);
        var best = propStorage.GetDevilChallenge(dataId)?.MaxDamage;
        if (best == null)
            propStorage.AddDevilChallenge(new() { UserNo = UserNo, DataId = dataId, CurrentDamage = damage, MaxDamage = damage });
        else
            propStorage.UpdateDevilChallenge(dataId, damage, Math.Max(damage, best.Value));
        if (best == null || damage > best)
            DevilAbilityChangedEvent?.Invoke();
        ClientLogging.Instance.Send($"AG, DVC, dataId:{reward.DataId}, value:{reward.Value}, damage:{damage}");
    }

    /// <summary>True, with a toast, for a dungeon that pays experience while the hero is at the last level.</summary>
    bool HasLearntAll(int dungeonId)
    {
        if (GetClearReward(dungeonId).ItemType != ItemType.EXP || GetMainHero() is not { Level: >= LastLevel })
            return false;

        Say("TEXT_SKILL_MAX_LEVEL");
        return true;
    }

    double DungeonFactor(int dungeonId, ItemType kind)
    {
        var rates = AbilityOpt;
        var factor = dungeonId switch
        {
            1 => rates.Dungeon1RewardUp,
            2 => rates.Dungeon2RewardUp,
            3 => rates.Dungeon3RewardUp,
            4 => rates.Dungeon4RewardUp,
            5 => rates.Dungeon5RewardUp,
            _ => 0,
        };
        factor = factor > 1 ? factor : 0;
        if (rates.DungeonRewardUp > 0)
            factor = Factor(factor) + rates.DungeonRewardUp;
        var rate = kind switch { ItemType.EXP => rates.ExpRewardUp, ItemType.GOLD => rates.GoldRewardUp, _ => 0 };
        return rate <= 0 ? factor : factor > 0 ? factor * rate : rate;
    }

    double DungeonBenefit(ItemType kind) =>
        GetVipBenefits(kind is ItemType.GOLD or ItemType.EXP ? AbilityType.SPECIAL_DUNGEON_REWARD_UP : AbilityType.NORMAL_DUNGEON_REWARD_UP);

    void Grant(RewardData reward) => GiveReward(reward.ItemType, reward.DataId, reward.Value);

    string Bonuses(double rate, AbilityType benefit) => $"buff:{rate:N2}, vip:{GetVipBenefits(benefit)}";

    void ReportGrocery(string source, RewardData reward, string more) =>
        ClientLogging.Instance.Send($"AG, {source}, dataId:{reward.DataId}, val:{reward.Value}, cul:{GetItemCount(reward.DataId)}, {more}");
}
