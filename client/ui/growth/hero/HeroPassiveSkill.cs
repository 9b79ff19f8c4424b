using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>What a hero has learned for one kind of fight or another, raised with soul stones.</summary>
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

        _creatureId = creatureId;
        Redraw();
    }

    protected override void Show() => list.Show<UpgradeRow, HeroPassiveData>(
        [.. Enumerable.Range(1, Passives).Select(passive => Tables.GetHeroPassiveData(_creatureId, passive)).OfType<HeroPassiveData>()],
        static (row, passive) => row.Show(Of(passive)));

    static Upgrade Of(HeroPassiveData passive)
    {
        var hero = State.GetHero(passive.CreatureType, passive.CreatureId);
        var level = State.GetHeroPassive(passive.CreatureId, passive.PassiveId)?.Level ?? 0;
        var cap = Tables.GetCurrentMaxPassiveSkill(passive.CreatureId, hero?.Level ?? 0);
        var values = Tables.GetHeroPassiveAbilityData(passive.WholeClass, passive.AbilityType)!.PassiveInfo.ValueList.ConvertAll(factor => factor * passive.AbilityValue);
        var condition = (hero?.TranscendenceLevel ?? 1) < passive.PassiveId
            ? DataText.Instance.GetTextValue("TEXT_HERO_PASSIVE_OPEN_CONDITION", passive.PassiveId)
            : level >= cap && level < passive.MaxLevel
            ? DataText.Instance.GetTextValue("TEXT_HERO_PASSIVE_SKILL_MAX_LEVEL_CONDITION", Tables.GetNextHeroLevelToExpandPassiveSkillMaxLevel(passive.CreatureId, hero?.Level ?? 0))
            : null;
        return new(
            AbilityLine.Sign(passive.AbilityType), $"{DataGame.GetAbilityText(passive.AbilityType)} Lv.{level}/{cap}",
            AbilityLine.Next(passive.AbilityType, values, level, passive.MaxLevel),
            ItemType.GROCERY, Tables.GetGroceryData("ITEM_SOUL_STONE")!.Id, level < passive.MaxLevel ? Player.GetHeroPassivePrice(passive, level) : null,
            hero == null ? null : count => Player.Instance.LevelUpHeroPassiveSkill(passive.CreatureId, passive.PassiveId, count), Closed: condition);
    }
}
