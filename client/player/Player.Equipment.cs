using static GameStruct.AchievementDataId;

namespace Kestrune;

/// <summary>Equipment: copies are spent on enhancement steps, merged into the next grade, and complete collections.</summary>
public sealed partial class Player
{
    /// <summary>The highest enhancement step.</summary>
    public const int LastStep = 100;

    /// <summary>The highest grade whose copies can be merged.</summary>
    public const ItemGrade LastGradeToMerge = ItemGrade.GRADE_19;

    public static int GetEquipmentIdForHeroType(CreatureType creatureType, int grade, EquipmentType type, bool oneHand) =>
        (int)type * 1000 + grade + 1 + (oneHand || type != EquipmentType.MAIN_WEAPON ? 0 : 100);

    public void UpdateEquipmentCount(EquipmentType type, CreatureType creatureType, int dataId, int count, bool eventTrigger)
    {
        var owned = propStorage.GetEquipment(type, creatureType, dataId) != null;
        var changed = owned ? propStorage.UpdateEquipmentCount(type, creatureType, dataId, count)
            : count >= 0 && propStorage.AddEquipment(
                new() { UserNo = UserNo, Type = type, CreatureType = creatureType, DataId = dataId, Count = count });
        if (!changed)
            return;

        if (eventTrigger && owned)
            EquipmentCountChangedEvent?.Invoke(type);
        else if (eventTrigger)
            EquipmentChangedEvent?.Invoke(type);
        if (!owned)
            checkEquipmentCollectionAchievement();
        if (dataId % 100 >= 20)
            ClientLogging.Instance.Send($"AE, type:{type}, dataId:{dataId}, count:{count}");
        MergeIfFinished(type, creatureType, dataId);
    }

    /// <summary>Spends one copy on the next step, which may fail.</summary>
    /// <param name="lastTry">Whether this is the last try of a series; screens are redrawn only then.</param>
    public bool UpdateEquipmentntStep(EquipmentType type, CreatureType creatureType, int dataId, bool lastTry)
    {
        if (propStorage.GetEquipment(type, creatureType, dataId) is not { EnhancementStep: < LastStep } row)
            return false;

        if (row.Count <= 0)
        {
            Say("TEXT_NOTIFICATION_NOT_ENOUGH_GROCERY");
            return false;
        }

        var success = TryStep(row.EnhancementStep);
        UpdateEquipmentCount(type, creatureType, dataId, -1, eventTrigger: true);
        if (success)
            propStorage.UpdateEquipmentStep(type, creatureType, dataId, 1);
        else
            Popup.Notification(DataText.Instance.GetText("TEXT_ENHANCEMENT_FAILURE"), 0.3f);
        if (lastTry || (success && row.EnhancementStep == LastStep))
            EquipmentChangedEvent?.Invoke(type);
        if (!success)
            return false;

        EquipmentEnhancementChangedEvent?.Invoke();
        MergeIfFinished(type, creatureType, dataId);
        CountEnhancements(type, 1);
        return true;
    }

    /// <summary>Spends copies on enhancement steps until no copy is left or the last step is reached.</summary>
    public void enhancementEquipment(EquipmentType type, CreatureType creatureType, int dataId)
    {
        if (commonData.GetEquipmentData(type, creatureType, dataId) == null ||
            propStorage.GetEquipment(type, creatureType, dataId) is not { EnhancementStep: < LastStep, Count: > 0 } row)
            return;

        var (spent, gained) = (0, 0);
        while (spent < row.Count && row.EnhancementStep + gained < LastStep)
        {
            spent++;
            if (TryStep(row.EnhancementStep + gained))
                gained++;
        }

        if (gained > 0)
        {
            propStorage.UpdateEquipmentStep(type, creatureType, dataId, gained);
            CountEnhancements(type, gained);
        }

        UpdateEquipmentCount(type, creatureType, dataId, -spent, eventTrigger: true);
    }

    public void SyntheticEquipment(EquipmentType type, CreatureType creatureType, int grade, bool oneHand)
    {
        var id = GetEquipmentIdForHeroType(creatureType, grade, type, oneHand);
        var needed = Rule("EQUIPMENT_SYNTHESIS_AVAILABLE_COUNT");
        if (grade > (int)LastGradeToMerge || needed <= 0 || commonData.GetEquipmentData(type, creatureType, id + 1) == null ||
            propStorage.GetEquipment(type, creatureType, id) is not { } row || row.Count < needed)
            return;

        var merged = row.Count / needed;
        UpdateEquipmentCount(type, creatureType, id, -merged * needed, eventTrigger: true);
        UpdateEquipmentCount(type, creatureType, id + 1, merged, eventTrigger: true);
        if (autoEnhancement)
            enhancementEquipment(type, creatureType, id + 1);
    }

