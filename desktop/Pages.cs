using System.Globalization;
using Microsoft.Xna.Framework.Graphics;

namespace Desktop;

/// <summary>The painter's pages as textures. Each takes 16 MB, so it is loaded when first drawn and let go when long unseen.</summary>
sealed class Pages(GraphicsDevice device, string folder) : IDisposable
{
    static readonly long Patience = TimeSpan.FromMinutes(2).Ticks;

    readonly Dictionary<int, (Texture2D Texture, long Seen)> pages = [];
    long now;

    public Texture2D this[int number]
    {
        get
        {
            var texture = pages.TryGetValue(number, out var page) ? page.Texture : Load(number);
            pages[number] = (texture, now);
            return texture;
        }
    }

    /// <summary>Once a picture.</summary>
    public void Advance(long time)
    {
        now = time;
        foreach (var (number, page) in pages)
        {
            if (now - page.Seen < Patience)
                continue;

            page.Texture.Dispose();
            pages.Remove(number);
        }
    }

    public void Dispose()
    {
        foreach (var page in pages.Values)
            page.Texture.Dispose();
        pages.Clear();
    }

    Texture2D Load(int number)
    {
        var file = Path.Combine(folder, number.ToString(CultureInfo.InvariantCulture) + ".png");
        try
        {
            using var stream = File.OpenRead(file);
            return Texture2D.FromStream(device, stream, DefaultColorProcessors.PremultiplyAlpha);
        }
        catch (Exception e) when (e is IOException or InvalidOperationException or ArgumentException)
        {
            Engine.Game.Log($"error: {file}: {e.Message}");
            return new(device, 1, 1);
        }
    }
}
