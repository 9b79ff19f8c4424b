using GameStruct;
using Server.Rules;

namespace Tests.Server;

/// <summary>Mails, coupons and the lottery: each reward is given only once.</summary>
public sealed class GiftTests() : ServerTest(("premium_buff", ["iap_data_id=7 duration=3"]))
{
    [Fact]
    public void A_mail_is_kept_until_its_owner_takes_it_and_its_amount_is_the_stored_one()
    {
        var id = Register("Rowan");
        var (player, other) = (Login(id), Join("Other"));
        var posted = Ask<InsertMailSuccessRes>(player, new InsertMailReq { MailProp = Mail(50) }).MailProp;
        Game.Leave(player);
        player = new();
        var mail = Ask<ConnectMailNotifyPacket>(player, new ConnectReqPacket { Guid = id }).MailList.Single();
        Assert.Equal((posted.InstanceId, 50, "Box"), (mail.InstanceId, mail.Value, mail.Title));

        posted.Value = 1e9;
        var request = new ReceiveMailItemReq { MailPropList = [posted, posted, null!] };
        Assert.Equal(PACKET_RESULT.INVALID_PARAMETER, Ask<ReceiveMailItemFailRes>(other, request).Result);
        Assert.Equal(50, Ask<ReceiveMailItemSuccessRes>(player, request).MailPropList.Single().Value);
        Assert.Equal(PACKET_RESULT.INVALID_PARAMETER, Ask<ReceiveMailItemFailRes>(player, request).Result);
    }

    [Fact]
    public void A_mail_that_is_sent_twice_arrives_once_even_after_it_has_been_taken()
    {
        var (player, letter) = (Join(), Mail(50));
        letter.InstanceId = 7;
        var posted = Ask<InsertMailSuccessRes>(player, new InsertMailReq { MailProp = letter }).MailProp;
        Ask<ReceiveMailItemSuccessRes>(player, new ReceiveMailItemReq { MailPropList = [posted] });
        letter = Mail(50);
        letter.InstanceId = 7;
        Assert.Equal(0, Ask<InsertMailSuccessRes>(player, new InsertMailReq { MailProp = letter }).MailProp.InstanceId);
    }

    [Fact]
    public void Invalid_mails_are_refused()
    {
        var player = Join();
        MailProperty[] wrong = [null!, new(), Mail(double.NaN), Mail(-1), Mail(1)];
        wrong[4].AttachItemType = (ItemType)99;
        Assert.All(wrong, mail =>
            Assert.Equal(PACKET_RESULT.INVALID_PARAMETER, Ask<InsertMailFailRes>(player, new InsertMailReq { MailProp = mail }).Result));
    }

    [Fact]
    public void Expired_mails_count_towards_the_limit_of_a_mailbox()
    {
        var (player, letter) = (Join(), Mail(1));
        letter.ExpiredTime = World.Now.AddDays(-1);
        var answers = Enumerable.Range(0, 600).Select(_ => Game.Handle(player, new InsertMailReq { MailProp = letter })).ToList();
        Assert.Equal(500, answers.Count(static answer => answer == PACKET_RESULT.SUCCESS));
    }

    [Theory]
    [InlineData(" welcome ", PACKET_RESULT.SUCCESS)]
    [InlineData("nothing", PACKET_RESULT.INSTANTCOUPON_INVALID_DATA)]
    [InlineData(null, PACKET_RESULT.INSTANTCOUPON_INVALID_DATA)]
    [InlineData("FIRSTDAY", PACKET_RESULT.INSTANTCOUPON_EXPIRED)]
    [InlineData("JUBILEE", PACKET_RESULT.INSTANTCOUPON_TOO_EARLY)]
    public void A_coupon_is_good_in_its_time_and_once_for_each_player(string? code, PACKET_RESULT expected)
    {
        foreach (var player in new[] { Join(), Join() })
        {
            Assert.Equal(expected, Game.Handle(player, new InstantCouponUseReqPacket { Code = code! }));
            if (expected == PACKET_RESULT.SUCCESS)
                Assert.Equal(PACKET_RESULT.INSTANTCOUPON_ALREADY_USED, Game.Handle(player, new InstantCouponUseReqPacket { Code = code! }));
        }
    }

