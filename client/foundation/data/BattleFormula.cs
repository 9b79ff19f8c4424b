using System.Reflection;

namespace Kestrune;

/// <summary>What each source contributes to a hero's battle values and to the player's reward rates.</summary>
public sealed class BattleFormula
{
    // Abilities and stat points
    public double AbilityDamage, AbilityHp, AbilityCriticalProb, StatStr, StatHp, StatStr2, StatHp2, StatCri2,
        StatLuck2, StatStr3, StatHp3, StatCri3, StatLuck3;

    // Training
    public double TrainingSumDamage, TrainingSumHp, TrainingMulDamage, TrainingMulHp, TrainingMulCriticalDamage,
        TrainingAmplifierDamage, TrainingAmplifierHp, TrainingAmplifierCriticalDamage, TrainingAmplifierDamage4,
        TrainingAmplifierHp4, TrainingAmplifierCriticalDamage4;

    // Titles
    public double TitleSumDamage, TitleSumHp, TitleMulDamage, TitleMulHp, TitleMulCriticalDamage,
        TitleAmplifierDamage, TitleAmplifierHp, TitleAmplifierCriticalDamage;

    // Promotion
    public double PromotionDamage, PromotionHp;

    // Equipment
    public double EquipmentDamage, EquipmentHp, EquipmentCriticalDamage;

    // Treasure plate collection
    public double TreasurePlateCollectionDamage, TreasurePlateCollectionHp, TreasurePlateCollectionCriticalDamage;

    // Medals
    public double MedalDamage, MedalHp, MedalCriticalDamage, MedalCriticalResist, MedalDefense, MedalAttackSpeed,
        MedalMoveSpeed, MedalSkillDamage, AdvancedMedalDamage, AdvancedMedalHp, AdvancedMedalCriticalDamage,
        AdvancedMedalDefense;

    // Artifact reward rates
    public double ArtifactGold, ArtifactExp;

    // Artifacts and rings per battle kind
    public double ArtifactFieldBossDamage, ArtifactFieldBossCriticalDamage, ArtifactFieldBossDefense,
        ArtifactFieldMonsterDamage, ArtifactFieldMonsterCriticalDamage, ArtifactLeagueDamage,
        ArtifactLeagueCriticalDamage, ArtifactLeagueDefense, ArtifactPvpDamage, ArtifactPvpCriticalDamage,
        ArtifactPvpDefense, ArtifactRaidBossDamage, ArtifactRaidBossCriticalDamage, ArtifactRaidBossDefense,
        ArtifactDungeonBossDamage, ArtifactDungeonBossCriticalDamage, ArtifactDungeonBossDefense,
        ArtifactTowerDamage, ArtifactTowerCriticalDamage, ArtifactTowerDefense, ArtifactDefensiveDamage,
        ArtifactDefensiveCriticalDamage, ArtifactDefensiveDefense, RingFieldBossDamage, RingFieldBossDefense;

    // Elixirs
    public double ElixirHp, ElixirDamage, ElixirCriticalDamage, ElixirCriticalResist, ElixirDefense,
        AdvancedElixirHp, AdvancedElixirDamage, AdvancedElixirCriticalDamage, AdvancedElixirDefense;

    // Tattoos
    public double TattooDamage, TattooCriticalDamage, TattooSkillDamage, TattooHp, TattooGold, TattooExp,
        AdvancedTattooDamage, AdvancedTattooCriticalDamage, AdvancedTattooDefense, AdvancedTattooHp,
        AdvancedTattooGold, AdvancedTattooExp;

    // Costumes
    public double CostumeSumDamage, CostumeSumHp, CostumeMulDamage, CostumeMulHp, CostumeMulCriticalDamage,
        CostumeAmplifierDamage, CostumeAmplifierHp, CostumeAmplifierCriticalDamage, CostumeAmplifier2Damage,
        CostumeAmplifier2Hp, CostumeAmplifier2CriticalDamage, CostumeGold, CostumeExp, CostumeItem, CostumeEquipment,
        CostumeDungeonCowKing, CostumeDungeonDragonKing, CostumeDungeonHellKing, CostumeDungeonJadeEmperor,
        CostumeAmpGold, CostumeAmpExp;

