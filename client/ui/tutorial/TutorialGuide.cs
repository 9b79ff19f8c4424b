using static GameStruct.AchievementDataId;
using static Kestrune.UIMainMenu;

namespace Kestrune;

/// <summary>Where each tutorial quest is done, and which button to press there.</summary>
static class TutorialGuide
{
    static readonly Dictionary<AchievementDataId, TutorialQuestType> Screens = new()
    {
        [TUTORIAL_TRAINING_INSTANT_COMPLETE] = TutorialQuestType.TRAINING,
        [TUTORIAL_EQUIP_WEAPON] = TutorialQuestType.WEAPON,
        [TUTORIAL_WEAPON_ENHANCEMENT] = TutorialQuestType.WEAPON,
        [TUTORIAL_EQUIP_HELMET] = TutorialQuestType.HELMET,
        [TUTORIAL_HELMET_ENHANCEMENT] = TutorialQuestType.HELMET,
        [TUTORIAL_EQUIP_ARMOR] = TutorialQuestType.ARMOR,
        [TUTORIAL_ARMOR_ENHANCEMENT] = TutorialQuestType.ARMOR,
        [TUTORIAL_EQUIP_SKILL] = TutorialQuestType.SKILL,
        [TUTORIAL_SKILL_TRANSCENDENCE] = TutorialQuestType.SKILL,
        [TUTORIAL_ADS_BUFF_ITEM] = TutorialQuestType.AD_BUFF,
        [TUTORIAL_CHECK_LEAGUE_SCORE] = TutorialQuestType.MY_INFO,
        [TUTORIAL_CHANGE_USER_NAME] = TutorialQuestType.MY_INFO,
        [TUTORIAL_BUY_PET] = TutorialQuestType.PET,
    };

    /// <summary>How many quests of each stat and each reinforcement are guided. After that the player knows the way.</summary>
    const int GuidedRounds = 4;

    static readonly Dictionary<AchievementDataId, Step> Steps = [];

    /// <param name="SubMenu">The panel where the quest is done; NONE if it is not in the main menu.</param>
    /// <param name="Target">Returns the button to press on the open panel; null if no button has to be pointed at.</param>
    public sealed record Step(SubMenuType SubMenu, Func<TutorialQuestPopup, Node?> Target)
    {
        /// <summary>Whether the player has found the place, which ends the guidance.</summary>
        public Func<TutorialQuestPopup, bool> IsFound { get; init; } = static _ => false;
    }

