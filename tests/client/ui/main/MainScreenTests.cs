using System.Numerics;
using Engine;
using Engine.Platform;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui.Main;

public sealed class MainScreenTests : PlayTest
{
    const string Menu = "Canvas Main/MainMenu";
    const string Frames = Menu + "/Board/Panel/Frames";

    [Fact]
    public void An_opened_content_leads_to_its_screen()
    {
        EnterAndListen();
        Step();
        var template = ResourceManager.Instance.GetResource<global::Engine.Assets.Template>("ConfirmPanel")!;
        foreach (var (type, frame) in new[]
        {
            (NotificationType.PET_AVAILABLE, "GrowthPet"), (NotificationType.EQUIPMENT_SUMMON_AVAILABLE, "ShopSummon"),
        })
        {
            Find("Canvas Popup/SettingPopup")!.ActiveSelf = Find("Canvas Popup/MonsterRacePopup")!.ActiveSelf = true;
            template.Make(Game.Scenes.Find("Canvas Popup")).Get<ConfirmPanel>()!.SetData("open", type);
            Press("Canvas Popup/ConfirmPanel/Panel/OK");
            Step(2);
            // The popup of a race stays open, because its reward is taken with a button there.
            Assert.Equal((false, true, true),
                (Find("Canvas Popup/SettingPopup")!.Active, Find("Canvas Popup/MonsterRacePopup")!.Active, Find($"{Frames}/{frame}")!.Active));
        }

        // The back key confirms this question as well.
        var tables = DataGame.Instance.CommonData;
        var opening = (int)tables.GetRuleServer("CONTENTS_LIMIT_FOR_TRAINING");
        Player.Instance.Storage.UpdateMaxStage(opening - 1);
        Player.Instance.UpdateLeagueBattleResult(tables.GetBattleContentsData(opening), BattleResult.WIN, opening);
        Step();
        Game.Input.Back();
        Step(2);
        Assert.Equal((null, true), (Find("Canvas Popup/ConfirmPanel"), Find(Frames + "/GrowthTraining")!.Active));
    }

    [Fact]
    public void The_back_key_closes_the_window_that_has_opened_over_an_answered_question()
    {
        EnterAgain();
        Step();
        var window = Find("Canvas Popup/SettingPopup")!;
        var dialog = Popup.ShowOKCancel(Popup.DefaultSize, "title", "question", TextAlign.Center, null, null)!.Node;
        var panel = ResourceManager.Instance.GetResource<global::Engine.Assets.Template>("ConfirmPanel")!.Make(Game.Scenes.Find("Canvas Popup"));
        foreach (var answer in new[] { dialog.Find("BG/OK")!, panel.Find("Panel/Cancel")! })
        {
            window.ActiveSelf = true;
            answer.Get<Button>()!.Click();
            Game.Input.Back();
            Step();
            Assert.False(window.Active);
        }
    }

    [Fact]
    public void The_back_key_closes_what_lies_in_front_even_if_something_behind_it_was_opened_later()
    {
        EnterAgain();
        Step();
        var dialog = Popup.ShowOKCancel(Popup.DefaultSize, "title", "question", TextAlign.Center, null, null)!.Node;
        var panel = ResourceManager.Instance.GetResource<global::Engine.Assets.Template>("ConfirmPanel")!.Make(Game.Scenes.Find("Canvas Popup"));
        var menu = Find(Menu)!;
        menu.ActiveSelf = true;
        foreach (var left in new[] { (false, true, true), (false, false, true), (false, false, false) })
        {
            Game.Input.Back();
            Step();
            Assert.Equal(left, (dialog.Exists, panel.Exists, menu.Active));
        }
    }

    [Fact]
    public void A_panel_with_the_tag_High_makes_the_menu_higher()
    {
        EnterAndListen();
        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
        var (board, tabs) = (Find(Menu + "/Board")!.Get<Rect>()!, Find(Menu + "/Board/SubMenus")!);
        var low = board.Height;

        Find(Frames + "/SkillSkill")!.Tag = "High";
        Tap(Menu + "/Board/Menus/Skill");
        Assert.Equal((true, false, "Skills"), (board.Height > low, tabs.Active, Shown(Menu + "/Board/Title")));

        Tap(Menu + "/Board/Menus/Equipment");
        Assert.Equal((low, true, "Weapons"), (board.Height, tabs.Active, Shown(Menu + "/Board/Title")));
    }

