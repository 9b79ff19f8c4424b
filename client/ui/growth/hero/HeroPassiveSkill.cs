using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The passive skills of a hero, raised with soul stones.</summary>
public sealed class HeroPassiveSkill : StatePanel
{
    const int Passives = 7;

    RowList list = null!;
    int _creatureId = 1;

    protected override PropertySyncType[] Reads => [HERO, HERO_PASSIVE, ITEM];

    public void UpdateList(int creatureId)
    {
        if (_creatureId == creatureId)
            return;

        stopEffect();
        _creatureId = creatureId;
        Redraw();
    }

    protected override void Hidden() => stopEffect();

    protected override void updateItemList() => list.Show<HeroPassiveRow, HeroPassiveData>(
        [.. Enumerable.Range(1, Passives).Select(passive => Tables.GetHeroPassiveData(_creatureId, passive)).OfType<HeroPassiveData>()
            .Where(static passive => Tables.GetHeroPassiveAbilityData(passive.WholeClass, passive.AbilityType) != null)],
        static (row, passive) => row.Show(passive));

    // The rows are used again for the next hero, before the effect of a level-up has ended.
    void stopEffect()
    {
        var effects = new List<ObjectPoolTag>();
        Node.GetAllBelow(effects, alsoHidden: true);
        effects.ForEach(static effect => ObjectPool.Instance?.ReleaseObject(effect.Node));
    }
}

/// <summary>A passive skill. The hero's stars unlock it, and the hero's level limits its level.</summary>
public sealed class HeroPassiveRow : Component
{
    static readonly Color OfAccount = Color.Parse("#F1D13A"), OfHero = Color.Parse("#14DAFD");

    Text level = null!;
    Text equipEffect = null!;
    Text abilityName = null!;
    Text abilityValue = null!;
    Image icon = null!;
    Node highlight = null!;
    PriceButton levelUpBtn = null!;
    OpenCondition mask = null!;
    HeroPassiveData? data;

    static CommonData Tables => DataGame.Instance.CommonData;
    static PropertyStorage State => Player.Instance.Storage;

    public void Show(HeroPassiveData passive)
    {
        data = passive;
        var (hero, texts) = (State.GetHero(passive.CreatureType, passive.CreatureId), DataText.Instance);
        var grown = State.GetHeroPassive(passive.CreatureId, passive.PassiveId)?.Level ?? 0;
        var (heroLevel, cap) = (hero?.Level ?? 0, Tables.GetCurrentMaxPassiveSkill(passive.CreatureId, hero?.Level ?? 0));
        level.Value = $"Lv.{grown}/{cap}";
        icon.Sprite = AbilityLine.Sign(passive.AbilityType);
        ShowKind(passive);
        abilityValue.Value = Gain(passive, grown);
        double? price = grown < passive.MaxLevel ? Player.GetHeroPassivePrice(passive, grown) : null;
        levelUpBtn.ShowNext(ItemType.GROCERY, Tables.GetGroceryData("ITEM_SOUL_STONE")!.Id, price);
        // The skills of a hero that the player doesn't own can't be raised.
        levelUpBtn.Button.Interactable &= hero != null && grown < cap;

        var isOpen = (hero?.TranscendenceLevel ?? 1) >= passive.PassiveId;
        mask.Get<Image>()!.Alpha = isOpen ? 0.6f : 1;
        mask.Show(!isOpen ? texts.GetTextValue("TEXT_HERO_PASSIVE_OPEN_CONDITION", passive.PassiveId)
            : grown >= cap && grown < passive.MaxLevel
            ? texts.GetTextValue("TEXT_HERO_PASSIVE_SKILL_MAX_LEVEL_CONDITION",
                Tables.GetNextHeroLevelToExpandPassiveSkillMaxLevel(passive.CreatureId, heroLevel))
            : null);
    }

    protected override void Built() => levelUpBtn.Get<UIButton>()!.SetAction(levelUp);

    void levelUp(int count)
    {
        if (Player.Instance.LevelUpHeroPassiveSkill(data!.CreatureId, data.PassiveId, count))
            DataGame.CreateEffectFromObjectPool(levelUpBtn.Node, "UIEffect/MagicEnchantBlue", 1.5f, default, 1.5f);
    }

    /// <summary>Shows whether the skill takes effect as soon as the hero is owned, or only while the hero fights.</summary>
    void ShowKind(HeroPassiveData passive)
    {
        var (texts, ability) = (DataText.Instance, DataGame.GetAbilityText(passive.AbilityType));
        var isOfAccount = passive.WholeClass || passive.AbilityType is AbilityType.GOLD or AbilityType.EXP;
        var kind = isOfAccount ? "TEXT_EQUIPMENT_ENHANCEMENT_HOLDING_EFFECT" : "TEXT_EQUIPMENT_ENHANCEMENT_EQUIP_EFFECT";
        equipEffect.Value = $"[{texts.GetText(kind)}]";
        equipEffect.Color = isOfAccount ? OfAccount : OfHero;
        highlight.ActiveSelf = isOfAccount;
        var name = passive.AbilityType is AbilityType.GOLD or AbilityType.EXP ? ability
            : passive.WholeClass ? texts.GetTextValue("TEXT_HERO_ABILITY_ALL_CLASS", DataGame.GetHeroClassText(passive.CreatureType), ability)
            : texts.GetTextValue("TEXT_HERO_ABILITY", ability);
        abilityName.Value = $"{name} {texts.GetText("TEXT_INCREASE")}";
    }

    static string Gain(HeroPassiveData passive, int level)
    {
        var factors = Tables.GetHeroPassiveAbilityData(passive.WholeClass, passive.AbilityType)!.PassiveInfo.ValueList;
        var digits = passive.AbilityType == AbilityType.ATTACK_SPEED ? "N2" : "N1";
        var now = $"{(level < 1 ? 0 : passive.AbilityValue * factors[level - 1]).ToString(digits)}%";
        return level < passive.MaxLevel ? $"{now} -> {(passive.AbilityValue * factors[level]).ToString(digits)}%" : now;
    }
}
