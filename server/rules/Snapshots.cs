using System.Collections;
using System.Reflection;
using GameStruct;

namespace Server.Rules;

/// <summary>Converts a player's state into the messages of a login. Each contains one row or the list of all rows of a section.</summary>
static class Snapshots
{
    static readonly (FieldInfo Section, Type Body, FieldInfo Rows)[] Parts =
    [
        .. from id in MessageTypes.Snapshots
           where id != PROTOCOL.CONNECT_MAIL_NOTIFY
           let body = MessageTypes.All[id]
           let rows = body.GetFields()[0]
           select (typeof(PropertyStorage).GetFields().Single(section => RowOf(section.FieldType) == RowOf(rows.FieldType)), body, rows),
    ];

    public static IEnumerable<Message> Of(PropertyStorage state)
    {
        foreach (var (section, type, field) in Parts)
        {
            var (body, rows) = (Activator.CreateInstance(type)!, section.GetValue(state));
            // The rows of a new account don't have a user number yet.
            foreach (var row in RowsOf(rows).OfType<object>())
                RowOf(section.FieldType).GetField(nameof(UserProperty.UserNo))!.SetValue(row, state.UserNo);
            field.SetValue(body, field.FieldType.IsGenericType ? List(field.FieldType, rows) : rows);
            yield return new(MessageTypes.IdOf(type), body);
        }
    }

    /// <summary>All rows of a section, including those in nested maps. May contain null, as the data comes from clients.</summary>
    public static IEnumerable<object?> RowsOf(object? section) => section switch
    {
        IDictionary map => map.Values.Cast<object?>().SelectMany(RowsOf),
        IList list => list.Cast<object?>(),
        _ => [section],
    };

    static IList List(Type type, object? section)
    {
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var row in RowsOf(section))
            list.Add(row);
        return list;
    }

    static Type RowOf(Type type) => type.IsGenericType ? RowOf(type.GetGenericArguments()[^1]) : type;
}
