namespace Kestrune;

/// <summary>
/// The logged-in player: the state, further data from the server, and the rules of the game. A rule checks its conditions, changes the
/// state through <see cref="PropertyStorage"/>, and raises an event.
/// </summary>
public sealed partial class Player : SingletonObject<Player>
{
    /// <summary>The two purchases that remove advertisements.</summary>
    const int AdRemoval = 201, AdRemovalForever = 202;

    readonly bool[] activatedAdBuffs = new bool[4];
    readonly PlayInfoData playInfo = new();
    readonly MonsterRaceInfo _monsterRaceInfo = new() { SelectedIndex = -1 };
    readonly PropertySync propertySync = new();
    CommonData commonData = null!;
    PropertyStorage propStorage = new(true);
    ServerProperty serverProp = new();
    ServerMergerReservationProperty serverMergerProp = new();
    List<DuelRankingUser> duelTargetList = [];
    bool autoHeroSynthesis, autoEquipmentSynthesis, autoEnhancement, autoEquipped;
    bool connectSuccessReceived;

    public PropertyStorage Storage => propStorage;
    public UserProperty UserProperty => propStorage.UserProp;
    public long UserNo => propStorage.UserProp.UserNo;
    public string UserName => propStorage.UserProp.UserName;
    public string UserId => propStorage.UserProp.UserId;

    /// <summary>Whether the login is complete. Only then timers run and the state is saved.</summary>
    public bool ConnectSuccessReceived => connectSuccessReceived;
    public ServerProperty ServerProp => serverProp;
    public ServerMergerReservationProperty ServerMergerProp => serverMergerProp;

    /// <summary>The moment from which the offline reward counts.</summary>
    public DateTime LastUpdatedTime { get; private set; }
    public bool PremiumBuffOn { get; private set; }
    public DateTime PremiumBuffExpiredTime => serverProp.PremiumBuffExpiredTime;
    public List<DuelRankingUser> DuelTargetList => duelTargetList;
    public MonsterRaceInfo MonsterRaceInfo => _monsterRaceInfo;
    public PlayInfoData PlayInfo => playInfo;

    public int LotteryWinnings { get; private set; }
    public int PrevLotteryWinnings { get; private set; }
    public int PrevLotteryNumber { get; private set; }
    public int PrevLotteryWinnersCount { get; private set; }
    public string LotteryWinner { get; private set; } = "";

    public bool AutoHeroSynthesis
    {
        get => autoHeroSynthesis;
        set => Keep(settings => settings.AutoHeroSynthesis = autoHeroSynthesis = value);
    }

    public bool AutoEquipmentSynthesis
    {
        get => autoEquipmentSynthesis;
        set => Keep(settings => settings.AutoEquipmentSynthesis = autoEquipmentSynthesis = value);
    }

    /// <summary>Stored in the same setting as <see cref="AutoEquipped"/>: existing settings files depend on it.</summary>
    public bool AutoEnhancement
    {
        get => autoEnhancement;
        set => Keep(settings => settings.AutoEquipped = autoEnhancement = value);
    }

    public bool AutoEquipped
    {
        get => autoEquipped;
        set => Keep(settings => settings.AutoEquipped = autoEquipped = value);
    }

    public override void PreInit() { }

    public override void Init()
    {
        commonData = DataGame.Instance.CommonData;
        propertySync.Init();
        PropertyStorage.Touched += NoteGrowth;
        Guild.GuildBuffChangedEvent += NoteGrowth;
        Kestrune.ProcessPacket.RefusedEvent += OnRefused;
        IsInitialized = true;
    }

    public override void Release()
    {
        propertySync.Release();
        PropertyStorage.Touched -= NoteGrowth;
        Guild.GuildBuffChangedEvent -= NoteGrowth;
        Kestrune.ProcessPacket.RefusedEvent -= OnRefused;
    }

    /// <summary>Sets the end of the buff that the server gives to all players.</summary>
    public void UpdatePremiumBuff(DateTime expiredTime)
    {
        serverProp.PremiumBuffExpiredTime = expiredTime;
        PremiumBuffOn = expiredTime >= DataServer.Instance.GetServerTime();
    }

    public bool AdBuffActivated(int dataId) => dataId is >= 1 and <= 4 && activatedAdBuffs[dataId - 1];

    public bool AdsRemoved() => propStorage.GetItem(ItemType.IAP, AdRemoval) != null || AdsRemovedForever;

    public bool AdsRemovedForever => propStorage.GetItem(ItemType.IAP, AdRemovalForever) != null;

    public void ResetPlayInfo() => (playInfo.TotalTime, playInfo.WinningCount, playInfo.TotalGold, playInfo.TotalExp) = (0, 0, 0, 0);

    static void Keep(Action<ClientStoredData> change)
    {
        change(DataGame.Instance.ClientStoredData);
        DataGame.Instance.SaveClientStoredData();
    }
}
