using static GameStruct.PropertySyncType;

namespace GameStruct;

/// <summary>Quotas, mails, achievements, contents and followers.</summary>
public sealed partial class PropertyStorage
{
    public bool AddContentQuota(ContentQuotaProperty prop) =>
        Inner(ContentQuotaList, (ContentQuotaType)prop.Type).TryAdd(prop.SubType, prop) ? setDataChanged(CONTENT_QUOTA)
        : Refuse($"already exists, userNo:{prop.UserNo}, type:{prop.Type}, subType:{prop.SubType}");

    public ContentQuotaProperty? GetContentQuota(ContentQuotaType type, int subType) =>
        Find(Find(ContentQuotaList, type), subType);

    public void UpdateContentQuota(ContentQuotaType type, int subType, DateTime chargingTime, int value)
    {
        if (Change(GetContentQuota(type, subType), CONTENT_QUOTA) is { } quota)
            (quota.ChargingTime, quota.Value) = (chargingTime, value);
    }

    /// <summary>Mails have no changed flag, as every synchronisation sends all of them.</summary>
    public bool AddMail(MailProperty mail)
    {
        Touched?.Invoke(this, SEND_ALL);
        return MailList.TryAdd(mail.InstanceId, mail);
    }

    public void RemoveMail(MailProperty mail)
    {
        Touched?.Invoke(this, SEND_ALL);
        MailList.Remove(mail.InstanceId);
    }

    public List<MailProperty> GetAllMail() => [.. MailList.Values];
    public int GetMailCount() => MailList.Count;

    public bool AddAchievement(AchievementProperty prop) =>
        AchievementList.TryAdd(prop.Id, prop) && setDataChanged(ACHIEVEMENT);

    public AchievementProperty? GetAchievement(int id) => Find(AchievementList, id);

    /// <summary>Called so often that it does not mark the section as changed; <see cref="SetAchievementDataChanged"/> does.</summary>
    public void UpdateAchievementRepeatCount(int id, int repeatCount) => GetAchievement(id)?.RepeatCount = repeatCount;

    public void UpdateAchievementReward(int id, byte finished, DateTime resetTime)
    {
        if (GetAchievement(id) is not { } achievement)
            return;
        achievement.ResetTime = resetTime;
        if (achievement.Finished == finished)
            return;
        achievement.Finished = finished;
        setDataChanged(ACHIEVEMENT);
    }

    public void UpdateAchievementSubId(int id, int subId) => Change(GetAchievement(id), ACHIEVEMENT)?.SubId = subId;

    public bool AddDungeon(DungeonProperty prop) => Add(DungeonList, DUNGEON, prop, prop.DataId, prop.UserNo);

    public DungeonProperty? GetDungeon(int dataId) => Find(DungeonList, dataId);
    public void UpdateDungeon(int dataId, short stage) => Change(GetDungeon(dataId), DUNGEON)?.ClearStage = stage;

    public bool AddDimensionTower(DimensionTowerProperty prop) =>
        Add(DimensionTowerList, DIMENSION_TOWER, prop, prop.DataId, prop.UserNo);

    public DimensionTowerProperty? GetDimensionTower(int id) => Find(DimensionTowerList, id);

    public void UpdateDimensionTower(int id, short maxKill) =>
        Change(GetDimensionTower(id), DIMENSION_TOWER)?.MaxKill = maxKill;

    public bool AddDevilChallenge(DevilChallengeProperty prop) =>
        Add(DevilChallengeList, DEVIL_CHALLENGE, prop, prop.DataId, prop.UserNo);

    public DevilChallengeProperty? GetDevilChallenge(int dataId) => Find(DevilChallengeList, dataId);

    public void UpdateDevilChallenge(int dataId, double currentDamage, double maxDamage)
    {
        if (Change(GetDevilChallenge(dataId), DEVIL_CHALLENGE) is { } challenge)
            (challenge.CurrentDamage, challenge.MaxDamage) = (currentDamage, maxDamage);
    }

    public bool AddFollower(FollowerProperty prop) =>
        FollowerList.TryAdd(prop.Grade, prop) ? setDataChanged(FOLLOWER)
        : Refuse($"already exists, userNo:{prop.UserNo}, Grade:{prop.Grade}");

    public FollowerProperty? GetFollower(int grade) => Find(FollowerList, grade);

    /// <summary>Adds to both counts.</summary>
    public void UpdateFollower(int grade, int count, int maxCount)
    {
        if (Change(GetFollower(grade), FOLLOWER) is not { } follower)
            return;
        follower.Count += count;
        follower.MaxCount += maxCount;
    }

    /// <summary>Appends a quest. Its index in the list is its slot.</summary>
    public bool AddFollowerQuest(FollowerQuestProperty prop)
    {
        FollowerQuestList.Add(prop);
        return setDataChanged(FOLLOWER_QUEST);
    }

    public FollowerQuestProperty? GetFollowerQuest(int index) => Find(FollowerQuestList, index);
    public int GetFollowerQuestCount() => FollowerQuestList.Count;

    public void UpdateFollowerQuest(int index, DateTime finished, byte progress)
    {
        if (Change(GetFollowerQuest(index), FOLLOWER_QUEST) is { } quest)
            (quest.Finished, quest.Progress) = (finished, progress);
    }
}
