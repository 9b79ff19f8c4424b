using GameStruct;
using Ostrel;

namespace Tests.Transport;

public sealed class FrameTests
{
    static byte[] Frame(PROTOCOL id, string? guid = null)
    {
        var packet = CPacket.create((short)id);
        if (guid != null)
            Assert.True(packet.push(new ConnectReqPacket { Guid = guid }));
        packet.record_size();
        return packet.buffer[..packet.position];
    }

    [Fact]
    public void A_message_without_a_body_is_its_header() =>
        Assert.Equal([10, 0, 0, 0, 0, 0, 0, 0, 1, 0], Frame(PROTOCOL.VERSION_REQ));

    [Fact]
    public void The_text_of_a_packet_lists_its_fields() => Assert.Equal(
        "owner : \nbuffer : System.Byte[]\nposition : 10\nsize : 0\nseq_no : 3protocol_id : 1",
        CPacket.create((short)PROTOCOL.VERSION_REQ, 3).ToString());

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(100_000)]
    public void Frames_are_cut_out_of_the_stream_however_it_is_divided(int piece)
    {
        var parser = new CMessageParser();
        var lengths = new List<int>();
        byte[] stream = [.. Frame(PROTOCOL.VERSION_REQ), .. Frame(PROTOCOL.CONNECT_REQ, "someone"), .. Frame(PROTOCOL.VERSION_REQ)];
        foreach (var part in stream.Chunk(piece))
        {
            Assert.True(parser.on_receive(part, frame =>
            {
                lengths.Add(BitConverter.ToInt32(frame));
                CPacketBufferManager.push(frame);
            }));
        }

        Assert.Equal([10, stream.Length - 20, 10], lengths);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(9, false)]
    [InlineData(10, true)]
    [InlineData(99_995, true)]
    [InlineData(99_996, false)]
    [InlineData(-1, false)]
    public void A_length_that_no_frame_has_is_refused(int length, bool taken) =>
        Assert.Equal(taken, new CMessageParser().on_receive([.. BitConverter.GetBytes(length), 0, 0, 0, 0, 0, 0], CPacketBufferManager.push));

    [Fact]
    public void A_frame_that_ends_before_its_body_is_an_empty_message()
    {
        for (var length = 10; length < 16; length++)
        {
            byte[] frame = [(byte)length, 0, 0, 0, 0, 0, 0, 0, (byte)PROTOCOL.CONNECT_REQ, 0, .. new byte[length - 10]];
            Assert.Null(((ConnectReqPacket)MessageBodies.Read(new(frame, null))!).Guid);
        }
    }

    [Fact]
    public void A_message_too_long_for_a_frame_is_not_sent()
    {
        var data = new byte[200_000];
        new Random(1).NextBytes(data);
        var packet = CPacket.create((short)PROTOCOL.DOWNLOAD_DATA_RES);
        Assert.False(packet.push(new DownloadDataSuccessResPacket { Data = data }));
        Assert.True(packet.is_broken);
    }
}
