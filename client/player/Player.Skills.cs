namespace Kestrune;

/// <summary>Skills: copies lift the cap of their level, and a deck of five is cast in battle.</summary>
public sealed partial class Player
{
    public const int MaxTranscendence = 10;

    ActionSkillDeckProperty? Deck => propStorage.GetActionSkillDeck(UserProperty.ActionSkillDeckIndex);

    public void UpdateSkillCount(CreatureType type, int dataId, int count)
    {
        if (commonData.GetSkillData(type, dataId) is not { } skill)
            return;

        if (propStorage.GetSkill(type, dataId) is { } row)
            propStorage.UpdateSkillCount(type, dataId, row.Count + count);
        else
            propStorage.AddSkill(new() { UserNo = UserNo, Type = (byte)type, DataId = dataId, Count = count, TranscendenceLevel = 1 });
        if (skill.Grade == ItemGrade.GRADE_24)
            ClientLogging.Instance.Send($"AS, dataId:{dataId}, count:{count}");
    }

    /// <summary>Levels cost nothing, but they end at a cap.</summary>
    public bool EnhanceSkill(CreatureType creatureType, int creatureId, int skillId, int count)
    {
        if (count <= 0)
            return false;

        var row = propStorage.GetSkill(creatureType, skillId);
        var (level, transcendence) = (row?.Level ?? 0, row?.TranscendenceLevel ?? 1);
        var cap = creatureType == CreatureType.KNIGHT
            ? commonData.GetSkillTranscendenceData(skillId, transcendence)?.MaxEnhancementLevel ?? 0
            : commonData.GetHeroTranscendenceData(creatureId, propStorage.GetHero(creatureType, creatureId)?.TranscendenceLevel ?? transcendence)
                ?.MaxActiveSkillLevel ?? 0;
        if (level + count > cap)
            Say("TEXT_SKILL_MAX_LEVEL");
        var reached = Math.Min(level + count, cap);
        if (reached <= level)
            return false;

        if (row == null)
            propStorage.AddSkill(new() { UserNo = UserNo, Type = (byte)creatureType, DataId = skillId, Level = (short)reached, TranscendenceLevel = 1 });
        else
            propStorage.UpdateSkillLevel(creatureType, skillId, (short)reached, row.TranscendenceLevel);
        SkillLevelUpEvent?.Invoke(skillId);
        return true;
    }

    /// <summary>What the next star of a skill takes, while there is one.</summary>
    public SkillTranscendenceData? GetNextTranscendence(int skillId) =>
        commonData.GetSkillData(CreatureType.KNIGHT, skillId) != null &&
        propStorage.GetSkill(CreatureType.KNIGHT, skillId) is { TranscendenceLevel: >= 1 and < MaxTranscendence } skill
            ? commonData.GetSkillTranscendenceData(skillId, skill.TranscendenceLevel + 1) : null;

    public bool CanTranscendSkill(int skillId) =>
        GetNextTranscendence(skillId) is { } next && propStorage.GetSkill(CreatureType.KNIGHT, skillId)!.Count >= next.RequiredSkillCount;

    /// <summary>Spends copies on the next transcendence; the level follows to its cap.</summary>
    public bool TranscendSkill(int skillId)
    {
        const CreatureType Type = CreatureType.KNIGHT;
        if (propStorage.GetSkill(Type, skillId) is not { } skill || GetNextTranscendence(skillId) is not { } next)
            return false;

        if (skill.Count < next.RequiredSkillCount)
        {
            Say("TEXT_NOTIFICATION_NOT_ENOUGH_GROCERY");
            return false;
        }

        propStorage.UpdateSkillCount(Type, skillId, skill.Count - next.RequiredSkillCount);
        propStorage.UpdateSkillLevel(Type, skillId, skill.Level, (byte)next.TranscendenceLevel);
        EnhanceSkill(Type, 0, skillId, next.MaxEnhancementLevel - skill.Level);
        SkillChangedEvent?.Invoke(skillId);
        DoQuests([AchievementDataId.TUTORIAL_SKILL_TRANSCENDENCE, AchievementDataId.PERMANENT_TRANSCENDENCE_SKILL], 1);
        return true;
    }

    /// <summary>The skills of the new deck have to get ready first.</summary>
    public void ChangeSkillDeck(int index)
    {
        propStorage.UpdateActionSkillDeckIndex((byte)index);
        SkillDeckChangedEvent?.Invoke();
    }

    /// <summary>A skill stands in one slot only. 0 empties the slot.</summary>
    public void ChangeSkillSlot(int skillId, int slotIndex)
    {
        if (Deck is not { } deck || slotIndex < 0 || slotIndex >= deck.SkillIdList.Length)
            return;

        UpequipSkill(skillId);
        propStorage.UpdateActionSkillDeckSlot(deck.DeckIndex, slotIndex, (short)skillId);
        SkillSlotChangedEvent?.Invoke(skillId);
        if (skillId > 0)
            DoQuest(AchievementDataId.TUTORIAL_EQUIP_SKILL, 1);
    }

    public void UpequipSkill(int skillId)
    {
        if (Deck is not { } deck)
            return;

        propStorage.UpdateActionSkillDeckSlot(deck.DeckIndex, Array.IndexOf(deck.SkillIdList, (short)skillId), 0);
        SkillSlotChangedEvent?.Invoke(skillId);
    }

    public bool IsEquippedSkill(int skillId) => Deck is { } deck && Array.IndexOf(deck.SkillIdList, (short)skillId) >= 0;

    /// <summary>How far all skills together have transcended.</summary>
    public int GetTotalSkillLevel()
    {
        var sum = 0;
        foreach (var group in commonData.GetSkillDatas(CreatureType.KNIGHT)?.Keys ?? Enumerable.Empty<int>())
            sum += propStorage.GetSkill(CreatureType.KNIGHT, group) is { } skill ? skill.TranscendenceLevel - 1 : 0;
        return sum;
    }

    /// <summary>The share by which all skills recover sooner.</summary>
    public float GetSkillIntegrationLevelAbility() =>
        (float)(commonData.GetSkillIntegrationLevelData(GetTotalSkillLevel())?.CooltimeReduction ?? 0) * 0.01f;
}
