using static GameStruct.AchievementDataId;
using static Kestrune.UIMainMenu;

namespace Kestrune;

/// <summary>Where each of the newcomer's quests is done.</summary>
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

    /// <summary>The later levels and growths are old friends: nobody has to be shown the way any more.</summary>
    const int GuidedRounds = 4;

    static readonly Dictionary<AchievementDataId, Step> Steps = [];

    /// <param name="Target">What to press on the open panel; null where it speaks for itself.</param>
    public sealed record Step(SubMenuType SubMenu, Func<UIMainMenu, Node?> Target);

    static TutorialGuide()
    {
        Guide(QuestSeries.OfStat.Values, GuidedRounds, SubMenuType.GROWTH_LEVEL,
            static (menu, row) => menu.PanelOf<UIGrowthLevel>(SubMenuType.GROWTH_LEVEL)?.ItemList[row].UpgradeBtn.Node);
        Guide(QuestSeries.OfGrowth.Values, GuidedRounds, SubMenuType.GROWTH_REINFORCEMENT,
            static (menu, row) => menu.PanelOf<UIGrowthReinforcement>(SubMenuType.GROWTH_REINFORCEMENT)?.ItemList[row].UpgradeBtn.Node);
        Guide(QuestSeries.OfMedal.Values, int.MaxValue, SubMenuType.GROWTH_MEDAL,
            static (menu, row) => menu.PanelOf<UIGrowthMedal>(SubMenuType.GROWTH_MEDAL)?.ItemList.ElementAtOrDefault(row)?.ActionBtn.Node);
        Guide([[TUTORIAL_TRAINING_INSTANT_COMPLETE], QuestSeries.Training], int.MaxValue, SubMenuType.GROWTH_TRAINING, static (_, _) => null);
        Guide([[TUTORIAL_BUY_PET]], 1, SubMenuType.GROWTH_PET, static (_, _) => null);
        Add(QuestSeries.OfStat.Values, TutorialQuestType.LEVEL);
        Add(QuestSeries.OfGrowth.Values, TutorialQuestType.REINFORCEMENT);
        Add(QuestSeries.OfMedal.Values, TutorialQuestType.MEDAL);
        Add(QuestSeries.OfDraw.Values, TutorialQuestType.DRAW);
        Add([QuestSeries.Training], TutorialQuestType.TRAINING);
    }

    /// <summary>None for what is won in the league.</summary>
    public static TutorialQuestType ScreenOf(AchievementDataId quest) => Screens.GetValueOrDefault(quest);

    /// <summary>None for what stands on the main screen itself.</summary>
    public static SubMenuType SubMenuOf(TutorialQuestType screen) => screen switch
    {
        TutorialQuestType.LEVEL => SubMenuType.GROWTH_LEVEL,
        TutorialQuestType.REINFORCEMENT => SubMenuType.GROWTH_REINFORCEMENT,
        TutorialQuestType.TRAINING => SubMenuType.GROWTH_TRAINING,
        TutorialQuestType.MEDAL => SubMenuType.GROWTH_MEDAL,
        TutorialQuestType.PET => SubMenuType.GROWTH_PET,
        TutorialQuestType.WEAPON => SubMenuType.EQUIPMENT_MAIN_WEAPON,
        TutorialQuestType.HELMET => SubMenuType.EQUIPMENT_SECONDARY_EQUIPMENT,
        TutorialQuestType.ARMOR => SubMenuType.EQUIPMENT_ARMOR,
        TutorialQuestType.SKILL => SubMenuType.SKILL_SKILL,
        TutorialQuestType.DRAW => SubMenuType.SHOP_SUMMON,
        _ => SubMenuType.NONE,
    };

    /// <summary>Null for a quest that needs no guidance.</summary>
    public static Step? StepOf(AchievementDataId quest) => Steps.GetValueOrDefault(quest);

    // A panel's rows stand in the order of the series.
    static void Guide(IEnumerable<AchievementDataId[]> series, int rounds, SubMenuType subMenu, Func<UIMainMenu, int, Node?> target)
    {
        foreach (var (row, quests) in series.Index())
        {
            foreach (var quest in quests.Take(rounds))
                Steps[quest] = new(subMenu, menu => target(menu, row));
        }
    }

    static void Add(IEnumerable<AchievementDataId[]> series, TutorialQuestType screen)
    {
        foreach (var quest in series.SelectMany(static quests => quests))
            Screens[quest] = screen;
    }
}
