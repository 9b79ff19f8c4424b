using Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;

namespace Desktop;

/// <summary>
/// Groups that fade as a whole are drawn on render targets of their own, before anything else: changing the target later would lose what
/// was already drawn.
/// </summary>
sealed class Fades(GraphicsDevice device) : IDisposable
{
    /// <summary>The greatest number of render targets, each as large as the window. Further groups are not drawn.</summary>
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

    /// <summary>Redirects drawing to the next render target; returns false if there is none left.</summary>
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
