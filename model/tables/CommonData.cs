using System.Collections;
using System.Reflection;

namespace GameStruct;

/// <summary>The data tables in memory. Only the code that loads them may change them. Maps and lists keep the order of the files.</summary>
public sealed partial class CommonData
{
    static readonly FieldInfo[] Fields = typeof(CommonData).GetFields(BindingFlags.Instance | BindingFlags.NonPublic);

    readonly Dictionary<string, Dictionary<Language, string>> aliasData = [];
    Dictionary<string, double> ruleServer = [];
    Dictionary<string, GroceryData> groceryData = [];
    Dictionary<int, AttendanceData> attendanceData = [];
    Dictionary<int, WeeklyAttendanceData> weeklyAttendanceData = [];
    Dictionary<int, RandomBoxData> randomBoxData = [];
    Dictionary<int, List<RandomRewardData>> randomRewardData = [];
    Dictionary<ContentQuotaType, Dictionary<int, ContentQuotaData>> contentQuotaData = [];
    Dictionary<MarketType, Dictionary<IapType, Dictionary<int, IapData>>> iapData = [];
    Dictionary<ShopType, Dictionary<int, ShopData>> shopData = [];
    Dictionary<int, PackageData> packageData = [];
    Dictionary<string, string> insultData = [];
    readonly Dictionary<int, Dictionary<int, AchievementData>> achievementData = [];
    readonly Dictionary<AchievementType, List<AchievementData>> achievementDataByType = [];
    Dictionary<int, LevelExpData> levelExpData = [];
    Dictionary<StatType, LevelStatData> levelStatData = [];
    Dictionary<CreatureType, Dictionary<AbilityType, LevelAbilityData>> levelAbilityData = [];
    Dictionary<int, PVPRewardData> pvpRewardData = [];
    Dictionary<int, DuelRankingRewardData> duelRankingRewardData = [];
    Dictionary<int, TrainingTimeData> trainingTimeData = [];
    Dictionary<int, TrainingInfoData> trainingInfoData = [];
    Dictionary<AbilityType, TrainingAbilityData> trainingAbilityData = [];
    Dictionary<int, BattleContentsData> battleContentsData = [];
    Dictionary<EquipmentType, Dictionary<CreatureType, List<EquipmentData>>> equipmentData = [];
    Dictionary<int, MapData> mapData = [];
    Dictionary<AbilityType, MedalAbilityData> medalAbilityData = [];
    Dictionary<AbilityType, MedalAbilityData> medalAdvancedAbilityData = [];
    Dictionary<MedalType, Dictionary<AbilityType, MedalInfoData>> medalInfoData = [];
    Dictionary<AbilityType, ArtifactAbilityData> artifactAbilityData = [];
    Dictionary<AbilityType, ArtifactInfoData> artifactInfoData = [];
    Dictionary<AbilityType, ElixirAbilityData> elixirAbilityData = [];
    Dictionary<AbilityType, ElixirAbilityData> elixirAdvancedAbilityData = [];
    Dictionary<ElixirType, List<ElixirInfoData>> elixirInfoData = [];
    Dictionary<CreatureType, Dictionary<int, List<SkillData>>> skillData = [];
    Dictionary<int, Dictionary<int, SkillTranscendenceData>> skillTranscendenceData = [];
    Dictionary<int, AdBuffData> adBuffData = [];
    Dictionary<int, PremiumBuffData> premiumBuffData = [];
    Dictionary<string, List<HelpData>> helpData = [];
    Dictionary<int, BonusGameRewardData> bonusGameRewardData = [];
    Dictionary<RaidType, Dictionary<int, RaidRankingRewardData>> raidRankingRewardData = [];
    Dictionary<double, RaidChallengeRewardData> raidChallengeRewardData = [];
    Dictionary<int, GuildEmblemData> guildEmblemData = [];
    Dictionary<int, GuildLevelData> guildLevelData = [];
    Dictionary<int, DimensionTowerData> dimensionTowerData = [];
    Dictionary<int, GuildBuffData> guildBuffData = [];
    Dictionary<TattooType, Dictionary<int, TattooData>> tattooData = [];
    Dictionary<int, EquipmentEnhancementProbData> equipmentEnhancementProbData = [];
    Dictionary<int, AssistOptionData> assistOptionData = [];
    Dictionary<int, DungeonData> dungeonData = [];
    Dictionary<int, List<DungeonRewadData>> dungeonRewardData = [];
    Dictionary<int, EventDungeonData> eventDungeonData = [];
    Dictionary<int, RaidData> raidData = [];
    Dictionary<PassType, List<PassData>> passData = [];
    Dictionary<int, RingData> ringData = [];
    Dictionary<int, RingCollectionData> ringCollectionData = [];
    Dictionary<int, Dictionary<int, RingCollectionAbilityData>> ringCollectionAbilityData = [];
    Dictionary<int, EquipmentUpgradeAbilityData> equipmentUpgradeAbilityData = [];
    Dictionary<int, List<BaguaData>> baguaData = [];
    Dictionary<int, CreatureData> creatureData = [];
    Dictionary<int, MonsterPartyData> monsterPartyData = [];
    List<LeagueData> leagueData = [];
    Dictionary<int, Dictionary<int, HeroTranscendenceData>> heroTranscendenceData = [];
    Dictionary<int, List<HeroPassiveData>> heroPassiveData = [];
    Dictionary<bool, Dictionary<AbilityType, HeroPassiveAbilityData>> heroPassiveAbilityData = [];
    List<EquipmentCollectionData> equipmentCollectionData = [];
    Dictionary<int, PetData> petData = [];
    Dictionary<int, DefensiveBattleData> defensiveBattleData = [];
    Dictionary<int, MilitaryRankData> militaryRankData = [];
    Dictionary<int, List<DevilAbilityData>> devilAbilityData = [];
    Dictionary<int, List<DevilChallengeRewardData>> devilChallengeRewardData = [];
    Dictionary<int, DimensionSwordAbilityData> dimensionSwordAbilityData = [];
    Dictionary<DimensionSwordType, Dictionary<int, DimensionSwordInfoData>> dimensionSwordInfoData = [];
    List<SkillIntegrationLevelData> skillIntegrationLevelData = [];
    List<VipData> vipData = [];
    Dictionary<SystemMsgType, List<SystemChatData>> systemChatData = [];
    Dictionary<int, FollowerQuestData> followerQuestData = [];
    Dictionary<int, EquipmentCollectionUpgradeAbilityData> equipmentCollectionUpgradeAbilityData = [];
    List<MonsterRaceData> monsterRaceData = [];
    Dictionary<CostumeType, Dictionary<int, CostumeData>> costumeData = [];
    Dictionary<LevelRange, LevelExpCalculationData> levelExpCalculationData = [];
    List<DummyNameData> dummyNameData = [];
    List<DummyInfoData> dummyInfoData = [];
    Dictionary<string, NationFlagData> nationFlagData = [];
    AppearanceData appearanceData = new();
    readonly Dictionary<StatType, List<double>> levelStatValueList = [];
    readonly Dictionary<AchievementType, int> achievementTypeCountList = [];
    Dictionary<string, DummyNameData> dummyNameDict = [];
    readonly List<EquipmentData> weaponList = [];
    readonly List<EquipmentData> secondaryList = [];
    readonly List<EquipmentData> armorList = [];
    int maxStageNo;
    double totalExp;

    /// <summary>Main weapons of every kind of creature, in file order.</summary>
    public IReadOnlyList<EquipmentData> WeaponList => weaponList;
    public IReadOnlyList<EquipmentData> SecondaryList => secondaryList;
    public IReadOnlyList<EquipmentData> ArmorList => armorList;

    /// <summary>The last stage of the league ladder.</summary>
    public int MaxStageNo => maxStageNo - 1;

    /// <summary>Has to be called before the first table is read.</summary>
    public void Init() => Release();

    /// <summary>Takes over all tables of another instance, which must not be used afterwards.</summary>
    public void Take(CommonData other)
    {
        foreach (var field in Fields)
            field.SetValue(this, field.GetValue(other));
    }

    /// <summary>Clears all tables.</summary>
    public void Release()
    {
        foreach (var field in Fields)
        {
            switch (field.GetValue(this))
            {
                case IDictionary map: map.Clear(); break;
                case IList list: list.Clear(); break;
            }
        }
    }
}
