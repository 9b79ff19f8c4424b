using System.Runtime.InteropServices;
using Art.Sound;
using Desktop;
using Engine.Sound;

namespace Tests.Desktop;

/// <summary>Music as the painter packs it for a published game, read as the game reads it.</summary>
public sealed class MusicTests : IDisposable
{
    readonly string packed = Path.GetTempFileName();

    public void Dispose() => File.Delete(packed);

    static string Painted(string name) => Path.Combine(SourceTree.Root, "artifacts", "assets", "sounds", $"SOUND_BGM_{name}.wav");

    /// <summary>One piece begins and ends softly, the other one loudly.</summary>
    [Theory]
    [InlineData("CLOUDS")]
    [InlineData("MEADOW")]
    public void Packed_music_sounds_like_the_painted_one_and_repeats_without_a_click(string name)
    {
        var wave = Painted(name);
        OpusFile.Save(wave, packed);
        Assert.Equal(AudioClip.Read("", wave).Seconds, AudioClip.Read("", packed).Seconds, 0.001f);
        Assert.InRange(new FileInfo(packed).Length / AudioClip.Read("", packed).Seconds, 7000, 9000);

        var painted = Read(wave, 2);
        var played = Read(packed, 2);
        Assert.Equal(painted.Length, played.Length);

        // The codec delays the sound by 2.5 ms.
        var delay = new MusicReader(packed).Rate / 400;
        var faults = painted.Zip(played.Skip(delay), static (a, b) => (double)(b - a)).ToArray();
        Assert.InRange(Power(faults) / Power(painted.Select(static value => (double)value)), 0, 0.01);

        // Where the piece begins again, neither the faults nor the steps between them are larger than just before and after.
        AssertEven(faults, painted.Length / 2, delay);
        AssertEven([.. faults.Zip(faults.Skip(1), static (a, b) => b - a)], painted.Length / 2, delay);
    }

    [Fact]
    public void A_truncated_music_file_is_played_as_far_as_it_goes_and_then_repeated()
    {
        OpusFile.Save(Painted("DUEL"), packed);
        using (var file = File.OpenWrite(packed))
            file.SetLength(10000);

        var reader = new MusicReader(packed);
        var first = reader.Next();
        reader.Next();
        Assert.Throws<EndOfStreamException>(reader.Next);
        Assert.Equal(first.Length, reader.Next().Length);
    }

    [Fact]
    public void Packing_replaces_the_unpacked_music_of_an_earlier_version()
    {
        var sounds = Directory.CreateTempSubdirectory().FullName;
        var published = Directory.CreateDirectory(Path.Combine(sounds, "published")).FullName;
        var second = File.ReadAllBytes(Painted("DUEL"))[..(44 + 24000 * sizeof(short))];
        foreach (var folder in new[] { sounds, published })
            File.WriteAllBytes(Path.Combine(folder, "BGM.wav"), second);

        OpusFile.Pack(sounds, published);
        Assert.Equal(["BGM.opus"], Directory.GetFiles(published).Select(Path.GetFileName));
        Directory.Delete(sounds, recursive: true);
    }

    static void AssertEven(double[] values, int place, int near)
    {
        var (far, here) = (near * 20, Power(values[(place - near)..(place + near)]));
        Assert.InRange(here, 0, 3 * Power(values[(place - far)..(place - near)].Concat(values[(place + near)..(place + far)])));
    }

    static double Power(IEnumerable<double> values) => values.Average(static value => value * value);

    /// <summary>Reads a piece some times in succession.</summary>
    static short[] Read(string file, int times)
    {
        var reader = new MusicReader(file);
        var bytes = (int)Math.Round(AudioClip.Read("", file).Seconds * reader.Rate) * sizeof(short) * times;
        var sound = new List<byte>();
        while (sound.Count < bytes)
            sound.AddRange(reader.Next());
        return MemoryMarshal.Cast<byte, short>(CollectionsMarshal.AsSpan(sound)).ToArray();
    }
}
