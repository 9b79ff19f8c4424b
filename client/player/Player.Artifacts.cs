namespace Kestrune;

/// <summary>Artifacts and rings: copies come from summons and are spent on levels.</summary>
public sealed partial class Player
{
    /// <summary>Adds one copy.</summary>
    public void UpdateArtifactCount(int dataId)
    {
        if (commonData.GetArtifactInfoData(dataId) is not { } info)
            return;

        if (propStorage.GetArtifact(info.AbilityType) is { } artifact)
            propStorage.UpdateArtifact(info.AbilityType, artifact.Level, artifact.Count + 1);
        else
            propStorage.AddArtifact(new() { UserNo = UserNo, AbilityType = (byte)info.AbilityType, Count = 1 });
    }

    public bool IsAllArtifactMaxLevel() =>
        commonData.GetArtifactInfoDatas().TrueForAll(info => propStorage.GetArtifact(info.AbilityType)?.Level >= info.MaxLevel);

    /// <summary>The chance, in thousandths, that a try raises an artifact of this level.</summary>
    public int GetArtifactChance(int level) => (int)commonData.GetArtifactAbilityData(AbilityType.ARTIFACT_ENHANCEMENT_PROB).LevelValues[level];

    /// <summary>Each try spends a copy and may fail.</summary>
    public void LevelUpArtifact(AbilityType type, int repeatCount)
    {
        if (propStorage.GetArtifact(type) is not { } artifact)
            return;

        var maxLevel = commonData.GetArtifactInfoData(type).MaxLevel;
        var tries = 0;
        for (; tries < repeatCount && artifact.Count > 0 && artifact.Level < maxLevel; tries++)
        {
            var success = GameUtil.Random(0, 1000) < GetArtifactChance(artifact.Level);
            propStorage.UpdateArtifact(type, (short)(artifact.Level + (success ? 1 : 0)), artifact.Count - 1);
            ArtifactLevelUpChangedEvent?.Invoke(success);
            ArtifactChangedEvent?.Invoke();
        }

        if (tries > 0)
            DoQuest(AchievementDataId.PERMANENT_ENHANCE_ARTIFACT, tries);
    }

    /// <summary>Exchanges the copies left over at the last level for diamonds, each at the price of a summon.</summary>
    public bool ExtractionArtifact(AbilityType type)
    {
        if (propStorage.GetArtifact(type) is not { Count: > 0 } artifact)
            return false;

        var info = commonData.GetArtifactInfoData(type);
        if (artifact.Level < info.MaxLevel || commonData.GetShopData(ShopType.SHOP_ARTIFACT_DRAW, 1) is not { } summon)
            return false;

        var copies = artifact.Count;
        var diamonds = (long)copies * GetDrawPrice(summon);
        propStorage.UpdateArtifact(type, artifact.Level, 0);
        GiveReward(ItemType.DIAMOND, 0, diamonds);
        ClientLogging.Instance.Send($"AD, EXAF, val:{diamonds}, cur:{UserProperty.Diamond}, id:{info.DataId}, count:{copies}",
            ClientLoggingType.AD_Extraction_Artifact, copies, diamonds, GetVipPoint());
        ArtifactChangedEvent?.Invoke();
        return true;
    }

    /// <summary>The bonus and the required rings of a collection's next level; null at the last level.</summary>
    public RingCollectionAbilityData? GetNextRingLevel(int dataId) =>
        (propStorage.GetRingCollection(dataId)?.Level ?? 0) is var level && level < commonData.GetRingCollectionData(dataId)?.MaxLevel
            ? commonData.GetRingCollectionAbilityData(dataId, level + 1) : null;

    public int CountMissingRings(RingCollectionAbilityData level) =>
        level.RingIdList.Where(static id => id > 0).Sum(id => Math.Max(0, level.RequiredCount - (propStorage.GetRing(id)?.Count ?? 0)));

    /// <summary>Spends the rings that the collection's next level asks for.</summary>
    public bool LevelUpRing(int dataId)
    {
        if (GetNextRingLevel(dataId) is not { } next || CountMissingRings(next) > 0)
            return false;

        foreach (var id in next.RingIdList)
            propStorage.UpdateRing(id, -next.RequiredCount, replace: false);
        if (propStorage.GetRingCollection(dataId) == null)
            propStorage.AddRingCollection(new() { UserNo = UserNo, DataId = dataId, Level = 1 });
        else
            propStorage.UpdateRingCollection(dataId, (short)next.Level);
        Say("TEXT_RING_COLLECTION_LEVEL_UP");
        RingChangedEvent?.Invoke();
        return true;
    }
}
