using Ostrel;

namespace Kestrune;

/// <summary>
/// Keeps the player's state on this machine: a file for each section, rewritten within a second of a change. What was saved since the
/// last synchronisation is what the next one sends.
/// </summary>
public sealed class BinaryLog : SingletonObject<BinaryLog>
{
    const float SAVE_INTERVAL = 1;
    const string baseDataPath = "d";

    static readonly SectionForm?[] Forms = [.. Sections(PropertySyncType.SEND_ALL).Select(SectionForm.Of)];

    readonly HashSet<PropertySyncType> dataChanged = [];
    float saveInterval;

    public override void PreInit() => saveInterval = 0;
    public override void Init() => IsInitialized = true;
    public override void Release() { }

    /// <summary>All sections, from the first or another one on.</summary>
    public static IEnumerable<PropertySyncType> Sections(PropertySyncType from = PropertySyncType.USER)
    {
        for (var type = from; type < PropertySyncType.PROPERTY_SYNC_END; type++)
            yield return type;
    }

    public static bool FileExists(PropertySyncType type) => Game.Files.Has(getDataPath(type));

    public static void DeleteAllProperty()
    {
        foreach (var type in Sections())
            Game.Files.Delete(getDataPath(type));
    }

    /// <summary>Sections that the kept state does not have must not come back from an older file.</summary>
    public static void DeleteEmptySections(PropertyStorage storage)
    {
        foreach (var type in Sections())
        {
            if (!HasRows(storage.GetSection(type)))
                Game.Files.Delete(getDataPath(type));
        }
    }

    /// <summary>False where the file is missing, damaged or holds something else.</summary>
    public static bool Load(PropertyStorage storage, PropertySyncType type)
    {
        if (Forms[(int)type] is not { } form || Game.Files.Read(getDataPath(type)) is not { } bytes)
            return false;

        try
        {
            return storage.SetSection(type, form.Read(new MemoryStream(bytes)));
        }
        catch (InvalidDataException e)
        {
            Game.Log($"error: {getDataPath(type)}: {e.Message}");
            return false;
        }
    }

    public bool DataChanged(PropertySyncType type) => dataChanged.Contains(type);
    public void ResetDataChanged(PropertySyncType type) => dataChanged.Remove(type);

    /// <summary>Saves every section now, or with the first pass after the login.</summary>
    public void ForceSaving()
    {
        saveInterval += SAVE_INTERVAL;
        Player.Instance.Storage.SetAllDataChanged();
        Save();
    }

    protected override void Frame()
    {
        if (!CanSave)
            return;

        saveInterval += Game.Time.Delta;
        Save();
    }

    static bool CanSave => Player.Instance is { ConnectSuccessReceived: true, UserNo: > 0 };

    void Save()
    {
        if (!CanSave || saveInterval < SAVE_INTERVAL)
            return;

        saveInterval -= SAVE_INTERVAL;
        var storage = Player.Instance.Storage;
        storage.UpdateLastUpdateTime(DataServer.Instance.GetServerTime());
        foreach (var type in Sections())
        {
            if (!storage.DataChanged(type))
                continue;

            // What a full disk refused is tried again: beside newer sections, an old one would count as the latest state.
            if (TryKeep(storage, type))
                storage.ResetDataChanged(type);
            dataChanged.Add(type);
        }
    }

    static bool TryKeep(PropertyStorage storage, PropertySyncType type) =>
        Forms[(int)type] is not { } form || storage.GetSection(type) is not { } rows || !HasRows(rows) ||
        Game.Files.Write(getDataPath(type), form.Write(rows));

    static bool HasRows(object? rows) => rows is System.Collections.ICollection list ? list.Count > 0 : rows != null;

    static string getDataPath(PropertySyncType type) => $"{baseDataPath}{type:D}";

    /// <summary>How the rows of a section stand in their file: as they travel, without compression.</summary>
    abstract class SectionForm
    {
        static readonly PropertyStorage Empty = new(true);

        public static SectionForm? Of(PropertySyncType type) => Empty.GetSection(type) is { } rows
            ? (SectionForm)Activator.CreateInstance(typeof(SectionForm<>).MakeGenericType(rows.GetType()))! : null;

        public abstract byte[] Write(object rows);
        public abstract object? Read(Stream file);
    }

    sealed class SectionForm<T> : SectionForm
    {
        public override byte[] Write(object rows) => MessageCodec.Serialize((T)rows);
        public override object? Read(Stream file) => MessageCodec.Deserialize<T>(file);
    }
}
