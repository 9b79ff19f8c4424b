namespace Kestrune;

/// <summary>Temporary buffs for all members. Managers buy them with the guild's funds, any member with diamonds.</summary>
public sealed partial class Guild
{
    const float RefusalSeconds = 1;

    /// <summary>Guards <see cref="buffList"/>. No event is raised while it is held.</summary>
    readonly Lock buffListLock = new();
    readonly List<GuildBuffProperty> buffList = [];

    public delegate void GuildBuffChangedHandler();

    public static event GuildBuffChangedHandler? GuildBuffChangedEvent;

    /// <summary>The active buffs.</summary>
    public IReadOnlyList<GuildBuffProperty> BuffList
    {
        get
        {
            lock (buffListLock)
                return [.. buffList];
        }
    }

    /// <summary>True while a purchase awaits the server's answer. No other buff can be bought until then.</summary>
    public static bool IsBuyingBuff => KeptRequests.Awaits(PROTOCOL.PURCHASE_GUILD_BUFF_REQ);

    /// <summary>Returns a copy; null while the buff does not run.</summary>
    public GuildBuffProperty? GetGuildBuff(int dataId)
    {
        lock (buffListLock)
        {
            return buffList.Find(buff => buff.DataId == dataId) is { } found
                ? new() { GuildNo = found.GuildNo, DataId = found.DataId, BuffExpiredTime = found.BuffExpiredTime } : null;
        }
    }

    /// <summary>The time left of a buff; zero if it is not active.</summary>
    public TimeSpan GetTimeLeft(int dataId)
    {
        var now = DataServer.Instance.GetServerTime();
        return GetGuildBuff(dataId) is { } buff && buff.BuffExpiredTime > now ? buff.BuffExpiredTime - now : TimeSpan.Zero;
    }

    /// <summary>Ends at most one buff a call.</summary>
    public void CheckGuildBuffExpired(DateTime now)
    {
        lock (buffListLock)
        {
            if (buffList.Find(buff => buff.BuffExpiredTime <= now) is not { } ended)
                return;

            buffList.Remove(ended);
        }

        GuildBuffChangedEvent?.Invoke();
        GuildChangedEvent?.Invoke();
    }

    public void PurchaseGuildBuffByGuildPoint(int dataId)
    {
        if (IsBuyingBuff || DataGame.Instance.CommonData.GetGuildBuffData(dataId) is not { } buff)
            return;

        if (!IsManager(Player.Instance.UserNo))
            Popup.ShowNotification(DataText.Instance.GetText("COMMON_GUILD_FAIL_NO_AUTHORITY"), RefusalSeconds);
        else if (GuildProp.GuildFunds < buff.GuildPointCost)
            Player.Say("TEXT_NOTIFICATION_NOT_ENOUGH_ITEM");
        else
            SendPacket.Guild.PurchaseGuildBuffReq((short)dataId, useGuildPoint: true);
    }

    public void PurchaseGuildBuffByDiamond(int dataId)
    {
        if (IsBuyingBuff || DataGame.Instance.CommonData.GetGuildBuffData(dataId) is not { } buff)
            return;

        var before = State.UserProp.Diamond;
        if (before < buff.DiamondCost)
        {
            Player.Say("TEXT_NOTIFICATION_NOT_ENOUGH_DIAMOND");
            return;
        }

        Player.Instance.UpdateMoney(0, -buff.DiamondCost);
        SendPacket.Guild.PurchaseGuildBuffReq((short)dataId, useGuildPoint: false);
        Player.Instance.ReportSpending("BYGB", before, $", dataId:{dataId}");
    }

    static void OnRefused(PROTOCOL protocol)
    {
        if (protocol == PROTOCOL.PURCHASE_GUILD_BUFF_FAIL)
            GuildChangedEvent?.Invoke();
    }

    void TakeBuffs(List<GuildBuffProperty> running)
    {
        lock (buffListLock)
        {
            buffList.Clear();
            buffList.AddRange(running);
        }

        GuildBuffChangedEvent?.Invoke();
    }
}
