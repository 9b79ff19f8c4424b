namespace Kestrune;

/// <summary>The heroes' experience, and the scrolls that give it.</summary>
public sealed partial class Player
{
    public const int LastLevel = 10_000;

    const int MainHero = 1;

    /// <param name="dataId">0 for the hero who fights.</param>
    public void UpdateHeroExp(CreatureType type, int dataId, double exp)
    {
        var hero = dataId <= 0 ? propStorage.GetEquippedHero(type) : propStorage.GetHero(type, dataId);
        if (hero is not { Level: < LastLevel })
            return;

        propStorage.AddHeroExp(type, hero.DataId, exp);
        playInfo.TotalExp += exp;
        HeroLevelUp(type, dataId);
    }

    /// <summary>The experience gained since the hero's last level-up, and its share of what the next level requires, from 0 to 1.</summary>
    public (double Gained, float Share) GetProgress(HeroProperty hero)
    {
        var gained = hero.Exp - commonData.GetLevelTotalEXP(hero.Level);
        var needed = hero.Level < LastLevel ? commonData.GetLevelRequireEXP(hero.Level + 1) : 0;
        return (gained, gained <= 0 ? 0 : needed <= gained ? 1 : (float)(gained / needed));
    }

    /// <summary>The experience of one scroll: a share of what a battle at the player's rating pays.</summary>
    public double GetExpScrollValue()
    {
        var scope = Math.Max(1, Rule("RATING_SCOPE_FOR_MONSTER_PARTY"));
        double exp = commonData.GetBattleContentsData(Math.Max(1, propStorage.RankingProp.Rating / scope)).Exp;
        return exp * Math.Max(1, AbilityOpt.ExpRewardUp) * commonData.GetRuleServer("PVP_LOSE_REWARD_RATIO");
    }

    public bool UseExpScroll(CreatureType creatureType, int creatureId, int countToConsume)
    {
        if (countToConsume < 1 || propStorage.GetHero(creatureType, creatureId) is not { } hero ||
            commonData.GetHeroTranscendenceData(creatureId, hero.TranscendenceLevel) is not { } transcendence)
            return false;
        if (hero.Level >= transcendence.MaxLevel)
        {
            Say("TEXT_SKILL_MAX_LEVEL");
            return false;
        }

        if (commonData.GetGroceryData("ITEM_EXP_SCROLL") is not { } scroll || !Pay(ItemType.GROCERY, scroll.Id, countToConsume))
            return false;

        UpdateHeroExp(creatureType, creatureId, GetExpScrollValue() * countToConsume);
        HeroChangedEvent?.Invoke(creatureType);
        return true;
    }

    /// <summary>The value of a server rule as a whole number.</summary>
    int Rule(string alias) => (int)commonData.GetRuleServer(alias);
}
