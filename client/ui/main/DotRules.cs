using static GameStruct.PropertySyncType;
using static Kestrune.NotificationType;

namespace Kestrune;

/// <summary>The rule for each red dot, and the sections of the state that it reads. A dot without a rule is never on.</summary>
sealed class DotRules
{
    const byte QuestWaits = (byte)FollowerQuestProgressState.NOT_CONFIRM;
    const byte QuestIsDone = (byte)FollowerQuestProgressState.GET_REWARD;

    readonly Func<bool>?[] rules = new Func<bool>?[(int)NotificationType_End];

    /// <summary>For each section the kinds that read it.</summary>
    readonly List<NotificationType>[] readers = [.. Enumerable.Range(0, (int)PROPERTY_SYNC_END).Select(static _ => new List<NotificationType>())];

    DateTime next;

    public DotRules()
    {
        Add(BUFF_ADS_READY, Any(Tables.GetAdBuffDatas(), IsBlessingReady), ITEM, CONTENT_QUOTA, ACHIEVEMENT);
        Add(SHOP_ADS_READY, Any(Offers(IapType.IAP_ADS), row => Left(ContentQuotaType.ADS_ITEM, row.DataId) >= 1 && HasRested(row)),
            ITEM, CONTENT_QUOTA);
        Add(EVENT_ADS_READY, Any(Offers(IapType.IAP_EVENT_ADS), row => Left(ContentQuotaType.ADS_EVENT_ITEM) >= 1 && HasRested(row)),
            ITEM, CONTENT_QUOTA);
        Add(DAILY_FREE_PACKAGE, Any(Offers(IapType.IAP_DAILY_FREE_PACKAGE), static row => !IsBought(row.DataId)), ITEM);
        Add(EVENT_DAILY_FREE_PACKAGE, Any(Offers(IapType.IAP_EVENT_DAILY_FREE_PACKAGE), static row => !IsBought(row.DataId)), ITEM);

        Add(ACHIEVEMENT_DAILY_COMPLETED, AnyFinished(AchievementType.ACHIEVEMENT_DAILY), ACHIEVEMENT);
        Add(ACHIEVEMENT_REPEAT_COMPLETED, AnyFinished(AchievementType.ACHIEVEMENT_REPEAT), ACHIEVEMENT);
        Add(ACHIEVEMENT_PERMANENT_COMPLETED, AnyFinished(AchievementType.ACHIEVEMENT_PERMANENT), ACHIEVEMENT);
        Add(ACHIEVEMENT_PASS_COMPLETED, AnyPassFinished(AchievementType.ACHIEVEMENT_PASS, IapType.IAP_PASS_PACKAGE), ACHIEVEMENT, ITEM);
        Add(ACHIEVEMENT_EVENT_PASS_COMPLETED, AnyPassFinished(AchievementType.ACHIEVEMENT_EVENT_PASS, IapType.IAP_EVENT_PASS_PACKAGE),
            ACHIEVEMENT, ITEM);
        Add(ACHIEVEMENT_EVENT_COMPLETED, AnyFinished(AchievementType.ACHIEVEMENT_EVENT), ACHIEVEMENT);
        Add(ACHIEVEMENT_VIP_COMPLETED, AnyFinished(AchievementType.ACHIEVEMENT_VIP), ACHIEVEMENT);
        Add(EQUIPMENT_COLLECTION_REWARD, AnyFinished(AchievementType.ACHIEVEMENT_EQUIPMENT_COLLECTION), ACHIEVEMENT);
        Add(HERO_PROMOTION_REWARD, AnyFinished(AchievementType.ACHIEVEMENT_RANK_PROMOTION), ACHIEVEMENT);
        Add(EQUIPMENT_DRAW_WEAPON_REWARD, static () => IsFinished((int)AchievementDataId.DRAW_REWARD_WEAPON), ACHIEVEMENT);
        Add(EQUIPMENT_DRAW_HELMET_REWARD, static () => IsFinished((int)AchievementDataId.DRAW_REWARD_HELMET), ACHIEVEMENT);
        Add(EQUIPMENT_DRAW_ARMOR_REWARD, static () => IsFinished((int)AchievementDataId.DRAW_REWARD_ARMOR), ACHIEVEMENT);
        Add(EQUIPMENT_DRAW_SKILL_REWARD, static () => IsFinished((int)AchievementDataId.DRAW_REWARD_SKILL), ACHIEVEMENT);

        Add(HERO_SP_REMAINED, static () => Storage.GetHeroStatus(CreatureType.KNIGHT)?.StatPoint > 0, HERO_STATUS);
        Add(HERO_TRAINING_AVAILABLE, "CONTENTS_LIMIT_FOR_TRAINING", Any([.. Tables.GetTrainingInfoDatas().Values], CanTrain), TRAINING);
        for (var kind = HERO_KNIGHT_TRANSCENDENCE_AVAILABLE; kind <= HERO_MAGE_TRANSCENDENCE_AVAILABLE; kind++)
        {
            var order = kind - HERO_KNIGHT_TRANSCENDENCE_AVAILABLE;
            var type = CreatureType.KNIGHT + order;
            Add(kind, Any([.. Enumerable.Range(100 * order + 1, HeroDetailPopup.Heroes)], id => CanTranscend(type, id)), HERO);
        }

        Add(MEDAL_PROMOTION_AVAILABLE, "CONTENTS_LIMIT_FOR_MEDAL", Any(Tables.GetMedalInfoDatas(MedalType.NORMAL), CanRaiseMedal), MEDAL);
        Add(ELIXIR_LEVEL_UP_AVAILABLE, "CONTENTS_LIMIT_FOR_ELIXIR", Any(Tables.GetElixirInfoDatas(ElixirType.NORMAL), CanRaiseElixir), ELIXIR);
        Add(ARTIFACT_ENHANCEMENT_AVAILABLE, "CONTENTS_LIMIT_FOR_ARTIFACT", Any(Tables.GetArtifactInfoDatas(), static row =>
            Storage.GetArtifact(row.AbilityType) is { Count: >= 1 } own && own.Level < row.MaxLevel), ARTIFACT);
        Add(TATTOO_AVAILABLE, "CONTENTS_LIMIT_FOR_TATTOO", static () => true);

        Add(RAID_FREE_QUOTA_REMAINED, "CONTENTS_LIMIT_FOR_RAID", static () => Left(ContentQuotaType.RAID_FREE_ENTRANCE) >= 1, CONTENT_QUOTA);
        Add(RAID_RANKING_REWARD_EXIST,
            static () => Storage.RaidRankingProp is { RewardRank: >= 1, GetReward: 0 } or { GuildRewardRank: >= 1, GetGuildReward: 0 }, RANKING);
        Add(MONSTER_RACE_FREE_QUOTA_REMAINED, "LEAGUE_LIMIT_FOR_MONSTER_RACE", static () => Left(ContentQuotaType.MONSTER_RACE) >= 1, CONTENT_QUOTA);
        Add(FOLLOWER_CONTENT_REMAINING, "LEAGUE_LIMIT_FOR_FOLLOWER", FollowersWait, CONTENT_QUOTA, FOLLOWER, FOLLOWER_QUEST);

        // SEND_ALL stands for the mails, which travel with every synchronisation.
        Add(MAIL_REMAINED, static () => Storage.GetMailCount() > 0, SEND_ALL);
        // Chat messages are not part of the state: code that changes them calls Player.RefreshChatDots.
        Add(NEW_CHATTING,
            static () => Player.HasNews(ChatType.CHAT) || Player.HasNews(ChatType.GUILD_CHAT) || Player.HasNews(ChatType.WHOLE_CHAT), USER);
        Add(NEW_SERVER_CHATTING, static () => Player.HasNews(ChatType.CHAT));
        Add(NEW_GUILD_CHATTING, static () => Player.HasNews(ChatType.GUILD_CHAT), USER);
        Add(NEW_WHOLE_CHATTING, static () => Player.HasNews(ChatType.WHOLE_CHAT), USER);
    }

