namespace GameStruct;

/// <summary>Methods that the lookups share.</summary>
public sealed partial class CommonData
{
    static T? Find<TKey, T>(Dictionary<TKey, T>? rows, TKey key) where TKey : notnull =>
        rows != null && rows.TryGetValue(key, out var row) ? row : default;

    static T? At<T>(List<T>? rows, int index) where T : class => rows != null && index >= 0 && index < rows.Count ? rows[index] : null;

    static List<T>? Copy<TKey, T>(Dictionary<TKey, T>? rows) where TKey : notnull => rows == null ? null : [.. rows.Values];

    /// <summary>The first matching row in file order. Does not allocate memory.</summary>
    static T? First<TKey, T, TWanted>(Dictionary<TKey, T> rows, TWanted wanted, Func<T, TWanted, bool> matches)
        where TKey : notnull where T : class
    {
        foreach (var row in rows.Values)
        {
            if (matches(row, wanted))
                return row;
        }

        return null;
    }

    /// <summary>The last reached row of a list in ascending order. The search stops at the first row that is not reached.</summary>
    static T? Reached<T>(List<T>? rows, Func<T, bool> isReached) where T : class
    {
        T? last = null;
        foreach (var row in rows ?? [])
        {
            if (!isReached(row))
                break;
            last = row;
        }

        return last;
    }
}
