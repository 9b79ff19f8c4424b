using Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;

namespace Desktop;

/// <summary>
/// What fades as a whole is drawn on pictures of its own first: changing the target in the middle would lose what is already there.
/// </summary>
sealed class Fades(GraphicsDevice device) : IDisposable
{
    /// <summary>Each is as large as the window. What fades beyond them is not seen.</summary>
    const int Most = 8;

    readonly List<RenderTarget2D> pictures = [];
    RenderTargetBinding[] target = [];
    int width, height, opened, shown;

    public static int EndOf(ReadOnlySpan<DrawItem> items, int start)
    {
        while (items[start].Kind != DrawKind.EndFade)
            start++;
        return start;
    }

    public void Begin(int width, int height)
    {
        if ((width, height) != (this.width, this.height))
            Dispose();
        (this.width, this.height, opened, shown) = (width, height, 0, 0);
    }

    /// <summary>From here on things are drawn on the next picture.</summary>
    public bool TryOpen()
    {
        if (opened == Most)
            return false;

        if (opened == 0)
            target = device.GetRenderTargets();
        if (opened == pictures.Count)
            pictures.Add(new(device, width, height));
        device.SetRenderTarget(pictures[opened++]);
        device.Clear(Color.Transparent);
        return true;
    }

    public void Close()
    {
        if (opened == 0)
            return;

        device.SetRenderTargets(target);
        device.Clear(Color.Black);
    }

    public RenderTarget2D? TryNext() => shown < opened ? pictures[shown++] : null;

    public void Dispose()
    {
        foreach (var picture in pictures)
            picture.Dispose();
        pictures.Clear();
    }
}
