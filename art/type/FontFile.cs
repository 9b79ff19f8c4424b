using System.Buffers.Binary;
using System.Text;

namespace Art.Type;

/// <summary>Writes the letters as a TrueType font.</summary>
static class FontFile
{
    const string Family = "Sardove";
    const float Scale = 8;
    const short Ascent = 880, Descent = -240, CapHeight = 620, XHeight = 444;
    const int Em = 1000;

    /// <summary>The glyph that replaces missing characters.</summary>
    const char Unknown = '□';

    public static void Save(string file)
    {
        var letters = Glyph.All.Select(g => (g.Key, Shape: new Shape(g.Value))).ToList();
        var shapes = letters.Select(l => l.Shape).Prepend(new Shape(Glyph.All[Unknown])).ToList();

        var outlines = new Bytes();
        var places = new Bytes().Long(0);
        foreach (var shape in shapes)
        {
            shape.Write(outlines);
            places.Long((uint)outlines.Length);
        }

        var tables = new SortedDictionary<string, Bytes>(StringComparer.Ordinal)
        {
            ["OS/2"] = Metrics(shapes, letters[0].Key, letters[^1].Key),
            ["cmap"] = Characters([.. letters.Select(l => l.Key)]),
            ["glyf"] = outlines,
            ["head"] = Head(shapes),
            ["hhea"] = new Bytes().Long(0x10000).Short(Ascent, Descent, 0, shapes.Max(s => s.Advance), shapes.Min(s => s.Left),
                shapes.Min(s => s.Advance - s.Right), shapes.Max(s => s.Right), 1, 0, 0, 0, 0, 0, 0, 0, shapes.Count),
            ["hmtx"] = shapes.Aggregate(new Bytes(), (all, shape) => all.Short(shape.Advance, shape.Left)),
            ["loca"] = places,
            ["maxp"] = new Bytes().Long(0x10000).Short(shapes.Count, shapes.Max(s => s.Points), shapes.Max(s => s.Contours.Count),
                0, 0, 2, 0, 0, 0, 0, 0, 0, 0, 0),
            ["name"] = Names(),
            ["post"] = new Bytes().Long(0x30000, 0).Short(-100, 60).Long(0, 0, 0, 0, 0),
        };
        // Replaces the file in one step, so that a running game can finish reading the old one.
        File.WriteAllBytes(file + ".new", Join(tables));
        File.Move(file + ".new", file, overwrite: true);
    }

    static Bytes Head(List<Shape> shapes) => new Bytes().Long(0x10000, 0x10000, 0, 0x5F0F3CF5).Short(0b1011, Em).Long(0, 0, 0, 0)
        .Short(shapes.Min(s => s.Left), shapes.Min(s => s.Bottom), shapes.Max(s => s.Right), shapes.Max(s => s.Top), 1, 8, 2, 1, 0);

    static Bytes Metrics(List<Shape> shapes, char first, char last)
    {
        const int Bold = 700, MediumWidth = 5;
        var table = new Bytes().Short(4, (int)shapes.Average(s => s.Advance), Bold, MediumWidth, 0,
            650, 600, 0, 75, 650, 600, 0, 350, 60, 260, 0);
        return table.Raw(new byte[10]).Long(0b111, 0, 0, 0).Raw("SARD"u8).Short(0x20, first, last, Ascent, Descent, 0, Ascent, -Descent)
            .Long(1, 0).Short(XHeight, CapHeight, 0, 0x20, 1);
    }

    /// <summary>The character map: ranges of consecutive characters, each with the number of its first glyph.</summary>
    static Bytes Characters(List<char> characters)
    {
        var runs = new List<(int First, int Last, int Shape)>();
        foreach (var (i, character) in characters.Index())
        {
            if (runs.Count > 0 && runs[^1].Last == character - 1)
                runs[^1] = runs[^1] with { Last = character };
            else
                runs.Add((character, character, i + 1));
        }
        runs.Add((0xFFFF, 0xFFFF, 0));

        var power = 1 << (int)Math.Log2(runs.Count);
        var map = new Bytes().Short(4, 16 + runs.Count * 8, 0, runs.Count * 2, power * 2, (int)Math.Log2(power), (runs.Count - power) * 2)
            .Short([.. runs.Select(r => r.Last)]).Short(0).Short([.. runs.Select(r => r.First)])
            .Short([.. runs.Select(r => r.Shape == 0 ? 1 : r.Shape - r.First)]).Short([.. runs.Select(_ => 0)]);
        return new Bytes().Short(0, 2, 0, 3).Long(20).Short(3, 1).Long(20).Raw(map.ToArray());
    }

