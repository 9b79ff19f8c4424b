using GameStruct;
using Server.Rules;
using static GameStruct.GuildMemberGrade;
using static PACKET_RESULT;

namespace Tests.Server;

/// <summary>Applications and invitations.</summary>
public sealed partial class GuildTests
{
    [Fact]
    public void Five_applications_can_wait_but_old_ones_do_not_count()
    {
        var guilds = Enumerable.Range(1, 6).Select(i => Found(Join($"Head{i}"), $"Guild{i}", GuildJoinType.JOIN_PERMISSION)).ToList();
        var ben = Join("Ben");
        Assert.All(guilds[..5], guild => Assert.Equal(SUCCESS, Apply(guild)));
        Assert.Equal(APPLY_GUILD_FAIL_APPLYING_COUNT_EXCEEDED, Apply(guilds[5]));
        Clock.Now += TimeSpan.FromDays(3);
        Assert.Equal(SUCCESS, Apply(guilds[5]));

        PACKET_RESULT Apply(long guild) => Do(ben, new ApplyGuildReqPacket { GuildNo = guild });
    }

    [Fact]
    public void A_leader_receives_the_first_hundred_applications()
    {
        var id = Register("Ada");
        var ada = Login(id);
        var guildNo = Found(ada, "Otters", GuildJoinType.JOIN_PERMISSION);
        for (var i = 0; i < 120; i++)
            Do(Join(), new ApplyGuildReqPacket { GuildNo = guildNo });
        Game.Leave(ada);
        Assert.Equal(100, Ask<GuildAdmissionWaitingListNotifyPacket>(new(), new ConnectReqPacket { Guid = id }).MemberList.Count);
    }

    [Fact]
    public void An_invitation_is_kept_until_the_next_login_and_accepting_it_withdraws_other_applications()
    {
        var (ada, ben, id) = (Join("Ada"), Join("Ben"), Register("Cid"));
        var otters = Found(ada, "Otters", GuildJoinType.JOIN_PERMISSION, GuildOpenType.OPEN_PRIVATE);
        var owls = Found(ben, "Owls", GuildJoinType.JOIN_PERMISSION);
        var cid = Login(id);
        Do(cid, new ApplyGuildReqPacket { GuildNo = owls });
        Game.Leave(cid);
        Do(ada, new InviteGuildReqPacket { UserName = "Cid" });

        cid = new();
        var invitation = Ask<GuildInvitationListNotifyPacket>(cid, new ConnectReqPacket { Guid = id }).InfoList.Single();
        Assert.Equal((otters, "Otters"), (invitation.Prop.GuildNo, invitation.GuildName));
        ben.TakeOutbox();
        Assert.Equal(2, Ask<ApplyGuildResPacket>(cid, new ApplyGuildReqPacket { GuildNo = otters, HasInvitation = 1 }).State);
        Assert.Equal(cid.Account.UserNo, Told<RefuseGuildAdmissionNotifyPacket>(ben).UserNo);
        Assert.Equal(ACCEPT_GUILD_ADMISSION_FAIL_GUILD_ALREADY_JOINED, Do(ben, new AcceptGuildAdmissionReqPacket { UserNo = cid.Account.UserNo }));

        Do(ada, new BanishGuildMemberReqPacket { UserNo = cid.Account.UserNo });
        Assert.Contains(cid.TakeOutbox(), static message => message.Id == PROTOCOL.BANISH_GUILD_MEMBER_NOTIFY);
        Game.Leave(cid);
        Assert.Equal(0, Ask<ConnectUserNotifyPacket>(new(), new ConnectReqPacket { Guid = id }).UserProperty.GuildNo);
    }

    [Fact]
    public void A_guild_takes_no_more_than_it_has_room_for_and_one_co_leader()
    {
        var ada = Join("Ada");
        var otters = Found(ada, "Otters");
        var others = Enumerable.Range(1, 3).Select(i => Join($"Pal{i}")).ToList();
        Assert.All(others, pal => Assert.Equal(SUCCESS, Do(pal, new ApplyGuildReqPacket { GuildNo = otters })));
        Assert.Equal(APPLY_GUILD_FAIL_GUILD_MEMBER_FULL, Do(Join("Late"), new ApplyGuildReqPacket { GuildNo = otters }));
        Assert.Equal(INVITE_GUILD_FAIL_GUILD_MEMBER_FULL, Do(ada, new InviteGuildReqPacket { UserName = "Late" }));
        Assert.Equal(SUCCESS, Do(ada, Grade(others[0].Account.UserNo, CO_LEADER)));
        Assert.Equal(CHANGE_GUILD_MEMBER_GRADE_FAIL_CO_LEADER_EXCEEDED, Do(ada, Grade(others[1].Account.UserNo, CO_LEADER)));

        Do(ada, new DeleteUserReqPacket());
        Assert.Equal([("Pal1", LEADER), ("Pal2", MEMBER), ("Pal3", MEMBER)], Members(others[0]));
    }

    [Fact]
    public void A_new_leader_receives_the_open_applications()
    {
        var (ada, ben, cid) = (Join("Ada"), Join("Ben"), Join("Cid"));
        var otters = Found(ada, "Otters", GuildJoinType.JOIN_PERMISSION);
        Do(ben, new ApplyGuildReqPacket { GuildNo = otters });
        Do(ada, new AcceptGuildAdmissionReqPacket { UserNo = ben.Account.UserNo });
        Do(cid, new ApplyGuildReqPacket { GuildNo = otters });
        ben.TakeOutbox();
        Do(ada, new DeleteUserReqPacket());
        Assert.Equal("Cid", Told<GuildAdmissionWaitingListNotifyPacket>(ben).MemberList.Single().UserName);
    }
}
