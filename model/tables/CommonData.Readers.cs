namespace GameStruct;

/// <summary>Reads the tables whose rows are stored without changes.</summary>
public sealed partial class CommonData
{
    public int ReadGrocery(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref groceryData, static row => row.IdAlias, Repeat.LastCounts);

    public int ReadRandomReward(Stream document, bool versionOnly) =>
        Grouped(document, versionOnly, ref randomRewardData, static row => row.GroupId);

    public int ReadPVP(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref pvpRewardData, static row => row.LeagueId, Repeat.FirstCounts);

    public int ReadDuelRankingReward(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref duelRankingRewardData, static row => row.Rank, Repeat.FirstCounts);

    public int ReadLevelAbility(Stream document, bool versionOnly) =>
        Nested(document, versionOnly, ref levelAbilityData, static row => row.CreatureType, static row => row.Type, Repeat.FirstCounts,
            static row => row.Available);

    public int ReadContentQuota(Stream document, bool versionOnly) =>
        Nested(document, versionOnly, ref contentQuotaData, static row => row.Type, static row => row.SubType, Repeat.Fails,
            static row => row.Available);

    public int ReadAttendance(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref attendanceData, static row => row.Day, Repeat.Fails);

    public int ReadWeeklyAttendance(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref weeklyAttendanceData, static row => row.Day, Repeat.Fails);

    public int ReadPackage(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref packageData, static row => row.IapDataId, Repeat.Fails);

    public int ReadShop(Stream document, bool versionOnly) =>
        Nested(document, versionOnly, ref shopData, static row => row.ShopType, static row => row.DataId, Repeat.Fails,
            static row => row.Available, hasAll: true);

    public int ReadTrainingInfo(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref trainingInfoData, static row => row.Id, Repeat.FirstCounts, static row => row.Available);

    public int ReadTrainingTime(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref trainingTimeData, static row => row.Level, Repeat.FirstCounts);

    public int ReadMilitaryRank(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref militaryRankData, static row => row.Id, Repeat.FirstCounts);

    public int ReadArtifactInfo(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref artifactInfoData, static row => row.AbilityType, Repeat.FirstCounts);

    public int ReadElixirInfo(Stream document, bool versionOnly) =>
        Grouped(document, versionOnly, ref elixirInfoData, static row => row.ElixirType);

    public int ReadMedalInfo(Stream document, bool versionOnly) =>
        Nested(document, versionOnly, ref medalInfoData, static row => row.Type, static row => row.AbilityType, Repeat.FirstCounts);

    public int ReadMap(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref mapData, static row => row.Id, Repeat.FirstCounts);

    public int ReadEquipmentCollection(Stream document, bool versionOnly) =>
        Listed(document, versionOnly, ref equipmentCollectionData);

    public int ReadSkillTranscendence(Stream document, bool versionOnly) =>
        Nested(document, versionOnly, ref skillTranscendenceData, static row => row.SkillId, static row => row.TranscendenceLevel, Repeat.Fails);

    public int ReadSkillIntegrationLevel(Stream document, bool versionOnly) =>
        Listed(document, versionOnly, ref skillIntegrationLevelData);

    public int ReadAdBuff(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref adBuffData, static row => row.Id, Repeat.FirstCounts);

    public int ReadPremiumBuff(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref premiumBuffData, static row => row.IapDataId, Repeat.FirstCounts);

    public int ReadPass(Stream document, bool versionOnly) =>
        Grouped(document, versionOnly, ref passData, static row => row.Type);

    public int ReadBonusGameReward(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref bonusGameRewardData, static row => row.LeagueId, Repeat.Fails);

    public int ReadHelp(Stream document, bool versionOnly) =>
        Grouped(document, versionOnly, ref helpData, static row => row.Contents);

    public int ReadDungeon(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref dungeonData, static row => row.RegionId, Repeat.Fails);

    public int ReadDungeonReward(Stream document, bool versionOnly) =>
        Grouped(document, versionOnly, ref dungeonRewardData, static row => row.RegionId);

    public int ReadEventDungeon(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref eventDungeonData, static row => row.RegionId, Repeat.Fails);

    public int ReadRaid(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref raidData, static row => row.RegionId, Repeat.Fails);

    public int ReadRaidRankingReward(Stream document, bool versionOnly) =>
        Nested(document, versionOnly, ref raidRankingRewardData, static row => row.Type, static row => row.Rank, Repeat.Fails);

