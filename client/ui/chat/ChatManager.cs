using Ostrel;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The chat window, with a tab for each room: server, guild and world.</summary>
public sealed partial class ChatManager : PopupBase
{
    /// <summary>Messages in order of arrival, each with its text, which may still be being translated.</summary>
    readonly List<(Chat Chat, Task<string> Words)> lines = [];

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
        On(noticeBtn, () => noticePopup.ActiveSelf = true);
        On(channelBtn, showChannelPopup);
        inputField.Submitted += _ =>
        {
            confirmAction();
            if (Node.Active && !changeNickNamePopup.ActiveSelf)
                Game.Input.Focus = inputField;
        };
        autoTranslation.IsOn = Settings.ReservedBoolValues[ClientStoredData.ChatTranslation];
        autoTranslation.Changed += static isOn =>
        {
            Settings.ReservedBoolValues[ClientStoredData.ChatTranslation] = isOn;
            DataGame.Instance.SaveClientStoredData();
        };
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
                if (IsOwn(chat) || !Settings.IsBlockUser(chat.Name))
                    lines.Add((chat, WordsOf(chat)));
            }

            Player.Instance.ClearChatList(type);
        }

        if (lines is [{ Words.IsCompleted: true } next, ..])
        {
            lines.RemoveAt(0);
            addMessage(next);
        }
    }

    static bool IsOwn(Chat chat) => chat.UserNo == Player.Instance.UserNo;

    static Task<string> WordsOf(Chat chat) => chat.UserNo > 0 && Settings.ReservedBoolValues[ClientStoredData.ChatTranslation]
        ? ChatTranslation.Translate(chat.Content, Settings.Language)
        : Task.FromResult(chat.Content);

    void addMessage((Chat Chat, Task<string> Words) line)
    {
        var chat = line.Chat;
        chat.Content = line.Words.GetAwaiter().GetResult();
        if (chat.Type == ChatType.SYSTEM_BROADCAST)
            chatViewList[(int)MenuType.SERVER].AddSystemMessage(chat);
        else
            chatViewList[Array.FindIndex(Enum.GetValues<MenuType>(), tab => getChatType(tab) == chat.Type)].AddMessage(IsOwn(chat), chat);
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
            Get<TabHost>()!.Open((int)MenuType.SERVER);
    }

    void showReportPopup(string userName)
    {
        reportPopup.SetUser(userName);
        reportPopup.Node.ActiveSelf = true;
    }

    static void showChannelPopup()
    {
        var (texts, server) = (DataText.Instance, Player.Instance.ServerProp);
        var description = texts.GetTextValue(
            "TEXT_DIMENSION_CURRENT_INFO_DESC", server.ServerLevel, server.ServerLevel, server.ServerNo, DataServer.Show(server.Created));
        Popup.ShowOKCancel(
            Popup.ExpandedSize, texts.GetText("TEXT_DIMENSION_CURRENT_INFO_TITLE"), description, TextAlign.Left, null, null);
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
