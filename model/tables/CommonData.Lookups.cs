namespace GameStruct;

/// <summary>Finds rows. For a missing row, some lookups return null or an empty record or list, others throw an exception.</summary>
public sealed partial class CommonData
{
    public Dictionary<string, Dictionary<Language, string>> GetTextAlias() => aliasData;
    public double GetRuleServer(string alias) =>
        ruleServer.TryGetValue(alias, out var value) ? value : throw new KeyNotFoundException($"rule_server has no {alias}");
    public ContentQuotaData GetContentQuotaData(ContentQuotaType type, int subType) =>
        Find(Find(contentQuotaData, type), subType);
    public List<ContentQuotaData>? GetContentQuotaDatas(ContentQuotaType type) => Copy(Find(contentQuotaData, type));

    public GroceryData? GetGroceryData(string alias) => Find(groceryData, alias);
    public GroceryData? GetGroceryData(int id) => First(groceryData, id, static (row, id) => row.Id == id);
    public PVPRewardData? GetPVPReward(int leagueId) => Find(pvpRewardData, leagueId);
    public List<DuelRankingRewardData> GetDuelRankingRewards() => [.. duelRankingRewardData.Values];
    public List<RaidRankingRewardData> GetRaidRankingRewards(RaidType type) => [.. raidRankingRewardData[type].Values];
    public List<RaidChallengeRewardData> GetRaidChallengeRewards() => [.. raidChallengeRewardData.Values];

    public DimensionTowerData? GetDimensionTowerData(int regionId) => Find(dimensionTowerData, regionId);
    public List<DimensionTowerData> GetDimensionTowerDatas() => [.. dimensionTowerData.Values];
    public DungeonData? GetDungeonData(int regionId) => Find(dungeonData, regionId);
    public List<DungeonData> GetDungeonDatas() => [.. dungeonData.Values];
    public DungeonData? GetDungeonDataByBattleId(int battleId) =>
        First(dungeonData, battleId, static (row, id) => row.BattleStartId <= id && id <= row.BattleEndId);
    public List<DungeonRewadData>? GetDungeonRewardData(int regionId) => Find(dungeonRewardData, regionId);
    public RewardData? GetDungeonReward(int regionId, int stage) =>
        At(Find(dungeonRewardData, regionId), stage - 1)?.Reward;
    public EventDungeonData? GetEventDungeonData(int regionId) => Find(eventDungeonData, regionId);
    public RaidData? GetRaidData(int regionId) => Find(raidData, regionId);
    public RaidData? GetRaidDataByBattleId(int battleId) =>
        First(raidData, battleId, static (row, id) => row.BattleStartId <= id && id <= row.BattleEndId);
    public DefensiveBattleData? GetDefensiveBattle(int regionId) => Find(defensiveBattleData, regionId);
    public DefensiveBattleData? GetDefensiveBattleDataByBattleId(int battleId) =>
        First(defensiveBattleData, battleId, static (row, id) => row.BattleId == id);
    public MapData GetMapData(int id) => Find(mapData, id);
    public int? GetMapId(string? prefab) => mapData.Values.FirstOrDefault(map => map.PrefabName == prefab) is { Id: > 0 and var id } ? id : null;
    public BattleContentsData GetBattleContentsData(int battleId) => Find(battleContentsData, battleId);
    public CreatureData GetCreature(int id) => creatureData[id];
    public bool HasCreature(int id) => creatureData.ContainsKey(id);
    public MonsterPartyData GetMonsterParty(int id) => monsterPartyData[id];
    public int GetMonsterPartyCount() => monsterPartyData.Count;
    public LeagueData? GetLeagueByDataId(int dataId) => leagueData.Find(row => row.DataId == dataId);
    public List<LeagueData> GetLeagueDatas() => leagueData;
    public MilitaryRankData GetMilitaryRank(int id) => militaryRankData[id];
    public int GetMilitaryRankCount() => militaryRankData.Count;

