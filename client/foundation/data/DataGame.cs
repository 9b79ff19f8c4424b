using Engine.Assets;
using Engine.Sound;

namespace Kestrune;

/// <summary>The game's data: the tables with their versions, the settings, and sounds by alias.</summary>
public sealed partial class DataGame : SingletonObject<DataGame>
{
    /// <summary>Frames a second; kept low to save battery.</summary>
    public const int PictureRate = 30;

    /// <summary>The key of the settings in the local store and in cloud saves.</summary>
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

    /// <summary>Sets the language, makes sure that every table is cached, and reads the list of sounds. Needs the asset group "Data".</summary>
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

    /// <summary>Call after every change of the settings.</summary>
    public void SaveClientStoredData() => Game.Store.Save(ClientData, clientStoredData);

    /// <summary>Sets the language of the fonts, as some characters are drawn differently in each language.</summary>
    public void ApplyLanguage() => Game.Fonts.Language = Languages.CodeOf(clientStoredData.Language);

    public AudioClip? GetSoundClip(string alias) =>
        soundData.TryGetValue(alias, out var label) ? ResourceManager.Instance.GetResource<AudioClip>(label) : null;

    public static MarketType GetMarketType() => MarketType.MARKET_ANDROID;

    /// <summary>Returns the fixed damage of an upper critical tier; 0 for any other ability.</summary>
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

    /// <summary>Splits seconds into hours, minutes and seconds; changes nothing if the time is not positive.</summary>
    public static void GetTimeFormat(int time, ref int hours, ref int minute, ref int second)
    {
        if (time > 0)
            (hours, minute, second) = (time / 3600, time % 3600 / 60, time % 60);
    }

    static Dictionary<string, string> ReadPairs(string label, string key, string value)
    {
        var text = ResourceManager.Instance.GetResource<TextAsset>(label)?.Text ?? throw new InvalidDataException($"{label} is missing");
        var pairs = new Dictionary<string, string>();
        foreach (var item in System.Xml.Linq.XDocument.Parse(text).Root!.Elements("item"))
            pairs[(string?)item.Element(key) ?? ""] = (string?)item.Element(value) ?? "";
        return pairs;
    }
}
