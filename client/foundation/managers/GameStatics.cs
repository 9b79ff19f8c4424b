using System.Collections;
using System.Reflection;

namespace Kestrune;

/// <summary>
/// Resets all static fields and events of the client to their values before the first game, so that another game can start in the same
/// process.
/// </summary>
public static class GameStatics
{
    static readonly List<Action> Resets = [];

    public static void Reset()
    {
        if (Resets.Count == 0)
            Remember();
        else
            Resets.ForEach(static reset => reset());
    }

    static void Remember()
    {
        foreach (var type in typeof(GameStatics).Assembly.GetTypes())
        {
            if (type.ContainsGenericParameters || type == typeof(GameStatics) || type.Name.StartsWith('<'))
                continue;

            foreach (var field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (!field.IsLiteral)
                    Remember(field, field.GetValue(null));
            }
        }
    }

    static void Remember(FieldInfo field, object? value)
    {
        if (!field.IsInitOnly)
            Resets.Add(() => field.SetValue(null, value));
        // Only collections that are empty at the start change during a game; the others are constant tables.
        if (value is IEnumerable items && !items.Cast<object>().Any() && value.GetType().GetMethod("Clear", []) is { } clear)
            Resets.Add(() => clear.Invoke(value, null));
    }
}
