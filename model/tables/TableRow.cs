using System.Globalization;
using System.Xml;

namespace GameStruct;

/// <summary>One row of a table while it is read: the texts of its cells by column.</summary>
public sealed class TableRow
{
    readonly Dictionary<string, string> cells = [];

    /// <summary>The row's number in the table, from 1.</summary>
    public int Number { get; private set; }

    /// <summary>The cell's text, or null where the row has no such column.</summary>
    public string? this[string column] => cells.GetValueOrDefault(column);

    public bool IsEmpty(string column) => string.IsNullOrEmpty(this[column]);

    /// <summary>Reads a table row by row. All rows are returned in the same object.</summary>
    public static IEnumerable<TableRow> ReadAll(Stream document)
    {
        using var xml = XmlReader.Create(document, new() { IgnoreWhitespace = true, IgnoreComments = true, DtdProcessing = DtdProcessing.Prohibit });
        var row = new TableRow();
        xml.ReadStartElement("root");
        while (ToElement(xml))
        {
            if (xml.Name != "item")
            {
                xml.Skip();
                continue;
            }

            row.Read(xml);
            yield return row;
        }
    }

    /// <summary>Moves on to the next element. Returns false at the end of the enclosing element.</summary>
    static bool ToElement(XmlReader xml)
    {
        while (xml.MoveToContent() is not (XmlNodeType.Element or XmlNodeType.EndElement or XmlNodeType.None))
            xml.Read();
        return xml.NodeType == XmlNodeType.Element;
    }

    void Read(XmlReader xml)
    {
        Number++;
        cells.Clear();
        var hasCells = !xml.IsEmptyElement;
        xml.Read();
        if (!hasCells)
            return;

        while (ToElement(xml))
            cells.TryAdd(xml.Name, xml.ReadElementContentAsString());
        xml.ReadEndElement();
    }

    /// <summary>Returns 0 for an empty cell.</summary>
    public double GetNumber(string column)
    {
        var text = this[column];
        if (string.IsNullOrEmpty(text))
            return 0;
        return double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : throw Wrong(column, "a number");
    }

    internal FormatException Wrong(string column, string expected) => new($"{column} is '{this[column]}' where {expected} is expected");
}
