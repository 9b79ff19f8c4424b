namespace Kestrune;

/// <summary>Sends what the player types: a chat message or the coupon command.</summary>
public sealed partial class ChatManager
{
    const int TOO_MANY_CHAT_CHECK_COUNT = 3;
    const double TOO_MANY_CHAT_CHECK_TIME = 10, TOO_MANY_CHAT_BLOCK_TIME = 15;
    const string CouponCommand = "/coupon";

    readonly Queue<DateTime> prevChatTimes = new();
    InputField inputField = null!;
    Button confirmBtn = null!;
    DateTime chatBlockTime;

    /// <summary>What was sent last, until it is answered.</summary>
    string lastChatMsg = "";

    static DateTime Now => DataServer.Instance.GetServerTime();

    void confirmAction()
    {
        var text = PlainText.Of(inputField.Value);
        if (text == "")
            return;

        if (Player.Instance.UserName == GameLogic.Unnamed)
        {
            Player.Say("TEXT_PLEASE_CHANGE_USER_NAME");
            changeNickNamePopup.ActiveSelf = true;
        }
        else if (text.Length > ChatReqPacket.Longest)
            Player.Say("TEXT_CHAT_MESSAGE_LENGHT_EXCEED");
        else if (text != lastChatMsg && !TakesCoupon(text) && MayTalk(text))
        {
            SendPacket.Chat.ChatReq(getChatType(CurrentTab), SystemMsgType.NONE, ItemGrade.GRADE_None, text);
            lastChatMsg = text;
            prevChatTimes.Enqueue(Now);
        }
    }

    /// <summary>Handles the coupon command: "/coupon CODE" redeems the code, "/coupon" opens the coupon popup.</summary>
    bool TakesCoupon(string text)
    {
        var words = text.Split(' ');
        if (!text.StartsWith(CouponCommand, StringComparison.Ordinal) || words.Length > 2)
            return false;

        if (words.Length == 2)
        {
            SendPacket.Coupon.InstantCouponUseReq(words[1]);
            return true;
        }

        inputField.Value = "";
        Hide();
        ShowCouponPopup();
        return true;
    }

    bool MayTalk(string text)
    {
        var now = Now;
        if ((BlockReasonType)User.BlockReason == BlockReasonType.CHATBAN)
        {
            var seconds = (int)(User.BlockTime - now).TotalSeconds;
            Say(seconds < 0 ? "TEXT_CHATTING_BLOCKED_RELEASED" : "TEXT_CHATTING_BLOCKED", seconds);
            inputField.Value = "";
            return false;
        }

        if (now < chatBlockTime || IsFlood(now))
        {
            Say("TEXT_CHAT_TOO_MANY", (int)(chatBlockTime - now).TotalSeconds);
            return false;
        }

        if (!DataGame.Instance.CommonData.IsInsultText(text))
            return true;

        Player.Say("TEXT_PROFANITY_CANNOT_BE_USED");
        inputField.Value = "";
        return false;

        static void Say(string alias, int seconds) => Popup.Notification(DataText.Instance.GetTextValue(alias, seconds));
    }

    bool IsFlood(DateTime now)
    {
        if (prevChatTimes.Count < TOO_MANY_CHAT_CHECK_COUNT)
            return false;
        if ((now - prevChatTimes.Peek()).TotalSeconds >= TOO_MANY_CHAT_CHECK_TIME || DataGame.Instance.IsTestMode)
        {
            prevChatTimes.Dequeue();
            return false;
        }

        chatBlockTime = now.AddSeconds(TOO_MANY_CHAT_BLOCK_TIME);
        prevChatTimes.Clear();
        return true;
    }
}
