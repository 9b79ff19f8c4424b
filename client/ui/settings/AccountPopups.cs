using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The languages that this machine can show, one of them chosen.</summary>
public sealed class LanguageChoice : Component
{
    const float Row = 100;

    Toggle[] languages = [];

    /// <summary>NONE while no toggle is on; the next start then takes the machine's language.</summary>
    public Language Chosen => Array.FindIndex(languages, static toggle => toggle.IsOn) is >= 0 and var index ? Languages.At(index) : Language.NONE;

    protected override void FirstFrame()
    {
        languages[Languages.IndexOf(DataGame.Instance.ClientStoredData.Language)].IsOn = true;
        var paper = Node;
        while (paper.Get<Image>() == null)
            paper = paper.Parent!;
        for (var i = 0; i < languages.Length; i++)
        {
            if (languages[i].IsOn || Languages.CanBeRead(i))
                continue;

            languages[i].Node.ActiveSelf = false;
            paper.Get<Rect>()!.Size -= new Vector2(0, Row);
        }
    }
}

/// <summary>Asks a new player for the language, then connects to the server.</summary>
public sealed class SelectLanguage : Component
{
    Button confirmBtn = null!;
    LanguageChoice choice = null!;

    protected override void FirstFrame() => On(confirmBtn, confirmAction);

    void confirmAction()
    {
        if (!confirmBtn.Interactable)
            return;

        confirmBtn.Interactable = false;
        var settings = DataGame.Instance.ClientStoredData;
        (settings.Language, settings.ReservedBoolValues[ClientStoredData.LanguageChosen]) = (choice.Chosen, true);
        DataGame.Instance.SaveClientStoredData();
        DataGame.Instance.ApplyLanguage();
        NetworkManager.Instance.ConnectToServer();
    }
}

/// <summary>Another language takes effect with the next start, when every text is made anew.</summary>
public sealed class ChangeLanguage : PopupBase
{
    Button confirmBtn = null!;
    LanguageChoice choice = null!;

    protected override void FirstFrame() => On(confirmBtn, confirmAction);

    void confirmAction()
    {
        DataGame.Instance.ClientStoredData.Language = choice.Chosen;
        DataGame.Instance.SaveClientStoredData();
        confirmBtn.Interactable = false;
        Game.Quit();
    }
}

/// <summary>One line to type, and a button that sends it. A refusal empties the line.</summary>
public abstract class InputPopup : PopupBase
{
    InputField inputField = null!;
    Button confirmBtn = null!;

    protected abstract void Send(string text);

    /// <summary>Clears the field after any answer from the server.</summary>
    protected virtual void Clear() => inputField.Value = "";

    protected override void FirstFrame()
    {
        On(confirmBtn, confirmAction);
        ProcessPacket.RecvFailPacketEvent += RecvFailPacketHandler;
    }

    protected override void Destroyed() => ProcessPacket.RecvFailPacketEvent -= RecvFailPacketHandler;

    void confirmAction()
    {
        if (inputField.Value != "")
            Send(inputField.Value);
    }

    void RecvFailPacketHandler(PACKET_RESULT result)
    {
        // This failure belongs to league fights, which go on while the player types.
        if (result != PACKET_RESULT.REQUEST_LEAGUE_BATTLE_FAIL_NO_USER)
            Clear();
    }
}

/// <summary>The paid change of the player's name.</summary>
public sealed class ChangeUserName : InputPopup
{
    PriceButton price = null!;

    static double Cost => DataGame.Instance.CommonData.GetRuleServer("CHANGE_NICKNAME_COST");

    protected override void FirstFrame()
    {
        base.FirstFrame();
        price.ShowPrice(ItemType.DIAMOND, 0, Cost);
        Player.NicknameChangedEvent += hide;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Player.NicknameChangedEvent -= hide;
    }

    // The server checks the diamonds that it knows of, so the state is sent first.
    protected override void Send(string text)
    {
        if (KeptRequests.Awaits(PROTOCOL.CHANGE_NICKNAME_REQ) || !Player.Instance.CanPay(ItemType.DIAMOND, 0, Cost))
            return;

        Player.Instance.Storage.SendAll();
        SendPacket.User.ChangeNickNameReq(text);
    }

    /// <summary>Closes the window when the name has changed.</summary>
    void hide()
    {
        Clear();
        if (Node.ActiveSelf)
            Hide();
    }
}

/// <summary>Redeems a coupon code.</summary>
public sealed class CouponPopup : InputPopup
{
    /// <summary>Whether a code has been sent and not yet answered.</summary>
    bool locked;

