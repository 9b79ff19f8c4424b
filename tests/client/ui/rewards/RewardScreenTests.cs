using Engine;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui.Rewards;

/// <summary>Every reward that waits for the player can be found by its red dot, and taken once.</summary>
public sealed class RewardScreenTests : PlayTest
{
    const string Signs = "Canvas Main/CanvasMain/Lower/Home";
    const string Windows = "Canvas Popup";

    static Player Player => Player.Instance;
    static long Diamonds => Player.UserProperty.Diamond;

    [Theory]
    [InlineData("Gifts/Achievement", "AchievementPopup/Panel/Content/List/Rows/Quest1/Button_Reward")]
    [InlineData("Gifts/Achievement", "AchievementPopup/Panel/Content/GetAll")]
    [InlineData("Gifts/PassPackage", "PassPackagePopup/Panel/Content/Ladder/List/Rewards/Reward/Button_FreeReward")]
    [InlineData("Friends/Vip", "VipPopup/Panel/Content/Gift/Get")]
    public void What_was_earned_is_taken_once(string sign, string button)
    {
        EnterAgain();
        HoldFights();
        Player.DoQuest(AchievementDataId.DAILY_LEAGUE_MATCH_WIN, 50);
        Player.DoQuest(AchievementDataId.PASS_DAILY_LEAGUE_MATCH_WIN_FREE, 20);
        Player.DoQuest(AchievementDataId.VIP_REWARD, 100);
        // A pass that is no longer sold keeps its rewards.
        DataGame.Instance.CommonData.GetPassData(default)![0].IapId = 0;
        Until(() => Find($"{Signs}/{sign}/Notify")!.Active, "the dot", seconds: 12);

        Tap($"{Signs}/{sign}");
        Wait(0.3f);
        var before = Diamonds;
        Tap($"{Windows}/{button}");
        var earned = Diamonds - before;
        Assert.True(earned > 0);
        Wait(0.3f);
        Tap($"{Windows}/{button}");
        Assert.Equal(earned, Diamonds - before);
    }

    [Theory]
    [InlineData("Damage", AchievementDataId.AD_BUFF_DAMAGE)]
    [InlineData("Hp", AchievementDataId.AD_BUFF_HP)]
    public void A_blessing_gives_what_its_text_shows_and_is_offered_again_after_its_end(string kind, AchievementDataId growth)
    {
        EnterAgain();
        HoldFights();
        Player.Storage.AddAchievement(new() { Id = (int)growth, SubId = 4 });
        Player.Storage.AddAchievement(new() { Id = (int)AchievementDataId.AD_BUFF_GOLD, SubId = 8 });
        Wait(0.1f);
        var before = Value();
        Tap(Signs + "/Gifts/BuffItem");
        Wait(0.3f);
        Assert.Equal("Gold x1.57", Shown($"{Windows}/AdBuffItem/Panel/Content/Rows/Gold/DescFrame/Desc"));
        var row = $"{Windows}/AdBuffItem/Panel/Content/Rows/{kind}/DescFrame/";
        Tap(row + "Button_Show");
        Wait(0.1f);
        Assert.EndsWith($" +{Value() - before:0.##}", Shown(row + "Desc"));
        Assert.False(Find(row + "Button_Show")!.Active);
        Player.RemoveExpired(DataServer.Instance.GetServerTime().AddHours(2));
        Wait(0.1f);
        Assert.True(Find(row + "Button_Show")!.Active);

        double Value() => Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.BattleParam is var hero && kind == "Hp" ? hero.Hp : hero.Damage;
    }

    [Fact]
    public void A_mail_that_the_server_does_not_hand_out_stays_in_the_mailbox()
    {
        EnterAgain();
        HoldFights();
        Player.InsertMail("hello", ItemType.DIAMOND, 0, 70);
        Player.InsertMail("bye", ItemType.DIAMOND, 0, 30);
        Until(() => Player.Storage.GetMailCount() >= 2, "the letters");
        var (letters, before) = (Player.Storage.GetMailCount(), Diamonds);
        Tap(Signs + "/Gifts/Mailbox");
        Wait(0.3f);

        Server.Run("refuse RECEIVE_MAIL_ITEM_REQ 23", static _ => { });
        Tap(Windows + "/MailPopup/Panel/Content/List/ItemList/Mail/Button_Get");
        Wait(1);
        Assert.Equal((letters, before), (Player.Storage.GetMailCount(), Diamonds));
        Assert.True(Find(Windows + "/MailPopup/Panel/Content/List/ItemList/Mail")!.ActiveSelf);

        Tap(Windows + "/MailPopup/Panel/Content/GetAll");
        Until(() => Player.Storage.GetMailCount() == 0, "the end of the letters");
        Assert.Equal(before + 100, Diamonds);
    }

