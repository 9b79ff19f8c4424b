namespace Kestrune;

/// <summary>What was said in each room, and waits to be read.</summary>
public sealed partial class Player
{
    const int MostChatLines = 15;

    readonly List<Chat> chatList = [];
    readonly List<Chat> guildChatList = [];
    readonly List<Chat> wholeChatList = [];

    public List<Chat> ChatList => chatList;
    public List<Chat> GuildChatList => guildChatList;
    public List<Chat> WholeChatList => wholeChatList;

    /// <summary>Null for a type that has no list of its own.</summary>
    public List<Chat>? GetChatList(ChatType type) => type switch
    {
        ChatType.CHAT => chatList,
        ChatType.GUILD_CHAT => guildChatList,
        ChatType.WHOLE_CHAT => wholeChatList,
        _ => null,
    };

    public void ClearChatList(ChatType type)
    {
        GetChatList(type)?.Clear();
        RefreshChatDots();
    }

    /// <summary>Whether a room is open to the player.</summary>
    public bool MayRead(ChatType room) => room switch
    {
        ChatType.GUILD_CHAT => UserProperty.GuildNo > 0,
        ChatType.WHOLE_CHAT => UserProperty.MaxStageNo >= (int)Rule("CONTENTS_LIMIT_FOR_WHOLE_CHAT"),
        _ => true,
    };

    /// <summary>Of what waits in a room, all that the player may read and wants to.</summary>
    public IEnumerable<Chat> Unread(ChatType room) =>
        MayRead(room) ? GetChatList(room)!.Where(static line => !DataGame.Instance.ClientStoredData.IsBlockUser(line.Name)) : [];

    /// <summary>Whether others have said something since the player was last here.</summary>
    public bool HasNews(ChatType room) => Unread(room).Any(line => line.UserNo != UserNo && line.ChatTime > LastUpdatedTime);

    public static void RefreshChatDots() => RefreshDots(NotificationType.NEW_CHATTING, NotificationType.NEW_SERVER_CHATTING,
        NotificationType.NEW_GUILD_CHATTING, NotificationType.NEW_WHOLE_CHATTING);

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
