using System.Globalization;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui.Rewards;

/// <summary>A month of a player who visits at noon, in the evening and at midnight, and takes every reward with a red dot.</summary>
public sealed class MonthTests : PlayTest
{
    const int Days = 30;
    const string Signs = "Canvas Main/CanvasMain/Lower/Home/", Windows = "Canvas Popup/";

    static readonly (string Sign, string Window)[] Doors =
    [
        ("Gifts/Achievement", "AchievementPopup"), ("Gifts/PassPackage", "PassPackagePopup"), ("Friends/Vip", "VipPopup"),
        ("Gifts/Mailbox", "MailPopup"),
    ];

    static readonly string[] Watched =
        [.. Doors.Select(static door => door.Window), "EventPopup", "RoulettePopup", "LotteryTicketPopup", "AdBuffItem", "AttendancePopup"];

    static readonly string[] Buttons = ["Button_Reward", "Button_FreeReward", "Button_PaidReward", "Button_Get", "Get"];

    /// <summary>The amount that the windows have announced of each item, by the item's picture.</summary>
    readonly Dictionary<Sprite, double> promised = [];

    readonly Dictionary<string, int> taken = [];
    Dictionary<Sprite, double> before = [];

    static Player Player => Player.Instance;

    static IEnumerable<AchievementData> Quests =>
        new[] { AchievementType.ACHIEVEMENT_DAILY, AchievementType.ACHIEVEMENT_REPEAT }
            .SelectMany(static type => DataGame.Instance.CommonData.GetAchievementDatasByType(type)!);

