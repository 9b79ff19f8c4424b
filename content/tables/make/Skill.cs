namespace Make;

/// <summary>A skill of the hero. Values are given at level 0 and grow to <see cref="Grown"/> times as much at level 100.</summary>
sealed record Skill(string Template, string Idea, string Text, SkillActionType Action, double Cooltime)
{
    const double Grown = 4;

    /// <summary>Five of them are cast at once when a fight begins, and draws run ahead of the ladder.</summary>
    const double Strength = 0.3;

    /// <summary>The stage of whoever draws the first skills.</summary>
    const int FirstDraw = 10;

    /// <summary>World units between two monsters of the tower, where the most can be hit at once.</summary>
    const double Apart = 0.9;

    public int Id { get; set; }
    public SkillTarget Target { get; init; } = SkillTarget.ENEMY;
    public (SkillEffectType Type, double Value)[] Effects { get; init; } = [];

    /// <summary>Times the damage of a hero who is due the skill, all ticks together.</summary>
    public double Power { get; init; }
    public int Targets { get; init; } = 1;
    public int Ticks { get; init; } = 1;
    public double Duration { get; init; }
    public SkillMoveType Move { get; init; }
    public double Distance { get; init; }
    public bool Follows { get; init; }

    public ItemGrade Grade => (ItemGrade)((Id - 1) / 2);

    public string Sound => $"SOUND_SKILL_{Template.Replace("summoner_", "", StringComparison.Ordinal).ToUpperInvariant()}";

    double Whole => Strength * Make.Power.Damage(Math.Max(FirstDraw, Gear.StageOf((int)Grade)));

    /// <summary>What one cast takes of the health of a hero at that stage.</summary>
    public double Bite(int stage, int level) => Power * Whole * (1 + (Grown - 1) * level / 100) / Make.Power.Hp(stage);

    /// <summary>Opponents leave to the player the skills that would stop the hero, or make a fight long.</summary>
    public bool IsFair => Effects.All(static effect =>
        effect.Type is SkillEffectType.DAMAGE or SkillEffectType.DAMAGE_UP or SkillEffectType.ATTACK_SPEED_UP or
        SkillEffectType.MOVE_SPEED_UP or SkillEffectType.SKILL_DAMAGE_UP or SkillEffectType.DAMAGE_DOWN or SkillEffectType.BUFF_REMOVAL);

    public object?[] Row(Sheets sheets) => Row(
        CreatureType.KNIGHT, Follows ? [(SkillEffectType.ATTACH_TARGET_EFFECT, Power)] : Effects, Action, Duration, Ticks,
        sheets.Name($"SKILL_NAME_{Id}", $"{Idea} ({Grade})"), sheets.Name($"SKILL_DESC_{Id}", Text));

    /// <summary>What goes on working on whom the skill has hit.</summary>
    public object?[]? FollowUp() => Follows ? Row(CreatureType.NONE, Effects, SkillActionType.DOT, 4, 4, "", "") : null;

    object?[] Row(
        CreatureType type, (SkillEffectType Type, double Value)[] effects, SkillActionType action, double duration, int ticks,
        string name, string desc) =>
    [
        type, Id, Id, 1, Creatures.Heroes, $"Skill/{Template}", Power > 0 ? $"SkillHitEffect/SwordHitMagic{Colour}" : "",
        Follows && type == CreatureType.KNIGHT ? Id : 0, $"skill_{Id}", Sound, Grade,
        Target, Target == SkillTarget.ME, action, ticks > 1, Move, Distance, SkillPos.CENTER,
        Sheets.Fill(2, effects.Select(static effect => effect.Type)),
        Move == SkillMoveType.FORWARD, 2, Math.Max(3, Apart * (Targets - 1)), 1, Targets, action == SkillActionType.INSTANT ? 0.3 : 0, duration, ticks, 100, Cooltime,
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
        SkillEffectType.DAMAGE or SkillEffectType.ATTACH_TARGET_EFFECT => Sheets.Round(Power * Whole / (Follows ? 4 : Ticks)),
        SkillEffectType.HEAL or SkillEffectType.FIXED_DAMAGE => Sheets.Round(effect.Value * Whole / Strength / Ticks),
        _ => effect.Value,
    };

    /// <summary>Shares and chances must stay below the whole: they only double.</summary>
    double Growth((SkillEffectType Type, double Value) effect) => effect.Type switch
    {
        SkillEffectType.DAMAGE or SkillEffectType.ATTACH_TARGET_EFFECT or SkillEffectType.HEAL or SkillEffectType.FIXED_DAMAGE =>
            Sheets.Round(Value(effect) * (Grown - 1) / 100),
        _ => Value(effect) / 100,
    };
}
