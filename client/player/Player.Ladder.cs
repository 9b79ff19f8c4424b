namespace Kestrune;

/// <summary>The league ladder: which league and rank a stage is, and how far the player has been promoted.</summary>
public sealed partial class Player
{
    /// <summary>The id of a promotion step's achievement is this plus the number of the step.</summary>
    const int PromotionBase = (int)AchievementDataId.RANK_PROMOTION - 1;

    /// <summary>The rank of a stage in its league, 1 at the last stage. There is no stage 0, so the first league has one rank fewer.</summary>
    public int GetLeagueRank(int stageNo)
    {
        foreach (var league in commonData.GetLeagueDatas())
        {
            if (stageNo < league.StartingRank)
                return league.StartingRank - stageNo;
            stageNo -= league.StartingRank;
        }

        return stageNo;
    }

    /// <summary>The league of the highest stage reached; 0 past the last league.</summary>
    public int GetCurrentLeagueId() => commonData.GetLeague(UserProperty.MaxStageNo)?.DataId ?? 0;

    public LeagueType GetCurrentLeague() => commonData.GetLeague(UserProperty.MaxStageNo)?.League ?? LeagueType.LEAGUE_NONE;

    /// <summary>
    /// The highest league that can be chosen for the idle battle: that of the highest stage, or the one before it at the league's first stage.
    /// Null past the last league.
    /// </summary>
    public int? HighestLeagueNo => commonData.GetLeague(UserProperty.MaxStageNo) is not { } league ? null
        : GetLeagueRank(UserProperty.MaxStageNo) == league.StartingRank ? league.DataId - 1 : league.DataId;

    /// <summary>Moves the league of the idle battle up or down, from the first to the highest one.</summary>
    public void ChangeCurrentLanguage(int count)
    {
        if (HighestLeagueNo is { } highest)
            propStorage.UpdateCurrentLeague(Math.Max(1, Math.Min(UserProperty.CurrentLeagueNo + count, highest)));
    }

    public bool IsInFirstLeague => GetCurrentLeague() <= LeagueType.LEAGUE_IRON;

    /// <summary>Whether the player has reached the last stage of the ladder.</summary>
    public bool IsAtTop => UserProperty.MaxStageNo >= commonData.MaxStageNo;

    /// <summary>Whether fights and skills can run automatically. In the first league this requires the removal of ads.</summary>
    public bool MayFightAlone => !IsInFirstLeague || AdsRemoved();

    public int GetMinStageNo(int leagueId) => leagueId < 2 ? 1 : Math.Max(1, StagesOf(leagueId - 1));

    public int GetMaxStageNo(int leagueId) => StagesOf(leagueId) - 1;

    public bool HasRank(int rank) => rank < 1 || propStorage.GetAchievement(PromotionBase + rank) != null;

    /// <summary>0 when no step is left.</summary>
    public int GetNextPromotionId()
    {
        foreach (var step in commonData.GetAchievementDatasByType(AchievementType.ACHIEVEMENT_RANK_PROMOTION) ?? [])
        {
            if (step.Id > PromotionBase && propStorage.GetAchievement(step.Id) == null)
                return step.Id - PromotionBase;
        }

        return 0;
    }

    public int GetCurrentPromotionId() => GameLogic.Instance.GetCurrentPromotionId(commonData, propStorage);

    int StagesOf(int leagues)
    {
        var sum = 0;
        var rows = commonData.GetLeagueDatas();
        for (var i = 0; i < leagues && i < rows.Count; i++)
            sum += rows[i].StartingRank;
        return sum;
    }
}
