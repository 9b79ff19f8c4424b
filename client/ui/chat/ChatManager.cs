using Ostrel;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The chat window, with a tab for each room: server, guild and world.</summary>
public sealed partial class ChatManager : PopupBase
{
    /// <summary>In order of arrival.</summary>
    readonly List<TranslationChatInfo> lines = [];

    ChatView[] chatViewList = [];
    Button reportBtn = null!;
    Button noticeBtn = null!;
    Button channelBtn = null!;
    Text channelText = null!;
    Toggle autoTranslation = null!;
    Node noticePopup = null!;
    Node couponPopup = null!;
    Node changeNickNamePopup = null!;
    ChatViolationReport reportPopup = null!;
    long guildNo;

    /// <summary>The tabs.</summary>
    public enum MenuType { SERVER, GUILD, WHOLE }

    /// <summary>A message that waits for its translation, or for the messages before it.</summary>
    sealed record TranslationChatInfo(bool IsSend, Chat Chat, Task<string> Words);

    static ClientStoredData Settings => DataGame.Instance.ClientStoredData;
    static UserProperty User => Player.Instance.UserProperty;

    MenuType CurrentTab => (MenuType)Get<TabHost>()!.Chosen;

    protected override void Created()
    {
        ProcessPacket.RecvSuccessPacketEvent += processPacket;
        ProcessPacket.RecvFailPacketEvent += RecvFailPacketHandler;
        ChatView.ChatReportEvent += showReportPopup;
        Guild.GuildChangedEvent += FollowGuild;
        On(confirmBtn, confirmAction);
        On(reportBtn, () => showReportPopup(""));
        On(noticeBtn, showNoticePopup);
        On(channelBtn, showChannelPopup);
        inputField.Submitted += _ =>
        {
            confirmAction();
            if (Node.Active && !changeNickNamePopup.ActiveSelf)
                Game.Input.Focus = inputField;
        };
        autoTranslation.IsOn = Settings.ReservedBoolValues[ClientStoredData.ChatTranslation];
        autoTranslation.Changed += changeAutoTranslation;
        channelText.Value = $"{DataText.Instance.GetText("TEXT_DIMENSION")} Lv.{User.ServerLevel}";
        Get<TabHost>()!.MayOpen = static tab => MayRead((MenuType)tab);
        guildNo = User.GuildNo;
    }

    protected override void Destroyed()
    {
        ProcessPacket.RecvSuccessPacketEvent -= processPacket;
        ProcessPacket.RecvFailPacketEvent -= RecvFailPacketHandler;
        ChatView.ChatReportEvent -= showReportPopup;
        Guild.GuildChangedEvent -= FollowGuild;
    }

    protected override void Visible()
    {
        base.Visible();
        updateList();
        ContentsNotification.Instance.RemoveNotification(NotificationType.NEW_CHATTING);
    }

    protected override void Frame() => updateList();

    void ChangeMenu(MenuType type) => Get<TabHost>()!.Open((int)type);

    static ChatType getChatType(MenuType tab) => tab switch
    {
        MenuType.GUILD => ChatType.GUILD_CHAT,
        MenuType.WHOLE => ChatType.WHOLE_CHAT,
        _ => ChatType.CHAT,
    };

    static bool MayRead(MenuType tab)
    {
        if (Player.Instance.MayRead(getChatType(tab)))
            return true;

        Popup.Notification(tab == MenuType.GUILD ? DataText.Instance.GetText("COMMON_GUILD_FAIL_NOT_GUILD_MEMBER") : DataText.Instance.GetTextValue(
            "TEXT_NOTIFICATION_REPORT_WHOLE_CHAT_LIMIT", (int)DataGame.Instance.CommonData.GetRuleServer("CONTENTS_LIMIT_FOR_WHOLE_CHAT")));
        return false;
    }

    void updateList()
    {
        var type = getChatType(CurrentTab);
        if (Player.Instance.GetChatList(type) is { Count: > 0 } list)
        {
            foreach (var chat in list)
            {
                var isSend = chat.UserNo == Player.Instance.UserNo;
                if (isSend || !Settings.IsBlockUser(chat.Name))
                    addMessage(isSend, chat);
            }

            Player.Instance.ClearChatList(type);
        }

        if (lines is [{ Words.IsCompleted: true } next, ..])
        {
            lines.RemoveAt(0);
            addMessageAfterTranslation(next.IsSend, next.Chat with { Content = next.Words.GetAwaiter().GetResult() });
        }
    }

    void addMessage(bool isSend, Chat chat)
    {
        var isTranslated = chat.UserNo > 0 && Settings.ReservedBoolValues[ClientStoredData.ChatTranslation];
        var words = isTranslated ? ChatTranslation.Translate(chat.Content, Settings.Language) : Task.FromResult(chat.Content);
        lines.Add(new(isSend, chat, words));
    }

    void addMessageAfterTranslation(bool isSend, Chat chat)
    {
        if (chat.Type == ChatType.SYSTEM_BROADCAST)
            chatViewList[(int)MenuType.SERVER].AddSystemMessage(chat);
        else
            chatViewList[Array.FindIndex(Enum.GetValues<MenuType>(), tab => getChatType(tab) == chat.Type)].AddMessage(isSend, chat);
    }

    // Clears the guild room when the player has changed guilds.
    void FollowGuild()
    {
        if (guildNo == User.GuildNo)
            return;

        guildNo = User.GuildNo;
        lines.RemoveAll(static line => line.Chat.Type == ChatType.GUILD_CHAT);
        chatViewList[(int)MenuType.GUILD].Clear();
        if (guildNo <= 0 && CurrentTab == MenuType.GUILD)
            ChangeMenu(MenuType.SERVER);
    }

    void showReportPopup(string userName)
    {
        reportPopup.SetUser(userName);
        reportPopup.Node.ActiveSelf = true;
    }

    void showNoticePopup() => noticePopup.ActiveSelf = true;
    void ShowCouponPopup() => couponPopup.ActiveSelf = true;

    static void showChannelPopup()
    {
        var (texts, server) = (DataText.Instance, Player.Instance.ServerProp);
        var description = texts.GetTextValue(
            "TEXT_DIMENSION_CURRENT_INFO_DESC", server.ServerLevel, server.ServerLevel, server.ServerNo, DataServer.Show(server.Created));
        Popup.ShowOKCancel(
            Popup.ExpandedSize, texts.GetText("TEXT_DIMENSION_CURRENT_INFO_TITLE"), description, TextAlign.Left, null, null);
    }

    static void changeAutoTranslation(bool bOn)
    {
        Settings.ReservedBoolValues[ClientStoredData.ChatTranslation] = bOn;
        DataGame.Instance.SaveClientStoredData();
    }

    void processPacket(PROTOCOL protocol, CPacket msg)
    {
        if (protocol != PROTOCOL.CHAT_RES)
            return;

        // While the answer was under way, the player may have begun the next message.
        if (PlainText.Of(inputField.Value) == lastChatMsg)
            inputField.Value = "";
        lastChatMsg = "";
    }

    void RecvFailPacketHandler(PACKET_RESULT result)
    {
        if (result != PACKET_RESULT.REQUEST_LEAGUE_BATTLE_FAIL_NO_USER)
            inputField.Value = "";
    }
}
