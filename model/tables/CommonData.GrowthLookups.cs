namespace GameStruct;

/// <summary>Finds the rows for the growth of heroes. Each lookup has its own result for a missing row, as in the other lookups.</summary>
public sealed partial class CommonData
{
    public List<EquipmentData>? GetEquipmentData(EquipmentType type, CreatureType creature) =>
        Find(Find(equipmentData, type), creature);
    public EquipmentData? GetEquipmentData(EquipmentType type, CreatureType creature, int id) =>
        GetEquipmentData(type, creature)?.Find(row => row.Id == id);
    public List<EquipmentCollectionData> GetEquipmentCollections() => equipmentCollectionData;
    public EquipmentCollectionData? GetEquipmentCollectionData(int id) =>
        equipmentCollectionData.Find(row => row.Id == id);
    public EquipmentEnhancementProbData GetEquipmentEnhancementProbData(int step) => equipmentEnhancementProbData[step];
    public EquipmentUpgradeAbilityData? GetEquipmentUpgradeAbility(int upgradeId) =>
        Find(equipmentUpgradeAbilityData, upgradeId);
    public EquipmentCollectionUpgradeAbilityData? GetEquipmentCollectionUpgradeAbility(int id) =>
        Find(equipmentCollectionUpgradeAbilityData, id);

    public TrainingInfoData GetTrainingInfoData(int id) => trainingInfoData[id];
    public int GetTrainingInfoDataCount() => trainingInfoData.Count;
    public Dictionary<int, TrainingInfoData> GetTrainingInfoDatas() => trainingInfoData;
    public TrainingTimeData GetTrainingTimeData(int level) => trainingTimeData[level];
    public double GetTrainingAbilityData(AbilityType type, int level) =>
        trainingAbilityData[type].LevelValues[level - 1];

    public Dictionary<int, List<SkillData>>? GetSkillDatas(CreatureType type) => Find(skillData, type);
    public SkillData? GetSkillData(CreatureType type, int groupId) => At(Find(Find(skillData, type), groupId), 0);
    public SkillTranscendenceData? GetSkillTranscendenceData(int skillId, int level) =>
        Find(Find(skillTranscendenceData, skillId), level);
    public SkillIntegrationLevelData? GetSkillIntegrationLevelDataById(int id) =>
        skillIntegrationLevelData.Find(row => row.Id == id);
    public int GetMaxSkillIntegrationLevel() => skillIntegrationLevelData.Count;
    public HeroTranscendenceData? GetHeroTranscendenceData(int heroId, int level) =>
        Find(Find(heroTranscendenceData, heroId), level);
    public HeroPassiveData? GetHeroPassiveData(int heroId, int passive) =>
        At(Find(heroPassiveData, heroId), passive - 1);
    public HeroPassiveAbilityData? GetHeroPassiveAbilityData(bool wholeClass, AbilityType type) =>
        Find(Find(heroPassiveAbilityData, wholeClass), type);

    public Dictionary<AbilityType, MedalAbilityData> GetMedalAbilityDatas() => medalAbilityData;
    public MedalAbilityData GetMedalAbilityData(AbilityType type) => medalAbilityData[type];
    public Dictionary<AbilityType, MedalAbilityData> GetMedalAdvancedAbilityDatas() => medalAdvancedAbilityData;
    public MedalAbilityData GetMedalAdvancedAbilityData(AbilityType type) => medalAdvancedAbilityData[type];
    public List<MedalInfoData> GetMedalInfoDatas(MedalType type) => [.. medalInfoData[type].Values];
    public MedalInfoData GetMedalInfoData(MedalType type, AbilityType ability) => medalInfoData[type][ability];
    public Dictionary<AbilityType, ArtifactAbilityData> GetArtifactAbilityDatas() => artifactAbilityData;
    public ArtifactAbilityData GetArtifactAbilityData(AbilityType type) => artifactAbilityData[type];
    public List<ArtifactInfoData> GetArtifactInfoDatas() => [.. artifactInfoData.Values];
    public ArtifactInfoData GetArtifactInfoData(AbilityType type) => artifactInfoData[type];
    public ArtifactInfoData? GetArtifactInfoData(int dataId) =>
        First(artifactInfoData, dataId, static (row, id) => row.DataId == id);
    public Dictionary<AbilityType, ElixirAbilityData> GetElixirAbilityDatas() => elixirAbilityData;
    public ElixirAbilityData GetElixirAbilityData(AbilityType type) => elixirAbilityData[type];
    public Dictionary<AbilityType, ElixirAbilityData> GetElixirAdvancedAbilityDatas() => elixirAdvancedAbilityData;
    public ElixirAbilityData GetElixirAdvancedAbilityData(AbilityType type) => elixirAdvancedAbilityData[type];
    public List<ElixirInfoData> GetElixirInfoDatas(ElixirType type) => elixirInfoData[type];
    public ElixirInfoData? GetElixirInfoData(ElixirType type, CreatureType creature, AbilityType ability) =>
        Find(elixirInfoData, type)?.Find(row => row.CreatureType == creature && row.AbilityType == ability);

