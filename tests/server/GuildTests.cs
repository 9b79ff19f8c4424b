using GameStruct;
using Server.Rules;
using static GameStruct.GuildMemberGrade;
using static PACKET_RESULT;

namespace Tests.Server;

/// <summary>Founding, joining, leading and leaving a guild, and who is told of it.</summary>
public sealed partial class GuildTests() : ServerTest(
    ("rule_server", ["id_alias=CHANGE_NICKNAME_COST value=100", "id_alias=GUILD_CREATION_COST value=500", "id_alias=TOWER_REWARD_UNIT value=10"]),
    ("league", ["data_id=1 starting_rank=50", "data_id=2 starting_rank=150"]),
    ("battle_contents", ["contents_type=LEAGUE boss_no=200 boss_rank=1 hp_boss_no_exponent=2 damage_boss_no_exponent=1.5"]),
    ("skill_transcendence", ["skill_id=5 level=0 max_enhancement_level=10"]),
    ("dummy_name", [.. Enumerable.Range(1, 200).Select(static i => $"name=Rival{i} code=CH")]),
    ("dummy_info", [.. Enumerable.Range(1, 200).Select(static i => $"e_w={1000 + i} e_s={2000 + i} e_a={4000 + i} s_2=5 pet=3 head=2")]),
    ("guild_emblem", ["data_id=1 icon_img=a"]),
    ("guild_level", [.. Enumerable.Range(1, 6).Select(static level => $"level={level} max_member=4 max_coleader=1")]),
    ("guild_buff", ["data_id=1 buff_ability=RAID_DAMAGE buff_value=20 buff_time=120 guild_point_cost=30 diamond_cost=200"]),
    ("dimension_tower",
        ["region_id=2 available=y reward_type=DIAMOND reward_data_id=0 reward_value=3 rank_1_value=3 rank_2_value=2 rank_3_value=1.5"]),
    ("content_quota",
    [
        "type=RAID_FREE_ENTRANCE available=y sub_type=1 charging_value=3", "type=TOWER_FREE_ENTRANCE available=y sub_type=1 charging_value=3",
    ]),
    ("raid_ranking_reward", ["type=PERSONAL rank=1 reward_type=DIAMOND reward_value=700", "type=GUILD rank=1 reward_type=DIAMOND reward_value=800"]))
{
    [Fact]
    public void A_guild_is_founded_joined_and_managed()
    {
        var (ada, ben) = (Join("Ada"), Join("Ben"));
        var guildNo = Found(ada, "Otters", GuildJoinType.JOIN_PERMISSION);
        Assert.Equal("Ada", Ask<SearchGuildResPacket>(ben, new SearchGuildReqPacket { GuildName = "otters" }).GuildInfo.GuildLeaderName);
        Assert.Equal(1, Ask<ApplyGuildResPacket>(ben, new ApplyGuildReqPacket { GuildNo = guildNo }).State);
        Assert.Equal("Ben", Told<GuildAdmissionWaitingListNotifyPacket>(ada).MemberList.Single().UserName);
        Ask<AcceptGuildAdmissionResPacket>(ada, new AcceptGuildAdmissionReqPacket { UserNo = ben.Account.UserNo });
        Assert.Equal(["Ada", "Ben"], Told<GuildMemberListNotifyPacket>(ben).MemberList.Select(static member => member.UserName));
        Do(ben, new PropertySyncReqPacket { Storage = new(false) { UserProp = new() { LastUpdated = World.Now, MaxStageNo = 60 } } });
        Assert.Equal(2, Told<GuildMemberListNotifyPacket>(ada).MemberList.Single().LeagueId);

        Do(ada, new ChangeGuildNoticeReqPacket { Notice = "Raid\u0007 at\nnoon \u202E" });
        Assert.Equal("Raid at noon", Told<GuildInfoNotifyPacket>(ben).GuildProp.Notice);
        foreach (var member in new[] { ada, ben, ben })
            Do(member, new UpdateGuildAttendanceReqPacket());
        ada.TakeOutbox();
        Do(ada, new PurchaseGuildBuffReqPacket { DataId = 1, UseGuildPoint = true });
        Do(ben, new PurchaseGuildBuffReqPacket { DataId = 1 });
        var messages = ada.TakeOutbox().ConvertAll(static message => message.Body);
        Assert.Equal(10, messages.OfType<GuildInfoNotifyPacket>().Single().GuildProp.GuildFunds);
        Assert.Equal(World.Now.AddMinutes(240), messages.OfType<GuildBuffNotifyPacket>().Last().BuffList.Single().BuffExpiredTime);

        Do(ada, new ChangeGuildMemberGradeReqPacket { TargetUserNo = ben.Account.UserNo, GradeToChange = (byte)LEADER });
        Assert.Equal([("Ben", LEADER), ("Ada", CO_LEADER)], Members(ben));
        Do(ada, new LeaveGuildReqPacket());
        Assert.Equal(APPLY_GUILD_FAIL_REJOINED_TIME_LIMIT, Do(ada, new ApplyGuildReqPacket { GuildNo = guildNo }));
        // A leaving date that now lies in the future is ignored, because it comes from a clock that was wrong.
        Clock.Now -= TimeSpan.FromDays(400);
        Assert.Equal(APPLY_GUILD_FAIL_NO_INVITED_USER, Do(ada, new ApplyGuildReqPacket { GuildNo = guildNo, HasInvitation = 1 }));
        Clock.Now += TimeSpan.FromDays(401);
        Assert.Equal(SUCCESS, Do(ada, new ApplyGuildReqPacket { GuildNo = guildNo }));
        Do(ben, new DisbandGuildReqPacket());
        Assert.Equal(SEARCH_GUILD_FAIL_NO_GUILD, Do(ada, new SearchGuildReqPacket { GuildName = "Otters" }));
    }

    [Fact]
    public void Players_can_log_in_although_a_guild_or_an_applicant_is_damaged_in_the_database()
    {
        string[] ids = [Register("Ada"), Register("Ben"), Register("Cid")];
        var players = ids.Select(Login).ToList();
        var guildNo = Found(players[0], "Otters", GuildJoinType.JOIN_PERMISSION);
        Do(players[1], new ApplyGuildReqPacket { GuildNo = guildNo });
        Do(players[0], new InviteGuildReqPacket { UserName = "Cid" });
        players.ForEach(Game.Leave);

        database.Run($"UPDATE account SET state = {new byte[] { 1, 2, 3 }} WHERE name = 'Ben'");
        Game.Leave(Login(ids[0]));
        database.Run($"UPDATE guild SET row = {new byte[] { 1, 2, 3 }} WHERE guild_no = {guildNo}");
        Login(ids[2]);
        var ada = Login(ids[0]);
        Assert.Equal(CREATE_GUILD_FAIL_DUPLICATED_GUILD_NAME, Do(ada, Founding("Otters")));
        Found(ada, "Owls");
    }

    [Fact]
    public void A_leader_whose_row_is_damaged_keeps_the_guild()
    {
        string[] ids = [Register("Ada"), Register("Ben")];
        var players = ids.Select(Login).ToList();
        var guildNo = Found(players[0], "Otters");
        Do(players[1], new ApplyGuildReqPacket { GuildNo = guildNo });
        players.ForEach(Game.Leave);
        database.Run($"UPDATE guild_member SET row = {new byte[] { 1, 2, 3 }}");
        players = [.. ids.Select(Login)];
        Assert.Equal([("Ada", LEADER), ("Ben", MEMBER)], Members(players[1]));
    }

    [Fact]
    public void Refused_guild_requests_name_the_reason_and_change_nothing()
    {
        var (ada, ben, cid, dan) = (Join("Ada"), Join("Ben"), Join("Cid"), Join("Dan"));
        var poor = Join("Poor");
        poor.Account.User.Diamond = 499;
        var otters = Found(ada, "Otters", GuildJoinType.JOIN_FREE);
        var owls = Found(dan, "Owls", GuildJoinType.JOIN_PERMISSION, GuildOpenType.OPEN_PRIVATE);
        Do(ben, new ApplyGuildReqPacket { GuildNo = otters });
        var (adaNo, benNo, cidNo) = (ada.Account.UserNo, ben.Account.UserNo, cid.Account.UserNo);
        (PACKET_RESULT Reason, Player Player, object Request)[] refusals =
        [
            (CREATE_GUILD_FAIL_GUILD_ALREADY_JOINED, ben, Founding("Voles")),
            (CREATE_GUILD_FAIL_INVALID_GUILD_NAME, cid, Founding("\u200BV\u0000")),
            (CREATE_GUILD_FAIL_INVALID_GUILD_NAME, cid, Founding("Sixteen letters!")),
            (CREATE_GUILD_FAIL_INVALID_GUILD_NAME, cid, Founding("Rude Voles")),
            (CREATE_GUILD_FAIL_DUPLICATED_GUILD_NAME, cid, Founding("OTTERS ")),
            (CREATE_GUILD_FAIL_INVALID_NOTICE, cid, Founding("Voles") with { Introduction = new('a', 81) }),
            (INVALID_PARAMETER, cid, Founding("Voles") with { EmblemId = 9 }),
            (CREATE_GUILD_FAIL_COST_NOT_ENOUGH, poor, Founding("Voles")),
            (APPLY_GUILD_FAIL_GUILD_ALREADY_JOINED, ben, new ApplyGuildReqPacket { GuildNo = owls }),
            (APPLY_GUILD_FAIL_NO_INVITED_USER, cid, new ApplyGuildReqPacket { GuildNo = owls }),
            (APPLY_GUILD_FAIL_NO_INVITED_USER, cid, new ApplyGuildReqPacket { GuildNo = otters, HasInvitation = 1 }),
            (INVALID_PARAMETER, cid, new ApplyGuildReqPacket { GuildNo = 999 }),
            (ACCEPT_GUILD_ADMISSION_FAIL_NOT_GUILD_MEMBER, cid, new AcceptGuildAdmissionReqPacket { UserNo = cidNo }),
            (ACCEPT_GUILD_ADMISSION_FAIL_NO_AUTHORITY, ben, new AcceptGuildAdmissionReqPacket { UserNo = cidNo }),
            (ACCEPT_GUILD_ADMISSION_FAIL_NOT_IN_WAITING_LIST, ada, new AcceptGuildAdmissionReqPacket { UserNo = cidNo }),
            (REFUSE_GUILD_ADMISSION_FAIL_NO_AUTHORITY, ben, new RefuseGuildAdmissionReqPacket { UserNo = cidNo }),
            (REFUSE_GUILD_ADMISSION_FAIL_NOT_IN_WAITING_LIST, ada, new RefuseGuildAdmissionReqPacket { UserNo = cidNo }),
            (INVITE_GUILD_FAIL_NOT_GUILD_MEMBER, cid, new InviteGuildReqPacket { UserName = "Ada" }),
            (INVITE_GUILD_FAIL_NO_AUTHORITY, ben, new InviteGuildReqPacket { UserName = "Cid" }),
            (INVITE_GUILD_FAIL_GUILD_ALREADY_JOINED, ada, new InviteGuildReqPacket { UserName = "Dan" }),
            (INVITE_GUILD_FAIL_INVALID_USER_NAME, ada, new InviteGuildReqPacket { UserName = "knight" }),
            (REFUSE_GUILD_INVITATION_FAIL_GUILD_ALREADY_JOINED, ben, new RefuseGuildInvitationReqPacket { GuildNo = owls }),
            (LEAVE_GUILD_FAIL_NO_GUILD_MEMBER, cid, new LeaveGuildReqPacket()),
            (LEAVE_GUILD_FAIL_NO_AUTHORITY, ada, new LeaveGuildReqPacket()),
            (DISBAND_GUILD_FAIL_NO_GUILD_MEMBER, cid, new DisbandGuildReqPacket()),
            (DISBAND_GUILD_FAIL_NO_AUTHORITY, ben, new DisbandGuildReqPacket()),
            (DISBAND_GUILD_FAIL_GUILD_MEMBER_EXISTS, ada, new DisbandGuildReqPacket()),
            (BANISH_GUILD_MEMBER_FAIL_NOT_GUILD_MEMBER, ada, new BanishGuildMemberReqPacket { UserNo = dan.Account.UserNo }),
            (BANISH_GUILD_MEMBER_FAIL_NO_AUTHORITY, ada, new BanishGuildMemberReqPacket { UserNo = adaNo }),
            (UPDATE_GUILD_INFO_FAIL_NOT_GUILD_MEMBER, cid, new UpdateGuildInfoReqPacket { EmblemId = 1 }),
            (UPDATE_GUILD_INFO_FAIL_NO_AUTHORITY, ben, new UpdateGuildInfoReqPacket { EmblemId = 1 }),
            (UPDATE_GUILD_INFO_FAIL_INVALID_NOTICE, ada, new UpdateGuildInfoReqPacket { EmblemId = 1, Introduction = "so rude" }),
            (CHANGE_GUILD_NOTCIE_FAIL_NOT_GUILD_MEMBER, cid, new ChangeGuildNoticeReqPacket { Notice = "a" }),
            (CHANGE_GUILD_NOTCIE_FAIL_NO_AUTHORITY, ben, new ChangeGuildNoticeReqPacket { Notice = "a" }),
            (CHANGE_GUILD_NOTCIE_FAIL_INVALID_NOTICE, ada, new ChangeGuildNoticeReqPacket { Notice = new('a', 121) }),
            (CHANGE_GUILD_MEMBER_GRADE_FAIL_NOT_GUILD_MEMBER, cid, Grade(benNo, ELITE)),
            (CHANGE_GUILD_MEMBER_GRADE_FAIL_NO_AUTHORITY, ben, Grade(benNo, LEADER)),
            (CHANGE_GUILD_MEMBER_GRADE_FAIL_TARGET_NO_GUILD_MEMBER, ada, Grade(cidNo, ELITE)),
            (CHANGE_GUILD_MEMBER_GRADE_FAIL_SAME_GRADE, ada, Grade(benNo, MEMBER)),
            (INVALID_PARAMETER, ada, Grade(adaNo, MEMBER)),
            (INVALID_PARAMETER, ada, Grade(benNo, MAX)),
            (UPDATE_GUILD_ATTENDANCE_FAIL_NOT_GUILD_MEMBER, cid, new UpdateGuildAttendanceReqPacket()),
            (PURCHASE_GUILD_BUFF_FAIL_NOT_GUILD_MEMBER, cid, new PurchaseGuildBuffReqPacket { DataId = 1 }),
            (PURCHASE_GUILD_BUFF_FAIL_NOT_ENOUGHT_ITEM, ada, new PurchaseGuildBuffReqPacket { DataId = 1, UseGuildPoint = true }),
            (INVALID_PARAMETER, ada, new PurchaseGuildBuffReqPacket { DataId = 9 }),
            (SEARCH_GUILD_FAIL_NO_GUILD, cid, new SearchGuildReqPacket { GuildName = "Otter" }),
        ];
        foreach (var player in World.Players)
            player.TakeOutbox();
        foreach (var (reason, player, request) in refusals)
        {
            Assert.Equal((reason, request), (Do(player, request), request));
            Assert.Single(player.TakeOutbox());
            Assert.All(World.Players, static other => Assert.Equal(0, other.Waiting));
        }
    }

    [Fact]
    public void A_guild_gains_nothing_by_banishing_and_readmitting_a_member()
    {
        var (ada, ben) = (Join("Ada"), Join("Ben"));
        var otters = Found(ada, "Otters");
        for (var time = 0; time < 2; time++)
        {
            Do(ben, new ApplyGuildReqPacket { GuildNo = otters });
            Assert.Equal(SUCCESS, Do(ben, new UpdateGuildAttendanceReqPacket()));
            Do(ada, new BanishGuildMemberReqPacket { UserNo = ben.Account.UserNo });
        }

        Assert.Equal((20, 20), (World.Guilds.Find(otters)!.GuildFunds, World.Guilds.Find(otters)!.GuildContribution));
    }

    [Fact]
    public void What_members_do_in_raid_and_tower_adds_up_for_their_guild()
    {
        var (ada, ben) = (Join("Ada"), Join("Ben"));
        var otters = Found(ada, "Otters");
        Player[] others = [ben, Join("Cid"), Join("Dan")];
        Assert.All(others, other => Assert.Equal(SUCCESS, Do(other, new ApplyGuildReqPacket { GuildNo = otters })));
        foreach (var player in new[] { ada, ben })
            Assert.Equal(SUCCESS, Do(player, new RaidResultReqPacket { Damage = 1e12 }));
        Assert.Equal(9 * 3, Ask<TowerResultResPacket>(others[1], new TowerResultReqPacket { RegionId = 2, Score = 95 }).Reward.Value);
        foreach (var player in new[] { ada, others[2] })
            Do(player, new TowerResultReqPacket { RegionId = 2, Score = 95 });
        Assert.Equal(9 * 3 * 3, Ask<TowerResultResPacket>(ben, new TowerResultReqPacket { RegionId = 2, Score = 90 }).Reward.Value);
        var tower = Ask<TowerRankingResPacket>(ada, new TowerRankingReqPacket { RegionId = 2 });
        Assert.Equal(("Otters", 375, 375), (tower.Ranking[0].GuildName, tower.Ranking[0].Score, tower.MyGuildScore));
        var raid = Ask<GuildRaidRankingSuccessResPacket>(ada, new GuildRaidRankingReqPacket()).Ranking;
        Assert.Equal(("Otters", 2e12, 13), (raid[0].GuildName, raid[0].TotalDamage, raid.Count));

        Clock.Now += TimeSpan.FromDays(1);
        Game.Tick();
        var request = new GetRaidRankingRewardReqPacket { RaidType = (byte)RaidType.GUILD };
        Assert.Equal(800, Ask<GetRaidRankingRewardSuccessResPacket>(ben, request).Reward.Value);
    }

    [Fact]
    public void A_dozen_guilds_exist_from_the_start_and_accept_applications()
    {
        var ben = Join("Ben");
        var first = Ask<GetGuildRecommendationResPacket>(ben, new GetGuildRecommendationReqPacket());
        var second = Ask<GetGuildRecommendationResPacket>(ben, new GetGuildRecommendationReqPacket { LastIndex = first.NextIndex });
        var all = first.InfoList.Concat(second.InfoList).ToList();
        Assert.Equal((12, 0), (all.DistinctBy(static guild => guild.Prop.GuildName).Count(), second.NextIndex));

        var chosen = all.First(static guild => guild.Prop.JoinType == (byte)GuildJoinType.JOIN_PERMISSION && guild.CurrentMemberCount < 4);
        Assert.Equal(1, Ask<ApplyGuildResPacket>(ben, new ApplyGuildReqPacket { GuildNo = chosen.Prop.GuildNo }).State);
        Game.Tick();
        Assert.Empty(ben.TakeOutbox());
        Clock.Now += TimeSpan.FromMinutes(1);
        Game.Tick();
        Assert.Equal(chosen.Prop.GuildName, Told<GuildInfoNotifyPacket>(ben).GuildProp.GuildName);
    }

    [Fact]
    public void A_change_that_could_not_be_stored_is_not_reported_to_anybody()
    {
        var (ada, ben) = (Join("Ada"), Join("Ben"));
        var otters = Found(ada, "Otters");
        ada.TakeOutbox();
        database.Run($"CREATE TEMP TRIGGER full BEFORE INSERT ON guild_member BEGIN SELECT RAISE(ABORT, 'full'); END");
        Assert.IsType<ApplyGuildFailPacket>(Assert.Single(Ask(ben, new ApplyGuildReqPacket { GuildNo = otters })));
        Assert.Empty(ada.TakeOutbox());
    }

    long Found(Player player, string name, GuildJoinType join = GuildJoinType.JOIN_FREE, GuildOpenType open = GuildOpenType.OPEN_PUBLIC) =>
        Ask<CreateGuildResPacket>(player, Founding(name) with { JoinType = (byte)join, OpenType = (byte)open }).GuildProp.GuildNo;

    /// <summary>The result of a request. The messages that it sends stay in the players' outboxes.</summary>
    PACKET_RESULT Do(Player player, object request) => Game.Handle(player, request);

    List<(string, GuildMemberGrade)> Members(Player player) =>
        World.Guilds.MembersOf(World.Guilds.GuildOf(player.Account.UserNo))
            .ConvertAll(static member => (member.Name, (GuildMemberGrade)member.Row.Grade));

    static CreateGuildReqPacket Founding(string name) => new() { GuildName = name, EmblemId = 1, Introduction = "hello" };

    static ChangeGuildMemberGradeReqPacket Grade(long userNo, GuildMemberGrade grade) => new() { TargetUserNo = userNo, GradeToChange = (byte)grade };
}