    // Medal dungeon rewards
    public double MedalDungeonCowKing, MedalDungeonDragonKing, MedalDungeonHellKing, MedalDungeonJadeEmperor;

    // Pets and vehicle, battle
    public double PetAmplifierDamage, PetAmplifierHp, PetAmplifierCriticalDamage, PetDefense, VehicleMoveSpeed;

    // Assist options
    public double AssistOptionDamage, AssistOptionCriticalDamage, AssistOptionSkillDamage, AssistOptionHp,
        AssistOptionGold, AssistOptionExp;

    // Ad buffs, passes, vehicle and pet rewards
    public double AdBuffItemGold, AdBuffItemExp, MonthlyPassGold, MonthlyPassExp, PremiumPassGold, PremiumPassExp,
        VehicleGold, PetAmpExp, PetItem, PetEquipment;

    // Bagua
    public double BaguaDamage, BaguaCriticalDamage, BaguaSkillDamage, BaguaHp, BaguaDefense, BaguaMoveSpeed,
        BaguaGold, BaguaExp;

    // Devil abilities
    public double DevilAbilityDamage, DevilAbilityCriticalDamage, DevilAbilityHp, DevilAbilityGold, DevilAbilityExp;

    // Special rings
    public double SpecialRingUpperCriticalDamage, SpecialRingEquipmentWeapon, SpecialRingEquipmentHelmet,
        SpecialRingEquipmentArmor, SpecialRingSkill;

    // Dimension sword
    public double DimensionSwordDamage1, DimensionSwordHp1, DimensionSwordCriticalDamage1, DimensionSwordDamage2,
        DimensionSwordHp2, DimensionSwordCriticalDamage2, DimensionSwordDamage3, DimensionSwordHp3,
        DimensionSwordCriticalDamage3;

    static readonly FieldInfo[] Fields = typeof(BattleFormula).GetFields(BindingFlags.Instance | BindingFlags.Public);

    /// <summary>Clears the contributions to the battle values; call before computing them anew.</summary>
    public void ResetBattleParameter()
    {
        Clear(nameof(AbilityDamage), nameof(StatHp));
        Clear(nameof(TrainingSumDamage), nameof(AdvancedMedalDefense));
        Clear(nameof(ElixirHp), nameof(TattooHp));
        Clear(nameof(AdvancedTattooDamage), nameof(AdvancedTattooHp));
        Clear(nameof(CostumeSumDamage), nameof(CostumeAmplifier2CriticalDamage));
        Clear(nameof(PetAmplifierDamage), nameof(AssistOptionHp));
        Clear(nameof(BaguaDamage), nameof(BaguaMoveSpeed));
        Clear(nameof(DevilAbilityDamage), nameof(DevilAbilityHp));
        Clear(nameof(SpecialRingUpperCriticalDamage), nameof(DimensionSwordCriticalDamage3));
    }

    /// <summary>Clears the contributions that depend on the kind of battle; call before computing them anew.</summary>
    public void ResetPlayBattleContents() => Clear(nameof(ArtifactFieldBossDamage), nameof(RingFieldBossDefense));

    /// <summary>Clears the contributions to the reward rates; call before computing them anew.</summary>
    public void ResetAbilityOption()
    {
        Clear(nameof(TattooGold), nameof(TattooExp));
        Clear(nameof(AdvancedTattooGold), nameof(AdvancedTattooExp));
        Clear(nameof(CostumeGold), nameof(MedalDungeonJadeEmperor));
        Clear(nameof(AssistOptionGold), nameof(PetEquipment));
        Clear(nameof(BaguaGold), nameof(BaguaExp));
        Clear(nameof(DevilAbilityGold), nameof(DevilAbilityExp));
    }

    void Clear(string first, string last)
    {
        for (var i = Array.FindIndex(Fields, field => field.Name == first); ; i++)
        {
            Fields[i].SetValue(this, 0d);
            if (Fields[i].Name == last)
                return;
        }
    }
}
