using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui;

/// <summary>The guild's windows, from founding a guild to closing it, with a second player on the network.</summary>
public sealed class GuildScreenTests : PlayTest
{
    const string Windows = "Canvas Popup", Hall = Windows + "/GuildPopup/Content", Office = Windows + "/GuildOffice/Panel/Content",
        Form = Windows + "/GuildCreation/Panel/Content/Form";

    static Guild Guild => Guild.Instance;

    [Fact]
    public async Task A_guild_is_founded_led_and_closed_by_its_buttons()
    {
        Begin();
        Go(Hall + "/NonMemberPage/Ways/Button_Create");
        Find(Form + "/Name")!.Get<InputField>()!.Value = "<b>Otters";
        Go(Form + "/Confirm");
        Assert.Equal(0, Player.Instance.UserProperty.GuildNo);
        Go(Form + "/Emblem/Select");
        Go(Windows + "/GuildMarks/Panel/Content/List/Marks/Mark");
        Go(Windows + "/GuildMarks/Panel/Content/Button_Select");
        Go(Form + "/Join/Permission");
        Go(Form + "/Confirm");
        Until(static () => Guild.MemberList.Count == 1, "the guild");
        Wait(0.5f);
        Assert.False(Find(Windows + "/GuildCreation")!.Active);
        Assert.Equal("<b>Otters", Shown(Hall + "/MemberPage/GuildName"));

        using var ben = await Invite("Ben");
        ben.Send(new ApplyGuildReqPacket { GuildNo = Guild.GuildProp.GuildNo });
        Until(static () => Guild.AdmissionWaitingList.Count == 1, "an application");
        Go(Hall + "/MemberPage/Doors/Button_Management");
        Go(Office + "/Menu/Admission");
        Go(Office + "/Pages/AcceptGuildAdmission/List/Rows/Request/Button_Accept");
        Until(static () => Guild.MemberList.Count == 2, "the second member");
        Go(Office + "/Menu/Notice");
        Find(Office + "/Pages/ModifyGuildNotice/Input")!.Get<InputField>()!.Value = "soup at eight";
        Go(Office + "/Pages/ModifyGuildNotice/Confirm");
        Until(static () => Guild.GuildProp.Notice == "soup at eight", "the notice");
        Go(Windows + "/GuildOffice/Panel/Close");

        Go(Hall + "/MemberPage/Board/Members/Rows/Member/Button_Attendance");
        Until(static () => Guild.GuildProp.GuildFunds > 0, "the funds");
        var second = $"{Hall}/MemberPage/Board/Members/Rows";
        foreach (var action in new[] { "Elite", "Banish" })
        {
            TapAt(PlaceOf(Find(second)!.Children[1].Find("Button_Manage")!));
            Wait(0.5f);
            Assert.Equal("Ben", Shown(Windows + "/GuildMember/Panel/Ribbon/Text"));
            Go($"{Windows}/GuildMember/Panel/Content/Actions/{action}");
            Go(Windows + "/GuildMember/Panel/Content/Button_Confirm");
            Until(static () => !Find(Windows + "/GuildMember")!.Active, action);
            Wait(0.5f);
            Assert.Equal(action == "Elite" ? 2 : 1, Guild.MemberList.Count);
        }

        Player.Instance.UpdateMoney(0, 1000);
        Go(Hall + "/MemberPage/Doors/Button_Buff");
        Go(Windows + "/GuildBuffs/Panel/Content/Buffs/Buff/Button_Purchase2");
        Until(static () => Guild.BuffList.Count == 1, "the blessing");
        Go(Windows + "/GuildBuffs/Panel/Close");
        Until(() => !IsTold("TEXT_GUILD_BUFF_PURCHASE_COMPLETED"), "the end of the message");
        Guild.PurchaseGuildBuffByDiamond(1);
        Until(() => IsTold("TEXT_GUILD_BUFF_PURCHASE_COMPLETED"), "the answer to a closed window", seconds: 5);
        Assert.True(Find(Hall + "/MemberPage/Buffs/Icons/Buff1")!.Active);

        Go(Hall + "/MemberPage/Doors/Button_Management");
        Go(Office + "/Menu/Info");
        Go(Office + "/Pages/ModifyGuildInfo/Button_Disband");
        Go($"Canvas Top/{DataText.Instance.GetText("TEXT_GUILD_DISBAND_TITLE")}/BG/OK");
        Until(static () => Player.Instance.UserProperty.GuildNo == 0, "the end of the guild");
        Wait(0.5f);
        Assert.True(Find(Hall + "/NonMemberPage")!.Active);
        Assert.Equal(1, PopupManager.Instance.GetPopupCount());
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    [Fact]
    public void The_welcome_to_a_guild_appears_only_after_the_application_is_accepted()
    {
        Begin();
        Go(Hall + "/NonMemberPage/Ways/Button_Join");
        Until(static () => Guild.RecommendedGuildList.Count > 1, "guilds");
        var wanted = Guild.RecommendedGuildList.First(static guild => guild.Prop.JoinType == (byte)GuildJoinType.JOIN_PERMISSION).Prop;
        Find(Windows + "/GuildList/Panel/Content/Search")!.Get<InputField>()!.Value = wanted.GuildName.ToUpperInvariant();
        Go(Windows + "/GuildList/Panel/Content/Button_Search");
        Until(static () => Guild.RecommendedGuildList.Count == 1, "the guild of that name");
        Go(Windows + "/GuildList/Panel/Content/Guilds/Rows/Guild/Button_Apply");
        Wait(1);
        Assert.True(Find(Windows + "/GuildList")!.Active);
        Assert.Equal((0, 2), (Player.Instance.UserProperty.GuildNo, PopupManager.Instance.GetPopupCount()));

        // While the application is pending, the player opens the windows for founding a guild. Being admitted closes them.
        Find(Windows + "/GuildCreation")!.ActiveSelf = Find(Windows + "/GuildMarks")!.ActiveSelf = true;
        Until(() => Player.Instance.UserProperty.GuildNo == wanted.GuildNo, "the leader's answer");
        Assert.False(Find(Windows + "/GuildList")!.Active);
        Assert.Equal(1, PopupManager.Instance.GetPopupCount());
    }

    [Fact]
    public async Task A_leader_can_leave_the_guild_after_handing_it_over()
    {
        Begin();
        SendPacket.Guild.CreateGuildReq("Otters", 1, 0, 0, "");
        Until(static () => Guild.MemberList.Count == 1, "the guild");
        using var ben = await Invite("Ben");
        ben.Send(new ApplyGuildReqPacket { GuildNo = Guild.GuildProp.GuildNo });
        Until(static () => Guild.MemberList.Count == 2, "the second member");

        foreach (var join in new[] { GuildJoinType.JOIN_PERMISSION, GuildJoinType.JOIN_FREE })
        {
            Go(Hall + "/MemberPage/Doors/Button_Management");
            Assert.Equal(Guild.GuildProp.JoinType, Find(Office + "/Pages/ModifyGuildInfo/Join")!.Get<Choices>()!.Chosen);
            Go($"{Office}/Pages/ModifyGuildInfo/Join/{(join == GuildJoinType.JOIN_FREE ? "Free" : "Permission")}");
            Go(Office + "/Pages/ModifyGuildInfo/Confirm");
            Until(() => Guild.GuildProp.JoinType == (byte)join, "the change");
            Assert.False(Find(Windows + "/GuildOffice")!.Active);
        }

        TapAt(PlaceOf(Find(Hall + "/MemberPage/Board/Members/Rows")!.Children[1].Find("Button_Manage")!));
        Wait(0.5f);
        Go(Windows + "/GuildMember/Panel/Content/Actions/Leader");
        Go(Windows + "/GuildMember/Panel/Content/Button_Confirm");
        Until(static () => Guild.GetLeader()?.UserName == "Ben", "the new leader");
        Go(Hall + "/MemberPage/Doors/Button_Management");
        Go(Office + "/Pages/ModifyGuildInfo/Button_Leave");
        Go($"Canvas Top/{DataText.Instance.GetText("TEXT_GUILD_LEAVE_TITLE")}/BG/OK");
        Until(static () => Player.Instance.UserProperty.GuildNo == 0, "the way out");
        Assert.Equal(1, PopupManager.Instance.GetPopupCount());
    }

    [Fact]
    public async Task An_invitation_is_declined_or_leads_into_the_guild()
    {
        Begin();
        using var ben = await Invite("Ben");
        var guild = (await ben.Ask<CreateGuildResPacket>(new CreateGuildReqPacket { GuildName = "Otters", EmblemId = 1 })).GuildProp;
        foreach (var (button, joined) in new[] { ("Refuse", 0L), ("Accept", guild.GuildNo) })
        {
            ben.Send(new InviteGuildReqPacket { UserName = "Ada" });
            Until(static () => Guild.InvitationList.Count == 1, "an invitation");
            Find(Windows + "/GuildInvitations")!.ActiveSelf = true;
            Wait(0.5f);
            Go($"{Windows}/GuildInvitations/Panel/Content/List/Rows/Invitation/Button_{button}");
            Until(static () => Guild.InvitationList.Count == 0, "the answer");
            Wait(0.5f);
            Assert.Equal(joined, Player.Instance.UserProperty.GuildNo);
            PopupManager.Instance.ClosePopup(Find(Windows + "/GuildInvitations")!.Get<GuildInvitationPopup>()!);
        }

        // For members who do not manage the guild, this button leaves it.
        Go(Hall + "/MemberPage/Doors/Button_Management");
        Go($"Canvas Top/{DataText.Instance.GetText("TEXT_GUILD_LEAVE_TITLE")}/BG/OK");
        Until(static () => Player.Instance.UserProperty.GuildNo == 0, "the way out");
    }

    void Begin()
    {
        EnterAgain();
        SendPacket.User.ChangeNickNameReq("Ada");
        Until(static () => Player.Instance.UserName == "Ada", "the name");
        Player.Instance.UpdateMoney(0, 1000);
        Wait(1);
        PopupManager.Instance.CloseAll();
        Find(Windows + "/GuildPopup")!.ActiveSelf = true;
        Wait(0.5f);
    }

    static bool IsTold(string alias) =>
        Find("Canvas Top")!.Children.Any(toast => toast.Find("Text")?.Get<Text>()?.Value == DataText.Instance.GetText(alias));

    void Go(string button)
    {
        Tap(button);
        Wait(0.5f);
    }
}
