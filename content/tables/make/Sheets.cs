using System.Collections;
using System.Globalization;
using System.Security;
using System.Text;
using System.Text.RegularExpressions;

namespace Make;

/// <summary>Writes the tables, one row per line. A table whose rows changed gets a higher version, so that clients download it again.</summary>
sealed partial class Sheets(string folder)
{
    readonly SortedDictionary<string, List<string>> names = new(StringComparer.Ordinal);

    public static object?[] Row(params object?[] cells) => cells;

    /// <summary>Pads a list with empty cells, so that other columns can follow a series of columns.</summary>
    public static IEnumerable<object?> Fill<T>(int columns, IEnumerable<T> cells) =>
        cells.Select(static cell => (object?)cell).Concat(Enumerable.Repeat<object?>("", columns)).Take(columns);

    /// <summary>Rounds to three digits, which keeps the tables small. Values below 100 are shown in full, so they are rounded to quarters.</summary>
    public static double Round(double value) => Math.Round(value / Unit(value, 0.25)) * Unit(value, 0.25);

    /// <summary>Rounds values and makes each higher than the one before, so that no paid level is without effect.</summary>
    /// <param name="least">What can be seen of a value below a hundred.</param>
    public static IEnumerable<double> Rising(double least, IEnumerable<double> values)
    {
        var last = 0.0;
        foreach (var value in values)
        {
            var unit = Unit(Math.Max(last, value), least);
            yield return last = Math.Round(Math.Round(Math.Max(last + unit, value) / unit) * unit, 2);
        }
    }

    static double Unit(double value, double least) => Math.Abs(value) < 100 ? least : Math.Pow(10, Math.Floor(Math.Log10(Math.Abs(value))) - 2);

    /// <summary>Lists an alias in NAMES.md, with the idea from which its texts are written, and returns it.</summary>
    public string Name(string alias, string idea)
    {
        var family = Family().Match(alias).Value;
        if (!names.TryGetValue(family, out var lines))
            names[family] = lines = [];
        var line = $"- `{alias}` {idea}";
        if (!lines.Contains(line))
            lines.Add(line);
        return alias;
    }

