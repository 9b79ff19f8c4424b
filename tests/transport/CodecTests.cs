using System.Reflection;
using GameStruct;
using Ostrel;

namespace Tests.Transport;

public sealed class CodecTests
{
    const string Head = "0001000000FFFFFFFF01000000000000000C020000004147616D655374727563742C2056657273696F6E3D312E302E302E302C2043756C747572653D6E65757472616C2C205075626C69634B6579546F6B656E3D6E756C6C";

    [Fact]
    public void Messages_have_the_bytes_that_the_server_knows()
    {
        Assert.Equal(Head + "05010000002047616D655374727563742E537461676552616E6B696E675265715061636B657400000000020000000B",
            Convert.ToHexString(MessageCodec.Serialize(new StageRankingReqPacket())));
        Assert.Equal(Head + "05010000001B47616D655374727563742E56657273696F6E5265715061636B657403000000095061636B65745665720F436F6D6D6F6E44617461436F756E74065573657249640100010802000000060300000004302E3131580000000A0B",
            Convert.ToHexString(MessageCodec.Serialize(new VersionReqPacket { PacketVer = "0.11", CommonDataCount = 88 })));
        Assert.Equal(Head + "05010000001F47616D655374727563742E56657273696F6E4661696C5265735061636B65740100000006526573756C74040D5041434B45545F524553554C54020000000200000005FDFFFFFF0D5041434B45545F524553554C54010000000776616C75655F5F000802000000010000000B",
            Convert.ToHexString(MessageCodec.Serialize(new VersionFailResPacket { Result = PACKET_RESULT.SUCCESS })));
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

    static T RoundTrip<T>(T sent)
    {
        var bytes = MessageCodec.Pack(sent);
        var back = MessageCodec.Unpack<T>(bytes, 0, bytes.Length);
        Assert.Equal(Samples.Show(sent), Samples.Show(back));
        return back;
    }
}
