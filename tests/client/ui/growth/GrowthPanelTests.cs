using System.Globalization;
using Engine;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui.Growth;

/// <summary>Everything that makes the hero stronger, raised by somebody who looks at the screen.</summary>
public sealed class GrowthPanelTests : PlayTest
{
    const string Menu = "Canvas Main/MainMenu", Frames = Menu + "/Board/Panel/Frames/";
    const string Pet = Frames + "GrowthPet/List/Rows/Pet", Training = Frames + "GrowthTraining/List/Rows/Training";
    const string Medal = Frames + "GrowthMedal/List/Rows/Medals/Medal", Elixir = Frames + "GrowthElixir/List/Rows/Elixir";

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
    public void What_a_line_promises_the_hero_gets()
    {
        EnterRich();
        Open(4);
        AssertGain(Pet + "/Button_Purchase", Pet + "/HoldingAbility", static hero => hero.Damage, isFirst: true);
        AssertGain(Pet + "/Button_LevelUp", Pet + "/HoldingAbility", static hero => hero.Damage);

        Open(2);
        Tap(Training + "/Button_Time");
        Wait(2);
        AssertGain(Training + "/Button_Dia", Training + "/Slider/AbilityText", static hero => hero.Damage, isFirst: true);

        Open(3);
        AssertGain(Medal + "/Button_LevelUp", Medal + "/Desc", static hero => hero.Hp);
        AssertGain(Medal + "/Button_LevelUp", Medal + "/Desc", static hero => hero.Hp);
        Open(8);
        AssertGain(Elixir + "/Button_LevelUp", Elixir + "/Desc", static hero => hero.Damage);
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
        Wait(4);
        Game.Input.Release(button);

        // 10 for the first and one more for each: seven make 91.
        Assert.Equal((7, 9), ((int)State.GetMedal(MedalType.NORMAL, AbilityType.HP)!.Level, (int)Player.UserProperty.Diamond));
        Assert.Equal("17", Shown(Medal + "/Button_LevelUp/Text_Value"));
        Assert.False(Find(Medal + "/Button_LevelUp")!.Get<Button>()!.Interactable);

        Find(Frames + "GrowthMedal/List")!.Get<ScrollView>()!.VerticalPosition = 0;
        Tap(Frames + "GrowthMedal/List/Rows/Reset");
        Tap("Canvas Popup/ResetMedals/Panel/Content/Confirm");
        Assert.Equal((0, 91), ((int)State.GetMedal(MedalType.NORMAL, AbilityType.HP)!.Level, (int)Player.GetItemCount(Stone("ITEM_KARMA_STONE"))));
        Assert.Equal((false, 1), (Find("Canvas Popup/ResetMedals")!.Active, PopupManager.Instance.GetPopupCount()));
    }

    [Fact]
    public void A_locked_panel_says_when_it_opens_and_takes_nothing()
    {
        EnterAndListen();
        Player.UpdateMoney(0, 100_000);
        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
        Open(4);
        Tap(Pet + "/Button_Purchase");
        Assert.Null(State.GetPet(1));
        Assert.NotEqual("", Shown(Frames + "GrowthPet/Lock/Locked/Plate/Condition"));

        State.UpdateMaxStage(14);
        Tap(Pet + "/Button_Purchase");
        Assert.NotNull(State.GetPet(1));
    }

    /// <summary>Far up the ladder, with everything that can be spent.</summary>
    void EnterRich()
    {
        EnterAndListen();
        State.UpdateMaxStage(290);
        Player.UpdateMoney(0, 1_000_000);
        foreach (var alias in new[] { "ITEM_ETHER_STONE", "ITEM_BLOOD_SOTNE" })
            Player.UpdateItem(ItemType.GROCERY, Stone(alias), 100_000, 0);
        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
    }

    static CommonData Tables => DataGame.Instance.CommonData;

    static int Stone(string alias) => Tables.GetGroceryData(alias)!.Id;

    static void Open(int sub) => Tap($"{Menu}/Board/SubMenus/Sub{sub + 1}");

    /// <param name="isFirst">So far the line only says what will be.</param>
    static void AssertGain(string button, string line, Func<BattleParameter, double> value, bool isFirst = false)
    {
        PlaceOf(button);
        var (before, shown) = (value(Hero), Numbers(Shown(line)));
        Tap(button);
        Game.Step();
        var now = Numbers(Shown(line))[0];
        Assert.Equal(now - (isFirst ? 0 : shown[0]), value(Hero) - before, 6);
        if (shown.Length > 1)
            Assert.Equal(shown[1], now);
    }

    static double[] Numbers(string line) =>
        [.. line.Split(' ', '+', '%').Where(static word => word != "" && char.IsDigit(word[0])).Select(static word => double.Parse(word, CultureInfo.InvariantCulture))];
}
