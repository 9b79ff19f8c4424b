using System.Text;
using GameStruct;

namespace Tests.Model.Tables;

/// <summary>Writes small tables: <c>Table.Of("id=1 name=a", "id=2 name=b")</c>.</summary>
static class Table
{
    public static Stream Of(params string[] rows) => new MemoryStream(Encoding.UTF8.GetBytes(Xml(rows)));

    public static string Xml(params string[] rows)
    {
        var items = rows.Select((row, i) => $"<item>{(i == 0 ? "<version>7</version>" : "")}{string.Concat(Cells(row))}</item>");
        return $"<root>{string.Concat(items)}</root>";
    }

    /// <summary>A repository with some tables: <c>(CommonDataType.RING, ["data_id=1"])</c>.</summary>
    public static CommonData Data(params (CommonDataType Type, string[] Rows)[] tables)
    {
        var data = new CommonData();
        foreach (var (type, rows) in tables)
            data.ReaderOf(type)(Of(rows), false);
        return data;
    }

    static IEnumerable<string> Cells(string row) =>
        from cell in row.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        let parts = cell.Split('=', 2)
        select $"<{parts[0]}>{parts[1]}</{parts[0]}>";
}
