namespace Kestrune;

/// <summary>Copies of heroes, which merge into the next one, their passive skills, and the looks of the main hero.</summary>
public sealed partial class Player
{
    /// <summary>The lowest transcendence at which copies of a hero can be merged.</summary>
    public const int TranscendenceToMerge = 7;

    /// <summary>The transcendence at which all passive skills are open.</summary>
    const byte AllPassivesOpen = 7;

    /// <summary>Opens all passive skills for older accounts; new accounts start with them open.</summary>
    public void OpenPassiveSkills()
    {
        if (GetMainHero() is { TranscendenceLevel: < AllPassivesOpen } hero)
            propStorage.UpdateHeroTranscendence(CreatureType.KNIGHT, hero.DataId, AllPassivesOpen);
    }

    public void UpdateHeroCount(int dataId, int count)
    {
        if (!commonData.HasCreature(dataId))
            return;

        var creature = commonData.GetCreature(dataId);
        var hero = propStorage.GetHero(creature.Type, dataId);
        if (hero == null && count < 0)
            return;

        if (hero == null)
        {
            propStorage.AddHero(creature.Type,
                new() { UserNo = UserNo, Type = (byte)creature.Type, DataId = dataId, Level = 1, Count = count, TranscendenceLevel = 1 });
        }
        else
        {
            propStorage.UpdateHeroCount(creature.Type, dataId, count);
        }

        if (creature.Grade >= ItemGrade.GRADE_20)
            ClientLogging.Instance.Send($"AH, dataId:{dataId}, count:{count}");
        if (count > 0 && autoHeroSynthesis)
            SyntheticHero(dataId, notify: false);
    }

    public bool CanMergeHero(int creatureId) =>
        commonData.HasCreature(creatureId) && commonData.HasCreature(creatureId + 1) &&
        commonData.GetCreature(creatureId) is { Grade: <= ItemGrade.GRADE_23 } creature &&
        propStorage.GetHero(creature.Type, creatureId) is { TranscendenceLevel: >= TranscendenceToMerge } hero &&
        Rule("HERO_SYNTHESIS_AVAILABLE_COUNT") is > 0 and var needed && hero.Count >= needed;

    /// <summary>Merges as many copies as possible into the next hero.</summary>
    public bool SyntheticHero(int creatureId, bool notify)
    {
        if (!CanMergeHero(creatureId))
            return false;

        var (creature, needed) = (commonData.GetCreature(creatureId), Rule("HERO_SYNTHESIS_AVAILABLE_COUNT"));
        var merged = propStorage.GetHero(creature.Type, creatureId)!.Count / needed;
        UpdateHeroCount(creatureId, -merged * needed);
        UpdateHeroCount(creatureId + 1, merged);
        if (notify)
        {
            var texts = DataText.Instance;
            Popup.Notification(
                texts.GetTextValue("TEXT_NOTIFICATION_ACQUIRE_HERO", texts.GetText(commonData.GetCreature(creatureId + 1).NameAlias), merged), 1);
        }

        HeroChangedEvent?.Invoke(creature.Type);
        return true;
    }

    /// <summary>The price of the next level in soul stones.</summary>
    public static double GetHeroPassivePrice(HeroPassiveData passive, int level) => passive.BaseCost + (double)level * passive.LevelUpCost;

    /// <param name="skillId">Which of the hero's passive skills, counted from 1.</param>
    public bool LevelUpHeroPassiveSkill(int creatureId, int skillId, int count)
    {
        if (count <= 0 || !commonData.HasCreature(creatureId) ||
            propStorage.GetHero(commonData.GetCreature(creatureId).Type, creatureId) is not { } hero ||
            commonData.GetHeroTranscendenceData(creatureId, hero.TranscendenceLevel) == null ||
            commonData.GetHeroPassiveData(creatureId, skillId) is not { } passive || commonData.GetGroceryData("ITEM_SOUL_STONE") is not { } stone)
            return false;

        var row = propStorage.GetHeroPassive(creatureId, passive.PassiveId);
        var level = row?.Level ?? 0;
        var cap = commonData.GetCurrentMaxPassiveSkill(creatureId, hero.Level);
        var bought = BuyLevels(level, cap, count, ItemType.GROCERY, stone.Id, level => GetHeroPassivePrice(passive, level));
        if (bought < count && level + bought >= cap)
            Say("TEXT_SKILL_MAX_LEVEL");
        if (bought == 0)
            return false;

        if (row == null)
            propStorage.AddHeroPassive(new() { UserNo = UserNo, HeroId = creatureId, PassiveId = passive.PassiveId, Level = (short)bought });
        else
            propStorage.UpdateHeroPassive(creatureId, passive.PassiveId, (short)(level + bought));
        HeroSkillLevelUpEvent?.Invoke();
        return true;
    }

    public void UpdateAppearanceHair(short hair)
    {
        propStorage.UpdateHeroAppearanceHair(CreatureType.KNIGHT, 1, hair);
        EquipmentEquipChangedEvent?.Invoke();
    }

    public void UpdateAppearanceHead(short head)
    {
        propStorage.UpdateHeroAppearanceHead(CreatureType.KNIGHT, 1, head);
        EquipmentEquipChangedEvent?.Invoke();
    }
}
