using static PACKET_RESULT;

namespace Kestrune;

/// <summary>What the player is told when the server refuses something.</summary>
public sealed partial class DataPlay
{
    const float ToastSeconds = 1;

    /// <summary>The text ids of refusals whose text has another name.</summary>
    static readonly Dictionary<PACKET_RESULT, string> SharedTexts = MakeSharedTexts();

    /// <summary>Refusals whose text id is their own name.</summary>
    static readonly HashSet<PACKET_RESULT> OwnTexts =
    [
        CREATE_GUILD_FAIL_INVALID_GUILD_NAME, CREATE_GUILD_FAIL_DUPLICATED_GUILD_NAME, CREATE_GUILD_FAIL_COST_NOT_ENOUGH,
        APPLY_GUILD_FAIL_NO_INVITED_USER, APPLY_GUILD_FAIL_APPLYING_COUNT_EXCEEDED, REFUSE_GUILD_ADMISSION_FAIL_NO_GUILD_LEADER,
        INVITE_GUILD_FAIL_ALREADY_INVITED, INVITE_GUILD_FAIL_INVALID_USER_NAME, INVITE_GUILD_FAIL_DIFFERENT_SERVER,
        LEAVE_GUILD_FAIL_NO_GUILD_MEMBER, DISBAND_GUILD_FAIL_NO_GUILD_MEMBER, DISBAND_GUILD_FAIL_GUILD_MEMBER_EXISTS,
        CHANGE_GUILD_NOTCIE_FAIL_INVALID_NOTICE, CHANGE_GUILD_MEMBER_GRADE_FAIL_TARGET_NO_GUILD_MEMBER,
        CHANGE_GUILD_MEMBER_GRADE_FAIL_SAME_GRADE, CHANGE_GUILD_MEMBER_GRADE_FAIL_CO_LEADER_EXCEEDED,
        PURCHASE_GUILD_BUFF_FAIL_NOT_ENOUGHT_ITEM, SEARCH_GUILD_FAIL_NO_GUILD,
    ];

    public void OnPacketFail(PACKET_RESULT result)
    {
        switch (result)
        {
            case REQUEST_LEAGUE_BATTLE_FAIL_NO_USER:
                // The battle continues against another opponent.
                break;
            case CONNECT_INVALID_GUID when Player.LoadLocalCopy() is { } own:
                BringBack(own);
                break;
            case CONNECT_INVALID_GUID:
                Popup.ShowOKCancel(Popup.DefaultSize, DataText.Instance.GetText("TEXT_INVALID_USER_ID_TITLE"),
                    DataText.Instance.GetText("TEXT_INVALID_USER_ID_DESC"), TextAlign.Center,
                    static () => Links.OpenLast(LetterToSupport()), CreateNewAccount, "TEXT_CC_QUESTION", "TEXT_CREATE_NEW_CHARACTER");
                break;
            case CONNECT_BANNED or CONNECT_BANNED_TEMP:
                TellLast(Popup.DefaultSize, $"TEXT_NOTIFICATION_{result}_TITLE", $"TEXT_NOTIFICATION_{result}_DESC");
                break;
            case CONNECT_DUPLICATED:
                TellLast(Popup.ExpandedSize, $"TEXT_NOTIFICATION_{result}_TITLE", $"TEXT_NOTIFICATION_{result}_DESC", TextAlign.Left);
                break;
            case REPORT_CHAT_VIOLATION_FAIL_LEVEL_LIMIT:
                Popup.ShowNotification(ChatViolationReport.FirstStageText, ToastSeconds);
                break;
            default:
                Popup.ShowNotification(ToastOf(result), ToastSeconds);
                break;
        }
    }

    /// <summary>Handles a failed login. Except for refused names and reasons with a dialog of their own, it ends the game.</summary>
    public void OnLoginFail(PACKET_RESULT result)
    {
        var isNameRefused = result is CREATE_USER_CONFLICT_NAME or CREATE_USER_WRONG_NAME;
        if (isNameRefused && isComingBack)
            SendPacket.Connect.CreateUserReq("", 1, DataGame.Instance.ClientStoredData.Language);
        else if (isNameRefused || result is CONNECT_INVALID_GUID or CONNECT_BANNED or CONNECT_BANNED_TEMP or CONNECT_DUPLICATED)
            OnPacketFail(result);
        else
            TellLast(Popup.DefaultSize, "TEXT_LOGIN_FAIL_TITLE", "TEXT_LOGIN_FAIL_DESC");
    }

    /// <summary>A link that opens a mail to the support, with the data needed to find the player.</summary>
    public static string LetterToSupport()
    {
        const string line = "________";
        var device = Game.Setup.Device;
        var body = string.Join('\n',
            DataText.Instance.GetText("TEXT_REPORT_BODY"), "", "", "", line, "Game : Sardove", "",
            $"UserNo : {Player.Instance.UserNo}", "", $"Nickname : {Player.Instance.UserName}", "",
            $"Device Model : {device.Model}", "", $"Device OS : {device.System}", "", line, "");
        return $"mailto:{Deployment.Current.SupportMail}" +
            $"?subject={Uri.EscapeDataString(DataText.Instance.GetText("TEXT_REPORT_TITLE"))}&body={Uri.EscapeDataString(body)}";
    }

    static void CreateNewAccount()
    {
        DataGame.Instance.ClientStoredData.Init();
        DataGame.Instance.ClientStoredData.SetLanguage();
        DataGame.Instance.SaveClientStoredData();
        ConnectToServer();
    }

