namespace Make;

/// <summary>
/// Hero levels, training, artifacts, elixirs and medals. Each level adds a share of the damage or health that a hero has at the stage where they can
/// afford it, so that no system is worthless and none outweighs the others.
/// </summary>
static class Growth
{
    const int MaxLevel = 10000, StatLevels = 2500, AbilityLevels = 20000, AbilityBand = 500, CriticalLevels = 1000;
    const double ExpBase = 10, ExpGrowth = 1.3;

    /// <summary>From this level on the required experience rises faster: playing all day reaches the last level in some months.</summary>
    const int SlowLevel = 500;
    const double SlowGrowth = 0.9;

    /// <summary>The damage that each level bought with gold adds, up to DearBand.</summary>
    const double GoldGain = 8;

    /// <summary>
    /// The damage that a stat point adds in the first band of a hundred points, and the factors for later bands. After two months heroes are a
    /// hundred times as strong, with some ten times the points.
    /// </summary>
    const double StatGain = 8, FirstStatGrowth = 1.6, StatGrowth = 1.15, LateStatGrowth = 1.05;
    const int FirstStatBands = 9, StatBands = StatLevels / 100;

    /// <summary>From this band on the gold price of a level doubles with each band, so each band also adds more per level.</summary>
    const int DearBand = 11;
    const double DearGrowth = 1.3;

    /// <summary>Artifacts of damage and health have few levels (ArtifactPointLevels), complete before heroes outgrow them.</summary>
    const int TrainingLevels = 50, ArtifactLevels = 100, ArtifactPointLevels = 12;

    /// <summary>
    /// The stage that opens each group of trainings, and the damage by training level, counted through all groups. They suit players who train twice
    /// a day. Groups can't open much earlier, because diamonds can finish one on the day that it opens.
    /// </summary>
    static readonly int[] TrainingStages = [Rules.Training, 70, 125, 195, 250, 320];
    static readonly (double Level, double Damage)[] Trained =
        [(1, 3), (50, 120), (51, 130), (100, 1.8e3), (150, 1.2e4), (200, 5e4), (250, 1.4e5), (300, 2.8e5)];

    /// <summary>
    /// The damage and health of medals and elixirs have few levels, made for the stages from FirstStage to LastStage and complete in some days.
    /// Strength grows much faster than income: made for later stages, they would carry players through the game in an hour or be too small to notice.
    /// </summary>
    const int PointLevels = 20;
    const double FirstStage = 8, LastStage = 30;

    /// <summary>Levels of advanced medals and elixirs. No screen sells them, but accounts can own some.</summary>
    const int StarLevels = 45;

    /// <summary>
    /// Percentages of medals and elixirs: the gain of the first level, its increase per level, and the last level. The gain rises with the price, so
    /// that levels stay worthwhile for months. Defence must stay far below 100%, critical resistance below the opponents' critical chance.
    /// </summary>
    static readonly Dictionary<AbilityType, (double First, double More, int Levels)> Talents = new()
    {
        [AbilityType.CRITICAL_DAMAGE] = (0.1, 0.0115, 500),
        [AbilityType.CRITICAL_RESIST] = (0.045, 0.0006, 150),
        [AbilityType.DEFENSE] = (0.03, 0.00006, 250),
        [AbilityType.ATTACK_SPEED] = (0.05, 0.00025, 500),
        [AbilityType.SKILL_DAMAGE] = (2, 0.12, 180),
    };

    public static void Write(Sheets sheets)
    {
        Levels(sheets);
        Training(sheets);
        Artifacts(sheets);
        Elixirs(sheets);
        Medals(sheets);
    }

