using Engine.Text;
using Ostrel;
using static PROTOCOL;

namespace Kestrune;

/// <summary>
/// Routes every message of the server to the player's state, to the guild or, as an event, to the screens. A refusal is first shown to the player
/// and then raised as an event.
/// </summary>
public sealed class ProcessPacket : IPacketHandler
{
    /// <summary>Who handles a message. A silent failure is shown to the player, but doesn't raise <see cref="RecvFailPacketEvent"/>.</summary>
    enum Route { None, Player, Guild, Event, Failure, SilentFailure }

    static readonly Dictionary<PROTOCOL, (Route To, bool Raises)> Routes = MakeRoutes();

    public delegate void RecvSuccessPacketHandler(PROTOCOL protocol, CPacket msg);
    public delegate void RecvFailPacketHandler(PACKET_RESULT result);
    public delegate void RefusedHandler(PROTOCOL protocol);

    /// <summary>If the player or the guild has handled the message, subscribers only redraw; otherwise one of them reads its body.</summary>
    public static event RecvSuccessPacketHandler? RecvSuccessPacketEvent;
    public static event RecvFailPacketHandler? RecvFailPacketEvent;

    /// <summary>Raised with the id of the refusal, for code that waits for the answer to one request.</summary>
    public static event RefusedHandler? RefusedEvent;

    public void on_recv(CPacket msg)
    {
        var protocol = (PROTOCOL)msg.protocol_id;
        try
        {
            Handle(protocol, msg);
        }
        catch (Exception e)
        {
            // An error in one message must not stop the later ones.
            Game.Log($"error: {protocol}: {e}");
        }

        msg.Clear();
        NetworkManager.Instance.NetworkLoading(protocol);
    }

    static void Handle(PROTOCOL protocol, CPacket msg)
    {
        var (to, raises) = Routes.GetValueOrDefault(protocol);
        var request = KeptRequests.Settle(protocol);
        if (protocol == request?.Id + 2)
            Player.Instance.ReturnPrice(KeptRequests.BodyOf(request!));
        if (request?.IsLate == true)
        {
            // Of the refusals, only those of something that the player has typed are shown.
            if (to == Route.Failure)
                Popup.Notification(DataPlay.ToastOf(ReasonOf(msg)));
            else
                Player.Instance.TakeLate(MessageBodies.Read(msg));
            return;
        }

        switch (to)
        {
            case Route.Player:
                Player.Instance.ProcessPacket(msg);
                break;
            case Route.Guild:
                Guild.Instance.ProcessPacket(msg);
                break;
            case Route.Failure or Route.SilentFailure:
                var reason = ReasonOf(msg);
                Game.Log($"refused: {protocol}, {reason}");
                if (protocol is CREATE_USER_FAIL or CONNECT_FAIL)
                    DataPlay.Instance.OnLoginFail(reason);
                else
                    DataPlay.Instance.OnPacketFail(reason);
                if (to == Route.Failure)
                    RecvFailPacketEvent?.Invoke(reason);
                RefusedEvent?.Invoke(protocol);
                break;
            case Route.None:
                HandleOther(protocol, msg);
                break;
        }

        if (raises)
            RecvSuccessPacketEvent?.Invoke(protocol, msg);
    }

    static void HandleOther(PROTOCOL protocol, CPacket msg)
    {
        if (protocol is not (VERSION_RES or VERSION_FAIL or DOWNLOAD_DATA_RES or CREATE_USER_RES or INSTANTCOUPON_USE_RES or DELETE_USER_RES
            or REPORT_CHAT_VIOLATION_RES or FINISH_DUEL_NOTIFY or SERVER_MAINTENANCE_NOTIFY))
            return;

        switch (MessageBodies.Read(msg))
        {
            case VersionSuccessResPacket { CommonDataVersions: { } versions }:
                DataPlay.Instance.OnVersions(versions);
                break;
            case VersionFailResPacket fail:
                Game.Log($"refused: {protocol}, {fail.Result}");
                DataPlay.Instance.OnVersionFail(fail.Result);
                break;
            case DownloadDataSuccessResPacket { Data: not null } table:
                DataPlay.Instance.OnTable(table.Type, table.Data);
                break;
            case CreateUserSuccessResPacket { Guid: { Length: > 0 } guid }:
                DataPlay.Instance.OnUserCreated(guid);
                break;
            case InstantCouponUseSuccessResPacket { Reward: not null } coupon:
                OnCoupon(coupon.Reward, msg);
                break;
            case FinishDuelNotifyPacket duel:
                OnDefeated(duel, msg);
                break;
            case ServerMaintenanceNotifyPacket:
                Popup.ShowOKCancel(Popup.DefaultSize, DataText.Instance.GetText("TEXT_SERVER_MAINTENANCE_TITLE"),
                    DataText.Instance.GetText("TEXT_SERVER_MAINTENANCE_DESC"), TextAlign.Center, null, null);
                break;
            case null when protocol == DELETE_USER_RES:
                DataPlay.Instance.OnUserDeleted();
                break;
            case null when protocol == REPORT_CHAT_VIOLATION_RES:
                Player.Say("TEXT_REPORT_CHAT_VIOLATION_OK");
                break;
        }
    }

    static void OnCoupon(RewardData reward, CPacket msg)
    {
        Player.Instance.GiveReward(reward);
        Player.ShowItemAcquisitionNotification(reward, Popup.UsualSeconds);
        RecvSuccessPacketEvent?.Invoke(INSTANTCOUPON_USE_RES, msg);
        ClientLogging.Instance.Send($"AD, CP, val:{reward.Value}, cur:{Player.Instance.UserProperty.Diamond}", ClientLoggingType.NONE);
    }

