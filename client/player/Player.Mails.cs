namespace Kestrune;

/// <summary>The player's own mailbox, which the server keeps: what purchases and gifts post to it, and what it hands out.</summary>
public sealed partial class Player
{
    const string UnsentMails = "unsent_mails";

    /// <summary>Nobody buys more in an hour without a server.</summary>
    const int MostUnsent = 100;

    /// <summary>Into the player's own mailbox, for a week. It shows once the server has answered.</summary>
    public void InsertMail(string title, ItemType itemType, int itemId, double itemValue) =>
        InsertMail(title, itemType, itemId, itemValue, DataServer.Instance.GetServerTime().AddDays(7));

    public void InsertMail(string title, ItemType itemType, int itemId, double itemValue, DateTime expiredTime) => Post(new()
    {
        UserNo = UserNo,
        Title = title,
        Content = "",
        AttachItemType = itemType,
        AttachItemId = itemId,
        Value = itemValue,
        ReceiveTime = DataServer.Instance.GetServerTime(),
        ExpiredTime = expiredTime,
    });

    /// <summary>Takes what the mails hold, each kind once.</summary>
    public void GetMailItem(List<MailProperty> propList)
    {
        var rewards = new List<RewardData>();
        var diamonds = UserProperty.Diamond;
        foreach (var mail in propList)
        {
            var reward = Merge(rewards, mail.AttachItemType, mail.AttachItemId, mail.Value);
            propStorage.RemoveMail(mail);
            if (mail.AttachItemType == ItemType.DIAMOND)
                ClientLogging.Instance.Send($"AD, ML, val:{(int)mail.Value}, cur:{diamonds += (int)mail.Value}, title:{mail.Title}");
            else if (mail.AttachItemType == ItemType.GROCERY)
                ClientLogging.Instance.Send(
                    $"AG, ML, dataId:{mail.AttachItemId}, val:{(int)mail.Value}, cur:{GetItemCount(mail.AttachItemId) + (int)reward.Value}, title:{mail.Title}");
        }

        GiveTogether(rewards);
        MailChangedEvent?.Invoke();
        RefreshDots(NotificationType.MAIL_REMAINED);
    }

    /// <summary>What was bought may not be lost because the connection was: without one a mail waits for the next login.</summary>
    void Post(MailProperty mail)
    {
        if (NetworkManager.Instance.IsConnected())
            SendPacket.User.InsertMailReq(mail);
        else if (LoadUnsentMails() is { Count: < MostUnsent } waiting)
            Game.Store.Save(UnsentMails, waiting.Append(mail));
    }

    /// <summary>Those of another account wait on.</summary>
    void PostUnsentMails()
    {
        var own = LoadUnsentMails().ToLookup(mail => mail.UserNo == UserNo);
        if (!own.Contains(true))
            return;

        foreach (var mail in own[true])
            SendPacket.User.InsertMailReq(mail);
        Game.Store.Save(UnsentMails, own[false]);
    }

    static List<MailProperty> LoadUnsentMails() => Game.Store.Load<List<MailProperty>>(UnsentMails) ?? [];
}
