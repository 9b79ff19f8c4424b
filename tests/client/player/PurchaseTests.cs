using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class PurchaseTests : PlayTest
{
    const int MonthlyPass = 111;

    [Fact]
    public void Bought_diamonds_come_by_mail_twice_the_first_time()
    {
        Enter();
        var player = Player.Instance;
        var product = DataGame.Instance.CommonData.GetIapDatas(DataGame.GetMarketType(), IapType.IAP_DIAMOND)[0];
        player.FinishPurchase(false, product.ProductId);
        player.FinishPurchase(true, product.ProductId);
        Until(() => player.Storage.GetMailCount() >= 2, "the diamonds");
        Assert.Equal([product.Value, product.Value], player.Storage.GetAllMail().Select(static mail => (int)mail.Value));
    }

    [Fact]
    public void What_is_bought_while_the_connection_is_down_comes_with_the_next_login()
    {
        Enter();
        var product = DataGame.Instance.CommonData.GetIapDatas(DataGame.GetMarketType(), IapType.IAP_DIAMOND)[0];
        NetworkManager.Instance.Disconnect();
        Until(static () => !NetworkManager.Instance.IsConnected(), "the end of the connection");
        Player.Instance.FinishPurchase(true, product.ProductId);

        Enter();
        Until(static () => Player.Instance.Storage.GetMailCount() == 2, "the diamonds");
        Enter();
        Assert.Equal(2, Player.Instance.Storage.GetMailCount());
    }

    [Fact]
    public void Hundreds_of_letters_come_a_few_at_a_time()
    {
        Enter();
        for (var i = 0; i < 300; i++)
            Player.Instance.InsertMail("a gift", ItemType.GROCERY, 1, 100);
        Until(static () => Player.Instance.Storage.GetMailCount() >= 300, "the gifts");
        Assert.True(NetworkManager.Instance.IsConnected());
    }

    [Fact]
    public void A_mail_that_found_no_room_in_the_mailbox_is_sent_again_when_there_is_some()
    {
        Enter();
        Player.Instance.InsertMail("a gift", ItemType.GROCERY, 1, 100);
        Until(static () => Player.Instance.Storage.GetMailCount() == 1, "the gift");
        Server.Run("refuse INSERT_MAIL_REQ 2", static _ => { });
        Player.Instance.InsertMail("another gift", ItemType.GROCERY, 1, 100);
        Wait(1);
        Player.Instance.TakeMails(Player.Instance.Storage.GetAllMail());
        Until(static () => Player.Instance.Storage.GetAllMail() is [{ Title: "another gift" }], "the other gift", seconds: 5);
    }

    [Fact]
    public void A_letter_from_a_day_that_was_wrong_holds_up_no_later_one()
    {
        Enter();
        Clock.Now += TimeSpan.FromDays(3);
        Server.Run("refuse INSERT_MAIL_REQ 23", static _ => { });
        Player.Instance.InsertMail("an early gift", ItemType.GROCERY, 1, 100);
        Wait(1.1f);
        Clock.Now -= TimeSpan.FromDays(3);
        Enter();
        Until(static () => Player.Instance.Storage.GetMailCount() == 1, "the early gift", seconds: 5);
        Player.Instance.InsertMail("a gift", ItemType.GROCERY, 1, 100);
        Until(static () => Player.Instance.Storage.GetMailCount() == 2, "the gift", seconds: 5);
    }

    /// <summary>The next start finds the files as they were at the moment when the game was killed.</summary>
    [Fact]
    public void What_was_bought_and_taken_is_there_once_whenever_the_game_is_killed()
    {
        Enter();
        var product = Player.Products(IapType.IAP_DIAMOND)[0];
        foreach (var frames in new[] { 0, 1, 2, 5, 70 })
        {
            Kill(() => Player.Instance.Buy(product), frames);
            Until(static () => BinaryLog.Instance.Letters.All.Count == 0, "the server's word", seconds: 5);
            var bought = Player.Instance.CountBought(product);
            Assert.Equal(bought * product.ExtraRuby, Player.Instance.GetVipPoint());
            Assert.Equal(bought == 0 ? 0 : bought + 1, Player.Instance.Storage.GetAllMail().Count(mail => mail.Value >= product.Value));
        }

        foreach (var frames in new[] { 0, 1, 2, 5, 70 })
        {
            Player.Instance.InsertMail("a gift", ItemType.GROCERY, 1, 100);
            Until(static () => Gifts().Count > 0, "the gift");
            Wait(1.1f);
            var before = Player.Instance.GetItemCount(1);
            Kill(static () => Player.Instance.TakeMails(Gifts()), frames);
            Assert.Equal(before + 100, Player.Instance.GetItemCount(1) + Gifts().Sum(static mail => (long)mail.Value));
            Player.Instance.TakeMails(Gifts());
            Until(static () => Gifts().Count == 0, "the gift's end");
        }

        static List<MailProperty> Gifts() => Player.Instance.Storage.GetAllMail().FindAll(static mail => mail.Title == "a gift");
    }

    [Fact]
    public void The_gift_of_the_day_is_there_or_still_waits_whenever_the_game_is_killed()
    {
        Enter();
        foreach (var frames in new[] { 0, 1, 5, 30 })
        {
            Wait(1.1f);
            var day = Player.Instance.UserProperty.WeeklyAttendanceDay;
            Kill(Player.Instance.GiveWeeklyAttendanceReward, frames);
            Assert.True(Player.Instance.UserProperty.WeeklyAttendanceDay > day || Player.Instance.IsWeeklyAttendanceAvailable(),
                $"killed after {frames} frames");
            Clock.Now += TimeSpan.FromDays(1);
            Enter();
        }
    }

    [Fact]
    public void A_mail_that_the_server_did_not_hand_out_is_not_paid_later()
    {
        Enter();
        Player.Instance.InsertMail("a gift", ItemType.GROCERY, 1, 100);
        Until(static () => Player.Instance.Storage.GetMailCount() > 0, "the gift");
        Server.Run("refuse RECEIVE_MAIL_ITEM_REQ 23", static _ => { });
        Player.Instance.TakeMails(Player.Instance.Storage.GetAllMail());
        Wait(1);
        Server.Run($"unmail {Player.Instance.UserNo}", static _ => { });
        Wait(1);
        Enter();
        Wait(0.1f);
        Assert.Equal((0, 0), (Player.Instance.GetItemCount(1), Player.Instance.Storage.GetMailCount()));
    }

    [Fact]
    public void Passes_bans_and_daily_quests_end_by_themselves()
    {
        Enter();
        var (player, storage) = (Player.Instance, Player.Instance.Storage);
        var now = DataServer.Instance.GetServerTime();
        var hamper = DataGame.Instance.CommonData.GetIapDatas(DataGame.GetMarketType(), IapType.IAP_LIMITED_PACKAGE)[0].DataId;
        var rate = player.AbilityOpt.GoldRewardUp;
        player.UpdateItem(ItemType.IAP, MonthlyPass, 1, 0);
        player.UpdateItem(ItemType.IAP, hamper, 1, 0);
        player.updateAbilityOption();
        Assert.True(player.AbilityOpt.GoldRewardUp > rate);
        storage.SetBlock((byte)BlockReasonType.CHATBAN, now.AddSeconds(5));
        player.DoQuest(AchievementDataId.DAILY_SHOW_ADS, 1);
        var quest = storage.GetAchievement((int)AchievementDataId.DAILY_SHOW_ADS)!;
        quest.ResetTime = now.AddDays(-1);

        Until(() => storage.GetItem(ItemType.IAP, MonthlyPass) == null, "the end of the pass", 15);

        Assert.Equal((0, 0, (byte)BlockReasonType.NONE), (quest.RepeatCount, quest.Finished, storage.UserProp.BlockReason));
        Assert.Equal((null, rate), (storage.GetItem(ItemType.IAP, hamper), player.AbilityOpt.GoldRewardUp));
    }

    void Kill(Action action, int frames)
    {
        action();
        Wait(frames / 60f);
        Kill();
        Enter();
    }
}
