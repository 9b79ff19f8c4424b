using GameStruct;
using Server.Rules;

namespace Tests.Server;

public sealed class StateTests() : ServerTest(("league", ["league=LEAGUE_IRON data_id=1 starting_rank=20"]))
{
    [Fact]
    public void A_synchronisation_replaces_the_sections_sent_but_no_values_of_the_server()
    {
        var id = Register("Rowan");
        var player = Login(id);
        (player.Account.State.RankingProp.Win, player.Account.State.RankingProp.RewardRank) = (3, 2);
        player.Account.State.RaidRankingProp.MaxDamage = 50;
        var guild = new GuildProperty { GuildName = "Otters" };
        World.Guilds.Create(guild);
        World.Guilds.Save(new GuildMemberProperty { UserNo = player.Account.UserNo, GuildNo = guild.GuildNo });
        var sent = Copy(player);
        var own = sent.UserProp;
        (own.Gold, own.MaxStageNo, own.LastUpdated) = (1e30, 12, World.Now.AddMinutes(5));
        (own.UserNo, own.UserName, own.GuildNo, own.ServerNo, own.ForceSync) = (99, "Admin", 9, 9, 1);
        sent.RankingProp = new() { Win = 23, RewardRank = 1 };
        sent.EquipmentList = [];
        sent.PetList = new() { [3] = new() { DataId = 3, Level = 2, EquipState = 1 } };
        Ask(player, new PropertySyncReqPacket { Storage = sent });

        Clock.Now += TimeSpan.FromMinutes(3);
        Game.Leave(player);
        var answers = Ask(new(), new ConnectReqPacket { Guid = id });
        var user = answers.OfType<ConnectUserNotifyPacket>().Single().UserProperty;
        Assert.Equal((1e30, 12, World.Now.AddMinutes(2).AddSeconds(-1), 180), (user.Gold, user.MaxStageNo, user.LastUpdated, user.PlayTime));
        Assert.Equal((1L, "Rowan", guild.GuildNo, 1, (byte)0), (user.UserNo, user.UserName, user.GuildNo, user.ServerNo, user.ForceSync));
        var record = answers.OfType<ConnectRankingNotifyPacket>().Single().RankingProp;
        Assert.Equal((23, 2), (record.Win, record.RewardRank));
        Assert.Equal(50, answers.OfType<ConnectRaidRankingNotifyPacket>().Single().RaidRankingProp.MaxDamage);
        Assert.Empty(answers.OfType<ConnectEquipmentNotifyPacket>().Single().EquipmentList);
        Assert.Equal(2, answers.OfType<ConnectPetNotifyPacket>().Single().PropList.Single().Level);
        Assert.Equal(5, answers.OfType<ConnectActionSkillDeckNotifyPacket>().Single().PropList.Count);
    }

    [Fact]
    public void The_rating_follows_the_highest_stage_which_the_ladder_limits()
    {
        var id = Register();
        var player = Login(id);
        foreach (var (told, expected) in new[] { (12, 12), (int.MaxValue, 19) })
        {
            var sent = Copy(player);
            sent.UserProp.MaxStageNo = told;
            Assert.Equal(expected, Ask<ConnectRankingNotifyPacket>(player, new PropertySyncReqPacket { Storage = sent }).RankingProp.Rating);
            Assert.Equal(expected, player.Account.User.MaxStageNo);
            Assert.Empty(Ask(player, new PropertySyncReqPacket { Storage = sent }));
        }

        Game.Leave(player);
        Assert.Equal(19, Ask<ConnectRankingNotifyPacket>(new(), new ConnectReqPacket { Guid = id }).RankingProp.Rating);
    }

    [Fact]
    public void With_a_full_disk_requests_are_refused_and_nobody_is_disconnected()
    {
        var player = Join();
        database.Run($"PRAGMA max_page_count = 1");
        Assert.Equal(PACKET_RESULT.DB_ERROR, Ask<CreateUserFailResPacket>(new(), new CreateUserReqPacket { Name = "" }).Result);
        database.Run($"PRAGMA max_page_count = 100000");
        Assert.Equal("Maple", Ask<ChangeNickNameSuccessResPacket>(player, new ChangeNickNameReqPacket { NewName = "Maple" }).UserName);
    }

    [Fact]
    public void An_invalid_state_is_refused_and_changes_nothing()
    {
        var player = Join();
        PropertyStorage[] wrong = [null!, new(false), Copy(player), Copy(player), Copy(player), Copy(player)];
        wrong[2].PetList = new() { [1] = null! };
        wrong[3].SkillList = new() { [CreatureType.KNIGHT] = null! };
        wrong[4].UserProp.BattlePower = double.NaN;
        wrong[5].UserProp.LastUpdated = default;
        foreach (var storage in wrong)
        {
            storage?.UserProp?.Gold = 5;
            Assert.Equal(PACKET_RESULT.INVALID_PARAMETER, Game.Handle(player, new PropertySyncReqPacket { Storage = storage! }));
        }

        Assert.NotEqual(5, player.Account.User.Gold);
        Assert.Throws<InvalidDataException>(() => Game.Handle(new(), new PropertySyncReqPacket { Storage = Copy(player) }));
    }