    public int GetDevilBossCount() => devilAbilityData.Count;
    public List<DevilAbilityData>? GetDevilAbilityData(int dataId) => Find(devilAbilityData, dataId);
    public List<DevilChallengeRewardData>? GetDevilChallengeRewards(int dataId) =>
        Find(devilChallengeRewardData, dataId);
    public int GetMonsterRaceDataCount() => monsterRaceData.Count;
    public MonsterRaceData? GetMonsterRaceDataByIndex(int index) => At(monsterRaceData, index);
    public MonsterRaceData? GetMonsterRaceData(int monsterId) =>
        monsterRaceData.Find(row => row.MonsterId == monsterId);
    public FollowerQuestData? GetFollowerQuestData(int id) => Find(followerQuestData, id);
    public List<FollowerQuestData> GetFollowerQuestDatas() => [.. followerQuestData.Values];

    public Dictionary<int, Dictionary<int, AchievementData>> GetAchievementDatas() => achievementData;
    public List<AchievementData> GetAchievementDatas(int id) => [.. achievementData[id].Values];
    public AchievementData? GetAchievementData(int id, int subId) => Find(Find(achievementData, id), subId);
    public int GetAchievementTypeCount(AchievementType type) => achievementTypeCountList[type];
    public List<AchievementData>? GetAchievementDatasByType(AchievementType type) => Find(achievementDataByType, type);

    public int GetIapDataCount(MarketType market, IapType type) => iapData[market][type].Count;
    public IapData? GetIapDataByIndex(MarketType market, IapType type, int index) =>
        index < GetIapDataCount(market, type) ? iapData[market][type].Values.ElementAt(index) : null;
    public IapData? GetIapData(string productId) =>
        iapData.Values.SelectMany(static market => market.Values).SelectMany(static type => type.Values)
            .FirstOrDefault(row => row.ProductId == productId);
    public IapData? GetIapDataByDataId(MarketType market, IapType type, int dataId) =>
        Find(iapData[market][type], dataId);
    public List<IapData> GetIapDatas(MarketType market, IapType type) => [.. iapData[market][type].Values];
    public bool HasIapDatas(MarketType market, IapType type) => Find(iapData, market)?.ContainsKey(type) == true;
    public PackageData? GetPackageData(int iapDataId) => Find(packageData, iapDataId);
    public List<ShopData> GetShopDatas(ShopType type) => [.. shopData[type].Values];

    /// <summary>False also if all goods of the shop are switched off.</summary>
    public bool HasShopDatas(ShopType type) => Find(shopData, type) is { Count: > 0 };

    public ShopData? GetShopData(ShopType type, int id) => Find(Find(shopData, type), id);
    public List<PassData>? GetPassData(PassType type) => Find(passData, type);
    public AttendanceData? GetAttendanceData(int day) => Find(attendanceData, day);
    public WeeklyAttendanceData? GetWeeklyAttendanceData(int day) => Find(weeklyAttendanceData, day);
    public int GetAttendanceDataSize() => attendanceData.Count;
    public int GetWeeklyAttendanceDataSize() => weeklyAttendanceData.Count;
    public List<HelpData> GetHelpData(string contents) => helpData[contents];
    public List<RewardData> GetBonusGameRewardDatas(int leagueId) => bonusGameRewardData[leagueId].RewardList;
    public VipData? GetVipData(int dataId) => vipData.Find(row => row.DataId == dataId);
    public int GetVipDataCount() => vipData.Count;

    public GuildBuffData? GetGuildBuffData(int id) => Find(guildBuffData, id);
    public List<GuildBuffData> GetGuildBuffDatas() => [.. guildBuffData.Values];
    public GuildEmblemData? GetGuildEmblemData(int id) => Find(guildEmblemData, id);
    public List<GuildEmblemData> GetGuildEmblemDatas() => [.. guildEmblemData.Values];
    public GuildLevelData? GetGuildLevelData(int level) => Find(guildLevelData, level);
    public DummyNameData? GetDummyNameByIndex(int index) => At(dummyNameData, index);
    public DummyInfoData? GetDummyInfoByIndex(int index) => At(dummyInfoData, index);
    public NationFlagData? GetNationFlagData(string countryCode) => Find(nationFlagData, countryCode);
    public List<NationFlagData> GetNationFlagDatas() => [.. nationFlagData.Values];
    public List<string> GetAppearanceHeadList() => appearanceData.HeadList;
    public List<string> GetAppearanceHairList() => appearanceData.HairList;
}
