namespace GameStruct;

/// <summary>
/// The column that fills a field. A reward takes three (type, id, value), an ability two or three (type, formula, value).
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ColumnAttribute(params string[] names) : Attribute
{
    public IReadOnlyList<string> Names => names;

    /// <summary>For yes-or-no columns: accepts "Y" as well as "y".</summary>
    public bool AnyCase { get; init; }

    /// <summary>Reading a row fails if this cell is missing.</summary>
    public bool Needed { get; init; }

    /// <summary>The narrower type that a number is converted to first, as the game's results depend on its precision.</summary>
    public Type? As { get; init; }
}

/// <summary>The numbered columns that fill a list: they end at the first empty one, or after <paramref name="most"/>.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SeriesAttribute(int most, params string[] formats) : Attribute
{
    public int Most => most;
    public IReadOnlyList<string> Formats => formats;

    /// <summary>As in <see cref="ColumnAttribute.As"/>.</summary>
    public Type? As { get; init; }
}
