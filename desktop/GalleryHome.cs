using Engine;
using Engine.Objects;
using Engine.Ui;
using Kestrune;
using static Desktop.Samples;
using static Kestrune.UIMainMenu.MenuType;

namespace Desktop;

/// <summary>Pages of the main screen and the main menu, for an advanced and for a new player.</summary>
static class GalleryHome
{
    public static readonly (string Layout, string Name, Action<Node> Fill)[] All =
    [
        ("parts/TitlePicture", "title", static page => Load(page, 0.64f)),
        ("ui/main/CanvasMain", "main-newcomer", static page => Play(page, isNew: true)),
        ("ui/main/UIMainMenu", "menu-locked", static page => OpenMenu(page, GROWTH, 4, isNew: true)),
        ("ui/main/CanvasMain", "main", static page => Play(page, isNew: false)),
        ("ui/contents/BattleModePopup", "main-between-fights", Between),
        ("ui/contents/BattleModePopup", "main-ready", Meet),
        ("ui/contents/BattleModePopup", "main-boss", Challenge),
        ("ui/main/UIMainMenu", "menu-level", static page => OpenMenu(page, GROWTH, 0)),
        ("ui/main/UIMainMenu", "menu-reinforce", static page => OpenMenu(page, GROWTH, 1)),
        ("ui/main/UIMainMenu", "menu-training", static page => OpenMenu(page, GROWTH, 2)),
        ("ui/main/UIMainMenu", "menu-medals", static page => OpenMenu(page, GROWTH, 3)),
        ("ui/main/UIMainMenu", "menu-pets", static page => OpenMenu(page, GROWTH, 4)),
        ("ui/main/UIMainMenu", "menu-fate", static page => OpenMenu(page, GROWTH, 5)),
        ("ui/main/UIMainMenu", "menu-artifacts", static page => OpenMenu(page, GROWTH, 6)),
        ("ui/main/UIMainMenu", "menu-tattoos", static page => OpenMenu(page, GROWTH, 7)),
        ("ui/main/UIMainMenu", "menu-elixirs", static page => OpenMenu(page, GROWTH, 8)),
        ("ui/main/UIMainMenu", "menu-stars", static page => OpenMenu(page, GROWTH, 9)),
        ("ui/main/UIMainMenu", "menu-rings", static page => OpenMenu(page, GROWTH, 10)),
        ("ui/growth/training/RingCollectionPopup", "rings-sets", static page => Grow()),
        ("ui/main/UIMainMenu", "menu-swords", static page => OpenMenu(page, GROWTH, 11)),
        ("ui/main/UIMainMenu", "menu-gear", static page => OpenMenu(page, EQUIPMENT, 0)),
    ];

    static void Load(Node page, float share)
    {
        var bar = Game.Layouts.Make("parts/LoadingBar", page);
        bar.Find("Bar")!.Get<Image>()!.Fill = share;
        Say(bar, "Progress", $"{share * 100:0}%");
    }

    /// <summary>Shows the main screen between two fights.</summary>
    static void Between(Node page)
    {
        page.ActiveSelf = false;
        Rest();
    }

    /// <summary>Shows the main screen while the two opponents are announced.</summary>
    static void Meet(Node page)
    {
        page.ActiveSelf = false;
        Show(World, "BattleMode", false);
        Battle.Instance.GoLeagueBattle(0);
        Await(30);
        Await(static () => World.Find("UIWorld/BattleHud/Banners")!.Children.Count > 0, 600);
        Await(24);
    }

    static void Challenge(Node page)
    {
        page.ActiveSelf = false;
        Battle.Instance.ChallengeBoss(BattleContentsType.HUNTING_BOSS, 0);
        Await(static () => World.Find("UIWorld/BattleHud/Boss")!.Active, 900);
        Await(60);
    }

    static void Play(Node page, bool isNew)
    {
        page.ActiveSelf = false;
        Fight(isNew);
        if (isNew)
            Await(114);

        var home = Hud.Find("Lower/Home")!;
        var buttons = new List<WorldButton>();
        Hud.GetAllBelow(buttons, alsoHidden: true);
        foreach (var button in buttons.Where(button => button.Node.Parent!.Name is "Gifts" or "Friends"))
            (button.Node.ActiveSelf, button.Enabled) = (!isNew, false);
        foreach (var dot in new[] { "Gifts/Achievement", "Gifts/Mailbox", "Friends/Guild" })
            Show(home, dot + "/Notify");

        if (isNew)
            return;

        var world = World.Find("UIWorld")!;
        foreach (var (name, icon) in new[] { ("EventItem", "icon_feather"), ("EventDungeon", "UI_TreasurePlate/event_dungeon_1") })
        {
            var call = world.Find("Edges/Calls/" + name)!;
            call.Get<WorldButton>()!.Bind(static () => { });
            call.Get<WorldButton>()!.Enabled = false;
            call.ActiveSelf = true;
            Paint(call, "Icon", icon);
            Show(call, "Notify", name == "EventItem");
        }

        Show(world, "Edges/Gift/OfflineReward");
        Show(world, "Edges/BuffItems");
        world.Find("Edges/BuffItems")!.Get<BuffItems>()!.Enabled = false;
        foreach (var (name, time) in new[] { ("Damage", "48m"), ("Hp", "48m"), ("Gold", "12m"), ("Exp", "55m") })
            Say(world, $"Edges/BuffItems/{name}/Text", time);
    }
}
