using Ostrel;

namespace Kestrune;

/// <summary>A window about guilds. Redrawn when the guild's data changes, and told of the server's answers even after it was closed.</summary>
public abstract class GuildWindow : StatePopup
{
    protected static Guild Guild => Guild.Instance;
    protected static bool IsMember => State.UserProp.GuildNo > 0;

    bool wasMember;

    /// <summary>Whether the window stays open when the player joins or leaves a guild.</summary>
    protected virtual bool IsForEverybody => false;

    protected override PropertySyncType[] Reads => [];

    public static Sprite? EmblemOf(int emblem) => Tables.GetGuildEmblemData(emblem) is { } row
        ? ResourceManager.Instance.GetSpriteFromAtlas("UI_GuildMark", row.IconName) : null;

    protected virtual void Answered(PROTOCOL protocol) { }

    /// <summary>Called only while the window is open.</summary>
    protected virtual void Refused(PACKET_RESULT result) { }

    /// <summary>Closes this window only, not those above it.</summary>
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
