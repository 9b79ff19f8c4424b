namespace Make;

/// <summary>A skill of the hero. Values are given at level 0 and grow to <see cref="Grown"/> times as much at level 100.</summary>
sealed record Skill(string Template, string Idea, string Text, SkillActionType Action, double Cooltime)
{
    const double Grown = 4;

    /// <summary>Strength of a skill in seconds of the hero's usual damage. The first skills are stronger, as they are cast by hand.</summary>
    const double First = 0.3, Strength = 0.05;

    /// <summary>The stage at which players who draw skills occasionally use each grade.</summary>
    static readonly (double Grade, double Stage)[] Used = [(4, 55), (6, 100), (8, 140), (11, 208), (14, 295), (16, 342), (23, 350)];

    /// <summary>The stage at which players draw their first skills.</summary>
    const int FirstDraw = 10;

    /// <summary>The distance between monsters in the tower, where skills hit the most targets, in world units.</summary>
    const double Apart = 0.9;

    public int Id { get; set; }
    public SkillTarget Target { get; init; } = SkillTarget.ENEMY;
    public (SkillEffectType Type, double Value)[] Effects { get; init; } = [];

    /// <summary>
    /// The damage added to the caster's normal attack, of all ticks together, as a multiple of the usual damage for the grade. It is a fixed amount
    /// that heroes outgrow; otherwise players who draw a lot would finish the stages in days. The normal attack grows with the hero.
    /// </summary>
    public double Power { get; init; }
    public int Targets { get; init; } = 1;
    public int Ticks { get; init; } = 1;
    public double Duration { get; init; }
    public SkillMoveType Move { get; init; }
    public double Distance { get; init; }

    /// <summary>The normal attack hits at once; the effects follow over time on the same targets.</summary>
    public bool Follows { get; init; }

    public ItemGrade Grade => (ItemGrade)((Id - 1) / 2);

    public string Sound => $"SOUND_SKILL_{Template.Replace("summoner_", "", StringComparison.Ordinal).ToUpperInvariant()}";

    int Blows => Follows ? 1 : Ticks;

    int Due => Math.Max(FirstDraw, Gear.StageOf((int)Grade));

    double Whole => (int)Grade < Used[0].Grade ? First * Ladder.PerSecond(Due) : Strength * Ladder.PerSecond(Make.Growth.StageAt((int)Grade, Used));

    /// <summary>The share of a hero's health that one cast takes at a stage.</summary>
    public double Bite(int stage, int level) =>
        (Power > 0 ? Blows * Ladder.Blow(stage) : 0) + Power * Whole * (1 + (Grown - 1) * level / 100) / Make.Power.Hp(stage);

    /// <summary>Whether opponents may have the skill: not if it could disable the hero or prolong the battle.</summary>
    public bool IsFair => Effects.All(static effect =>
        effect.Type is SkillEffectType.NORMAL_ATTACK or SkillEffectType.DAMAGE or SkillEffectType.DAMAGE_UP or SkillEffectType.ATTACK_SPEED_UP or
        SkillEffectType.MOVE_SPEED_UP or SkillEffectType.SKILL_DAMAGE_UP or SkillEffectType.DAMAGE_DOWN or SkillEffectType.BUFF_REMOVAL);

    public object?[] Row(Sheets sheets) => Row(
        CreatureType.KNIGHT, Follows ? [(SkillEffectType.ATTACH_TARGET_EFFECT, 0), (SkillEffectType.NORMAL_ATTACK, 0)] : Effects,
        Action, Follows ? 0 : Duration, Blows, Targets,
        sheets.Name($"SKILL_NAME_{Id}", $"{Idea} ({Grade})"), sheets.Name($"SKILL_DESC_{Id}", Text));

    public object?[]? FollowUp() => Follows ? Row(CreatureType.NONE, Effects, SkillActionType.DOT, Duration, Ticks, 1, "", "") : null;

    object?[] Row(
        CreatureType type, (SkillEffectType Type, double Value)[] effects, SkillActionType action, double duration, int ticks, int targets,
        string name, string desc) =>
    [
        type, Id, Id, 1, Creatures.Heroes, $"Skill/{Template}", Power > 0 ? $"SkillHitEffect/SwordHitMagic{Colour}" : "",
        Follows && type == CreatureType.KNIGHT ? Id : 0, $"skill_{Id}", type == CreatureType.KNIGHT ? Sound : "", Grade,
        Target, Target == SkillTarget.ME, action, ticks > 1, Move, Distance, SkillPos.CENTER,
        Sheets.Fill(2, effects.Select(static effect => effect.Type)),
        2, Math.Max(Math.Max(3, Distance), Apart * (targets - 1)), 1, targets,
        action switch { SkillActionType.INSTANT => 0.3, SkillActionType.THROW => 0.1, _ => 0 }, duration, ticks, 100, Cooltime,
        Sheets.Fill(2, effects.Select(Value)), Sheets.Fill(2, effects.Select(Growth)), 1, 1, name, desc,
    ];

    string Colour => Template switch
    {
        "summoner_ignite" or "summoner_flame" or "summoner_fire_sword" or "blood_magic_cast" => "Red",
        "summoner_glacier" or "summoner_ice_dragon" or "summoner_eletric_shock" or "summoner_shock" => "Blue",
        _ => "Yellow",
    };

    double Value((SkillEffectType Type, double Value) effect) => effect.Type switch
    {
        SkillEffectType.DAMAGE or SkillEffectType.ATTACH_TARGET_EFFECT => Sheets.Round(Power * Whole / Ticks),
        SkillEffectType.HEAL or SkillEffectType.FIXED_DAMAGE => Sheets.Round(effect.Value * Make.Power.Damage(Due) / Ticks),
        _ => effect.Value,
    };

    /// <summary>The value that a skill level adds. Percentages only double up to level 100, so that they stay below 100%.</summary>
    double Growth((SkillEffectType Type, double Value) effect) => effect.Type switch
    {
        SkillEffectType.DAMAGE or SkillEffectType.ATTACH_TARGET_EFFECT or SkillEffectType.HEAL or SkillEffectType.FIXED_DAMAGE =>
            Sheets.Round(Value(effect) * (Grown - 1) / 100),
        _ => Value(effect) / 100,
    };
}
