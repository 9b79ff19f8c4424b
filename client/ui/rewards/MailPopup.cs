using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The mailbox. The server hands out the items that are attached to mails.</summary>
public sealed class MailPopup : PopupBase
{
    Button btnGetAll = null!;
    LongList itemList = null!;
    Node noLetter = null!;

    protected override void Created()
    {
        Player.MailChangedEvent += updateItemList;
        ProcessPacket.RefusedEvent += Refused;
        On(btnGetAll, getItemAll, "SOUND_EFFECT_GET_ITEM");
    }

    protected override void Destroyed()
    {
        Player.MailChangedEvent -= updateItemList;
        ProcessPacket.RefusedEvent -= Refused;
    }

    protected override void Visible()
    {
        base.Visible();
        updateItemList();
    }

    // A new mail raises no event. If it is the first one, the window must no longer say that there are none.
    protected override void Frame()
    {
        if (noLetter.ActiveSelf && Player.Instance.Storage.GetMailCount() > 0)
            updateItemList();
    }

    // Mails that could not be claimed return to the list.
    void Refused(PROTOCOL protocol)
    {
        if (protocol == PROTOCOL.RECEIVE_MAIL_ITEM_FAIL)
            updateItemList();
    }

    void updateItemList()
    {
        if (!Node.Active)
            return;

        var mails = Player.Instance.Storage.GetAllMail();
        itemList.Show<MailRow, MailProperty>(mails, static (row, mail) => row.Show(mail));
        btnGetAll.Interactable = mails.Count > 0;
        noLetter.ActiveSelf = mails.Count == 0;
    }

    static void getItemAll() => Player.Instance.TakeMails(Player.Instance.Storage.GetAllMail());
}

/// <summary>A mail with its attached item and its expiry date.</summary>
public sealed class MailRow : Component
{
    Image icon = null!;
    Text count = null!;
    Text content = null!;
    Text expired = null!;
    Button getBtn = null!;
    MailProperty mail = null!;

    public void Show(MailProperty mail)
    {
        this.mail = mail;
        icon.Sprite = DataGame.Instance.GetItemIconSprite(mail.AttachItemType, mail.AttachItemId);
        count.Value = $"x{mail.Value.ToMoneyString()}";
        content.Value = mail.Title;
        expired.Value = DataText.Instance.GetTextValue("TEXT_EXPIRED_DATE", DataServer.Show(mail.ExpiredTime));
    }

    protected override void Built() => On(getBtn, getItem);

    void getItem()
    {
        Player.Instance.TakeMails([mail]);
        Node.ActiveSelf = false;
    }
}
