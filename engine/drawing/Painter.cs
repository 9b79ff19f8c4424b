using System.Numerics;
using Engine.Objects;

namespace Engine.Drawing;

/// <summary>Fills the draw list of a frame from all layers.</summary>
public sealed class Painter
{
    readonly List<Layer> layers = [];
    readonly List<(Node Node, int Order, int Index, Brush Brush)> lifted = [];

    public DrawList List { get; } = new();

    internal static readonly Matrix3x2 CanvasView =
        new(1 / Page.CanvasUnit, 0, 0, -1 / Page.CanvasUnit, Page.Width / 2, Page.Height / 2);

    /// <summary>All layers from back to front.</summary>
    internal List<Layer> Layers
    {
        get
        {
            Sort();
            return layers;
        }
    }

    /// <summary>The camera that shows the battlefield: of the active ones, the last that was switched on; null if there is none.</summary>
    public Camera? FieldCamera => Cameras.Count > 0 ? Cameras[^1] : null;

    internal List<Camera> Cameras { get; } = [];

    internal void Add(Layer layer) => layers.Add(layer);
    internal void Remove(Layer layer) => layers.Remove(layer);

    internal void Paint()
    {
        List.Clear();
        foreach (var layer in Layers)
            Paint(layer);
    }

    // An insertion sort: stable, and fast because the order rarely changes between frames.
    void Sort()
    {
        for (var i = 1; i < layers.Count; i++)
        {
            var layer = layers[i];
            var place = i;
            for (; place > 0 && layers[place - 1].Order > layer.Order; place--)
                layers[place] = layers[place - 1];
            layers[place] = layer;
        }
    }

    void Paint(Layer layer)
    {
        if (!layer.Shown || layer.View is not { } view)
            return;

        var first = lifted.Count;
        Paint(layer.Node, new(List, view, 1), top: true);
        if (lifted.Count == first)
            return;

        lifted.Sort(static (one, other) => one.Order != other.Order ? one.Order.CompareTo(other.Order) : one.Index.CompareTo(other.Index));
        for (var i = 0; i < lifted.Count; i++)
            Paint(lifted[i].Node, lifted[i].Brush, top: true);
        lifted.Clear();
    }

    void Paint(Node node, in Brush from, bool top = false)
    {
        if (!node.Active)
            return;

        var brush = from;
        IClips? clips = null;
        for (var i = 0; i < node.Components.Count; i++)
        {
            var component = node.Components[i];
            if (!component.Running)
                continue;

            switch (component)
            {
                case Layer when !top:
                    return;
                case Sorting sorting when !top:
                    lifted.Add((node, sorting.Order, lifted.Count, from));
                    return;
                case Group group:
                    if (group.Alpha <= 0)
                        return;
                    brush = brush.Fade(group.Alpha);
                    break;
            }

            if (component is IDrawn drawn)
                drawn.Draw(brush);
            if (component is IClips clip)
                clips = clip;
        }

        if (clips != null)
            List.Add(DrawKind.Clip, brush.Place(node.World), clips.ClipBox, Color.White);
        for (var i = 0; i < node.Children.Count; i++)
            Paint(node.Children[i], brush);
        if (clips != null)
            List.Add(DrawKind.EndClip, default, default, Color.White);
    }
}
