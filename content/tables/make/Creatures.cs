namespace Make;

/// <summary>Heroes, monsters and bosses: their names, pictures and base values.</summary>
static class Creatures
{
    public const int Heroes = 30, Variants = 6, FieldBosses = 5001, RaidBoss = 6001, DungeonBosses = 2001, RankHeroes = 3001, Hunted = 4001;

    /// <summary>Damage reduction of the monsters on the hunting ground. Without it, hunting would pay many times as much as the league.</summary>
    const double HuntedDefense = 0.5;

    public static readonly (string Key, string Idea, string[] Bosses)[] Families =
    [
        ("slime", "slime", ["Old Wobble, a slime as big as a barn", "Queen Treacle, with a crown sunk into her", "the Tar Duke, black and slow"]),
        ("bat", "bat", ["Velvet, who steals hats", "the Belfry Aunt, grey and enormous", "Redear, whose cry cracks glass"]),
        ("golem", "golem", ["Millstone Mads, still turning", "the Walking Wall, moss on its shoulders", "Kilnheart, glowing through its cracks"]),
        ("skeleton", "skeleton", ["Sir Rattle, polite to the last bone", "the Ferryman without a river", "the Drum Major in a rusty helmet"]),
        ("dragon", "dragon", ["Honeycomb, a drake fond of beehives", "Frostwhistle, whose breath sings", "Cinderwing, mother of chimneys"]),
        ("wolf", "wolf", ["Greymuzzle, leader of the orchard pack", "Moonlimp, three legs and no mercy", "the Ashen Hound"]),
        ("plant", "walking plant", ["Auntie Bramble, all thorns and berries", "the Pitcher King, hungry for boots",
            "Nightbloom, who opens once a year"]),
        ("ghost", "ghost", ["the Lamplighter, still on his round", "the Bride of Reedwater", "the Echo that came back alone"]),
        ("beetle", "beetle", ["Copperback, polished like a kettle", "the Plough, horn first", "Emerald Gran, older than the canyon"]),
        ("imp", "imp", ["Pocket, king of lost buttons", "Matchstick, who sets things right alight", "the Hush Clerk, who writes down names"]),
    ];

    /// <summary>The first word of the name and the look of each monster variant.</summary>
    static readonly (string Word, string Look)[] Colours =
    [
        ("sprout", "green and earthy, at home on the meadow"), ("puddle", "blue, wet or cool"), ("rosy", "pink and cheeky, small horns"),
        ("golden", "honey gold, proud"), ("dusk", "violet, glowing eyes"), ("cinder", "black with red eyes, touched by the Hush"),
    ];

    static readonly string[] People =
    [
        "the ringer's apprentice, you: teal coat, scarf and a white dove",
        "Bram, a baker's son who fights with a peel",
        "Tilda, goose girl with a loud whistle",
        "Oswin, a retired knight who naps before fights",
        "Marigold, gardener with shears like sabres",
        "Pike, ferryman, says one word a day",
        "Juniper, who brews courage in small bottles",
        "Hob, twice as strong as he thinks",
        "Sister Plum, a nun with a mean left hook",
        "Wick, a candle maker's boy, afraid of the dark",
        "Isolde, fencing teacher in a straw hat",
        "Corvin, who lost his shadow at cards",
        "Fennel, herbalist, never in a hurry",
        "Ragna, from the frost pass, barefoot in snow",
        "Lucan, a tailor whose cloak is a map",
        "Amber Jo, fastest blade of the canyon",
        "Dorrin, smith with a singing hammer",
        "Ysolt, owl keeper",
        "Piers, who counts stars aloud",
        "Morwen, storm reader with a copper staff",
        "Cassian, a prince who ran away to be useful",
        "Nell the Kettle, in home-made armour",
        "Abelard, librarian, throws the heavy books",
        "Sunniva, dancer with two fans of steel",
        "Old Tam, who rang the bells as a boy",
        "Velvet Ann, highway robber with manners",
        "Edda, who speaks with thunder",
        "Raoul, champion of a town that is gone",
        "Seren, a girl made of moonlight, or so she says",
        "the Silent Ringer, in white, who has no face to remember",
    ];

