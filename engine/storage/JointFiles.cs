using System.Security.Cryptography;
using System.Text.Json;

namespace Engine.Storage;

/// <summary>
/// Numbered files that change together: after a crash either all changes of one write are there or none.
/// They are first written to one journal file, which has the name of the others without a number, and then
/// to the numbered files. If a journal is left over at the next start, its changes are written again.
/// </summary>
public sealed class JointFiles
{
    /// <summary>Follows the content of a file and precedes its hash. Files of earlier versions end with the content.</summary>
    static readonly byte[] HashMark = [.. "HASH"u8];

    readonly DataFiles files;
    readonly string name;
    readonly DiskWork work;

    /// <summary>The contents that the numbered files don't have yet; null for a file to be deleted.</summary>
    readonly Dictionary<int, byte[]?> changes;

    readonly List<Action> waiting = [];
    volatile bool isRefused;

    public JointFiles(DataFiles files, string name)
    {
        (this.files, this.name, work) = (files, name, new(WriteDue));
        changes = Unfinished() ?? [];
        if (changes.Count > 0)
            Write([]);
    }

    /// <summary>True if the disk has refused the last changes.</summary>
    public bool IsRefused => isRefused;

    public bool Has(int number)
    {
        lock (changes)
            return changes.TryGetValue(number, out var data) ? data != null : files.Has($"{name}{number}");
    }

    /// <summary>Null if the file is missing or damaged.</summary>
    public byte[]? Read(int number)
    {
        lock (changes)
            return Verified(number, changes.TryGetValue(number, out var data) ? data : files.Read($"{name}{number}"));
    }

    /// <summary>Writes changes on another thread. What the disk refuses is tried again with the next changes.</summary>
    /// <param name="after">Called on the writing thread when all changes so far have been written or refused.</param>
    public void Write(IEnumerable<KeyValuePair<int, byte[]?>> more, Action? after = null)
    {
        lock (changes)
        {
            foreach (var (number, data) in more)
                changes[number] = data == null ? null : [.. data, .. HashMark, .. SHA256.HashData(data)];
            if (after != null)
                waiting.Add(after);
        }

        work.Ask();
    }

    /// <summary>Waits until all changes have been written or refused.</summary>
    public void Finish() => work.Finish();

    public void Delete(IEnumerable<int> numbers)
    {
        Finish();
        changes.Clear();
        isRefused = false;
        files.Delete(name);
        foreach (var number in numbers)
            files.Delete($"{name}{number}");
    }

    byte[]? Verified(int number, byte[]? data)
    {
        var length = (data?.Length ?? 0) - HashMark.Length - SHA256.HashSizeInBytes;
        if (length < 0 || !data.AsSpan(length).StartsWith(HashMark))
            return data;

        var content = data![..length];
        if (data.AsSpan().EndsWith(SHA256.HashData(content)))
            return content;

        Game.Log($"error: {name}{number} is damaged");
        return null;
    }

    void WriteDue()
    {
        Dictionary<int, byte[]?> due;
        List<Action> after;
        lock (changes)
        {
            (due, after) = (new(changes), [.. waiting]);
            waiting.Clear();
        }

        Take(due);
        after.ForEach(static action => action());
    }

    void Take(Dictionary<int, byte[]?> due)
    {
        // A single change needs no journal, unless an old one exists, which would undo the change at the next start.
        isRefused = (due.Count > 1 || files.Has(name)) && !files.Write(name, JsonSerializer.SerializeToUtf8Bytes(due)) || !due.All(Spread);
        if (isRefused)
            return;

        files.Delete(name);
        Forget(due);
    }

    bool Spread(KeyValuePair<int, byte[]?> change)
    {
        if (change.Value != null)
            return files.Write($"{name}{change.Key}", change.Value);

        files.Delete($"{name}{change.Key}");
        return true;
    }

    // A file that has changed again during the write still has to be written.
    void Forget(Dictionary<int, byte[]?> done)
    {
        lock (changes)
        {
            foreach (var (number, data) in done)
            {
                if (changes[number] == data)
                    changes.Remove(number);
            }
        }
    }

    Dictionary<int, byte[]?>? Unfinished()
    {
        if (files.Read(name) is not { } found)
            return null;

        try
        {
            return JsonSerializer.Deserialize<Dictionary<int, byte[]?>>(found);
        }
        catch (JsonException e)
        {
            Game.Log($"error: {name}: {e.Message}");
            files.SetAside(name);
            return null;
        }
    }
}
