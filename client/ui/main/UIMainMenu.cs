using Engine.Tweens;
using static Kestrune.Buttons;
using static Kestrune.NotificationType;

namespace Kestrune;

/// <summary>Six menus along the lower edge, the sub menus of the chosen one above them, and the frame of the chosen sub menu.</summary>
public sealed partial class UIMainMenu : PopupBase
{
    /// <summary>A menu with more sub menus than this has no room for their names.</summary>
    const int NamedSubMenus = 4;
    const float RiseWay = 90;
    const float LowBoard = 1012, HighBoard = 1774, Edge = 22, BelowTitle = 92, BelowTabs = 172;

    readonly int[] _selectedSubIndex = new int[(int)MenuType.CHALLENGE + 1];
    MenuWiget[] menuObjList = [];
    MenuWiget[] subMenuObjList = [];
    Node[] frameList = [];
    Rect board = null!;
    Rect ground = null!;
    Rect panel = null!;
    Node tabs = null!;
    Text title = null!;
    Counter DiamondInfo = null!;
    Counter GoldInfo = null!;
    Button btnExit = null!;
    MenuType currentType = MenuType.GROWTH;
    MenuType prevType = MenuType.GROWTH;
    int shownStage;

    /// <summary>The open menu; NONE during a challenge.</summary>
    public MenuType CurrentType => currentType;

    /// <summary>Whether the menu has been open before. Until then <see cref="ReservedType"/> says what to open.</summary>
    public bool HasStarted { get; private set; }

    /// <summary>Where to go as soon as the menu appears for the first time.</summary>
    public NotificationType ReservedType { get; set; }

    /// <summary>Opens the screen where a tutorial quest is done.</summary>
    public void openContents(TutorialQuestType type) => Go(QuestScreens.GetValueOrDefault(type, (MenuType.NONE, SubMenuType.NONE)));

    public T? PanelOf<T>() where T : Component => frameList.Select(static frame => frame.Get<T>()).FirstOrDefault(static panel => panel != null);

    /// <summary>What to press next on the way to a panel; null where it is open.</summary>
    public Node? WayTo(SubMenuType subMenu)
    {
        var menu = MenuOf(subMenu);
        return currentType != menu ? menuObjList[(int)menu].Node
            : GetCurrnetSubMenu(menu) != subMenu ? subMenuObjList[GetSubMenuIndex(menu, subMenu)].Node : null;
    }

    SubMenuType[] SubMenus => currentType == MenuType.NONE ? [] : subMenuInfo[(int)currentType];

    public SubMenuType GetCurrnetSubMenu(MenuType menuType) => subMenuInfo[(int)menuType][_selectedSubIndex[(int)menuType]];

    public int GetSubMenuIndex(MenuType menuType) => _selectedSubIndex[(int)menuType];

    static MenuType MenuOf(SubMenuType subMenu) => (MenuType)Array.FindIndex(subMenuInfo, subMenus => subMenus.Contains(subMenu));

    public static int GetSubMenuIndex(MenuType mainManu, SubMenuType subMenu) => Math.Max(0, Array.IndexOf(subMenuInfo[(int)mainManu], subMenu));

    public void ChangeMenu(MenuType type)
    {
        if (!Battle.IsInLeague)
        {
            Player.Say("TEXT_CANNOT_USE_CONTENTS_DURING_BATTLE_CHALLENGE");
            return;
        }

        currentType = prevType = type;
        updateMenu();
    }

    protected override void Built()
    {
        CanvasMain.ContentsMoveEvent += moveMenu;
        Battle.BattleChangedEvent += BattleChanged;
        Player.TutorialAllClearEvent += unlockContents;
        Player.TutorialCompletedEvent += processTutorial;
        Closes(btnExit, this);
        for (var i = 0; i < menuObjList.Length; i++)
        {
            var type = (MenuType)i;
            On(menuObjList[i].ActionBtn, () => ChangeMenu(type));
        }

        for (var i = 0; i < subMenuObjList.Length; i++)
        {
            var index = i;
            On(subMenuObjList[i].ActionBtn, () => selectSubMenu(index));
        }
    }

    protected override void Destroyed()
    {
        CanvasMain.ContentsMoveEvent -= moveMenu;
        Battle.BattleChangedEvent -= BattleChanged;
        Player.TutorialAllClearEvent -= unlockContents;
        Player.TutorialCompletedEvent -= processTutorial;
    }

    protected override void Visible()
    {
        base.Visible();
        Rise();
        unlockContents();
        showLocks();
    }

    protected override void FirstFrame()
    {
        HasStarted = true;
        updateMenu();
        moveMenu(ReservedType);
        ReservedType = NONE;
    }

    protected override void Frame()
    {
        updateMoney();
        // Fights go on behind the open menu, and a victory may open a content.
        if (shownStage != Player.Instance.UserProperty.MaxStageNo)
        {
            shownStage = Player.Instance.UserProperty.MaxStageNo;
            unlockContents();
            showLocks();
        }

        for (var i = 0; i < menuObjList.Length; i++)
            menuObjList[i].ShowDots(MenuDots[i].Red, MenuDots[i].Blue);
        for (var i = 0; i < SubMenus.Length; i++)
            subMenuObjList[i].ShowDots(SubMenuInfo[(int)SubMenus[i]].Red, SubMenuInfo[(int)SubMenus[i]].Blue);
    }

    void BattleChanged(BattleContentsType type)
    {
        if (!Battle.IsInLeague)
        {
            currentType = MenuType.NONE;
            PopupManager.Instance.ClosePopup(this);
        }
        else if (currentType == MenuType.NONE)
        {
            currentType = prevType;
            updateMenu();
        }
    }

