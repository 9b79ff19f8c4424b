using static Kestrune.Buttons;
using static Kestrune.NotificationType;

namespace Kestrune;

/// <summary>The main screen over the battle: the player's profile and money, and the buttons for menu and settings.</summary>
public sealed partial class CanvasMain : Component
{
    /// <summary>The frame rate in the power-saving mode.</summary>
    const int DarkPictureRate = 15;

    static readonly NotificationType[] RedDots =
    [
        HERO_TRAINING_AVAILABLE, EQUIPMENT_COLLECTION_REWARD, ARTIFACT_ENHANCEMENT_AVAILABLE, SHOP_ADS_READY, DAILY_FREE_PACKAGE,
        EQUIPMENT_DRAW_WEAPON_REWARD, EQUIPMENT_DRAW_HELMET_REWARD, EQUIPMENT_DRAW_ARMOR_REWARD, EQUIPMENT_DRAW_SKILL_REWARD,
    ];

    static readonly NotificationType[] BlueDots = [ELIXIR_LEVEL_UP_AVAILABLE, SKILL_ENHANCEMENT_AVAILABLE];

    Counter textGold = null!;
    Counter textDia = null!;
    Text textName = null!;
    Text textLevel = null!;
    Text textPower = null!;
    Text textExp = null!;
    Image badgeOfRank = null!;
    Slider sliderExp = null!;
    Button btnMainMenu = null!;
    Button btnSetting = null!;
    Node menu_Notify_red = null!;
    Node menu_Notify_blue = null!;
    Button btnPartyInfo = null!;
    Node popupCharacterInfo = null!;
    Layer[] contentCnv = [];
    Node lowmodeCnv = null!;
    UIMainMenu popupMain = null!;
    ItemAcquisitionPopup popupAcquiredItems = null!;
    Node popupSetting = null!;
    bool initialized;
    float prevExp = -1;
    double prevBattlePower = -1;
    int shownLeague;

    public delegate void ContentsMoveHandler(NotificationType type);

    /// <summary>Move to the screen of a content.</summary>
    public static event ContentsMoveHandler? ContentsMoveEvent;

    /// <summary>Opens the screen of a content.</summary>
    public static void MoveTo(NotificationType type) => ContentsMoveEvent?.Invoke(type);

    public void Init()
    {
        if (initialized)
            return;

        initialized = true;
        btnMainMenu.Clicked += () =>
        {
            if (Battle.Instance.BattleContentsType is not (BattleContentsType.LEAGUE or BattleContentsType.NONE))
            {
                Player.Say("TEXT_CANNOT_USE_CONTENTS_DURING_BATTLE_CHALLENGE");
                return;
            }

            OpenMenu();
            SoundManager.Instance.PlaySFX("SOUND_SFX_BUTTON");
        };
        BindBattle();
        On(btnSetting, () => popupSetting.ActiveSelf = true);
        On(btnPartyInfo, () => popupCharacterInfo.ActiveSelf = true);
        Player.NicknameChangedEvent += updateUI;
        Player.SpecialReleaseEvent += showConfirmPopupByText;
        ConfirmPanel.ContentsOpenEvent += moveMenu;
        Player.ItemAcquisitionEvent += showAcquiredItems;
        Game.AskToEnd = AskToEnd;
        AndroidBackButton.Instance.OnExitButton += GoBack;
        Node.ActiveSelf = true;
        updateUI();
        RemindOfGifts();
    }

    /// <summary>Switches the power-saving mode: the game goes on without picture and sound, and earnings are counted from zero.</summary>
    public void SetLowMode(bool onoff)
    {
        Player.Instance.ResetPlayInfo();
        lowmodeCnv.ActiveSelf = onoff;
        Game.PictureRate = onoff ? DarkPictureRate : DataGame.PictureRate;
        ClientGame.ShowVillage(!onoff);
        OnOff(!onoff);
        SoundManager.Instance.SetBGMVolume(onoff ? 0 : DataGame.Instance.ClientStoredData.BGMVolume);
        SoundManager.Instance.IsMuted = onoff;
    }

    /// <summary>Shows or hides all layers of the game. Hidden ones take no touches.</summary>
    public void OnOff(bool enable)
    {
        foreach (var layer in contentCnv)
            (layer.Shown, layer.Touchable) = (enable, enable);
    }

    protected override void Destroyed()
    {
        Game.AskToEnd = null;
        AndroidBackButton.Instance.OnExitButton -= GoBack;
        Player.NicknameChangedEvent -= updateUI;
        Player.SpecialReleaseEvent -= showConfirmPopupByText;
        ConfirmPanel.ContentsOpenEvent -= moveMenu;
        Player.ItemAcquisitionEvent -= showAcquiredItems;
        ReleaseBattle();
    }

