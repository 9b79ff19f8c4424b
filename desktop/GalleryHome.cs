using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;
using static Desktop.Samples;
using static Kestrune.UIMainMenu.MenuType;

namespace Desktop;

/// <summary>Whole pages as they are seen in play, by a player who has come far or has just begun.</summary>
static class GalleryHome
{
    public static readonly (string Layout, string Name, Action<Node> Fill)[] All =
    [
        ("parts/TitlePicture", "title", static page => Load(page, 0.64f)),
        ("ui/main/Main", "main-newcomer", static page => Play(page, isNew: true)),
        ("ui/main/MainMenu", "menu-locked", static page => OpenMenu(page, GROWTH, 4, isNew: true)),
        ("ui/main/Main", "main", static page => Play(page, isNew: false)),
        ("ui/contents/BattleMode", "main-between-fights", Between),
        ("ui/contents/BattleMode", "main-ready", Meet),
        ("ui/main/MainMenu", "menu-level", static page => OpenMenu(page, GROWTH, 0)),
        ("ui/main/MainMenu", "menu-reinforce", static page => OpenMenu(page, GROWTH, 1)),
        ("ui/main/MainMenu", "menu-training", static page => OpenMenu(page, GROWTH, 2)),
        ("ui/main/MainMenu", "menu-medals", static page => OpenMenu(page, GROWTH, 3)),
        ("ui/main/MainMenu", "menu-pets", static page => OpenMenu(page, GROWTH, 4)),
        ("ui/growth/GrowthArtifact", "menu-artifacts", static page => Artifacts(InMenu(page, GROWTH, 6))),
        ("ui/growth/GrowthTattoo", "menu-tattoos", static page => Tattoos(InMenu(page, GROWTH, 7))),
        ("ui/main/MainMenu", "menu-elixirs", static page => OpenMenu(page, GROWTH, 8)),
        ("ui/growth/GrowthBagua", "menu-stars", static page => Stars(InMenu(page, GROWTH, 9))),
        ("ui/growth/GrowthRing", "menu-rings", static page => Rings(InMenu(page, GROWTH, 10))),
        ("ui/main/MainMenu", "menu-gear", static page => OpenMenu(page, EQUIPMENT, 0)),
    ];

    static void Load(Node page, float share)
    {
        var bar = Game.Layouts.Make("parts/LoadingBar", page);
        bar.Find("Bar")!.Get<Image>()!.Fill = share;
        Say(bar, "Progress", $"{share * 100:0}%");
    }

    /// <summary>Between two fights.</summary>
    static void Between(Node page)
    {
        page.ActiveSelf = false;
        Rest();
    }

    /// <summary>The two are being announced.</summary>
    static void Meet(Node page)
    {
        page.ActiveSelf = false;
        Show(World, "BattleMode", false);
        Battle.Instance.GoLeagueBattle(0);
        Await(30);
        Await(static () => World.Find("UIWorld/BattleHud/Banners")!.Children.Count > 0, 600);
        Await(24);
    }

    static void Play(Node page, bool isNew)
    {
        page.ActiveSelf = false;
        Fight(isNew);
        if (isNew)
            Await(114);

        var home = Hud.Find("Lower/Home")!;
        Show(Hud, "Lower/ChatLine", !isNew);
        var buttons = new List<WorldButton>();
        Hud.GetAllBelow(buttons, alsoHidden: true);
        foreach (var button in buttons.Where(button => button.Node.Parent!.Name is "Gifts" or "Friends"))
            (button.Node.ActiveSelf, button.Enabled) = (!isNew, false);
        foreach (var dot in new[] { "Gifts/Achievement", "Gifts/Mailbox", "Friends/Guild" })
            Show(home, dot + "/Notify");

        if (isNew)
            return;

        Say(Hud, "Lower/ChatLine/Room/Text", "Mira: Raid bell at eight?");
        var world = World.Find("UIWorld")!;
        foreach (var (name, icon) in new[] { ("EventItem", "icon_feather"), ("EventDungeon", "UI_TreasurePlate/event_dungeon_1") })
        {
            var call = world.Find("Calls/" + name)!;
            call.Get<WorldButton>()!.Bind(static () => { });
            call.Get<WorldButton>()!.Enabled = false;
            call.ActiveSelf = true;
            Paint(call, "Icon", icon);
            Show(call, "Notify", name == "EventItem");
        }

        Show(world, "Gift/OfflineReward");
        Show(world, "BuffItems");
        world.Find("BuffItems")!.Get<BuffItems>()!.Enabled = false;
        foreach (var (name, time) in new[] { ("Damage", "48m"), ("Hp", "48m"), ("Gold", "12m"), ("Exp", "55m") })
            Say(world, $"BuffItems/{name}/Text", time);
    }

