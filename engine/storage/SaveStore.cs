using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine.Storage;

/// <summary>Records by key in one readable file. Damaged, it is kept aside and the last good one is used.</summary>
public sealed class SaveStore(DataFiles files)
{
    const string FileName = "save.json";
    const string Backup = "save.backup.json";

    static readonly JsonSerializerOptions Options = new() { IncludeFields = true, WriteIndented = true };

    JsonObject? records;

    JsonObject Records => records ??= Read(FileName) ?? Read(Backup) ?? [];

    public bool Has(string key) => Records.ContainsKey(key);

    /// <summary>Null where the key is missing or holds something else.</summary>
    public T? Load<T>(string key) where T : class
    {
        try
        {
            return Records[key]?.Deserialize<T>(Options);
        }
        catch (JsonException e)
        {
            Game.Log($"error: '{key}' in {FileName}: {e.Message}");
            return null;
        }
    }

    public bool Save<T>(string key, T record)
    {
        Records[key] = JsonSerializer.SerializeToNode(record, Options);
        return Write();
    }

    public bool Delete(string key) => Records.Remove(key) && Write();

    /// <summary>The whole store as text, for a copy elsewhere.</summary>
    public string Text => Records.ToJsonString(Options);

    /// <summary>Takes over such a copy whole; false, changing nothing, where it can't be read.</summary>
    public bool Restore(string text)
    {
        if (Parse(Encoding.UTF8.GetBytes(text)) is not { } restored)
            return false;

        records = restored;
        return Write();
    }

    bool Write()
    {
        // What was last written well becomes the backup.
        if (files.Read(FileName) is { } before && Parse(before) != null)
            files.Write(Backup, before);
        return files.Write(FileName, Encoding.UTF8.GetBytes(Text));
    }

    JsonObject? Read(string name)
    {
        if (files.Read(name) is not { } data)
            return null;
        if (Parse(data) is { } found)
            return found;

        Game.Log($"error: {name} is damaged and was set aside");
        files.SetAside(name);
        return null;
    }

    static JsonObject? Parse(byte[] data)
    {
        try
        {
            return JsonNode.Parse(data) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
