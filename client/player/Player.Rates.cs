using static GameStruct.AbilityType;

namespace Kestrune;

/// <summary>The reward rates, recomputed on access if one of their sources has changed. All sources are in percent.</summary>
public sealed partial class Player
{
    AbilityOption abilityOption;
    int ratesVersion;

    public AbilityOption AbilityOpt
    {
        get
        {
            if (ratesVersion != GrowthVersion)
                updateAbilityOption();
            return abilityOption;
        }
    }

    public void updateAbilityOption()
    {
        ratesVersion = GrowthVersion;
        var (user, growth) = (UserProperty, Growth);
        var (pets, rings, packages) = (growth.Pets(rewards: true), growth.Rings(), VipPackageBonuses());
        var premium = PremiumBuffOn ? commonData.GetPremiumBuffDatas().SelectMany(static buff => buff.AbilityList).ToList() : [];
        var guild = GuildBonuses();

        var formula = DataGame.Instance.BattleFormula;
        formula.ResetAbilityOption();
        (formula.ArtifactGold, formula.ArtifactExp) = GoldAndExp(growth.Artifacts());
        (formula.PetAmpExp, formula.PetItem, formula.PetEquipment) =
            (Sum(pets, EXP), Sum(pets, ITEM_DROP_ACQUISITION), Sum(pets, EQUIPMENT_DROP_ACQUISITION));
        (formula.TattooGold, formula.TattooExp) = GoldAndExp(growth.Tattoos(TattooType.NORMAL, user.TattooPage));
        (formula.AdvancedTattooGold, formula.AdvancedTattooExp) = GoldAndExp(growth.Tattoos(TattooType.ADVANCED, user.AdvancedTattooPage));
        (formula.AssistOptionGold, formula.AssistOptionExp) = GoldAndExp(growth.AssistOptions(user.AssistOptionPage));
        (formula.BaguaGold, formula.BaguaExp) = GoldAndExp(growth.Bagua(user.BaguaPage));
        (formula.DevilAbilityGold, formula.DevilAbilityExp) = GoldAndExp(growth.Devils());
        (formula.AdBuffItemGold, formula.AdBuffItemExp) = (GetAdBuffValue(GOLD), GetAdBuffValue(EXP));
        (formula.MonthlyPassGold, formula.MonthlyPassExp) = GoldAndExp(packages);
        (formula.PremiumPassGold, formula.PremiumPassExp) = (Last(premium, GOLD), Last(premium, EXP));

        // Advertisements, the premium buff and the guild add up; what they make together multiplies the rest. 0.01f is meant: the results must agree
        // with single precision.
        var gold = 1 + Share(growth.Stat(StatType.LUCK)) + Share(
            formula.ArtifactGold + Sum(pets, GOLD) + formula.TattooGold + formula.AssistOptionGold + formula.BaguaGold + formula.DevilAbilityGold +
            Sum(rings, GOLD));
        gold *= (1 + Share(formula.MonthlyPassGold)) * (1 + formula.AdBuffItemGold * 0.01f + Share(formula.PremiumPassGold + Last(guild, GOLD)));
        gold *= 1 + Share(growth.Stat(StatType.LUCK2));
        gold *= 1 + Share(formula.AdvancedTattooGold) + Share(growth.Stat(StatType.LUCK3));

        var exp = 1 + Share(
            formula.ArtifactExp + formula.PetAmpExp + formula.TattooExp + formula.AssistOptionExp + formula.BaguaExp + formula.DevilAbilityExp +
            Sum(rings, EXP));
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

    /// <summary>The id of the achievement that sets the level of an ad buff.</summary>
    public static int GrowthOfAdBuff(int dataId) => (int)AchievementDataId.AD_BUFF_DAMAGE - 1 + dataId;

    /// <summary>The bonus of the active ad buff for an ability, in percent; 0 if it is not active.</summary>
    public double GetAdBuffValue(AbilityType ability) => commonData.GetAdBuffData(ability) is { } buff && AdBuffActivated(buff.Id)
        ? buff.BaseValue + buff.LevelUpValue * DataGame.GetAdBuffLevel(GrowthOfAdBuff(buff.Id)) : 0;

    static double Share(double percent) => percent * 0.01;

    internal static double Sum(List<AbilityInfo> bonuses, AbilityType type)
    {
        var sum = 0d;
        foreach (var bonus in bonuses)
            sum += bonus.Type == type ? bonus.Value : 0;
        return sum;
    }

    static double Last(List<AbilityInfo> bonuses, AbilityType type) => bonuses.FindLast(bonus => bonus.Type == type).Value;

    static (double Gold, double Exp) GoldAndExp(List<AbilityInfo> bonuses) => (Sum(bonuses, GOLD), Sum(bonuses, EXP));

    GrowthBonuses Growth => new(commonData, propStorage);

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

    public List<AbilityInfo> GuildBonuses()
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
