using System.Net.Sockets;
using GameStruct;
using Ostrel;

namespace Tests.Transport;

/// <summary>Any bytes from the network lead to a message, an empty message or a closed connection.</summary>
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
        CPacketBufferManager.push(CPacketBufferManager.pop());
        var before = CPacketBufferManager.Count;
        var (refused, read) = (0, 0);
        for (var i = 0; i < Cases; i++)
        {
            var stream = Damage(Frame(bodies[random.Next(bodies.Count)]));
            if (!parser.on_receive(stream, frame =>
                {
                    read++;
                    var packet = new CPacket(frame, null);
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

    [Fact]
    public void A_small_message_whose_maps_refer_to_the_same_one_again_and_again_is_not_read()
    {
        var rows = Enumerable.Range(0, 100).ToDictionary(i => i, _ => new EquipmentProperty());
        var kinds = Enumerable.Range(0, 100).ToDictionary(i => (CreatureType)i, _ => rows);
        var storage = new PropertyStorage(false) { EquipmentList = Enumerable.Range(0, 100).ToDictionary(i => (EquipmentType)i, _ => kinds) };
        var packed = MessageCodec.Pack(new PropertySyncReqPacket { Storage = storage });
        Assert.InRange(packed.Length, 1, 10_000);
        Assert.Throws<InvalidDataException>(() => MessageCodec.Unpack<PropertySyncReqPacket>(packed, 0, packed.Length));
    }

    [Fact]
    public void Tiny_frames_take_little_memory()
    {
        byte[] frame = [10, 0, 0, 0, 0, 0, 0, 0, 0xfe, 0xff];
        byte[] many = [.. Enumerable.Repeat(frame, 9_999).SelectMany(static part => part)];
        var (parser, waiting) = (new CMessageParser(), new List<byte[]>());
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.True(parser.on_receive(many, waiting.Add));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000_000);
    }

    [Fact]
    public async Task A_peer_that_sends_faster_than_the_game_reads_has_to_wait_and_loses_nothing()
    {
        const int Frames = 20_000;
        var (came, got, most) = (0, 0, 0);
        using var peers = new Peers(_ => most = Math.Max(most, Volatile.Read(ref came) - got++), flood: int.MaxValue);
        peers.Server.dispatcher.Arrived += () => Interlocked.Increment(ref came);
        using var peer = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        await peer.ConnectAsync(peers.Place, TestContext.Current.CancellationToken);
        var frame = Frame(new byte[986]);
        byte[] many = [.. Enumerable.Repeat(frame, Frames).SelectMany(static part => part)];
        var sending = Task.Run(() => peer.Send(many), TestContext.Current.CancellationToken);
        await peers.Until(() => got == Frames);
        Assert.Equal(many.Length, await sending);
        Assert.InRange(most, 1, 400);
    }

    [Fact]
    public async Task A_peer_that_sends_many_messages_at_once_does_not_delay_the_others()
    {
        var (sent, came, handled) = (0, 0, new List<int>());
        using var peers = new Peers(msg => handled.Add(msg.seq_no));
        peers.Server.dispatcher.Arrived += () => Interlocked.Increment(ref came);
        foreach (var numbers in new[] { Enumerable.Range(1, 100), [1000] })
        {
            var (_, token) = await peers.Connect(static _ => { });
            foreach (var number in numbers)
                token.send(CPacket.create(5, number));
            token.start_send();
            sent += numbers.Count();
            while (Volatile.Read(ref came) < sent)
                await Task.Delay(1, TestContext.Current.CancellationToken);
        }

        peers.Server.dispatcher.dispatch_all();
        Assert.Equal([1, 1000, .. Enumerable.Range(2, 99)], handled);
    }

    static byte[] Frame(byte[] body) =>
        [.. BitConverter.GetBytes(14 + body.Length), 0, 0, 0, 0, 5, 0, .. BitConverter.GetBytes(body.Length), .. body];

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

/// <summary>These tests count the buffers that all connections share, so no other test may run at the same time.</summary>
[CollectionDefinition("lent buffers", DisableParallelization = true)]
public sealed class LentBuffers;
