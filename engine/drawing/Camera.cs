using System.Numerics;
using Engine.Objects;

namespace Engine.Drawing;

/// <summary>Shows the part of the world round its node. Half the page's height shows <see cref="HalfHeight"/> world units.</summary>
public sealed class Camera : Component
{
    public float HalfHeight { get; set; } = 10;

    protected override void Visible() => Game.Drawing.Cameras.Add(this);
    protected override void Hidden() => Game.Drawing.Cameras.Remove(this);

    public Matrix3x2 View
    {
        get
        {
            var zoom = Page.Height / 2 / HalfHeight;
            var at = Node.WorldPosition;
            return new(zoom, 0, 0, -zoom, Page.Width / 2 - at.X * zoom, Page.Height / 2 + at.Y * zoom);
        }
    }

    /// <summary>Converts a world position to one on the page, whose left bottom corner is 0,0 and right top corner 1,1.</summary>
    public Vector2 WorldToViewport(Vector3 world)
    {
        var page = Vector2.Transform(new Vector2(world.X, world.Y), View);
        return new(page.X / Page.Width, 1 - page.Y / Page.Height);
    }
}

/// <summary>The page that everything is laid out on. The window scales it.</summary>
public static class Page
{
    public const float Width = 1080;
    public const float Height = 1920;

    /// <summary>The size of a design pixel below a canvas, in world units.</summary>
    public const float CanvasUnit = 1 / 960f;

    /// <summary>Design pixels per world unit on the battlefield.</summary>
    public const float FieldPixels = 96;
}
