namespace Kestrune;

/// <summary>The steps between the connection and the game scene: table downloads, account and login, and the handling of refusals.</summary>
public sealed partial class DataPlay : SingletonObject<DataPlay>
{
    /// <summary>How often a table is downloaded before the game gives up, if its version never matches the announced one.</summary>
    const int MostDownloads = 3;

    readonly Dictionary<CommonDataType, int> downloads = [];

    /// <summary>Whether a new account is being created for a hero that the server has lost, but this machine still has.</summary>
    bool isComingBack;

    public static string StoreReviewURL => Deployment.Current.StorePage;

    /// <summary>The visible area of the screen. Nothing uses it.</summary>
    public EventableType<Rect> CurrentVisibleAreaChange { get; private set; } = new Rect();

    public override void PreInit() => isComingBack = false;
    public override void Init() => IsInitialized = true;

    public override void Release()
    {
        CurrentVisibleAreaChange.ClearEvent();
        CurrentVisibleAreaChange = new Rect();
    }

    /// <summary>Logs in to the stored account, or creates a new one.</summary>
    public static void ConnectToServer()
    {
        var settings = DataGame.Instance.ClientStoredData;
        if (string.IsNullOrEmpty(settings.Guid))
            SendPacket.Connect.CreateUserReq("", 1, settings.Language);
        else
            SendPacket.Connect.ConnectReq(settings.Guid);
    }

    public static void CheckUserIdExists() => ConnectToServer();

    /// <summary>Connects to the server. Before the first connection, a popup asks for the language and then connects.</summary>
    public static void CheckLanguageSelection()
    {
        if (DataGame.Instance.ClientStoredData.ReservedBoolValues[ClientStoredData.LanguageChosen])
        {
            Game.Log("CheckLanguageSelection, already done");
            NetworkManager.Instance.ConnectToServer();
            return;
        }

        Game.Log("CheckLanguageSelection");
        ResourceManager.Instance.GetResource<Engine.Assets.Template>("SelectLanguage")!.Make(Game.Scenes.Find("TempCanvas"));
        Popup.SetCanvas();
    }

    public void OnVersions(List<VersionSuccessResPacket.VersionInfo> versions)
    {
        foreach (var table in versions)
            DataGame.Instance.SetCommonDataServerVersion(table.Type, table.Version);
        if (DataGame.Instance.CheckCommonDataVersions())
            EnterWithTables();
        else
            NetworkManager.Instance.SetVisibleDownloadText(true);
    }

    public void OnTable(CommonDataType type, byte[] data)
    {
        downloads[type] = downloads.GetValueOrDefault(type) + 1;
        if (!DataGame.Instance.UpdateCommonData(type, data))
        {
            InitScene.ShowDataError(Game.Files.Folder);
            return;
        }

        if (!DataGame.Instance.GetCommonDataInfo(type).IsMatched() && downloads[type] >= MostDownloads)
        {
            NetworkManager.Instance.ConnectedStatePopup(false);
            return;
        }

        if (!DataGame.Instance.CheckCommonDataVersions())
            return;

        NetworkManager.Instance.SetVisibleDownloadText(false);
        EnterWithTables();
    }

    public void OnVersionFail(PACKET_RESULT result)
    {
        switch (result)
        {
            case PACKET_RESULT.QA_MODE:
                NetworkManager.Instance.ConnectedStatePopup(false);
                break;
            case PACKET_RESULT.VERSION_CHANGED:
                VersionNotMatched();
                break;
            case PACKET_RESULT.SERVER_MAINTENANCE:
                NetworkManager.Instance.ConnectedStatePopup(true);
                break;
            default:
                OnLoginFail(result);
                break;
        }
    }

    /// <summary>Deletes the local state, unless the account was created to restore it.</summary>
    public void OnUserCreated(string guid)
    {
        if (!isComingBack)
            BinaryLog.Instance.DeleteAllProperty();
        DataGame.Instance.ClientStoredData.Guid = guid;
        DataGame.Instance.SaveClientStoredData();
        SocialManager.Instance.SaveDataIntoGoogleCloud(null, null);
        SendPacket.Connect.ConnectReq(guid);
    }

    // Creates an account for a hero that the server doesn't know. The login then fills it with the local state.
    void BringBack(PropertyStorage own)
    {
        Game.Log($"the server has no account for {own.UserName}; creating it again from the files on this machine");
        isComingBack = true;
        SendPacket.Connect.CreateUserReq(own.UserName, 1, DataGame.Instance.ClientStoredData.Language);
    }

    public void OnUserDeleted()
    {
        // The login has ended with the account. The next request would end the connection and cover the farewell with an error.
        Game.Time.Scale = 0;
        DataGame.Instance.ClientStoredData.Guid = "";
        DataGame.Instance.SaveClientStoredData();
        SocialManager.Instance.SaveDataIntoGoogleCloud(SayFarewell, Game.Quit);

        static void SayFarewell() =>
            TellLast(Popup.DefaultSize, "TEXT_NOTIFICATION_DELETE_CHARACTER_TITLE", "TEXT_NOTIFICATION_DELETE_CHARACTER_DESC");
    }

    /// <summary>Signs in and loads the account from the cloud. If that fails, the game continues with the local data.</summary>
    public void LoadDataFromCloud()
    {
        NetworkManager.Instance.Loading(true);
        SocialManager.Instance.SignInPlatform(static signedIn =>
        {
            DataGame.Instance.ClientStoredData.SetLanguage();
            if (signedIn)
                SocialManager.Instance.LoadDataFromPlatformCloud(ConnectToServer, TellFailure);
            else
                ConnectToServer();
        });

        static void TellFailure() => Tell("TEXT_CLOUD_LOAD", "TEXT_CLOUD_LOAD_FAIL", ConnectToServer);
    }

    /// <summary>Opens the game scene after the login.</summary>
    public void GameStart()
    {
        if (!DataGame.Instance.ClientStoredData.FirstOpen)
        {
            DataGame.Instance.ClientStoredData.FirstOpen = true;
            DataGame.Instance.SaveClientStoredData();
        }

        if (Game.Scenes.Find("TempCanvas") is { } title)
            title.ActiveSelf = false;
        SceneUtil.Loading(SceneUtil.GameScene, LoadSceneMode.Single);
    }

    static void EnterWithTables()
    {
        DataGame.Instance.LoadCommonData(CommonDataType.ALL, versionOnly: false);
        NetworkManager.Instance.Loading(false);
        CheckUserIdExists();
    }

    static void TellLast(Vector2 size, string title, string content, TextAlign alignment = TextAlign.Center, Action? onClickOK = null) =>
        Popup.ShowLast(size, DataText.Instance.GetText(title), DataText.Instance.GetText(content), alignment, onClickOK);

    static void Tell(string title, string content, Action done) =>
        Popup.ShowOKCancel(Popup.DefaultSize, DataText.Instance.GetText(title), DataText.Instance.GetText(content), TextAlign.Center, done, null);
}
