using Ostrel;

namespace Kestrune;

/// <summary>A window about guilds: drawn anew when the server has told something of them. While it is open it hears the answers, too.</summary>
public abstract class GuildWindow : StatePopup
{
    protected static Guild Guild => Guild.Instance;
    protected static bool IsMember => State.UserProp.GuildNo > 0;

    bool wasMember;

    /// <summary>All others close when the player joins a guild or leaves it.</summary>
    protected virtual bool IsForEverybody => false;

    protected override PropertySyncType[] Reads => [];

    public static Sprite? EmblemOf(int emblem) => Tables.GetGuildEmblemData(emblem) is { } row
        ? ResourceManager.Instance.GetSpriteFromAtlas("UI_GuildMark", row.IconName) : null;

    protected virtual void Answered(PROTOCOL protocol) { }
    protected virtual void Refused(PACKET_RESULT result) { }

    /// <summary>Whatever lies above it stays open.</summary>
    protected void Close(string? toast = null)
    {
        if (toast != null)
            Player.Say(toast);
        PopupManager.Instance.ClosePopup(this);
    }

    protected override void Created()
    {
        base.Created();
        Guild.GuildChangedEvent += Redraw;
        ProcessPacket.RecvSuccessPacketEvent += OnAnswer;
        ProcessPacket.RecvFailPacketEvent += OnRefusal;
    }

    protected override void Visible()
    {
        wasMember = IsMember;
        base.Visible();
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Guild.GuildChangedEvent -= Redraw;
        ProcessPacket.RecvSuccessPacketEvent -= OnAnswer;
        ProcessPacket.RecvFailPacketEvent -= OnRefusal;
    }

    void OnAnswer(PROTOCOL protocol, CPacket msg)
    {
        if (Node.Active)
            Answered(protocol);
        if (Node.Active && !IsForEverybody && wasMember != IsMember)
            Close(IsMember ? "TEXT_GUILD_JOIN_OK" : null);
    }

    void OnRefusal(PACKET_RESULT result)
    {
        if (Node.Active)
            Refused(result);
    }
}
