using static GameStruct.PropertySyncType;

namespace GameStruct;

/// <summary>Heroes with their stat points, abilities, passives, skills and decks.</summary>
public sealed partial class PropertyStorage
{
    const int Decks = 5;

    public bool AddHero(CreatureType type, HeroProperty prop) =>
        Inner(HeroList, type).TryAdd(prop.DataId, prop) ? setDataChanged(HERO)
        : Refuse($"duplicated hero, userNo:{prop.UserNo}, type:{type}, dataId:{prop.DataId}");

    public HeroProperty? GetHero(CreatureType type, int dataId) => Find(Find(HeroList, type), dataId);

    public HeroProperty? GetEquippedHero(CreatureType type) => First(Find(HeroList, type), row => row.EquipState != 0);

    public void SetHeroExp(CreatureType type, int dataId, double exp) =>
        Change(GetHero(type, dataId), HERO)?.Exp = exp;

    public void AddHeroExp(CreatureType type, int dataId, double exp) =>
        Change(GetHero(type, dataId), HERO)?.Exp += exp;

    public void AddHeroLevel(CreatureType type, int dataId, int level) =>
        Change(GetHero(type, dataId), HERO)?.Level += level;

    public void UpdateHeroCount(CreatureType type, int dataId, int count) =>
        Change(GetHero(type, dataId), HERO)?.Count += count;

    public void UpdateHeroTranscendence(CreatureType type, int dataId, byte level) =>
        Change(GetHero(type, dataId), HERO)?.TranscendenceLevel = level;

    public void UpdateHeroAppearanceHair(CreatureType type, int dataId, int hair) =>
        Change(GetHero(type, dataId), HERO)?.AppearanceHair = (byte)hair;

    public void UpdateHeroAppearanceHead(CreatureType type, int dataId, int head) =>
        Change(GetHero(type, dataId), HERO)?.AppearanceHead = (byte)head;

    public bool AddHeroStatus(HeroStatusProperty prop) =>
        HeroStatusList.TryAdd((CreatureType)prop.DataId, prop) ? setDataChanged(HERO_STATUS)
        : Refuse($"duplicated hero status, userNo:{prop.UserNo}, dataId:{prop.DataId}");

    public HeroStatusProperty? GetHeroStatus(CreatureType type) => Find(HeroStatusList, type);

    public void UpdateSP(CreatureType type, int statPoint) =>
        Change(GetHeroStatus(type), HERO_STATUS)?.StatPoint += statPoint;

    public void UpgradeStat(CreatureType type, short str, short hp, short cri, short luck)
    {
        if (Change(GetHeroStatus(type), HERO_STATUS) is not { } status)
            return;
        status.StatusStr += str;
        status.StatusHp += hp;
        status.StatusCri += cri;
        status.StatusLuck += luck;
    }

    public void UpgradeStat2(CreatureType type, short str, short hp, short cri, short luck)
    {
        if (Change(GetHeroStatus(type), HERO_STATUS) is not { } status)
            return;
        status.StatusStr2 += str;
        status.StatusHp2 += hp;
        status.StatusCri2 += cri;
        status.StatusLuck2 += luck;
    }

    public void UpgradeStat3(CreatureType type, short str, short hp, short cri, short luck)
    {
        if (Change(GetHeroStatus(type), HERO_STATUS) is not { } status)
            return;
        status.StatusStr3 += str;
        status.StatusHp3 += hp;
        status.StatusCri3 += cri;
        status.StatusLuck3 += luck;
    }

    /// <summary>Sets the stats in the block of the hero's level to 0. The caller refunds the stat points.</summary>
    public void ResetHeroStat(CreatureType type)
    {
        if (GetHero(type, 1) is not { } hero || Change(GetHeroStatus(type), HERO_STATUS) is not { } status)
            return;
        if (hero.Level < 10000)
            status.StatusStr = status.StatusHp = status.StatusLuck = status.StatusCri = 0;
        else if (hero.Level < 20000)
            status.StatusStr2 = status.StatusHp2 = status.StatusLuck2 = status.StatusCri2 = 0;
        else
            status.StatusStr3 = status.StatusHp3 = status.StatusLuck3 = status.StatusCri3 = 0;
    }

