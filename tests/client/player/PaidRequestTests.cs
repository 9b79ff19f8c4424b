using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client;

/// <summary>
/// Kills the game between a request that costs or wins something and its answer, in one case together with the server. Afterwards the player must
/// have paid for exactly what the server has carried out.
/// </summary>
public sealed class PaidRequestTests : PlayTest
{
    const string Windows = "Canvas Popup";

    int names;

    [Fact]
    public void A_guild_buff_is_paid_exactly_when_the_guild_has_it()
    {
        Begin();
        Found();
        Until(static () => Guild.Instance.MemberList.Count == 1, "the guild");
        var ends = Clock.Now.DateTime;
        KillAround(() => Press("GuildBuffs", "Buffs/Buff/Button_Purchase2"), 200, () =>
        {
            var before = ends;
            ends = Guild.Instance.GetGuildBuff(1)?.BuffExpiredTime ?? before;
            return (ends - before) / TimeSpan.FromMinutes(DataGame.Instance.CommonData.GetGuildBuffData(1)!.BuffTime);
        });
    }

    [Fact]
    public void A_guild_is_paid_exactly_when_it_is_founded()
    {
        Begin();
        KillAround(Found, 500, () =>
        {
            if (Player.Instance.UserProperty.GuildNo == 0)
                return 0;

            SendPacket.Guild.DisbandGuildReq();
            Until(static () => Player.Instance.UserProperty.GuildNo == 0, "the end of the guild");
            Clock.Now += TimeSpan.FromDays(2);
            return 1;
        });
    }

    [Fact]
    public void A_new_name_is_paid_exactly_when_the_player_has_it()
    {
        Begin();
        var name = "";
        KillAround(() => Type("ChangeUserName", name = $"Ada{names++}"), 100, () =>
        {
            Assert.Equal(Player.Instance.UserName, Server.Game.World.Accounts.Find(Player.Instance.UserNo)!.User.UserName);
            return Player.Instance.UserName == name ? 1 : 0;
        });
    }

    [Fact]
    public void A_name_and_a_prize_are_requested_once_however_often_the_button_is_pressed()
    {
        Begin();
        SendPacket.Server.RaidResultReq(5000);
        Wait(0.5f);
        Server.Run("settle", static _ => { });
        Wait(0.5f);
        Server.Run("mute true", static _ => { });
        for (var presses = 0; presses < 2; presses++)
        {
            Type("ChangeUserName", "Ada");
            foreach (var window in new[] { "RaidRankingReward", "DuelRankingReward" })
            {
                Press(window, "Button_GetReward");
                // The loading overlay ends without an answer.
                Wait(16);
                PopupManager.Instance.CloseAll();
            }
        }

        Assert.Equal([PROTOCOL.CHANGE_NICKNAME_REQ, PROTOCOL.GET_RAID_RANKING_REWARD_REQ, PROTOCOL.GET_DUEL_RANKING_REWARD_REQ],
            BinaryLog.Instance.Requests.All.Select(static request => request.Id));
    }

    [Fact]
    public void A_raid_that_counts_is_rewarded()
    {
        Begin();
        var counted = 0d;
        KillAround(static () => SendPacket.Server.RaidResultReq(5000), -40, () =>
        {
            var before = counted;
            counted = Server.Game.World.Accounts.Find(Player.Instance.UserNo)!.State.RaidRankingProp.TotalDamage;
            Clock.Now += TimeSpan.FromDays(1);
            return (counted - before) / 5000;
        });
    }

    [Fact]
    public void After_a_login_the_player_sees_what_has_become_of_earlier_requests()
    {
        Begin();
        SendPacket.Server.RaidResultReq(5000);
        Wait(0.5f);
        Server.Run("settle", static _ => { });
        Server.Run("mute true", static _ => { });
        SendPacket.Server.GetRaidRankingRewardReq(RaidType.PERSONAL);
        SendPacket.Server.GetDuelRankingRewardReq();
        SendPacket.Server.RaidResultReq(6000);
        SendPacket.Coupon.InstantCouponUseReq("none");
        Wait(0.1f);
        Kill();
        Restart(static () => { });

        EnterAgain();
        var refusal = DataText.Instance.GetText("TEXT_NOTIFICATION_INSTANTCOUPON_INVALID_DATA");
        Until(() => Find("Canvas Top")!.Children.Any(toast => toast.Find("Text")?.Get<Text>()?.Value == refusal), refusal, seconds: 5);
        var (duels, raids) = (Player.Instance.Storage.RankingProp, Player.Instance.Storage.RaidRankingProp);
        Assert.Equal((1, 1, 6000d), ((int)duels.GetReward, (int)raids.GetReward, raids.CurrentDamage));
    }

