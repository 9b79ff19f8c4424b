using GameStruct;
using static PACKET_RESULT;

namespace Server.Rules;

/// <summary>Sends every chat line to all players in its room, including its author, in the order of arrival.</summary>
sealed class Chats(World world, Bans bans)
{
    const int ComplaintsForBan = 3, MostComplaints = 10;
    static readonly TimeSpan BanLasts = TimeSpan.FromHours(1), ComplaintCounts = TimeSpan.FromDays(7);

    /// <summary>The client allows three lines in ten seconds. The time is shorter here, as network delays can bring lines closer together.</summary>
    readonly Pace pace = new(world, 3, TimeSpan.FromSeconds(8));

    long lines = world.Talk.Last;

    /// <summary>Sends the latest lines to a player who logs in; those of the guild only since the player joined it.</summary>
    public void Welcome(Player player)
    {
        var lines = world.Talk.Of(ChatType.CHAT).Concat(world.Talk.Of(ChatType.WHOLE_CHAT)).ToList();
        if (world.Guilds.MemberRow(player.Account.UserNo) is { GuildNo: > 0 } member)
            lines.AddRange(world.Talk.Of(ChatType.GUILD_CHAT, member.GuildNo).Where(line => line.ChatTime >= member.RegistrationDate));
        if (lines.Count > 0)
            player.Send(new ChatNotifyPacket { ChatList = lines });
    }

    public PACKET_RESULT Say(Player player, ChatReqPacket request)
    {
        var (account, content) = (player.Account, PlainText.Of(request.Message));
        if (content.Length is 0 or > ChatReqPacket.Longest || world.Data.IsInsultText(content) ||
            !MayTalk(account.User) || !MayTalkIn(request.Type, account))
            return INVALID_PARAMETER;
        if (pace.IsExceeded(account.UserNo))
            return CHAT_CHANNEL_MAX;

        var line = new Chat
        {
            UserNo = account.UserNo,
            Name = account.User.UserName,
            Content = content,
            ServerLevel = account.User.ServerLevel,
            ServerNo = account.User.ServerNo,
            League = account.User.MaxStageNo,
            StageRanking = world.Accounts.RankOf(Store.Ranking.Stage, account.UserNo) - 1,
            CostumeId = (byte)account.State.GetEquippedCostumeId(CostumeType.COSTUME),
            Index = ++lines,
            ChatTime = world.Now,
            Type = request.Type,
            ItemGrade = ItemGrade.GRADE_None,
        };
        var guildNo = request.Type == ChatType.GUILD_CHAT ? world.Guilds.GuildOf(account.UserNo) : 0;
        world.Talk.Keep(line, guildNo);
        var members = guildNo > 0 ? world.Guilds.UsersOf(guildNo) : null;
        foreach (var listener in world.Players.Where(listener => members?.Contains(listener.Account.UserNo) != false))
            listener.Send(new ChatNotifyPacket { ChatList = [line] });
        player.Send(PROTOCOL.CHAT_RES);
        return SUCCESS;
    }

    /// <summary>Sends a system line to all players, each in their language. Clients hide it if the grade is common in the player's league.</summary>
    public void Announce(SystemMsgType news, ItemGrade grade, Func<Language, string> words)
    {
        lines++;
        foreach (var listener in world.Players)
        {
            var user = listener.Account.User;
            var line = new Chat
            {
                Name = "",
                Content = words((Language)user.LanguageCode),
                ServerLevel = user.ServerLevel,
                ServerNo = user.ServerNo,
                Index = lines,
                ChatTime = world.Now,
                Type = ChatType.SYSTEM_BROADCAST,
                SystemMsgType = news,
                ItemGrade = grade,
            };
            listener.Send(new ChatNotifyPacket { ChatList = [line] });
        }
    }

    /// <summary>Players may chat once they have chosen a name, unless they are banned from the chat.</summary>
    public bool MayTalk(UserProperty user) =>
        user.UserName != GameLogic.Unnamed && ((BlockReasonType)user.BlockReason != BlockReasonType.CHATBAN || user.BlockTime <= world.Now);

    public PACKET_RESULT Complain(Player player, ReportChatViolationReq request)
    {
        var (userNo, complaints) = (player.Account.UserNo, world.Complaints);
        if (world.Accounts.FindByName(PlainText.Of(request.UserName)) is not { } reported)
            return REPORT_CHAT_VIOLATION_FAIL_INVALID_USER_NAME;
        if (reported == userNo)
            return REPORT_CHAT_VIOLATION_FAIL_SELF_REPORT;
        if (!HasReached(player.Account, "CONTENTS_LIMIT_FOR_CHAT_VIOLATION_REPORT"))
            return REPORT_CHAT_VIOLATION_FAIL_LEVEL_LIMIT;

        complaints.RemoveOld(world.Now - ComplaintCounts);
        if (complaints.CountBy(userNo) >= MostComplaints)
            return REPORT_CHAT_VIOLATION_FAIL_LIST_IS_FULL;
        if (!complaints.Add(reported, userNo, world.Now))
            return REPORT_CHAT_VIOLATION_FAIL_ALREADY_REQUESTED;
        if (complaints.CountOf(reported) >= ComplaintsForBan)
        {
            complaints.Close(reported);
            bans.Silence(reported, BanLasts);
        }

        player.Send(PROTOCOL.REPORT_CHAT_VIOLATION_RES);
        return SUCCESS;
    }

    bool MayTalkIn(ChatType channel, Store.Account account) => channel switch
    {
        ChatType.CHAT => true,
        ChatType.GUILD_CHAT => world.Guilds.GuildOf(account.UserNo) > 0,
        ChatType.WHOLE_CHAT => HasReached(account, "CONTENTS_LIMIT_FOR_WHOLE_CHAT"),
        _ => false,
    };

    bool HasReached(Store.Account account, string rule) => account.User.MaxStageNo >= (int)world.Data.GetRuleServer(rule);
}