    // Another player has won a duel against this player, who did not take part in it.
    static void OnDefeated(FinishDuelNotifyPacket duel, CPacket msg)
    {
        var storage = Player.Instance.Storage;
        var rank = storage.GetRankingProperty().Rank;
        storage.UpdateDuelRank(duel.CurrentRank);
        Popup.Notification(DataText.Instance.GetTextValue("TEXT_DUEL_DEFEATED", Markup.Escape(duel.ChallengerName ?? ""), rank, duel.CurrentRank));
        RecvSuccessPacketEvent?.Invoke(FINISH_DUEL_NOTIFY, msg);
    }

    static PACKET_RESULT ReasonOf(CPacket refusal)
    {
        var body = MessageBodies.Read(refusal);
        return (PACKET_RESULT?)body?.GetType().GetField("Result")?.GetValue(body) ?? PACKET_RESULT.ERROR;
    }

    static Dictionary<PROTOCOL, (Route, bool)> MakeRoutes()
    {
        var routes = new Dictionary<PROTOCOL, (Route, bool)>();
        foreach (var id in MessageTypes.Snapshots)
            routes[id] = (Route.Player, id is CONNECT_RAKING_NOTIFY or CONNECT_RAID_RAKING_NOTIFY);

        Add(Route.Player, false,
            CONNECT_RES, USER_BLOCK_NOTIFY, CHANGE_NICKNAME_RES, INSERT_MAIL_RES, RECEIVE_MAIL_ITEM_RES, DELETE_MAIL_NOTIFY,
            LOTTERY_DRAW_RESULTS_NOTIFY, LOTTERY_INFO_NOTIFY, CHAT_NOTIFY);
        Add(Route.Player, true,
            SEARCH_DUEL_TARGET_RES, GET_DUEL_RANKING_REWARD_RES, GET_RAID_RANKING_REWARD_RES, BUY_LOTTERY_TICKETS_RES);
        Add(Route.Guild, true,
            CREATE_GUILD_RES, APPLY_GUILD_RES, GUILD_INFO_NOTIFY, GUILD_MEMBER_LIST_NOTIFY, GUILD_ADMISSION_WAITING_LIST_NOTIFY,
            ACCEPT_GUILD_ADMISSION_RES, ACCEPT_GUILD_ADMISSION_NOTIFY, REFUSE_GUILD_ADMISSION_RES, REFUSE_GUILD_ADMISSION_NOTIFY,
            REFUSE_GUILD_INVITATION_RES, LEAVE_GUILD_RES, DISBAND_GUILD_RES, BANISH_GUILD_MEMBER_NOTIFY, UPDATE_GUILD_INFO_RES,
            CHANGE_GUILD_NOTICE_RES, GET_GUILD_RECOMMENDATION_RES, SEARCH_GUILD_RES, PURCHASE_GUILD_BUFF_RES, GUILD_BUFF_NOTIFY);
        Add(Route.Guild, false, GUILD_INVITATION_LIST_NOTIFY);
        Add(Route.Event, true,
            STAGE_RANKING_RES, BATTLE_POWER_RANKING_RES, CHAT_RES, PREMIUM_BUFF_NOTIFY, REQUEST_DUEL_RES, FINISH_DUEL_RES, DUEL_RANKING_RES,
            RAID_RANKING_RES, RAID_RESULT_RES, INVITE_GUILD_RES, BANISH_GUILD_MEMBER_RES, CHANGE_GUILD_MEMBER_GRADE_RES, TOWER_RANKING_RES,
            TOWER_RESULT_RES, GUILD_RAID_RANKING_RES, REQUEST_LEAGUE_BATTLE_RES);
        Add(Route.Failure, false,
            CREATE_USER_FAIL, INSTANTCOUPON_USE_FAIL, CHANGE_NICKNAME_FAIL, STAGE_RANKING_FAIL, BATTLE_POWER_RANKING_FAIL, CHAT_FAIL,
            REPORT_CHAT_VIOLATION_FAIL, REQUEST_DUEL_FAIL, CREATE_GUILD_FAIL, INVITE_GUILD_FAIL, UPDATE_GUILD_INFO_FAIL,
            CHANGE_GUILD_NOTICE_FAIL, SEARCH_GUILD_FAIL, REQUEST_LEAGUE_BATTLE_FAIL);
        Add(Route.SilentFailure, false,
            CONNECT_FAIL, INSERT_MAIL_FAIL, RECEIVE_MAIL_ITEM_FAIL, SEARCH_DUEL_TARGET_FAIL, FINISH_DUEL_FAIL, DUEL_RANKING_FAIL,
            GET_DUEL_RANKING_REWARD_FAIL, GET_RAID_RANKING_REWARD_FAIL, RAID_RANKING_FAIL, RAID_RESULT_FAIL, APPLY_GUILD_FAIL,
            ACCEPT_GUILD_ADMISSION_FAIL, REFUSE_GUILD_ADMISSION_FAIL, REFUSE_GUILD_INVITATION_FAIL, LEAVE_GUILD_FAIL, DISBAND_GUILD_FAIL,
            BANISH_GUILD_MEMBER_FAIL, CHANGE_GUILD_MEMBER_GRADE_FAIL, GET_GUILD_RECOMMENDATION_FAIL, TOWER_RANKING_FAIL, TOWER_RESULT_FAIL,
            PURCHASE_GUILD_BUFF_FAIL, BUY_LOTTERY_TICKETS_FAIL, GUILD_RAID_RANKING_FAIL, DELETE_USER_FAIL);
        return routes;

        void Add(Route to, bool raises, params PROTOCOL[] ids)
        {
            foreach (var id in ids)
                routes[id] = (to, raises);
        }
    }
}
