using System.Xml;
using GameStruct;
using Tests;

namespace Bench.Tables;

/// <summary>Measures the reading of all tables, relative to a plain XML reader on the same bytes.</summary>
static class TableBench
{
    public static void Run()
    {
        var tables = CommonData.ReadOrder
            .Select(type => (Type: type, Path: Path.Combine(SourceTree.Root, "content", "tables", CommonData.NameOf(type) + ".xml")))
            .Where(static table => File.Exists(table.Path))
            .Select(static table => (table.Type, Bytes: File.ReadAllBytes(table.Path)))
            .ToList();
        var blobs = tables.ConvertAll(static table => GameUtil.Compress(System.Text.Encoding.UTF8.GetString(table.Bytes)));

        void Read()
        {
            var data = new CommonData();
            foreach (var (type, bytes) in tables)
                data.ReaderOf(type)(new MemoryStream(bytes), false);
        }

        void Pass()
        {
            foreach (var (_, bytes) in tables)
            {
                using var xml = XmlReader.Create(new MemoryStream(bytes));
                while (xml.Read())
                {
                }
            }
        }

        void Unpack()
        {
            foreach (var blob in blobs)
                GameUtil.Open(blob).Dispose();
        }

        var (read, pass) = (Report.Time(Read, 40), Report.Time(Pass, 40));
        Report.Line($"{tables.Count} tables, ms (times a bare XML reader)", $"{read:0.0} ({read / pass:0.00})");
        Report.Line("unpacking them, ms (MB allocated)", $"{Report.Time(Unpack, 5):0.0} ({Report.Garbage(Unpack) / 1e6:0.0})");
    }
}
