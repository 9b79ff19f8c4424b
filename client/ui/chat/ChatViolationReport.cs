using System.Text.RegularExpressions;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>Reports a player to the server, or blocks their messages.</summary>
public sealed class ChatViolationReport : PopupBase
{
    InputField inputField = null!;
    Button violationReportBtn = null!;
    Button blockBtn = null!;
    Button blockUserListBtn = null!;
    Node chatBlockUser = null!;

    public void SetUser(string userName) => inputField.Value = userName;

    protected override void Built()
    {
        ProcessPacket.RecvFailPacketEvent += RecvFailPacketHandler;
        On(violationReportBtn, reportViolation);
        On(blockBtn, blockUser);
        On(blockUserListBtn, showBlockList);
    }

    protected override void Destroyed() => ProcessPacket.RecvFailPacketEvent -= RecvFailPacketHandler;

    static bool checkUserName(string userName)
    {
        if (Regex.IsMatch(GameLogic.Instance.RemoveWhiteSpace(userName), GameLogic.Instance.GetNameRegexPattern()))
            return true;

        Player.Say("TEXT_NOTIFICATION_CREATE_USER_WRONG_NAME");
        return false;
    }

    /// <summary>From which stage on others can be reported.</summary>
    static int FirstStage => (int)DataGame.Instance.CommonData.GetRuleServer("CONTENTS_LIMIT_FOR_CHAT_VIOLATION_REPORT");

    public static string FirstStageText =>
        DataText.Instance.GetTextValue("TEXT_NOTIFICATION_REPORT_CHAT_VIOLATION_FAIL_LEVEL_LIMIT", FirstStage);

    void reportViolation()
    {
        var (name, user) = (PlainText.Of(inputField.Value), Player.Instance.UserProperty);
        if (name == "" || !checkUserName(name))
            return;

        if (name == Player.Instance.UserName)
            Player.Say("TEXT_NOTIFICATION_REPORT_CHAT_VIOLATION_FAIL_SELF_REPORT");
        else if (user.MaxStageNo < FirstStage)
            Popup.Notification(FirstStageText);
        else if ((BlockReasonType)user.BlockReason != BlockReasonType.CHATBAN)
            SendPacket.Chat.ReportChatViolationREq(name);
    }

    void blockUser()
    {
        var (name, settings) = (PlainText.Of(inputField.Value), DataGame.Instance.ClientStoredData);
        if (name == "" || !checkUserName(name))
            return;

        Player.Say(
            name == Player.Instance.UserName ? "TEXT_CHATTING_BLOCK_FAIL_DO_NOT_BLOCK_SELF"
            : settings.IsBlockUser(name) ? "TEXT_CHATTING_BLOCK_FAIL_ALREADY_BLOCKED"
            : settings.BlockUserList.Count >= ClientStoredData.MAX_BLOCK_USER_COUNT ? "TEXT_CHATTING_BLOCK_FAIL_BLOCK_LIMIT_EXCEEDED"
            : settings.AddBlockUser(name) ? "TEXT_CHATTING_BLOCK_SUCCESS" : "TEXT_CHATTING_BLOCK_FAIL");
        Player.RefreshChatDots();
    }

    void showBlockList() => chatBlockUser.ActiveSelf = true;

    void RecvFailPacketHandler(PACKET_RESULT result)
    {
        if (result != PACKET_RESULT.REQUEST_LEAGUE_BATTLE_FAIL_NO_USER)
            inputField.Value = "";
    }
}

/// <summary>The list of blocked players.</summary>
public sealed class ChatBlockUser : PopupBase
{
    RowList itemList = null!;
    Text title = null!;

    static ClientStoredData Settings => DataGame.Instance.ClientStoredData;

    /// <param name="index">The player's place in the list.</param>
    public void unblock(int index)
    {
        Settings.RemoveBlockUser(Settings.BlockUserList[index]);
        Player.RefreshChatDots();
        updateList();
    }

    protected override void Visible()
    {
        base.Visible();
        updateList();
    }

    void updateList()
    {
        var names = Settings.BlockUserList;
        itemList.Show<ChatBlockUserListItem, string>(names, static (row, name) => row.Show(name));
        title.Value = $"{DataText.Instance.GetText("TEXT_BLOCK_LIST")} ({names.Count}/{ClientStoredData.MAX_BLOCK_USER_COUNT})";
    }
}

/// <summary>A blocked player, with the button that unblocks them.</summary>
public sealed class ChatBlockUserListItem : Component
{
    Text userName = null!;
    Button btnUnblock = null!;

    public void Show(string name) => userName.Value = name;

    protected override void Built() => On(btnUnblock, () => Node.GetAbove<ChatBlockUser>()!.unblock(Node.SiblingIndex));
}