    static void Count(Node panel, string name, string alias, string amount)
    {
        var counter = panel.Find(name)!;
        Paint(counter, "Icon", DataGame.Instance.GetItemIconSprite(ItemType.GROCERY, Tables.GetGroceryData(alias)!.Id));
        Say(counter, "Text", amount);
    }

    static void Artifacts(Node panel)
    {
        foreach (var (i, (row, artifact)) in Rows(panel, "List/Rows", 7).Zip(Tables.GetArtifactInfoDatas()).Index())
        {
            var (level, count) = (new[] { 41, 38, 27, 100, 12, 3, 0 }[i], new[] { 6, 0, 3, 2, 1, 0, 0 }[i]);
            var (values, plain) = (Tables.GetArtifactAbilityData(artifact.AbilityType).LevelValues, artifact.AbilityType is AbilityType.DAMAGE or AbilityType.HP);
            var percent = plain ? "" : "%";
            Paint(row, "IconFrame/Icon", $"UI_Artifact/{artifact.IconImg}");
            Say(row, "IconFrame/Count", $"x{count}");
            Say(row, "Name", $"+{level} {Words(artifact.NameAlias)}");
            Say(row, "Desc", Words($"TEXT_ABILITY_{artifact.AbilityType}"));
            var now = level == 0 ? $"0{percent}" : $"+ {values[level - 1]}{percent}";
            Say(row, "Ability", level == artifact.MaxLevel ? now : $"{now} -> + {values[level]}{percent}");
            Say(row, "Button_Action/Text_Name", Words(level == artifact.MaxLevel ? "TEXT_EXTRACTION" : "TEXT_ENHANCEMENT"));
            Say(row, "Button_Action/Text_Value", level == artifact.MaxLevel ? "100%" : $"{Words("TEXT_SUCCESS_PROB")} {89.2 - level * 0.7:N1}%");
            row.Find("Button_Action")!.Get<Button>()!.Interactable = count > 0;
        }

        for (var i = 1; i <= 2; i++)
        {
            var draw = Tables.GetShopData(ShopType.SHOP_ARTIFACT_DRAW, i)!;
            Say(panel, $"Draws/Draw{i}/Text_Name", Words(draw.NameAlias));
            Say(panel, $"Draws/Draw{i}/Text_Value", $"{draw.PriceValue:N0}");
        }
    }

    static void Rings(Node panel)
    {
        Count(panel, "Stones", "ITEM_ETHER_STONE", "1,284");
        for (var i = 1; i <= 12; i++)
        {
            var cell = panel.Find($"Rings/Ring{i}")!;
            var count = new[] { 14, 9, 22, 7, 5, 3, 11, 2, 1, 0, 4, 0 }[i - 1];
            Paint(cell, "ItemIcon", $"UI_Ring/ring_{i}");
            Show(cell, "ItemIcon", count > 0);
            Show(cell, "InnerFrame", count > 0);
            Show(cell, "Hint", count == 0);
            Say(cell, "InnerFrame/Count", $"x{count}");
        }

        var next = panel.Find("Next")!;
        var set = Tables.GetRingCollections().Values.First();
        var (now, then) = (Tables.GetRingCollectionAbilityData(set.Id, 2)!, Tables.GetRingCollectionAbilityData(set.Id, 3)!);
        Say(next, "Title", $"{Words(set.NameAlias)} Lv2");
        Say(next, "Gain", $"{Words($"TEXT_ABILITY_{set.AbilityType}")} +{then.AbilityValue - now.AbilityValue:#,0.##}");
        for (var i = 1; i <= 4; i++)
        {
            Show(next, $"Needed/Need{i}", i <= then.RingIdList.Count);
            if (i > then.RingIdList.Count)
                continue;

            Paint(next, $"Needed/Need{i}/ItemIcon", $"UI_Ring/ring_{then.RingIdList[i - 1]}");
            Say(next, $"Needed/Need{i}/Count", i == 2 ? $"<color=#ff9a8a>2/{then.RequiredCount}</color>" : $"{then.RequiredCount}/{then.RequiredCount}");
        }

        var draw = Tables.GetShopData(ShopType.SHOP_RING, 1)!;
        Say(panel, "Summon/Text_Name", Words(draw.NameAlias));
        Say(panel, "Summon/Text_Value", $"{draw.PriceValue:N0}");
    }

