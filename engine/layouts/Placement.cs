using System.Numerics;
using Engine.Objects;
using Engine.Ui;

namespace Engine.Layouts;

/// <summary>The position, size and anchors of a layout element.</summary>
sealed class Placement
{
    Vector3 offset;
    Vector2 size = new(100, 100);
    Vector2 anchorMin = new(0.5f);
    Vector2 anchorMax = new(0.5f);
    Vector2 pivot = new(0.5f);
    Vector4 margin;
    Vector3 scale = Vector3.One;
    float angle;

    public void Apply(Node node, Rect rect, Rect? room)
    {
        (rect.AnchorMin, rect.AnchorMax, rect.Margin) = (anchorMin, anchorMax, margin);
        rect.Pivot = pivot;
        // The position of an element at an edge of its parent is that of its own edge on the same side.
        rect.Hold = new(Side(anchorMin.X, anchorMax.X), Side(anchorMin.Y, anchorMax.Y));
        rect.Size = size;
        node.LocalPosition = new(0, 0, offset.Z);
        node.LocalScale = scale;
        node.LocalAngles = new(0, 0, angle);
        rect.Place(new(offset.X, offset.Y), room);
    }

    /// <summary>Takes x, y, z, width, height, angle, scale, pivot, margin or anchor; false for any other attribute.</summary>
    public bool TryRead(string name, string text, out string? problem)
    {
        problem = null;
        if (name == "anchor")
        {
            problem = ReadAnchor(text);
            return true;
        }

        if (name is not ("x" or "y" or "z" or "width" or "height" or "angle" or "scale" or "pivot" or "margin"))
            return false;

        Span<float> numbers = stackalloc float[name == "margin" ? 4 : name is "scale" or "pivot" ? 2 : 1];
        if (!Values.TryNumbers(text, numbers, out var count) || count == 3)
        {
            problem = $"{name} can't be '{text}'";
            return true;
        }

        switch (name)
        {
            case "x": offset.X = numbers[0]; break;
            case "y": offset.Y = numbers[0]; break;
            case "z": offset.Z = numbers[0]; break;
            case "width": size.X = numbers[0]; break;
            case "height": size.Y = numbers[0]; break;
            case "angle": angle = numbers[0]; break;
            case "scale": scale = new(numbers[0], count > 1 ? numbers[1] : numbers[0], 1); break;
            case "pivot": pivot = new(numbers[0], count > 1 ? numbers[1] : numbers[0]); break;
            default: margin = Values.Edges(numbers, count); break;
        }

        return true;
    }

    // "top left", "right", "wide top", "fill": words in any order.
    string? ReadAnchor(string text)
    {
        (anchorMin, anchorMax) = (new(0.5f), new(0.5f));
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            switch (word)
            {
                case "center": break;
                case "left": (anchorMin.X, anchorMax.X) = (0, 0); break;
                case "right": (anchorMin.X, anchorMax.X) = (1, 1); break;
                case "bottom": (anchorMin.Y, anchorMax.Y) = (0, 0); break;
                case "top": (anchorMin.Y, anchorMax.Y) = (1, 1); break;
                case "wide": (anchorMin.X, anchorMax.X) = (0, 1); break;
                case "tall": (anchorMin.Y, anchorMax.Y) = (0, 1); break;
                case "fill": (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One); break;
                default: return $"there is no anchor '{word}': center, left, right, top, bottom, wide, tall, fill";
            }
        }

        return null;
    }

    static float Side(float min, float max) => min == max ? min : 0.5f;
}
