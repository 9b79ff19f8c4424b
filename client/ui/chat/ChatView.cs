namespace Kestrune;

/// <summary>What was said in one room of the chat, the newest line last.</summary>
public sealed class ChatView : Component
{
    const int MostRows = 15;
    const float Widest = 600, LabelHeight = 50, Gap = 2;

    /// <summary>How much larger a box is than its text.</summary>
    static readonly Vector2 Border = new(42, 36);

    readonly List<AreaScript> areaList = [], days = [];
    AreaScript YellowArea = null!;
    AreaScript WhiteArea = null!;
    AreaScript DateArea = null!;
    AreaScript SystemArea = null!;
    Rect ContentRect = null!;
    AreaScript? LastArea;

    public delegate void ChatReportHandler(string userName);

    public static event ChatReportHandler? ChatReportEvent;

    /// <param name="isSend">The player has said it.</param>
    public void AddMessage(bool isSend, Chat chat) => Add(isSend ? YellowArea : WhiteArea, chat, isSend, (area, words) =>
    {
        var time = DataServer.ToLocal(chat.ChatTime);
        (area.Time, area.User) = ($"{time:yyyy-MM-dd-HH-mm}", SenderOf(chat));
        var goesOn = LastArea is { Exists: true } last && last.Time == area.Time && last.User == area.User;
        if (goesOn)
            LastArea!.TimeText!.Value = "";

        area.TextRect.Value = words;
        area.BoxRect.Size = area.TextRect.Measure(Widest) + Border;
        area.Get<Rect>()!.Height = area.BoxRect.Height + LabelHeight + Gap;
        area.TimeText!.Value = TimeOf(time);
        area.UserText!.Value = area.User;
        if (!isSend)
            ShowSender(area, chat);
        if (goesOn)
            HideSender(area);
        if (LastArea != null && LastArea.Time[..10] != area.Time[..10])
            AddDay(area, time);
        LastArea = area;
    });

    public void AddSystemMessage(Chat chat) => Add(SystemArea, chat, isSend: false, (area, words) =>
    {
        var (row, text) = (area.Get<Rect>()!, area.TextRect);
        (text.Value, text.Color) = (words, DataGame.GetGradeColor(chat.ItemGrade));
        row.Height = MathF.Max(row.Height, text.Measure(text.Get<Rect>()!.Width).Y + Border.Y);
    });

    public void Clear()
    {
        foreach (var row in ContentRect.Node.Children.Where(static row => row.ActiveSelf).ToArray())
            row.Destroy();
        areaList.Clear();
        days.Clear();
        LastArea = null;
    }

    // Adding and removing rows keeps the scroll position, unless the newest line is in view or the player sent the message.
    void Add(AreaScript template, Chat chat, bool isSend, Action<AreaScript, string> fill)
    {
        var words = PlainText.Of(chat.Content?.ReplaceLineEndings(""));
        if (words == "")
            return;

        var scroll = Get<ScrollView>()!;
        var follows = isSend || scroll.VerticalPosition <= 0.001f;
        var height = ContentRect.Height;
        while (areaList.Count >= MostRows)
        {
            areaList[0].Node.Destroy();
            areaList.RemoveAt(0);
        }

        // Remove date rows that have no messages left below them.
        while (days.Count > 1 && days[1].Node.SiblingIndex < areaList[0].Node.SiblingIndex)
        {
            days[0].Node.Destroy();
            days.RemoveAt(0);
        }

        Game.Layout.Now(ContentRect.Node);
        ContentRect.Node.LocalPosition -= new Vector3(0, height - ContentRect.Height, 0);

        var area = Copy(template);
        areaList.Add(area);
        fill(area, words);
        Game.Layout.Now(ContentRect.Node);
        if (follows)
            scroll.VerticalPosition = 0;
    }

    // Inserts a date row above the first message of a day.
    void AddDay(AreaScript area, DateTime day)
    {
        var row = Copy(DateArea);
        row.Node.SiblingIndex = area.Node.SiblingIndex;
        days.Add(row);
        var texts = DataText.Instance;
        var date = texts.GetTextValue("TEXT_DATE", day.Year, day.Month, day.Day);
        row.DateText!.Value = $"{date} {texts.GetText($"TEXT_{day.DayOfWeek}".ToUpperInvariant())}";
    }

    static AreaScript Copy(AreaScript template)
    {
        var row = Game.Layouts.Copy(template.Node);
        row.ActiveSelf = true;
        return row.Get<AreaScript>()!;
    }

    static void ShowSender(AreaScript area, Chat chat)
    {
        if (DataGame.Instance.CommonData.GetLeague(chat.League) is { } league && chat.League > 0)
            area.CharacterAppearance!.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_LeagueIcon", league.IconImg);
        Buttons.On(area.ReportBtn!, () => ChatReportEvent?.Invoke(chat.Name));
    }

    static void HideSender(AreaScript area)
    {
        foreach (var part in new[] { area.Tail, area.UserText?.Node, area.UserImage, area.ReportBtn?.Node })
            part?.ActiveSelf = false;
        area.BoxRect.Node.LocalPosition += new Vector3(0, LabelHeight, 0);
        area.Get<Rect>()!.Height -= LabelHeight;
    }

    static string SenderOf(Chat chat)
    {
        if (chat.ServerNo == 0)
            return chat.Name;

        var texts = DataText.Instance;
        var rank = chat.League >= 1 && DataGame.Instance.CommonData.GetLeague(chat.League) is { } league
            ? $"{texts.GetText(league.NameAlias)} {texts.GetTextValue("TEXT_RANK", Player.Instance.GetLeagueRank(chat.League))}"
            : texts.GetText("TEXT_TRAINEE");
        return $"[{rank}] {chat.Name}";
    }

    /// <summary>The hour from noon to one o'clock is marked as morning: 12:30 is "AM 12:30".</summary>
    static string TimeOf(DateTime time)
    {
        var (morning, afternoon) = Player.Instance.UserProperty.LanguageCode == (int)Language.KOREAN ? ("오전", "오후") : ("AM", "PM");
        return $"{(time.Hour <= 12 ? morning : afternoon)} {(time.Hour + 11) % 12 + 1}:{time.Minute:D2}";
    }
}
