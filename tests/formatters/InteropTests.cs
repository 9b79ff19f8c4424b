using System.Reflection;
using System.Runtime.Serialization.Formatters.Binary;
using GameStruct;
using Ostrel;
using Tests.Transport;

namespace Tests.Formatters;

public sealed class InteropTests
{
    [Fact]
    public void An_independent_serialiser_writes_the_same_bytes_and_each_reads_the_other()
    {
        var compare = GetType().GetMethod(nameof(Compare), BindingFlags.Static | BindingFlags.NonPublic)!;
        var samples = new Samples(7);
        foreach (var type in Samples.Messages.Append(typeof(PropertyStorage)))
            compare.MakeGenericMethod(type).Invoke(null, [samples.Make(type)]);
    }

    static void Compare<T>(T value)
    {
        var shown = Samples.Show(value);
        var other = new BinaryFormatter();
        var ours = MessageCodec.Serialize(value);
        var read = other.Deserialize(new MemoryStream(ours));
        Assert.Equal(shown, Samples.Show(read));

        var written = new MemoryStream();
        other.Serialize(written, read);
        Assert.Equal(Convert.ToHexString(ours), Convert.ToHexString(written.ToArray()));

        written.SetLength(0);
        other.Serialize(written, value!);
        written.Position = 0;
        Assert.Equal(shown, Samples.Show(MessageCodec.Deserialize<T>(written)));
    }
}
