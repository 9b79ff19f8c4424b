using GameStruct;
using static GameStruct.AbilityType;

namespace Bench.Balance;

/// <summary>A hero's growth and the battle values that follow from it.</summary>
sealed class Hero(CommonData game)
{
    public readonly Dictionary<AbilityType, int> Abilities = new() { [DAMAGE] = 0, [HP] = 0, [CRITICAL_PROB] = 0 };
    public readonly Dictionary<StatType,
        int> Stats = new() { [StatType.STR] = 0, [StatType.HP] = 0, [StatType.CRI] = 0, [StatType.LUCK] = 0 };
    public readonly Dictionary<int, int> Trainings = [];
    public readonly Dictionary<AbilityType, int> Medals = [];
    public readonly Dictionary<AbilityType, int> Elixirs = [];
    public readonly Dictionary<AbilityType, (int Level, int Count)> Artifacts = [];
    public readonly Dictionary<int, (int Step, int Count)> Gear = [];
    public readonly Dictionary<int, (int Stars, int Count)> Skills = [];
    public readonly HashSet<int> Pets = [];

    public int Level { get; private set; } = 1;
    public int Rank { get; set; }
    public double Exp { get; private set; }
    public double Damage { get; private set; }
    public double Hp { get; private set; }
    public double CriticalProb { get; private set; }
    public double CriticalDamage { get; private set; }
    public double Defense { get; private set; }
    public double SkillDamage { get; private set; }
    public double GoldFactor { get; private set; } = 1;
    public double ExpFactor { get; private set; } = 1;

    /// <summary>The five strongest skills: what one cast deals, and the seconds until the next.</summary>
    public (double Damage, double Cooltime)[] Deck { get; private set; } = [];

    public int Points => Level - 1 - Stats.Values.Sum();

    public void Learn(double exp)
    {
        Exp += exp * ExpFactor;
        while (Level < 9999 && Exp >= game.GetLevelTotalEXP(Level + 1))
            Level++;
    }

    public void Update()
    {
        var body = game.GetCreature(1).BattleParameter;
        Damage = body.Damage + Sum(DAMAGE) + game.GetLevelStatValue(StatType.STR, Stats[StatType.STR]);
        Hp = body.Hp + Sum(HP) + game.GetLevelStatValue(StatType.HP, Stats[StatType.HP]);
        CriticalDamage = body.CriticalDamage + 0.01 * (Sum(CRITICAL_DAMAGE) + game.GetLevelStatValue(StatType.CRI, Stats[StatType.CRI]));
        CriticalProb = game.GetLevelAbilityValue(CreatureType.KNIGHT, CRITICAL_PROB, Abilities[CRITICAL_PROB]) / 100;
        Defense = Math.Min(0.9, 0.01 * Sum(DEFENSE));
        SkillDamage = 0.01 * Sum(SKILL_DAMAGE);
        GoldFactor = 1 + 0.01 * (Sum(GOLD) + game.GetLevelStatValue(StatType.LUCK, Stats[StatType.LUCK]));
        ExpFactor = 1 + 0.01 * Sum(EXP);
        Deck = [.. Skills.Select(skill => Cast(game, skill.Key, skill.Value.Stars)).OrderByDescending(cast =>
            cast.Damage / cast.Cooltime).Take(5).Select(cast => (cast.Damage * (1 + SkillDamage), cast.Cooltime))];
    }

    /// <summary>What one cast deals, and the seconds until the next; nothing for skills that help or hinder.</summary>
    public static (double Damage, double Cooltime) Cast(CommonData game, int id, int stars)
    {
        var skill = game.GetSkillData(CreatureType.KNIGHT, id)!;
        if (skill.EffectList[0] is not (SkillEffectType.DAMAGE or SkillEffectType.ATTACH_TARGET_EFFECT))
            return (0, skill.Cooltime);
        var level = game.GetSkillTranscendenceData(id, stars)!.MaxEnhancementLevel;
        var ticks = skill.HitSkillId > 0 ? game.GetSkillData(CreatureType.NONE, skill.HitSkillId)!.ExecCount : skill.ExecCount;
        return ((skill.BaseValues[0] + skill.LevelUpValues[0] * level) * ticks, skill.Cooltime);
    }