    /// <summary>Columns are separated by blanks; <c>grade_{24}</c> is grade_1 to grade_24. A list in a row fills several cells.</summary>
    public void Write(string table, string columns, IEnumerable<object?[]> rows)
    {
        var heads = columns.Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(Spread).ToArray();
        var lines = rows.Select(row => Line(table, heads, row)).ToArray();
        var path = Path.Combine(folder, table + ".xml");
        var old = File.Exists(path) ? File.ReadAllText(path) : "";
        var version = Version().Match(old) is { Success: true } match ? int.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture) : 1;
        var text = Text(lines, version);
        if (old != "" && old != text)
            text = Text(lines, version + 1);
        if (old != text)
            File.WriteAllText(path, text);
    }

    public void WriteNames()
    {
        var text = new StringBuilder("""
            # What the tables name

            This page lists the text aliases of the tables, each with a short description for the authors of its texts and its picture.
            `make` writes it from the same lists as the tables. The game replaces `@0` and `@1` by numbers.

            Sardove is a chain of valleys that seven old bells kept in tune. White doves lived in the bells and carried wishes. One night
            the bells fell silent: the Hush came down from the mountains, beasts grew restless, and the doves scattered. The hero, a
            ringer's apprentice with one dove that stayed, climbs from league to league to ring the bells again.

            The number in an alias is also in the name of the picture:

            | atlas | pictures | aliases |
            | --- | --- | --- |

            """);
        foreach (var (atlas, pictures, aliases) in Atlases)
            text.Append("| ").AppendJoin(" | ", atlas, pictures, aliases).Append(" |\n");
        text.Append('\n');
        foreach (var (family, lines) in names)
            text.Append("## ").Append(family.TrimEnd('_')).Append("\n\n").AppendJoin('\n', lines).Append("\n\n");
        File.WriteAllText(Path.Combine(folder, "NAMES.md"), text.ToString().TrimEnd() + "\n");
    }

    /// <summary>Each atlas with examples of its pictures, and the aliases of their texts.</summary>
    static readonly (string Atlas, string Pictures, string Aliases)[] Atlases =
    [
        ("UI_Equipment, and skins of the hero", "`Sword_OneHand_Common1`, `Sword_TwoHand_...`, `Shield_...`, `Dagger_...`, `Armor_...`; " +
            "classes Common, Uncommon, Magic, Rare, Epic, Legendary, 1 to 4 each", "EQUIPMENT_NAME"),
        ("UI_SkillIcon", "`skill_1`", "SKILL_NAME"),
        ("UI_Item", "`item_blood_stone` ...", "GROCERY_NAME"),
        ("UI_Boss", "`slime_1` to `slime_6`, `slime_boss_1` to `slime_boss_3`; " +
            "families slime, bat, golem, skeleton, dragon, wolf, plant, ghost, beetle, imp", "MONSTER_NAME"),
        ("UI_HeroStanding", "`hero_1` to `hero_30`", "HERO_NAME"),
        ("UI_Pet, UI_Ring, UI_Artifact, UI_Potion", "`pet_1`, `ring_1`, `artifact_1`, `potion_1`",
            "PET_NAME, RING_NAME, ARTIFACT_NAME, ELIXIR_NAME"),
        ("UI_Costume", "`costume_1`, `costume_1_face`; weapons from 1001", "COSTUME_NAME"),
        ("UI_Medal", "`medal_1_bronze`, `medal_1_silver`, `medal_1_gold`", "MEDAL_NAME"),
        ("UI_DimensionSword", "`sword_1_1`", "SWORD_NAME"),
        ("UI_LeagueIcon, UI_GuildMark, UI_NationFlag", "`league_1`, `emblem_1`, `flag_kr`", "LEAGUE_NAME"),
        ("UI_MonsterRaceMap, Land", "`map_meadow`; `meadow_far`, `meadow_mid`, `meadow_near`", "MAP_NAME, in the order of the map table"),
        ("UI_CommonIcon", "`product_11`, `box_1`", "IAP_NAME, BOX_NAME"),
    ];

    static IEnumerable<string> Spread(string column)
    {
        var series = Series().Match(column);
        return series.Success
            ? Enumerable.Range(1, int.Parse(series.Groups[2].Value, CultureInfo.InvariantCulture))
                .Select(n => $"{series.Groups[1]}{n}{series.Groups[3]}")
            : [column];
    }

    static string Line(string table, string[] heads, object?[] row)
    {
        var cells = row.SelectMany(Flat).ToArray();
        if (cells.Length > heads.Length)
            throw new InvalidDataException($"{table}: {cells.Length} cells for {heads.Length} columns: {string.Join(' ', cells)}");
        return string.Concat(cells.Select((cell, i) => cell == "" ? "" : $"<{heads[i]}>{SecurityElement.Escape(cell)}</{heads[i]}>"));
    }

    static IEnumerable<string> Flat(object? cell) => cell switch
    {
        null or false => [""],
        true => ["y"],
        string text => [text],
        Enum member => [$"{member}"],
        IFormattable number => [number.ToString(null, CultureInfo.InvariantCulture)],
        IEnumerable list => list.Cast<object?>().SelectMany(Flat),
        _ => throw new ArgumentException($"{cell}", nameof(cell)),
    };

    static string Text(string[] lines, int version)
    {
        var text = new StringBuilder("<root>\n");
        for (var i = 0; i < lines.Length; i++)
            text.Append("<item>").Append(i == 0 ? $"<version>{version}</version>" : "").Append(lines[i]).Append("</item>\n");
        return text.Append("</root>\n").ToString();
    }

    [GeneratedRegex(@"^(.*)\{(\d+)\}(.*)$")]
    private static partial Regex Series();

    [GeneratedRegex(@"<version>(\d+)</version>")]
    private static partial Regex Version();

    [GeneratedRegex(@"^[A-Z]+_[A-Z]+_?")]
    private static partial Regex Family();
}
