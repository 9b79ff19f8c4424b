using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Desktop;

/// <summary>Collects textured rectangles and draws those with the same texture and clip in one call.</summary>
sealed class Quads(GraphicsDevice device) : IDisposable
{
    const int Most = 8192;

    static readonly RasterizerState Clipped = new() { ScissorTestEnable = true, CullMode = CullMode.None };
    static readonly short[] Indices = [.. Enumerable.Range(0, Most).SelectMany(static i =>
        new[] { i * 4, i * 4 + 1, i * 4 + 2, i * 4 + 2, i * 4 + 1, i * 4 + 3 }.Select(static index => unchecked((short)index)))];

    readonly VertexPositionColorTexture[] corners = new VertexPositionColorTexture[Most * 4];
    readonly SpriteEffect effect = new(device);
    Texture2D? texture;
    int count;

    public void Begin(Rectangle clip)
    {
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = Clipped;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        device.ScissorRectangle = clip;
    }

    public void Clip(Rectangle clip)
    {
        Flush();
        device.ScissorRectangle = clip;
    }

    /// <summary>Adds a rectangle between two opposite corners, given before the transform. Positions on the texture go from 0 to 1.</summary>
    public void Add(Texture2D page, in Matrix3x2 place, Vector2 from, Vector2 to, Vector2 fromTexture, Vector2 toTexture, Color color)
    {
        var corner = Next(page);
        Set(ref corners[corner], Vector2.Transform(from, place), fromTexture, color);
        Set(ref corners[corner + 1], Vector2.Transform(new(to.X, from.Y), place), new(toTexture.X, fromTexture.Y), color);
        Set(ref corners[corner + 2], Vector2.Transform(new(from.X, to.Y), place), new(fromTexture.X, toTexture.Y), color);
        Set(ref corners[corner + 3], Vector2.Transform(to, place), toTexture, color);
    }

    /// <summary>Adds a triangle.</summary>
    public void Add(Texture2D page, (Vector2 At, Vector2 Texture) one, (Vector2 At, Vector2 Texture) two,
        (Vector2 At, Vector2 Texture) three, Color color)
    {
        var corner = Next(page);
        Set(ref corners[corner], one.At, one.Texture, color);
        Set(ref corners[corner + 1], two.At, two.Texture, color);
        Set(ref corners[corner + 2], three.At, three.Texture, color);
        corners[corner + 3] = corners[corner + 2];
    }

    public void Flush()
    {
        if (count > 0)
        {
            effect.CurrentTechnique.Passes[0].Apply();
            device.Textures[0] = texture;
            device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, corners, 0, count * 4, Indices, 0, count * 2);
        }

        count = 0;
    }

    public void Dispose() => effect.Dispose();

    int Next(Texture2D page)
    {
        if (page != texture || count == Most)
            Flush();
        texture = page;
        return count++ * 4;
    }

    static void Set(ref VertexPositionColorTexture corner, Vector2 at, Vector2 onTexture, Color color)
    {
        corner.Position = new(at.X, at.Y, 0);
        corner.TextureCoordinate = new(onTexture.X, onTexture.Y);
        corner.Color = color;
    }
}
