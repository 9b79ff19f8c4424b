using System.Numerics;
using Engine.Drawing;
using Engine.Text;

namespace Engine.Ui;

public enum TextAlign { Center, Left, Right, Top, TopLeft, TopRight, Bottom, BottomLeft, BottomRight }

/// <summary>Text in its node's rectangle. Setting a property to the value that it already has costs nothing.</summary>
public sealed class Text : Graphic
{
    static readonly Typesetter Typesetter = new();
    static readonly TextBlock Measured = new();

    readonly TextBlock block = new();
    bool isSet;
    Vector4 box;
    int fonts;

    public string Value
    {
        get;
        set => Change(ref field, value ?? "");
    } = "";

    /// <summary>The height of a line, in design pixels.</summary>
    public float Size
    {
        get;
        set => Change(ref field, value);
    } = 36;

    public TextAlign Align
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Breaks lines at the rectangle's width.</summary>
    public bool Wrap
    {
        get;
        set => Change(ref field, value);
    } = true;

    /// <summary>The smallest factor by which the text may be scaled down to fit the rectangle.</summary>
    public float Smallest
    {
        get;
        set => Change(ref field, value);
    } = 0.6f;

    public float LineSpacing
    {
        get;
        set => Change(ref field, value);
    } = 1.05f;

    /// <summary>Shows markup tags as ordinary characters, for text typed by players.</summary>
    public bool Plain
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The width of the outline round the letters; 0 for none.</summary>
    public float Outline
    {
        get;
        set => Change(ref field, value);
    }

    public Color OutlineColor
    {
        get;
        set => Change(ref field, value);
    } = Color.Parse("#2a1a38");

    /// <summary>The text laid out for the current rectangle.</summary>
    public TextBlock Block
    {
        get
        {
            var now = Rect.Box;
            if (!isSet || box != now || fonts != Game.Fonts.Version)
            {
                (isSet, box, fonts) = (true, now, Game.Fonts.Version);
                Typesetter.Set(block, Value, Plain, Size, box, Side, Wrap, Smallest, LineSpacing, Outline, OutlineColor);
            }

            return block;
        }
    }

    /// <summary>The size of the text if no line is wrapped.</summary>
    public Vector2 Preferred => Measure(float.PositiveInfinity);

    /// <summary>The size of the text when wrapped at a width.</summary>
    public Vector2 Measure(float width)
    {
        var room = new Vector4(0, 0, width, float.PositiveInfinity);
        Typesetter.Set(Measured, Value, Plain, Size, room, default, float.IsFinite(width), 1, LineSpacing, 0, default);
        return Measured.Size;
    }

    Vector2 Side => Align switch
    {
        TextAlign.Left => new(0, 0.5f),
        TextAlign.Right => new(1, 0.5f),
        TextAlign.Top => new(0.5f, 0),
        TextAlign.TopLeft => new(0, 0),
        TextAlign.TopRight => new(1, 0),
        TextAlign.Bottom => new(0.5f, 1),
        TextAlign.BottomLeft => new(0, 1),
        TextAlign.BottomRight => new(1, 1),
        _ => new(0.5f, 0.5f),
    };

    public override void Draw(in Brush brush)
    {
        if (Value == "" || Color.A <= 0)
            return;

        brush.Draw(DrawKind.Text, Node.World, Rect.Box, Color * Tint).Text = Block;
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        isSet = false;
    }
}
