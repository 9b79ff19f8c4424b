using GameStruct;

/// <summary>How often something may still be done, until it recharges.</summary>
[Serializable]
public sealed class ContentQuotaProperty
{
    public long UserNo;
    public byte Type; // ContentQuotaType
    public byte SubType;
    public DateTime ChargingTime;
    public int Value;
}

[Serializable]
public sealed class AchievementProperty
{
    public long UserNo;
    public int Id;
    public int SubId; // the current step
    public int RepeatCount;
    public byte Finished;
    public DateTime ResetTime;
}

[Serializable]
public sealed class MailProperty
{
    public long InstanceId, UserNo;
    public string Title, Content;
    public ItemType AttachItemType;
    public int AttachItemId;
    public double Value;
    public DateTime ReceiveTime, ExpiredTime;
}

[Serializable]
public sealed class DungeonProperty
{
    public long UserNo;
    public int DataId;
    public short ClearStage;
}

[Serializable]
public sealed class DimensionTowerProperty
{
    public long UserNo;
    public int DataId;
    public short MaxKill;
}

[Serializable]
public sealed class DevilChallengeProperty
{
    public long UserNo;
    public int DataId;
    public double CurrentDamage, MaxDamage;
}

/// <summary>The followers of one grade: how many are available and how many were ever recruited.</summary>
[Serializable]
public sealed class FollowerProperty
{
    public long UserNo;
    public int Grade, Count, MaxCount;
}

[Serializable]
public sealed class FollowerQuestProperty
{
    public long UserNo;
    public int QuestIndex, DataId;
    public DateTime Finished;
    public byte Progress; // FollowerQuestProgressState
}

/// <summary>The duel record; the reward is still to be taken while <c>GetReward</c> is 0.</summary>
[Serializable]
public sealed class RankingProperty
{
    public long UserNo;
    public int Rating, MaxRating;
    public int DailyWin, DailyLose, DailyMonsterWin, DailyMonsterLose;
    public int Win, Lose, MonsterWin, MonsterLose;
    public int Rank, RewardRank;
    public byte GetReward;

    /// <summary>Counts a fight, for today and in total.</summary>
    public void Count(bool isWon, bool againstMonster)
    {
        var monster = againstMonster ? 1 : 0;
        if (isWon)
            (DailyWin, Win, DailyMonsterWin, MonsterWin) = (DailyWin + 1, Win + 1, DailyMonsterWin + monster, MonsterWin + monster);
        else
            (DailyLose, Lose, DailyMonsterLose, MonsterLose) = (DailyLose + 1, Lose + 1, DailyMonsterLose + monster, MonsterLose + monster);
    }

    public void BeginDay() => (DailyWin, DailyLose, DailyMonsterWin, DailyMonsterLose) = (0, 0, 0, 0);

    /// <summary>Keeps the higher counts of both records, as the lower ones lack the latest fights.</summary>
    public void KeepFightsOf(RankingProperty known)
    {
        if (known.Win + known.Lose > Win + Lose)
            (DailyWin, DailyLose, DailyMonsterWin, DailyMonsterLose) =
                (known.DailyWin, known.DailyLose, known.DailyMonsterWin, known.DailyMonsterLose);
        (Win, Lose) = (Math.Max(Win, known.Win), Math.Max(Lose, known.Lose));
        (MonsterWin, MonsterLose) = (Math.Max(MonsterWin, known.MonsterWin), Math.Max(MonsterLose, known.MonsterLose));
    }

    public void TakeFightsOf(RankingProperty other)
    {
        (DailyWin, DailyLose, DailyMonsterWin, DailyMonsterLose) = (other.DailyWin, other.DailyLose, other.DailyMonsterWin, other.DailyMonsterLose);
        (Win, Lose, MonsterWin, MonsterLose) = (other.Win, other.Lose, other.MonsterWin, other.MonsterLose);
    }
}

/// <summary>The raid record; a reward is still to be taken while its <c>Get...</c> mark is 0.</summary>
[Serializable]
public sealed class RaidRankingProperty
{
    public long UserNo;
    public double CurrentDamage, MaxDamage, TotalDamage;
    public int RewardRank;
    public byte GetReward;
    public int GuildRewardRank;
    public byte GetGuildReward;
}

[Serializable]
public sealed class LotteryTicketProperty
{
    public long UserNo;
    public int LotteryNumbers;
    public byte Win;
}