    double Sum(AbilityType type) =>
        (type is DAMAGE or HP ? game.GetLevelAbilityValue(CreatureType.KNIGHT, type, Abilities[type]) + Promotion() : 0) +
        Training(type) +
        At(game.GetMedalAbilityDatas().GetValueOrDefault(type), Medals.GetValueOrDefault(type)) +
        At(game.GetElixirAbilityDatas().GetValueOrDefault(type), Elixirs.GetValueOrDefault(type)) +
        At(game.GetArtifactAbilityDatas().GetValueOrDefault(type), Artifacts.GetValueOrDefault(type).Level) +
        Pets.Sum(pet => (game.GetPetData(pet).HoldingAbilityInfo is var holding && holding.Type == type ? holding.Value : 0) +
            (game.GetPetData(pet).EquipAbilityInfo is var reward && reward.Type == type ? reward.Value : 0)) +
        Equipment(type) + Sets(type);

    /// <summary>Where the damage comes from.</summary>
    public (string Source, double Value)[] Sources =>
    [
        ("gold", game.GetLevelAbilityValue(CreatureType.KNIGHT, DAMAGE, Abilities[DAMAGE])),
        ("points", game.GetLevelStatValue(StatType.STR, Stats[StatType.STR])),
        ("training", Training(DAMAGE)),
        ("medals", At(game.GetMedalAbilityDatas()[DAMAGE], Medals.GetValueOrDefault(DAMAGE))),
        ("elixirs", At(game.GetElixirAbilityDatas()[DAMAGE], Elixirs.GetValueOrDefault(DAMAGE))),
        ("artifacts", At(game.GetArtifactAbilityDatas()[DAMAGE], Artifacts.GetValueOrDefault(DAMAGE).Level)),
        ("equipment", Equipment(DAMAGE) + Sets(DAMAGE)),
        ("rank", Promotion()),
    ];

    double Promotion() => Rank == 0 ? 0 : game.GetMilitaryRank(Rank).AbilityValue;

    double Training(AbilityType type) => Trainings.Sum(training =>
        training.Value > 0 && game.GetTrainingInfoData(training.Key) is var info && info.AbilityType == type
            ? game.GetTrainingAbilityData(type, training.Value + info.AbilityStartLevel - 1) : 0);

    static double At(AbilityCurve? curve, int level) => curve == null || level == 0 ? 0 : curve.LevelValues[level - 1];

    double Equipment(AbilityType type)
    {
        var (held, worn) = (0d, new double[3]);
        foreach (var (id, (step, _)) in Gear)
        {
            var piece = game.GetEquipmentData(id)!;
            if (piece.AbilityType != type)
                continue;
            var upgrade = game.GetEquipmentUpgradeAbility(piece.UpgradeId)!;
            held += step == 0 ? piece.HoldingValue : upgrade.HoldingValueList[step - 1];
            var slot = piece.EquipmentType switch { EquipmentType.MAIN_WEAPON => 0, EquipmentType.ARMOR => 1, _ => 2 };
            if (piece.OneHand && piece.EquipmentType != EquipmentType.SHIELD)
                worn[slot] = Math.Max(worn[slot], step == 0 ? piece.EquipValue : upgrade.EquipValueList[step - 1]);
        }

        return held + worn.Sum();
    }

    double Sets(AbilityType type) => game.GetEquipmentCollections().Where(set => set.AbilityType == type).Sum(set =>
        set.EquipmentIdList.Count(Gear.ContainsKey) is var pieces and > 0 ? set.AbilityValueList[pieces - 1] : 0);
}
