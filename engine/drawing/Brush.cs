using System.Numerics;

namespace Engine.Drawing;

/// <summary>What a component draws with: the draw list, and the view and transparency inherited from its parents.</summary>
public readonly struct Brush(DrawList list, Matrix3x2 view, float alpha)
{
    public DrawList List => list;
    public float Alpha => alpha;

    public Brush Fade(float by) => new(list, view, alpha * by);

    public Matrix3x2 Place(in Matrix3x2 world) => world * view;

    public ref DrawItem Draw(DrawKind kind, in Matrix3x2 world, Vector4 box, Color color) =>
        ref list.Add(kind, Place(world), box, color.Fade(alpha));
}

/// <summary>A component that draws something. Nodes are drawn in tree order, parents behind their children.</summary>
public interface IDrawn
{
    void Draw(in Brush brush);
}
