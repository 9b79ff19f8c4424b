namespace Kestrune;

/// <summary>The player's mailbox on the server: posting purchases and gifts to it, and taking their contents out.</summary>
public sealed partial class Player
{
    /// <summary>The most mails sent per second: hundreds can be waiting, and the server disconnects clients that send too much at once.</summary>
    const int LettersASecond = 50;

    /// <summary>The mails of each unanswered request. The server answers in the order of the requests.</summary>
    readonly Queue<List<MailProperty>> asked = [];

    long lastLetter, lastSent;
    int sentThisSecond;

    /// <summary>Posts a mail to the player's own mailbox, for a week. It is shown once the server has confirmed it.</summary>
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

    /// <summary>Removes the mails and gives their contents, with equal items added up.</summary>
    public void GetMailItem(List<MailProperty> propList)
    {
        var (rewards, report) = (new List<RewardData>(), new List<string>());
        var diamonds = UserProperty.Diamond;
        EndMailRequest();
        foreach (var mail in propList)
        {
            var reward = Merge(rewards, mail.AttachItemType, mail.AttachItemId, mail.Value);
            propStorage.RemoveMail(mail);
            var (item, value) = (mail.AttachItemId, (int)mail.Value);
            if (mail.AttachItemType == ItemType.DIAMOND)
                report.Add($"AD, ML, val:{value}, cur:{diamonds += value}, title:{mail.Title}");
            else if (mail.AttachItemType == ItemType.GROCERY)
                report.Add($"AG, ML, dataId:{item}, val:{value}, cur:{GetItemCount(item) + (int)reward.Value}, title:{mail.Title}");
        }

        StartRoutine(Report(report));

        GiveTogether(rewards);
        MailChangedEvent?.Invoke();
        // Mails refused by the full mailbox may have room now.
        SendLettersAgain();
    }

    /// <summary>Sends a few log lines per frame: hundreds at once would delay the frame and need a buffer each.</summary>
    static IEnumerator<Wait> Report(List<string> lines)
    {
        const int AtOnce = 10;
        foreach (var part in lines.Chunk(AtOnce))
        {
            foreach (var line in part)
                ClientLogging.Instance.Send(line);
            yield return Wait.Frame;
        }
    }

    /// <summary>Requests the contents of mails. If the game ends before it receives the answer, they are given at the next start.</summary>
    public void TakeMails(List<MailProperty> mails)
    {
        BinaryLog.Instance.Awaited.Add(mails);
        asked.Enqueue(mails);
        BinaryLog.Instance.SaveBefore(() => SendPacket.User.ReceiveMailItemReq(mails));
    }

    /// <summary>Stops awaiting the mails of the answered request: one left in the mailbox that expires there must not be given later.</summary>
    void EndMailRequest()
    {
        if (!asked.TryDequeue(out var mails))
            return;

        var answered = mails.Select(static mail => mail.InstanceId).ToHashSet();
        BinaryLog.Instance.Awaited.Remove(awaited => answered.Contains(awaited.InstanceId));
    }

    /// <summary>
    /// Delivers a mail exactly once, even if the game or the connection ends. It is saved together with the purchase, then sent, and sent
    /// again after each login and whenever mails have been taken, until the server confirms it. The server recognises it by its number.
    /// </summary>
    void Post(MailProperty mail)
    {
        // Numbers must rise even if the clock was set back: only mails with a number above the last one sent are sent.
        lastLetter = Math.Max(mail.ReceiveTime.Ticks, Math.Max(lastLetter, lastSent) + 1);
        (mail.InstanceId, mail.ReceiveTime) = (lastLetter, new(lastLetter, mail.ReceiveTime.Kind));
        BinaryLog.Instance.Letters.Add([mail]);
        Game.Post(SendLetters);
    }

    /// <summary>Sends all unconfirmed mails again.</summary>
    void SendLettersAgain()
    {
        lastSent = 0;
        Game.Post(SendLetters);
    }

    void SendLetters()
    {
        var due = BinaryLog.Instance.Letters.All.Where(mail => mail.UserNo == UserNo && mail.InstanceId > lastSent)
            .OrderBy(static mail => mail.InstanceId).Take(LettersASecond - sentThisSecond).ToList();
        if (due.Count == 0 || !NetworkManager.Instance.IsConnected())
            return;

        if (sentThisSecond == 0)
            StartRoutine(BeginSecond());
        sentThisSecond += due.Count;
        lastSent = due[^1].InstanceId;
        BinaryLog.Instance.SaveBefore(() => due.ForEach(SendPacket.User.InsertMailReq));
    }

    IEnumerator<Wait> BeginSecond()
    {
        yield return Wait.Seconds(1);
        sentThisSecond = 0;
        SendLetters();
    }

    /// <summary>The server returns 0 as the instance id of a mail that it had already received.</summary>
    void TakeLetter(MailProperty mail)
    {
        BinaryLog.Instance.Letters.Remove(letter => letter.InstanceId == mail.ReceiveTime.Ticks);
        if (mail.InstanceId > 0)
            propStorage.AddMail(mail);
    }

    void ResumeMails()
    {
        asked.Clear();
        SendLettersAgain();
        var handedOut = BinaryLog.Instance.Awaited.All.Where(mail => mail.UserNo == UserNo && !propStorage.MailList.ContainsKey(mail.InstanceId));
        foreach (var mail in handedOut.DistinctBy(static mail => mail.InstanceId))
            Grant(new() { ItemType = mail.AttachItemType, DataId = mail.AttachItemId, Value = mail.Value });
        BinaryLog.Instance.Awaited.Remove(mail => mail.UserNo == UserNo);
    }
}
