using Engine;
using GameStruct;
using Kestrune;

namespace Tests.Content.Balance;

/// <summary>
/// The daily rewards outside of fights. There is no server, so its results are computed here from the same tables, with only the built-in opponents
/// in the rankings.
/// </summary>
static class Rounds
{
    const int Folk = 40, LotteryNumbers = 20, LotteryPrize = 10000, DuelsWonOf = 2;
    const double Crowding = 1.8;

    static Player Player => Player.Instance;
    static PropertyStorage State => Player.Storage;
    static CommonData Data => DataGame.Instance.CommonData;

    public static void Go(Books books)
    {
        books.Under("attendance", static () =>
        {
            Player.GiveAttendanceReward();
            Player.GiveWeeklyAttendanceReward();
        });
        books.Under("baskets and adverts", TakeGifts);
        books.Under("wheel", static () => Spend(ContentQuotaType.DAILY_ROULETTE, static () => Player.UseRoulette(),
            static () => Player.GiveRouletteReward(Any(Data.GetBonusGameRewardDatas(Player.GetCurrentLeagueId())))));
        books.Under("lottery", static () => Player.GiveReward(ItemType.DIAMOND, 0, Game.Random.Next(LotteryNumbers) == 0 ? LotteryPrize : 0));
        if (IsOpen("LEAGUE_LIMIT_FOR_MONSTER_RACE"))
        {
            books.Under("races", static () =>
                Spend(ContentQuotaType.MONSTER_RACE, Race, static () => Player.GiveMonsterRaceReward(Game.Random.Next(3) + 1)));
        }

        books.Under("guild", Player.GiveGuildAttendanceReward);
    }

    /// <summary>Gives the rewards of duels and rankings. The rank follows from the number of built-in opponents with a higher stage.</summary>
    public static void Compete(Books books)
    {
        var rank = 1 + Enumerable.Range(1, Folk).Count(
            static i => Data.MaxStageNo * Math.Pow((double)i / Folk, Crowding) > Player.UserProperty.MaxStageNo);
        var duels = Data.GetContentQuotaData(ContentQuotaType.DUEL_FREE_ENTRANCE, 1).ChargingValue / DuelsWonOf;
        books.Under("duels", () => Player.GiveReward(ItemType.DIAMOND, 0, Data.GetPVPReward(Player.GetCurrentLeagueId())!.RewardDiamond * duels));
        books.Under("rankings", () =>
        {
            Player.GiveReward(Data.GetDuelRankingRewards().Find(band => band.Rank >= rank)!.Reward);
            foreach (var type in new[] { RaidType.PERSONAL, RaidType.GUILD })
                Player.GiveReward(Data.GetRaidRankingRewards(type).Find(band => band.Rank >= rank)!.Reward);
        });
    }

    /// <summary>Hires followers, takes the rewards of quests finished since the last visit, and sends the followers out again.</summary>
    public static void SendFollowers()
    {
        if (!IsOpen("LEAGUE_LIMIT_FOR_FOLLOWER"))
            return;

        Spend(ContentQuotaType.FOLLOWER_RECRUITMENT, static () => Player.RequestFollowerRecruitment(free: true),
            static () => Player.HireFollower((int)Player.MeetFollower()));
        foreach (var quest in State.FollowerQuestList.Where(static quest => quest.Progress == (byte)FollowerQuestProgressState.GET_REWARD).ToList())
            Player.GetFollowerQuestReward(quest.QuestIndex);

        Player.checkFollowerQuestRefreshTime();
        foreach (var quest in State.FollowerQuestList.ToList())
            Player.AcceptFollowerQuest(quest.QuestIndex);
    }

    /// <summary>Starts all buffs that adverts give.</summary>
    public static void Bless()
    {
        foreach (var blessing in Data.GetAdBuffDatas())
            Player.ApplyAdBuff(blessing.Id);
    }

    /// <summary>Takes the contents of the posted mails, because there is no server that would deliver them.</summary>
    public static void ReadMails()
    {
        var mails = BinaryLog.Instance.Letters.All.Where(static mail => mail.ExpiredTime > DataServer.Instance.GetServerTime()).ToList();
        BinaryLog.Instance.Letters.Remove(static _ => true);
        Player.GetMailItem(mails);
    }

    static void TakeGifts()
    {
        var gifts = Player.Products(IapType.IAP_DAILY_FREE_PACKAGE).Concat(Player.Products(IapType.IAP_EVENT_DAILY_FREE_PACKAGE));
        foreach (var gift in gifts.Where(Player.CanBuy))
            Player.Buy(gift);
        Spend(ContentQuotaType.ADS_ITEM, static () => true, static () => Player.GetAdsReward(IapType.IAP_ADS, ContentQuotaType.ADS_ITEM, 1));
        Spend(ContentQuotaType.ADS_EVENT_ITEM, static () => true,
            static () => Player.GetAdsReward(IapType.IAP_EVENT_ADS, ContentQuotaType.ADS_EVENT_ITEM, 1));
        ReadMails();
    }

    static bool Race()
    {
        Player.CreateMonsterRaceInfo();
        return Player.BetOnMonster(0) && Player.StartMonsterRace();
    }

    static void Spend(ContentQuotaType quota, Func<bool> enter, Action take)
    {
        for (var left = State.GetContentQuota(quota, 1)?.Value ?? 0; left > 0 && enter(); left--)
            take();
    }

    static bool IsOpen(string rule) => Data.GetRuleServer(rule) <= Player.UserProperty.MaxStageNo;

    static RewardData Any(List<RewardData> rewards) => rewards[Game.Random.Next(rewards.Count)];
}
