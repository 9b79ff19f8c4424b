using Ostrel;

namespace Kestrune;

/// <summary>One builder for each request. It returns at once; the answer comes to <see cref="ProcessPacket"/>.</summary>
public static class SendPacket
{
    static void Send<T>(T body) where T : struct
    {
        var packet = CPacket.create(Id<T>.Value);
        packet.push(body);
        NetworkManager.Instance.Send(packet);
    }

    static class Id<T>
    {
        public static readonly short Value = (short)MessageTypes.IdOf(typeof(T));
    }

    public static class Connect
    {
        public static void VersionReq() => Send(new VersionReqPacket
        {
            PacketVer = VersionReqPacket.Current,
            CommonDataCount = (int)CommonDataType.COUNT,
            UserId = DataGame.Instance.ClientStoredData.Guid,
        });

        public static void DownloadDataReqPacket(CommonDataType type) => Send(new DownloadDataReqPacket { Type = type });

        public static void CreateUserReq(string name, int serverNo, Language language) => Send(new CreateUserReqPacket
        {
            Name = name,
            MarketType = DataGame.GetMarketType(),
            Language = language,
            CountryCode = Game.Setup.Device.Region,
        });

        public static void ConnectReq(string guid) =>
            Send(new ConnectReqPacket { Guid = guid, Language = DataGame.Instance.ClientStoredData.Language });
    }

    public static class Property
    {
        public static void PropertySyncReq(PropertyStorage storage) => Send(new PropertySyncReqPacket { Storage = storage });
    }

    public static class User
    {
        public static void ChangeNickNameReq(string newName) => KeptRequests.Send(new ChangeNickNameReqPacket { NewName = newName });
        public static void ChangeServerReq(int server) => Send(new ChangeServerReqPacket { SelectedServer = server });
        public static void InsertMailReq(MailProperty prop) => Send(new InsertMailReq { MailProp = prop });
        public static void ReceiveMailItemReq(List<MailProperty> mailList) => Send(new ReceiveMailItemReq { MailPropList = mailList });
        public static void TowerRankingReq(short regionId) => Send(new TowerRankingReqPacket { RegionId = regionId });
        public static void TowerResultReq(short regionId, long score) =>
            KeptRequests.Send(new TowerResultReqPacket { RegionId = regionId, Score = score });
        public static void BuyLotteryTicketsReq(int lotteryNumbers) => Send(new BuyLotteryTicketsReqPacket { LotteryNumbers = lotteryNumbers });
        public static void DeleteUserReq() => Send(new DeleteUserReqPacket());
    }

    public static class Coupon
    {
        public static void InstantCouponUseReq(string coupon) => KeptRequests.Send(new InstantCouponUseReqPacket { Code = coupon });
    }

    public static class Chat
    {
        public static void ChatReq(ChatType type, SystemMsgType systemMsgType, ItemGrade itemGrade, string message) =>
            Send(new ChatReqPacket { Type = type, SystemMsgType = systemMsgType, ItemGrade = itemGrade, Message = message });

        public static void ReportChatViolationREq(string userName) => Send(new ReportChatViolationReq { UserName = userName });
    }

    public static class Server
    {
        public static void BattlePowerRankingReq() => Send(new BattlePowerRankingReqPacket());
        public static void StageRankingReq() => Send(new StageRankingReqPacket());
        public static void DuelRankingReq() => Send(new DuelRankingReqPacket());
        public static void RaidRankingReq() => Send(new RaidRankingReqPacket());
        public static void GuildRaidRankingReq() => Send(new GuildRaidRankingReqPacket());
        public static void SearchDuelTargetReq() => Send(new SearchDuelTargetReqPacket());
        public static void RequestDuelReq(long targetUserNo) => Send(new RequestDuelReqPacket { TargetUserNo = targetUserNo });

        public static void FinishDuelReq(long winnerUserNo, long loserUserNo) =>
            KeptRequests.Send(new FinishDuelReqPacket { WinnerUserNo = winnerUserNo, LoserUserNo = loserUserNo });