    public int ReadRaidChallengeReward(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref raidChallengeRewardData, static row => row.Damage, Repeat.Fails, static row => row.Enable);

    public int ReadDimensionTower(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref dimensionTowerData, static row => row.RegionId, Repeat.Fails, static row => row.Available);

    public int ReadDevilAbility(Stream document, bool versionOnly) =>
        Grouped(document, versionOnly, ref devilAbilityData, static row => row.DataId, static row => row.Available);

    public int ReadDevilChallengeReward(Stream document, bool versionOnly) =>
        Grouped(document, versionOnly, ref devilChallengeRewardData, static row => row.DataId, static row => row.Available);

    public int ReadDefensiveBattle(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref defensiveBattleData, static row => row.RegionId, Repeat.Fails);

    public int ReadFollowerQuest(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref followerQuestData, static row => row.Id, Repeat.Fails, static row => row.Available);

    public int ReadMonsterRace(Stream document, bool versionOnly) => Listed(document, versionOnly, ref monsterRaceData);

    public int ReadEquipmentEnhancementProb(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref equipmentEnhancementProbData, static row => row.Step, Repeat.Fails);

    public int ReadEquipmentUpgradeAbility(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref equipmentUpgradeAbilityData, static row => row.Id, Repeat.FirstCounts);

    public int ReadEquipmentCollectionUpgradeAbility(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref equipmentCollectionUpgradeAbilityData, static row => row.Id, Repeat.FirstCounts);

    public int ReadTattoo(Stream document, bool versionOnly) =>
        Nested(document, versionOnly, ref tattooData, static row => row.Type, static row => row.Id, Repeat.FirstCounts);

    public int ReadBagua(Stream document, bool versionOnly) =>
        Grouped(document, versionOnly, ref baguaData, static row => row.Page);

    public int ReadAssistOption(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref assistOptionData, static row => row.Id, Repeat.Fails);

    public int ReadPet(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref petData, static row => row.Id, Repeat.Fails, static row => row.Available);

    public int ReadRing(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref ringData, static row => row.DataId, Repeat.FirstCounts);

    public int ReadRingCollection(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref ringCollectionData, static row => row.Id, Repeat.FirstCounts);

    public int ReadRingCollectionAbility(Stream document, bool versionOnly) =>
        Nested(document, versionOnly, ref ringCollectionAbilityData, static row => row.CollectionId, static row => row.Level, Repeat.Fails);

    public int ReadCostume(Stream document, bool versionOnly) =>
        Nested(document, versionOnly, ref costumeData, static row => row.Type, static row => row.Id, Repeat.Fails,
            static row => row.Available, hasAll: true);

    public int ReadDimensionSwordInfo(Stream document, bool versionOnly) =>
        Nested(document, versionOnly, ref dimensionSwordInfoData, static row => row.Type, static row => row.Id, Repeat.Fails);

    public int ReadMonsterParty(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref monsterPartyData, static row => row.Id, Repeat.Fails);

    public int ReadHeroTranscendence(Stream document, bool versionOnly) =>
        Nested(document, versionOnly, ref heroTranscendenceData, static row => row.HeroId, static row => row.TranscendenceLevel, Repeat.Fails);

    public int ReadHeroPassive(Stream document, bool versionOnly) =>
        Grouped(document, versionOnly, ref heroPassiveData, static row => row.CreatureId);

    public int ReadGuildEmblem(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref guildEmblemData, static row => row.DataId, Repeat.Fails);

    public int ReadGuildLevel(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref guildLevelData, static row => row.Level, Repeat.Fails);

    public int ReadGuildBuff(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref guildBuffData, static row => row.Id, Repeat.Fails);

    public int ReadSystemChat(Stream document, bool versionOnly) =>
        Grouped(document, versionOnly, ref systemChatData, static row => row.MsgType);

    /// <summary>The skill list has an entry for every slot of the deck, including empty ones.</summary>
    public int ReadDummyInfo(Stream document, bool versionOnly)
    {
        var rows = dummyInfoData = [];
        return Read(document, versionOnly, cells =>
        {
            var row = TableRecord<DummyInfoData>.Read(cells);
            row.SkillList = [.. Enumerable.Range(1, ActionSkillDeckProperty.Slots).Select(slot => GameUtil.GetInt(cells, $"s_{slot}"))];
            rows.Add(row);
        });
    }

    public int ReadNationFlag(Stream document, bool versionOnly) =>
        Keyed(document, versionOnly, ref nationFlagData, static row => row.CountryCode, Repeat.Fails);
}
