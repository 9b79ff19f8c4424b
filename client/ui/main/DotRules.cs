using static Kestrune.NotificationType;

namespace Kestrune;

/// <summary>When each red dot is due, by the player's state. Kinds without a rule never are.</summary>
static class DotRules
{
    const int AdBuffAchievements = 500;
    const int FollowerQuests = 8;
    const byte QuestWaits = (byte)FollowerQuestProgressState.NOT_CONFIRM;
    const byte QuestIsDone = (byte)FollowerQuestProgressState.GET_REWARD;

    static Player Player => Player.Instance;
    static PropertyStorage Storage => Player.Instance.Storage;
    static CommonData Tables => DataGame.Instance.CommonData;
    static DateTime Now => DataServer.Instance.GetServerTime();

    public static bool IsDue(NotificationType type) => type switch
    {
        BUFF_ADS_READY => Tables.GetAdBuffDatas().Exists(IsBuffReady),
        SHOP_ADS_READY => AnyAdReady(IapType.IAP_ADS, static row => Quota(ContentQuotaType.ADS_ITEM, row.DataId)),
        EVENT_ADS_READY => AnyAdReady(IapType.IAP_EVENT_ADS, static _ => Quota(ContentQuotaType.ADS_EVENT_ITEM, 1)),
        ACHIEVEMENT_DAILY_COMPLETED => AnyFinished(AchievementType.ACHIEVEMENT_DAILY),
        ACHIEVEMENT_REPEAT_COMPLETED => AnyFinished(AchievementType.ACHIEVEMENT_REPEAT),
        ACHIEVEMENT_PERMANENT_COMPLETED => AnyFinished(AchievementType.ACHIEVEMENT_PERMANENT),
        ACHIEVEMENT_PASS_COMPLETED => AnyFinished(AchievementType.ACHIEVEMENT_PASS, IapType.IAP_PASS_PACKAGE),
        ACHIEVEMENT_EVENT_PASS_COMPLETED => AnyFinished(AchievementType.ACHIEVEMENT_EVENT_PASS, IapType.IAP_EVENT_PASS_PACKAGE),
        ACHIEVEMENT_EVENT_COMPLETED => AnyFinished(AchievementType.ACHIEVEMENT_EVENT),
        ACHIEVEMENT_VIP_COMPLETED => AnyFinished(AchievementType.ACHIEVEMENT_VIP),
        HERO_SP_REMAINED => Storage.GetHeroStatus(CreatureType.KNIGHT)?.StatPoint > 0,
        HERO_TRAINING_AVAILABLE => Contents.IsOpen("CONTENTS_LIMIT_FOR_TRAINING") && CanTrain(),
        >= HERO_KNIGHT_TRANSCENDENCE_AVAILABLE and <= HERO_MAGE_TRANSCENDENCE_AVAILABLE => CanTranscend(type - HERO_KNIGHT_TRANSCENDENCE_AVAILABLE),
        EQUIPMENT_COLLECTION_REWARD => AnyFinished(AchievementType.ACHIEVEMENT_EQUIPMENT_COLLECTION),
        HERO_PROMOTION_REWARD => AnyFinished(AchievementType.ACHIEVEMENT_RANK_PROMOTION),
        MEDAL_PROMOTION_AVAILABLE => Contents.IsOpen("CONTENTS_LIMIT_FOR_MEDAL") && Tables.GetMedalInfoDatas(MedalType.NORMAL).Exists(static row =>
            (Storage.GetMedal(MedalType.NORMAL, row.AbilityType)?.Level ?? 0) is var level && level < row.MaxLevel &&
            Player.UserProperty.Diamond >= row.PriceFrom(level)),
        ARTIFACT_ENHANCEMENT_AVAILABLE => Contents.IsOpen("CONTENTS_LIMIT_FOR_ARTIFACT") && Tables.GetArtifactInfoDatas().Exists(static row =>
            Storage.GetArtifact(row.AbilityType) is { Count: >= 1 } own && own.Level < row.MaxLevel),
        ELIXIR_LEVEL_UP_AVAILABLE => Contents.IsOpen("CONTENTS_LIMIT_FOR_ELIXIR") && CanBrew(),
        TATTOO_AVAILABLE => Contents.IsOpen("CONTENTS_LIMIT_FOR_TATTOO"),
        EQUIPMENT_DRAW_WEAPON_REWARD => IsFinished((int)AchievementDataId.DRAW_REWARD_WEAPON),
        EQUIPMENT_DRAW_HELMET_REWARD => IsFinished((int)AchievementDataId.DRAW_REWARD_HELMET),
        EQUIPMENT_DRAW_ARMOR_REWARD => IsFinished((int)AchievementDataId.DRAW_REWARD_ARMOR),
        EQUIPMENT_DRAW_SKILL_REWARD => IsFinished((int)AchievementDataId.DRAW_REWARD_SKILL),
        MAIL_REMAINED => Storage.GetMailCount() > 0,
        NEW_CHATTING => Player.HasNews(ChatType.CHAT) || Player.HasNews(ChatType.GUILD_CHAT) || Player.HasNews(ChatType.WHOLE_CHAT),
        NEW_SERVER_CHATTING => Player.HasNews(ChatType.CHAT),
        NEW_GUILD_CHATTING => Player.HasNews(ChatType.GUILD_CHAT),
        NEW_WHOLE_CHATTING => Player.HasNews(ChatType.WHOLE_CHAT),
        RAID_FREE_QUOTA_REMAINED => Contents.IsOpen("CONTENTS_LIMIT_FOR_RAID") && Quota(ContentQuotaType.RAID_FREE_ENTRANCE, 1) >= 1,
        RAID_RANKING_REWARD_EXIST => Storage.RaidRankingProp is var raid &&
            (raid is { RewardRank: >= 1, GetReward: 0 } || raid is { GuildRewardRank: >= 1, GetGuildReward: 0 }),
        MONSTER_RACE_FREE_QUOTA_REMAINED => Contents.IsOpen("LEAGUE_LIMIT_FOR_MONSTER_RACE") && Quota(ContentQuotaType.MONSTER_RACE, 1) >= 1,
        DAILY_FREE_PACKAGE => AnyNotTaken(IapType.IAP_DAILY_FREE_PACKAGE),
        EVENT_DAILY_FREE_PACKAGE => AnyNotTaken(IapType.IAP_EVENT_DAILY_FREE_PACKAGE),
        FOLLOWER_CONTENT_REMAINING => Contents.IsOpen("LEAGUE_LIMIT_FOR_FOLLOWER") && FollowersWait(),
        _ => false,
    };

