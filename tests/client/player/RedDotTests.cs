using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class RedDotTests(RichPlayer rich) : RulesTest
{
    [Fact]
    public void A_dot_follows_the_deed_that_makes_it_due()
    {
        rich.Begin(stage: (int)Data.GetRuleServer("CONTENTS_LIMIT_FOR_TATTOO") - 1, diamonds: 0);
        Lit(NotificationType.TATTOO_AVAILABLE, false);
        Player.UpdateStage();
        Lit(NotificationType.TATTOO_AVAILABLE, true);

        Lit(NotificationType.MEDAL_PROMOTION_AVAILABLE, false);
        Player.UpdateMoney(0, 1_000_000);
        Lit(NotificationType.MEDAL_PROMOTION_AVAILABLE, true);

        Storage.UpdateSP(CreatureType.KNIGHT, 3);
        Player.UpgradeStat(StatType.HP, 3);
        Lit(NotificationType.HERO_SP_REMAINED, false);
        Player.ResetSP();
        Lit(NotificationType.HERO_SP_REMAINED, true);

        Player.UpdateMoney(0, -Player.UserProperty.Diamond);
        Lit(NotificationType.MEDAL_PROMOTION_AVAILABLE, false);
    }

    [Fact]
    public void Only_what_a_player_may_read_and_wants_to_is_news()
    {
        rich.Begin(stage: (int)Data.GetRuleServer("CONTENTS_LIMIT_FOR_WHOLE_CHAT") - 1);
        Player.WholeChatList.Add(new() { UserNo = 8, Name = "Ben", ChatTime = rich.Clock.Now.DateTime });
        Player.RefreshChatDots();
        Lit(NotificationType.NEW_CHATTING, false);
        Player.UpdateStage();
        Lit(NotificationType.NEW_CHATTING, true);

        var settings = DataGame.Instance.ClientStoredData;
        settings.BlockUserList.Add("Ben");
        Player.RefreshChatDots();
        Lit(NotificationType.NEW_CHATTING, false);
        settings.BlockUserList.Clear();
        Player.ClearChatList(ChatType.WHOLE_CHAT);
    }

    static void Lit(NotificationType dot, bool due) => Assert.Equal((dot, due), (dot, ContentsNotification.Instance.IsContentsAvailable(dot)));
}
