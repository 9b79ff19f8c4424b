namespace Kestrune;

/// <summary>Skills: copies raise a skill's maximum level, and a deck of five skills is used in battle.</summary>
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

    /// <summary>Raises a skill's level, up to its current maximum. Levels are free.</summary>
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
        if (count > cap - level)
            Say("TEXT_SKILL_MAX_LEVEL");
        var reached = (short)(level + Math.Min(count, cap - level));
        if (reached <= level)
            return false;

        if (row == null)
            propStorage.AddSkill(new() { UserNo = UserNo, Type = (byte)creatureType, DataId = skillId, Level = reached, TranscendenceLevel = 1 });
        else
            propStorage.UpdateSkillLevel(creatureType, skillId, reached, row.TranscendenceLevel);
        SkillLevelUpEvent?.Invoke(skillId);
        return true;
    }

    /// <summary>The requirements of a skill's next transcendence; null if there is none.</summary>
    public SkillTranscendenceData? GetNextTranscendence(int skillId) =>
        commonData.GetSkillData(CreatureType.KNIGHT, skillId) != null &&
        propStorage.GetSkill(CreatureType.KNIGHT, skillId) is { TranscendenceLevel: >= 1 and < MaxTranscendence } skill
            ? commonData.GetSkillTranscendenceData(skillId, skill.TranscendenceLevel + 1) : null;

    public bool CanTranscendSkill(int skillId) =>
        GetNextTranscendence(skillId) is { } next && propStorage.GetSkill(CreatureType.KNIGHT, skillId)!.Count >= next.RequiredSkillCount;

    /// <summary>Spends copies on the next transcendence, and raises the skill to its new maximum level.</summary>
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

    /// <summary>Switches to another deck. All skills start their cooldown anew.</summary>
    public void ChangeSkillDeck(int index)
    {
        propStorage.UpdateActionSkillDeckIndex((byte)index);
        SkillDeckChangedEvent?.Invoke();
    }

    /// <summary>Puts a skill into a slot and removes it from any other; 0 empties the slot.</summary>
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

    /// <summary>The number of transcendences of all skills together.</summary>
    public int GetTotalSkillLevel()
    {
        var sum = 0;
        foreach (var group in commonData.GetSkillDatas(CreatureType.KNIGHT)?.Keys ?? Enumerable.Empty<int>())
            sum += propStorage.GetSkill(CreatureType.KNIGHT, group) is { } skill ? skill.TranscendenceLevel - 1 : 0;
        return sum;
    }

    /// <summary>The cooldown reduction of all skills, as a share of 1.</summary>
    public float GetSkillIntegrationLevelAbility() =>
        (float)(commonData.GetSkillIntegrationLevelData(GetTotalSkillLevel())?.CooltimeReduction ?? 0) * 0.01f;
}
