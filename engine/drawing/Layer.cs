using System.Numerics;
using Engine.Objects;

namespace Engine.Drawing;

/// <summary>Draws its node and all below it together, in front of layers with a lower order. Of equal ones, the one shown last is in front.</summary>
public sealed class Layer : Component
{
    public int Order { get; set; }

    /// <summary>False hides the layer while its nodes stay active.</summary>
    public bool Shown { get; set; } = true;

    /// <summary>False passes touches on to the layers behind.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>
    /// The camera that shows the layer; by default the one on its own node. Without one the layer is a canvas, which always fills the page.
    /// </summary>
    public Camera? Camera { get; set; }

    /// <summary>Transforms world coordinates to the page; null while the layer's camera is switched off.</summary>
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

    /// <summary>False passes touches on to what is behind.</summary>
    public bool Touchable { get; set; } = true;
}

/// <summary>Draws its node and all below it after the rest of its layer, sorted by <see cref="Order"/>.</summary>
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