    static Player Player => Player.Instance;
    static PropertyStorage Storage => Player.Instance.Storage;
    static CommonData Tables => DataGame.Instance.CommonData;
    static long Diamonds => Player.Instance.UserProperty.Diamond;

    public List<NotificationType> ReadersOf(PropertySyncType section) => readers[(int)section];

    /// <param name="next">When the result may change although the state doesn't.</param>
    public bool IsDue(NotificationType type, out DateTime next)
    {
        // Set before the call: otherwise, a rule that throws would be evaluated again in every frame.
        next = this.next = DateTime.MaxValue;
        var isDue = rules[(int)type]?.Invoke() == true;
        if (!isDue)
            next = this.next;
        return isDue;
    }

    void Add(NotificationType type, Func<bool> rule, params PropertySyncType[] reads)
    {
        rules[(int)type] = rule;
        foreach (var section in reads)
            readers[(int)section].Add(type);
    }

    /// <summary>For a content that opens with a stage.</summary>
    void Add(NotificationType type, string opening, Func<bool> rule, params PropertySyncType[] reads) =>
        Add(type, () => Contents.IsOpen(opening) && rule(), [USER, .. reads]);

    static Func<bool> Any<T>(List<T> rows, Predicate<T> isDue) => () => rows.Exists(isDue);

