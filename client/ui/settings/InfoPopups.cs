using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>General notices about the game.</summary>
public sealed class NoticePopup : PopupBase
{
    static readonly string[] Details = ["TEXT_NOTICE_PRECAUTIONS_DETAIL", "TEXT_NOTICE_DIMENSION_HELP"];

    TabBar menuList = null!;
    Text detail = null!;
    MenuType currentType;

    public enum MenuType { PRECAUTIONS, DIMENSION, UPDATE }

    protected override void FirstFrame()
    {
        menuList.Pressed += tab => ChangeMenu((MenuType)tab);
        Show();
    }

    public void ChangeMenu(MenuType type)
    {
        if (type == MenuType.UPDATE)
        {
            Links.Open(Deployment.Current.CommunityPage);
            return;
        }

        currentType = type;
        Show();
    }

    void Show()
    {
        menuList.Choose((int)currentType);
        detail.Value = DataText.Instance.GetText(Details[(int)currentType]);
    }
}

/// <summary>Explains a screen, line by line.</summary>
public sealed class HelpPopup : PopupBase
{
    const float Tallest = 1480, Border = 96, Gap = 8;

    Rect panel = null!;
    ItemWiget[] itemList = [];

    /// <summary>The key of the screen's lines in the help table.</summary>
    public string contents = "";

    public void SetData(string contents)
    {
        this.contents = contents;
        Node.ActiveSelf = true;
        Show();
    }

    protected override void FirstFrame() => Show();

    protected override void Visible()
    {
        base.Visible();
        if (itemList.Length > 0)
            Show();
    }

    void Show()
    {
        if (contents == "")
            return;

        var rows = DataGame.Instance.CommonData.GetHelpData(contents);
        panel.Height = Math.Min(Tallest, Border + rows.Count * (itemList[0].Get<Rect>()!.Height + Gap));
        for (var i = 0; i < itemList.Length; i++)
        {
            itemList[i].Node.ActiveSelf = i < rows.Count;
            if (i < rows.Count)
                itemList[i].Show(rows[i]);
        }
    }
}

/// <summary>The button that opens the help for its screen.</summary>
public sealed class HelpButton : Component
{
    HelpPopup popup = null!;

    /// <summary>The key of the screen's lines in the help table.</summary>
    public string Key { get; set; } = "";

    protected override void Built() => On(Get<Button>()!, () => popup.SetData(Key));
}

/// <summary>One line of help, with the picture of an item where it is about one.</summary>
public sealed class ItemWiget : Component
{
    Text name = null!;
    Text desc = null!;
    Image icon = null!;
    Text nameForIcon = null!;
    Text descForIcon = null!;

    public void Show(HelpData row)
    {
        var hasIcon = row.IconImgType != ItemType.NONE;
        foreach (var text in new[] { name, desc })
            text.Node.ActiveSelf = !hasIcon;
        foreach (var graphic in new Graphic[] { icon, nameForIcon, descForIcon })
            graphic.Node.ActiveSelf = hasIcon;
        (hasIcon ? nameForIcon : name).Value = DataText.Instance.GetText(row.NameAlias);
        (hasIcon ? descForIcon : desc).Value = DataText.Instance.GetText(row.DescAlias);
        icon.Sprite = DataGame.Instance.GetItemIconSprite(row.IconImgType, row.IconImgDataId);
    }
}

/// <summary>Asks for the name of a new account, or restores an old account from the cloud.</summary>
public sealed class CreateUserName : Component
{
    InputField inputField = null!;
    Button confirmBtn = null!;
    Button recoverBtn = null!;

    protected override void FirstFrame()
    {
        On(confirmBtn, confirmAction);
        On(recoverBtn, DataPlay.Instance.LoadDataFromCloud);
        ProcessPacket.RecvFailPacketEvent += Clear;
    }

    protected override void Destroyed() => ProcessPacket.RecvFailPacketEvent -= Clear;

    void confirmAction()
    {
        if (inputField.Value != "")
            SendPacket.Connect.CreateUserReq(inputField.Value, 1, DataGame.Instance.ClientStoredData.Language);
    }

    void Clear(PACKET_RESULT result) => inputField.Value = "";
}
