namespace GameStruct;

/// <summary>Lookups that depend on the order of the rows.</summary>
public sealed partial class CommonData
{
    /// <summary>The league that a stage of the ladder belongs to; null beyond the last.</summary>
    public LeagueData? GetLeague(int totalRank)
    {
        foreach (var league in leagueData)
        {
            totalRank -= league.StartingRank;
            if (totalRank < 0)
                return league;
        }

        return null;
    }

    public VipData? GetVipDataByPoint(int point) => Reached(vipData, row => row.VipPoint <= point);

    public SkillIntegrationLevelData? GetSkillIntegrationLevelData(int levelSum) =>
        Reached(skillIntegrationLevelData, row => row.LevelSum <= levelSum);

    /// <summary>The reward for the highest threshold that the damage exceeds. Damage equal to a threshold is not enough.</summary>
    public DevilChallengeRewardData? GetDevilChallengeReward(int dataId, double damage) =>
        Reached(Find(devilChallengeRewardData, dataId), row => row.Damage < damage);

    /// <summary>The lowest grade that is announced to players of that league.</summary>
    public ItemGrade GetSystemMsgItemGrade(SystemMsgType type, LeagueType league) =>
        Find(systemChatData, type)?.Find(row => row.League >= league)?.Grade ?? ItemGrade.GRADE_None;

    public int GetCurrentMaxPassiveSkill(int heroId, int heroLevel)
    {
        if (Find(heroTranscendenceData, heroId) is not { } rows)
            return 0;
        return rows.Values.LastOrDefault(row => row.MaxLevel <= heroLevel, rows[1]).MaxPassiveSkillLevel;
    }

    /// <summary>The hero level at which the highest level of passive skills rises next; 0 if there is none.</summary>
    public int GetNextHeroLevelToExpandPassiveSkillMaxLevel(int heroId, int heroLevel)
    {
        if (Find(heroTranscendenceData, heroId) is not { } rows)
            return 0;

        var level = Math.Max(heroLevel, rows[1].MaxLevel);
        return rows.Values.FirstOrDefault(row => row.MaxLevel > level)?.MaxLevel ?? 0;
    }

    public int GetIapIdFromPass(int paidAchievementId)
    {
        for (var type = PassType.PASS_NORMAL; type <= PassType.PASS_EVENT; type++)
        {
            if (Find(passData, type)?.Find(row => row.PaidPassAchievementId == paidAchievementId) is { } pass)
                return pass.IapId;
        }

        return 0;
    }

    /// <summary>Searches only the equipment that the player's heroes can wear.</summary>
    public EquipmentData? GetEquipmentData(int id)
    {
        for (var type = EquipmentType.MAIN_WEAPON; type <= EquipmentType.ARMOR; type++)
        {
            if (GetEquipmentData(type, CreatureType.KNIGHT, id) is { } equipment)
                return equipment;
        }

        return null;
    }

    /// <summary>Whether the text contains a banned word.</summary>
    public bool IsInsultText(string text)
    {
        foreach (var word in insultData.Keys)
        {
            if (text.Contains(word, StringComparison.OrdinalIgnoreCase))
                return true;
        }

        return false;
    }
}
