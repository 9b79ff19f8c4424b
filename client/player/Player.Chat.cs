namespace Kestrune;

/// <summary>The unread chat messages of each room.</summary>
public sealed partial class Player
{
    const int MostChatLines = 15;

    readonly List<Chat> chatList = [];
    readonly List<Chat> guildChatList = [];
    readonly List<Chat> wholeChatList = [];

    public List<Chat> ChatList => chatList;
    public List<Chat> GuildChatList => guildChatList;
    public List<Chat> WholeChatList => wholeChatList;

    public List<Chat>? GetChatList(ChatType type) => type switch
    {
        ChatType.CHAT => chatList,
        ChatType.GUILD_CHAT => guildChatList,
        ChatType.WHOLE_CHAT => wholeChatList,
        _ => null,
    };

    public void ClearChatList(ChatType type)
    {
        var list = GetChatList(type);
        // The next login brings only the messages of players again.
        if (list?.FindLast(static line => line.UserNo > 0) is { UserNo: > 0 } last)
        {
            DataGame.Instance.ClientStoredData.ChatRead[type] = last.ChatTime;
            DataGame.Instance.SaveClientStoredData();
        }

        list?.Clear();
        RefreshChatDots();
    }

    public bool MayRead(ChatType room) => room switch
    {
        ChatType.GUILD_CHAT => UserProperty.GuildNo > 0,
        ChatType.WHOLE_CHAT => UserProperty.MaxStageNo >= (int)Rule("CONTENTS_LIMIT_FOR_WHOLE_CHAT"),
        _ => true,
    };

    /// <summary>Whether a room that the player may read has unread messages, apart from those of blocked users.</summary>
    public bool HasNews(ChatType room)
    {
        // A login brings the latest messages of each room again. Those after the last one that was read are new. Their times tell nothing, as the
        // server's clock may have been wrong.
        var (lines, read) = (GetChatList(room)!, DataGame.Instance.ClientStoredData.ChatRead.GetValueOrDefault(room));
        return MayRead(room) && lines.FindLastIndex(IsWanted) > lines.FindLastIndex(line => line.ChatTime == read);
    }

    /// <summary>Updates the chat's red dots. Call it when messages or blocked users change, since neither is part of the state.</summary>
    public static void RefreshChatDots()
    {
        for (var room = NotificationType.NEW_CHATTING; room <= NotificationType.NEW_WHOLE_CHATTING; room++)
            ContentsNotification.Instance.UpdateNotification(room);
    }

    static bool IsWanted(Chat line) => !DataGame.Instance.ClientStoredData.IsBlockUser(line.Name);

    void TakeChat(List<Chat> lines)
    {
        foreach (var line in lines)
        {
            if (line.ServerNo != UserProperty.ServerNo)
                continue;

            if (line.Type != ChatType.SYSTEM_BROADCAST)
                GetChatList(line.Type)?.Add(line);
            else if (line.ItemGrade >= commonData.GetSystemMsgItemGrade(line.SystemMsgType, GetCurrentLeague()))
                chatList.Add(line);
        }

        foreach (var list in new[] { chatList, guildChatList, wholeChatList })
            KeepLast(list, MostChatLines);
        TellOfChat();
    }

    void TellOfChat()
    {
        ChatChangedEvent?.Invoke();
        RefreshChatDots();
    }

    static void KeepLast(List<Chat> lines, int most)
    {
        if (lines.Count > most)
            lines.RemoveRange(0, lines.Count - most);
    }
}
