using Engine;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui.Growth;

/// <summary>The menu's panels for levels, stat points and equipment.</summary>
public sealed class GrowthScreenTests : PlayTest
{
    const string Menu = "Canvas Main/MainMenu";
    const string Frames = Menu + "/Board/Panel/Frames";
    const string Swords = Frames + "/EquipmentMainWeapon";

    static PropertyStorage State => Player.Instance.Storage;

    [Fact]
    public void Gold_and_stat_points_are_spent_in_the_menu()
    {
        EnterAndListen();
        HoldFights();
        var player = Player.Instance;
        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
        Assert.True(Find(Frames + "/GrowthLevel")!.Active);

        player.Storage.GetHeroStatus(CreatureType.KNIGHT)!.StatPoint = 12;
        Tap(Frames + "/GrowthLevel/Steps/Ten");
        Tap(Frames + "/GrowthLevel/Rows/Hp/Button_Claim");
        Assert.Equal((10, "STAT POINT : 2", "LV10"),
            (player.GetStatLevel(StatType.HP), Shown(Frames + "/GrowthLevel/Points/StatPoint"), Shown(Frames + "/GrowthLevel/Rows/Hp/Level")));

        Tap(Menu + "/Board/SubMenus/Sub2");
        var gold = player.UserProperty.Gold;
        Tap(Frames + "/GrowthReinforcement/List/Rows/Damage/Button_Claim");
        Assert.Equal("LV1", Shown(Frames + "/GrowthReinforcement/List/Rows/Damage/Level"));
        Assert.True(player.UserProperty.Gold < gold);
        Assert.True(Find(Menu + "/Board/Gold")!.Active);

        Game.Input.Back();
        Step();
        Assert.False(Find(Menu)!.Active);
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    [Fact]
    public void Closing_the_window_asks_once()
    {
        Launch();
        Assert.Null(Game.AskToEnd);

        EnterAndListen();
        Assert.True(Game.AskToEnd!());
        Assert.False(Game.AskToEnd());
        Press($"Canvas Top/{DataText.Instance.GetText("TEXT_APP_CLOSE_TITLE")}/BG/Cancel");
        Wait(1);
        Assert.False(Game.Quitting);

        Assert.True(Game.AskToEnd());
        Press($"Canvas Top/{DataText.Instance.GetText("TEXT_APP_CLOSE_TITLE")}/BG/OK");
        Assert.True(Game.Quitting);
    }

    [Fact]
    public void Holding_the_enhance_button_until_the_copies_run_out_leaves_nothing_behind()
    {
        EnterAndListen();
        var sword = Player.GetEquipmentIdForHeroType(CreatureType.KNIGHT, 0, EquipmentType.MAIN_WEAPON, true);
        Player.Instance.UpdateEquipmentCount(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, sword, 3, eventTrigger: true);
        var own = Player.Instance.Storage.GetEquipment(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, sword)!;
        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
        Tap(Menu + "/Board/Menus/Equipment");
        Player.Instance.GiveReward(new() { ItemType = ItemType.VIP, Value = 1_000 });
        Press(Frames + "/EquipmentMainWeapon/Gear/List/Rows/GearRow/Button_Enhancement");
        Assert.Equal("x1", Shown("Canvas Popup/EnhancementPopup/Panel/Content/Price/Cost"));
        var told = 0;
        void Changed(EquipmentType type) => told++;
        Player.EquipmentChangedEvent += Changed;

        Game.Input.Press(PlaceOf("Canvas Popup/EnhancementPopup/Panel/Content/Action"));
        Wait(3);
        Player.EquipmentChangedEvent -= Changed;

        Assert.Equal(0, own.Count);
        Assert.True(told > 0);
        Assert.StartsWith($"(+{own.EnhancementStep})", Shown(Frames + "/EquipmentMainWeapon/Gear/List/Rows/GearRow/Title"), StringComparison.Ordinal);
    }

    [Fact]
    public void A_held_button_buys_until_the_gold_ends_and_says_so()
    {
        const string Row = Frames + "/GrowthReinforcement/List/Rows/Damage";
        EnterAndListen();
        HoldFights();
        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
        Tap(Menu + "/Board/SubMenus/Sub2");
        Player.Instance.UpdateMoney(500 - Player.Instance.UserProperty.Gold, 0);

        Tap(Frames + "/GrowthReinforcement/Steps/Hundred");
        Assert.False(Find(Row + "/Button_Claim")!.Get<Button>()!.Interactable);
        Assert.NotEqual("10", Shown(Row + "/Button_Claim/Cost"));
        Tap(Frames + "/GrowthReinforcement/Steps/One");
        Assert.Equal("10", Shown(Row + "/Button_Claim/Cost"));

        Game.Input.Press(PlaceOf(Row + "/Button_Claim"));
        Wait(4);
        var next = DataGame.Instance.CommonData.GetLevelAbilityCost(AbilityType.DAMAGE, State.GetHeroAbility(1, 1)!.AbilityValue);
        Assert.InRange(Player.Instance.UserProperty.Gold, 0, next);
        Assert.False(Find(Row + "/Button_Claim")!.Get<Button>()!.Interactable);

        // The button for a hundred levels charges only for those that are left, and shows "MAX" after the last one.
        var last = DataGame.Instance.CommonData.GetLevelAbilityMaxLevel(CreatureType.KNIGHT, AbilityType.DAMAGE);
        State.UpdateHeroAbility(1, 1, last - 1);
        Player.Instance.UpdateMoney(Player.Instance.GetAbilityPrice(AbilityType.DAMAGE, last - 1), 0);
        Tap(Frames + "/GrowthReinforcement/Steps/Hundred");
        Tap(Row + "/Button_Claim");
        Assert.Equal((last, "MAX"), (State.GetHeroAbility(1, 1)!.AbilityValue, Shown(Row + "/Button_Claim/Max")));
    }

    [Fact]
    public void Gear_is_worn_merged_and_browsed()
    {
        EnterAndListen();
        void Give(EquipmentType type, int id, int count) =>
            Player.Instance.UpdateEquipmentCount(type, CreatureType.KNIGHT, id, count, eventTrigger: true);
        bool IsWorn(EquipmentType type, int id) => State.GetEquipment(type, CreatureType.KNIGHT, id) is { EquipState: not 0 };
        Give(EquipmentType.SHIELD, 2001, 1);
        Give(EquipmentType.MAIN_WEAPON, 1004, 1);
        Give(EquipmentType.MAIN_WEAPON, 1101, 1);
        State.GetEquipment(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, 1001)!.EnhancementStep = 100;
        var needed = (int)DataGame.Instance.CommonData.GetRuleServer("EQUIPMENT_SYNTHESIS_AVAILABLE_COUNT");
        Give(EquipmentType.MAIN_WEAPON, 1001, needed + 1 - State.GetEquipment(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, 1001)!.Count);

        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
        Tap(Menu + "/Board/Menus/Equipment");
        Tap(Swords + "/Gear/List/Rows/GearRow/Button_Compose");
        Assert.Equal((1, 1), (State.GetEquipment(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, 1001)!.Count,
            State.GetEquipment(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, 1002)!.Count));

        // Equipment of the highest grade can't be merged.
        const int Best = 1024;
        Give(EquipmentType.MAIN_WEAPON, Best, 3 * needed);
        State.GetEquipment(EquipmentType.MAIN_WEAPON, CreatureType.KNIGHT, Best)!.EnhancementStep = 100;
        Tap(Swords + "/Menu/TwoHand");
        Tap(Swords + "/Menu/OneHand");
        Assert.False(Find(Swords + "/Gear/List/Rows")!.Children[(int)ItemGrade.GRADE_24].Find("Button_Compose")!.Get<Button>()!.Interactable);

        // The arrow skips a grade that the player does not own.
        var second = Find(Swords + "/Gear/List/Rows")!.Children[1];
        second.Find("Button_Enhancement")!.Get<Button>()!.Click();
        Tap("Canvas Popup/EnhancementPopup/Panel/Content/Right");
        Assert.EndsWith(DataText.Instance.GetText(DataGame.Instance.CommonData.GetEquipmentData(1004)!.NameAlias),
            Shown("Canvas Popup/EnhancementPopup/Panel/Content/Name"), StringComparison.Ordinal);
        Tap("Canvas Popup/EnhancementPopup/Panel/Close");

        // Equipping a two-handed weapon removes the shield.
        Tap(Menu + "/Board/SubMenus/Sub2");
        Tap(Frames + "/EquipmentSecondaryEquipment/Gear/List/Rows/GearRow/Button_Equip");
        Assert.True(IsWorn(EquipmentType.SHIELD, 2001));
        Tap(Menu + "/Board/SubMenus/Sub1");
        Tap(Swords + "/Menu/TwoHand");
        Tap(Swords + "/Gear/List/Rows/GearRow/Button_Equip");
        Assert.Equal((true, false), (IsWorn(EquipmentType.MAIN_WEAPON, 1101), IsWorn(EquipmentType.SHIELD, 2001)));
    }
}