    /// <summary>Only the player's own hero, with the id 1, has abilities.</summary>
    public bool AddHeroAbility(HeroAbilityProperty prop)
    {
        if (prop.DataId != 1)
            return false;
        return Inner(HeroAbilityList, prop.DataId).TryAdd(prop.AbilityType, prop) ? setDataChanged(HERO_ABILITY)
            : Refuse($"already exists, userNo:{prop.UserNo}, type:{prop.AbilityType}");
    }

    public HeroAbilityProperty? GetHeroAbility(byte dataId, byte abilityType) =>
        Find(Find(HeroAbilityList, dataId), abilityType);

    public void UpdateHeroAbility(byte dataId, byte abilityType, int abilityValue) =>
        Change(GetHeroAbility(dataId, abilityType), HERO_ABILITY)?.AbilityValue = abilityValue;

    public bool AddHeroPassive(HeroPassiveProperty prop) =>
        Inner(HeroPassiveList, prop.HeroId).TryAdd(prop.PassiveId, prop) ? setDataChanged(HERO_PASSIVE)
        : Refuse($"already exists, userNo:{prop.UserNo}, heroId:{prop.HeroId}, passiveId:{prop.PassiveId}");

    public HeroPassiveProperty? GetHeroPassive(int heroId, int passiveId) =>
        Find(Find(HeroPassiveList, heroId), passiveId);

    public void UpdateHeroPassive(int heroId, int passiveId, short level) =>
        Change(GetHeroPassive(heroId, passiveId), HERO_PASSIVE)?.Level = level;

    public bool AddSkill(SkillProperty prop) =>
        Inner(SkillList, (CreatureType)prop.Type).TryAdd(prop.DataId, prop) ? setDataChanged(SKILL)
        : Refuse($"already exists, userNo:{prop.UserNo}, type:{prop.Type}, dataId:{prop.DataId}");

    public SkillProperty? GetSkill(CreatureType type, int dataId) => Find(Find(SkillList, type), dataId);

    /// <summary>Sets the count instead of adding to it.</summary>
    public void UpdateSkillCount(CreatureType type, int dataId, int count) =>
        Change(GetSkill(type, dataId), SKILL)?.Count = count;

    public void UpdateSkillLevel(CreatureType type, int dataId, short level, byte transcendenceLevel)
    {
        if (Change(GetSkill(type, dataId), SKILL) is { } skill)
            (skill.Level, skill.TranscendenceLevel) = (level, transcendenceLevel);
    }

    /// <summary>For generated opponents. Does not mark the section as changed.</summary>
    public void ClearSkill() => SkillList.Clear();

    public bool AddActionSkillDeck(ActionSkillDeckProperty prop)
    {
        if (prop.DeckIndex >= Decks)
            return false;
        return ActionSkillDeckList.TryAdd(prop.DeckIndex, prop) ? setDataChanged(ACTION_SKILL_DECK)
            : Refuse($"already exists, userNo:{prop.UserNo}, deckIndex:{prop.DeckIndex}");
    }

    public ActionSkillDeckProperty? GetActionSkillDeck(int deckIndex) => Find(ActionSkillDeckList, deckIndex);

    public void UpdateActionSkillDeckSlot(int deckIndex, int slotIndex, short skillId)
    {
        if (GetActionSkillDeck(deckIndex) is not { } deck || slotIndex < 0 || slotIndex >= deck.SkillIdList.Length)
            return;
        deck.SkillIdList[slotIndex] = skillId;
        setDataChanged(ACTION_SKILL_DECK);
    }
}
