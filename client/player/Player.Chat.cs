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

    /// <summary>Whether something waits in a room that the player may read and wants to.</summary>
    public bool HasNews(ChatType room) => MayRead(room) && GetChatList(room)!.Exists(IsWanted);

    /// <summary>After any change of the lines, or of whom the player blocks: neither is part of the state, which tells by itself.</summary>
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
