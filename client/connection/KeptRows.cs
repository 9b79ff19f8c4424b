using Ostrel;

namespace Kestrune;

/// <summary>Rows that are not part of the player's state, but are saved together with it.</summary>
public sealed class KeptRows<T>(int file, Func<int, List<T>> read)
{
    List<T>? rows;
    bool isChanged;

    public IReadOnlyList<T> All => Rows;

    List<T> Rows => rows ??= read(file);

    public void Add(IEnumerable<T> more)
    {
        Rows.AddRange(more);
        isChanged = true;
    }

    public void Change(Action<T> change)
    {
        Rows.ForEach(change);
        isChanged = true;
    }

    public void Remove(Predicate<T> isDone) => isChanged |= Rows.RemoveAll(isDone) > 0;

    public void Save(Dictionary<int, byte[]?> changes)
    {
        if (isChanged)
            changes[file] = Rows.Count > 0 ? MessageCodec.Serialize(Rows) : null;
        isChanged = false;
    }
}