        public static void RequestLeagueBattleReq() => Send(new RequestLeagueBattleReqPacket());
        public static void GetDuelRankingRewardReq() => KeptRequests.Send(new GetDuelRankingRewardReqPacket());
        public static void GetRaidRankingRewardReq(RaidType type) => KeptRequests.Send(new GetRaidRankingRewardReqPacket { RaidType = (byte)type });
        public static void RaidResultReq(double damage) => KeptRequests.Send(new RaidResultReqPacket { Damage = damage });

        public static void ClientLogReq(
            string clientLog, int logType, long logValue1, long logValue2, long logValue3, long logValue4, long logValue5) =>
            Send(new ClientLogReqPacket
            {
                ClientLog = clientLog,
                LogType = logType,
                LogValue1 = logValue1,
                LogValue2 = logValue2,
                LogValue3 = logValue3,
                LogValue4 = logValue4,
                LogValue5 = logValue5,
            });

        public static void AchievementAllReq(List<AchievementAllReqPacket.AchievementInfo> achievementInfos) =>
            Send(new AchievementAllReqPacket { AchievementInfoList = achievementInfos });
    }

    public static class Guild
    {
        public static void CreateGuildReq(string guildName, short emblemId, byte openType, byte joinType, string introduction)
        {
            // The server checks whether the player can pay, and needs the current state for that.
            Player.Instance.Storage.SendAll();
            KeptRequests.Send(new CreateGuildReqPacket
            {
                GuildName = guildName,
                EmblemId = emblemId,
                OpenType = openType,
                JoinType = joinType,
                Introduction = introduction,
            });
        }

        public static void ApplyGuildReq(long guildNo, byte hasInvitation) =>
            Send(new ApplyGuildReqPacket { GuildNo = guildNo, HasInvitation = hasInvitation });

        public static void AcceptGuildAdmissionReq(long userNo) => Send(new AcceptGuildAdmissionReqPacket { UserNo = userNo });
        public static void RefuseGuildAdmissionReq(long userNo) => Send(new RefuseGuildAdmissionReqPacket { UserNo = userNo });
        public static void InviteGuildReq(string userName) => Send(new InviteGuildReqPacket { UserName = userName });
        public static void RefuseGuildInvitationReq(long guildNo) => Send(new RefuseGuildInvitationReqPacket { GuildNo = guildNo });
        public static void LeaveGuildReq() => Send(new LeaveGuildReqPacket());
        public static void DisbandGuildReq() => Send(new DisbandGuildReqPacket());
        public static void BanishGuildMemberReq(long userNo) => Send(new BanishGuildMemberReqPacket { UserNo = userNo });

        public static void UpdateGuildInfoReq(short emblemId, byte openType, byte joinType, string introduction) =>
            Send(new UpdateGuildInfoReqPacket { EmblemId = emblemId, OpenType = openType, JoinType = joinType, Introduction = introduction });

        public static void ChangeGuildNoticeReq(string notice) => Send(new ChangeGuildNoticeReqPacket { Notice = notice });

        public static void ChangeGuildMemberGradeReq(long targetUserNo, byte gradeToChange) =>
            Send(new ChangeGuildMemberGradeReqPacket { TargetUserNo = targetUserNo, GradeToChange = gradeToChange });

        public static void GetGuildRecommendationReq(int lastIndex) => Send(new GetGuildRecommendationReqPacket { LastIndex = lastIndex });
        public static void SearchGuildReq(string guildName) => Send(new SearchGuildReqPacket { GuildName = guildName });
        public static void UpdateGuildAttendanceReq() => KeptRequests.Send(new UpdateGuildAttendanceReqPacket());

        public static void PurchaseGuildBuffReq(short dataId, bool useGuildPoint) =>
            KeptRequests.Send(new PurchaseGuildBuffReqPacket { DataId = dataId, UseGuildPoint = useGuildPoint });
    }
}
