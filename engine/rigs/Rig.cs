using System.Numerics;

namespace Engine.Rigs;

/// <summary>
/// A bone, given by the position of its joint relative to its parent's; the root's parent is -1. Its picture hangs down from the joint.
/// </summary>
public sealed record Bone(string Name, int Parent, Vector2 At);

/// <summary>
/// Holds one picture on a bone. With the skin "FOLDER/name" that is the sprite of that name, or
/// "FOLDER/name.piece" if the skin covers several slots. If there is no such sprite, the slot stays empty.
/// </summary>
public sealed record Slot(string Name, int Bone, string Folder, string Piece)
{
    /// <summary>True for limbs on the side away from the viewer, which are drawn darker.</summary>
    public bool IsFar { get; } = Name.EndsWith(".far", StringComparison.Ordinal);

    /// <summary>The name of the slot's sprite in a skin: "BODY/plate.torso" for the skin "BODY/plate" and the piece "torso".</summary>
    public string SpriteOf(string skin) => Piece == "" ? skin : $"{skin}.{Piece}";
}

/// <summary>Bones, the slots on them from back to front, and their clips. Coordinates are in design pixels, y down, with 0,0 on the ground.</summary>
public sealed class Rig
{
    readonly Bone[] bones;
    readonly Slot[] slots;
    readonly Dictionary<string, Clip> clips;

    internal Rig(IEnumerable<Bone> bones, IEnumerable<Slot> slots, Dictionary<string, Clip> clips) =>
        (this.bones, this.slots, this.clips) = ([.. bones], [.. slots], clips);

    public IReadOnlyList<Bone> Bones => bones;
    public IReadOnlyList<Slot> Slots => slots;
    public IReadOnlyDictionary<string, Clip> Clips => clips;

    public static Rig Read(string file) => new RigReader(file, File.ReadAllLines(file)).Read();

    /// <summary>Fills <paramref name="places"/> with the transform of every bone at a time of a clip, in the order of <see cref="Bones"/>.</summary>
    public void Pose(Clip clip, float time, Span<Matrix3x2> places)
    {
        time = clip.Moment(time);
        var tracks = clip.Tracks;
        Span<float> values = stackalloc float[7];
        var next = 0;
        for (var i = 0; i < bones.Length; i++)
        {
            values.Clear();
            values[(int)Channel.Wide] = values[(int)Channel.Tall] = 1;
            values[(int)Channel.FootX] = values[(int)Channel.FootY] = float.NaN;
            for (; next < tracks.Length && tracks[next].Bone == i; next++)
                values[(int)tracks[next].Channel] = tracks[next].Curve.At(time);

            var bone = bones[i];
            var joint = bone.At + new Vector2(values[(int)Channel.X], values[(int)Channel.Y]);
            var parent = bone.Parent < 0 ? Matrix3x2.Identity : places[bone.Parent];
            var foot = new Vector2(values[(int)Channel.FootX], values[(int)Channel.FootY]);
            places[i] = float.IsNaN(foot.X)
                ? Matrix3x2.CreateScale(values[(int)Channel.Wide], values[(int)Channel.Tall])
                    * Matrix3x2.CreateRotation(values[(int)Channel.Turn] * MathF.PI / 180)
                    * Matrix3x2.CreateTranslation(joint) * parent
                : Stand(Vector2.Transform(joint, parent), foot, bone, values[(int)Channel.Turn]);
        }
    }

    /// <summary>Turns a leg at its hip so that it ends at the foot's point, and stretches or shortens it a little if necessary.</summary>
    Matrix3x2 Stand(Vector2 hip, Vector2 foot, Bone leg, float turn)
    {
        var way = foot - hip;
        var tall = Math.Clamp(way.Length() / Length(leg), 0.8f, 1.12f);
        return Matrix3x2.CreateScale(1, tall)
            * Matrix3x2.CreateRotation(MathF.Atan2(-way.X, way.Y) + turn * MathF.PI / 180)
            * Matrix3x2.CreateTranslation(hip);
    }

    /// <summary>The length of a leg: the distance from its joint to the ground while no clip moves the rig.</summary>
    float Length(Bone leg)
    {
        var height = 0f;
        for (var bone = leg; ; bone = bones[bone.Parent])
        {
            height -= bone.At.Y;
            if (bone.Parent < 0)
                return height;
        }
    }
}