    static void Stars(Node panel)
    {
        var draw = Tables.GetShopData(ShopType.SHOP_BAGUA_DRAW, 1)!;
        Say(panel, "Sky/Title", $"{DataGame.GetBaugaPageName(0)} {Words("TEXT_CONSTELLATION")}");
        foreach (var (i, (row, star)) in Rows(panel, "List/Rows", 0).Zip(Tables.GetBaguaDatas(0)!).Index())
        {
            var grade = i < 5 ? 5 - i : -1;
            var word = grade < 0 ? "Silver" : new[] { "Silver", "Green", "Blue", "Bronze", "Purple", "Gold" }[grade];
            var ink = grade < 0 ? "#a5a8ed" : new[] { "#a5a8ed", "#02d963", "#00d3f9", "#f47b4c", "#b752fe", "#fbe11f" }[grade];
            Paint(row, "StarIcon", $"UI_CommonIcon/ItemIcon_Star_{word}");
            Paint(panel, $"Sky/ConstellationH/Normal/Star_{i + 1}", $"UI_CommonIcon/ItemIcon_Star_{word}");
            Show(panel, $"Sky/ConstellationH/Normal/Star_{i + 1}", grade >= 0);
            Say(row, "StarName", Words($"TEXT_STAR_ORDER_{i + 1}"));
            Say(row, "AbilityName", $"<color={ink}>{(grade < 0 ? "" : $"[{Words($"TEXT_ITEM_CLASS_{grade}")}] ")}{Words($"TEXT_ABILITY_{star.AbilityType}")}</color>");
            var value = grade < 0 ? 0 : star.GradeMaxValueList[grade];
            Say(row, "AbilityValue", star.AbilityType is AbilityType.DAMAGE or AbilityType.HP ? $"+{((double)value).ToDamageString()}" : $"+{value}%");
            Say(row, "Button_Summon/Text_Name", Words(draw.NameAlias));
            Say(row, "Button_Summon/Text_Value", $"{draw.PriceValue:N0}");
            Show(row, "Button_Lock", i == 0);
            Show(row, "Button_UnLock", i != 0);
            row.Find("Button_Summon")!.Get<Button>()!.Interactable = i != 0;
        }

        panel.Find("Sky/Pages/Page1/Text")!.Get<Text>()!.Color = Color.Parse("#FFF000");
        for (var page = 3; page <= 4; page++)
        {
            Show(panel, $"Sky/Pages/Page{page}/LockIcon");
            Show(panel, $"Sky/Pages/Page{page}/Text", false);
            panel.Find($"Sky/Pages/Page{page}")!.Get<Button>()!.Interactable = false;
        }
    }

    static void Tattoos(Node panel)
    {
        var draws = Enumerable.Range(1, 2).Select(static id => Tables.GetShopData(ShopType.SHOP_TATTOO_DRAW, id)!).ToArray();
        Count(panel, "Ink", "ITEM_SOUL_STONE", "5,930");
        foreach (var (i, tattoo) in Tables.GetTattooDatas(TattooType.NORMAL).Index())
        {
            var slot = panel.Find($"Slots/Slot{i + 1}")!;
            var grade = new[] { 4, 3, 5, 2, 1, 2 }[i];
            var colour = new[] { "Grey", "Green", "Blue", "Orange", "Purple", "Yellow" }[grade];
            Paint(slot, "IconFrame/Icon", $"UI_Tattoo/BlackRune{colour}_{tattoo.AbilityType}");
            var ink = new[] { "#d6d6d6", "#89B3A0", "#A5C5FF", "#f8a40d", "#a34ff1", "#eeeb09" }[grade];
            Say(slot, "Name", $"<color={ink}>[{Words($"TEXT_ITEM_CLASS_{grade}")}] {Words($"TEXT_ABILITY_{tattoo.AbilityType}")}</color>");
            var value = (tattoo.GradeMinValueList[grade] + tattoo.GradeMaxValueList[grade]) / 2;
            Say(slot, "Value", tattoo.AbilityType is AbilityType.DAMAGE or AbilityType.HP ? $"+{((double)value).ToDamageString()}" : $"+{value}%");
            Show(slot, "Button_Lock", i is 0 or 2);
            Show(slot, "Button_UnLock", i is not (0 or 2));
        }

        foreach (var (i, draw) in draws.Index())
        {
            Say(panel, $"Draws/Draw{i + 1}/Text_Name", Words(draw.NameAlias));
            Say(panel, $"Draws/Draw{i + 1}/Text_Value", $"{draw.PriceValue * 4:N0}");
            Paint(panel, $"Draws/Draw{i + 1}/Icon", DataGame.Instance.GetItemIconSprite(draw.PriceType, draw.PriceDataId));
        }

        Show(panel, "Pages/Page3/LockIcon");
        Say(panel, "Pages/Page3/Text", "");
        panel.Find("Pages/Page3")!.Get<Button>()!.Interactable = false;
        panel.Find("Pages/Page1/Text")!.Get<Text>()!.Color = Color.Parse("#FFF000");
    }
}
