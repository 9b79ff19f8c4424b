using static GameStruct.AbilityType;

namespace Kestrune;

/// <summary>Calculates a hero's battle values from its row in the creature table and all upgrades of its account.</summary>
public sealed partial class BattleParameterCalculator
{
    /// <summary>Factors on the attack speed in the creature table: for all heroes, and an additional one for two-handed weapons.</summary>
    /// <remarks>0.77f is meant: the results must agree with single precision.</remarks>
    const double Pace = 0.75, TwoHandedPace = 0.77f;

    const double Percent = 0.01, ToChance = 100;
    const int UpperCriticals = 9;

    /// <summary>Also sets the speed at which all heroes walk.</summary>
    /// <param name="battleFormula">Receives what each source gives; the caller has cleared it.</param>
    public BattleParameter Calculate(HeroProperty heroProp, PropertyStorage storage, BattleFormula? battleFormula)
    {
        var tables = DataGame.Instance.CommonData;
        var creature = tables.GetCreature(heroProp.DataId);
        var growth = new HeroGrowth(new(tables, storage), creature, storage.UserProp);
        if (battleFormula != null)
            Explain(growth, battleFormula);

        var body = creature.BattleParameter;
        var (critical, upperCritical) = (growth.Tiers(CRITICAL_DAMAGE, 0), new double[UpperCriticals]);
        for (var tier = 0; tier < UpperCriticals; tier++)
        {
            var ability = CRITICAL_DAMAGE_2 + tier;
            upperCritical[tier] = storage.GetHeroAbility((byte)CreatureType.KNIGHT, (byte)ability) is { } row
                ? tables.GetLevelAbilityValue(CreatureType.KNIGHT, ability, row.AbilityValue) * ToChance
                : body.UpperCriticalDamageList?.ElementAtOrDefault(tier) ?? 0;
        }

        var pace = body.AttackSpeed * Pace * (growth.TwoHanded ? TwoHandedPace : 1);
        var result = new BattleParameter
        {
            Damage = body.Damage + growth.Base(DAMAGE) + growth.Tiers(DAMAGE, growth.AdBuff(DAMAGE)),
            Hp = body.Hp + growth.Base(HP) + growth.Tiers(HP, growth.AdBuff(HP)),
            CriticalProb = growth.Ability(CRITICAL_PROB) * ToChance,
            CriticalDamage = body.CriticalDamage + critical * Percent,
            CriticalResist = Or(body.CriticalResist, Sum(CRITICAL_RESIST, growth.Medals, growth.Elixirs) * ToChance),
            Defense = Or(body.Defense, growth.Defense * Percent),
            Penetration = Or(body.Penetration, Sum(PENETRATION, growth.Bagua, growth.Artifacts, growth.Rings) * Percent),
            SkillDamage = Or(body.SkillDamage, Percent *
                Sum(SKILL_DAMAGE, growth.Medals, growth.Tattoos, growth.AssistOptions, growth.Bagua, growth.Artifacts, growth.Rings)),
            MoveSpeed = body.MoveSpeed + Positive(Sum(MOVE_SPEED, growth.Medals, growth.Bagua)) * Percent,
            AttackSpeed = pace * (1 + Positive(Sum(ATTACK_SPEED, growth.Medals, growth.Bagua)) * Percent),
            UpperCriticalDamageList = upperCritical,
        };
        Battle.Instance.CharacterMoveSpeed = (float)result.MoveSpeed;
        return result;
    }

    /// <summary>Returns the value from upgrades if there is one, otherwise the value from the creature table.</summary>
    static double Or(double body, double grown) => grown > 0 ? grown : body;

    static double Positive(double value) => Math.Max(0, value);

    static double Sum(AbilityType type, params ReadOnlySpan<List<AbilityInfo>> sources)
    {
        var sum = 0d;
        foreach (var source in sources)
        {
            foreach (var bonus in source)
                sum += bonus.Type == type ? bonus.Value : 0;
        }

        return sum;
    }

