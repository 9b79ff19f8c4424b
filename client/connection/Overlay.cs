using static PROTOCOL;

namespace Kestrune;

/// <summary>The requests that show the loading overlay until their answer or refusal arrives.</summary>
static class Overlay
{
    static readonly HashSet<PROTOCOL> Requests =
    [
        VERSION_REQ, DOWNLOAD_DATA_REQ, CREATE_USER_REQ, CONNECT_REQ, INSTANTCOUPON_USE_REQ, STAGE_RANKING_REQ, RECEIVE_MAIL_ITEM_REQ,
        REPORT_CHAT_VIOLATION_REQ, SEARCH_DUEL_TARGET_REQ, REQUEST_DUEL_REQ, FINISH_DUEL_REQ, DUEL_RANKING_REQ,
        GET_DUEL_RANKING_REWARD_REQ, GET_RAID_RANKING_REWARD_REQ, RAID_RANKING_REQ, RAID_RESULT_REQ, CREATE_GUILD_REQ, APPLY_GUILD_REQ,
        ACCEPT_GUILD_ADMISSION_REQ, REFUSE_GUILD_ADMISSION_REQ, INVITE_GUILD_REQ, REFUSE_GUILD_INVITATION_REQ, LEAVE_GUILD_REQ,
        DISBAND_GUILD_REQ, BANISH_GUILD_MEMBER_REQ, UPDATE_GUILD_INFO_REQ, CHANGE_GUILD_NOTICE_REQ, CHANGE_GUILD_MEMBER_GRADE_REQ,
        GET_GUILD_RECOMMENDATION_REQ, SEARCH_GUILD_REQ, UPDATE_GUILD_ATTENDANCE_REQ, TOWER_RANKING_REQ, TOWER_RESULT_REQ,
        BUY_LOTTERY_TICKETS_REQ, GUILD_RAID_RANKING_REQ, DELETE_USER_REQ,
    ];

    // An answer's id is its request's plus 1, a refusal's plus 2. DOWNLOAD_DATA has no refusal, and its answer doesn't end the overlay.
    static readonly HashSet<PROTOCOL> Answers =
    [
        .. Requests.SelectMany(static request => new[] { request + 1, request + 2 }).Except([DOWNLOAD_DATA_RES, CREATE_USER_REQ]),
        BATTLE_POWER_RANKING_RES, BATTLE_POWER_RANKING_FAIL,
    ];

    public static bool Begins(PROTOCOL request) => Requests.Contains(request);

    public static bool Ends(PROTOCOL answer) => Answers.Contains(answer);
}
