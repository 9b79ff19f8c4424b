using System.Text.Json;

namespace Engine.Storage;

/// <summary>
/// Numbered files that belong together: what is written at once changes at one moment, whatever ends the game. It goes into one file
/// first, whose name is that of the others without a number, and from there into theirs; what still lies there at the next start is
/// taken up again.
/// </summary>
public sealed class JointFiles
{
    readonly DataFiles files;
    readonly string name;
    readonly DiskWork work;

    /// <summary>What the numbers' own files don't have yet; null where one is to go.</summary>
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

    /// <summary>The disk has not taken the last changes yet.</summary>
    public bool IsRefused => isRefused;

    public bool Has(int number)
    {
        lock (changes)
            return changes.TryGetValue(number, out var data) ? data != null : files.Has($"{name}{number}");
    }

    public byte[]? Read(int number)
    {
        lock (changes)
            return changes.TryGetValue(number, out var data) ? data : files.Read($"{name}{number}");
    }

    /// <summary>What the disk refuses is tried again with the next changes.</summary>
    /// <param name="after">Runs beside the game, once the disk has taken or refused all that was written so far.</param>
    public void Write(IEnumerable<KeyValuePair<int, byte[]?>> more, Action? after = null)
    {
        lock (changes)
        {
            foreach (var (number, data) in more)
                changes[number] = data;
            if (after != null)
                waiting.Add(after);
        }

        work.Ask();
    }

    /// <summary>Waits until the disk has taken or refused everything.</summary>
    public void Finish() => work.Finish();

    public void Delete(IEnumerable<int> numbers)
    {
        Finish();
        changes.Clear();
        files.Delete(name);
        foreach (var number in numbers)
            files.Delete($"{name}{number}");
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
        // A single file changes at one moment by itself, unless the one for all would undo it.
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

    // What has changed again meanwhile is still to be written.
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
