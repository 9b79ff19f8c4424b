namespace GameStruct;

/// <summary>
/// The column that fills a field. A reward takes three (type, id, value), an ability two or three (type, formula, value).
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ColumnAttribute(params string[] names) : Attribute
{
    public IReadOnlyList<string> Names => names;

    /// <summary>"Y" is as good as "y".</summary>
    public bool AnyCase { get; init; }

    /// <summary>A row without it is an error.</summary>
    public bool Needed { get; init; }

    /// <summary>The narrower type a number is read as: its precision is part of the game's results.</summary>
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
