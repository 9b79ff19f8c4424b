using Engine.Storage;
using Ostrel;

namespace Kestrune;

/// <summary>Saves the player's state on this machine, one file per section. All changes of a second are written as one atomic change.</summary>
public sealed class BinaryLog : SingletonObject<BinaryLog>
{
    const float SAVE_INTERVAL = 1;
    const string baseDataPath = "d";

    static readonly SectionForm?[] Forms = [.. Sections(PropertySyncType.SEND_ALL).Select(SectionForm.Of)];

    /// <summary>The file for rewards that were won but not granted yet. The sections' files are numbered from 1.</summary>
    const int OwedFile = 0;

    const int LettersFile = -1, AwaitedFile = -2, RequestsFile = -3;
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(5);

    readonly HashSet<PropertySyncType> unsent = [];
    readonly List<RewardData> owed = [];
    JointFiles files = null!;
    float saveInterval;
    DateTime lastFrame = DateTime.MaxValue;
    bool isOwedChanged;
    bool isTold;

    /// <summary>Letters that the server has not confirmed yet.</summary>
    public KeptRows<MailProperty> Letters { get; private set; } = null!;

    /// <summary>Letters that the server was asked to hand out.</summary>
    public KeptRows<MailProperty> Awaited { get; private set; } = null!;

    /// <summary>The requests of <see cref="KeptRequests"/> that have not been answered.</summary>
    public KeptRows<KeptRequest> Requests { get; private set; } = null!;

    public override void PreInit()
    {
        (files, saveInterval) = (new(Game.Files, baseDataPath), 0);
        (Letters, Awaited) = (new(LettersFile, Read<MailProperty>), new(AwaitedFile, Read<MailProperty>));
        Requests = new(RequestsFile, Read<KeptRequest>);
    }

    public override void Init()
    {
        Game.Ending += SaveAtLast;
        IsInitialized = true;
    }

    public override void Release() => Game.Ending -= SaveAtLast;

    /// <summary>All sections, starting with the given one.</summary>
    public static IEnumerable<PropertySyncType> Sections(PropertySyncType from = PropertySyncType.USER)
    {
        for (var type = from; type < PropertySyncType.PROPERTY_SYNC_END; type++)
            yield return type;
    }

    public void DeleteAllProperty() => files.Delete([OwedFile, .. Sections().Select(static type => (int)type)]);

    public bool FileExists(PropertySyncType type) => files.Has((int)type);

    /// <summary>False where the file is missing, damaged or holds something else.</summary>
    public bool load(PropertyStorage storage, PropertySyncType type)
    {
        if (Forms[(int)type] is not { } form || files.Read((int)type) is not { } bytes)
            return false;

        try
        {
            return storage.SetSection(type, form.Read(new MemoryStream(bytes)));
        }
        catch (InvalidDataException e)
        {
            Game.Log($"error: {baseDataPath}{type:D}: {e.Message}");
            return false;
        }
    }

    /// <summary>Saves rewards that were won until they are granted, so that none is lost or granted twice if the game ends in between.</summary>
    public void Owe(IEnumerable<RewardData> rewards)
    {
        owed.AddRange(rewards);
        isOwedChanged = true;
    }

    public void Settle(IEnumerable<RewardData> rewards)
    {
        owed.RemoveAll(rewards.Contains);
        isOwedChanged = true;
    }

    /// <summary>Returns the rewards that an earlier run did not grant. The caller has to grant them.</summary>
    public List<RewardData> TakeOwed()
    {
        isOwedChanged = true;
        return Read<RewardData>(OwedFile);
    }

    /// <summary>Assigns the saved letters and requests of a player to the new user number.</summary>
    public void Renumber(long old, long userNo)
    {
        Letters.Change(mail => mail.UserNo = New(mail.UserNo));
        Awaited.Change(mail => mail.UserNo = New(mail.UserNo));
        Requests.Change(request => request.UserNo = New(request.UserNo));

        long New(long number) => number == old ? userNo : number;
    }

    /// <summary>Whether the section was saved since it was last sent to the server.</summary>
    public bool DataChanged(PropertySyncType type) => unsent.Contains(type);