    static TutorialGuide()
    {
        Guide(QuestSeries.OfStat.Values, GuidedRounds, SubMenuType.GROWTH_LEVEL,
            static (hand, row) => hand.PanelOf<UIGrowthLevel>()?.ItemList[row].UpgradeBtn.Node);
        Guide(QuestSeries.OfGrowth.Values, GuidedRounds, SubMenuType.GROWTH_REINFORCEMENT,
            static (hand, row) => hand.PanelOf<UIGrowthReinforcement>()?.ItemList[row].UpgradeBtn.Node);
        Guide(QuestSeries.OfMedal.Values, int.MaxValue, SubMenuType.GROWTH_MEDAL,
            static (hand, row) => hand.PanelOf<UIGrowthMedal>()?.ItemList.ElementAtOrDefault(row)?.ActionBtn.Node);
        Guide(QuestSeries.OfDraw.Values, int.MaxValue, SubMenuType.SHOP_SUMMON,
            static (hand, row) => hand.PanelOf<UIShopDraw>()?.ItemList[row].DrawBtn1.Node);
        foreach (var quest in QuestSeries.Training.Append(TUTORIAL_TRAINING_INSTANT_COMPLETE))
            Steps[quest] = new(SubMenuType.GROWTH_TRAINING, static _ => null);
        Steps[TUTORIAL_BUY_PET] = new(SubMenuType.GROWTH_PET, static _ => null);

        Steps[TUTORIAL_EQUIP_SKILL] = new(SubMenuType.SKILL_SKILL,
            static hand => OfSkill(hand, static card => card.DetailBtn.Interactable, static detail => detail.EquipBtn));
        Steps[TUTORIAL_SKILL_TRANSCENDENCE] = new(SubMenuType.SKILL_SKILL,
            static hand => OfSkill(hand, static card => card.CanGrow, static detail => detail.TranscendenceBtn));
        Steps[TUTORIAL_EQUIP_WEAPON] = new(SubMenuType.EQUIPMENT_MAIN_WEAPON, static hand => hand.PanelOf<UIEquipmentMainWeapon>()?.WayToFirstTab);
        Steps[TUTORIAL_EQUIP_HELMET] = new(SubMenuType.EQUIPMENT_SECONDARY_EQUIPMENT,
            static hand => hand.PanelOf<UIEquipmentSecondaryEquipment>()?.WayToFirstTab);
        Steps[TUTORIAL_EQUIP_ARMOR] = new(SubMenuType.EQUIPMENT_ARMOR, static _ => null);
        Steps[TUTORIAL_WEAPON_ENHANCEMENT] = new(SubMenuType.EQUIPMENT_MAIN_WEAPON, OfGear<UIEquipmentMainWeapon>);
        Steps[TUTORIAL_HELMET_ENHANCEMENT] = new(SubMenuType.EQUIPMENT_SECONDARY_EQUIPMENT, OfGear<UIEquipmentSecondaryEquipment>);
        Steps[TUTORIAL_ARMOR_ENHANCEMENT] = new(SubMenuType.EQUIPMENT_ARMOR, OfGear<UIEquipmentArmor>);

        Steps[TUTORIAL_ADS_BUFF_ITEM] = new(SubMenuType.NONE, static hand => hand.BuffItemBtn)
        {
            IsFound = static hand => hand.MenuIsOpen || hand.AdBuffItem.Active,
        };
        Steps[TUTORIAL_CHECK_LEAGUE_SCORE] = new(SubMenuType.NONE, static hand => OfHero(hand, static info => info.BtnLeagueInfo));
        Steps[TUTORIAL_CHANGE_USER_NAME] = new(SubMenuType.NONE, static hand => OfHero(hand, static info => info.BtnUserNameModification));

        Add(QuestSeries.OfStat.Values, TutorialQuestType.LEVEL);
        Add(QuestSeries.OfGrowth.Values, TutorialQuestType.REINFORCEMENT);
        Add(QuestSeries.OfMedal.Values, TutorialQuestType.MEDAL);
        Add(QuestSeries.OfDraw.Values, TutorialQuestType.DRAW);
        Add([QuestSeries.Training], TutorialQuestType.TRAINING);
    }

    /// <summary>The screen where a quest is done; NONE for quests that are done in the league.</summary>
    public static TutorialQuestType ScreenOf(AchievementDataId quest) => Screens.GetValueOrDefault(quest);

    /// <summary>Null for a quest that needs no guidance.</summary>
    public static Step? StepOf(AchievementDataId quest) => Steps.GetValueOrDefault(quest);

    // A panel's rows stand in the order of the series.
    static void Guide(IEnumerable<AchievementDataId[]> series, int rounds, SubMenuType subMenu, Func<TutorialQuestPopup, int, Node?> target)
    {
        foreach (var (row, quests) in series.Index())
        {
            foreach (var quest in quests.Take(rounds))
                Steps[quest] = new(subMenu, hand => target(hand, row));
        }
    }

    // Only a skill that the quest can be done with is pointed at.
    static Node? OfSkill(TutorialQuestPopup hand, Func<SkillCard, bool> fits, Func<SkillDetailPopup, Button> button)
    {
        if (!hand.SkillDetailPopup.Node.Active)
            return hand.PanelOf<UISkillSkill>()?.ItemList.FirstOrDefault(fits)?.DetailBtn.Node;

        var next = button(hand.SkillDetailPopup);
        return next.Interactable ? next.Node : null;
    }

    static Node? OfGear<T>(TutorialQuestPopup hand) where T : GearPanel =>
        hand.EquipmentPopup.Node.Active ? hand.EquipmentPopup.BtnAction.Node : hand.PanelOf<T>()?.WayToEnhance;

    static Node? OfHero(TutorialQuestPopup hand, Func<CharacterInfo, Button> button) =>
        hand.CharacterInfo.Node.Active ? button(hand.CharacterInfo).Node : hand.MenuIsOpen ? null : hand.CharacterInfoBtn;

    static void Add(IEnumerable<AchievementDataId[]> series, TutorialQuestType screen)
    {
        foreach (var quest in series.SelectMany(static quests => quests))
            Screens[quest] = screen;
    }
}