    [Fact]
    public void Requests_sent_at_the_same_time_are_all_carried_out()
    {
        Begin();
        var now = DataServer.Instance.GetServerTime();
        foreach (var damages in new[] { new[] { 5000, 6000 }, [7000] })
        {
            DataServer.Instance.SetServerTime(now);
            foreach (var damage in damages)
                SendPacket.Server.RaidResultReq(damage);
            Until(static () => BinaryLog.Instance.Requests.All.Count == 0, "the answers", seconds: 5);
        }

        Assert.Equal(18_000, Server.Game.World.Accounts.Find(Player.Instance.UserNo)!.State.RaidRankingProp.TotalDamage);
    }

    [Fact]
    public void A_duel_that_the_server_knows_nothing_of_gives_its_entry_back()
    {
        Begin();
        var (own, whole) = (Player.Instance.Storage, ContentEntry.Duel.Left());
        own.UpdateContentQuota(ContentQuotaType.DUEL_FREE_ENTRANCE, 1, Clock.Now.DateTime, whole - 1);
        SendPacket.Server.FinishDuelReq(own.UserNo, 1);
        Until(() => ContentEntry.Duel.Left() == whole, "the entry", seconds: 5);
    }

    [Fact]
    public void A_lottery_ticket_uses_the_daily_entry_exactly_when_it_is_bought()
    {
        Begin();
        var turns = new Quota(ContentQuotaType.LOTTERY);
        KillAround(() => Press("LotteryTicketPopup", "Draw/Numbers/Number7", "Confirm"), 1, () =>
        {
            var number = Player.Instance.Storage.GetLotteryTicketProperty().LotteryNumbers;
            Assert.Equal(number, Server.Game.World.Ledger.TicketOf(Player.Instance.UserNo));
            Clock.Now += TimeSpan.FromDays(1);
            Player.Instance.checkContentQuotaExpiredTime();
            Until(static () => Player.Instance.Storage.GetLotteryTicketProperty().LotteryNumbers == 0, "the draw");
            return number / 7;
        }, () => turns.Left);
    }

    void Begin()
    {
        EnterAgain();
        Player.Instance.UpdateMoney(0, 10_000);
        Wait(1);
    }

    /// <param name="countDone">Returns how often the server has carried out the request since the last call.</param>
    void KillAround(Action tap, long price, Func<double> countDone, Func<long>? purse = null)
    {
        purse ??= static () => Player.Instance.UserProperty.Diamond;
        // The game is killed while the answer is under way, when it has arrived but is not saved, and when no answer comes.
        foreach (var (frames, isHeard) in new[] { (1, true), (2, true), (5, false) })
        {
            PopupManager.Instance.CloseAll();
            var before = purse();
            if (!isHeard)
                Server.Run("mute true", static _ => { });
            tap();
            Wait(frames / 60f);
            Kill();
            if (!isHeard)
                Restart(static () => { });

            EnterAgain();
            Until(static () => BinaryLog.Instance.Requests.All.Count == 0, "the answer", seconds: 5);
            Wait(0.1f);
            var left = purse();
            Assert.Equal((frames, before - price * Math.Round(countDone())), (frames, left));
        }
    }

    void Found()
    {
        const string Form = "Panel/Content/Form";
        Find($"{Windows}/GuildCreation")!.ActiveSelf = true;
        Wait(0.3f);
        Find($"{Windows}/GuildCreation/{Form}/Name")!.Get<InputField>()!.Value = $"Otters{names++}";
        Tap($"{Windows}/GuildCreation/{Form}/Emblem/Select");
        Wait(0.3f);
        Tap(Windows + "/GuildMarks/Panel/Content/List/Marks/Mark");
        Tap(Windows + "/GuildMarks/Panel/Content/Button_Select");
        Wait(0.3f);
        Tap($"{Windows}/GuildCreation/{Form}/Confirm");
    }

    void Type(string window, string text)
    {
        var path = $"{Windows}/{window}";
        Find(path)!.ActiveSelf = true;
        Wait(0.3f);
        Find(path + "/Panel/Content/Input")!.Get<InputField>()!.Value = text;
        Tap(path + "/Panel/Content/Confirm");
    }

    void Press(string window, params string[] buttons)
    {
        Find($"{Windows}/{window}")!.ActiveSelf = true;
        Wait(0.3f);
        foreach (var button in buttons)
            Tap($"{Windows}/{window}/Panel/Content/{button}");
    }
}
