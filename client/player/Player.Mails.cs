namespace Kestrune;

/// <summary>The player's own mailbox, which the server keeps: what purchases and gifts post to it, and what it hands out.</summary>
public sealed partial class Player
{
    /// <summary>A mailbox that is full leaves hundreds for the next login. The server throws out whoever asks for so much at once.</summary>
    const int LettersASecond = 50;

    /// <summary>What each request that is not answered yet has asked for. Answers come in their order.</summary>
    readonly Queue<List<MailProperty>> asked = [];

    long lastLetter, lastSent;
    int sentThisSecond;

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
        var (rewards, report) = (new List<RewardData>(), new List<string>());
        var diamonds = UserProperty.Diamond;
        EndMailRequest();
        foreach (var mail in propList)
        {
            var reward = Merge(rewards, mail.AttachItemType, mail.AttachItemId, mail.Value);
            propStorage.RemoveMail(mail);
            if (mail.AttachItemType == ItemType.DIAMOND)
                report.Add($"AD, ML, val:{(int)mail.Value}, cur:{diamonds += (int)mail.Value}, title:{mail.Title}");
            else if (mail.AttachItemType == ItemType.GROCERY)
                report.Add($"AG, ML, dataId:{mail.AttachItemId}, val:{(int)mail.Value}, cur:{GetItemCount(mail.AttachItemId) + (int)reward.Value}, title:{mail.Title}");
        }

        StartRoutine(Report(report));

        GiveTogether(rewards);
        MailChangedEvent?.Invoke();
        // What had found no room has some now.
        SendLettersAgain();
    }

    /// <summary>A few lines in each frame: hundreds at once would hold it up, and need a buffer each.</summary>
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

    /// <summary>Has letters handed out. What the server has handed out to a game that ended is opened at the next start.</summary>
    public void TakeMails(List<MailProperty> mails)
    {
        BinaryLog.Instance.Awaited.Add(mails);
        asked.Enqueue(mails);
        BinaryLog.Instance.SaveBefore(() => SendPacket.User.ReceiveMailItemReq(mails));
    }

    /// <summary>What the answer has not handed out is not owed, even if the server throws it away before the next start.</summary>
    void EndMailRequest()
    {
        if (!asked.TryDequeue(out var mails))
            return;

        var answered = mails.Select(static mail => mail.InstanceId).ToHashSet();
        BinaryLog.Instance.Awaited.Remove(awaited => answered.Contains(awaited.InstanceId));
    }

    /// <summary>
    /// What was bought comes once, whatever ends the game or the connection: a letter goes out when it is saved together with the purchase,
    /// and again after each login, and whenever the mailbox has been opened, until the server has confirmed it. By its number the server
    /// knows it again.
    /// </summary>
    void Post(MailProperty mail)
    {
        // Above whatever has gone out, even on a day that was wrong: only what is above still goes.
        lastLetter = Math.Max(mail.ReceiveTime.Ticks, Math.Max(lastLetter, lastSent) + 1);
        (mail.InstanceId, mail.ReceiveTime) = (lastLetter, new(lastLetter, mail.ReceiveTime.Kind));
        BinaryLog.Instance.Letters.Add([mail]);
        Game.Post(SendLetters);
    }

    /// <summary>All that the server has not confirmed.</summary>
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

    /// <summary>A letter that has come a second time has no number in the box.</summary>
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
