using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The settings. Every change is kept at once.</summary>
public sealed class SettingPopup : PopupBase
{
    const int TouchesToReset = 10;

    Button exitBtn = null!;
    SliderWidget bgm = null!;
    SliderWidget soundFx = null!;
    SwitchWidget pushAlarm = null!;
    SwitchWidget skillEffect = null!;
    SwitchWidget battleEffect = null!;
    Button saving = null!;
    Button language = null!;
    Button country = null!;
    Button attendance = null!;
    Button goToSns = null!;
    Button contactUs = null!;
    Button coupon = null!;
    Button deleteCharacter = null!;
    Button saveId = null!;
    Button loadId = null!;
    Button resetBtn = null!;
    Node popupAttendance = null!;
    Node couponPopup = null!;
    Node languagePopup = null!;
    Node countryPopup = null!;
    CloudType cloudType;
    int resetTouchCount;

    enum CloudType { NONE, SAVE, LOAD }

    static ClientStoredData Settings => DataGame.Instance.ClientStoredData;

    protected override void FirstFrame()
    {
        Closes(exitBtn, this);
        bgm.Bind(Settings.BGMVolume, BgmSliderChanged);
        soundFx.Bind(Settings.SFXVolume, SoundFxSliderChanged);
        pushAlarm.Bind(Settings.Push, PushAlarmOnOff);
        skillEffect.Bind(Settings.ReservedBoolValues[ClientStoredData.SkillEffects], SkillEffectOnOff);
        battleEffect.Bind(Settings.ReservedBoolValues[ClientStoredData.BattleEffects], BattleEffectOnOff);

        On(language, () => languagePopup.ActiveSelf = true);
        On(country, () => countryPopup.ActiveSelf = true);
        On(attendance, () => popupAttendance.ActiveSelf = true);
        On(coupon, () => couponPopup.ActiveSelf = true);
        On(goToSns, GoToSns);
        On(contactUs, ContactUs);
        On(deleteCharacter, DeleteCharacter);
        On(saveId, () =>
        {
            if (Player.Instance.UserProperty.UserAgreement != 0)
                CloudSave();
            else
                showUserAgreement();
        });
        On(loadId, CloudLoad);
        resetBtn.Clicked += TestReset;
        On(saving, Saving);
    }

    static void BgmSliderChanged(float value)
    {
        Settings.BGMVolume = value;
        SoundManager.Instance.SetBGMVolume(value);
    }

    static void SoundFxSliderChanged(float value) => Settings.SFXVolume = value;

    static void PushAlarmOnOff(bool on)
    {
        Settings.Push = on;
        CanvasMain.RemindOfGifts();
        if (on)
            Game.Platform.Notifications.RequestPermission();
    }

    static void SkillEffectOnOff(bool on) => Settings.ReservedBoolValues[ClientStoredData.SkillEffects] = on;

    static void BattleEffectOnOff(bool on) => Settings.ReservedBoolValues[ClientStoredData.BattleEffects] = on;

    static void GoToSns() => Links.Open(Deployment.Current.CommunityPage);

    static void ContactUs() => Links.Open(DataPlay.LetterToSupport());

    void Saving()
    {
        Game.Scenes.Find("Canvas Main")?.GetBelow<CanvasMain>()?.SetLowMode(true);
        Hide();
    }

    public static void ShowOurGames() => Links.Open(Deployment.Current.MakerPage);

    /// <summary>Signs in without saving to the cloud or loading from it.</summary>
    public void SingInOut()
    {
        if (SocialManager.IsSignIn())
            return;

        cloudType = CloudType.NONE;
        ConnectSocial();
    }

    static void showUserAgreement() =>
        ResourceManager.Instance.GetResource<Engine.Assets.Template>("UserAgreement")!.Make(Game.Scenes.Find("Canvas Popup"));