    protected override void Frame()
    {
        ShowLevel();
        if (Player.Instance.GetCurrentLeagueId() != shownLeague)
            updateUI();
        if (Battle.Instance.TotalBattlePower != prevBattlePower)
        {
            prevBattlePower = Battle.Instance.TotalBattlePower;
            textPower.Value = prevBattlePower.ToDamageString();
        }

        (textGold.Amount, textDia.Amount) = (Player.Instance.UserProperty.Gold, Player.Instance.UserProperty.Diamond);
        if (Game.Input.Pressed)
        {
            DismissDefeat();
            DataGame.CreateEffectFromObjectPool(Node, "UIEffect/BalloonPopExplosion", 1.05f, Touched());
        }

        Popup.Process();
        menu_Notify_red.ActiveSelf = ContentsNotification.Instance.IsAnyAvailable(RedDots);
        menu_Notify_blue.ActiveSelf = !menu_Notify_red.ActiveSelf && ContentsNotification.Instance.IsAnyAvailable(BlueDots);
    }

    void ShowLevel()
    {
        if (Player.Instance.GetMainHero() is not { } hero)
            return;

        var share = Player.Instance.GetProgress(hero).Share;
        sliderExp.Value = share;
        if (share == prevExp)
            return;

        prevExp = share;
        textLevel.Value = DataText.Instance.GetTextValue("TEXT_USER_LEVEL_INFO", hero.Level);
        textExp.Value = $"{share * 100:F2}%";
    }

    void updateUI()
    {
        shownLeague = Player.Instance.GetCurrentLeagueId();
        badgeOfRank.Sprite = ResourceManager.Instance.GetSpriteFromAtlas(
            "UI_LeagueIcon", DataGame.Instance.CommonData.GetLeagueByDataId(shownLeague)?.IconImg ?? "");
        textName.Value = Player.Instance.UserName;
    }

    void showAcquiredItems(List<RewardData> rewardList) => popupAcquiredItems.Show(rewardList);

    void OpenMenu() => popupMain.Node.ActiveSelf = true;

    // Close all windows that would cover the menu. Announcements stay, and so do races and recruitments, which have been paid for.
    void moveMenu(NotificationType type)
    {
        PopupManager.Instance.CloseAll(static popup => popup is UIMainMenu or ConfirmPanel or MonsterRacePopup or FollowerRecruitmentPopup);
        OpenMenu();
        if (popupMain.HasStarted)
            ContentsMoveEvent?.Invoke(type);
        else
            popupMain.ReservedType = type;
    }

    public void showConfirmPopup(string textAlias, NotificationType type) => showConfirmPopupByText(DataText.Instance.GetText(textAlias), type);

    void showConfirmPopupByText(string text, NotificationType type)
    {
        updateUI();
        if (text == "")
            return;

        var panel = ResourceManager.Instance.GetResource<Engine.Assets.Template>("ConfirmPanel")?.Make(Game.Scenes.Find("Canvas Popup"));
        panel?.Get<ConfirmPanel>()!.SetData(text, type);
    }

    Vector3 Touched()
    {
        var page = Game.Input.Position;
        return new(page.X - Page.Width / 2, Page.Height / 2 - page.Y, 0);
    }

    void GoBack()
    {
        if (lowmodeCnv.ActiveSelf)
            SetLowMode(false);
        else if (PopupManager.Instance.GetPopupCount() > 0)
            PopupManager.Instance.ClosePopup();
        else
            AskToEnd();
    }

    static bool AskToEnd()
    {
        var title = DataText.Instance.GetText("TEXT_APP_CLOSE_TITLE");
        if (Popup.CanvasTop is not { } canvas || canvas.Find(title) != null)
            return false;

        Popup.ShowOKCancel(Popup.DefaultSize, title, DataText.Instance.GetText("TEXT_APP_CLOSE_DESC"), TextAlign.Center, Game.Quit, null,
            defaultCancelAction: true);
        return true;
    }

    internal static void RemindOfGifts()
    {
        LocalNotification.ClearNotifications();
        if (!DataGame.Instance.ClientStoredData.Push)
            return;

        // The gifts come at these hours of the server's clock.
        var (texts, day) = (DataText.Instance, DataServer.Instance.GetServerTime().Date);
        foreach (var (gift, hour) in new[] { (1, 12), (2, 21) })
        {
            LocalNotification.SimpleNotification(
                texts.GetText($"TEXT_DAILY_GIFT_{gift}_TITLE"), texts.GetText($"TEXT_DAILY_GIFT_{gift}_DESC"),
                LocalNotification.TimeRange.SELECT, DataServer.ToLocal(day.AddHours(hour)));
        }
    }
}
