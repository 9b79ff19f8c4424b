using System.IO.Compression;
using System.Text.RegularExpressions;
using Engine.Assets;
using GameStruct;

namespace Tests.Content;

public sealed partial class ReferenceTests
{
    /// <summary>Columns whose cells refer to rows of another table. To check another column, add a line.</summary>
    const string References = """
        random_box.random_reward_group_id -> random_reward.group_id
        shop.price_data_id -> grocery.id
        help.item_data_id -> grocery.id
        pet.cost_grocery_id -> grocery.id
        dimension_sword_info.levelup_item_id -> grocery.id
        package.iap_data_id -> iap.data_id
        premium_buff.iap_data_id -> iap.data_id
        pass.iap_id -> iap.data_id
        league.package_id -> iap.data_id
        pass.free_id -> achievement_pass.id achievement_event.id
        pass.paid_id -> achievement_pass.id achievement_event.id
        pass.preceding_achievement_id -> achievement_pass.id
        equipment_collection.achievement_id -> achievement.id
        military_rank.achievement_id -> achievement.id
        equipment.upgrade_id -> equipment_upgrade_ability.data_id
        equipment_collection.piece_* -> equipment.data_id
        equipment_collection.data_id -> equipment_collection_upgrade_ability.data_id
        dummy_info.e_* -> equipment.data_id
        dummy_info.s_* -> skill.group_id
        dummy_info.pet -> pet.data_id
        dummy_name.code -> nation_flag.code
        skill_transcendence.skill_id -> skill.group_id
        skill.hit_skill_id -> skill.group_id
        skill.sound_alias -> sound.alias
        map.sound_name -> sound.alias
        league.map_id -> map.data_id
        dungeon.map_id -> map.data_id
        raid.map_id -> map.data_id
        military_rank.map_id -> map.data_id
        defensive_battle.map_id -> map.data_id
        monster_race.bonus_map_id -> map.data_id
        defensive_battle.open_league_id -> league.data_id
        follower_quest.league_id -> league.data_id
        shop.league_limit -> league.data_id
        league.last_costume_id -> costume.data_id
        league.last_costume_weapon_id -> costume.data_id
        league.start_party_id -> monster_party.id
        league.end_party_id -> monster_party.id
        monster_party.monster_id -> creature.id
        monster_race.monster_id -> creature.id
        defensive_battle.monster_id_* -> creature.id
        event_dungeon.monster_* -> creature.id
        dimension_tower.creature_id -> creature.id
        dungeon.boss_id -> creature.id
        raid.boss_id -> creature.id
        devil_ability.boss_id -> creature.id
        military_rank.boss_id_* -> creature.id
        hero_transcendence.hero_id -> creature.id
        hero_passive.creature_id -> creature.id
        dimension_tower.unlock_condition_id -> dimension_tower.region_id
        dimension_sword_info.dimension_tower_id -> dimension_tower.region_id
        dungeon_reward.region_id -> dungeon.region_id
        training_info.preceding_training_id -> training_info.data_id
        ring_collection_ability.collection_id -> ring_collection.data_id
        ring_collection_ability.ring_id_* -> ring.data_id
        battle_contents.random_box -> random_box.data_id
        event_dungeon.randombox_id -> random_box.data_id
        """;

    /// <summary>Columns whose cells name a picture of an atlas, or a sound. The part after a slash is put before the name.</summary>
    const string Painted = """
        skill.icon_img -> UI_SkillIcon
        equipment.icon_img -> UI_Equipment
        grocery.icon -> UI_Item
        artifact_info.icon_img -> UI_Artifact
        ring.icon_img -> UI_Ring
        pet.icon_img -> UI_Pet
        elixir_info.icon_img -> UI_Potion
        elixir_info.bg_image -> UI_Potion
        medal_info.bronze_icon -> UI_Medal
        medal_info.silver_icon -> UI_Medal
        medal_info.gold_icon -> UI_Medal
        tattoo.ability -> UI_Tattoo/BlackRuneGrey_
        dimension_sword_info.icon_img -> UI_DimensionSword
        league.icon_img -> UI_LeagueIcon
        guild_emblem.icon_img -> UI_GuildMark
        nation_flag.icon_img -> UI_NationFlag
        iap.icon_img -> UI_CommonIcon
        random_box.icon -> UI_CommonIcon
        event_dungeon.icon_img -> UI_TreasurePlate
        event_dungeon.frame_img -> UI_Dungeon
        creature.icon_img -> UI_Boss UI_HeroStanding
        dungeon.boss_img -> UI_Boss
        raid.boss_img -> UI_Boss
        dimension_tower.boss_img -> UI_Boss
        devil_ability.boss_img -> UI_DevilsWorld
        monster_race.monster_img -> UI_Boss
        map.bg_image_* -> Land
        map.simeple_map_image -> UI_MonsterRaceMap
        costume.icon_img -> UI_Costume
        costume.face_icon -> UI_Costume
        costume.weapon_skin_name -> Hero/RIGHTHAND/
        appearance.head -> Hero/HEAD/
        appearance.hair -> Hero/HAIR/
        sound.path -> sounds
        """;

    /// <summary>The largest table, compressed and uncompressed, that can be sent in one frame.</summary>
    const int MostPackedBytes = 99400, MostBytes = 2000000;

