using static Kestrune.NotificationType;

namespace Kestrune;

public sealed partial class UIMainMenu
{
    static readonly NotificationType[] Draws =
        [EQUIPMENT_DRAW_WEAPON_REWARD, EQUIPMENT_DRAW_HELMET_REWARD, EQUIPMENT_DRAW_ARMOR_REWARD, EQUIPMENT_DRAW_SKILL_REWARD];

    /// <summary>For each sub menu its icon, the rule that opens it, and the notifications for its red and its blue dot.</summary>
    public static readonly (string Icon, string Rule, NotificationType[] Red, NotificationType[] Blue)[] SubMenuInfo =
    [
        ("icon_energy", "", [HERO_SP_REMAINED], []),
        ("icon_anvil", "CONTENTS_LIMIT_FOR_REINFORCEMENT", [], []),
        ("icon_book", "CONTENTS_LIMIT_FOR_TRAINING", [HERO_TRAINING_AVAILABLE], []),
        ("icon_medal", "CONTENTS_LIMIT_FOR_MEDAL", [], []),
        ("icon_pet", "CONTENTS_LIMIT_FOR_PET", [], []),
        ("icon_die", "CONTENTS_LIMIT_FOR_FATE_MODIFICATION", [], []),
        ("icon_crown", "CONTENTS_LIMIT_FOR_ARTIFACT", [ARTIFACT_ENHANCEMENT_AVAILABLE], []),
        ("icon_drop", "CONTENTS_LIMIT_FOR_TATTOO", [], []),
        ("icon_potion", "CONTENTS_LIMIT_FOR_ELIXIR", [], [ELIXIR_LEVEL_UP_AVAILABLE]),
        ("icon_star", "CONTENTS_LIMIT_FOR_BAGUA", [], []),
        ("icon_ring", "CONTENTS_LIMIT_FOR_RING", [], [RING_COLLECTION_OPEN]),
        ("icon_sword", "CONTENTS_LIMIT_FOR_DIMENSION_SWORD", [], []),
        ("icon_sword", "", [], []),
        ("icon_shield", "", [], []),
        ("icon_armour", "", [], []),
        ("icon_chest", "", [EQUIPMENT_COLLECTION_REWARD], []),
        ("icon_book", "", [], [SKILL_ENHANCEMENT_AVAILABLE]),
        ("icon_gift", "", Draws, []),
        ("icon_bag", "", [SHOP_ADS_READY, DAILY_FREE_PACKAGE], []),
        ("finish_flag", "LEAGUE_LIMIT_FOR_MONSTER_RACE", [MONSTER_RACE_FREE_QUOTA_REMAINED], []),
        ("icon_friends", "LEAGUE_LIMIT_FOR_FOLLOWER", [FOLLOWER_CONTENT_REMAINING], []),
        ("icon_skull", "CONTENTS_LIMIT_FOR_RAID", [RAID_FREE_QUOTA_REMAINED, RAID_RANKING_REWARD_EXIST], []),
    ];

    static readonly (NotificationType[] Red, NotificationType[] Blue)[] MenuDots =
    [
        ([HERO_SP_REMAINED, HERO_TRAINING_AVAILABLE, ARTIFACT_ENHANCEMENT_AVAILABLE], [ELIXIR_LEVEL_UP_AVAILABLE]),
        ([EQUIPMENT_COLLECTION_REWARD], []),
        ([], [SKILL_ENHANCEMENT_AVAILABLE]),
        ([SHOP_ADS_READY, DAILY_FREE_PACKAGE, .. Draws], []),
        ([MONSTER_RACE_FREE_QUOTA_REMAINED, FOLLOWER_CONTENT_REMAINING], []),
        ([RAID_RANKING_REWARD_EXIST, RAID_FREE_QUOTA_REMAINED], []),
    ];

