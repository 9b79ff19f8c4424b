using System.Numerics;
using Engine;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui.Main;

/// <summary>The widgets and messages that are shown over the battle.</summary>
public sealed class WorldTests : PlayTest
{
    const string Ranking = "Canvas Popup/RankingPopup";

    [Fact]
    public void Rankings_open_in_the_bronze_league_with_the_servers_answer()
    {
        EnterAndListen();
        const string Button = "Canvas Main/CanvasMain/Lower/Windows/Ranking";
        Assert.True(Find(Button + "/Locked")!.Active);
        Tap(Button);
        Wait(0.5f);
        Assert.NotNull(Find("Canvas Top/Notify"));
        Assert.False(Find(Ranking)!.Active);

        var bronze = Enumerable.Range(1, 400)
            .First(static stage => DataGame.Instance.CommonData.GetLeague(stage)?.League == LeagueType.LEAGUE_BRONZE);
        Player.Instance.Storage.UpdateMaxStage(bronze);
        Tap(Button);
        Until(static () => Find(Ranking)!.Active, "the ranking");
        var rows = Find(Ranking + "/Panel/Content/List/Rows")!;
        Assert.False(rows.Children[2].Find("Text_Rank")!.Active);
        Assert.Equal("4", rows.Children[3].Find("Text_Rank")!.Get<Text>()!.Value);

        Tap(Ranking + "/Panel/Content/Menu/Duel");
        Until(() => rows.Children[0].Find("Text_Score")!.Get<Text>()!.Value.EndsWith("pt", StringComparison.Ordinal), "the duelists");
        Assert.NotEqual("Unranked", Shown(Ranking + "/Panel/Content/Own/Rank"));

        // An answer that comes after the window has been closed leaves it closed.
        var window = Find(Ranking)!.Get<RankingPopup>()!;
        window.Ask();
        Game.Input.Back();
        Wait(0.5f);
        Assert.False(window.Node.Active);

        window.SetDuelRankingData([]);
        window.Node.ActiveSelf = true;
        Assert.Equal("Unranked", Shown(Ranking + "/Panel/Content/Own/Rank"));
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    [Fact]
    public void A_blessing_for_everybody_is_announced_and_runs()
    {
        EnterAndListen();
        Server.Run($"premium {Player.Instance.UserNo} 111", static _ => { });
        Until(static () => Find("Canvas Top/PremiumBuffPopup") != null, "the announcement");
        Assert.EndsWith("rings for everyone!", Shown("Canvas Top/PremiumBuffPopup/Title"), StringComparison.Ordinal);
        Wait(0.1f);
        Assert.Equal("60m", Shown("Canvas World/UIWorld/Edges/PremiumBuff/Text"));
        Wait(3);
        Assert.Null(Find("Canvas Top/PremiumBuffPopup"));
    }

    [Fact]
    public void The_texts_of_simultaneous_effects_do_not_overlap()
    {
        EnterAgain();
        Until(static () => Battle.Instance.InBattle, "a fight");
        var effects = new[] { SkillEffectType.DAMAGE_UP, SkillEffectType.DEFENSE_UP, SkillEffectType.ATTACK_SPEED_UP };
        foreach (var effect in effects)
            Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0)!.AttachSkillEffect(effect, 0.1);
        Step();
        var lines = effects.Select(static effect => Painted(DataText.Instance.GetText($"TEXT_EFFECT_{effect}")))
            .OrderBy(static line => line.Place.Y).ToList();
        Assert.All(lines.Zip(lines.Skip(1)), static pair => Assert.True(pair.Second.Place.Y - pair.First.Place.Y >= pair.First.Size.Y));
    }

    [Theory]
    [InlineData("TEXT_QUEST_FINISHED", 1)]
    [InlineData("TEXT_DIMENSION_TOWER_UNLOCK_CONDITION", 2)]
    public void A_toast_has_large_text_on_a_dark_panel_and_disappears_in_time(string alias, int lines)
    {
        EnterAgain();
        Popup.ShowNotification(DataText.Instance.GetText(alias), 1, showEffect: true);
        Wait(0.2f);
        var toast = Find("Canvas Top/Notify")!;
        Assert.Equal(new(0, 280), toast.Get<Rect>()!.Anchored);
        var (_, size, index) = Painted(DataText.Instance.GetText(alias));
        Assert.InRange(size.Y, lines * 48, lines * 53);
        var ground = Game.Paint().Items[index - 1];
        Assert.Equal("panel_night", ground.Sprite?.Name);
        Assert.True(ground.Box.Z > size.X && ground.Box.W > size.Y);
        Wait(0.9f);
        Assert.False(toast.Active);
    }