    [Fact]
    public void All_daily_gifts_of_a_month_arrive_once()
    {
        EnterAgain();
        HoldFights();
        var pass = Player.Products(IapType.IAP_VIP)[0];
        Player.Buy(pass);
        foreach (var product in Player.Products(IapType.IAP_PASS_PACKAGE))
            Player.Buy(product);
        before = Purse();
        for (var day = 1; day <= Days; day++)
        {
            LookInAt(21, day);
            Play();
            TakeAll();
            LookInAt(24, day);
            TakeAll();
            LookInAt(12, day);
            TakeAll();
        }

        var goods = 1 + DataGame.Instance.CommonData.GetPackageData(pass.DataId)!.RewardList.Count(static reward => reward.Value > 0);
        // The attendance book also has a reward for the first day.
        Assert.Equal((Days + 1, Days, 2 * Days + goods * (Days + 1), Days * Quests.Count()),
            (taken["AttendancePopup"], taken["WeeklyAttendancePopup"], taken["MailPopup"], taken["AchievementPopup"]));
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    /// <summary>Moves the clock to an hour of the day, each time with another window open.</summary>
    void LookInAt(int hour, int day)
    {
        var now = DataServer.Instance.GetServerTime();
        Find(Windows + Watched[(day + hour / 3) % Watched.Length])!.ActiveSelf = true;
        Clock.Now += now.Date.AddHours(hour <= now.Hour ? hour + 24 : hour) - now - TimeSpan.FromSeconds(0.1);
        Pass(12);
    }

    /// <summary>Runs the game at high speed, so that the checks that it makes every ten seconds take place.</summary>
    void Pass(float seconds)
    {
        const float Haste = 40;
        Game.Time.Scale = Haste;
        Wait(seconds / Haste);
        Game.Time.Scale = 1;
        // A mail is saved before it is sent.
        Wait(0.1f);
    }

    /// <summary>Completes every daily and repeatable quest once, and some steps of the passes.</summary>
    void Play()
    {
        var tables = DataGame.Instance.CommonData;
        foreach (var quest in Quests.Where(static quest => quest.Id != (int)AchievementDataId.DAILY_ALL_CLEAR))
            Player.DoQuest(quest.Id, quest.RepeatCount);

        foreach (var pass in Enum.GetValues<PassType>().SelectMany(type => tables.GetPassData(type) ?? []))
        {
            Player.DoQuest(pass.FreePassAchievementId, 7);
            Player.DoQuest(pass.PaidPassAchievementId, 7);
        }

        Pass(5);
    }

    void TakeAll()
    {
        foreach (var window in new[] { "WeeklyAttendancePopup", "AttendancePopup" })
        {
            if (Find($"{Windows}{window}/Panel/Content/Get") is { Active: true } button && button.Get<Button>()!.Interactable)
                TakeDay(window);
        }

        for (var open = PopupManager.Instance.GetPopupCount(); open > 0; open--)
            Back();
        foreach (var (sign, window) in Doors)
        {
            if (!Find($"{Signs}{sign}/Notify")!.Active)
                continue;

            Tap(Signs + sign);
            Wait(0.05f);
            TakeAllOf(Find(Windows + window)!);
            AssertBalance(window);
            Back();
            Until(() => !Find($"{Signs}{sign}/Notify")!.Active, $"the end of the dot on {sign}", seconds: 6);
        }
    }

    void TakeDay(string window)
    {
        var cells = Find($"{Windows}{window}/Panel/Content/Days")!.Children;
        var today = cells.Append(Find($"{Windows}{window}/Panel/Content/Day7") ?? cells[0]).First(static cell => cell.Find("Focus")!.Active);
        // The attendance book shows its amounts without the VIP bonus.
        var bonus = window == "AttendancePopup" ? Player.GetVipBenefits(AbilityType.ATTENDANCE_BOOK_REWARD_UP) : 0;
        Promise(today.Find("ItemIcon")!, today.Find("Text_Value")!, 1 + bonus);
        taken[window] = taken.GetValueOrDefault(window) + 1;
        Tap($"{Windows}{window}/Panel/Content/Get");
        Wait(0.05f);
        AssertBalance(window);
    }

    /// <summary>
    /// Takes all rewards of a window, on every second day with the button for all of them. Passes and VIP levels, where several steps may be due, are
    /// always taken one by one.
    /// </summary>
    void TakeAllOf(Node window)
    {
        for (var taps = 0; taps < 200; taps++)
        {
            var buttons = new List<Button>();
            window.GetAllBelow(buttons);
            var gifts = buttons.FindAll(static button => button.Interactable && button.Node.Active && Buttons.Contains(button.Node.Name));
            if (gifts.Count > 0)
            {
                var takesAll = Player.UserProperty.AttendanceDay % 2 == 0 && window.Name != "PassPackagePopup" && window.Name != "VipPopup";
                gifts = takesAll ? gifts : gifts[..1];
                gifts.ForEach(gift => Promise(gift.Node));
                taken[window.Name] = taken.GetValueOrDefault(window.Name) + gifts.Count;
                var letters = Player.Storage.GetMailCount();
                Tap(takesAll ? window.Find("Panel/Content/GetAll")! : gifts[0].Node);
                Until(() => gifts[0].Node.Name != "Button_Get" || Player.Storage.GetMailCount() < letters, "the letter");
            }
            else if (buttons.FindLast(static button => button.Node.Active && IsLit(button.Node)) is { } way)
            {
                Tap(way.Node);
            }
            else
            {
                return;
            }
        }

        Assert.Fail($"{window.Name} has no end");
    }

    void Back()
    {
        Game.Input.Back();
        Wait(0.05f);
    }

    void Tap(Node node)
    {
        node.GetAbove<ScrollView>()?.ShowChild(node);
        TapAt(PlaceOf(node));
        Wait(0.01f);
    }

    static bool IsLit(Node node) => (node.Find("RewardNotify") ?? node.Find("Notify")) is { Active: true } dot &&
        dot.Get<Image>()!.Enabled && node.Find("Selected") is not { Active: true };

    void Promise(Node gift)
    {
        switch (gift.Name)
        {
            case "Get":
                foreach (var reward in gift.Parent!.Find("Rewards")!.Children.Where(static reward => reward.ActiveSelf))
                    Promise(reward.Find("Icon")!, reward.Find("Count")!);
                break;
            case "Button_Get":
                Promise(gift.Parent!.Find("IconFrame/Icon")!, gift.Parent.Find("IconFrame/Count")!);
                break;
            case "Button_Reward":
                Promise(gift.Find("Icon")!, gift.Find("Text")!);
                break;
            default:
                Promise(gift.Find("Image")!, gift.Find("Count")!);
                break;
        }
    }

    void Promise(Node icon, Node count, double times = 1)
    {
        var thing = icon.Get<Image>()!.Sprite!;
        var amount = double.Parse(count.Get<Text>()!.Value.TrimStart('x'), NumberStyles.Number, CultureInfo.InvariantCulture);
        promised[thing] = promised.GetValueOrDefault(thing) + Math.Truncate(amount * times);
    }

    void AssertBalance(string after)
    {
        foreach (var (thing, now) in Purse())
            Assert.Equal($"{after}: {before[thing] + promised.GetValueOrDefault(thing)} {thing}", $"{after}: {now} {thing}");
    }

    static Dictionary<Sprite, double> Purse()
    {
        var purse = new Dictionary<Sprite, double>
        {
            [DataGame.Instance.GetItemIconSprite(ItemType.DIAMOND, 0)!] = Player.UserProperty.Diamond,
            [DataGame.Instance.GetItemIconSprite(ItemType.GOLD, 0)!] = Player.UserProperty.Gold,
        };
        for (var id = 1; DataGame.Instance.CommonData.GetGroceryData(id) != null; id++)
            purse[DataGame.Instance.GetItemIconSprite(ItemType.GROCERY, id)!] = Player.GetItemCount(id);
        return purse;
    }
}
