using Ostrel;

namespace Kestrune;

/// <summary>A window about guilds. Redrawn when the guild's data changes.</summary>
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

    /// <summary>Told of the server's answers, even after the window was closed.</summary>
    protected virtual void processPacket(PROTOCOL protocol, CPacket msg) { }

    /// <summary>Told of refusals, but only while the window is open.</summary>
    protected virtual void RecvFailPacketHandler(PACKET_RESULT result) { }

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
        ProcessPacket.RecvSuccessPacketEvent += processPacket;
        ProcessPacket.RecvSuccessPacketEvent += FollowMembership;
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
        ProcessPacket.RecvSuccessPacketEvent -= processPacket;
        ProcessPacket.RecvSuccessPacketEvent -= FollowMembership;
        ProcessPacket.RecvFailPacketEvent -= OnRefusal;
    }

    void FollowMembership(PROTOCOL protocol, CPacket msg)
    {
        if (Node.Active && !IsForEverybody && wasMember != IsMember)
            Close(IsMember ? "TEXT_GUILD_JOIN_OK" : null);
    }

    void OnRefusal(PACKET_RESULT result)
    {
        if (Node.Active)
            RecvFailPacketHandler(result);
    }
}