    static readonly string[] Orders =
    [
        "the Dovecote: keepers of the last doves", "the Millbrook Company", "the Reedwater Ferry", "the Kiln Guild", "the Star Stairs school",
    ];

    /// <summary>Ids of the bosses that attack from a distance: all dragons except the dungeon boss.</summary>
    public static readonly int[] Shooters =
        [RaidBoss, .. Enumerable.Range(0, 30).Where(static i => Families[i % Families.Length].Key == "dragon").Select(static i => FieldBosses + i)];

    /// <summary>The id of a monster: 101 to 106 are slimes, 201 to 206 bats.</summary>
    public static int Monster(int family, int variant) => (family + 1) * 100 + variant;

    public static string Key(int monster) => $"{Families[monster / 100 - 1].Key}_{monster % 100}";

    public static void Write(Sheets sheets)
    {
        for (var i = 0; i < Orders.Length; i++)
            sheets.Name($"ORGANIZATION_NAME_{i + 1}", Orders[i]);

        sheets.Write(
            "creature",
            "id type available grade prefab name_alias desc_alias organization_alias attack_range active_skill hp damage critical_prob " +
            "critical_damage critical_resist defense skill_damage attack_speed move_speed icon_img",
            [.. Knights(sheets), .. Monsters(sheets), .. Game(), .. Bosses(sheets)]);

        sheets.Write("monster_party", "id monster_id",
            Enumerable.Range(0, 11).Select(static id => Row(id, Hunted + Math.Max(0, id - 1))));
        sheets.Write("monster_race", "monster_id speed mental bonus_map_id monster_img", Families.Select(static (_, i) =>
        {
            var (monster, (speed, nerve)) = (Monster(i, 1 + i * 5 % Variants), Paces[i * 3 % Paces.Length]);
            return Row(monster, speed, nerve, i % 8 + 1, Key(monster));
        }));

        sheets.Write("hero_transcendence", "hero_id level required_hero_count m_l m_ps_l m_as_l",
            from hero in Enumerable.Range(1, Heroes)
            from level in Enumerable.Range(1, 10)
            let cap = PassiveCaps[Math.Min(level, PassiveCaps.Length) - 1]
            select Row(hero, level, level == 1 ? 1 : 2 * level, cap.HeroLevel, cap.Passive, 10 * level));
        sheets.Write("hero_passive", "creature_id passive_id type whole_class ability_type ability_value base_cost level_up_cost max_level",
            from hero in Enumerable.Range(1, Heroes)
            from passive in Passives.Select(static (passive, i) => (passive.Ability, passive.Value, Id: i + 1))
            select Row(hero, passive.Id, CreatureType.KNIGHT, false, passive.Ability, passive.Value, 5, 11, 100));
        sheets.Write("hero_passive_ability", "whole ability_type v_{100}",
            Passives.Select(static passive => passive.Ability).Distinct().Select(static ability =>
                Row(false, ability, Enumerable.Range(1, 100).Select(static level => 1 + level / 4d))));
    }

    /// <summary>Speed and nerve of the racing monsters, balanced so that each of them can win.</summary>
    static readonly (double Speed, int Nerve)[] Paces = [(2.8, 100), (3, 93), (3.25, 80), (3.5, 68), (3.75, 56)];

    /// <summary>Each passive skill raises the damage in one kind of battle. The last two raise the first two kinds further.</summary>
    static readonly (AbilityType Ability, double Value)[] Passives =
    [
        (AbilityType.DUNGEON_DAMAGE, 2), (AbilityType.RAID_DAMAGE, 2), (AbilityType.TOWER_DAMAGE, 2), (AbilityType.PROMOTION_DAMAGE, 2),
        (AbilityType.DEFENSIVE_BATTLE_DAMAGE, 2), (AbilityType.DUNGEON_DAMAGE, 3), (AbilityType.RAID_DAMAGE, 3),
    ];

    /// <summary>The highest passive skill level that each hero level allows.</summary>
    static readonly (int HeroLevel, int Passive)[] PassiveCaps =
        [(50, 20), (150, 30), (400, 40), (1000, 55), (2000, 70), (4000, 85), (10000, 100)];