    static void Levels(Sheets sheets)
    {
        sheets.Write("level_exp", "require_exp",
            Enumerable.Range(0, MaxLevel + 10).Select(static level => Row(Sheets.Round(
                ExpBase * Math.Pow(level, ExpGrowth) * Math.Pow(Math.Max(1, level / (double)SlowLevel), SlowGrowth)))));
        sheets.Write("level_calculation", "level_ranege_2 level_ranege_3", [Row(1, 1)]);

        sheets.Write("level_stat", "stat_type max_level base_value lv100_bouns_ratio level_up_value_{50}",
            from stat in Enum.GetValues<StatType>()
            let tier = (int)stat / 4
            let gain = ((int)stat % 4) switch { 0 => StatGain, 1 => 10 * StatGain, 2 => 0.6, _ => 2 }
            let grows = (int)stat % 4 < 2
            select Row(stat, StatLevels, 0, 1, Enumerable.Range(0, StatBands).Select(band =>
                grows ? Sheets.Round(gain * StatTimes(band + tier * StatBands)) : gain)));

        sheets.Write("level_ability", "creature_type ability_type max_level pre_cond_type pre_cond_level base_value level_up_value_{50} available",
        [
            Ability(AbilityType.DAMAGE, GoldGain),
            Ability(AbilityType.HP, 10 * GoldGain),
            Critical(AbilityType.CRITICAL_PROB, AbilityType.NONE),
            .. Enumerable.Range(0, 9).Select(static tier =>
                Critical(AbilityType.CRITICAL_DAMAGE_2 + tier, tier == 0 ? AbilityType.CRITICAL_PROB : AbilityType.CRITICAL_DAMAGE_2 + tier - 1)),
        ]);

        static object?[] Ability(AbilityType type, double gain) => Row(
            CreatureType.KNIGHT, type, AbilityLevels, AbilityType.NONE, 0, 0,
            Sheets.Fill(50, Enumerable.Range(0, AbilityLevels / AbilityBand).Select(band => Sheets.Round(
                gain * Math.Pow(DearGrowth, Math.Max(0, band - DearBand))))),
            true);

        static object?[] Critical(AbilityType type, AbilityType after) => Row(
            CreatureType.KNIGHT, type, CriticalLevels, after, after == AbilityType.NONE ? 0 : CriticalLevels, 0, Sheets.Fill(50, [0.1]), true);
    }

    static double StatTimes(int band) =>
        Math.Pow(FirstStatGrowth, Math.Min(band, FirstStatBands)) *
        Math.Pow(StatGrowth, Math.Clamp(band - FirstStatBands, 0, StatBands - FirstStatBands)) *
        Math.Pow(LateStatGrowth, Math.Max(0, band - StatBands));

    /// <summary>Six groups, one after the other. A level takes a minute at first and some hours at the end.</summary>
    static void Training(Sheets sheets)
    {
        (AbilityFormulaType Formula, string Idea)[] groups =
        [
            (AbilityFormulaType.SUM, "wooden dummy"), (AbilityFormulaType.MULTIPLY, "river stones"),
            (AbilityFormulaType.AMPLIFIER, "frost baths"), (AbilityFormulaType.AMPLIFIER_2, "anvil drill"),
            (AbilityFormulaType.AMPLIFIER_3, "blindfold"), (AbilityFormulaType.AMPLIFIER_4, "bell ropes"),
        ];
        AbilityType[] abilities = [AbilityType.DAMAGE, AbilityType.HP, AbilityType.CRITICAL_DAMAGE];
        var trainings = groups.SelectMany((group, i) => abilities
            .Where(ability => group.Formula != AbilityFormulaType.SUM || ability != AbilityType.CRITICAL_DAMAGE)
            .Select(ability => (group.Formula, group.Idea, Ability: ability, Group: i))).ToArray();

        sheets.Write(
            "training_info",
            "data_id available group_no max_level training_time_start_level open_stage_no preceding_training_id preceding_training_level_limit " +
            "attack_range presentation_type formula_type ability_type ability_start_level name_alias",
            trainings.Select((training, i) => Row(
                i + 1, true, training.Group + 1, TrainingLevels, training.Group * TrainingLevels + 1, TrainingStages[training.Group],
                training.Group == 0 ? 0 : Before(training.Group, training.Ability) + 1, training.Group == 0 ? 0 : TrainingLevels,
                AttackRange.MELEE, training.Formula, training.Formula, training.Ability, training.Group * TrainingLevels + 1,
                sheets.Name($"TRAINING_NAME_{i + 1}", $"training with {training.Idea}, for {Word(training.Ability)}"))));
        var levels = groups.Length * TrainingLevels + 10;
        sheets.Write("training_time", "level duration",
            Enumerable.Range(1, levels).Select(static level => Row(level, Math.Round(60 * Math.Pow(1.0205, level - 1)))));
        sheets.Write("training_ability", "damage hp critical_damage", Enumerable.Range(1, levels).Select(static level =>
        {
            var damage = Power.Along(Trained, level);
            return Row(Sheets.Round(damage), Sheets.Round(Power.HpPerDamage * damage), Math.Round(1.5 * Math.Pow(1.02, level), 2));
        }));

        int Before(int group, AbilityType ability) =>
            Array.FindIndex(trainings, other =>
                other.Group == group - 1 && (other.Ability == ability || ability == AbilityType.CRITICAL_DAMAGE && group == 1));
    }

