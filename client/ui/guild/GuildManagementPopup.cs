using Ostrel;
using static Kestrune.Buttons;
using static PROTOCOL;
using WaitingInfo = GameStruct.GuildAdmissionWaitingListNotifyPacket.GuildAdmissionWaitingInfo;

namespace Kestrune;

/// <summary>The window for the guild's managers: profile, applications, invitations and notice.</summary>
public sealed class GuildManagementPopup : GuildWindow
{
    ModifyGuildInfo modifyGuildInfo = null!;
    AcceptGuildAdmission acceptGuildAdmission = null!;
    Node admissionDot = null!;
    InviteGuildMember inviteGuildMember = null!;
    ModifyGuildNotice modifyGuildNotice = null!;

    protected override void Built() => Get<TabHost>()!.Changed += _ => ReadGuild();

    protected override void Visible()
    {
        base.Visible();
        ReadGuild();
    }

    protected override void updateItemList()
    {
        modifyGuildInfo.ShowWayOut(Guild.IsLeader(Player.Instance.UserNo));
        admissionDot.ActiveSelf = Guild.AdmissionWaitingList.Count > 0;
        acceptGuildAdmission.updateItemList();
    }

    protected override void processPacket(PROTOCOL protocol, CPacket msg)
    {
        switch (protocol)
        {
            case DISBAND_GUILD_RES:
                Close("GUILD_DISBAND_FINISHED");
                break;
            case UPDATE_GUILD_INFO_RES:
                Close("GUILD_INFO_UPDATED");
                break;
            case INVITE_GUILD_RES:
                inviteGuildMember.Text = "";
                Player.Say("TEXT_GUILD_INVITE_USER_OK");
                break;
            case CHANGE_GUILD_NOTICE_RES:
                Player.Say("TEXT_GUILD_MODIFY_NOTICE_OK");
                break;
        }
    }

    protected override void RecvFailPacketHandler(PACKET_RESULT result)
    {
        if (result == PACKET_RESULT.UPDATE_GUILD_INFO_FAIL_INVALID_NOTICE)
            modifyGuildInfo.ClearIntroduction();

        // This failure belongs to league fights, which go on while the player types.
        if (result != PACKET_RESULT.REQUEST_LEAGUE_BATTLE_FAIL_NO_USER)
            inviteGuildMember.Text = modifyGuildNotice.Text = "";
    }

    /// <summary>Fills the pages with the guild's current data, which other members may have changed.</summary>
    void ReadGuild()
    {
        modifyGuildInfo.updateInfo();
        modifyGuildNotice.Text = Guild.GuildProp.Notice;
    }
}

/// <summary>The players who have applied to join the guild.</summary>
public sealed class AcceptGuildAdmission : Component
{
    RowList objList = null!;
    Node nobody = null!;

    public void updateItemList()
    {
        nobody.ActiveSelf = Guild.Instance.AdmissionWaitingList.Count == 0;
        objList.Show<RequestRow, WaitingInfo>(Guild.Instance.AdmissionWaitingList, static (row, applicant) =>
        {
            var league = DataGame.Instance.CommonData.GetLeagueByDataId(applicant.League);
            row.Show(ResourceManager.Instance.GetSpriteFromAtlas("UI_LeagueIcon", league?.IconImg ?? ""),
                $"{DataText.Instance.GetText("TEXT_APPLICANT")}: {applicant.UserName}", $"Lv.{applicant.Level}",
                league == null ? "" : DataText.Instance.GetText(league.NameAlias), accetpAdmission, refuseAdmission);
        });
    }

    static void accetpAdmission(int index) => Guild.Instance.Admit(Guild.Instance.AdmissionWaitingList[index].Prop.UserNo);
    static void refuseAdmission(int index) => Guild.Instance.TurnAway(Guild.Instance.AdmissionWaitingList[index].Prop.UserNo);
}

/// <summary>A line to write, and a button that sends it.</summary>
public abstract class GuildLetter : Component
{
    InputField inputField = null!;
    Button confirmBtn = null!;

    public string Text { get => inputField.Value; set => inputField.Value = value; }

    protected abstract void confirmAction();

    protected override void Built() => On(confirmBtn, confirmAction);
}

/// <summary>Invites the player with the written name.</summary>
public sealed class InviteGuildMember : GuildLetter
{
    protected override void confirmAction() => Guild.Instance.Invite(Text);
}

/// <summary>Changes the guild's notice.</summary>
public sealed class ModifyGuildNotice : GuildLetter
{
    protected override void confirmAction() => Guild.Instance.Post(Text);
}

/// <summary>Changes a member's grade, hands over the leadership, or removes the member from the guild.</summary>
public sealed class GuildMemberManagementPopup : GuildWindow
{
    Text userName = null!;
    Choices actionBtnList = null!;
    Button confirmBtn = null!;
    long targetUserNo;
    byte newGrade;

    /// <summary>The first six are the grades, in their order.</summary>
    public enum ActionType { INVALID = -1, DELEGATE_LEADER, APPOINT_CO_LEADER, ELITE, ADVANCED, INTERMEDIATE, MEMBER, BANISH_MEMBER }

    /// <summary>Opens it for a member.</summary>
    public void SetData(long userNo, int grade)
    {
        (targetUserNo, userName.Value) = (userNo, Guild.GetMember(userNo)!.UserName);
        Node.ActiveSelf = true;
        actionBtnList.Choose(grade - 1);
    }

    protected override void Built() => On(confirmBtn, confirmAction);

    protected override void updateItemList() { }

    protected override void processPacket(PROTOCOL protocol, CPacket msg)
    {
        if (protocol == BANISH_GUILD_MEMBER_RES)
            Close("TEXT_ACTION_COMPLETED");
        else if (protocol == CHANGE_GUILD_MEMBER_GRADE_RES)
            Close(newGrade == (byte)GuildMemberGrade.LEADER ? "DELEGATE_GUILD_COMPLETED" : "CHANGE_GUILD_MEMBER_GRADE_COMPLETED");
    }

    void confirmAction()
    {
        switch ((ActionType)actionBtnList.Chosen)
        {
            case ActionType.INVALID:
                Player.Say("SELECT_GUILD_MEMBER_GRADE_TO_CHANGE");
                break;
            case ActionType.BANISH_MEMBER:
                SendPacket.Guild.BanishGuildMemberReq(targetUserNo);
                break;
            default:
                newGrade = (byte)(actionBtnList.Chosen + 1);
                SendPacket.Guild.ChangeGuildMemberGradeReq(targetUserNo, newGrade);
                break;
        }
    }
}
