namespace Kestrune;

/// <summary>The player's requests about guilds. Invalid ones are refused here with a toast; the server decides on all others.</summary>
public sealed partial class Guild
{
    public static int CreationCost => (int)DataGame.Instance.CommonData.GetRuleServer("GUILD_CREATION_COST");

    bool IsManaging => IsManager(Player.Instance.UserNo);

    public static void Create(string name, int emblem, GuildOpenType openType, GuildJoinType joinType, string introduction)
    {
        (name, introduction) = (PlainText.Of(name), PlainText.Of(introduction));
        if (IsName(name) && IsDescribed(emblem, introduction) && Player.Instance.CanPay(ItemType.DIAMOND, 0, CreationCost))
            SendPacket.Guild.CreateGuildReq(name, (short)emblem, (byte)openType, (byte)joinType, introduction);
    }

    public void Change(int emblem, GuildOpenType openType, GuildJoinType joinType, string introduction)
    {
        introduction = PlainText.Of(introduction);
        if (May(IsLeader(Player.Instance.UserNo)) && IsDescribed(emblem, introduction))
            SendPacket.Guild.UpdateGuildInfoReq((short)emblem, (byte)openType, (byte)joinType, introduction);
    }

    public static void Search(string name)
    {
        name = PlainText.Of(name);
        if (IsName(name))
            SendPacket.Guild.SearchGuildReq(name);
    }

    public void Invite(string userName)
    {
        userName = PlainText.Of(userName);
        if (May(IsManaging) && userName != "")
            SendPacket.Guild.InviteGuildReq(userName);
    }

    public void Post(string notice)
    {
        notice = PlainText.Of(notice);
        if (May(IsManaging) && notice != "")
            SendPacket.Guild.ChangeGuildNoticeReq(notice);
    }

    public void Admit(long userNo)
    {
        if (May(IsManaging))
            SendPacket.Guild.AcceptGuildAdmissionReq(userNo);
    }

    public void TurnAway(long userNo)
    {
        if (May(IsManaging))
            SendPacket.Guild.RefuseGuildAdmissionReq(userNo);
    }

    /// <summary>The leader can't leave the guild, only disband it.</summary>
    public void AskToLeave()
    {
        if (May(!IsLeader(Player.Instance.UserNo)))
            Ask("TEXT_GUILD_LEAVE_TITLE", "TEXT_GUILD_LEAVE_DESC", SendPacket.Guild.LeaveGuildReq);
    }

    public void AskToDisband()
    {
        if (May(IsLeader(Player.Instance.UserNo)))
            Ask("TEXT_GUILD_DISBAND_TITLE", "TEXT_GUILD_DISBAND_DESC", SendPacket.Guild.DisbandGuildReq);
    }

    static void Ask(string title, string question, Action send) => Popup.ShowOKCancel(
        Popup.DefaultSize, DataText.Instance.GetText(title), DataText.Instance.GetText(question),
        TextAlign.Center, send, null, defaultCancelAction: true);

    static bool IsName(string name) =>
        Holds(name.Length is >= GuildProperty.ShortestName and <= GuildProperty.LongestName, "CREATE_GUILD_FAIL_INVALID_GUILD_NAME");

    static bool IsDescribed(int emblem, string introduction) =>
        Holds(introduction.Length <= GuildProperty.LongestIntroduction, "COMMON_GUILD_FAIL_INVALID_NOTICE") &&
        Holds(emblem > 0, "PLEASE_SELECT_GUILD_EMBLEM");

    static bool May(bool hasRight) => Holds(hasRight, "COMMON_GUILD_FAIL_NO_AUTHORITY");

    static bool Holds(bool condition, string refusal)
    {
        if (!condition)
            Player.Say(refusal);
        return condition;
    }
}