    protected override void FirstFrame()
    {
        base.FirstFrame();
        ProcessPacket.RecvSuccessPacketEvent += processPacket;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        ProcessPacket.RecvSuccessPacketEvent -= processPacket;
    }

    protected override void Send(string text)
    {
        if (locked)
            return;

        locked = true;
        SendPacket.Coupon.InstantCouponUseReq(text);
    }

    protected override void Clear()
    {
        base.Clear();
        locked = false;
    }

    void processPacket(PROTOCOL protocol, Ostrel.CPacket msg)
    {
        if (protocol == PROTOCOL.INSTANTCOUPON_USE_RES)
            Clear();
    }
}

/// <summary>The country that is shown beside the player's name.</summary>
public sealed class SelectCountryPopup : PopupBase
{
    readonly Dictionary<string, Node> selectedList = [];
    string selectedCountry = "";
    Text title = null!;
    Button btnSelect = null!;
    Node itemList = null!;

    protected override void FirstFrame()
    {
        On(btnSelect, Confirm);
        foreach (var flag in DataGame.Instance.CommonData.GetNationFlagDatas())
        {
            var frame = ResourceManager.Instance.GetResource<Engine.Assets.Template>("CountryFrame")!.Make(itemList);
            frame.Find("Icon")!.Get<Image>()!.Sprite =
                ResourceManager.Instance.GetSpriteFromAtlas("UI_NationFlag", DataGame.Instance.GetNationFlagIconName(flag.CountryCode));
            selectedList[flag.CountryCode] = frame.Find("Selected")!;
            selectedList[flag.CountryCode].ActiveSelf = false;
            On(frame.Get<Button>()!, () => selectCountry(flag.CountryCode));
        }

        selectCountry(Player.Instance.UserProperty.CountryCode ?? "");
    }

    void selectCountry(string code)
    {
        if (selectedList.TryGetValue(selectedCountry, out var before))
            before.ActiveSelf = false;
        selectedCountry = code;
        if (selectedList.TryGetValue(code, out var now))
            now.ActiveSelf = true;
        title.Value = DataText.Instance.GetTextValue("TEXT_SELECTED_COUNTRY", DataGame.Instance.CommonData.GetNationFlagData(code)?.Name ?? "None");
    }

    void Confirm()
    {
        if (!selectedList.ContainsKey(selectedCountry))
        {
            Player.Say("TEXT_PLEASE_SELECT_COUNTRY");
            return;
        }

        Player.Instance.Storage.UpdateCountryCode(selectedCountry);
        Hide();
    }
}

/// <summary>Asks the player to accept the terms and the privacy policy. Saving to the cloud needs both.</summary>
public sealed class UserAgreement : PassingPopup
{
    Button agreementBtn = null!;
    Button privacyBtn = null!;
    Button confirmBtn = null!;
    Button exitBtn = null!;
    Toggle toggleAgreement = null!;
    Toggle togglePrivacy = null!;

    protected override void FirstFrame()
    {
        On(agreementBtn, static () => Links.Open(Deployment.Current.TermsPage));
        On(privacyBtn, static () => Links.Open(Deployment.Current.PrivacyPage));
        Closes(exitBtn, this);
        On(confirmBtn, confirmAction);
    }

    void confirmAction()
    {
        if (!toggleAgreement.IsOn || !togglePrivacy.IsOn)
        {
            Popup.ShowNotification(DataText.Instance.GetText("TEXT_NOTIFICATION_NEED_TO_AGREE"), 1);
            return;
        }

        Player.Instance.Storage.SetUserAgreement();
        Hide();
    }
}

/// <summary>Asks for a review in the store.</summary>
public sealed class RatingPopup : PassingPopup
{
    Button confirmBtn = null!;
    Button exitBtn = null!;

    static ClientStoredData Settings => DataGame.Instance.ClientStoredData;

    /// <summary>How often the player was asked before.</summary>
    public static int Shown => Settings.ReviewShowingCount;

    /// <summary>Opens the popup, unless the player has already agreed to write a review or is leaving for another fight.</summary>
    public static void showRatingPopup()
    {
        if (Settings.ReviewOk || Battle.Instance?.IsLeaving == true)
            return;

        Settings.ReviewShowingCount++;
        DataGame.Instance.SaveClientStoredData();
        ResourceManager.Instance.GetResource<Engine.Assets.Template>("RatingPopup")?.Make(Game.Scenes.Find("Canvas Popup"));
    }

    protected override void FirstFrame()
    {
        Closes(exitBtn, this);
        On(confirmBtn, confirmAction);
    }

    static void confirmAction()
    {
        Settings.ReviewOk = true;
        DataGame.Instance.SaveClientStoredData();
        Links.Open(DataPlay.StoreReviewURL);
    }
}
