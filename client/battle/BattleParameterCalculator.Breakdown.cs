using static GameStruct.AbilityType;

namespace Kestrune;

/// <summary>Writes down what each source gives, for the window that explains the battle values.</summary>
public sealed partial class BattleParameterCalculator
{
    static void Explain(HeroGrowth growth, BattleFormula formula)
    {
        (formula.AbilityDamage, formula.AbilityHp, formula.AbilityCriticalProb) =
            (growth.Ability(DAMAGE), growth.Ability(HP), growth.Ability(CRITICAL_PROB) * ToChance);
        (formula.StatStr, formula.StatHp) = (growth.Stat(DAMAGE, 0), growth.Stat(HP, 0));
        (formula.TrainingSumDamage, formula.TrainingSumHp) = (Sum(DAMAGE, growth.SumTrainings), Sum(HP, growth.SumTrainings));
        (formula.CostumeSumDamage, formula.CostumeSumHp) = (Sum(DAMAGE, growth.Costumes), Sum(HP, growth.Costumes));
        (formula.PromotionDamage, formula.PromotionHp) = (growth.Promotion, growth.Promotion);
        Set(growth.Trainings, out formula.TrainingMulDamage, out formula.TrainingMulHp, out formula.TrainingMulCriticalDamage);
        Set(growth.Trainings1, out formula.TrainingAmplifierDamage, out formula.TrainingAmplifierHp, out formula.TrainingAmplifierCriticalDamage);
        Set(growth.Trainings4, out formula.TrainingAmplifierDamage4, out formula.TrainingAmplifierHp4, out formula.TrainingAmplifierCriticalDamage4);
        Set(growth.Equipment, out formula.EquipmentDamage, out formula.EquipmentHp, out formula.EquipmentCriticalDamage);

        Set(growth.Medals, out formula.MedalDamage, out formula.MedalHp, out formula.MedalCriticalDamage);
        (formula.MedalCriticalResist, formula.MedalDefense) = (Sum(CRITICAL_RESIST, growth.Medals), Sum(DEFENSE, growth.Medals));
        (formula.MedalAttackSpeed, formula.MedalMoveSpeed) = (Sum(ATTACK_SPEED, growth.Medals), Sum(MOVE_SPEED, growth.Medals));
        formula.MedalSkillDamage = Sum(SKILL_DAMAGE, growth.Medals);
        Set(growth.AdvancedMedals, out formula.AdvancedMedalDamage, out formula.AdvancedMedalHp, out formula.AdvancedMedalCriticalDamage);
        formula.AdvancedMedalDefense = Sum(DEFENSE, growth.AdvancedMedals);

        Set(growth.Elixirs, out formula.ElixirDamage, out formula.ElixirHp, out formula.ElixirCriticalDamage);
        (formula.ElixirCriticalResist, formula.ElixirDefense) = (Sum(CRITICAL_RESIST, growth.Elixirs), Sum(DEFENSE, growth.Elixirs));
        Set(growth.AdvancedElixirs, out formula.AdvancedElixirDamage, out formula.AdvancedElixirHp, out formula.AdvancedElixirCriticalDamage);
        formula.AdvancedElixirDefense = Sum(DEFENSE, growth.AdvancedElixirs);

        Set(growth.Tattoos, out formula.TattooDamage, out formula.TattooHp, out formula.TattooCriticalDamage);
        formula.TattooSkillDamage = Sum(SKILL_DAMAGE, growth.Tattoos);
        Set(growth.AdvancedTattoos, out formula.AdvancedTattooDamage, out formula.AdvancedTattooHp, out formula.AdvancedTattooCriticalDamage);
        formula.AdvancedTattooDefense = Sum(DEFENSE, growth.AdvancedTattoos);
        Set(growth.AssistOptions, out formula.AssistOptionDamage, out formula.AssistOptionHp, out formula.AssistOptionCriticalDamage);
        formula.AssistOptionSkillDamage = Sum(SKILL_DAMAGE, growth.AssistOptions);

        Set(growth.Pets, out formula.PetAmplifierDamage, out formula.PetAmplifierHp, out formula.PetAmplifierCriticalDamage);
        formula.PetDefense = Sum(DEFENSE, growth.Pets);
        Set(growth.Bagua, out formula.BaguaDamage, out formula.BaguaHp, out formula.BaguaCriticalDamage);
        (formula.BaguaDefense, formula.BaguaSkillDamage, formula.BaguaMoveSpeed) =
            (Sum(DEFENSE, growth.Bagua), Sum(SKILL_DAMAGE, growth.Bagua), Sum(MOVE_SPEED, growth.Bagua));
        Set([.. growth.Devils2, .. growth.Devils3],
            out formula.DevilAbilityDamage, out formula.DevilAbilityHp, out formula.DevilAbilityCriticalDamage);
    }

    static void Set(List<AbilityInfo> source, out double damage, out double hp, out double criticalDamage) =>
        (damage, hp, criticalDamage) = (Sum(DAMAGE, source), Sum(HP, source), Sum(CRITICAL_DAMAGE, source));
}