    static int Quota(ContentQuotaType type, int subType) => Storage.GetContentQuota(type, subType)?.Value ?? 0;

    static List<IapData> Offers(IapType type) => Tables.GetIapDatas(DataGame.GetMarketType(), type);

    static bool IsFinished(int achievement) => Storage.GetAchievement(achievement)?.Finished == 1;

    static bool IsBuffReady(AdBuffData row) => Player.AdsRemoved()
        ? IsFinished(row.Id + AdBuffAchievements)
        : Quota(row.ContentQuotaType, row.Id) >= 1 && (Storage.GetItem(ItemType.ADS_BUFF, row.Id) is not { } buff || Now >= buff.Expired);

    // Unlike a buff, an advert's item has to have ended before this very moment.
    static bool AnyAdReady(IapType type, Func<IapData, int> quota) => Offers(type).Exists(row =>
        quota(row) >= 1 && (Storage.GetItem(ItemType.ADS_ITEM, row.DataId) is not { } item || item.Expired < Now));

    static bool AnyNotTaken(IapType type) => Offers(type).Exists(static row => Storage.GetItem(ItemType.IAP, row.DataId) == null);

    static bool AnyFinished(AchievementType type) =>
        Tables.GetAchievementDatasByType(type)?.Exists(static row => IsFinished(row.Id)) ?? false;

    // What belongs to a pass counts only for its owner.
    static bool AnyFinished(AchievementType type, IapType pass) => Tables.GetAchievementDatasByType(type)?.Exists(row =>
        IsFinished(row.Id) && (Tables.GetIapIdFromPass(row.Id) is not (> 0 and var id) ||
            Tables.GetIapDataByDataId(DataGame.GetMarketType(), pass, id) is { } offer && Storage.GetItem(ItemType.IAP, offer.DataId) != null)) ?? false;

    static bool CanTrain()
    {
        for (var id = 1; id <= Tables.GetTrainingInfoDataCount(); id++)
        {
            var row = Tables.GetTrainingInfoData(id);
            if (Player.GetTrainingGate(row) == TrainingGate.OPEN && (Storage.GetTraining(id) is not { } own ? row.MaxLevel > 0 : own.Finished <= Now && own.Level < row.MaxLevel))
                return true;
        }

        return false;
    }

    static bool CanTranscend(int kind)
    {
        for (var id = 100 * kind + 1; id <= 100 * kind + 30; id++)
        {
            var hero = Storage.GetHero((CreatureType)(kind + 1), id);
            var level = hero?.TranscendenceLevel ?? 1;
            if (level <= 6 && Tables.GetHeroTranscendenceData(id, level + 1) is { } next && next.RequiredHeroCount <= (hero?.Count ?? 0))
                return true;
        }

        return false;
    }

    static bool CanBrew()
    {
        if (Tables.GetGroceryData("ITEM_BLOOD_SOTNE") is not { } stone || Storage.GetItem(ItemType.GROCERY, stone.Id) is not { } own)
            return false;

        return Tables.GetElixirInfoDatas(ElixirType.NORMAL).Exists(row =>
            (Storage.GetElixir(ElixirType.NORMAL, row.CreatureType, row.AbilityType)?.Level ?? 0) is var level && level < row.MaxLevel &&
            own.Count >= row.PriceFrom(level));
    }

    static bool FollowersWait()
    {
        if (Quota(ContentQuotaType.FOLLOWER_RECRUITMENT, 1) > 0)
            return true;

        var canStart = Quota(ContentQuotaType.FOLLOWER_QUEST, 1) > 0;
        for (var index = 0; index < FollowerQuests; index++)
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