    static void VersionNotMatched() =>
        TellLast(Popup.DefaultSize, "TEXT_NOTMATCH_VERSION_TITLE", "TEXT_NOTMATCH_VERSION_CONTENT_1",
            onClickOK: static () => Links.OpenLast(StoreReviewURL));

    public static string ToastOf(PACKET_RESULT result) =>
        SharedTexts.TryGetValue(result, out var alias) ? DataText.Instance.GetText(alias)
        : OwnTexts.Contains(result) ? DataText.Instance.GetText($"{result}")
        : $"ErrorCode:{result:D}";

    static Dictionary<PACKET_RESULT, string> MakeSharedTexts()
    {
        var texts = new Dictionary<PACKET_RESULT, string>();
        Add("TEXT_NOTIFICATION_ERROR", ERROR, DB_ERROR);
        Add("TEXT_NOTIFICATION_INVALID_PARAMETER", INVALID_PARAMETER);
        Add("TEXT_REPORT_CHAT_VIOLATION_OK", REPORT_CHAT_VIOLATION_FAIL_LIST_IS_FULL, REPORT_CHAT_VIOLATION_FAIL_ALREADY_REQUESTED);
        Add("COMMON_GUILD_FAIL_GUILD_ALREADY_JOINED", CREATE_GUILD_FAIL_GUILD_ALREADY_JOINED, APPLY_GUILD_FAIL_GUILD_ALREADY_JOINED,
            ACCEPT_GUILD_ADMISSION_FAIL_GUILD_ALREADY_JOINED, INVITE_GUILD_FAIL_GUILD_ALREADY_JOINED,
            REFUSE_GUILD_INVITATION_FAIL_GUILD_ALREADY_JOINED);
        Add("COMMON_GUILD_FAIL_REJOINED_TIME_LIMIT", CREATE_GUILD_FAIL_REJOINED_TIME_LIMIT, APPLY_GUILD_FAIL_REJOINED_TIME_LIMIT);
        Add("COMMON_GUILD_FAIL_INVALID_NOTICE", CREATE_GUILD_FAIL_INVALID_NOTICE, UPDATE_GUILD_INFO_FAIL_INVALID_NOTICE);
        Add("COMMON_GUILD_FAIL_GUILD_MEMBER_FULL",
            APPLY_GUILD_FAIL_GUILD_MEMBER_FULL, ACCEPT_GUILD_ADMISSION_FAIL_GUILD_MEMBER_FULL, INVITE_GUILD_FAIL_GUILD_MEMBER_FULL);
        Add("APPLY_GUILD_FAIL_ALREADY_IN_WAITING_LIST",
            APPLY_GUILD_FAIL_ALREADY_IN_WAITING_LIST, INVITE_GUILD_FAIL_ALREADY_IN_WAITING_LIST);
        Add("COMMON_GUILD_FAIL_NOT_GUILD_MEMBER",
            ACCEPT_GUILD_ADMISSION_FAIL_NOT_GUILD_MEMBER, INVITE_GUILD_FAIL_NOT_GUILD_MEMBER, BANISH_GUILD_MEMBER_FAIL_NOT_GUILD_MEMBER,
            UPDATE_GUILD_INFO_FAIL_NOT_GUILD_MEMBER, CHANGE_GUILD_NOTCIE_FAIL_NOT_GUILD_MEMBER, CHANGE_GUILD_MEMBER_GRADE_FAIL_NOT_GUILD_MEMBER,
            UPDATE_GUILD_ATTENDANCE_FAIL_NOT_GUILD_MEMBER);
        Add("COMMON_GUILD_FAIL_NOT_IN_WAITING_LIST",
            ACCEPT_GUILD_ADMISSION_FAIL_NOT_IN_WAITING_LIST, REFUSE_GUILD_ADMISSION_FAIL_NOT_IN_WAITING_LIST);
        Add("COMMON_GUILD_FAIL_NO_AUTHORITY",
            ACCEPT_GUILD_ADMISSION_FAIL_NO_AUTHORITY, REFUSE_GUILD_ADMISSION_FAIL_NO_AUTHORITY, INVITE_GUILD_FAIL_NO_AUTHORITY,
            LEAVE_GUILD_FAIL_NO_AUTHORITY, DISBAND_GUILD_FAIL_NO_AUTHORITY, BANISH_GUILD_MEMBER_FAIL_NO_AUTHORITY,
            UPDATE_GUILD_INFO_FAIL_NO_AUTHORITY, CHANGE_GUILD_NOTCIE_FAIL_NO_AUTHORITY, CHANGE_GUILD_MEMBER_GRADE_FAIL_NO_AUTHORITY);

        PACKET_RESULT[] named =
        [
            CREATE_USER_CONFLICT_NAME, CREATE_USER_CONFLICT_GUID, CREATE_USER_WRONG_NAME, INSTANTCOUPON_INVALID_DATA,
            INSTANTCOUPON_ALREADY_USED, INSTANTCOUPON_EXPIRED, INSTANTCOUPON_TOO_EARLY, REPORT_CHAT_VIOLATION_FAIL_INVALID_USER_NAME,
            REPORT_CHAT_VIOLATION_FAIL_SELF_REPORT, REQUEST_DUEL_FAIL_NO_USER,
            REQUEST_DUEL_FAIL_LOWER_RANK, RANKING_REWARD_FAIL_NO_REWARD, RANKING_REWARD_FAIL_ALREADY_GET_REWARD,
        ];
        foreach (var result in named)
            texts[result] = $"TEXT_NOTIFICATION_{result}";
        return texts;

        void Add(string alias, params PACKET_RESULT[] results)
        {
            foreach (var result in results)
                texts[result] = alias;
        }
    }
}
