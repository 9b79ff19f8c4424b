using Ostrel;

namespace Kestrune;

/// <summary>The player's guild: for now, the buffs that it has bought for its members.</summary>
public sealed class Guild : SingletonObject<Guild>
{
    readonly List<GuildBuffProperty> buffs = [];

    public static event Action? GuildBuffChangedEvent;

    public override void PreInit() { }
    public override void Init() => IsInitialized = true;
    public override void Release() { }

    /// <summary>Null while it does not run.</summary>
    public GuildBuffProperty? GetGuildBuff(int dataId) => buffs.Find(buff => buff.DataId == dataId);

    /// <summary>Ends at most one buff a call.</summary>
    public void CheckGuildBuffExpired(DateTime now)
    {
        if (buffs.Find(buff => buff.BuffExpiredTime <= now) is not { } ended)
            return;

        buffs.Remove(ended);
        GuildBuffChangedEvent?.Invoke();
    }

    public void ProcessPacket(CPacket msg)
    {
        if (MessageBodies.Read(msg) is not GuildBuffNotifyPacket { BuffList: { } running })
            return;

        buffs.Clear();
        buffs.AddRange(running);
        GuildBuffChangedEvent?.Invoke();
    }
}