    [Fact]
    public void Toasts_follow_each_other_without_lying_over_each_other()
    {
        EnterAndListen();
        Popup.Notification("first");
        Popup.Notification("second");
        List<string> shown = [];
        for (var frame = 0; frame < 100; frame++)
        {
            Step();
            var toasts = Popup.CanvasTop!.Children.Where(static toast => toast.Active && toast.Name == "Notify");
            shown.Add(string.Join('+', toasts.Select(static toast => toast.Find("Text")!.Get<Text>()!.Value)));
        }

        Assert.Equal(["first", "second", ""], shown.Distinct());
    }

    [Fact]
    public void An_advert_covers_the_whole_game_and_is_rewarded_after_it_has_been_watched()
    {
        EnterAndListen();
        WatchAndDouble();
        WatchAndDouble();
    }

    void WatchAndDouble()
    {
        var popup = ResourceManager.Instance.GetResource<global::Engine.Assets.Template>("OfflineRewardPopup")!.Make(Game.Scenes.Find("Canvas Top"));
        popup.Get<OfflinewReward>()!.SetData(90_000, 5000, 10,
            [new() { ItemType = ItemType.DIAMOND, Value = 7 }, new() { ItemType = ItemType.GROCERY, DataId = 1, Value = 3 }]);
        Assert.EndsWith("1d 01:00:00", Shown("Canvas Top/OfflineRewardPopup/Panel/Content/Time"), StringComparison.Ordinal);
        var held = Player.Instance.GetItemCount(1);

        Tap("Canvas Top/OfflineRewardPopup/Panel/Content/Double");
        Assert.False(popup.Exists);
        Tap("Advert/Canvas/Close");
        Tap("Canvas Main/CanvasMain/TopMenuFrame/Setting");
        Game.Input.Back();
        Wait(0.1f);
        Assert.Equal((held, false), (Player.Instance.GetItemCount(1), Find("Canvas Popup/SettingPopup")!.Active));

        Wait(3);
        Assert.Equal(held, Player.Instance.GetItemCount(1));
        Tap("Advert/Canvas/Close");
        Step();
        Assert.Equal((held + 3, null), (Player.Instance.GetItemCount(1), Find("Advert")));
    }

    [Fact]
    public void An_advert_between_two_screens_is_logged_from_its_opening_to_the_next_one()
    {
        EnterAgain();
        Log.Clear();
        AdMobManager.Instance.ShowInterstital();
        Tap("Advert/Canvas/Screen/Rim");
        Wait(3);
        Tap("Advert/Canvas/Close");
        Step();
        Assert.Equal(["Showing interstitial ad.", "Interstitial ad full screen content opened.", "Interstitial ad was clicked.",
            "Interstitial ad recorded an impression.", "Interstitial ad paid 0 USD.", "Interstitial ad full screen content closed.",
            "Loading the interstitial ad.", "Interstitial ad loaded with response : platform/Advert"],
            Log.Where(static line => line.Contains("nterstitial")));
    }

    [Fact]
    public void Reminders_of_the_days_gifts_fall_due_unless_they_are_switched_off()
    {
        Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("east", TimeSpan.FromHours(9), null, null);
        EnterAndListen();
        var reminders = (Reminders)Game.Platform.Notifications;
        Clock.Now = new(2026, 5, 4, 20, 54, 0, TimeSpan.Zero);
        while (reminders.TakeDue() != null)
            Step();
        Clock.Now += TimeSpan.FromHours(0.2);
        Assert.Equal("A bedtime gift!", reminders.TakeDue()?.Title);

        Tap("Canvas Main/CanvasMain/TopMenuFrame/Setting");
        foreach (var waiting in new[] { 0, 2 })
        {
            Tap("Canvas Popup/SettingPopup/Panel/Content/OnOff/PushAlarm/Button");
            Assert.Equal(waiting, reminders.Waiting.Count);
        }
    }

