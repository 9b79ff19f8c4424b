using System.Numerics;
using Engine.Text;

namespace Engine.Drawing;

public enum DrawKind : byte
{
    /// <summary>The whole sprite, stretched over the box.</summary>
    Sprite,

    /// <summary>The sprite with corners that keep their size.</summary>
    Slices,

    /// <summary>As much of the sprite as <see cref="DrawItem.Fill"/> says.</summary>
    Filled,
    Text,

    /// <summary>Clips everything up to the matching <see cref="EndClip"/> to the box.</summary>
    Clip,
    EndClip,

    /// <summary>Everything up to the matching <see cref="EndFade"/> is drawn as one picture with the transparency of the colour.</summary>
    Fade,
    EndFade,
}

public enum FillWay : byte { Right, Left, Up, Down, Clock }

/// <summary>One thing to draw. The page is 1080 x 1920, its 0,0 in the left top corner, y down.</summary>
public struct DrawItem
{
    public DrawKind Kind;
    public FillWay Way;

    /// <summary>Blended additively with what is behind it.</summary>
    public bool Glows;
    public float Fill;
    public Sprite? Sprite;
    public TextBlock? Text;
    public Color Color;

    /// <summary>Transforms the box's own units (y up) to the page.</summary>
    public Matrix3x2 Place;

    /// <summary>Left, bottom, width and height in the box's own units.</summary>
    public Vector4 Box;
}

/// <summary>Everything that a frame shows, from back to front. The window draws it; tests read it.</summary>
public sealed class DrawList
{
    DrawItem[] items = new DrawItem[1024];

    public int Count { get; private set; }

    public ReadOnlySpan<DrawItem> Items => items.AsSpan(0, Count);

    public void Clear() => Count = 0;

    public ref DrawItem Add(DrawKind kind, Matrix3x2 place, Vector4 box, Color color)
    {
        if (Count == items.Length)
            Array.Resize(ref items, Count * 2);

        ref var item = ref items[Count++];
        item.Kind = kind;
        item.Place = place;
        item.Box = box;
        item.Color = color;
        item.Fill = 1;
        item.Way = FillWay.Right;
        item.Glows = false;
        item.Sprite = null;
        item.Text = null;
        return ref item;
    }
}
