using static PROTOCOL;

namespace GameStruct;

/// <summary>A line of the chat. Only lines of the system use the last two fields.</summary>
[Serializable]
public struct Chat
{
    public long UserNo;
    public string Name, Content;
    public int ServerLevel, ServerNo, League, StageRanking;
    public byte CostumeId;
    public long Index;
    public DateTime ChatTime;
    public ChatType Type;
    public SystemMsgType SystemMsgType;
    public ItemGrade ItemGrade;
}

[Serializable, Message(CHAT_REQ)]
public struct ChatReqPacket
{
    /// <summary>The longest message, in UTF-16 units.</summary>
    public const int Longest = 49;

    public ChatType Type;
    public SystemMsgType SystemMsgType;
    public ItemGrade ItemGrade;
    public string Message;
}

[Serializable, Message(CHAT_FAIL)]
public struct ChatFailResPacket { public PACKET_RESULT Result; }

[Serializable, Message(CHAT_NOTIFY)]
public struct ChatNotifyPacket { public List<Chat> ChatList; }

[Serializable, Message(REPORT_CHAT_VIOLATION_REQ)]
public struct ReportChatViolationReq { public string UserName; }

[Serializable, Message(REPORT_CHAT_VIOLATION_FAIL)]
public struct ReportChatViolationFailRes { public PACKET_RESULT Result; }