    /// <summary>The menu that each notification opens. Without a sub menu, the one chosen last is shown.</summary>
    static readonly Dictionary<NotificationType, (MenuType Menu, SubMenuType SubMenu)> Moves = new()
    {
        [HERO_TRAINING_AVAILABLE] = (MenuType.GROWTH, SubMenuType.GROWTH_TRAINING),
        [MEDAL_PROMOTION_AVAILABLE] = (MenuType.GROWTH, SubMenuType.GROWTH_MEDAL),
        [PET_AVAILABLE] = (MenuType.GROWTH, SubMenuType.GROWTH_PET),
        [ARTIFACT_ENHANCEMENT_AVAILABLE] = (MenuType.GROWTH, SubMenuType.GROWTH_ARTIFACT),
        [ELIXIR_LEVEL_UP_AVAILABLE] = (MenuType.GROWTH, SubMenuType.GROWTH_ELIXIR),
        [TATTOO_AVAILABLE] = (MenuType.GROWTH, SubMenuType.GROWTH_TATTOO),
        [RING_COLLECTION_OPEN] = (MenuType.GROWTH, SubMenuType.GROWTH_RING),
        [BAGUA_OPEN] = (MenuType.GROWTH, SubMenuType.GROWTH_BAUGA),
        [DIMENSION_SWORD_OPEN] = (MenuType.GROWTH, SubMenuType.GROWTH_DIMENSION_SWORD),
        [ASSIST_OPTION_OPEN] = (MenuType.GROWTH, SubMenuType.GROWTH_FATE_MODIFICATION),
        [RAID_FREE_QUOTA_REMAINED] = (MenuType.CHALLENGE, SubMenuType.CHALLENGE_RAID),
        [DUEL_FREE_QUOTA_REMAINED] = (MenuType.CHALLENGE, SubMenuType.NONE),
        [TOWER_FREE_QUOTA_REMAINED] = (MenuType.CHALLENGE, SubMenuType.NONE),
        [DEFENSIVE_BATTLE_FREE_QUOTA_REMAINED] = (MenuType.CHALLENGE, SubMenuType.NONE),
        [SKILL_SLOT_OPEN] = (MenuType.SKILL, SubMenuType.NONE),
        [EQUIPMENT_SUMMON_AVAILABLE] = (MenuType.SHOP, SubMenuType.SHOP_SUMMON),
    };

    static readonly Dictionary<TutorialQuestType, (MenuType Menu, SubMenuType SubMenu)> QuestScreens = new()
    {
        [TutorialQuestType.REINFORCEMENT] = (MenuType.GROWTH, SubMenuType.GROWTH_REINFORCEMENT),
        [TutorialQuestType.TRAINING] = (MenuType.GROWTH, SubMenuType.GROWTH_TRAINING),
        [TutorialQuestType.DRAW] = (MenuType.SHOP, SubMenuType.SHOP_SUMMON),
        [TutorialQuestType.WEAPON] = (MenuType.EQUIPMENT, SubMenuType.NONE),
        [TutorialQuestType.SKILL] = (MenuType.SKILL, SubMenuType.SKILL_SKILL),
    };

    // A sub menu belongs to the menu that its name begins with.
    static readonly SubMenuType[][] subMenuInfo =
        [.. Enumerable.Range((int)MenuType.GROWTH, (int)MenuType.CHALLENGE + 1).Select(static menu => SubMenusOf((MenuType)menu))];

    public enum MenuType { NONE = -1, GROWTH, EQUIPMENT, SKILL, SHOP, CONTENTS, CHALLENGE }

    public enum SubMenuType
    {
        NONE = -1, GROWTH_LEVEL, GROWTH_REINFORCEMENT, GROWTH_TRAINING, GROWTH_MEDAL, GROWTH_PET, GROWTH_FATE_MODIFICATION, GROWTH_ARTIFACT,
        GROWTH_TATTOO, GROWTH_ELIXIR, GROWTH_BAUGA, GROWTH_RING, GROWTH_DIMENSION_SWORD, EQUIPMENT_MAIN_WEAPON,
        EQUIPMENT_SECONDARY_EQUIPMENT, EQUIPMENT_ARMOR, EQUIPMENT_COLLECTION, SKILL_SKILL, SHOP_SUMMON, SHOP_GOODS, CONTENTS_MONSTER_RACE,
        CONTENTS_FOLLOWER, CHALLENGE_RAID, SubMenuType_End
    }

    static SubMenuType[] SubMenusOf(MenuType menu) =>
        [.. Enumerable.Range(0, (int)SubMenuType.SubMenuType_End).Select(static value => (SubMenuType)value)
            .Where(value => $"{value}".StartsWith($"{menu}_", StringComparison.Ordinal))];
}