    static void DeleteCharacter() => Popup.ShowOKCancel(
        Popup.DefaultSize, DataText.Instance.GetText("TEXT_NOTIFICATION_DELETE_CHARACTER_TITLE"),
        DataText.Instance.GetText("TEXT_DELETE_CHARACTER_DESC"), TextAlign.Center, SendPacket.User.DeleteUserReq, null, defaultCancelAction: true);

    void CloudSave()
    {
        cloudType = CloudType.SAVE;
        if (SocialManager.IsSignIn())
            TryCloudSave();
        else
            AskToSignIn("TEXT_CLOUD_SAVE", "TEXT_TRY_SAVE_AFTER_LOGIN");
    }

    void CloudLoad()
    {
        cloudType = CloudType.LOAD;
        if (SocialManager.IsSignIn())
            TryCloudLoad();
        else
            AskToSignIn("TEXT_CLOUD_LOAD", "TEXT_TRY_LOAD_AFTER_LOGIN");
    }

    void TryCloudSave()
    {
        cloudType = CloudType.NONE;
        DataGame.Instance.SaveClientStoredData();
        SocialManager.Instance.SaveDataIntoPlatformCloud(
            static () =>
            {
                Player.Instance.Storage.SendAll();
                Tell("TEXT_CLOUD_SAVE", "TEXT_CLOUD_SAVE_SUCCESS");
            },
            static () => Tell("TEXT_CLOUD_SAVE", "TEXT_CLOUD_SAVE_FAIL"));
    }

    // What was loaded takes effect with the next start.
    void TryCloudLoad()
    {
        cloudType = CloudType.NONE;
        SocialManager.Instance.LoadDataFromPlatformCloud(
            static () => Popup.ShowLast(
                Popup.DefaultSize, DataText.Instance.GetText("TEXT_CLOUD_LOAD"), DataText.Instance.GetText("TEXT_CLOUD_LOAD_SUCCESS")),
            static () => Tell("TEXT_CLOUD_LOAD", "TEXT_CLOUD_LOAD_FAIL"));
    }

    void AskToSignIn(string title, string content) => Popup.ShowOKCancel(
        Popup.DefaultSize, DataText.Instance.GetText(title), DataText.Instance.GetText(content), TextAlign.Center,
        ConnectSocial, null, defaultCancelAction: true);

    void ConnectSocial()
    {
        NetworkManager.Instance.Loading(true);
        SocialManager.Instance.SignInGPGS(signedIn =>
        {
            NetworkManager.Instance.Loading(false);
            if (signedIn && cloudType == CloudType.LOAD)
                TryCloudLoad();
            else if (signedIn && cloudType == CloudType.SAVE)
                TryCloudSave();
        });
    }

    void TestReset()
    {
        if (++resetTouchCount != TouchesToReset || !DataGame.Instance.IsTestMode)
            return;

        Settings.Init();
        Settings.SetLanguage();
        DataGame.Instance.SaveClientStoredData();
        CloudSave();
    }

    static void Tell(string title, string content) => Popup.ShowOKCancel(
        Popup.DefaultSize, DataText.Instance.GetText(title), DataText.Instance.GetText(content), TextAlign.Center, null, null);
}

/// <summary>A row of the settings, with an icon that shows whether the setting is on.</summary>
public abstract class SettingWidget : Component
{
    Node iconOn = null!;
    Node iconOff = null!;

    protected void Show(bool on) => (iconOn.ActiveSelf, iconOff.ActiveSelf) = (on, !on);
}

public sealed class SliderWidget : SettingWidget
{
    Slider slider = null!;

    public void Bind(float value, Action<float> changed)
    {
        slider.Value = value;
        Show(value > 0);
        slider.Changed += next =>
        {
            changed(next);
            DataGame.Instance.SaveClientStoredData();
            Show(next > 0);
        };
    }
}

public sealed class SwitchWidget : SettingWidget
{
    Toggle toggle = null!;

    public void Bind(bool value, Action<bool> changed)
    {
        toggle.IsOn = value;
        Show(value);
        toggle.Changed += on =>
        {
            changed(on);
            DataGame.Instance.SaveClientStoredData();
            Show(on);
        };
    }
}