    [Fact]
    public void A_clock_that_is_a_month_ahead_for_a_minute_deletes_no_mail()
    {
        Ask(Join(), new InsertMailReq { MailProp = Mail(50) });
        foreach (var (days, left) in new[] { (31, 1), (-31, 1), (9, 1), (1, 0) })
        {
            Clock.Now += TimeSpan.FromDays(days);
            Game.Tick();
            Assert.Equal((days, left), (days, database.Read($"SELECT 1 FROM mail", static _ => 1).Count));
        }
    }

    [Fact]
    public void The_lottery_divides_its_jackpot_among_the_winners()
    {
        var players = Enumerable.Range(1, 40).Select(i => Join($"Player{i}")).ToList();
        for (var i = 0; i < players.Count; i++)
        {
            var ticket = new BuyLotteryTicketsReqPacket { LotteryNumbers = 1 + i % 20 };
            Assert.Equal(10_100 + i * 100, Ask<LotteryInfoNotifyPacket>(players[i], ticket).LotteryWinnings);
        }

        Assert.IsType<BuyLotteryTicketsFailPacket>(Assert.Single(Ask(players[0], new BuyLotteryTicketsReqPacket { LotteryNumbers = 2 })));
        Assert.IsType<BuyLotteryTicketsFailPacket>(Assert.Single(Ask(Join(), new BuyLotteryTicketsReqPacket { LotteryNumbers = 21 })));

        Clock.Now += TimeSpan.FromDays(1);
        Game.Tick();
        var outboxes = players.ConvertAll(static player => player.TakeOutbox().ConvertAll(static message => message.Body));
        var draw = outboxes[0].OfType<LotteryDrawResultsNotifyPacket>().Single();
        Assert.Equal((7_000, 10_000), (draw.WinnerLotteryWinnings, draw.NextLotteryWinnings));
        Assert.Equal([$"Player{draw.LotteryNumbers}", $"Player{draw.LotteryNumbers + 20}"], draw.WinnerList);
        var prizes = outboxes.SelectMany(static outbox => outbox.OfType<InsertMailSuccessRes>());
        Assert.Equal([7000, 7000], prizes.Select(static mail => mail.MailProp.Value));
        Ask<BuyLotteryTicketsResPacket>(players[0], new BuyLotteryTicketsReqPacket { LotteryNumbers = 2 });
    }

    [Fact]
    public void A_premium_purchase_lengthens_the_buff_and_is_announced_to_everyone_within_a_minute()
    {
        var (buyer, other, began) = (Join("Buyer"), Join(), World.Now);
        for (var count = 1; count <= 2; count++)
        {
            var user = new UserProperty { LastUpdated = World.Now };
            var items = new Dictionary<ItemType, Dictionary<int, ItemProperty>>
            {
                [ItemType.IAP] = new() { [7] = new() { Count = count, ItemId = 7 }, [8] = new() { Count = count, ItemId = 7 } },
            };
            for (var times = 0; times < 2; times++)
                Ask(buyer, new PropertySyncReqPacket { Storage = new(false) { UserProp = user, ItemList = items } });
            if (count == 2)
            {
                Assert.Empty(other.TakeOutbox());
                Clock.Now += TimeSpan.FromMinutes(1);
                Game.Tick();
            }

            var told = Told<PremiumBuffNotifyPacket>(other);
            Assert.Equal((7, "Buyer", began.AddMinutes(3 * count)), (told.PremiumBuffId, told.UserName, told.PremiumBuffExpiredTime));
        }
    }

    MailProperty Mail(double value) =>
        new() { Title = "Box", AttachItemType = ItemType.DIAMOND, Value = value, ReceiveTime = World.Now, ExpiredTime = World.Now.AddDays(7) };
}