    [Fact]
    public void Low_power_tells_when_the_hero_waits_and_ends_when_a_finger_is_held_on_the_screen()
    {
        EnterAndListen();
        Darken();
        Assert.NotNull(Find("Canvas LowMode"));
        Assert.True(SoundManager.Instance.IsMuted);
        Assert.DoesNotContain(Game.Paint().Items.ToArray(), static item => item.Sprite?.Atlas == "Land");

        Game.Input.Press(new Vector2(540, 960));
        Wait(0.9f);
        Game.Input.Release(new Vector2(540, 960));
        Wait(0.1f);
        Game.Input.Press(new Vector2(540, 960));
        Wait(0.9f);
        Assert.NotNull(Find("Canvas LowMode"));
        Wait(0.2f);
        Assert.Null(Find("Canvas LowMode"));
        Assert.False(SoundManager.Instance.IsMuted);

        // The next time, the hero shows the sword that it has been given since.
        Player.Instance.UpdateEquipmentCount(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, 1003, 1, eventTrigger: true);
        Player.Instance.ChangeEquipment(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, grade: 2, oneHand: true);
        Darken();
        Assert.Contains(Game.Paint().Items.ToArray(), static item => item.Sprite?.Name == "RIGHTHAND/Sword_OneHand_Common3");

        // In the first league, the second fight waits for the player.
        Assert.Equal("Your hero keeps watch over the village.", Shown("Canvas LowMode/CanvasLowMode/Screen/State"));
        Until(static () => Shown("Canvas LowMode/CanvasLowMode/Screen/State") == "Your hero needs a hand.", "the call for help", 90);

        static void Darken()
        {
            Tap("Canvas Main/CanvasMain/TopMenuFrame/Setting");
            Tap("Canvas Popup/SettingPopup/Panel/Content/Menus/Button_SleepMode");
        }
    }

    [Fact]
    public void The_main_screen_is_hidden_at_the_start_of_a_challenge_and_shows_a_defeat()
    {
        EnterAndListen();
        Until(static () => Battle.Instance.InBattle, "the first fight");
        Player.Instance.Storage.UpdateMaxStage(400);
        Battle.Instance.ChallengeBoss(BattleContentsType.HUNTING_BOSS, 0);
        Until(static () => Battle.Instance.BattleContentsType == BattleContentsType.HUNTING_BOSS, "the boss", 10);
        Assert.False(Find("Canvas Main/CanvasMain/MoneyFrame")!.Active);
        Wait(2.1f);
        Assert.True(Find("Canvas Main/CanvasMain/MoneyFrame")!.Active);

        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
        Assert.NotEqual(true, Find(Menu)?.Active);
        Until(static () => Find("Canvas Main/CanvasMain/Defeated")!.Active, "the defeat");
        Until(static () => Battle.Instance.BattleContentsType == BattleContentsType.LEAGUE, "the league", 10);
        Assert.False(Find("Canvas Main/CanvasMain/Defeated")!.Active);
        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
        Assert.True(Find(Menu)!.Active);
    }

    [Fact]
    public void The_next_league_battle_waits_until_the_player_starts_it()
    {
        EnterAndListen();
        Until(static () => Find("Canvas World/BattleMode")?.Active == true, "the choice", 120);
        Assert.False(Battle.Instance.InBattle);

        Wait(0.5f);
        Tap("Canvas World/BattleMode/Ground/Mask");
        Wait(2.5f);
        Assert.False(Battle.Instance.InBattle);

        Press("Canvas World/BattleMode/Ground/Start");
        Until(static () => Battle.Instance.InBattle, "the next battle", 10);
        Assert.NotEqual(true, Find("Canvas World/BattleMode")?.Active);
    }

    [Fact]
    public void Red_dots_follow_the_players_state()
    {
        EnterAndListen();
        var (player, dots) = (Player.Instance, ContentsNotification.Instance);
        bool IsLit(NotificationType type)
        {
            dots.UpdateNotification(type);
            return dots.IsContentsAvailable(type);
        }

        for (var type = NotificationType.NONE; type < NotificationType.NotificationType_End; type++)
            dots.UpdateNotification(type);

        player.UserProperty.Diamond = 1_000_000;
        var opens = (int)DataGame.Instance.CommonData.GetRuleServer("CONTENTS_LIMIT_FOR_MEDAL");
        player.UserProperty.MaxStageNo = opens - 1;
        Assert.False(IsLit(NotificationType.MEDAL_PROMOTION_AVAILABLE));
        player.UserProperty.MaxStageNo = opens;
        Assert.True(IsLit(NotificationType.MEDAL_PROMOTION_AVAILABLE));

        player.Storage.GetHeroStatus(CreatureType.KNIGHT)!.StatPoint = 1;
        Assert.True(IsLit(NotificationType.HERO_SP_REMAINED));
        dots.RemoveNotification(NotificationType.HERO_SP_REMAINED);
        Assert.False(dots.IsContentsAvailable(NotificationType.HERO_SP_REMAINED));
        Assert.False(IsLit(NotificationType.HERO_ENHANCEMENT_AVAILABLE));
    }
}
