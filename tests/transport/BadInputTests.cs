using GameStruct;
using Ostrel;

namespace Tests.Transport;

/// <summary>Whatever comes over the network ends in a message, an empty message or a closed connection.</summary>
[Collection("lent buffers")]
public sealed class BadInputTests
{
    const int Cases = 100_000;

    readonly Random random = new(20);
    readonly List<byte[]> bodies = [.. Samples.Messages.Take(60).Select(type => (byte[])typeof(MessageCodec).GetMethod(nameof(MessageCodec.Pack))!
        .MakeGenericMethod(type).Invoke(null, [new Samples(9).Make(type)])!)];

    [Fact]
    public void Damaged_frames_and_bodies_give_empty_messages_or_are_refused_and_keep_no_buffer()
    {
        var parser = new CMessageParser();
        var service = new CNetworkService(new Peers.Handler(_ => { }));
        CPacketBufferManager.push(CPacketBufferManager.pop());
        var before = CPacketBufferManager.Count;
        var (refused, read) = (0, 0);
        for (var i = 0; i < Cases; i++)
        {
            var stream = Damage(Frame(bodies[random.Next(bodies.Count)]));
            if (!parser.on_receive(stream, frame =>
                {
                    read++;
                    var packet = new CPacket(null!, frame);
                    _ = (i % 3) switch
                    {
                        0 => packet.pop_object<ConnectItemNotifyPacket>().ItemList?.Count,
                        1 => (int)packet.pop_object<VersionFailResPacket>().Result,
                        _ => packet.pop_object<ConnectUserNotifyPacket>().GetHashCode(),
                    };
                }))
            {
                refused++;
            }

            parser.clear_buffer();
        }

        Assert.True(refused > Cases / 100 && read > Cases / 4);
        Assert.InRange(CPacketBufferManager.Count, before, before + 100);
    }

    [Fact]
    public void A_small_message_that_unpacks_to_a_huge_one_is_not_read()
    {
        var bomb = new MemoryStream();
        using (var deflate = new System.IO.Compression.DeflateStream(bomb, System.IO.Compression.CompressionLevel.Fastest, leaveOpen: true))
            deflate.Write(new byte[MessageCodec.MostBytes + 1]);
        Assert.Throws<InvalidDataException>(() => MessageCodec.Unpack<VersionReqPacket>(bomb.ToArray(), 0, (int)bomb.Length));
    }

    static byte[] Frame(byte[] body) => [.. BitConverter.GetBytes(14 + body.Length), 0, 0, 0, 0, 5, 0, .. BitConverter.GetBytes(body.Length), .. body];

    byte[] Damage(byte[] frame)
    {
        switch (random.Next(5))
        {
            case 0:
                random.NextBytes(frame.AsSpan(random.Next(frame.Length)));
                return frame;
            case 1:
                return frame[..random.Next(frame.Length)];
            case 2:
                random.NextBytes(frame.AsSpan(0, 4));
                return frame;
            case 3:
                BitConverter.TryWriteBytes(frame.AsSpan(10), random.Next(-5, 120_000));
                return frame;
            default:
                for (var flips = random.Next(1, 9); flips > 0; flips--)
                    frame[random.Next(14, frame.Length)] ^= (byte)(1 << random.Next(8));
                return frame;
        }
    }
}

/// <summary>Counts the buffers that all connections share, so nobody else may be connected meanwhile.</summary>
[CollectionDefinition("lent buffers", DisableParallelization = true)]
public sealed class LentBuffers;