    [Fact]
    public void The_opponents_name_is_drawn_on_the_banner_and_behind_the_menu()
    {
        EnterAgain();
        Until(static () => Find("UIWorld/BattleHud/Banners/DuelStart") != null, "the announcement");
        Wait(0.6f);
        var rival = Battle.Instance.OpponentStorage.UserProp.UserName;
        Assert.True(Painted(rival).Index > Painted("5").Index);
        Find("Canvas Main/MainMenu")!.ActiveSelf = true;
        Step(2);
        Assert.True(Painted(rival).Index < Painted(DataText.Instance.GetText("TEXT_SUB_MENU_GROWTH_LEVEL")).Index);
    }

    /// <summary>The position and size of a text on the page, and its index in the order of drawing.</summary>
    static (Vector2 Place, Vector2 Size, int Index) Painted(string text)
    {
        var items = Game.Paint().Items;
        for (var i = 0; i < items.Length; i++)
        {
            if (items[i].Text is { } block && string.Join(' ', block.Runs.Select(static run => run.Text.Trim())) == text)
                return (items[i].Place.Translation, block.Size, i);
        }

        throw new InvalidOperationException($"'{text}' is not to be seen");
    }

    [Fact]
    public void A_planned_merger_of_servers_can_be_read_about()
    {
        EnterAndListen();
        const string Button = "Canvas World/UIWorld/Edges/Calls/MainNotice";
        Assert.False(Find(Button)!.Active);
        var merger = Player.Instance.ServerMergerProp;
        (merger.NewServerNo, merger.Created) = (7, new(2026, 2, 25, 5, 0, 0));
        Tap(Button);
        Assert.Contains("2026/3/4 05", Shown("Canvas Top/Two dimensions in tune/BG/Content"), StringComparison.Ordinal);
    }

    [Fact]
    public void A_new_player_sees_the_story_page_by_page_and_again_after_leaving_before_the_greeting_ends()
    {
        const string Story = "Canvas Dialogue/Prologue/Book/Story";
        Enter();
        Wait(0.1f);
        var first = Shown(Story);
        TapAt(new(540, 900));
        Wait(2.5f);
        TapAt(new(540, 900));
        Assert.Equal(first, Shown(Story));
        for (var page = 0; page < 4; page++)
        {
            Wait(3.1f);
            TapAt(new(540, 900));
        }

        Assert.NotEqual(first, Shown(Story));
        const string Greeting = "Canvas Dialogue/DialoguePopup";
        Until(static () => Find(Greeting)!.Active, "the greeting");
        Wait(1.6f);
        var greeting = Shown(Greeting + "/Screen/Bubble/Text");
        TapAt(new(540, 900));
        Assert.NotEqual(greeting, Shown(Greeting + "/Screen/Bubble/Text"));
        Assert.Equal(0, Battle.Instance.StageNo);

        Enter();
        Wait(0.1f);
        Assert.Equal(first, Shown(Story));
    }

    [Fact]
    public void The_hero_says_the_next_line_at_each_hunt()
    {
        EnterAndListen();
        var settings = DataGame.Instance.ClientStoredData;
        settings.HeroSpeechIndex = 10;
        foreach (var (text, next) in new[] { ("Ring, old bells. I'm awake!", 11), ("Is this the right way up?", 1) })
        {
            Battle.Instance.ChallengeBoss(BattleContentsType.HUNTING_NORMAL, 0);
            Until(static () => Find("Canvas World/Speech/SpeechBubble") != null, "the bubble");
            Assert.Equal((text, next), (Shown("Canvas World/Speech/SpeechBubble/Words/Text"), settings.HeroSpeechIndex));
            Wait(1.9f);
            Assert.Null(Find("Canvas World/Speech/SpeechBubble"));
            Battle.Instance.GoLeagueBattle(0);
            Until(static () => Battle.Instance.BattleContentsType == BattleContentsType.LEAGUE, "the league");
        }
    }

    [Fact]
    public void Scrolls_are_read_in_portions_and_the_window_always_knows_how_many_are_left()
    {
        EnterAndListen();
        var scroll = DataGame.Instance.CommonData.GetGroceryData("ITEM_EXP_SCROLL")!.Id;
        var window = Find("Canvas Popup/ExpScrollPopup")!;
        window.ActiveSelf = true;
        window.Get<ExpScrollPopup>()!.SetHeroInfo(CreatureType.KNIGHT, 1);
        Assert.Equal("You have 0", Shown("Canvas Popup/ExpScrollPopup/Panel/Content/Owned"));
        Tap("Canvas Popup/ExpScrollPopup/Panel/Close");

        Player.Instance.GiveReward(new() { ItemType = ItemType.GROCERY, DataId = scroll, Value = 12 });
        window.ActiveSelf = true;
        Assert.Equal("You have 12", Shown("Canvas Popup/ExpScrollPopup/Panel/Content/Owned"));
        var learnt = Player.Instance.GetMainHero()!.Exp;
        Tap("Canvas Popup/ExpScrollPopup/Panel/Content/Uses/Use10");
        Tap("Canvas Popup/ExpScrollPopup/Panel/Content/Uses/Use10");
        Assert.Equal("You have 2", Shown("Canvas Popup/ExpScrollPopup/Panel/Content/Owned"));
        Assert.True(Player.Instance.GetMainHero()!.Exp > learnt);
    }