    static void Artifacts(Sheets sheets)
    {
        (AbilityType Ability, string Idea)[] artifacts =
        [
            (AbilityType.GOLD, "a purse that is never quite empty"),
            (AbilityType.EXP, "a schoolbook that reads itself aloud"),
            (AbilityType.DAMAGE, "a whetstone shaped like a heart"),
            (AbilityType.HP, "a bread that is whole again each morning"),
            (AbilityType.CRITICAL_DAMAGE, "a needle that always finds the gap"),
            (AbilityType.DEFENSE, "a thimble big enough to hide in"),
            (AbilityType.SKILL_DAMAGE, "a tuning fork of the first bell"),
        ];
        sheets.Write("artifact_info", "data_id ability_type max_level name_alias icon_img",
            artifacts.Select((row, i) => Row(
                i + 1, row.Ability, row.Ability is AbilityType.DAMAGE or AbilityType.HP ? ArtifactPointLevels : ArtifactLevels,
                sheets.Name($"ARTIFACT_NAME_{i + 1}", $"{row.Idea}: {Word(row.Ability)}"), $"artifact_{i + 1}")));
        var (damage, hp) = Points(ArtifactPointLevels, 0.6, StageOf);
        const int Levels = ArtifactLevels + 5;
        sheets.Write("artifact_ability", "gold exp damage hp critical_damage defense skill_damage artifact_enhancement_prob",
            Enumerable.Range(1, Levels).Select(level =>
            {
                var (part, point) = (level / (double)Levels, Math.Min(level, ArtifactPointLevels) - 1);
                return Row(
                    Math.Round(450 * part, 2), Math.Round(450 * part, 2), damage[point], hp[point], Math.Round(75 * part, 2),
                    Math.Round(9 * part, 2), Math.Round(150 * part, 2), Math.Round(900 - 800 * part));
            }));

        static double StageOf(int level) => 24 + 18 * level / (double)ArtifactPointLevels;
    }

    static void Elixirs(Sheets sheets)
    {
        AbilityType[] normal =
            [AbilityType.DAMAGE, AbilityType.HP, AbilityType.CRITICAL_DAMAGE, AbilityType.CRITICAL_RESIST, AbilityType.DEFENSE];
        AbilityType[] advanced = [AbilityType.DAMAGE, AbilityType.HP, AbilityType.CRITICAL_DAMAGE, AbilityType.DEFENSE];
        string[] drinks = ["ginger beer", "thick milk", "black coffee", "chamomile tea", "barley broth"];
        sheets.Write(
            "elixir_info",
            "elixir_type creature_type ability_type formula_type max_level base_cost level_up_cost name_alias icon_img bg_image",
            [
                .. normal.Select((ability, i) =>
                    Elixir(ElixirType.NORMAL, ability, i + 1, $"{drinks[i]} in a round bottle", LevelsOf(ability), 15, 1)),
                .. advanced.Select((ability, i) =>
                    Elixir(ElixirType.ADVANCED, ability, i + 11, $"{drinks[i]} from the moonwell, in a tall flask", StarLevels, 120, 12)),
            ]);
        Levels(sheets, "elixir_ability", "damage hp critical_damage critical_resist defense");
        Stars(sheets, "elixir_advanced_ability", "damage hp critical_damage defense");

        object?[] Elixir(ElixirType type, AbilityType ability, int id, string idea, int levels, int cost, int growth) => Row(
            type, CreatureType.KNIGHT, ability, AbilityFormulaType.AMPLIFIER, levels, cost, growth,
            sheets.Name($"ELIXIR_NAME_{id}", $"{idea}: {Word(ability)}"), $"potion_{id}",
            type == ElixirType.NORMAL ? "potion_shelf" : "potion_shelf_moon");
    }

