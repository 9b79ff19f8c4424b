using System.Buffers;
using System.Collections.Concurrent;
using System.Globalization;
using Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;

namespace Desktop;

/// <summary>The painter's pages as textures. Each takes 16 MB, so it is loaded when first drawn and let go when long unseen.</summary>
sealed class Pages(GraphicsDevice device, string folder) : IDisposable
{
    /// <summary>Rows that go to the device at once.</summary>
    const int Band = 128;

    static readonly long Patience = TimeSpan.FromMinutes(2).Ticks;

    readonly record struct Rows(int Page, int Width, int Height, int Top, uint[] Pixels);

    readonly Dictionary<int, (Texture2D Texture, long Seen)> pages = [];
    readonly HashSet<int> missing = [];
    long now;

    public Texture2D this[int number]
    {
        get
        {
            var texture = pages[number].Texture;
            pages[number] = (texture, now);
            return texture;
        }
    }

    /// <summary>Before each picture: brings what it needs, and forgets what none has needed for long.</summary>
    public void Prepare(DrawList list, long time)
    {
        now = time;
        foreach (ref readonly var item in list.Items)
        {
            if (item.Sprite is { } sprite && !pages.ContainsKey(sprite.Page))
                missing.Add(sprite.Page);
        }

        if (missing.Count > 0)
            Load();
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

    /// <summary>All at once: each page is read on a thread of its own, and this one hands the rows to the device.</summary>
    void Load()
    {
        using var read = new BlockingCollection<Rows>(boundedCapacity: 8);
        var left = missing.Count;
        foreach (var number in missing)
        {
            ThreadPool.QueueUserWorkItem(_ =>
            {
                Read(number, read);
                if (Interlocked.Decrement(ref left) == 0)
                    read.CompleteAdding();
            });
        }

        foreach (var rows in read.GetConsumingEnumerable())
        {
            if (!pages.TryGetValue(rows.Page, out var page))
                pages[rows.Page] = page = (new(device, rows.Width, rows.Height), now);
            var count = Math.Min(Band, rows.Height - rows.Top);
            page.Texture.SetData(0, new(0, rows.Top, rows.Width, count), rows.Pixels, 0, rows.Width * count);
            ArrayPool<uint>.Shared.Return(rows.Pixels);
        }

        foreach (var number in missing)
        {
            if (!pages.ContainsKey(number))
                pages[number] = (new(device, 1, 1), now);
        }

        missing.Clear();
    }

    void Read(int number, BlockingCollection<Rows> read)
    {
        var file = Path.Combine(folder, number.ToString(CultureInfo.InvariantCulture) + ".png");
        try
        {
            using var picture = new PictureFile(file);
            for (var top = 0; top < picture.Height; top += Band)
            {
                var pixels = ArrayPool<uint>.Shared.Rent(picture.Width * Band);
                picture.Read(pixels.AsSpan(0, picture.Width * Math.Min(Band, picture.Height - top)), premultiplied: true);
                read.Add(new(number, picture.Width, picture.Height, top, pixels));
            }
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Engine.Game.Log($"error: {file}: {e.Message}");
        }
    }
}
