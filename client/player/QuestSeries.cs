namespace Kestrune;

/// <summary>Series of tutorial quests: an enum member, and those with the same name and the suffixes _2, _3 and so on.</summary>
static class QuestSeries
{
    public static readonly Dictionary<StatType, AchievementDataId[]> OfStat = new()
    {
        [StatType.STR] = Of("LEVEL_STR"),
        [StatType.HP] = Of("LEVEL_HP"),
        [StatType.CRI] = Of("LEVEL_CRI"),
        [StatType.LUCK] = Of("LEVEL_LUCK"),
    };

    public static readonly Dictionary<AbilityType, AchievementDataId[]> OfGrowth = new()
    {
        [AbilityType.DAMAGE] = Of("GROWTH_DAMAGE"),
        [AbilityType.HP] = Of("GROWTH_HP"),
        [AbilityType.CRITICAL_PROB] = Of("GROWTH_CRITICAL_PROB"),
    };

    public static readonly Dictionary<AbilityType, AchievementDataId[]> OfMedal = new()
    {
        [AbilityType.HP] = Of("MEDAL_HP"),
        [AbilityType.DAMAGE] = Of("MEDAL_DAMAGE"),
        [AbilityType.CRITICAL_DAMAGE] = Of("MEDAL_CRITICAL_DAMAGE"),
        [AbilityType.CRITICAL_RESIST] = Of("MEDAL_CRITICAL_RESIST"),
        [AbilityType.DEFENSE] = Of("MEDAL_DEFENSE"),
        [AbilityType.ATTACK_SPEED] = Of("MEDAL_ATTACK_SPEED"),
        [AbilityType.SKILL_DAMAGE] = Of("MEDAL_SKILL_DAMAGE"),
    };

    public static readonly Dictionary<DrawType, AchievementDataId[]> OfDraw = new()
    {
        [DrawType.DRAW_WEAPON] = Of("DRAW_WEAPON"),
        [DrawType.DRAW_SECONDARY] = Of("DRAW_HELMET"),
        [DrawType.DRAW_ARMOR] = Of("DRAW_ARMOR"),
        [DrawType.DRAW_SKILL] = Of("DRAW_SKILL"),
    };

    public static readonly AchievementDataId[] Training = Of("TRAINING_COMPLETE");

    /// <summary>The quests for reaching a stage, including those for reaching the bronze and silver leagues.</summary>
    public static readonly AchievementDataId[] LeagueWins =
        [.. Of("LEAGUE_WIN").Append(AchievementDataId.TUTORIAL_ACHIEVE_BRONZE).Append(AchievementDataId.TUTORIAL_ACHIEVE_SILVER).Order()];

    static AchievementDataId[] Of(string name)
    {
        var quests = new List<AchievementDataId>();
        for (var text = "TUTORIAL_" + name; Enum.TryParse<AchievementDataId>(text, out var quest); text = $"TUTORIAL_{name}_{quests.Count + 1}")
            quests.Add(quest);
        return [.. quests];
    }
}
