using Engine;
using Engine.Drawing;
using Engine.Sound;

namespace Tests.Engine;

public sealed class HelperTests : GameTest
{
    sealed class Highest : Random
    {
        public override int Next(int maxValue) => maxValue - 1;
    }

    [Fact]
    public void Random_numbers_include_both_limits_and_tests_can_replace_their_source()
    {
        Start(new GameSetup { Content = "", Assets = "", Random = new Highest() });
        Assert.Equal(100, Game.Random.Between(0, 100));
        var random = new Random(3);
        for (var i = 0; i < 100; i++)
            Assert.Equal(1, random.OnSphere().Length(), 0.0001f);
    }

    [Fact]
    public void The_camera_that_was_enabled_last_is_used_and_then_the_one_before_it()
    {
        var scene = Start();
        var (field, other) = (scene.AddNode("field").Add<Camera>(), scene.AddNode("other").Add<Camera>());
        Assert.Equal(other, Game.Drawing.FieldCamera);
        other.Enabled = false;
        Assert.Equal(field, Game.Drawing.FieldCamera);
    }

    [Fact]
    public void A_sound_ends_with_its_clip_and_a_looped_one_repeats()
    {
        var node = Start().AddNode("");
        node.Add(new SoundSource { Clip = new("song", "", 1), Loop = true }).Play();
        node.Add(new SoundSource { Clip = new("ding", "", 0.5f) }).Play();
        Assert.Equal(["song", "ding"], Game.Sounds.Voices.Select(static voice => voice.Clip.Label));
        Seconds(2);
        Assert.Equal(["song"], Game.Sounds.Voices.Select(static voice => voice.Clip.Label));
    }
}
