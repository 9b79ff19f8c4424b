using static GameStruct.AbilityType;

namespace Kestrune;

/// <summary>The reward rates: computed anew from every source whenever one of them changes. All sources are in percent.</summary>
public sealed partial class Player
{
    const int MostAssistOptions = 8;

    AbilityOption abilityOption;

    public AbilityOption AbilityOpt => abilityOption;

    public void updateAbilityOption()
    {
        var user = UserProperty;
        var luck = propStorage.GetHeroStatus(CreatureType.KNIGHT) ?? new();
        var (pets, rings, packages) = (PetBonuses(), RingBonuses(), VipPackageBonuses());
        var premium = PremiumBuffOn ? commonData.GetPremiumBuffDatas().SelectMany(static buff => buff.AbilityList).ToList() : [];
        var guild = GuildBonuses();

        var formula = DataGame.Instance.BattleFormula;
        formula.ResetAbilityOption();
        (formula.ArtifactGold, formula.ArtifactExp) = (ArtifactBonus(GOLD), ArtifactBonus(EXP));
        (formula.PetAmpExp, formula.PetItem, formula.PetEquipment) =
            (Sum(pets, EXP), Sum(pets, ITEM_DROP_ACQUISITION), Sum(pets, EQUIPMENT_DROP_ACQUISITION));
        (formula.TattooGold, formula.TattooExp) = GoldAndExp(TattooBonuses(TattooType.NORMAL, user.TattooPage));
        (formula.AdvancedTattooGold, formula.AdvancedTattooExp) = GoldAndExp(TattooBonuses(TattooType.ADVANCED, user.AdvancedTattooPage));
        (formula.AssistOptionGold, formula.AssistOptionExp) = GoldAndExp(AssistOptionBonuses(user.AssistOptionPage));
        (formula.BaguaGold, formula.BaguaExp) = GoldAndExp(BaguaBonuses(user.BaguaPage));
        (formula.AdBuffItemGold, formula.AdBuffItemExp) = (GetAdBuffValue(GOLD), GetAdBuffValue(EXP));
        (formula.MonthlyPassGold, formula.MonthlyPassExp) = GoldAndExp(packages);
        (formula.PremiumPassGold, formula.PremiumPassExp) = (Last(premium, GOLD), Last(premium, EXP));

        // Advertisements, the premium buff and the guild add up; what they make together multiplies the rest.
        var gold = 1 + Luck(StatType.LUCK, luck.StatusLuck) + Share(
            formula.ArtifactGold + Sum(pets, GOLD) + formula.TattooGold + formula.AssistOptionGold + formula.BaguaGold + Sum(rings, GOLD));
        gold *= (1 + Share(formula.MonthlyPassGold)) * (1 + formula.AdBuffItemGold * 0.01f + Share(formula.PremiumPassGold + Last(guild, GOLD)));
        gold *= 1 + Luck(StatType.LUCK2, luck.StatusLuck2);
        gold *= 1 + Share(formula.AdvancedTattooGold) + Luck(StatType.LUCK3, luck.StatusLuck3);

        var exp = 1 + Share(
            formula.ArtifactExp + formula.PetAmpExp + formula.TattooExp + formula.AssistOptionExp + formula.BaguaExp + Sum(rings, EXP));
        exp *= (1 + Share(formula.MonthlyPassExp)) * (1 + formula.AdBuffItemExp * 0.01f + Share(formula.PremiumPassExp + Last(guild, EXP)));
        exp *= 1 + Share(formula.AdvancedTattooExp);

        abilityOption = new()
        {
            GoldRewardUp = gold,
            ExpRewardUp = exp,
            ItemRewardUp = 1 + Share(formula.PetItem),
            EquipmentRewardUp = 1 + Share(formula.PetEquipment),
            DungeonRewardUp = Share(Sum(packages, DUNGEON_REWARD_UP)),
            Dungeon1RewardUp = 1 + Share(Sum(pets, DUNGEON_1_REWARD_UP)),
            Dungeon2RewardUp = 1 + Share(Sum(pets, DUNGEON_2_REWARD_UP)),
            Dungeon3RewardUp = 1 + Share(Sum(pets, DUNGEON_3_REWARD_UP)),
            Dungeon4RewardUp = 1 + Share(Sum(pets, DUNGEON_4_REWARD_UP)),
            Dungeon5RewardUp = 1 + Share(Sum(pets, DUNGEON_5_REWARD_UP)),
            RaidChallengeRewardUp = 1 + Share(Sum(pets, RAID_CHALLENGE_REWARD_UP)),
            TowerRewardUp = 1 + Share(Sum(pets, TOWER_REWARD_UP)),
            DefensiveBattleRewardUp = 1 + Share(Sum(pets, DEFENSIVE_BATTLE_REWARD_UP)),
        };
    }

