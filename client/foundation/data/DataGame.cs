using Engine.Assets;
using Engine.Sound;

namespace Kestrune;

/// <summary>The data layer: the tables with their versions, the settings record, sounds and fonts by name.</summary>
public sealed partial class DataGame : SingletonObject<DataGame>
{
    /// <summary>Pictures a second; the battery lasts longer with few.</summary>
    public const int PictureRate = 30;

    /// <summary>The record of the settings in the store, here and in the cloud.</summary>
    public const string ClientData = "client_data";

    readonly CommonData commonData = new();
    readonly BattleFormula battleFormula = new();
    Dictionary<string, string> soundData = [];
    ClientStoredData clientStoredData = new();

    public bool IsTestMode;

    public CommonData CommonData => commonData;
    public ClientStoredData ClientStoredData => clientStoredData;

    /// <summary>What each source contributes to the player's own hero.</summary>
    public BattleFormula BattleFormula => battleFormula;

    public override void PreInit()
    {
        Game.PictureRate = PictureRate;
        commonData.Init();
        LoadClientStoredData();
        if (Node.Find("TESTUI") is { } testUI)
            testUI.ActiveSelf = IsTestMode;
    }

    public override void Init()
    {
        IsInitialized = true;
        Game.Platform.Notifications.RequestPermission();
    }

    public override void Release()
    {
        soundData = [];
        commonData.Release();
    }

    /// <summary>Once the "Data" group is there: takes the language, brings every table into the cache, reads the sounds.</summary>
    public void Load()
    {
        clientStoredData.SetLanguage();
        ApplyLanguage();
        LoadCommonData(CommonDataType.ALL, versionOnly: true);
        ReadAhead();
        soundData = ReadPairs("Data/sound", "alias", "path");
    }

    public void LoadClientStoredData()
    {
        // A record that can't be read is set aside by the store; one that only can't be written is kept in memory.
        clientStoredData = Game.Store.Load<ClientStoredData>(ClientData) ?? new();
        clientStoredData.SetLanguage();
        SaveClientStoredData();
    }

    /// <summary>Whoever changes the record calls it at once.</summary>
    public void SaveClientStoredData() => Game.Store.Save(ClientData, clientStoredData);

    /// <summary>The same character looks different in each language.</summary>
    public void ApplyLanguage() => Game.Fonts.Language = Languages.CodeOf(clientStoredData.Language);

    public AudioClip? GetSoundClip(string alias) =>
        soundData.TryGetValue(alias, out var label) ? ResourceManager.Instance.GetResource<AudioClip>(label) : null;

    public static MarketType GetMarketType() => MarketType.MARKET_ANDROID;

    /// <summary>How many times the damage of an upper critical hit is that of a usual one.</summary>
    public double GetUpperCriticalDamageMultiple(AbilityType criticalType) =>
        criticalType is >= AbilityType.CRITICAL_DAMAGE_2 and <= AbilityType.CRITICAL_DAMAGE_10
            ? Math.Truncate(commonData.GetRuleServer($"UPPER_CRITICAL_DAMAGE_{criticalType - 99:D}"))
            : 0;

    public static int GetAdBuffLevel(int achievementId)
    {
        if (Player.Instance.Storage.GetAchievement(achievementId) is not { } row)
            return 0;
        return Math.Max(0, row.SubId - (row.Finished < 2 ? 1 : 0));
    }

    public static bool IsHero(CreatureType creatureType) => creatureType == CreatureType.KNIGHT;

    public static string GetBaugaPageName(int index) => "HERO".Substring(index, 1);

    /// <summary>Leaves the three as they are where no time is left.</summary>
    public static void GetTimeFormat(int time, ref int hours, ref int minute, ref int second)
    {
        if (time > 0)
            (hours, minute, second) = (time / 3600, time % 3600 / 60, time % 60);
    }

    public static bool CheckReviewPredicate() => false;

    static Dictionary<string, string> ReadPairs(string label, string key, string value)
    {
        var text = ResourceManager.Instance.GetResource<TextAsset>(label)?.Text ?? throw new InvalidDataException($"{label} is missing");
        var pairs = new Dictionary<string, string>();
        foreach (var item in System.Xml.Linq.XDocument.Parse(text).Root!.Elements("item"))
            pairs[(string?)item.Element(key) ?? ""] = (string?)item.Element(value) ?? "";
        return pairs;
    }
}
