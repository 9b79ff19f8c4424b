using System.Numerics;
using Engine.Objects;

namespace Engine.Drawing;

/// <summary>
/// The node and all below it are drawn together, after the layers with a lower order; among equals the later shown is on top.
/// </summary>
public sealed class Layer : Component
{
    public int Order { get; set; }

    /// <summary>Unseen while false, but all below it goes on running.</summary>
    public bool Shown { get; set; } = true;

    /// <summary>False leaves touches to the layers below.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>
    /// The one on its own node, if no other is chosen. Without any the layer is seen as a canvas is: the whole page, in
    /// <see cref="Page.CanvasUnit"/>s.
    /// </summary>
    public Camera? Camera { get; set; }

    /// <summary>Null while its camera is switched off.</summary>
    internal Matrix3x2? View => Camera is not { } camera ? Painter.CanvasView : camera.Running ? camera.View : null;

    protected override void Visible()
    {
        Camera ??= Get<Camera>();
        Game.Drawing.Add(this);
    }

    protected override void Hidden() => Game.Drawing.Remove(this);
}

/// <summary>Changes the transparency of all below it, and whether they can be touched.</summary>
public sealed class Group : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>False leaves touches to what lies behind.</summary>
    public bool Touchable { get; set; } = true;
}

/// <summary>Lifts the node and all below it out of the tree's order, within its layer.</summary>
public sealed class Sorting : Component
{
    public int Order { get; set; }
}

/// <summary>A component that clips what its node's children draw.</summary>
public interface IClips
{
    /// <summary>Left, bottom, width and height in the node's own units.</summary>
    Vector4 ClipBox { get; }
}
