using GameStruct;
using static GameStruct.CommonDataType;

namespace Tests.Model.Tables;

public sealed class LookupTests
{
    const int Missing = 9;

    enum Miss { Null, Zero, Fails }

    // Each table has row 2 before row 1, so that a lookup by position instead of by key fails.
    static readonly CommonData Data = Table.Data([.. new (CommonDataType Type, string Row)[]
    {
        (CONTENT_QUOTA, "type=# sub_type=# available=y"), (GROCERY, "id=# idalias=#"), (DIMENSION_TOWER, "region_id=# available=y"),
        (DUNGEON, "region_id=# battle_start_id=# battle_end_id=#"), (DUNGEON_REWARD, "region_id=#"), (EVENT_DUNGEON, "region_id=#"),
        (RAID, "region_id=# battle_start_id=# battle_end_id=#"), (RAID_RANKING_REWARD, "type=# rank=#"), (GUILD_BUFF, "data_id=#"),
        (ACHIEVEMENT, "id=# sub_id=# available=y repeat_type=#"), (IAP, "market=# inapp_type=# data_id=# product_id=# available=y"),
        (PACKAGE, "iap_data_id=#"), (ATTENDANCE, "day=#"), (WEEKLY_ATTENDANCE, "day=#"), (SHOP, "shop_type=# data_id=# available=y"),
        (MAP, "data_id=#"), (EQUIPMENT, "equipment_type=# creature_type=1 data_id=#"), (BATTLE_CONTENTS, "data_id=# boss_no=1"),
        (TRAINING_INFO, "data_id=# available=y"), (TRAINING_TIME, "level=#"), (EQUIPMENT_COLLECTION, "data_id=#"),
        (SKILL, "creature_type=# group_id=# data_id=#"), (SKILL_TRANSCENDENCE, "skill_id=# level=#"), (SKILL_INTEGRATION_LEVEL, "id=#"),
        (HERO_TRANSCENDENCE, "hero_id=# level=#"), (HERO_PASSIVE, "creature_id=# passive_id=#"), (HERO_PASSIVE_ABILITY, "whole=y ability_type=#"),
        (MILITARY_RANK, "data_id=#"), (MEDAL_INFO, "type=# ability_type=#"), (ARTIFACT_INFO, "data_id=# ability_type=#"),
        (ELIXIR_INFO, "elixir_type=# creature_type=# ability_type=#"), (AD_BUFF, "data_id=# ability_type=#"), (PREMIUM_BUFF, "iap_data_id=#"),
        (HELP, "contents=# item_data_id=#"), (BONUS_GAME_REWARD, "league_id=# reward_type_1=GOLD reward_data_id_1=#"), (GUILD_EMBLEM, "data_id=#"),
        (GUILD_LEVEL, "level=#"), (TATTOO, "type=# data_id=#"), (EQUIPMENT_ENHANCEMENT_PROB, "step=#"), (ASSIST_OPTION, "data_id=#"),
        (COSTUME, "type=# data_id=# available=y"), (PASS, "pass_type=# paid_id=# iap_id=#"), (PET, "data_id=# available=y"), (RING, "data_id=#"),
        (RING_COLLECTION, "data_id=#"), (RING_COLLECTION_ABILITY, "collection_id=# level=#"), (EQUIPMENT_UPGRADE_ABILITY, "data_id=#"),
        (EQUIPMENT_COLLECTION_UPGRADE_ABILITY, "data_id=#"), (BAGUA, "page=# data_id=#"), (DEVIL_ABILITY, "data_id=# available=y"),
        (DEVIL_CHALLENGE_REWARD, "data_id=# available=y"), (DIMENSION_SWORD_INFO, "type=# data_id=#"), (CREATURE, "id=# available=y"),
        (MONSTER_PARTY, "id=#"), (LEAGUE, "data_id=#"), (DEFENSIVE_BATTLE, "region_id=# battle_id=#"), (VIP, "data_id=#"),
        (FOLLOWER_QUEST, "data_id=# available=y"), (MONSTER_RACE, "monster_id=#"), (NATION_FLAG, "code=# en=#"),
    }.Select(static table => (table.Type, new[] { table.Row.Replace('#', '2'), table.Row.Replace('#', '1') }))]);