    static void Medals(Sheets sheets)
    {
        // The tutorial points at these rows by their index, so their order matters.
        AbilityType[] normal =
        [
            AbilityType.HP, AbilityType.DAMAGE, AbilityType.CRITICAL_DAMAGE, AbilityType.CRITICAL_RESIST, AbilityType.DEFENSE,
            AbilityType.ATTACK_SPEED, AbilityType.SKILL_DAMAGE,
        ];
        AbilityType[] advanced = [AbilityType.HP, AbilityType.DAMAGE, AbilityType.CRITICAL_DAMAGE, AbilityType.DEFENSE];
        string[] signs = ["an oak", "a sword", "a needle", "a bell", "a wall", "a swallow", "a star"];
        sheets.Write(
            "medal_info",
            "type ability_type formula_type base_cost level_up_cost max_level silver_level gold_level bronze_icon silver_icon gold_icon name_alias",
            [
                .. normal.Select((ability, i) =>
                    Medal(MedalType.NORMAL, ability, i + 1, $"round medal with {signs[i]}", LevelsOf(ability), 10, 1)),
                .. advanced.Select((ability, i) =>
                    Medal(MedalType.ADVANCED, ability, i + 11, $"star-shaped medal with {signs[i]}", StarLevels, 100, 12)),
            ]);
        Levels(sheets, "medal_ability", "hp damage critical_damage critical_resist defense attack_speed skill_damage");
        Stars(sheets, "medal_advanced_ability", "hp damage critical_damage defense");

        object?[] Medal(MedalType type, AbilityType ability, int id, string idea, int levels, int cost, int growth) => Row(
            type, ability, AbilityFormulaType.MULTIPLY, cost, growth, levels, levels / 10, levels / 3,
            $"medal_{id}_bronze", $"medal_{id}_silver", $"medal_{id}_gold", sheets.Name($"MEDAL_NAME_{id}", $"{idea}: {Word(ability)}"));
    }

    /// <summary>Interpolates linearly between known stages.</summary>
    public static double StageAt(double part, params (double Part, double Stage)[] known)
    {
        var i = Math.Clamp(Array.FindLastIndex(known, knot => knot.Part <= part), 0, known.Length - 2);
        var (from, to) = (known[i], known[i + 1]);
        return from.Stage + (to.Stage - from.Stage) * (part - from.Part) / (to.Part - from.Part);
    }

    public static string Word(AbilityType ability) => $"{ability}".Replace('_', ' ').ToLowerInvariant();

    /// <summary>Writes the values of normal medals or elixirs. An ability with fewer levels keeps its last value in the remaining rows.</summary>
    static void Levels(Sheets sheets, string table, string columns)
    {
        const double Share = 0.25;
        var (damage, hp) = Points(PointLevels, Share, StageOf);
        var last = Talents.Values.Max(static talent => talent.Levels);
        sheets.Write(table, columns, Enumerable.Range(1, last).Select(level => columns.Split(' ').Select(column => (object?)(column switch
        {
            "damage" => damage[Math.Min(level, PointLevels) - 1],
            "hp" => hp[Math.Min(level, PointLevels) - 1],
            _ => Talent(Enum.Parse<AbilityType>(column, ignoreCase: true), level),
        })).ToArray()));

        static double StageOf(int level) => FirstStage + (LastStage - FirstStage) * level / PointLevels;
    }

    static double Talent(AbilityType ability, int level)
    {
        var (first, more, levels) = Talents[ability];
        var bought = Math.Min(level, levels);
        return Math.Round(first * bought + more * bought * (bought - 1) / 2, 2);
    }

    static int LevelsOf(AbilityType ability) => Talents.TryGetValue(ability, out var talent) ? talent.Levels : PointLevels;

    /// <summary>Writes the values of advanced medals or elixirs: the same share of a hero's strength at the stage of each level.</summary>
    static void Stars(Sheets sheets, string table, string columns)
    {
        const double Share = 0.02, Critical = 1, MoreCritical = 0.13, Defense = 0.07;
        var (damage, hp) = Points(StarLevels, Share, StageOf);
        sheets.Write(table, columns, Enumerable.Range(0, StarLevels).Select(level => columns.Split(' ').Select(column => (object?)(column switch
        {
            "damage" => damage[level],
            "hp" => hp[level],
            "defense" => Math.Round(Defense * (level + 1), 2),
            _ => Math.Round(Critical * (level + 1) + MoreCritical * (level + 1) * level / 2, 2),
        })).ToArray()));

        static double StageOf(int level) => Ladder.FirstStage(2) + (Ladder.Stages - Ladder.FirstStage(2)) * (double)level / StarLevels;
    }

    /// <summary>A share of the damage and health that heroes have at the stage of each level.</summary>
    static (double[] Damage, double[] Hp) Points(int levels, double share, Func<int, double> stageOf)
    {
        return (Of(Power.Damage), Of(Power.Hp));

        double[] Of(Func<double, double> power) => [.. Sheets.Rising(1, Enumerable.Range(1, levels).Select(level => share * power(stageOf(level))))];
    }
}
