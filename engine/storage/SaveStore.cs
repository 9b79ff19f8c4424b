using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine.Storage;

/// <summary>Records by key in one JSON file. If it is damaged, it is set aside and the backup is used.</summary>
public sealed class SaveStore
{
    const string FileName = "save.json";
    const string Backup = "save.backup.json";

    /// <summary>
    /// The member of each record with its checksum. A record without one is accepted: it is of an earlier version or edited by hand.
    /// </summary>
    const string Checksum = "checksum";

    static readonly JsonSerializerOptions Options = new() { IncludeFields = true, WriteIndented = true };
    static readonly UTF8Encoding Strict = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    readonly DataFiles files;
    readonly DiskWork work;
    JsonObject? records;
    volatile byte[] latest = [];
    volatile bool isRefused;

    public SaveStore(DataFiles files) => (this.files, work) = (files, new(WriteLatest));

    JsonObject Records => records ??= Find();

    public bool Has(string key) => Records[key] != null;

    /// <summary>Null if the key is missing. Parts of a record that can't be read are taken from the backup or left out.</summary>
    public T? Load<T>(string key) where T : class
    {
        if (Records[key] is not { } record)
            return null;
        if (Understood<T>(record) is { } whole)
            return whole;

        Game.Log($"error: '{key}' in {FileName} can't be read whole and was set aside");
        Finish();
        files.SetAside(FileName);
        Records[key] = Mended<T>(record, Read(Backup)?[key]);
        Write();
        return Understood<T>(Records[key]);
    }

    public void Save<T>(string key, T record)
    {
        Records[key] = JsonSerializer.SerializeToNode(record, Options);
        Write();
    }

    /// <summary>Waits until all records have been written or refused.</summary>
    public void Finish() => work.Finish();

    /// <summary>The whole store as JSON, for a copy in the cloud.</summary>
    public string Text => Records.ToJsonString(Options);

    /// <summary>
    /// Replaces the whole store with such a copy. Returns false if the copy or
    /// its record <paramref name="key"/> can't be read, or the disk refuses it.
    /// </summary>
    public bool Restore<T>(byte[] text, string key) where T : class
    {
        if (Parse(text) is not { } restored || !IsSound(restored) || Understood<T>(restored[key]) == null)
            return false;

        records = restored;
        Write();
        Finish();
        return !isRefused;
    }

    // Without a sound backup, a file with a wrong checksum is still used: it may only have been edited.
    JsonObject Find()
    {
        var newest = Read(FileName);
        if (newest != null && IsSound(newest))
            return newest;

        var backup = Read(Backup);
        if (newest == null || backup == null || !IsSound(backup))
            return newest ?? backup ?? [];

        Game.Log($"error: {FileName} does not match its checksum and was set aside; to use an edited file, delete the checksum in it");
        files.SetAside(FileName);
        return backup;
    }

    void Write()
    {
        foreach (var (key, record) in Records)
        {
            if (record is JsonObject members)
                members[Checksum] = ChecksumOf(key, members);
        }

        latest = Encoding.UTF8.GetBytes(Text);
        work.Ask();
    }

    void WriteLatest()
    {
        // The last valid file becomes the backup.
        if (files.Read(FileName) is { } before && Parse(before) is { } valid && IsSound(valid))
            files.Write(Backup, before);
        isRefused = !files.Write(FileName, latest);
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

    static JsonNode? Mended<T>(JsonNode record, JsonNode? older) where T : class
    {
        if (record is not JsonObject members)
            return Understood<T>(older) != null ? older!.DeepClone() : null;

        var mended = new JsonObject();
        foreach (var (name, value) in members)
        {
            if (new[] { value, (older as JsonObject)?[name] }.FirstOrDefault(found => found != null && IsSound(found)) is { } sound)
                mended[name] = sound.DeepClone();

            bool IsSound(JsonNode found) => Understood<T>(new JsonObject { [name] = found.DeepClone() }) != null;
        }

        return mended;
    }

    static T? Understood<T>(JsonNode? record) where T : class
    {
        try
        {
            return record?.Deserialize<T>(Options);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static JsonObject? Parse(byte[] data)
    {
        try
        {
            return JsonNode.Parse(Strict.GetString(data), documentOptions: new() { AllowDuplicateProperties = false, AllowTrailingCommas = true })
                as JsonObject;
        }
        catch (Exception e) when (e is JsonException or DecoderFallbackException)
        {
            return null;
        }
    }

    static bool IsSound(JsonObject records) => records.All(static record =>
        record.Value is not JsonObject members || members[Checksum] is not { } checksum || $"{checksum}" == ChecksumOf(record.Key, members));

    static string ChecksumOf(string key, JsonObject record)
    {
        var members = record.Where(static member => member.Key != Checksum).Select(static member => $"{member.Key}: {member.Value?.ToJsonString()}");
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', members.Prepend(key)))));
    }
}
