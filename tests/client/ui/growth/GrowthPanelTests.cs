using System.Globalization;
using Engine;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui.Growth;

/// <summary>The menu's growth panels: an upgrade must give the hero what its line shows.</summary>
public sealed class GrowthPanelTests : PlayTest
{
    const string Menu = "Canvas Main/MainMenu", Frames = Menu + "/Board/Panel/Frames/";
    const string Pet = Frames + "GrowthPet/List/Rows/Pet", Training = Frames + "GrowthTraining/List/Rows/Training";
    const string Medal = Frames + "GrowthMedal/List/Rows/Medals/Medal", Elixir = Frames + "GrowthElixir/List/Rows/Elixir";
    const string Whetstone = Frames + "GrowthArtifact/List/Rows/Whetstone";
    const string Sword = Frames + "GrowthDimensionSword/List/Rows/Sword", Sets = "Canvas Popup/RingCollectionPopup/Panel/Content/List/Rows";

    static Player Player => Player.Instance;
    static PropertyStorage State => Player.Storage;

    static BattleParameter Hero
    {
        get
        {
            var heroes = new List<Soldier>();
            Game.Scenes.Find("Battlefield")!.GetAllBelow(heroes);
            return heroes[0].BattleParam;
        }
    }

    [Fact]
    public void The_hero_gains_what_the_text_of_an_upgrade_shows()
    {
        EnterRich();
        Open(4);
        AssertGain(Pet + "/Button_Purchase", Pet + "/HoldingAbility", static hero => 100 * hero.CriticalDamage, isFirst: true);
        AssertGain(Pet + "/Button_LevelUp", Pet + "/HoldingAbility", static hero => 100 * hero.CriticalDamage);

        Open(2);
        // The second click of a double click must not press the button for diamonds that appears in the same place.
        var (begin, diamonds) = (PlaceOf(Training + "/Button_Time"), Player.UserProperty.Diamond);
        TapAt(begin);
        Wait(0.2f);
        TapAt(begin);
        Assert.Equal(diamonds, Player.UserProperty.Diamond);
        Wait(2);
        AssertGain(Training + "/Button_Dia", Training + "/Slider/AbilityText", static hero => hero.Damage, isFirst: true);

        Open(3);
        AssertGain(Medal + "/Button_LevelUp", Medal + "/Desc", static hero => hero.Hp);
        AssertGain(Medal + "/Button_LevelUp", Medal + "/Desc", static hero => hero.Hp);
        Open(8);
        AssertGain(Elixir + "/Button_LevelUp", Elixir + "/Desc", static hero => hero.Damage);
        Open(11);
        AssertGain(Sword + "/Button_LevelUp", Sword + "/Desc", static hero => hero.Damage);

        // The third artifact increases damage. An upgrade may fail.
        State.AddArtifact(new() { AbilityType = (byte)AbilityType.DAMAGE, Count = 20 });
        Open(6);
        var whetstone = Find(Frames + "GrowthArtifact/List/Rows")!.Children[2];
        whetstone.Name = "Whetstone";
        while (State.GetArtifact(AbilityType.DAMAGE)!.Level == 0)
            AssertGain(Whetstone + "/Button_Action", Whetstone + "/Ability", static hero => hero.Damage, mayFail: true);

        foreach (var ring in new[] { 1, 5, 9 })
            State.AddRing(new() { DataId = ring, Count = 1 });
        Open(10);
        Tap(Frames + "GrowthRing/Sets");
        var before = Hero.Damage;
        Tap(Sets + "/Set/Button_LevelUp");
        Press($"Canvas Top/{Words("TEXT_RING_LEVEL_UP_TITLE")}/BG/OK");
        Step();
        Assert.Equal(Numbers(Shown(Sets + "/Set/Ability"))[0], Hero.Damage - before, 6);
        Assert.Equal(0, State.GetRing(5)!.Count);

        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    [Fact]
    public void Drawing_goes_on_by_itself_until_the_diamonds_end()
    {
        const string Feast = "Canvas Popup/ArtifactDrawResult/Popup/";
        static int Drawn() => State.ArtifactList.Values.Sum(static artifact => artifact.Count);
        EnterRich();
        Open(6);
        Player.UpdateMoney(0, 1_700 - Player.UserProperty.Diamond);
        Tap(Frames + "GrowthArtifact/Draws/Draw2");
        Assert.Equal((10, 1_200), (Drawn(), (int)Player.UserProperty.Diamond));

        Wait(1);
        Assert.Equal(10, Find(Feast + "List/View/Items")!.Children.Count);
        Tap(Feast + "DrawRepeat/Off");
        Tap(Feast + "Draw");
        Wait(4);
        Assert.Equal((30, 200), (Drawn(), (int)Player.UserProperty.Diamond));
        Assert.All(["Draw", "Exit"], static button => Assert.True(Find(Feast + button)!.Get<Button>()!.Interactable));

        Game.Input.Back();
        Wait(0.1f);
        Assert.False(Find("Canvas Popup/ArtifactDrawResult")!.Active);
        Assert.Equal($"x{State.GetArtifact(AbilityType.GOLD)?.Count ?? 0}", Shown(Frames + "GrowthArtifact/List/Rows/Artifact/IconFrame/Count"));
    }

    [Theory]
    [InlineData(7, "GrowthTattoo", "Draws/Draw1", "Slots/Slot1", "Value", "TATTOO")]
    [InlineData(7, "GrowthTattoo", "Draws/Draw1", "Slots/Slot1", "Value", "TATTOO", "Golden")]
    [InlineData(9, "GrowthBauga", "List/Rows/Star1/Button_Summon", "List/Rows/Star1", "AbilityValue", "BAGUA")]
    [InlineData(5, "GrowthFateModification", "Summon", "Slots/Rows/Slot1", "Value", "ASSIST_OPTION")]
    public void Options_are_drawn_kept_and_asked_about(
        int sub, string panel, string draw, string slot, string value, string kind, string? page = null)
    {
        EnterRich();
        Open(sub);
        if (page != null)
            Tap($"{Frames}{panel}/{page}");
        (draw, slot) = ($"{Frames}{panel}/{draw}", $"{Frames}{panel}/{slot}");
        var question = $"Canvas Top/{Words($"TEXT_HIGHER_{kind}_ACQUISITION_TITLE")}";
        var (name, damage) = (kind == "BAGUA" ? "AbilityName" : "Name", $"{Words("TEXT_ABILITY_DAMAGE")}</color>");
        double Given() => Find(slot)!.Parent!.Children.Where(row => Text(row, name).EndsWith(damage, StringComparison.Ordinal))
            .Sum(row => Numbers(Text(row, value))[0]);
        void Draw(Func<bool> until)
        {
            for (var draws = 0; !until(); draws++)
            {
                Assert.True(draws < 1000);
                var (diamonds, price) = (Player.UserProperty.Diamond, Numbers(Shown(draw + "/Text_Value"))[0]);
                var body = Hero.Damage - Given();
                Tap(draw);
                Step();
                Assert.InRange(diamonds - Player.UserProperty.Diamond, Find(question) == null ? price : 1, price);
                Assert.Equal(body + Given(), Hero.Damage, 6);
            }
        }

        // Whether the slot shows the effect of a new result. The value does not tell, because most draws repeat it.
        bool Sparkles()
        {
            var effects = new List<ObjectPoolTag>();
            Find(slot)!.GetAllBelow(effects);
            return effects.Count > 0;
        }

        Tap(draw);
        Assert.True(Sparkles());

        // After a rare result, the game asks whether to keep it. The back key closes the question as well.
        Draw(() => Find(question) != null);
        Game.Input.Back();
        Wait(0.2f);
        Assert.Null(Find(question));
        Draw(() => Find(question) == null && Shown($"{slot}/{value}") != "0");

        // A locked slot keeps its value.
        Draw(() => Find(question) == null);
        Tap(slot + "/Button_UnLock");
        var kept = Shown($"{slot}/{value}");
        Wait(1);
        if (kind != "BAGUA")
        {
            Tap(draw);
            Assert.Equal((kept, false), (Shown($"{slot}/{value}"), Sparkles()));
        }

        Assert.True(Find(slot + "/Button_Lock")!.Active);
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    [Fact]
    public void A_held_button_raises_until_the_diamonds_end_and_a_reset_returns_them()
    {
        EnterRich();
        Player.UpdateMoney(0, 100 - Player.UserProperty.Diamond);
        Open(3);
        var button = PlaceOf(Medal + "/Button_LevelUp");
        Game.Input.Press(button);
        Wait(1);
        var effects = new List<ObjectPoolTag>();
        Find(Medal)!.GetAllBelow(effects);
        Assert.InRange(effects.Count, 3, 7);
        Wait(3);
        Game.Input.Release(button);

        // The first level costs 10 and each further one costs 1 more, so seven levels cost 91.
        Assert.Equal((7, 9), ((int)State.GetMedal(MedalType.NORMAL, AbilityType.HP)!.Level, (int)Player.UserProperty.Diamond));
        Assert.Equal("17", Shown(Medal + "/Button_LevelUp/Text_Value"));
        Assert.False(Find(Medal + "/Button_LevelUp")!.Get<Button>()!.Interactable);

        Find(Frames + "GrowthMedal/List")!.Get<ScrollView>()!.VerticalPosition = 0;
        Tap(Frames + "GrowthMedal/List/Rows/Reset");
        Tap("Canvas Popup/ResetContents/Panel/Content/Confirm");
        Assert.Equal((0, 91), ((int)State.GetMedal(MedalType.NORMAL, AbilityType.HP)!.Level, (int)Player.GetItemCount(Stone("ITEM_KARMA_STONE"))));
        Assert.Equal((false, 1), (Find("Canvas Popup/ResetContents")!.Active, PopupManager.Instance.GetPopupCount()));
    }

    [Theory]
    [InlineData(4, Pet, "ITEM_ETHER_STONE")]
    [InlineData(11, Sword, "ITEM_GRINDING_STONE")]
    public void An_upgrade_that_needs_more_stones_shows_a_message(int sub, string row, string stone)
    {
        EnterRich();
        State.AddPet(new() { DataId = 1, Level = 1 });
        Player.UpdateItem(ItemType.GROCERY, Stone(stone), -100_000, 0);
        Open(sub);
        Tap(row + "/Button_LevelUp");
        Step();
        var texts = new List<Text>();
        Find("Canvas Top")!.GetAllBelow(texts);
        Assert.Contains(Words("TEXT_NOTIFICATION_NOT_ENOUGH_GROCERY"), texts.Select(static text => text.Value));
    }

    [Fact]
    public void A_tab_has_a_red_dot_while_a_button_of_its_panel_can_be_pressed()
    {
        EnterRich();
        Tables.GetArtifactInfoDatas().ForEach(static row => State.AddArtifact(new() { AbilityType = (byte)row.AbilityType }));
        foreach (var (stage, riches) in new[] { (290, 1_000_000), (290, 0), (1, 1_000_000), (290, 5), (290, 1_000_000) })
        {
            State.UpdateMaxStage(stage);
            Player.UpdateMoney(0, riches - Player.UserProperty.Diamond);
            Tables.GetArtifactInfoDatas().ForEach(row => State.UpdateArtifact(row.AbilityType, 0, riches));
            foreach (var (sub, panel, action) in new[]
            {
                (2, "GrowthTraining", "Button_Time"), (6, "GrowthArtifact", "Button_Action"), (8, "GrowthElixir", "Button_LevelUp"),
            })
            {
                Open(sub);
                var (tab, buttons) = (Find($"{Menu}/Board/SubMenus/Sub{sub + 1}")!, new List<Button>());
                Find(Frames + panel)!.GetAllBelow(buttons);
                var isOpen = Find($"{Frames}{panel}/Lock/Locked")?.Active != true;
                Assert.Equal((stage, riches, panel, isOpen && buttons.Exists(button => button.Node.Name == action && button.Interactable)),
                    (stage, riches, panel, tab.Find("Notify")!.Active || tab.Find("Notify2")!.Active));
            }
        }
    }

    [Fact]
    public void A_locked_panel_shows_its_condition_and_sells_nothing()
    {
        EnterAndListen();
        Player.UpdateMoney(0, 100_000);
        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
        Open(4);
        Tap(Pet + "/Button_Purchase");
        Assert.Null(State.GetPet(1));
        Assert.NotEqual("", Shown(Frames + "GrowthPet/Lock/Locked/Plate/Condition"));
        Assert.True(Find(Menu + "/Board/SubMenus/Sub5/Mask")!.Active);

        State.UpdateMaxStage(14);
        Wait(0.5f);
        Assert.False(Find(Menu + "/Board/SubMenus/Sub5/Mask")!.Active);
        Tap(Pet + "/Button_Purchase");
        Assert.NotNull(State.GetPet(1));
    }

    /// <summary>Enters the game at a high stage, with plenty of diamonds and materials.</summary>
    void EnterRich()
    {
        EnterAndListen();
        HoldFights();
        State.UpdateMaxStage(290);
        Player.UpdateMoney(0, 1_000_000);
        foreach (var alias in new[] { "ITEM_ETHER_STONE", "ITEM_BLOOD_SOTNE", "ITEM_GRINDING_STONE" })
            Player.UpdateItem(ItemType.GROCERY, Stone(alias), 100_000, 0);
        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
    }

    static CommonData Tables => DataGame.Instance.CommonData;

    static string Text(Node row, string path) => row.Find(path)!.Get<Text>()!.Value;

    static string Words(string alias) => DataText.Instance.GetText(alias);

    static int Stone(string alias) => Tables.GetGroceryData(alias)!.Id;

    static void Open(int sub) => Tap($"{Menu}/Board/SubMenus/Sub{sub + 1}");

    /// <param name="isFirst">Whether this is the first purchase. Before it, the line shows only the gain to come.</param>
    static void AssertGain(string button, string line, Func<BattleParameter, double> value, bool isFirst = false, bool mayFail = false)
    {
        PlaceOf(button);
        var (before, shown) = (value(Hero), Numbers(Shown(line)));
        Tap(button);
        Step();
        var now = Numbers(Shown(line))[0];
        Assert.Equal(now - (isFirst ? 0 : shown[0]), value(Hero) - before, 6);
        if (shown.Length > 1 && !(mayFail && now == shown[0]))
            Assert.Equal(shown[1], now);
    }

    static double[] Numbers(string line) =>
        [.. line.Split(' ', '+', '%', '<').Where(static word => word != "" && char.IsDigit(word[0]))
            .Select(static word => double.Parse(word, CultureInfo.InvariantCulture))];
}
