using Engine;
using Engine.Ui;
using GameStruct;
using Kestrune;
using Server.Hosts;

namespace Tests.Client.Ui.Chat;

/// <summary>Chat with a second player on the network: which lines are shown, which may be sent, and how players are blocked.</summary>
public sealed class ChatScreenTests : PlayTest
{
    const string Windows = "Canvas Popup", Page = Windows + "/Chat/Content", Report = Windows + "/ChatReport/Panel/Content";

    static InputField Input => Find(Page + "/Input")!.Get<InputField>()!;

    [Fact]
    public async Task Chat_messages_are_shown_without_interpreting_tags_until_their_writer_is_blocked()
    {
        Begin();
        using var ben = await Invite("<b>Ben");
        ben.Send(new ChatReqPacket { Message = "<size=90>soup\u202E\n?" });
        Until(static () => Rows().Count == 1, "a line");
        Assert.Equal(["<size=90>soup ?"], Words());
        Assert.EndsWith("] <b>Ben", Rows()[0].UserText!.Value, StringComparison.Ordinal);
        Say("  with bread ");
        Until(static () => Rows().Count == 2, "the own line");
        Assert.Equal(("", "with bread"), (Input.Value, Words()[1]));

        TapAt(PlaceOf(Rows()[0].ReportBtn!.Node));
        Wait(0.5f);
        Go(Report + "/Button_Block");
        Go(Windows + "/ChatReport/Panel/Close");
        ben.Send(new ChatReqPacket { Message = "anybody?" });
        Wait(1);
        Assert.Equal(2, Rows().Count);

        TapAt(PlaceOf(Rows()[0].ReportBtn!.Node));
        Wait(0.5f);
        Go(Report + "/Button_BlockList");
        Go(Windows + "/ChatBlocked/Panel/Content/List/Rows/User/Button_Unblock");
        Assert.Empty(DataGame.Instance.ClientStoredData.BlockUserList);
        Go(Windows + "/ChatBlocked/Panel/Close");
        Player.Instance.UserProperty.MaxStageNo = 100;
        Go(Report + "/Button_Report");
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    [Fact]
    public void A_refused_chat_message_returns_to_the_input_field_and_too_many_need_a_pause()
    {
        Begin();
        Translate(false);
        Player.Instance.UserProperty.GuildNo = 7;
        Go(Page + "/Menu/Guild");
        Say("soup");
        Assert.Equal("", Input.Value);
        Player.Instance.UserProperty.GuildNo = 0;
        Go(Page + "/Menu/Server");
        foreach (var (line, rows, left) in new[]
        {
            (new string('a', 50), 0, new string('a', 50)), ("what a WANKER", 0, ""), ("soup", 0, "soup"),
            ("bread", 1, ""), ("soup", 2, ""), ("bread", 2, "bread"),
        })
        {
            Say(line);
            Assert.Equal((rows, left), (Rows().Count, Input.Value));
        }

        Wait(16);
        Say("bread");
        Assert.Equal(["bread", "soup", "bread"], Words());
        Say("/coupon");
        Assert.True(Find(Windows + "/Coupon")!.Active);
        Assert.Equal(1, PopupManager.Instance.GetPopupCount());
    }

    [Fact]
    public void What_is_typed_before_the_last_line_is_answered_stays()
    {
        Begin();
        Translate(false);
        Input.Value = "soup";
        Press(Page + "/Button_Send");
        Step();
        Input.Value = "with b";
        Wait(0.5f);
        Assert.Equal(("soup", "with b"), (Words().Single(), Input.Value));
    }

    [Fact]
    public void Each_line_keeps_its_own_translation_and_its_place()
    {
        Begin();
        using var late = new ManualResetEventSlim();
        using var translator = new WebHost(0, "", question =>
        {
            if (question == "soup&en")
                late.Wait(Patience);
            return $"[{question}]";
        });
        Deployment.Current = Deployment.Current with { TranslationPort = translator.Port };
        Hear("soup", default, userNo: 5);
        Hear("bread", default, userNo: 5);
        Hear("The bell rings.", default);
        Wait(1);
        Assert.Empty(Rows());
        late.Set();
        Until(static () => Rows().Count == 3, "the translations");
        Assert.Equal(["[soup&en]", "[bread&en]", "The bell rings."], Words());
    }

    [Fact]
    public void A_chat_room_shows_fifteen_messages_and_new_ones_do_not_scroll_it_while_it_is_read()
    {
        // The player's time zone is nine hours ahead of the server's, so that midnight falls between the lines.
        Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("east", TimeSpan.FromHours(9), null, null);
        Begin();
        var (view, day) = (Find(Page + "/Board/Server")!, new DateTime(2026, 3, 1, 14, 50, 0));
        for (var line = 0; line < 26; line++)
            Hear($"line {line}", day.AddMinutes(line));
        Assert.Equal([.. Enumerable.Range(11, 15).Select(static line => $"line {line}")], Words());
        Assert.Equal(0, view.Get<ScrollView>()!.VerticalPosition, 0.001f);
        Assert.Equal("AM 12:15", Rows()[^1].TimeText!.Value);
        // The row with the date stays when the first line of that day has been removed.
        Assert.Single(view.Find("Rows")!.Children, static row => row is { Active: true } && row.Get<AreaScript>()!.DateText != null);

        view.Get<ScrollView>()!.VerticalPosition = 0.5f;
        Wait(0.1f);
        var place = Rows()[5].Node.WorldPosition;
        Hear("next day", day.AddDays(2));
        Assert.Equal(place.Y, Rows()[4].Node.WorldPosition.Y, 0.5f);
        Assert.Equal("2026-3-3 Tuesday", view.Find("Rows")!.Children[^2].Get<AreaScript>()!.DateText!.Value);
        Hear("and again", day.AddDays(2));
        Assert.Equal([(true, ""), (false, "PM 11:50")], Rows()[^2..].Select(static row => (row.UserText!.Node.ActiveSelf, row.TimeText!.Value)));

        // The row with a date is removed together with the last line of that day.
        for (var later = 3; later < 40; later++)
            Hear($"day {later}", day.AddDays(later));
        Assert.Equal(2 * Rows().Count, view.Find("Rows")!.Children.Count(static row => row.Active));
    }

    [Fact]
    public async Task Chat_messages_sent_while_the_game_was_closed_are_shown_at_the_next_start()
    {
        Begin();
        using var ben = await Invite("Ben");
        Game.End();
        Clock.Now += TimeSpan.FromHours(1);
        ben.Send(new ChatReqPacket { Message = "anybody?" });
        await ben.Receive<ChatNotifyPacket>().WaitAsync(Patience, TestContext.Current.CancellationToken);
        EnterAgain();
        Until(static () => ContentsNotification.Instance.IsContentsAvailable(NotificationType.NEW_CHATTING), "the line");

        PopupManager.Instance.CloseAll();
        Tap("Canvas Main/CanvasMain/Lower/Home/Friends/Chatting");
        Until(static () => Rows().Count == 1, "the room");

        Game.End();
        EnterAgain();
        Until(static () => Player.Instance.ChatList.Count == 1, "the line");
        Assert.False(ContentsNotification.Instance.IsContentsAvailable(NotificationType.NEW_CHATTING));
    }

    void Hear(string words, DateTime time, long userNo = 0)
    {
        Player.Instance.ChatList.Add(new() { UserNo = userNo, Name = "Ben", Content = words, ChatTime = time });
        Wait(0.05f);
    }

    static void Translate(bool isOn) => Find(Page + "/AutoTranslation")!.Get<Toggle>()!.IsOn = isOn;

    static List<AreaScript> Rows() =>
        [.. Find(Page + "/Board/Server/Rows")!.Children.Where(static row => row.Active).Select(static row => row.Get<AreaScript>()!)
            .Where(static row => row.DateText == null)];

    static List<string> Words() => Rows().ConvertAll(static row => row.TextRect.Value);

    void Begin()
    {
        EnterAgain();
        SendPacket.User.ChangeNickNameReq("Ada");
        Player.Instance.UpdateMoney(0, 1000);
        Until(static () => Player.Instance.UserName == "Ada", "the name");
        Wait(1);
        PopupManager.Instance.CloseAll();
        Tap("Canvas Main/CanvasMain/Lower/Home/Friends/Chatting");
        Wait(0.5f);
    }

    void Say(string line)
    {
        Input.Value = line;
        Go(Page + "/Button_Send");
        Wait(0.5f);
    }

    void Go(string button)
    {
        Tap(button);
        Wait(0.5f);
    }
}