    [Fact]
    public void The_last_five_gains_are_listed_with_the_latest_on_top()
    {
        EnterAndListen();
        const string Drops = "Canvas World/UIWorld/Drops/Drop";
        Battle.Instance.AddDropInfo(ItemType.DIAMOND, 0, 9);
        Battle.Instance.AddDropInfo(ItemType.EXP, 0, 1);
        for (var gold = 2; gold < 8; gold++)
            Battle.Instance.AddDropInfo(ItemType.GOLD, 0, gold);

        Assert.Equal(["+5", "+4", "+3", "+2", "+1"], Enumerable.Range(1, 5).Select(static line => Shown($"{Drops}{line}/Value")));
        Assert.Equal((true, false), (Find(Drops + "5/ItemText")!.Active, Find(Drops + "5/ItemIcon")!.Active));
        Wait(1);
        Battle.Instance.AddDropInfo(ItemType.GOLD, 0, 8);
        Assert.Equal("+5", Shown(Drops + "1/Value"));
        Wait(1.5f);
        Assert.False(Find(Drops + "1")!.Active);
    }

    [Fact]
    public void The_first_place_is_celebrated_for_four_seconds()
    {
        EnterAndListen();
        var banner = Find("Canvas Main/Rewards/FirstPlace")!;
        banner.Get<FirstPlaceRewardPopup>()!.SetData();
        Assert.Equal(("Top of the Iron League!", "x300"),
            (Shown("Canvas Main/Rewards/FirstPlace/Title"), Shown("Canvas Main/Rewards/FirstPlace/Reward")));
        Wait(1.1f);
        Assert.InRange(banner.LocalScale.X, 1.1f, 1.3f);
        Wait(2.5f);
        Assert.True(banner.Active);
        Wait(0.6f);
        Assert.False(banner.Active);
    }

    [Fact]
    public void A_counter_follows_what_the_player_has()
    {
        EnterAndListen();
        var scroll = DataGame.Instance.CommonData.GetGroceryData("ITEM_EXP_SCROLL")!.Id;
        Player.Instance.GiveReward(new() { ItemType = ItemType.GROCERY, DataId = scroll, Value = 1200 });
        var counter = Game.Layouts.Make("parts/ItemInfo", Game.Scenes.Find("Canvas Top"));
        var widget = counter.Get<ItemInfoWidget>()!;
        Step();
        Assert.Equal($"{Player.Instance.UserProperty.Diamond:N0}", counter.Find("Text")!.Get<Text>()!.Value);
        counter.ActiveSelf = false;
        (widget.itemType, widget.itemAlias) = (ItemType.GROCERY, "ITEM_EXP_SCROLL");
        counter.ActiveSelf = true;
        Step();
        Assert.Equal("1,200", counter.Find("Text")!.Get<Text>()!.Value);
    }

    [Fact]
    public void The_boss_can_be_challenged_from_the_league_and_nowhere_else()
    {
        EnterAndListen();
        const string Button = "Canvas Main/CanvasMain/Lower/Windows/BossChallenge";
        Tap(Button);
        Until(static () => Battle.Instance.BattleContentsType == BattleContentsType.HUNTING_BOSS, "the boss");
        Step();
        Assert.NotEqual(true, Find(Button)?.Active);
    }

    [Fact]
    public void The_name_of_the_land_is_shown_when_a_hunt_begins()
    {
        const string Title = "Canvas World/UIWorld/BattleHud/StageTitle";
        EnterAndListen();
        Battle.Instance.GoHunting();
        Until(static () => Find(Title)!.Active, "the title");
        Assert.Equal(("Lantern Meadow", "Stage 1"), (Shown(Title + "/Text"), Shown("Canvas World/UIWorld/League/Region")));
        Wait(4);
        Assert.False(Find(Title)!.Active);
    }

    [Fact]
    public void Blessings_of_adverts_count_down_in_minutes()
    {
        EnterAndListen();
        var list = Find("Canvas World/UIWorld/Edges/BuffItems")!;
        list.ActiveSelf = true;
        var now = DataServer.Instance.GetServerTime();
        Player.Instance.Storage.AddItem(new() { ItemType = ItemType.ADS_BUFF, ItemId = 1, Count = 1, Expired = now.AddMinutes(1500.2) });
        Player.Instance.Storage.AddItem(new() { ItemType = ItemType.ADS_BUFF, ItemId = 2, Count = 1, Expired = now.AddMinutes(-5) });
        Step();
        Assert.Equal(["1,500m", "0m", "0m", "0m"], list.Children.Select(static row => row.Find("Text")!.Get<Text>()!.Value));

        const int AdvertsRemoved = 202;
        Player.Instance.Storage.AddItem(new() { ItemType = ItemType.IAP, ItemId = AdvertsRemoved, Count = 1 });
        Step();
        Assert.All(list.Children, static row => Assert.Equal("∞", row.Find("Text")!.Get<Text>()!.Value));
    }
}
