using GameStruct;
using Server.Rules;

namespace Tests.Server;

public sealed class LoginTests : ServerTest
{
    [Fact]
    public void A_login_brings_the_whole_state_and_then_the_word_that_the_game_may_start()
    {
        var id = Register("Rowan");
        var answers = Ask(new(), new ConnectReqPacket { Guid = id, Language = Language.KOREAN });
        var ids = answers.Select(static body => MessageTypes.IdOf(body.GetType())).ToList();
        Assert.Equal(MessageTypes.Snapshots, ids[..^3].Order());
        Assert.Equal([PROTOCOL.USER_BLOCK_NOTIFY, PROTOCOL.CONNECT_RES, PROTOCOL.LOTTERY_INFO_NOTIFY], ids[^3..]);
        Assert.All(answers, static body => Assert.All(body.GetType().GetFields(), field => Assert.NotNull(field.GetValue(body))));
        var user = answers.OfType<ConnectUserNotifyPacket>().Single().UserProperty;
        Assert.Equal(("Rowan", "CH", World.Now), (user.UserName, user.CountryCode, user.LastUpdated));
        var decks = answers.OfType<ConnectActionSkillDeckNotifyPacket>().Single().PropList;
        Assert.Equal([0, 1, 2, 3, 4], decks.Select(static deck => (int)deck.DeckIndex));
        var hero = answers.OfType<ConnectHeroNotifyPacket>().Single().PropList.Single();
        Assert.Equal((1, user.UserNo), (hero.EquipState, hero.UserNo));
        Assert.DoesNotContain(answers, body => Transport.Samples.Show(body).Contains(id, StringComparison.Ordinal));
    }

    [Fact]
    public void A_refused_login_names_its_reason()
    {
        var (bad, paused, free) = (Register("Bad"), Register("Paused"), Register("Free"));
        Ban("Bad", BlockReasonType.BLACKLIST, 1);
        Ban("Paused", BlockReasonType.TEMPBAN, 3);
        Ban("Free", BlockReasonType.TEMPBAN, 1);
        Assert.Equal(PACKET_RESULT.CONNECT_BANNED_TEMP, Refusal(free));
        Clock.Now += TimeSpan.FromHours(2);

        Assert.Equal(PACKET_RESULT.CONNECT_INVALID_GUID, Refusal("nobody"));
        Assert.Equal(PACKET_RESULT.CONNECT_INVALID_GUID, Refusal(null!));
        Assert.Equal(PACKET_RESULT.CONNECT_BANNED, Refusal(bad));
        Assert.Equal(PACKET_RESULT.CONNECT_BANNED_TEMP, Refusal(paused));
        var player = new Player();
        Assert.Equal(BlockReasonType.NONE, Ask<UserBlockNotifyPakcet>(player, new ConnectReqPacket { Guid = free }).Type);
        Assert.Equal(PACKET_RESULT.CONNECT_DUPLICATED, Refusal(free));
        Game.Leave(player);
        Login(free);
    }

    [Fact]
    public void A_deleted_account_is_gone_with_its_name()
    {
        var id = Register("Rowan");
        Assert.Equal([PROTOCOL.DELETE_USER_RES], Ask(Login(id), new DeleteUserReqPacket()));
        Assert.Equal(PACKET_RESULT.CONNECT_INVALID_GUID, Refusal(id));
        Join("Rowan");
    }

    [Fact]
    public void Tables_are_announced_and_sent_with_the_version_that_they_carry()
    {
        var player = new Player();
        var versions = Ask<VersionSuccessResPacket>(player, new VersionReqPacket { PacketVer = VersionReqPacket.Current }).CommonDataVersions;
        Assert.Equal(Enumerable.Range(1, 88), versions.Select(static table => (int)table.Type));
        Assert.Equal(7, versions.Single(static table => table.Type == CommonDataType.INSULT).Version);

        var table = Ask<DownloadDataSuccessResPacket>(player, new DownloadDataReqPacket { Type = CommonDataType.INSULT });
        Assert.Equal(7, new CommonData().ReadInsult(GameUtil.Open(table.Data), true));
        Assert.Empty(Ask(player, new DownloadDataReqPacket { Type = (CommonDataType)99 }));

        Assert.Equal(PACKET_RESULT.VERSION_CHANGED, Ask<VersionFailResPacket>(player, new VersionReqPacket { PacketVer = "0.10" }).Result);
        World.InMaintenance = true;
        Assert.Equal(PACKET_RESULT.SERVER_MAINTENANCE,
            Ask<VersionFailResPacket>(player, new VersionReqPacket { PacketVer = VersionReqPacket.Current }).Result);
    }

    [Theory]
    [InlineData("Maple", PACKET_RESULT.SUCCESS)]
    [InlineData("단풍나무", PACKET_RESULT.SUCCESS)]
    [InlineData("rOWAN", PACKET_RESULT.CREATE_USER_CONFLICT_NAME)]
    [InlineData("Knight", PACKET_RESULT.CREATE_USER_CONFLICT_NAME)]
    [InlineData("x", PACKET_RESULT.CREATE_USER_WRONG_NAME)]
    [InlineData("ninechars", PACKET_RESULT.CREATE_USER_WRONG_NAME)]
    [InlineData("a b", PACKET_RESULT.CREATE_USER_WRONG_NAME)]
    [InlineData("a\nb", PACKET_RESULT.CREATE_USER_WRONG_NAME)]
    [InlineData("\u3164\u1160a", PACKET_RESULT.CREATE_USER_WRONG_NAME)]
    [InlineData("Rudeman", PACKET_RESULT.CREATE_USER_WRONG_NAME)]
    [InlineData("'; --", PACKET_RESULT.CREATE_USER_WRONG_NAME)]
    [InlineData(null, PACKET_RESULT.CREATE_USER_WRONG_NAME)]
    public void A_name_is_chosen_once_and_must_be_fit_to_read(string? name, PACKET_RESULT expected)
    {
        Register("Rowan");
        var player = Join();
        var answer = Assert.Single(Ask(player, new ChangeNickNameReqPacket { NewName = name! }));
        if (expected == PACKET_RESULT.SUCCESS)
            Assert.Equal(name, ((ChangeNickNameSuccessResPacket)answer).UserName);
        else
            Assert.Equal(expected, ((ChangeNickNameFailResPacket)answer).Result);
        Assert.Equal(expected == PACKET_RESULT.SUCCESS ? name : "knight", player.Account.User.UserName);
    }

    [Fact]
    public void A_new_name_is_refused_without_enough_diamonds()
    {
        var player = Join();
        player.Account.User.Diamond = 99;
        Assert.Equal(PACKET_RESULT.NOT_ENOUGH_DIAMOND,
            Ask<ChangeNickNameFailResPacket>(player, new ChangeNickNameReqPacket { NewName = "Maple" }).Result);
    }

    PACKET_RESULT Refusal(string id) => Ask<ConnectFailResPacket>(new(), new ConnectReqPacket { Guid = id }).Result;

    void Ban(string name, BlockReasonType reason, int hours) =>
        Game.Bans.Set(World.Accounts.FindByName(name)!.Value, reason, TimeSpan.FromHours(hours));
}
