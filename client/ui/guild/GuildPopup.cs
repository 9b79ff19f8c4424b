using Engine.Text;
using Ostrel;
using static Kestrune.Buttons;
using MemberInfo = GameStruct.GuildMemberListNotifyPacket.GuildMemberInfo;

namespace Kestrune;

/// <summary>The guild with its members; for players without one, the ways to create or join a guild.</summary>
public sealed class GuildPopup : GuildWindow
{
    Node memberPage = null!;
    Node nonMemberPage = null!;
    Text characterTalk = null!;
    Button btnCreateGuild = null!;
    Button btnJoinGuild = null!;
    Button btnConfirmInvitation = null!;
    Image guildMark = null!;
    Text guildName = null!;
    Text memberCount = null!;
    Button noticeBtn = null!;
    Button guildManagementBtn = null!;
    Text managementText = null!;
    Button guildBuffBtn = null!;
    Node[] guildBuffList = [];
    Node guildBuffTry = null!;
    RowList memberScrollView = null!;
    Node guildCreationPopup = null!;
    Node guildManagementPopup = null!;
    Node guildInvitationPopup = null!;
    Node guildListPopup = null!;
    Node guildBuffPopup = null!;
    GuildMemberManagementPopup guildMemberManagement = null!;

    protected override bool IsForEverybody => true;
    protected override PropertySyncType[] Reads => [PropertySyncType.CONTENT_QUOTA];

    static bool IsManager => Guild.IsManager(Player.Instance.UserNo);

    /// <param name="index">The member's place in the list.</param>
    public void actionManage(int index)
    {
        var member = Guild.MemberList[index].MemberProp;
        guildMemberManagement.SetData(member.UserNo, member.Grade);
    }

    protected override void Built()
    {
        On(btnCreateGuild, () => guildCreationPopup.ActiveSelf = true);
        On(btnJoinGuild, () => guildListPopup.ActiveSelf = true);
        On(btnConfirmInvitation, () => guildInvitationPopup.ActiveSelf = true);
        On(guildBuffBtn, () => guildBuffPopup.ActiveSelf = true);
        On(noticeBtn, showNotice);
        On(guildManagementBtn, showGuildManagement);
    }

    protected override void updateItemList()
    {
        (memberPage.ActiveSelf, nonMemberPage.ActiveSelf) = (IsMember, !IsMember);
        if (IsMember)
        {
            updateGuildInfo();
            updateMemberList();
            return;
        }

        characterTalk.Value = DataText.Instance.GetTextValue("TEXT_GUILD_MANAGER_INTRODUCTION", Markup.Escape(Player.Instance.UserName));
    }

    protected override void ShowTimes()
    {
        var buffs = Tables.GetGuildBuffDatas();
        foreach (var (i, icon) in guildBuffList.Index())
            icon.ActiveSelf = i < buffs.Count && Guild.GetTimeLeft(buffs[i].Id) > TimeSpan.Zero;
        guildBuffTry.ActiveSelf = !Array.Exists(guildBuffList, static icon => icon.ActiveSelf);
    }

    protected override void processPacket(PROTOCOL protocol, CPacket msg)
    {
        if (protocol == PROTOCOL.LEAVE_GUILD_RES)
            Player.Say("TEXT_GUILD_LEAVE_OK");
    }

    void updateGuildInfo()
    {
        var guild = Guild.GuildProp;
        guildMark.Sprite = EmblemOf(guild.EmblemId) ?? guildMark.Sprite;
        guildName.Value = guild.GuildName;
        if (Tables.GetGuildLevelData(guild.GuildLevel) is { } level)
            memberCount.Value = DataText.Instance.GetTextValue("TEXT_GUILD_MEMBER_COUNT", Guild.MemberList.Count, level.MaxMember);
        managementText.Value = DataText.Instance.GetText(IsManager ? "TEXT_GUILD_MANAGEMENT" : "TEXT_GUILD_LEAVE_TITLE");
    }

    void updateMemberList()
    {
        var isLeader = Guild.IsLeader(Player.Instance.UserNo);
        memberScrollView.Show<GuildMemberItem, MemberInfo>(Guild.MemberList, (row, member) => row.Show(member, isLeader));
    }

    // Players write the notice, so its markup has to be escaped.
    static void showNotice() => Popup.ShowOKCancel(
        Popup.ExpandedSize, DataText.Instance.GetText("TEXT_GUILD_NOTICE_TITLE"), Markup.Escape(Guild.GuildProp.Notice),
        TextAlign.Center, null, null);

    void showGuildManagement()
    {
        if (IsManager)
            guildManagementPopup.ActiveSelf = true;
        else if (Guild.GetMember(Player.Instance.UserNo) != null)
            Guild.AskToLeave();
    }
}

/// <summary>A figure without the marks that only the player's own hero wears.</summary>
public sealed class StrangerFigure : Component
{
    protected override void FirstFrame() => Wardrobe.TakeMarkOff(Get<RigView>()!);
}

/// <summary>A guild member. The player's own row has the attendance button; the leader can manage the others.</summary>
public sealed class GuildMemberItem : Component
{
    Image mark = null!;
    Text grade = null!;
    Text level = null!;
    Text userName = null!;
    Text attendanceDate = null!;
    Button attendanceBtn = null!;
    Button manageBtn = null!;

    public void Show(MemberInfo member, bool isLeader)
    {
        var (texts, isOwn) = (DataText.Instance, member.MemberProp.UserNo == Player.Instance.UserNo);
        var league = DataGame.Instance.CommonData.GetLeagueByDataId(member.LeagueId);
        mark.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_LeagueIcon", league?.IconImg ?? "");
        grade.Value = $"[ {texts.GetText($"TEXT_GUILD_MEMBER_GRADE_{Guild.GradeOf(member)}")} ]";
        level.Value = DataGame.Instance.GetLeagueName(member.LeagueId);
        userName.Value = member.UserName;
        var attended = member.MemberProp.AttendanceDate;
        attendanceDate.Value = $"{texts.GetText("TEXT_GUILD_MEMBER_ATTENDANCE")}: {(attended == default ? "-" : DataServer.Show(attended))}";
        (attendanceBtn.Node.ActiveSelf, manageBtn.Node.ActiveSelf) = (isOwn, !isOwn && isLeader);
        attendanceBtn.Interactable = new Quota(ContentQuotaType.GUILD_ATTENDANCE).Left >= 1;
    }

    protected override void Built()
    {
        On(attendanceBtn, Player.Instance.GiveGuildAttendanceReward);
        On(manageBtn, () => Node.GetAbove<GuildPopup>()!.actionManage(Node.SiblingIndex));
    }
}
