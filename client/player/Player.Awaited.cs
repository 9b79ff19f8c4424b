namespace Kestrune;

/// <summary>The rules that others build on, in their final form; their bodies move in from here one family at a time.</summary>
public sealed partial class Player
{
    public void HeroLevelUp(CreatureType type, int dataId) { }
    public void CheckStatValue() { }
    public void Adjust10000LvStat() { }
    public void Adjust20000LvStat() { }
    public void Adjust30000LvStat() { }
    public void AdjustMaxHeroAbility() { }
    public void CompleteTraining(int dataId, long diaCost, double leftTimeSec) { }
    public void UpdateHeroCount(int dataId, int count) { }
    public void UpdateEquipmentCount(EquipmentType type, CreatureType creatureType, int dataId, int count, bool eventTrigger) { }
    public void enhancementEquipment(EquipmentType type, CreatureType creatureType, int dataId) { }
    public void checkEquipmentCollectionAchievement() { }
    public void ProcessAutoEnhancement() { }
    public void UpdateSkillCount(CreatureType type, int dataId, int count) { }
    public void UpdateArtifactCount(int dataId) { }
    public bool IsAllArtifactMaxLevel() => false;
    public int GetAvailableAssistOptionSlotCount() => 0;
    public void CheckLeagueWinAchievement() { }
    public void GetDuelRankingReward(RewardData rewardData) { }
    public void GetRaidRankingReward(RaidType raidType, RewardData reward) { }
    public void checkFollowerQuestRefreshTime() { }
}
