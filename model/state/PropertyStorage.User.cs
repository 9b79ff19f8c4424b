using static GameStruct.PropertySyncType;

namespace GameStruct;

/// <summary>The user row, and the rankings that the server keeps.</summary>
public sealed partial class PropertyStorage
{
    public void SetProperty(UserProperty property)
    {
        UserProp = property;
        setDataChanged(USER);
    }

    UserProperty ChangeUser()
    {
        setDataChanged(USER);
        return UserProp;
    }

    public void UpdateLastUpdateTime(DateTime now) => ChangeUser().LastUpdated = now;
    public void UpdateCurrentLeague(int currentLeagueNo) => ChangeUser().CurrentLeagueNo = currentLeagueNo;
    public void UpdateCurrentStage(int currentStageNo) => ChangeUser().CurrentStageNo = currentStageNo;
    public void UpdateMaxStage(int maxStageNo) => ChangeUser().MaxStageNo = maxStageNo;
    public void UpdateWeeklyAttendanceDay(byte day) => ChangeUser().WeeklyAttendanceDay = day;
    public void UpdateFollowerQuestUpdateTime(DateTime updateTime) => ChangeUser().FollowerQuestUpdated = updateTime;
    public void UpdateUserName(string userName) => ChangeUser().UserName = userName;
    public void UpdateGuildNo(long guildNo) => ChangeUser().GuildNo = guildNo;
    public void UpdateTattooPage(byte page) => ChangeUser().TattooPage = page;
    public void UpdateAdvancedTattooPage(byte page) => ChangeUser().AdvancedTattooPage = page;
    public void UpdateAssistOptionPage(byte page) => ChangeUser().AssistOptionPage = page;
    public void UpdateBaguaPage(byte page) => ChangeUser().BaguaPage = page;
    public void UpdateActionSkillDeckIndex(byte index) => ChangeUser().ActionSkillDeckIndex = index;
    public void UpdateBattlePower(double battlePower) => ChangeUser().BattlePower = battlePower;
    public void UpdateCountryCode(string countryCode) => ChangeUser().CountryCode = countryCode;
    public void SetUserAgreement() => ChangeUser().UserAgreement = 1;

    /// <summary>Adds to the player's money; negative amounts are deducted.</summary>
    public void UpdateMoney(double addGold, long addDiamond)
    {
        var user = ChangeUser();
        user.Gold += addGold;
        user.Diamond += addDiamond;
    }

    public void SetBlock(byte reason, DateTime blockTime)
    {
        var user = ChangeUser();
        user.BlockReason = reason;
        user.BlockTime = blockTime;
    }

    public void UpdateAttendanceDay(byte day, DateTime updateTime)
    {
        var user = ChangeUser();
        user.AttendanceDay = day;
        user.AttendanceUpdated = updateTime;
    }

    /// <summary>Takes over the ranks from the server, but keeps the counts of fights where the client's are higher.</summary>
    public void SetRankingProperty(RankingProperty property)
    {
        if (RankingProp is { } known)
            property.KeepFightsOf(known);
        RankingProp = property;
        TellOfRanks();
    }

    public RankingProperty GetRankingProperty() => RankingProp;
    public void CountFight(bool isWon, bool againstMonster) => Change(RankingProp, RANKING)?.Count(isWon, againstMonster);
    public void BeginDayOfFights() => Change(RankingProp, RANKING)?.BeginDay();
    public void UpdateRating(int rating) => (RankingProp.Rating, RankingProp.MaxRating) = (rating, Math.Max(rating, RankingProp.MaxRating));

    public void UpdateDuelRank(int rank)
    {
        RankingProp.Rank = rank;
        TellOfRanks();
    }

    public void UpdateDuelRewardRank(int rank, byte getReward)
    {
        RankingProp.RewardRank = rank;
        RankingProp.GetReward = getReward;
        TellOfRanks();
    }

    public void SetRaidRankingProperty(RaidRankingProperty property)
    {
        RaidRankingProp = property;
        TellOfRanks();
    }

    public void UpdateRaidRewardRank(int rank, byte getReward)
    {
        RaidRankingProp.RewardRank = rank;
        RaidRankingProp.GetReward = getReward;
        TellOfRanks();
    }

    public void UpdateGuildRaidRewardRank(int rank, byte getReward)
    {
        RaidRankingProp.GuildRewardRank = rank;
        RaidRankingProp.GetGuildReward = getReward;
        TellOfRanks();
    }

    public void UpdateRaidInfo(double currentDamage, double maxDamage)
    {
        RaidRankingProp.CurrentDamage = currentDamage;
        RaidRankingProp.MaxDamage = maxDamage;
        TellOfRanks();
    }

    public void SetLotteryTicketProp(LotteryTicketProperty property) => LotteryTicketProp = property;
    public LotteryTicketProperty GetLotteryTicketProperty() => LotteryTicketProp;
    public void UpdateLotteryNumbers(int lotteryNumbers) => LotteryTicketProp.LotteryNumbers = lotteryNumbers;

    // Updates the screens without marking the section as changed, as the data comes from the server.
    void TellOfRanks() => Touched?.Invoke(this, RANKING);
}
