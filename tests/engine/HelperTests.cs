using System.Numerics;
using Engine;
using Engine.Assets;
using Engine.Drawing;
using Engine.Sound;
using Engine.Ui;

namespace Tests.Engine;

public sealed class HelperTests : GameTest, IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    sealed class Highest : Random
    {
        public override int Next(int maxValue) => maxValue - 1;
    }

    [Fact]
    public void A_draw_reaches_both_ends_and_a_test_can_choose_it()
    {
        Start(new GameSetup { Content = "", Assets = "", Random = new Highest() });
        Assert.Equal(100, Game.Random.Between(0, 100));
        var random = new Random(3);
        for (var i = 0; i < 100; i++)
        {
            Assert.InRange(random.InCircle().Length(), 0, 1.0001f);
            Assert.Equal(1, random.OnSphere().Length(), 0.0001f);
        }
    }

    [Fact]
    public void A_template_tells_its_placement_and_a_rectangle_where_a_finger_is()
    {
        Directory.CreateDirectory(Path.Combine(folder, "layouts", "assets", "Effect"));
        File.WriteAllText(Path.Combine(folder, "layouts", "assets", "Effect", "Spark.xml"), "<Box x='4' scale='2 3' angle='30'/>");
        var canvas = Start(new GameSetup { Content = folder, Assets = "" }).AddNode("Canvas");
        var template = Game.Assets.Get<Template>("Spark")!;
        Assert.Equal((new Vector3(4, 0, 0), new Vector3(2, 3, 1), 30f), (template.LocalPosition, template.LocalScale, template.LocalAngles.Z));

        canvas.Add<Layer>();
        canvas.LocalScale = new(Page.CanvasUnit, Page.CanvasUnit, 1);
        var rect = canvas.AddChild("Panel").Add<Rect>();
        rect.Node.LocalPosition = new(100, 50, 0);
        var at = rect.FromPage(new(540, 960));
        Assert.Equal((-100, -50), (MathF.Round(at.X), MathF.Round(at.Y)));
    }

    [Fact]
    public void The_camera_that_was_switched_on_last_looks_and_the_one_before_it_comes_back()
    {
        var scene = Start();
        var (field, other) = (scene.AddNode("field").Add<Camera>(), scene.AddNode("other").Add<Camera>());
        Assert.Equal(other, Game.Drawing.FieldCamera);
        other.Enabled = false;
        Assert.Equal(field, Game.Drawing.FieldCamera);
    }

    [Fact]
    public void A_sound_that_plays_once_leaves_the_music_alone()
    {
        var source = Start().AddNode("").Add(new SoundSource { Clip = new("song", "", 1), Loop = true });
        source.Play();
        source.PlayOnce(new("ding", "", 0.5f));
        Assert.Equal(["song", "ding"], Game.Sounds.Voices.Select(static voice => voice.Clip.Label));
        Seconds(2);
        Assert.Equal(["song"], Game.Sounds.Voices.Select(static voice => voice.Clip.Label));
    }
}
