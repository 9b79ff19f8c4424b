using System.Collections;
using System.Reflection;

namespace Kestrune;

/// <summary>
/// One process holds one running game, whose static values and events belong to it. This puts them back to what they were
/// before the first game, so that the next one starts fresh.
/// </summary>
public static class GameStatics
{
    static readonly List<(FieldInfo Field, object? Value)> Fresh = [];

    public static void Reset()
    {
        if (Fresh.Count == 0)
        {
            Remember();
            return;
        }

        foreach (var (field, value) in Fresh)
        {
            if (!field.IsInitOnly)
                field.SetValue(null, value);
            switch (value)
            {
                case IDictionary map when !map.IsReadOnly && IsState(field):
                    map.Clear();
                    break;
                case IList { IsFixedSize: false } list when IsState(field):
                    list.Clear();
                    break;
            }
        }
    }

    // Collections that begin empty fill up during a game; the others are tables of the code itself.
    static bool IsState(FieldInfo field) => Empty.Contains(field);

    static readonly HashSet<FieldInfo> Empty = [];

    static void Remember()
    {
        foreach (var type in typeof(GameStatics).Assembly.GetTypes())
        {
            if (type.ContainsGenericParameters || type == typeof(GameStatics) || type.Name.StartsWith('<'))
                continue;

            foreach (var field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (field.IsLiteral)
                    continue;

                var value = field.GetValue(null);
                if (value is ICollection { Count: 0 })
                    Empty.Add(field);
                if (!field.IsInitOnly || Empty.Contains(field))
                    Fresh.Add((field, value));
            }
        }
    }
}