    static Bytes Names()
    {
        (int Id, string Text)[] names =
            [(1, Family), (2, "Regular"), (3, Family + " 1"), (4, Family), (5, "Version 1.0"), (6, Family)];
        var (rows, texts) = (new Bytes().Short(0, names.Length, 6 + names.Length * 12), new Bytes());
        foreach (var (id, text) in names)
        {
            rows.Short(3, 1, 0x409, id, text.Length * 2, texts.Length);
            texts.Raw(Encoding.BigEndianUnicode.GetBytes(text));
        }
        return rows.Raw(texts.ToArray());
    }

    static byte[] Join(SortedDictionary<string, Bytes> tables)
    {
        const int Row = 16, SumPlace = 8;
        var power = 1 << (int)Math.Log2(tables.Count);
        var head = new Bytes().Long(0x10000).Short(tables.Count, power * 16, (int)Math.Log2(power), (tables.Count - power) * 16);
        var body = new Bytes();
        var start = head.Length + tables.Count * Row;
        var headAt = 0;
        foreach (var (name, table) in tables)
        {
            if (name == "head")
                headAt = start + body.Length;
            var length = table.Length;
            var bytes = table.Align().ToArray();
            head.Raw(Encoding.ASCII.GetBytes(name)).Long(Sum(bytes), (uint)(start + body.Length), (uint)length);
            body.Raw(bytes);
        }

        var file = head.Raw(body.ToArray()).ToArray();
        BinaryPrimitives.WriteUInt32BigEndian(file.AsSpan(headAt + SumPlace), 0xB1B0AFBA - Sum(file));
        return file;
    }

    static uint Sum(ReadOnlySpan<byte> bytes)
    {
        var sum = 0u;
        for (var i = 0; i < bytes.Length; i += 4)
            sum += BinaryPrimitives.ReadUInt32BigEndian(bytes[i..]);
        return sum;
    }

    /// <summary>A letter in the font's own units.</summary>
    sealed class Shape(Glyph glyph)
    {
        public List<Knot[]> Contours { get; } = [.. glyph.Parts.SelectMany(part => Contour.Of(part, Scale))];
        public int Advance { get; } = (int)MathF.Round(glyph.Width * Scale);
        public int Points => Contours.Sum(c => c.Length);
        public int Left => Reach(k => k.X, Enumerable.Min);
        public int Right => Reach(k => k.X, Enumerable.Max);
        public int Bottom => Reach(k => k.Y, Enumerable.Min);
        public int Top => Reach(k => k.Y, Enumerable.Max);

        public void Write(Bytes table)
        {
            if (Contours.Count == 0)
                return;

            const byte OnLine = 1, Overlaps = 0x40;
            var knots = Contours.SelectMany(c => c).ToList();
            table.Short(Contours.Count, Left, Bottom, Right, Top);
            var last = -1;
            foreach (var contour in Contours)
                table.Short(last += contour.Length);
            table.Short(0).Raw([.. knots.Select((k, i) => (byte)((k.OnLine ? OnLine : 0) | (i == 0 ? Overlaps : 0)))]);
            table.Short([.. knots.Select((k, i) => k.X - (i == 0 ? 0 : knots[i - 1].X))]);
            table.Short([.. knots.Select((k, i) => k.Y - (i == 0 ? 0 : knots[i - 1].Y))]);
            table.Align();
        }

        int Reach(Func<Knot, int> side, Func<IEnumerable<int>, int> most) =>
            Contours.Count == 0 ? 0 : most(Contours.SelectMany(c => c).Select(side));
    }
}