    /// <summary>Whether a time has come. If it hasn't, the rule is evaluated again then, so all rules have to compare times here.</summary>
    bool HasCome(DateTime time)
    {
        if (time <= DataServer.Instance.GetServerTime())
            return true;

        next = time < next ? time : next;
        return false;
    }

    static int Left(ContentQuotaType type, int subType = 1) => Storage.GetContentQuota(type, subType)?.Value ?? 0;

    static List<IapData> Offers(IapType type) => Player.Products(type);

    static bool IsBought(int product) => Storage.GetItem(ItemType.IAP, product) != null;

    /// <summary>Without adverts the buffs never expire, so only a level-up can be due.</summary>
    bool IsBlessingReady(AdBuffData row) => Player.AdsRemoved()
        ? IsFinished(Player.GrowthOfAdBuff(row.Id))
        : Left(row.ContentQuotaType, row.Id) >= 1 && (Storage.GetItem(ItemType.ADS_BUFF, row.Id) is not { } buff || HasCome(buff.Expired));

    // Unlike a buff, an item from an advert must have expired before the current time, not exactly at it.
    bool HasRested(IapData row) => Storage.GetItem(ItemType.ADS_ITEM, row.DataId) is not { } item || HasCome(item.Expired.AddTicks(1));

    static bool IsFinished(int achievement) => Storage.GetAchievement(achievement)?.Finished == (byte)REWARD_STATE.COMPLETED;

    static List<int> Achievements(AchievementType type) =>
        [.. (Tables.GetAchievementDatasByType(type) ?? []).Select(static row => row.Id).Distinct()];

    static Func<bool> AnyFinished(AchievementType type) => Any(Achievements(type), IsFinished);

    /// <summary>Achievements of a pass count only if the player owns the pass.</summary>
    static Func<bool> AnyPassFinished(AchievementType type, IapType pass) => Any(
        Achievements(type).ConvertAll(id => (Id: id, Product: ProductOf(id, pass))),
        static row => IsFinished(row.Id) && (row.Product == 0 || IsBought(row.Product)));

    /// <summary>0 for an achievement of no pass, -1 where its pass is not sold.</summary>
    static int ProductOf(int achievement, IapType pass) => Tables.GetIapIdFromPass(achievement) is > 0 and var product
        ? Offers(pass).Find(row => row.DataId == product)?.DataId ?? -1 : 0;

    bool CanTrain(TrainingInfoData row) => Player.GetTrainingGate(row) == TrainingGate.OPEN &&
        (Storage.GetTraining(row.Id) is not { } own ? row.MaxLevel > 0 : own.Level < row.MaxLevel && HasCome(own.Finished));

    static bool CanRaiseMedal(MedalInfoData row)
    {
        var level = Storage.GetMedal(MedalType.NORMAL, row.AbilityType)?.Level ?? 0;
        return level < row.MaxLevel && Diamonds >= row.PriceFrom(level);
    }

    static bool CanRaiseElixir(ElixirInfoData row)
    {
        var level = Storage.GetElixir(ElixirType.NORMAL, row.CreatureType, row.AbilityType)?.Level ?? 0;
        return level < row.MaxLevel && Diamonds >= row.PriceFrom(level);
    }

    static bool CanTranscend(CreatureType type, int id)
    {
        var hero = Storage.GetHero(type, id);
        var level = hero?.TranscendenceLevel ?? 1;
        return level < Player.TranscendenceToMerge &&
            Tables.GetHeroTranscendenceData(id, level + 1) is { } next && next.RequiredHeroCount <= (hero?.Count ?? 0);
    }

    static bool FollowersWait()
    {
        if (Left(ContentQuotaType.FOLLOWER_RECRUITMENT) > 0)
            return true;

        var canStart = Left(ContentQuotaType.FOLLOWER_QUEST) > 0;
        for (var index = 0; index < Player.FollowerQuestSlots; index++)
        {
            if (Storage.GetFollowerQuest(index) is not { } quest)
                continue;
            if (quest.Progress == QuestIsDone)
                return true;
            if (quest.Progress == QuestWaits && canStart && Tables.GetFollowerQuestData(quest.DataId) is { } data &&
                Storage.GetFollower((int)data.FellowerGrade)?.Count >= data.RequiredFellower)
                return true;
        }

        return false;
    }
}
