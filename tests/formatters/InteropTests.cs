using System.Reflection;
using System.Runtime.Serialization.Formatters.Binary;
using GameStruct;
using Ostrel;
using Tests.Transport;

namespace Tests.Formatters;

public sealed class InteropTests
{
    [Fact]
    public void An_independent_serialiser_reads_what_we_write_and_we_read_what_it_writes()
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
        Assert.Equal(shown, Samples.Show(other.Deserialize(new MemoryStream(MessageCodec.Serialize(value)))));

        var written = new MemoryStream();
        other.Serialize(written, value!);
        written.Position = 0;
        Assert.Equal(shown, Samples.Show(MessageCodec.Deserialize<T>(written)));
    }
}
