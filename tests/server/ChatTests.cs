using GameStruct;
using Server.Rules;
using static PACKET_RESULT;

namespace Tests.Server;

/// <summary>Which players receive a chat line, and which may not write.</summary>
public sealed class ChatTests() : ServerTest(
    ("rule_server",
    [
        "id_alias=CHANGE_NICKNAME_COST value=100", "id_alias=GUILD_CREATION_COST value=500",
        "id_alias=CONTENTS_LIMIT_FOR_WHOLE_CHAT value=6", "id_alias=CONTENTS_LIMIT_FOR_CHAT_VIOLATION_REPORT value=6",
    ]),
    ("league", ["data_id=1 starting_rank=50 league=LEAGUE_IRON"]),
    ("system_chat", ["msg_type=ACQUIRE_UPPER_EQUIPMENT league=LEAGUE_IRON item_grade=GRADE_9"]),
    ("equipment",
    [
        "data_id=1 equipment_type=MAIN_WEAPON creature_type=KNIGHT grade=GRADE_9 name_alias=SPOON",
        "data_id=2 equipment_type=MAIN_WEAPON creature_type=KNIGHT grade=GRADE_8 name_alias=FORK",
    ]),
    ("text_ref", ["alias=SPOON en=Spoon jp=スプーン", "alias=FORK en=Fork jp=フォーク", "alias=NEWS_EQUIPMENT_FOUND en=@0:@1! jp=@1：@0！"]),
    ("guild_emblem", ["data_id=1 icon_img=a"]),
    ("guild_level", ["level=1 max_member=4 max_coleader=1"]))
{
    [Fact]
    public void A_chat_message_reaches_its_room_and_its_writer_as_plain_text()
    {
        var (ada, ben, cid) = (Join("Ada"), Join("Ben"), Join("Cid"));
        ada.Account.User.MaxStageNo = 7;
        Game.Handle(ada, new CreateGuildReqPacket { GuildName = "Otters", EmblemId = 1 });
        Game.Handle(ben, new ApplyGuildReqPacket { GuildNo = World.Guilds.GuildOf(ada.Account.UserNo) });
        Assert.Equal([ada, ben, cid], Hear(ada, ChatType.CHAT, " <b>hi\u0000\r\nall\u202E "));
        Assert.Equal([ada, ben], Hear(ada, ChatType.GUILD_CHAT, "hi otters"));
        Assert.Equal([ada, ben, cid], Hear(ada, ChatType.WHOLE_CHAT, new('a', 49)));

        List<Player> Hear(Player writer, ChatType type, string text)
        {
            World.Players.ForEach(static player => player.TakeOutbox());
            Assert.Equal(SUCCESS, Say(writer, text, type));
            var heard = World.Players.ToDictionary(static player => player, Notices);
            var lines = heard.Values.SelectMany(static notices => notices).SelectMany(static notice => notice.ChatList).ToList();
            var expected = type == ChatType.CHAT ? "<b>hi all" : text;
            Assert.All(lines, line => Assert.Equal(
                (writer.Account.User.UserName, expected, type, 7), (line.Name, line.Content, line.Type, line.League)));
            return [.. heard.Where(static pair => pair.Value.Count == 1).Select(static pair => pair.Key)];
        }
    }

    [Fact]
    public void A_rare_item_is_announced_in_the_language_of_each_player_at_most_once_a_minute()
    {
        var ada = Join("Ada");
        var kei = new Player();
        Ask(kei, new ConnectReqPacket { Guid = Register("Kei"), Language = Language.JAPANESE });
        Assert.Empty(Find(2));
        Assert.Equal(["Ada:Spoon!", "スプーン：Ada！"], Find(1));
        Assert.Empty(Find(1));

        // A client may report that an item was lost and found again. That is announced again, but not within the same minute.
        Assert.Empty(Find(1, 0).Concat(Find(1)));
        Clock.Now += TimeSpan.FromMinutes(1);
        Assert.Equal(2, Find(1, 0).Concat(Find(1)).Count());
        Clock.Now += TimeSpan.FromMinutes(1);
        Game.Bans.Set(ada.Account.UserNo, BlockReasonType.CHATBAN, TimeSpan.FromHours(1));
        Assert.Empty(Find(1, 0).Concat(Find(1)));

        string[] Find(int weapon, int count = 1)
        {
            var gear = new EquipmentProperty { Type = EquipmentType.MAIN_WEAPON, CreatureType = CreatureType.KNIGHT, DataId = weapon, Count = count };
            var sent = new PropertyStorage(false)
            {
                UserProp = ada.Account.User,
                EquipmentList = new() { [gear.Type] = new() { [gear.CreatureType] = new() { [weapon] = gear } } },
            };
            Game.Handle(ada, new PropertySyncReqPacket { Storage = sent });
            return [.. new[] { ada, kei }.SelectMany(Notices).Select(static notice => notice.ChatList[0].Content)];
        }
    }

    [Fact]
    public void Chat_messages_need_a_name_and_a_permission_and_their_number_is_limited()
    {
        var id = Register("Ada");
        var (ada, nobody) = (Login(id), Join());
        Assert.Equal(INVALID_PARAMETER, Say(nobody, "hi"));
        foreach (var (type, text) in new[]
        {
            (ChatType.SYSTEM_BROADCAST, "hi"), (ChatType.GUILD_CHAT, "hi"), (ChatType.WHOLE_CHAT, "hi"), ((ChatType)9, "hi"),
            (ChatType.CHAT, " \u200B\n"), (ChatType.CHAT, new('a', 50)), (ChatType.CHAT, "how RUDE"),
        })
            Assert.Equal(INVALID_PARAMETER, Say(ada, text, type));

        for (var line = 0; line < 3; line++)
            Assert.Equal(SUCCESS, Say(ada, "hi"));
        Assert.Equal(CHAT_CHANNEL_MAX, Say(ada, "hi"));
        Game.Leave(ada);
        ada = Login(id);
        Assert.Equal(CHAT_CHANNEL_MAX, Say(ada, "hi"));
        Clock.Now += TimeSpan.FromSeconds(10);
        Assert.Equal(SUCCESS, Say(ada, "hi"));
    }

    [Fact]
    public void A_player_reported_by_three_others_cannot_chat_for_an_hour()
    {
        var (loud, name) = (Join("Loud"), new ReportChatViolationReq { UserName = "Loud" });
        var others = Enumerable.Range(1, 3).Select(i => Join($"Pal{i}")).ToList();
        Assert.Equal(REPORT_CHAT_VIOLATION_FAIL_LEVEL_LIMIT, Game.Handle(others[0], name));
        others.Append(loud).ToList().ForEach(static player => player.Account.User.MaxStageNo = 6);
        Assert.Equal(REPORT_CHAT_VIOLATION_FAIL_SELF_REPORT, Game.Handle(loud, name));
        Assert.Equal(REPORT_CHAT_VIOLATION_FAIL_INVALID_USER_NAME, Game.Handle(loud, new ReportChatViolationReq { UserName = "Lout" }));

        Assert.Equal(SUCCESS, Game.Handle(others[0], name));
        Assert.Equal(REPORT_CHAT_VIOLATION_FAIL_ALREADY_REQUESTED, Game.Handle(others[0], name));
        Assert.Equal([SUCCESS, SUCCESS], [Game.Handle(others[1], name), Game.Handle(others[2], name)]);
        Assert.Equal(BlockReasonType.CHATBAN, Told<UserBlockNotifyPakcet>(loud).Type);
        Assert.Equal(INVALID_PARAMETER, Say(loud, "hi"));
        Clock.Now += TimeSpan.FromHours(1);
        Assert.Equal(SUCCESS, Say(loud, "hi"));

        // A report by the same player does not count again within a week, not even together with a new player's.
        Assert.All(others, other => Assert.Equal(REPORT_CHAT_VIOLATION_FAIL_ALREADY_REQUESTED, Game.Handle(other, name)));
        var another = Join("Pal4");
        another.Account.User.MaxStageNo = 6;
        Assert.Equal(SUCCESS, Game.Handle(another, name));
        Assert.Equal(SUCCESS, Say(loud, "hi"));
        Clock.Now += TimeSpan.FromDays(7);
        Assert.Equal([SUCCESS, SUCCESS], [Game.Handle(others[0], name), Game.Handle(others[1], name)]);
        Assert.Equal(INVALID_PARAMETER, Say(loud, "hi"));
    }

    [Fact]
    public void A_login_brings_the_latest_messages_of_each_chat_room()
    {
        var (ids, clock) = (new[] { Register("Ada"), Register("Ben"), Register("Cid") }, Clock);
        var (ada, ben) = (Login(ids[0]), Login(ids[1]));
        ada.Account.User.MaxStageNo = 7;
        Game.Handle(ada, new CreateGuildReqPacket { GuildName = "Otters", EmblemId = 1 });
        Talk(ChatType.GUILD_CHAT, "before Ben");
        clock.Now += TimeSpan.FromSeconds(1);
        Game.Handle(ben, new ApplyGuildReqPacket { GuildNo = World.Guilds.GuildOf(ada.Account.UserNo) });
        Game.Leave(ben);
        for (var line = 1; line <= 16; line++)
            Talk(ChatType.CHAT, $"{line}");
        Talk(ChatType.GUILD_CHAT, "soup");
        Talk(ChatType.WHOLE_CHAT, "hi all");

        // The lines are stored, so a restarted server still has them.
        var game = new Game(database, new(Folder), clock, new(1));
        Assert.Equal([.. Enumerable.Range(2, 15).Select(static line => $"{line}"), "hi all", "soup"], Hear(ids[1]));
        Assert.Equal([.. Enumerable.Range(2, 15).Select(static line => $"{line}"), "hi all"], Hear(ids[2]));
        Assert.Contains("before Ben", Hear(ids[0]));

        void Talk(ChatType room, string text)
        {
            clock.Now += TimeSpan.FromSeconds(10);
            Assert.Equal(SUCCESS, Say(ada, text, room));
        }

        List<string> Hear(string id)
        {
            var player = new Player();
            game.Handle(player, new ConnectReqPacket { Guid = id, Language = Language.ENGLISH });
            return Notices(player).Single().ChatList.ConvertAll(static line => line.Content);
        }
    }

    /// <summary>The chat messages in a player's outbox, which is emptied.</summary>
    static List<ChatNotifyPacket> Notices(Player player) =>
        [.. player.TakeOutbox().Select(static message => message.Body).OfType<ChatNotifyPacket>()];

    PACKET_RESULT Say(Player player, string text, ChatType type = ChatType.CHAT) =>
        Game.Handle(player, new ChatReqPacket { Type = type, Message = text });
}