    /// <summary>In percent; 0 while the buff does not run.</summary>
    public double GetAdBuffValue(AbilityType ability)
    {
        const int BeforeFirst = (int)AchievementDataId.AD_BUFF_DAMAGE - 1;
        return commonData.GetAdBuffData(ability) is { } buff && AdBuffActivated(buff.Id)
            ? buff.BaseValue + buff.LevelUpValue * DataGame.GetAdBuffLevel(BeforeFirst + buff.Id) : 0;
    }

    static double Share(double percent) => percent * 0.01;

    static double Sum(List<AbilityInfo> bonuses, AbilityType type)
    {
        var sum = 0d;
        foreach (var bonus in bonuses)
            sum += bonus.Type == type ? bonus.Value : 0;
        return sum;
    }

    static double Last(List<AbilityInfo> bonuses, AbilityType type) => bonuses.FindLast(bonus => bonus.Type == type).Value;

    static (double Gold, double Exp) GoldAndExp(List<AbilityInfo> bonuses) => (Sum(bonuses, GOLD), Sum(bonuses, EXP));

    // An account from elsewhere may have more points than the tables know; they are given back later.
    double Luck(StatType type, int level) => Share(commonData.GetLevelStatValue(type, Math.Min(level, commonData.GetLevelStatData(type).MaxLevel)));

    double ArtifactBonus(AbilityType ability) =>
        propStorage.GetArtifact(ability) is { Level: > 0 } artifact ? commonData.GetArtifactAbilityData(ability).LevelValues[artifact.Level - 1] : 0;

    /// <summary>Of all pets held, whether they are about or not.</summary>
    List<AbilityInfo> PetBonuses()
    {
        var bonuses = new List<AbilityInfo>();
        foreach (var pet in commonData.GetPetDatas())
        {
            if (propStorage.GetPet(pet.Id) is { } held)
                bonuses.Add(pet.EquipAbilityInfo with { Value = pet.EquipAbilityInfo.Value + pet.EquipLevelUpValue * (held.Level - 1) });
        }

        return bonuses;
    }

    List<AbilityInfo> TattooBonuses(TattooType type, int lastPage)
    {
        var bonuses = new List<AbilityInfo>();
        var rows = commonData.GetTattooDatas(type);
        for (var page = 0; page <= lastPage; page++)
        {
            foreach (var row in rows)
            {
                if (propStorage.GetTattoo(type, page, row.Id) is not { } slot)
                    break;
                bonuses.Add(new() { Type = row.AbilityType, Value = slot.AbilityValue });
            }
        }

        return bonuses;
    }

    List<AbilityInfo> AssistOptionBonuses(int page)
    {
        var bonuses = new List<AbilityInfo>();
        for (var slot = 0; slot < MostAssistOptions && propStorage.GetAssistOptionByIndex(page, slot) is { } option; slot++)
        {
            if (commonData.GetAssistOptionData(option.DataId) is { } row)
                bonuses.Add(new() { Type = row.AbilityType, Value = option.AbilityValue });
        }

        return bonuses;
    }

    List<AbilityInfo> BaguaBonuses(int lastPage)
    {
        var bonuses = new List<AbilityInfo>();
        for (var page = 0; page <= lastPage; page++)
        {
            foreach (var row in commonData.GetBaguaDatas(page) ?? [])
            {
                if (propStorage.GetBagua(page, row.Id) is { } slot)
                    bonuses.Add(new() { Type = row.AbilityType, Value = slot.AbilityValue });
            }
        }

        return bonuses;
    }

    List<AbilityInfo> RingBonuses()
    {
        var bonuses = new List<AbilityInfo>();
        foreach (var collection in commonData.GetRingCollections().Values)
        {
            if (propStorage.GetRingCollection(collection.Id) is { Level: >= 1 } held &&
                commonData.GetRingCollectionAbilityData(collection.Id, held.Level) is { } ability)
                bonuses.Add(new() { Type = collection.AbilityType, Value = ability.AbilityValue });
        }

        return bonuses;
    }

    List<AbilityInfo> VipPackageBonuses()
    {
        var bonuses = new List<AbilityInfo>();
        foreach (var product in Products(IapType.IAP_VIP))
        {
            if (propStorage.GetItem(ItemType.IAP, product.DataId) != null)
                bonuses.AddRange(commonData.GetPackageData(product.DataId)?.AbilityList ?? []);
        }

        return bonuses;
    }

    List<AbilityInfo> GuildBonuses()
    {
        var bonuses = new List<AbilityInfo>();
        var now = DataServer.Instance.GetServerTime();
        foreach (var row in commonData.GetGuildBuffDatas())
        {
            if (Guild.Instance.GetGuildBuff(row.Id) is { } buff && buff.BuffExpiredTime >= now)
                bonuses.Add(new() { Type = row.BuffAbility, Value = row.BuffValue });
        }

        return bonuses;
    }
}
