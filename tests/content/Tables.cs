using System.Xml.Linq;
using GameStruct;

namespace Tests.Content;

/// <summary>The tables of <c>content/tables</c>: as plain cells, and read as the game reads them.</summary>
static class Tables
{
    static readonly Dictionary<string, List<Dictionary<string, string>>> Files = Directory
        .GetFiles(Path.Combine(SourceTree.Root, "content", "tables"), "*.xml")
        .ToDictionary(path => Path.GetFileNameWithoutExtension(path), path => XDocument.Load(path).Root!.Elements("item")
            .Select(item => item.Elements().ToDictionary(cell => cell.Name.LocalName, cell => cell.Value)).ToList());

    public static readonly CommonData Game = Read();

    public static IEnumerable<string> Names => Files.Keys;

    public static string PathOf(string table) => Path.Combine(SourceTree.Root, "content", "tables", table + ".xml");

    /// <summary>The rows of a table; none if its file does not exist.</summary>
    public static List<Dictionary<string, string>> Rows(string table) => Files.GetValueOrDefault(table) ?? [];

    /// <summary>All cells of a column, or of a series of columns (<c>piece_*</c>), that are neither empty nor 0.</summary>
    public static IEnumerable<(int Row, string Value)> Cells(string table, string column)
    {
        var start = column.TrimEnd('*');
        return Rows(table).SelectMany((row, i) => row
            .Where(cell => column.EndsWith('*') ? cell.Key.StartsWith(start, StringComparison.Ordinal) : cell.Key == column)
            .Where(cell => cell.Value is not ("" or "0"))
            .Select(cell => (i + 1, cell.Value)));
    }

    /// <summary>All texts of the game by their aliases.</summary>
    public static Dictionary<string, XElement> Texts() => Directory.GetFiles(Path.Combine(SourceTree.Root, "content", "texts"), "*.xml")
        .Concat(Names.Where(static name => name.StartsWith("text_", StringComparison.Ordinal)).Select(PathOf))
        .SelectMany(static path => XDocument.Load(path).Root!.Elements("item")).ToDictionary(static item => (string)item.Element("alias")!);

    static CommonData Read()
    {
        var data = new CommonData();
        foreach (var type in CommonData.ReadOrder.Where(type => Files.ContainsKey(CommonData.NameOf(type))))
        {
            using var file = File.OpenRead(PathOf(CommonData.NameOf(type)));
            data.ReaderOf(type)(file, false);
        }

        return data;
    }
}