    /// <summary>Every source of one hero, looked up once.</summary>
    sealed class HeroGrowth(GrowthBonuses bonuses, CreatureData creature, UserProperty user)
    {
        public readonly List<AbilityInfo>
            SumTrainings = bonuses.Trainings(creature.AttackRange, AbilityFormulaType.SUM),
            Trainings = bonuses.Trainings(creature.AttackRange, AbilityFormulaType.MULTIPLY),
            Trainings1 = bonuses.Trainings(creature.AttackRange, AbilityFormulaType.AMPLIFIER),
            Trainings2 = bonuses.Trainings(creature.AttackRange, AbilityFormulaType.AMPLIFIER_2),
            Trainings3 = bonuses.Trainings(creature.AttackRange, AbilityFormulaType.AMPLIFIER_3),
            Trainings4 = bonuses.Trainings(creature.AttackRange, AbilityFormulaType.AMPLIFIER_4),
            Costumes = bonuses.Costumes(),
            Equipment = bonuses.Equipment(creature.Type),
            EquipmentCollections = bonuses.EquipmentCollections(),
            Medals = bonuses.Medals(MedalType.NORMAL),
            AdvancedMedals = bonuses.Medals(MedalType.ADVANCED),
            Elixirs = bonuses.Elixirs(ElixirType.NORMAL, creature.Type),
            AdvancedElixirs = bonuses.Elixirs(ElixirType.ADVANCED, creature.Type),
            Tattoos = bonuses.Tattoos(TattooType.NORMAL, user.TattooPage),
            AdvancedTattoos = bonuses.Tattoos(TattooType.ADVANCED, user.AdvancedTattooPage),
            AssistOptions = bonuses.AssistOptions(user.AssistOptionPage),
            Bagua = bonuses.Bagua(user.BaguaPage),
            Pets = bonuses.Pets(rewards: false),
            Artifacts = bonuses.Artifacts(),
            Rings = bonuses.Rings(),
            DimensionSwords = bonuses.DimensionSwords(),
            Devils2 = bonuses.Devils(AbilityFormulaType.AMPLIFIER_2),
            Devils3 = bonuses.Devils(AbilityFormulaType.AMPLIFIER_3);

        public readonly bool TwoHanded = bonuses.HoldsTwoHanded(creature.Type);

        /// <summary>The rank's bonus counts for damage and hit points alike. A rank that the table no longer has counts as its last one.</summary>
        public readonly double Promotion =
            Math.Min(Player.Instance.GetCurrentPromotionId(), DataGame.Instance.CommonData.GetMilitaryRankCount()) is > 0 and var rank
                ? DataGame.Instance.CommonData.GetMilitaryRank(rank).AbilityValue : 0;

        public double Ability(AbilityType type) => bonuses.LevelAbility(creature.Type, type);

        public double Stat(AbilityType type, int block) =>
            bonuses.Stat((type switch { DAMAGE => StatType.STR, HP => StatType.HP, _ => StatType.CRI }) + block * 4);

        /// <summary>The bonus from watched advertisements. It is always the player's own, even for another player's hero.</summary>
        public double AdBuff(AbilityType type) => Player.Instance.GetAdBuffValue(type);

        /// <summary>The bonuses that are added to the value from the creature table, even if they are negative.</summary>
        public double Base(AbilityType type) => Ability(type) + Stat(type, 0) + Sum(type, SumTrainings, Costumes);

        /// <summary>The sum of six groups of bonuses. A group with a negative sum counts as 0.</summary>
        public double Tiers(AbilityType type, double adBuff)
        {
            var isCritical = type == CRITICAL_DAMAGE;
            return Positive(adBuff + (isCritical ? Stat(type, 0) : 0) + Sum(type, Trainings, Equipment, Medals, EquipmentCollections)) +
                Positive((isCritical ? 0 : Promotion) + Sum(type, Trainings1, Elixirs, Tattoos, AssistOptions, Pets, Artifacts, Rings)) +
                Positive(Stat(type, 1) + Sum(type, Trainings2, Bagua, Devils2)) +
                Positive(Stat(type, 2) + Sum(type, DimensionSwords, Trainings3, AdvancedElixirs, AdvancedTattoos, Devils3)) +
                Positive(Sum(type, Trainings4)) +
                Positive(Sum(type, AdvancedMedals));
        }

        public double Defense => Sum(DEFENSE, Equipment, Medals) +
            Positive(Sum(DEFENSE, Elixirs, Pets, AdvancedElixirs, AdvancedTattoos, Artifacts, Rings)) + Positive(Sum(DEFENSE, Bagua, AdvancedMedals));
    }
}