    void moveMenu(NotificationType type) => Go(Moves.GetValueOrDefault(type, (MenuType.NONE, SubMenuType.NONE)));

    void Go((MenuType Menu, SubMenuType SubMenu) target)
    {
        if (target.Menu == MenuType.NONE)
            return;

        if (target.SubMenu != SubMenuType.NONE)
            _selectedSubIndex[(int)target.Menu] = GetSubMenuIndex(target.Menu, target.SubMenu);
        ChangeMenu(target.Menu);
    }

    void updateMenu()
    {
        Mark(menuObjList, (int)currentType);
        for (var i = 0; i < subMenuObjList.Length; i++)
        {
            subMenuObjList[i].Node.ActiveSelf = i < SubMenus.Length;
            if (i >= SubMenus.Length)
                continue;

            var subMenu = SubMenus[i];
            var name = DataText.Instance.GetText($"TEXT_SUB_MENU_{subMenu}");
            subMenuObjList[i].Show(name, SubMenuInfo[(int)subMenu].Icon, SubMenus.Length <= NamedSubMenus);
        }

        showLocks();
        if (currentType != MenuType.NONE)
            selectSubMenu(_selectedSubIndex[(int)currentType]);
        updateMoney();
    }

    // Slides the board in from below.
    void Rise()
    {
        board.Node.KillTweens();
        board.Place(new(0, -RiseWay));
        board.Node.MoveYTo(board.Node.LocalPosition.Y + RiseWay, 0.14f).With(Ease.OutQuad).Play();
    }

    /// <summary>Sizes the board for a frame. With the tag "High" it covers the battle, too, and a single sub menu has no tabs.</summary>
    public void MakeRoom(Node frame)
    {
        var isHigh = frame.Tag == "High";
        tabs.ActiveSelf = !isHigh || SubMenus.Length > 1;
        panel.Margin = panel.Margin with { Y = tabs.ActiveSelf ? BelowTabs : BelowTitle };
        var height = isHigh ? HighBoard : LowBoard;
        if (board.Height != height)
        {
            (board.Height, ground.Height) = (height, height + Edge);
            Rise();
        }

        panel.Place(default);
    }

    void showLocks()
    {
        for (var i = 0; i < SubMenus.Length; i++)
            subMenuObjList[i].Locked = SubMenuInfo[(int)SubMenus[i]].Rule is not "" and var rule && !Contents.IsOpen(rule);
    }

    void selectSubMenu(int index)
    {
        if (index >= SubMenus.Length)
            return;

        _selectedSubIndex[(int)currentType] = index;
        Mark(subMenuObjList, index);
        // Size the board first: the panel that opens may measure how much of it is visible.
        MakeRoom(frameList[(int)SubMenus[index]]);
        for (var i = 0; i < frameList.Length; i++)
            frameList[i].ActiveSelf = i == (int)SubMenus[index];
        title.Value = subMenuObjList[index].Name;
    }

    static void Mark(MenuWiget[] buttons, int chosen)
    {
        for (var i = 0; i < buttons.Length; i++)
            buttons[i].Mark(i == chosen);
    }

    void processTutorial(AchievementDataId id) => unlockContents();

    // These locks open one stage later than those of the sub menus.
    void unlockContents()
    {
        foreach (var (menu, rule) in new[] { (MenuType.CHALLENGE, "CONTENTS_LIMIT_FOR_RAID"), (MenuType.CONTENTS, "LEAGUE_LIMIT_FOR_MONSTER_RACE") })
            menuObjList[(int)menu].Locked = Contents.OpensAt(rule) >= Player.Instance.UserProperty.MaxStageNo;
    }

    void updateMoney()
    {
        var costsGold = currentType == MenuType.GROWTH && GetCurrnetSubMenu(currentType) == SubMenuType.GROWTH_REINFORCEMENT;
        (GoldInfo.Node.ActiveSelf, DiamondInfo.Node.ActiveSelf) = (costsGold, !costsGold);
        (GoldInfo.Amount, DiamondInfo.Amount) = (Player.Instance.UserProperty.Gold, Player.Instance.UserProperty.Diamond);
    }
}

/// <summary>A button of the main menu with its dots and its lock.</summary>
public sealed class MenuWiget : Component
{
    const float NamedWidth = 256, PlainWidth = 83, IconPlace = 14;

    Image? icon;
    Text name = null!;
    Node notify_red = null!;
    Node notify_blue = null!;
    Node mask = null!;

    public Button ActionBtn => Get<Button>()!;

    public string Name => name.Value;

    /// <summary>Shows the lock. The button still works, and its screen explains the condition.</summary>
    public bool Locked
    {
        set => mask.ActiveSelf = value;
    }

    /// <param name="named">Whether the name is shown beside the icon.</param>
    public void Show(string text, string sign, bool named)
    {
        name.Value = text;
        name.Node.ActiveSelf = named;
        Get<Rect>()!.Width = named ? NamedWidth : PlainWidth;
        icon!.Sprite = Game.Pictures.Find(sign);
        icon.Rect.Anchored = icon.Rect.Anchored with { X = named ? (icon.Rect.Width - NamedWidth) / 2 + IconPlace : 0 };
    }

    public void Mark(bool chosen)
    {
        TabBar.Mark(name, chosen);
        ActionBtn.Interactable = !chosen;
    }

    /// <summary>Shows at most one dot; red takes precedence.</summary>
    public void ShowDots(NotificationType[] red, NotificationType[] blue)
    {
        notify_red.ActiveSelf = ContentsNotification.Instance.IsAnyAvailable(red);
        notify_blue.ActiveSelf = !notify_red.ActiveSelf && ContentsNotification.Instance.IsAnyAvailable(blue);
    }
}