    [Fact]
    public void A_pet_with_an_impossible_id_does_not_break_the_rankings()
    {
        var player = Join();
        var sent = Copy(player);
        sent.PetList = new() { [70_000] = new() { DataId = 70_000, EquipState = 1 } };
        Assert.Equal(PACKET_RESULT.SUCCESS, Game.Handle(player, new PropertySyncReqPacket { Storage = sent }));
        Assert.Equal([0, 0], Ask<StageRankingSuccessResPacket>(Join(), new StageRankingReqPacket()).Ranking.Select(static user => (int)user.PetId));
    }

    [Fact]
    public void An_account_never_becomes_too_large_to_be_read_again()
    {
        var id = Register();
        var player = Login(id);
        var sent = new PropertyStorage(false)
        {
            UserProp = new() { LastUpdated = World.Now },
            ActionSkillDeckList = new() { [0] = new() { SkillIdList = new short[190_000] } },
        };
        Game.Handle(player, new PropertySyncReqPacket { Storage = sent });
        var pet = new PetProperty(); // is written only once, so such a message fits into one frame
        (sent.ActionSkillDeckList, sent.PetList) = (null!, Enumerable.Range(0, 12_000).ToDictionary(static id => id, _ => pet));
        Assert.Throws<InvalidDataException>(() => Game.Handle(player, new PropertySyncReqPacket { Storage = sent }));

        Game.Leave(player);
        Assert.Empty(Login(id).Account.State.PetList);
    }

    [Fact]
    public void The_limit_of_an_account_also_applies_to_the_sum_of_several_messages()
    {
        var player = Join();
        var pets = new PropertyStorage(false) { UserProp = new() { LastUpdated = World.Now } };
        pets.PetList = Rows(static id => new PetProperty { DataId = id });
        var rings = new PropertyStorage(false) { UserProp = new() { LastUpdated = World.Now } };
        rings.RingList = Rows(static id => new RingProperty { DataId = id });
        Assert.Equal(PACKET_RESULT.SUCCESS, Game.Handle(player, new PropertySyncReqPacket { Storage = pets }));
        Assert.Throws<InvalidDataException>(() => Game.Handle(player, new PropertySyncReqPacket { Storage = rings }));
        Assert.Empty(player.Account.State.RingList);

        static Dictionary<int, T> Rows<T>(Func<int, T> make) => Enumerable.Range(1, 4_000).ToDictionary(static id => id, make);
    }

    [Fact]
    public void A_damaged_account_does_not_stop_the_server_and_its_player_can_create_it_again()
    {
        var (damaged, whole) = (Register("Rowan"), Register());
        database.Run($"UPDATE account SET state = {new byte[] { 1, 2, 3 }} WHERE user_no = 1");
        Clock.Now += TimeSpan.FromDays(1);
        Game.Tick();
        Assert.Equal(World.Now.Date, World.State.Day);
        Login(whole);

        var player = new Player();
        Assert.Equal(PACKET_RESULT.CONNECT_INVALID_GUID, Ask<ConnectFailResPacket>(player, new ConnectReqPacket { Guid = damaged }).Result);
        Ask(player, new VersionReqPacket { PacketVer = VersionReqPacket.Current, UserId = damaged });
        Assert.Equal(damaged, Ask<CreateUserSuccessResPacket>(player, new CreateUserReqPacket { Name = "Rowan" }).Guid);
        Assert.Equal(("Rowan", 1), (Login(damaged).Account.User.UserName, World.PlayerOf(1)?.Account.UserNo));
        Assert.Equal(PACKET_RESULT.CREATE_USER_CONFLICT_NAME, Game.Handle(player, new CreateUserReqPacket { Name = "Rowan" }));
    }

    [Fact]
    public void A_rule_that_fails_halfway_has_changed_nothing()
    {
        var id = Register();
        var player = Login(id);
        var (diamonds, jackpot) = (player.Account.User.Diamond, World.State.Jackpot);
        Assert.Throws<IOException>(() => Game.Do(() =>
        {
            player.Account.User.Diamond += 5;
            World.Accounts.Save(player.Account);
            World.State.Jackpot++;
            World.SaveState();
            throw new IOException("the disk is full");
        }));

        Assert.Equal((diamonds, jackpot), (player.Account.User.Diamond, World.State.Jackpot));
        Game.Leave(player);
        Assert.Equal(diamonds, Login(id).Account.User.Diamond);
    }

    [Fact]
    public void A_copy_stays_forced_until_the_client_has_taken_it()
    {
        var id = Register();
        var player = Login(id);
        player.Account.User.ForceSync = 1;
        Game.Leave(player);
        for (var login = 0; login < 2; login++)
        {
            player = Login(id);
            Assert.Equal(1, player.Account.User.ForceSync);
            if (login == 1)
                Ask(player, new PropertySyncReqPacket { Storage = Copy(player) });
            Game.Leave(player);
        }

        Assert.Equal(0, Login(id).Account.User.ForceSync);
    }

    static PropertyStorage Copy(Player player)
    {
        var user = player.Account.User;
        return new(false)
        {
            UserProp = new()
            {
                UserNo = user.UserNo,
                UserName = user.UserName,
                LastUpdated = user.LastUpdated,
                MaxStageNo = 1,
                ForceSync = user.ForceSync,
            },
        };
    }
}