    /// <summary>Puts a piece on. A two-handed weapon excludes shield and dagger, and these exclude each other.</summary>
    public void ChangeEquipment(EquipmentType type, CreatureType creatureType, int grade, bool oneHand)
    {
        var id = GetEquipmentIdForHeroType(creatureType, grade, type, oneHand);
        if (propStorage.GetEquipment(type, creatureType, id) == null)
            return;

        if (type is EquipmentType.SHIELD or EquipmentType.SECONDARY_WEAPON)
        {
            if (propStorage.GetEquipped(EquipmentType.MAIN_WEAPON, creatureType) is { } weapon &&
                commonData.GetEquipmentData(EquipmentType.MAIN_WEAPON, creatureType, weapon.DataId) is { OneHand: false })
            {
                Say("TEXT_SECONDARY_EQUIPMENT_CANNOT_BE_USED");
                return;
            }

            TakeOff(type == EquipmentType.SHIELD ? EquipmentType.SECONDARY_WEAPON : EquipmentType.SHIELD, creatureType);
        }

        propStorage.ChangeEquipped(type, creatureType, id);
        if (type == EquipmentType.MAIN_WEAPON && !oneHand)
        {
            if (TakeOff(EquipmentType.SECONDARY_WEAPON, creatureType))
                Say("TEXT_DAGGER_HAS_BEEN_UNEQUIPPED");
            if (TakeOff(EquipmentType.SHIELD, creatureType))
                Say("TEXT_SHILED_HAS_BEEN_UNEQUIPPED");
        }

        EquipmentChangedEvent?.Invoke(type);
        EquipmentEquipChangedEvent?.Invoke();
        if (type != EquipmentType.SECONDARY_WEAPON)
        {
            DoQuest(type switch
            {
                EquipmentType.MAIN_WEAPON => TUTORIAL_EQUIP_WEAPON,
                EquipmentType.SHIELD => TUTORIAL_EQUIP_HELMET,
                _ => TUTORIAL_EQUIP_ARMOR,
            }, 1);
        }
    }

    /// <summary>Turns copies of grades that can't be merged into blood stones; higher grades give more.</summary>
    public void ExtractEquipment(EquipmentType type, CreatureType creatureType, int grade, bool oneHand = true)
    {
        var id = GetEquipmentIdForHeroType(creatureType, grade, type, oneHand);
        var needed = Rule("EQUIPMENT_EXTRACTION_AVAILABLE_COUNT");
        if (grade <= (int)LastGradeToMerge || needed <= 0 || commonData.GetGroceryData("ITEM_BLOOD_SOTNE") is not { } stone ||
            propStorage.GetEquipment(type, creatureType, id) is not { } row || row.Count < needed)
            return;

        var sets = row.Count / needed;
        var stones = sets * (grade - (int)LastGradeToMerge) * Rule("EQUIPMENT_EXTRACTION_ITEM_COUNT_OBTAINED");
        if (stones <= 0)
            return;

        UpdateEquipmentCount(type, creatureType, id, -sets * needed, eventTrigger: true);
        UpdateItem(ItemType.GROCERY, stone.Id, stones, 0);
        ShowItemAcquisitionNotification(ItemType.GROCERY, stone.Id, stones, Popup.UsualSeconds);
    }

    public void ProcessAutoEnhancement()
    {
        for (var type = EquipmentType.MAIN_WEAPON; type <= EquipmentType.ARMOR; type++)
        {
            foreach (var piece in commonData.GetEquipmentData(type, CreatureType.KNIGHT) ?? [])
                enhancementEquipment(type, CreatureType.KNIGHT, piece.Id);
            EquipmentChangedEvent?.Invoke(type);
        }
    }

    public void ProcessAutoEquipmentSynthesis()
    {
        for (var type = EquipmentType.MAIN_WEAPON; type <= EquipmentType.ARMOR; type++)
        {
            foreach (var piece in commonData.GetEquipmentData(type, CreatureType.KNIGHT) ?? [])
            {
                if (propStorage.GetEquipment(type, CreatureType.KNIGHT, piece.Id) is { EnhancementStep: >= LastStep })
                    SyntheticEquipment(type, CreatureType.KNIGHT, (int)piece.Grade, piece.OneHand);
            }
        }
    }

    /// <summary>Merges the copies of a fully enhanced piece if automatic merging is switched on.</summary>
    void MergeIfFinished(EquipmentType type, CreatureType creatureType, int dataId)
    {
        if (autoEquipmentSynthesis && propStorage.GetEquipment(type, creatureType, dataId) is { EnhancementStep: >= LastStep } &&
            commonData.GetEquipmentData(type, creatureType, dataId) is { } piece)
            SyntheticEquipment(type, creatureType, (int)piece.Grade, piece.OneHand);
    }

    bool TryStep(int step) => GameUtil.Random(0, 1000) < commonData.GetEquipmentEnhancementProbData(step + 1).Prob;

    bool TakeOff(EquipmentType type, CreatureType creatureType)
    {
        if (propStorage.GetEquipped(type, creatureType) is not { } worn)
            return false;

        propStorage.UnequipEquipment(type, creatureType, worn.DataId);
        return true;
    }

    void CountEnhancements(EquipmentType type, int count)
    {
        DoQuest(PERMANENT_ENHANCE_EQUIPMENT, count);
        if (EventShopIsOpen)
            DoQuests([EVENT_ENHANCE_EQUIPMENT_1, EVENT_ENHANCE_EQUIPMENT_2, EVENT_ENHANCE_EQUIPMENT_3], count);
        DoQuests(type switch
        {
            EquipmentType.MAIN_WEAPON => [REPEAT_ENHANCE_WEAPON, TUTORIAL_WEAPON_ENHANCEMENT],
            EquipmentType.ARMOR => [REPEAT_ENHANCE_ARMOR, TUTORIAL_ARMOR_ENHANCEMENT],
            EquipmentType.SHIELD => [REPEAT_ENHANCE_HELEMT, TUTORIAL_HELMET_ENHANCEMENT],
            _ => [],
        }, count);
    }
}