    static IEnumerable<object?[]> Knights(Sheets sheets) => People.SelectMany((idea, i) =>
    {
        var name = sheets.Name($"HERO_NAME_{i + 1}", idea);
        var desc = sheets.Name($"HERO_DESC_{i + 1}", "a sentence or two about this hero");
        var order = $"ORGANIZATION_NAME_{i % Orders.Length + 1}";
        var grade = (ItemGrade)(i == 0 ? 0 : i * Gear.Grades / Heroes);
        // The first hero has no skill of its own; each of the others has one of its grade.
        var skill = i == 0 ? 0 : 2 * (int)grade + 1 + i % 2;
        return new[]
        {
            Row(i + 1, CreatureType.KNIGHT, true, grade, "Hero/Hero_New", name, desc, order, AttackRange.MELEE, skill, 120, 10, 0, 1.5, 0, 0,
                0, 1.3334, 4, $"hero_{i + 1}"),
            Row(RankHeroes + i, CreatureType.MONSTER, true, grade, "Enemy/RankHero", name, desc, order, AttackRange.MELEE, 0, 100, 10,
                1500, 1.5, 0, Manner.BossDefense, 0, 1, 3, $"hero_{i + 1}"),
        };
    }).OrderBy(static row => (int)row[0]!);

    static IEnumerable<object?[]> Monsters(Sheets sheets) =>
        from family in Families.Select(static (family, i) => (family.Key, family.Idea, Index: i))
        from variant in Enumerable.Range(1, Variants)
        let id = Monster(family.Index, variant)
        let colour = Colours[variant - 1]
        select Row(
            id, CreatureType.MONSTER, true, (ItemGrade)(4 * (variant - 1)), $"Monster/{family.Key}_{variant}",
            sheets.Name($"MONSTER_NAME_{id}", $"{colour.Word} {family.Idea}: {colour.Look}"), "", "", AttackRange.MELEE, 0, 20, 5, 500,
            1.5, 0, Manner.BossDefense, 0, 1, 2, $"{family.Key}_{variant}");

    /// <summary>Monsters of the hunting ground, with more damage reduction than others. They don't die from their own attack.</summary>
    static IEnumerable<object?[]> Game() => Families.Select(static (family, i) => Row(
        Hunted + i, CreatureType.MONSTER, true, ItemGrade.GRADE_1, $"Monster/{family.Key}_1", $"MONSTER_NAME_{Monster(i, 1)}", "", "",
        AttackRange.MELEE, 0, 20, 5, 500, 1.5, 0, HuntedDefense, 0, 1, 2, $"{family.Key}_1"));

    /// <summary>31 field bosses, three of each family and the dove; then the bosses of raid and dungeons, and the devil.</summary>
    static IEnumerable<object?[]> Bosses(Sheets sheets)
    {
        for (var i = 0; i < 31; i++)
        {
            var family = Families[i % Families.Length];
            var (number, last) = (i / Families.Length, i == 30);
            yield return Boss(FieldBosses + i, CreatureType.FIELD_BOSS, last ? "Boss/dove_1" : $"Boss/{family.Key}_{number + 1}",
                last ? "the Hushed Dove, grey, huge and sad" : family.Bosses[number],
                last ? "dove_boss_1" : $"{family.Key}_boss_{number + 1}");
        }

        yield return Boss(RaidBoss, CreatureType.RAID_BOSS, "Enemy/BlackDragon", "Vesper, the black dragon who swallowed a bell", "dragon_boss_raid");
        for (var region = 0; region < Ladder.Dungeons; region++)
        {
            var family = Contents.Dungeons[region].Family;
            yield return Boss(DungeonBosses + region, CreatureType.MONSTER, $"DungeonBoss/{family}", Contents.Dungeons[region].Boss,
                $"{family}_boss_1");
        }

        yield return Boss(Ladder.Devil, CreatureType.MONSTER, "Boss/imp_3", "the Hush Clerk's master, never seen whole", "imp_boss_3");

        object?[] Boss(int id, CreatureType type, string prefab, string idea, string icon) => Row(
            id, type, true, ItemGrade.GRADE_20, prefab, sheets.Name($"MONSTER_NAME_{id}", idea), "", "",
            Shooters.Contains(id) ? AttackRange.RANGE : AttackRange.MELEE, 0, 100, 10, 1000, 1.5, 0, Manner.BossDefense, 0, 1, 2, icon);
    }
}