    public void ResetDataChanged(PropertySyncType type) => unsent.Remove(type);

    /// <summary>Saves every section now, or with the first pass after the login.</summary>
    public void ForceSaving()
    {
        saveInterval += SAVE_INTERVAL;
        isOwedChanged = true;
        Player.Instance.Storage.SetAllDataChanged();
        Save();
    }

    /// <summary>Saves all changes and waits for the disk. Called when the game may end.</summary>
    public void SaveAtLast()
    {
        saveInterval = SAVE_INTERVAL;
        // Counting a quest's steps does not mark the section as changed.
        Player.Instance?.Storage.SetAchievementDataChanged();
        Save();
        FinishSaving();
    }

    /// <summary>Saves all changes, and runs the action in the first frame after the disk has them. Doesn't block.</summary>
    public void SaveBefore(Action next)
    {
        saveInterval = SAVE_INTERVAL;
        Save(() => Game.Post(next));
    }

    public void FinishSaving() => files.Finish();

    protected override void Frame()
    {
        if (!CanSave)
            return;

        // After a pause, such as the machine's sleep, the game needs a moment to notice that the connection is gone. Up to a second of the pause is
        // made up for at once, so this waits for a second more.
        var now = DataServer.Instance.GetServerTime();
        saveInterval = now - lastFrame > Pause ? -SAVE_INTERVAL : saveInterval + Game.Time.Delta;
        lastFrame = now;
        Save();
    }

    static bool CanSave => Player.Instance is { ConnectSuccessReceived: true, UserNo: > 0 };

    void Save(Action? after = null)
    {
        if (!CanSave || saveInterval < SAVE_INTERVAL)
            return;

        saveInterval -= SAVE_INTERVAL;
        var storage = Player.Instance.Storage;
        // Without a connection, the player may go on elsewhere. That state must then be the newer one.
        storage.UpdateLastUpdateTime(NetworkManager.Instance.IsConnected() ? DataServer.Instance.GetServerTime() : storage.UserProp.LastUpdated);
        var changes = new Dictionary<int, byte[]?>();
        foreach (var type in Sections())
        {
            if (!storage.DataChanged(type))
                continue;

            storage.ResetDataChanged(type);
            saveProperty(type, changes);
        }

        if (isOwedChanged)
            changes[OwedFile] = owed.Count > 0 ? MessageCodec.Serialize(owed) : null;
        isOwedChanged = false;
        Letters.Save(changes);
        Awaited.Save(changes);
        Requests.Save(changes);
        files.Write(changes, after);
        if (files.IsRefused && !isTold && Game.Scenes.Active.Name == SceneUtil.GameScene)
            TellTrouble();
    }

    /// <summary>Adds a section to the changes. An empty one deletes its file, so that its old rows don't come back.</summary>
    void saveProperty(PropertySyncType type, Dictionary<int, byte[]?> changes)
    {
        unsent.Add(type);
        if (Forms[(int)type] is { } form)
            changes[(int)type] = Player.Instance.Storage.GetSection(type) is { } rows && HasRows(rows) ? form.Write(rows) : null;
    }

    List<T> Read<T>(int file)
    {
        try
        {
            return files.Read(file) is { } bytes ? MessageCodec.Deserialize<List<T>>(new MemoryStream(bytes)) : [];
        }
        catch (InvalidDataException e)
        {
            Game.Log($"error: {baseDataPath}{file}: {e.Message}");
            return [];
        }
    }

    // Shown once. The game continues and tries to save again each second.
    void TellTrouble()
    {
        isTold = true;
        Popup.ShowOKCancel(Popup.DefaultSize, DataText.Instance.GetText("UI_TEXT_LOCAL_DATA_SAVE_ERROR_TITLE"),
            DataText.Instance.GetTextValue("UI_TEXT_LOCAL_DATA_SAVE_ERROR_DESC", Game.Files.Folder), TextAlign.Center, null, null);
    }

    static bool HasRows(object rows) => rows is not System.Collections.ICollection { Count: 0 };

    /// <summary>Reads and writes the rows of a section in the format of the messages, but without compression.</summary>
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
