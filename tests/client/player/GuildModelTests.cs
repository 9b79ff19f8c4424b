using GameStruct;
using Kestrune;
using static GameStruct.GuildAdmissionWaitingListNotifyPacket;
using static GameStruct.GuildMemberGrade;
using static GameStruct.GuildMemberListNotifyPacket;

namespace Tests.Client;

/// <summary>The client's copy of a guild, as the server's messages make it.</summary>
public sealed class GuildModelTests : RulesTest
{
    public GuildModelTests(RichPlayer rich)
    {
        rich.Begin();
        Tell(PROTOCOL.LEAVE_GUILD_RES);
        Tell(new GuildMemberListNotifyPacket { NotifyReason = 1, MemberList = [] });
        Tell(new GuildBuffNotifyPacket { BuffList = [] });
    }

    static Guild Guild => Guild.Instance;

    [Fact]
    public void Members_come_change_and_go_with_the_leader_first()
    {
        Members(1, Member(5, ELITE), Member(6, MEMBER), Member(7, LEADER));
        Members(2, Member(8, CO_LEADER));
        Assert.Equal([7, 8, 5, 6], Guild.MemberList.Select(static member => member.MemberProp.UserNo));
        Assert.Equal((true, true, true, false, false),
            (Guild.IsLeader(7), Guild.IsManager(7), Guild.IsManager(8), Guild.IsManager(5), Guild.IsManager(99)));

        Members(4, Member(7, CO_LEADER), Member(8, LEADER), Member(99, LEADER));
        Members(3, Member(5, ELITE), Member(99, ELITE));
        Assert.Equal([8, 7, 6], Guild.MemberList.Select(static member => member.MemberProp.UserNo));
        Members(9, Member(6, LEADER));
        Assert.Equal(3, Guild.MemberList.Count);
    }

    [Fact]
    public void The_list_of_applicants_belongs_to_one_guild_only()
    {
        Tell(new GuildInfoNotifyPacket { GuildProp = new() { GuildNo = 3, GuildName = "Otters" } });
        var kept = Guild.GuildProp;
        Applicants(11, 12, 13);
        Tell(new GuildInfoNotifyPacket { GuildProp = new() { GuildNo = 3, GuildName = "Otters", GuildFunds = 9 } });
        Assert.Equal((3L, 9L, 3), (Storage.UserProp.GuildNo, kept.GuildFunds, Guild.AdmissionWaitingList.Count));
        Tell(new RefuseGuildAdmissionNotifyPacket { UserNo = 12 });
        Assert.Equal([11, 13], Guild.AdmissionWaitingList.Select(static applicant => applicant.Prop.UserNo));

        Player.GuildChatList.Add(new() { Content = "hi" });
        Tell(PROTOCOL.BANISH_GUILD_MEMBER_NOTIFY);
        Assert.Equal((0L, 0L, "", 0), (Storage.UserProp.GuildNo, Guild.GuildProp.GuildNo, Guild.GuildProp.GuildName, Player.GuildChatList.Count));
        Tell(new ApplyGuildResPacket { GuildNo = 4, State = 1 });
        Assert.Equal(0, Storage.UserProp.GuildNo);
        Tell(new ApplyGuildResPacket { GuildNo = 4, State = 2 });
        Assert.Equal((4L, 0), (Storage.UserProp.GuildNo, Guild.AdmissionWaitingList.Count));
    }

    [Fact]
    public void The_price_of_a_guild_is_charged_when_it_has_been_founded()
    {
        var before = Storage.UserProp.Diamond;
        Tell(new CreateGuildResPacket { GuildProp = new() { GuildNo = 8, GuildName = "Otters" } });
        Assert.Equal((8L, before - (long)Data.GetRuleServer("GUILD_CREATION_COST")), (Storage.UserProp.GuildNo, Storage.UserProp.Diamond));
    }

    [Theory]
    [InlineData(PROTOCOL.PURCHASE_GUILD_BUFF_RES, true)]
    [InlineData(PROTOCOL.PURCHASE_GUILD_BUFF_FAIL, false)]
    public void A_buff_is_paid_once_however_often_it_is_tapped_and_a_refused_one_not_at_all(PROTOCOL answer, bool isPaid)
    {
        var (before, cost) = (Storage.UserProp.Diamond, Data.GetGuildBuffData(2)!.DiamondCost);
        Guild.PurchaseGuildBuffByDiamond(2);
        Guild.PurchaseGuildBuffByDiamond(2);
        Assert.Equal((before - cost, true), (Storage.UserProp.Diamond, Guild.IsBuyingBuff));

        new ProcessPacket().on_recv(Packet(answer, answer == PROTOCOL.PURCHASE_GUILD_BUFF_FAIL ? new PurchaseGuildBuffFailPacket() : null));
        Assert.Equal((isPaid ? before - cost : before, false), (Storage.UserProp.Diamond, Guild.IsBuyingBuff));
    }

    [Fact]
    public void Only_a_manager_spends_the_guilds_funds_and_no_more_than_there_are()
    {
        var cost = Data.GetGuildBuffData(1)!.GuildPointCost;
        foreach (var (grade, funds, isBought) in new[] { (ELITE, cost, false), (CO_LEADER, cost - 1, false), (CO_LEADER, cost, true) })
        {
            Members(1, Member(Player.UserNo, grade));
            Tell(new GuildInfoNotifyPacket { GuildProp = new() { GuildNo = 3, GuildFunds = funds } });
            Guild.PurchaseGuildBuffByGuildPoint(1);
            Assert.Equal(isBought, Guild.IsBuyingBuff);
        }

        Tell(PROTOCOL.PURCHASE_GUILD_BUFF_RES);
    }

    [Fact]
    public void Whoever_looks_a_buff_up_cannot_change_it()
    {
        var ends = new DateTime(2030, 1, 2);
        Tell(new GuildBuffNotifyPacket { BuffList = [new() { DataId = 2, BuffExpiredTime = ends }] });
        Guild.GetGuildBuff(2)!.BuffExpiredTime = default;
        Assert.Equal(ends, Guild.GetGuildBuff(2)!.BuffExpiredTime);
    }

    static void Members(byte reason, params List<GuildMemberInfo> members) =>
        Tell(new GuildMemberListNotifyPacket { NotifyReason = reason, MemberList = members });

    static GuildMemberInfo Member(long userNo, GuildMemberGrade grade) =>
        new() { MemberProp = new() { UserNo = userNo, Grade = (byte)grade }, UserName = $"{userNo}" };

    static void Applicants(params long[] userNos) => Tell(new GuildAdmissionWaitingListNotifyPacket
    {
        MemberList = [.. userNos.Select(static userNo => new GuildAdmissionWaitingInfo { Prop = new() { UserNo = userNo } })],
    });

    static void Tell<T>(T body) where T : struct => Guild.ProcessPacket(Packet(MessageTypes.IdOf(typeof(T)), body));
    static void Tell(PROTOCOL id) => Guild.ProcessPacket(Packet(id, null));
}