    public int GetAdBuffDataCount() => adBuffData.Count;
    public AdBuffData? GetAdBuffData(AbilityType type) =>
        First(adBuffData, type, static (row, type) => row.AbilityType == type);
    public List<AdBuffData> GetAdBuffDatas() => [.. adBuffData.Values];
    public AdBuffData GetAdBuffData(int id) => adBuffData[id];
    public AdBuffData GetAdBuffDataByIndex(int index) => adBuffData.Values.ElementAt(index);
    public PremiumBuffData? GetPremiumBuffData(int iapDataId) => Find(premiumBuffData, iapDataId);
    public List<PremiumBuffData> GetPremiumBuffDatas() => [.. premiumBuffData.Values];

    public TattooData? GetTattooData(TattooType type, int id) => Find(Find(tattooData, type), id);
    public bool HasTattooDatas(TattooType type) => tattooData.ContainsKey(type);
    public List<TattooData> GetTattooDatas(TattooType type) => [.. tattooData[type].Values];
    public BaguaData? GetBaguaData(int page, int id) => Find(baguaData, page)?.Find(row => row.Id == id);
    public List<BaguaData>? GetBaguaDatas(int page) => Find(baguaData, page);
    public AssistOptionData? GetAssistOptionData(int id) => Find(assistOptionData, id);
    public List<AssistOptionData> GetAssistOptionDatas() => [.. assistOptionData.Values];

    public List<CostumeData>? GetCostumeDatas(CostumeType type) => Copy(Find(costumeData, type));
    public CostumeData? GetCostumeData(CostumeType type, int id) => Find(Find(costumeData, type), id);
    public CostumeData? GetCostumeDataByIndex(CostumeType type, int index) => Find(costumeData, type)?.Values.ElementAtOrDefault(index);
    public CostumeData? GetCostumeData(int id) =>
        GetCostumeData(CostumeType.COSTUME, id) ?? GetCostumeData(CostumeType.WEAPON, id);
    public List<PetData> GetPetDatas() => [.. petData.Values];
    public PetData GetPetData(int id) => petData[id];
    public Dictionary<int, RingData> GetRingDatas() => ringData;
    public RingData GetRingData(int id) => ringData[id];
    public Dictionary<int, RingCollectionData> GetRingCollections() => ringCollectionData;
    public RingCollectionData? GetRingCollectionData(int id) => Find(ringCollectionData, id);
    public RingCollectionAbilityData? GetRingCollectionAbilityData(int collectionId, int level) =>
        Find(Find(ringCollectionAbilityData, collectionId), level);
    public DimensionSwordAbilityData? GetDimensionSwordAbilityData(int id) => Find(dimensionSwordAbilityData, id);
    public DimensionSwordInfoData? GetDimensionSwordInfoData(DimensionSwordType type, int id) =>
        Find(Find(dimensionSwordInfoData, type), id);
    public List<DimensionSwordInfoData>? GetDimensionSwordInfoDatas(DimensionSwordType type) =>
        Copy(Find(dimensionSwordInfoData, type));
}