    // Each finds row 1 by its key and gives the key back.
    static readonly (Miss Miss, Func<CommonData, int, int?> Find)[] Lookups =
    [
        (Miss.Null, static (data, id) => data.GetContentQuotaDatas((ContentQuotaType)id)?[0].SubType),
        (Miss.Null, static (data, id) => data.GetGroceryData(id)?.Id),
        (Miss.Null, static (data, id) => data.GetGroceryData($"{id}")?.Id),
        (Miss.Null, static (data, id) => data.GetDimensionTowerData(id)?.RegionId),
        (Miss.Null, static (data, id) => data.GetDungeonData(id)?.RegionId),
        (Miss.Null, static (data, id) => data.GetDungeonDataByBattleId(id)?.RegionId),
        (Miss.Null, static (data, id) => data.GetDungeonRewardData(id)?[0].RegionId),
        (Miss.Null, static (data, id) => data.GetEventDungeonData(id)?.RegionId),
        (Miss.Null, static (data, id) => data.GetRaidData(id)?.RegionId),
        (Miss.Null, static (data, id) => data.GetRaidDataByBattleId(id)?.RegionId),
        (Miss.Null, static (data, id) => data.GetGuildBuffData(id)?.Id),
        (Miss.Null, static (data, id) => data.GetAchievementData(id, id)?.Id),
        (Miss.Null, static (data, id) => data.GetAchievementDatasByType((AchievementType)id)?[0].Id),
        (Miss.Null, static (data, id) => data.GetIapData($"{id}")?.DataId),
        (Miss.Null, static (data, id) => data.GetIapDataByDataId((MarketType)1, (IapType)1, id)?.DataId),
        (Miss.Null, static (data, id) => data.GetIapDataByIndex((MarketType)1, (IapType)1, id - 1)?.DataId),
        (Miss.Null, static (data, id) => data.GetPackageData(id)?.IapDataId),
        (Miss.Null, static (data, id) => data.GetAttendanceData(id)?.Day),
        (Miss.Null, static (data, id) => data.GetWeeklyAttendanceData(id)?.Day),
        (Miss.Null, static (data, id) => data.GetShopData((ShopType)id, id)?.DataId),
        (Miss.Null, static (data, id) => data.GetEquipmentData((EquipmentType)id, (CreatureType)1)?[0].Id),
        (Miss.Null, static (data, id) => data.GetEquipmentData((EquipmentType)1, (CreatureType)1, id)?.Id),
        (Miss.Null, static (data, id) => data.GetEquipmentData(id)?.Id),
        (Miss.Null, static (data, id) => data.GetEquipmentCollectionData(id)?.Id),
        (Miss.Null, static (data, id) => data.GetSkillDatas((CreatureType)id)?.Keys.Single()),
        (Miss.Null, static (data, id) => data.GetSkillData((CreatureType)1, id)?.Id),
        (Miss.Null, static (data, id) => data.GetSkillTranscendenceData(id, 1)?.SkillId),
        (Miss.Null, static (data, id) => data.GetSkillIntegrationLevelDataById(id)?.Id),
        (Miss.Null, static (data, id) => data.GetHeroTranscendenceData(1, id)?.TranscendenceLevel),
        (Miss.Null, static (data, id) => data.GetHeroPassiveData(1, id)?.PassiveId),
        (Miss.Null, static (data, id) => (int?)data.GetHeroPassiveAbilityData(true, (AbilityType)id)?.PassiveInfo.AbilityType),
        (Miss.Null, static (data, id) => data.GetArtifactInfoData(id)?.DataId),
        (Miss.Null, static (data, id) => (int?)data.GetElixirInfoData((ElixirType)1, (CreatureType)1, (AbilityType)id)?.AbilityType),
        (Miss.Null, static (data, id) => data.GetAdBuffData((AbilityType)id)?.Id),
        (Miss.Null, static (data, id) => data.GetPremiumBuffData(id)?.IapDataId),
        (Miss.Null, static (data, id) => data.GetGuildEmblemData(id)?.DataId),
        (Miss.Null, static (data, id) => data.GetGuildLevelData(id)?.Level),
        (Miss.Null, static (data, id) => data.GetTattooData((TattooType)id, id)?.Id),
        (Miss.Null, static (data, id) => data.GetAssistOptionData(id)?.Id),
        (Miss.Null, static (data, id) => data.GetCostumeDatas((CostumeType)id)?[0].Id),
        (Miss.Null, static (data, id) => data.GetCostumeDataByIndex((CostumeType)1, id - 1)?.Id),
        (Miss.Null, static (data, id) => data.GetCostumeData(id)?.Id),
        (Miss.Null, static (data, id) => data.GetPassData((PassType)id)?[0].IapId),
        (Miss.Null, static (data, id) => data.GetRingCollectionData(id)?.Id),
        (Miss.Null, static (data, id) => data.GetRingCollectionAbilityData(1, id)?.Level),
        (Miss.Null, static (data, id) => data.GetEquipmentUpgradeAbility(id)?.Id),
        (Miss.Null, static (data, id) => data.GetEquipmentCollectionUpgradeAbility(id)?.Id),
        (Miss.Null, static (data, id) => data.GetBaguaData(1, id)?.Id),
        (Miss.Null, static (data, id) => data.GetBaguaDatas(id)?[0].Id),
        (Miss.Null, static (data, id) => data.GetDevilAbilityData(id)?[0].DataId),
        (Miss.Null, static (data, id) => data.GetDevilChallengeRewards(id)?[0].DataId),
        (Miss.Null, static (data, id) => data.GetDimensionSwordInfoData((DimensionSwordType)1, id)?.Id),
        (Miss.Null, static (data, id) => data.GetDimensionSwordInfoDatas((DimensionSwordType)id)?[0].Id),
        (Miss.Null, static (data, id) => data.GetLeagueByDataId(id)?.DataId),
        (Miss.Null, static (data, id) => data.GetDefensiveBattle(id)?.RegionId),
        (Miss.Null, static (data, id) => data.GetDefensiveBattleDataByBattleId(id)?.RegionId),
        (Miss.Null, static (data, id) => data.GetVipData(id)?.DataId),
        (Miss.Null, static (data, id) => data.GetFollowerQuestData(id)?.Id),
        (Miss.Null, static (data, id) => data.GetMonsterRaceDataByIndex(id)?.MonsterId),
        (Miss.Null, static (data, id) => data.GetMonsterRaceData(id)?.MonsterId),
        (Miss.Null, static (data, id) => data.GetNationFlagData($"{id}") is { } flag ? int.Parse(flag.Name) : null),
        (Miss.Zero, static (data, id) => data.GetContentQuotaData((ContentQuotaType)id, id).SubType),
        (Miss.Zero, static (data, id) => data.GetMapData(id).Id),
        (Miss.Zero, static (data, id) => data.GetBattleContentsData(id).Id),
        (Miss.Zero, static (data, id) => data.GetIapIdFromPass(id)),
        (Miss.Fails, static (data, id) => data.GetRaidRankingRewards((RaidType)id)[0].Rank),
        (Miss.Fails, static (data, id) => data.GetAchievementDatas(id)[0].Id),
        (Miss.Fails, static (data, id) => data.GetAchievementTypeCount((AchievementType)id)),
        (Miss.Fails, static (data, id) => data.GetIapDataCount((MarketType)1, (IapType)id)),
        (Miss.Fails, static (data, id) => data.GetIapDatas((MarketType)id, (IapType)id)[0].DataId),
        (Miss.Fails, static (data, id) => data.GetShopDatas((ShopType)id)[0].DataId),
        (Miss.Fails, static (data, id) => data.GetTrainingInfoData(id).Id),
        (Miss.Fails, static (data, id) => data.GetTrainingTimeData(id).Level),
        (Miss.Fails, static (data, id) => data.GetMilitaryRank(id).Id),
        (Miss.Fails, static (data, id) => (int)data.GetMedalInfoDatas((MedalType)id)[0].AbilityType),
        (Miss.Fails, static (data, id) => (int)data.GetMedalInfoData((MedalType)1, (AbilityType)id).AbilityType),
        (Miss.Fails, static (data, id) => data.GetArtifactInfoData((AbilityType)id).DataId),
        (Miss.Fails, static (data, id) => (int)data.GetElixirInfoDatas((ElixirType)id)[0].AbilityType),
        (Miss.Fails, static (data, id) => data.GetAdBuffData(id).Id),
        (Miss.Fails, static (data, id) => data.GetAdBuffDataByIndex(id).Id),
        (Miss.Fails, static (data, id) => data.GetHelpData($"{id}")[0].IconImgDataId),
        (Miss.Fails, static (data, id) => data.GetBonusGameRewardDatas(id)[0].DataId),
        (Miss.Fails, static (data, id) => data.GetTattooDatas((TattooType)id)[0].Id),
        (Miss.Fails, static (data, id) => data.GetEquipmentEnhancementProbData(id).Step),
        (Miss.Fails, static (data, id) => data.GetPetData(id).Id),
        (Miss.Fails, static (data, id) => data.GetRingData(id).DataId),
        (Miss.Fails, static (data, id) => data.GetCreature(id).Id),
        (Miss.Fails, static (data, id) => data.GetMonsterParty(id).Id),
    ];

    [Fact]
    public void Every_lookup_finds_its_row_and_has_its_own_result_for_a_missing_one()
    {
        var wrong = Lookups.Select(static (lookup, i) => $"{i}: {Answer(lookup.Find, 1)}, {Answer(lookup.Find, Missing)} for {lookup.Miss}")
            .Where((answers, i) => answers != $"{i}: 1, {Lookups[i].Miss} for {Lookups[i].Miss}");
        Assert.Empty(wrong);
    }

    static string Answer(Func<CommonData, int, int?> find, int id)
    {
        try
        {
            return find(Data, id) switch { null => $"{Miss.Null}", 0 => $"{Miss.Zero}", var found => $"{found}" };
        }
        catch (Exception e) when (e is KeyNotFoundException or ArgumentOutOfRangeException)
        {
            return $"{Miss.Fails}";
        }
    }
}
