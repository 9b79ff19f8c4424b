using System.Reflection;
using System.Text;
using GameStruct;
using Ostrel;

namespace Tests.Transport;

public sealed class CodecTests
{
    const string Head =
        "0001000000FFFFFFFF01000000000000000C020000004147616D655374727563742C2056657273696F6E3D312E302E302E302C2043756C747572653D6E657574" +
        "72616C2C205075626C69634B6579546F6B656E3D6E756C6C";

    [Fact]
    public void Messages_have_the_bytes_that_the_server_knows()
    {
        Assert.Equal(Head + "05010000002047616D655374727563742E537461676552616E6B696E675265715061636B657400000000020000000B",
            Convert.ToHexString(MessageCodec.Serialize(new StageRankingReqPacket())));
        Assert.Equal(Head +
            "05010000001B47616D655374727563742E56657273696F6E5265715061636B657403000000095061636B65745665720F436F6D6D6F6E44617461436F756E7406" +
            "5573657249640100010802000000060300000004302E3131580000000A0B",
            Convert.ToHexString(MessageCodec.Serialize(new VersionReqPacket { PacketVer = "0.11", CommonDataCount = 88 })));
        Assert.Equal(Head +
            "05010000001F47616D655374727563742E56657273696F6E4661696C5265735061636B65740100000006526573756C74040D5041434B45545F524553554C5402" +
            "0000000200000005FDFFFFFF0D5041434B45545F524553554C54010000000776616C75655F5F000802000000010000000B",
            Convert.ToHexString(MessageCodec.Serialize(new VersionFailResPacket { Result = PACKET_RESULT.SUCCESS })));
    }

    [Fact]
    public void A_list_with_spare_places_is_read_and_written_without_them()
    {
        const string Bytes = Head +
            "05010000002247616D655374727563742E436F6E6E6563744974656D4E6F746966795061636B657401000000084974656D4C697374037453797374656D2E436F" +
            "6C6C656374696F6E732E47656E657269632E4C69737460315B5B4974656D50726F70657274792C2047616D655374727563742C2056657273696F6E3D312E302E" +
            "302E302C2043756C747572653D6E65757472616C2C205075626C69634B6579546F6B656E3D6E756C6C5D5D02000000090300000004030000007453797374656D" +
            "2E436F6C6C656374696F6E732E47656E657269632E4C69737460315B5B4974656D50726F70657274792C2047616D655374727563742C2056657273696F6E3D31" +
            "2E302E302E302C2043756C747572653D6E65757472616C2C205075626C69634B6579546F6B656E3D6E756C6C5D5D03000000065F6974656D73055F73697A6508" +
            "5F76657273696F6E0400000E4974656D50726F70657274795B5D020000000808090400000002000000020000000704000000000100000004000000040C497465" +
            "6D50726F706572747902000000090500000009060000000D0205050000000C4974656D50726F70657274790600000006557365724E6F084974656D5479706506" +
            "4974656D496405436F756E7407437265617465640745787069726564000400000000091347616D655374727563742E4974656D547970650200000008090D0D02" +
            "000000070000000000000005F9FFFFFF1347616D655374727563742E4974656D54797065010000000776616C75655F5F00080200000001000000000000000000" +
            "00000000000000C000995C0ADC4800C000995C0ADC88010600000005000000070000000000000001F8FFFFFFF9FFFFFF02000000000000000000000000000000" +
            "000000000000000000000000000000000B";
        var day = new DateTime(2024, 1, 1);
        var items = MessageCodec.Deserialize<ConnectItemNotifyPacket>(new MemoryStream(Convert.FromHexString(Bytes))).ItemList;
        Assert.Equal([(7, ItemType.GOLD), (7, ItemType.DIAMOND)], items.Select(static item => (item.UserNo, item.ItemType)));
        Assert.Equal([(day, DateTimeKind.Utc), (day, DateTimeKind.Local)],
            [(items[0].Created, items[0].Created.Kind), (items[0].Expired, items[0].Expired.Kind)]);
        Assert.Equal(Bytes.Replace("0704000000000100000004000000", "0704000000000100000002000000").Replace("0906000000" + "0D02", "0906000000"),
            Convert.ToHexString(MessageCodec.Serialize(new ConnectItemNotifyPacket { ItemList = items })));
    }

    [Fact]
    public void Every_message_comes_back_as_it_was_sent()
    {
        var roundTrip = GetType().GetMethod(nameof(RoundTrip), BindingFlags.Static | BindingFlags.NonPublic)!;
        var messages = Samples.Messages.ToList();
        Assert.True(messages.Count > 160);
        for (var seed = 1; seed <= 3; seed++)
        {
            var samples = new Samples(seed);
            foreach (var type in messages)
                roundTrip.MakeGenericMethod(type).Invoke(null, [samples.Make(type)]);
        }
    }

    [Fact]
    public void The_whole_state_comes_back_with_its_changed_flags_and_without_the_lists_it_lacks()
    {
        var storage = (PropertyStorage)new Samples(5).Make(typeof(PropertyStorage));
        storage.PetList = null!;
        storage.SetAchievementDataChanged();
        var back = RoundTrip(storage);
        Assert.True(back.DataChanged(PropertySyncType.ACHIEVEMENT));
        Assert.False(back.DataChanged(PropertySyncType.PET));
    }

    /// <summary>Renames one member in the packed bytes, so that the expected member is missing and an unknown one is present.</summary>
    [Fact]
    public void Missing_fields_keep_their_initial_values_and_unknown_fields_are_skipped()
    {
        var compare = GetType().GetMethod(nameof(ReadRenamed), BindingFlags.Static | BindingFlags.NonPublic)!;
        var samples = new Samples(11);
        var records = typeof(PROTOCOL).Assembly.GetTypes()
            .Where(static type => type is { IsVisible: true, IsEnum: false, IsGenericType: false } && type.IsDefined(typeof(SerializableAttribute)))
            .ToList();
        Assert.True(records.Count > 200);
        foreach (var type in records)
            compare.MakeGenericMethod(type).Invoke(null, [samples.Make(type)]);
    }

    static void ReadRenamed<T>(T sent)
    {
        var first = Activator.CreateInstance(typeof(T), nonPublic: true)!;
        foreach (var field in typeof(T).GetFields().Where(static field => !field.IsStatic))
        {
            var (expected, bytes) = ((object)Read(MessageCodec.Serialize(sent))!, MessageCodec.Serialize(sent));
            var member = Encoding.UTF8.GetBytes((char)field.Name.Length + field.Name);
            var type = bytes.AsSpan().IndexOf(Encoding.UTF8.GetBytes(typeof(T).FullName!));
            bytes[type + bytes.AsSpan(type).IndexOf(member) + 1]++;
            field.SetValue(expected, field.GetValue(first));
            Assert.Equal(MessageCodec.Serialize((T)expected), MessageCodec.Serialize(Read(bytes)));
        }

        static T Read(byte[] bytes) => MessageCodec.Deserialize<T>(new MemoryStream(bytes));
    }

    static T RoundTrip<T>(T sent)
    {
        var bytes = MessageCodec.Pack(sent);
        var back = MessageCodec.Unpack<T>(bytes, 0, bytes.Length);
        Assert.Equal(Samples.Show(sent), Samples.Show(back));
        return back;
    }
}
