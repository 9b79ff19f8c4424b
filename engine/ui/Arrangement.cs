using System.Numerics;
using Engine.Objects;

namespace Engine.Ui;

public enum Align { Start, Center, End }

/// <summary>Places the children of its node one after the other. Hidden ones take no room.</summary>
public abstract class Arrangement : Component
{
    readonly List<Rect> shown = [];

    public float Spacing { get; set; }

    /// <summary>Left, top, right and bottom.</summary>
    public Vector4 Padding { get; set; }

    /// <summary>The alignment of the children across the row or column.</summary>
    public Align Align { get; set; } = Align.Center;

    /// <summary>The alignment of the children along the row or column if there is room left.</summary>
    public Align Pack { get; set; }

    /// <summary>Resizes the node to fit its children.</summary>
    public bool Fit { get; set; }

    /// <summary>The children become as wide (in a column) or as high (in a row) as the node.</summary>
    public bool Stretch { get; set; }

    protected internal abstract Vector2 Arrange(IReadOnlyList<Rect> rects, Rect own);

    internal void Arrange()
    {
        shown.Clear();
        for (var i = 0; i < Node.Children.Count; i++)
        {
            var child = Node.Children[i];
            if (child.ActiveSelf && child.Get<Rect>() is { } rect && child.Get<Floating>() == null)
                shown.Add(rect);
        }

        if (Node.Get<Rect>() is not { } own)
            return;

        var content = Arrange(shown, own);
        if (!Fit || FitSize(own.Size, content) is var fitted && fitted == own.Size)
            return;

        own.Size = fitted;
        Arrange(shown, own);
    }

    protected override void Visible() => Game.Layout.Touch(Node);

    protected virtual Vector2 FitSize(Vector2 now, Vector2 content) => content;

    /// <summary>Moves a rectangle: its left top corner is then <paramref name="at"/> away from that of <paramref name="own"/>, y down.</summary>
    protected static void Put(Rect rect, Rect own, Vector2 at)
    {
        var box = own.Box;
        var scale = rect.Node.LocalScale;
        rect.Node.LocalPosition = new(
            box.X + at.X + rect.Pivot.X * rect.Width * MathF.Abs(scale.X),
            box.Y + box.W - at.Y - (1 - rect.Pivot.Y) * rect.Height * MathF.Abs(scale.Y),
            rect.Node.LocalPosition.Z);
    }

    /// <summary>The total length of the children along the x (0) or y (1) axis, with padding and spacing.</summary>
    protected float Length(IReadOnlyList<Rect> rects, int axis)
    {
        var length = axis == 0 ? Padding.X + Padding.Z : Padding.Y + Padding.W;
        for (var i = 0; i < rects.Count; i++)
            length += rects[i].Size[axis] + (i > 0 ? Spacing : 0);
        return length;
    }

    protected static float Room(Align align, float free) => align switch
    {
        Align.Start => 0,
        Align.End => free,
        _ => free / 2,
    };
}

/// <summary>Keeps its node out of its parent's arrangement.</summary>
public sealed class Floating : Component;

public sealed class Column : Arrangement
{
    protected internal override Vector2 Arrange(IReadOnlyList<Rect> rects, Rect own)
    {
        var inner = own.Width - Padding.X - Padding.Z;
        var (y, widest) = (Padding.Y + Room(Pack, own.Height - Length(rects, 1)), 0f);
        for (var i = 0; i < rects.Count; i++)
        {
            if (Stretch)
                rects[i].Width = inner;
            Put(rects[i], own, new(Padding.X + Room(Align, inner - rects[i].Width), y));
            y += rects[i].Height + Spacing;
            widest = MathF.Max(widest, rects[i].Width);
        }

        return new(widest + Padding.X + Padding.Z, Length(rects, 1));
    }

    protected override Vector2 FitSize(Vector2 now, Vector2 content) => now with { Y = content.Y };
}

public sealed class Row : Arrangement
{
    protected internal override Vector2 Arrange(IReadOnlyList<Rect> rects, Rect own)
    {
        var inner = own.Height - Padding.Y - Padding.W;
        var (x, highest) = (Padding.X + Room(Pack, own.Width - Length(rects, 0)), 0f);
        for (var i = 0; i < rects.Count; i++)
        {
            if (Stretch)
                rects[i].Height = inner;
            Put(rects[i], own, new(x, Padding.Y + Room(Align, inner - rects[i].Height)));
            x += rects[i].Width + Spacing;
            highest = MathF.Max(highest, rects[i].Height);
        }

        return new(Length(rects, 0), highest + Padding.Y + Padding.W);
    }

    protected override Vector2 FitSize(Vector2 now, Vector2 content) => now with { X = content.X };
}

/// <summary>Rows of cells, each as large as the first child or as <see cref="Cell"/> says.</summary>
public sealed class Grid : Arrangement
{
    /// <summary>The number of columns; 0 for as many as fit.</summary>
    public int Columns { get; set; }
    public Vector2 Cell { get; set; }
    public float LineSpacing { get; set; } = float.NaN;

    protected internal override Vector2 Arrange(IReadOnlyList<Rect> rects, Rect own)
    {
        if (rects.Count == 0)
            return new(own.Width, Padding.Y + Padding.W);

        var cell = Cell == default ? rects[0].Size : Cell;
        var line = float.IsNaN(LineSpacing) ? Spacing : LineSpacing;
        var inner = own.Width - Padding.X - Padding.Z;
        var columns = Columns > 0 ? Columns : Math.Max(1, (int)((inner + Spacing + 0.01f) / (cell.X + Spacing)));
        var used = Math.Min(columns, rects.Count) * (cell.X + Spacing) - Spacing;
        var left = Padding.X + Room(Align, inner - used);
        for (var i = 0; i < rects.Count; i++)
        {
            if (Stretch)
                rects[i].Size = cell;
            var middle = (cell - rects[i].Size) / 2;
            Put(rects[i], own, middle + new Vector2(left + i % columns * (cell.X + Spacing), Padding.Y + i / columns * (cell.Y + line)));
        }

        var lines = (rects.Count + columns - 1) / columns;
        return new(own.Width, Padding.Y + lines * (cell.Y + line) - line + Padding.W);
    }

    protected override Vector2 FitSize(Vector2 now, Vector2 content) => now with { Y = content.Y };
}