    [Fact]
    public void Every_row_that_a_cell_names_exists()
    {
        var missing = from line in References.Split('\n')
                      let sides = line.Split(" -> ")
                      let source = sides[0].Split('.')
                      let known = sides[1].Split(' ')
                          .Select(target => target.Split('.')).SelectMany(target => Tables.Cells(target[0], target[1]))
                          .Select(cell => cell.Value).ToHashSet()
                      from cell in Tables.Cells(source[0], source[1])
                      where !known.Contains(cell.Value)
                      select $"{source[0]}, row {cell.Row}: {source[1]} {cell.Value} is not in {sides[1]}";
        Assert.Empty(missing);
    }

    [Fact]
    public void Every_picture_and_sound_that_a_cell_names_is_made()
    {
        var assets = Path.Combine(SourceTree.Root, "artifacts", "assets");
        var pictures = Pictures.Read(Path.Combine(assets, "pictures"));
        var missing = from line in Painted.Split('\n')
                      let sides = line.Split(" -> ")
                      let source = sides[0].Split('.')
                      from cell in Tables.Cells(source[0], source[1])
                      where !sides[1].Split(' ').Any(atlas => IsMade(atlas.Split('/', 2), cell.Value))
                      select $"{source[0]}, row {cell.Row}: {source[1]} {cell.Value} is not in {sides[1]}";
        Assert.Empty(missing);

        bool IsMade(string[] atlas, string name) => atlas[0] == "sounds" ? File.Exists(Path.Combine(assets, "sounds", name + ".wav"))
            : pictures.Find(atlas[0], string.Concat(atlas[1..]) + name) != null;
    }

    [Fact]
    public void Every_reward_names_something_that_can_be_given()
    {
        var faults = from table in Tables.Names
                     from row in Tables.Rows(table).Select((cells, i) => (Cells: cells, Number: i + 1))
                     from cell in row.Cells
                     where cell.Key.StartsWith("reward_type", StringComparison.Ordinal)
                     let number = cell.Key["reward_type".Length..]
                     let id = row.Cells.GetValueOrDefault("reward_data_id" + number) ?? row.Cells.GetValueOrDefault("reward_id" + number) ??
                         row.Cells.GetValueOrDefault("id") ?? ""
                     where !Exists(Enum.Parse<ItemType>(cell.Value), int.Parse(id))
                     select $"{table}, row {row.Number}: there is no {cell.Value} {id}";
        Assert.Empty(faults);

        static bool Exists(ItemType type, int id) => type switch
        {
            ItemType.NONE or ItemType.GOLD or ItemType.DIAMOND or ItemType.EXP => id == 0,
            ItemType.GROCERY => Tables.Game.GetGroceryData(id) != null,
            ItemType.EQUIPMENT => Tables.Game.GetEquipmentData(id) != null,
            ItemType.RANDOM_BOX => Tables.Game.GetRandomBoxData(id).Id == id,
            ItemType.ARTIFACT => Tables.Cells("artifact_info", "data_id").Any(cell => cell.Value == $"{id}"),
            ItemType.RING => Tables.Cells("ring", "data_id").Any(cell => cell.Value == $"{id}"),
            ItemType.PET => Tables.Cells("pet", "data_id").Any(cell => cell.Value == $"{id}"),
            ItemType.COSTUME => Tables.Cells("costume", "data_id").Any(cell => cell.Value == $"{id}"),
            _ => false,
        };
    }

    [Fact]
    public void Every_table_fits_one_frame()
    {
        foreach (var table in Tables.Names)
        {
            var bytes = File.ReadAllBytes(Tables.PathOf(table));
            using var packed = new MemoryStream();
            using (var zip = new GZipStream(packed, CompressionLevel.Optimal, true))
                zip.Write(bytes);
            Assert.True(bytes.Length <= MostBytes && packed.Length <= MostPackedBytes,
                $"{table}: {bytes.Length} bytes, packed {packed.Length}");
        }
    }

    [Fact]
    public void Every_rule_that_code_asks_for_has_a_value() =>
        Assert.Empty(AskedFor(RuleName(), Tables.Cells("rule_server", "id_alias").Select(cell => cell.Value).ToHashSet()));

    [Fact]
    public void Every_text_that_code_names_exists() =>
        Assert.Empty(AskedFor(TextName(), [.. Tables.Texts().Keys]));

    [Fact]
    public void Every_help_button_has_something_to_say()
    {
        var keys = Tables.Cells("help", "contents").Select(cell => cell.Value).ToHashSet();
        var layouts = Path.Combine(SourceTree.Root, "content", "layouts");
        Assert.Empty(from file in Directory.EnumerateFiles(layouts, "*.xml", SearchOption.AllDirectories)
                     from Match match in HelpKey().Matches(File.ReadAllText(file))
                     where !keys.Contains(match.Groups[1].Value)
                     select $"{Path.GetFileName(file)}: no help for {match.Groups[1]}");
    }

    static IEnumerable<string> AskedFor(Regex asked, HashSet<string> known) =>
        from folder in new[] { "client", "server", "model" }
        from file in Directory.EnumerateFiles(Path.Combine(SourceTree.Root, folder), "*.cs", SearchOption.AllDirectories)
        from Match match in asked.Matches(File.ReadAllText(file))
        where !known.Contains(match.Groups[1].Value)
        select $"{Path.GetFileName(file)} asks for {match.Groups[1]}, which nobody has written";

    [GeneratedRegex(@"GetRuleServer\(""([A-Z0-9_]+)""\)")]
    private static partial Regex RuleName();

    [GeneratedRegex(@"""((?:UI_)?TEXT_[A-Z0-9_]*[A-Z0-9])""")]
    private static partial Regex TextName();

    [GeneratedRegex(@"common/Help"".* key=""([^""]+)""")]
    private static partial Regex HelpKey();
}
