using System.Numerics;
using Engine.Rigs;

namespace Tests.Engine;

public sealed class RigTests
{
    static readonly string Rigs = Path.Combine(SourceTree.Root, "content", "rigs");

    [Fact]
    public void Bones_follow_their_parents_and_feet_stay_where_they_stand()
    {
        var rig = Read("""
            bones
              hip  -    0 -40
              leg  hip  5   0
              hand hip  0 -10
            slots
              leg  leg  BODY leg
              hand hand RIGHTHAND
            clip Lean 1 loop
              hip  turn  90
              hip  x     0 8 0
              leg  footx 5
              leg  footy 0
              at .5 hit
            clip Bow = Lean
            """);
        var places = new Matrix3x2[3];

        rig.Pose(rig.Clips["Bow"], 2.5f, places);

        Assert.Equal((8, -40), Rounded(places[0].Translation));
        Assert.Equal((18, -40), Rounded(places[2].Translation));
        Assert.Equal((5, 0), Rounded(Vector2.Transform(new(0, 40), places[1])));
        Assert.Equal("BODY/Armor_Rare3.leg", rig.Slots[0].SpriteOf("BODY/Armor_Rare3"));
        Assert.Equal("RIGHTHAND/Sword_TwoHand_Legendary3", rig.Slots[1].SpriteOf("RIGHTHAND/Sword_TwoHand_Legendary3"));
        Assert.Equal([new ClipEvent("hit", 0.5f)], rig.Clips["Bow"].Events);
    }

    [Fact]
    public void A_walk_knows_how_fast_its_ground_must_be()
    {
        var rig = Read("""
            bones
              leg  -  0 -40
            slots
              leg  leg  BODY leg
            clip Walk 1 loop
              times 0 .5 .75 1
              leg footx 10 -10 0 10
              leg footy 0 0 -8 0
            clip Stand 1 loop
              leg footx 10
              leg footy 0
            """);
        Assert.Equal(40, rig.Clips["Walk"].Stride, 1f);
        Assert.Equal(0, rig.Clips["Stand"].Stride);
    }

    [Theory]
    [InlineData("bones\n  leg hip 0 0", "line 2: expected a bone above, not 'hip'")]
    [InlineData("bones\n  hip - 0 zero", "line 2: expected a number, not 'zero'")]
    [InlineData("bones\n  hip - 0 0\nclip Run 1\n  times 0 .5 1\n  hip turn 0 1", "line 5: expected 1 or 3 values")]
    [InlineData("clip Run2 = Run1", "line 1: expected a clip above, not 'Run1'")]
    public void A_mistake_is_named_with_its_line(string text, string message) =>
        Assert.EndsWith(message, Assert.Throws<InvalidDataException>(() => Read(text)).Message);

    [Fact]
    public void Every_figure_has_its_movements_and_posing_allocates_nothing()
    {
        foreach (var file in Directory.GetFiles(Rigs, "*.rig"))
        {
            var rig = Rig.Read(file);
            string[] needed = Path.GetFileName(file) == "hero.rig"
                ? ["Attack_OneHand1", "Attack_DualHand1", "Attack_TwoHand1", "Die",
                    "Wait1", "Wait3", "Wait4", "Run1", "Run3", "Run4", "Cast1", "Damage1"]
                : ["Idle", "Walk", "Attack", "Cast", "Appear", "Dead"];
            Assert.Empty(needed.Except(rig.Clips.Keys));

            var places = new Matrix3x2[rig.Bones.Count];
            foreach (var clip in needed.Select(name => rig.Clips[name]))
            {
                rig.Pose(clip, 0, places);
                var before = GC.GetAllocatedBytesForCurrentThread();
                rig.Pose(clip, clip.Seconds * 0.4f, places);
                Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
                Assert.DoesNotContain(places, place => !float.IsFinite(place.GetDeterminant()));
            }
        }
    }

    static (int, int) Rounded(Vector2 place) => ((int)MathF.Round(place.X), (int)MathF.Round(place.Y));

    static Rig Read(string text)
    {
        var file = Path.GetTempFileName();
        try
        {
            File.WriteAllText(file, text);
            return Rig.Read(file);
        }
        finally
        {
            File.Delete(file);
        }
    }
}