    [Fact]
    public void The_mailbox_stays_at_the_end_of_its_list_after_the_last_mail_is_taken()
    {
        const int Letters = 60;
        EnterAgain();
        var first = Player.Storage.GetMailCount();
        for (var i = 1; i <= Letters; i++)
            Server.Run($"mail {Player.UserNo} DIAMOND 0 {i} letter {i}", static _ => { });
        Until(() => Player.Storage.GetMailCount() == first + Letters, "the letters");
        Tap(Signs + "/Gifts/Mailbox");
        Find(Windows + "/MailPopup/Panel/Content/List")!.Get<ScrollView>()!.VerticalPosition = 0;
        Wait(0.2f);
        TapAt(PlaceOf(LastShown().Find("Button_Get")!));
        Until(() => Player.Storage.GetMailCount() < first + Letters, "the letter");
        Wait(0.5f);
        Assert.DoesNotContain(Player.Storage.GetAllMail(), static mail => mail.Title == $"letter {Letters}");
        Assert.Equal($"letter {Letters - 1}", LastShown().Find("Content")!.Get<Text>()!.Value);
        Assert.InRange(LastShown().Parent!.Children.Count, 5, Letters / 3);

        static Node LastShown() => Find(Windows + "/MailPopup/Panel/Content/List/ItemList")!.Children.Last(static row => row.ActiveSelf);
    }

    [Fact]
    public void Closing_the_quests_repeatedly_shows_only_one_request_for_a_review()
    {
        EnterAgain();
        HoldFights();
        (Player.UserProperty.MaxStageNo, DataGame.Instance.ClientStoredData.ReviewShowingCount) = (250, 1);
        for (var asked = 2; asked <= 4; asked++)
        {
            Tap(Signs + "/Gifts/Achievement");
            Wait(0.3f);
            Game.Input.Back();
            Wait(0.3f);
            var questions = Find(Windows)!.Children.Count(static window => window.Get<RatingPopup>() != null);
            Assert.Equal((asked < 4 ? 1 : 0, Math.Min(asked, 3)), (questions, DataGame.Instance.ClientStoredData.ReviewShowingCount));
            Game.Input.Back();
            Wait(0.3f);
        }
    }

    [Fact]
    public void A_day_brings_one_gift_of_the_week_however_often_the_game_is_started_or_the_settings_are_loaded()
    {
        EnterAgain();
        DataGame.Instance.SaveClientStoredData();
        EnterAgain();
        SocialManager.Instance.SignInPlatform(static _ => SocialManager.Instance.SaveDataIntoPlatformCloud(null, null));
        Wait(0.3f);
        Tap(Windows + "/WeeklyAttendancePopup/Panel/Content/Get");
        var isLoaded = false;
        SocialManager.Instance.LoadDataFromPlatformCloud(() => isLoaded = true, null);
        Wait(0.3f);
        Assert.True(isLoaded);
        Game.Input.Back();
        EnterAgain();
        Assert.Equal((1, false, true), (Player.UserProperty.WeeklyAttendanceDay,
            Find(Windows + "/WeeklyAttendancePopup")!.Active, Find(Windows + "/AttendancePopup")!.Active));
    }

    [Fact]
    public void The_sign_in_book_can_be_opened_again_from_the_settings()
    {
        EnterAgain();
        Tap("Canvas Main/CanvasMain/TopMenuFrame/Setting");
        Tap(Windows + "/SettingPopup/Panel/Content/Menus/Button_Attendance");
        Wait(0.3f);
        Tap(Windows + "/AttendancePopup/Panel/Content/Get");
        Assert.Equal((1, false), (Player.UserProperty.AttendanceDay, Player.IsAttendanceAvailable()));
    }

    [Fact]
    public void The_wheel_pays_though_it_is_closed_while_it_turns()
    {
        EnterAgain();
        HoldFights();
        Find(Windows + "/RoulettePopup")!.ActiveSelf = true;
        Wait(0.3f);
        var before = Worth();
        Tap(Windows + "/RoulettePopup/Panel/Foot/Roll");
        Game.Input.Back();
        Wait(0.2f);
        Assert.NotEqual(before, Worth());

        Find(Windows + "/RoulettePopup")!.ActiveSelf = true;
        Wait(0.3f);
        Assert.True(Find(Windows + "/RoulettePopup/Panel/Foot/RollAd")!.Get<Button>()!.Interactable);
    }

    [Fact]
    public void A_refused_lottery_ticket_costs_nothing()
    {
        EnterAgain();
        var window = Windows + "/LotteryTicketPopup/Panel/Content/";
        Find(Windows + "/LotteryTicketPopup")!.ActiveSelf = true;
        Wait(0.3f);
        Tap(window + "Draw/Numbers/Number5");
        Server.Run("refuse BUY_LOTTERY_TICKETS_REQ 23", static _ => { });
        Tap(window + "Confirm");
        Wait(1);
        Assert.Equal("1/1", Shown(window + "Quota"));

        Tap(window + "Confirm");
        Until(static () => Player.Storage.GetLotteryTicketProperty().LotteryNumbers == 5, "the ticket");
        Wait(0.1f);
        Assert.Equal("0/1", Shown(window + "Quota"));

        // The lottery is drawn while its window is open.
        Assert.True(Find(window + "Draw/Numbers/Number5/Selected")!.Active);
        Server.Run("draw", static _ => { });
        Until(() => !Find(window + "Draw/Numbers/Number5/Selected")!.Active && Find(window + "Confirm")!.Active, "the end of the ticket", seconds: 3);
    }

    static string Worth()
    {
        var items = Player.Storage.ItemList.Values.SelectMany(static items => items.Values).Select(static item => $"{item.ItemId}:{item.Count}");
        return string.Join(' ', items.Append($"{Diamonds} {Player.UserProperty.Gold}"));
    }
}
