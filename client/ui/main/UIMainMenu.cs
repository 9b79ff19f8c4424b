using Engine.Tweens;
using static Kestrune.Buttons;
using static Kestrune.NotificationType;

namespace Kestrune;

/// <summary>Six menus along the lower edge, the sub menus of the chosen one above them, and the frame of the chosen sub menu.</summary>
public sealed partial class UIMainMenu : PopupBase
{
    const int SubMenusInRow = 6;
    const float LowPanel = 606;
    const float HighPanel = 688;
    const float RiseWay = 90;

    static readonly Color Chosen = Color.Parse("#FFF000");

    readonly int[] _selectedSubIndex = new int[(int)MenuType.CHALLENGE + 1];
    MenuWiget[] menuObjList = [];
    MenuWiget[] subMenuObjList = [];
    Node[] frameList = [];
    Rect panel = null!;
    Node board = null!;
    float restingHeight;
    Text title = null!;
    Counter DiamondInfo = null!;
    Counter GoldInfo = null!;
    Button btnExit = null!;
    MenuType currentType = MenuType.GROWTH;

    public MenuType CurrentType => currentType;

    /// <summary>From here on it follows every move.</summary>
    public bool HasStarted { get; private set; }

    /// <summary>Where to go as soon as the menu appears for the first time.</summary>
    public NotificationType ReservedType { get; set; }

    SubMenuType[] SubMenus => currentType == MenuType.NONE ? [] : subMenuInfo[(int)currentType];

    public SubMenuType GetCurrnetSubMenu(MenuType menuType) => subMenuInfo[(int)menuType][_selectedSubIndex[(int)menuType]];

    public int GetSubMenuIndex(MenuType menuType) => _selectedSubIndex[(int)menuType];

    public static int GetSubMenuIndex(MenuType mainManu, SubMenuType subMenu) => Math.Max(0, Array.IndexOf(subMenuInfo[(int)mainManu], subMenu));

    /// <summary>Whether there is more to see where an announcement leads than that it is still to come.</summary>
    public bool HasScreen(NotificationType type) => !Moves.TryGetValue(type, out var target) ||
        frameList[(int)(target.SubMenu == SubMenuType.NONE ? subMenuInfo[(int)target.Menu][0] : target.SubMenu)].Tag != "ToCome";

    public void ChangeMenu(MenuType type)
    {
        if (!CanvasMain.IsLeague)
        {
            Popup.Notification(DataText.Instance.GetText("TEXT_CANNOT_USE_CONTENTS_DURING_BATTLE_CHALLENGE"));
            return;
        }

        currentType = type;
        updateMenu();
    }

    protected override void Created() => restingHeight = board.LocalPosition.Y;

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
        for (var i = 0; i < menuObjList.Length; i++)
            menuObjList[i].ShowDots(MenuDots[i].Red, MenuDots[i].Blue);
        for (var i = 0; i < SubMenus.Length; i++)
            subMenuObjList[i].ShowDots(SubMenuInfo[(int)SubMenus[i]].Red, SubMenuInfo[(int)SubMenus[i]].Blue);
    }

    void BattleChanged(BattleContentsType type)
    {
        if (!CanvasMain.IsLeague)
            PopupManager.Instance.ClosePopup(this);
    }

    void moveMenu(NotificationType type)
    {
        if (!Moves.TryGetValue(type, out var target))
            return;

        if (target.SubMenu != SubMenuType.NONE)
            _selectedSubIndex[(int)target.Menu] = GetSubMenuIndex(target.Menu, target.SubMenu);
        ChangeMenu(target.Menu);
    }

    void updateMenu()
    {
        Mark(menuObjList, (int)currentType);
        panel.Height = SubMenus.Length > SubMenusInRow ? LowPanel : HighPanel;
        for (var i = 0; i < subMenuObjList.Length; i++)
        {
            subMenuObjList[i].Node.ActiveSelf = i < SubMenus.Length;
            if (i >= SubMenus.Length)
                continue;

            subMenuObjList[i].Name = DataText.Instance.GetText($"TEXT_SUB_MENU_{SubMenus[i]}");
        }

        showLocks();
        if (currentType != MenuType.NONE)
            selectSubMenu(_selectedSubIndex[(int)currentType]);
        updateMoney();
    }

    // From below, over the main screen's own board.
    void Rise()
    {
        board.KillTweens();
        board.LocalPosition = board.LocalPosition with { Y = restingHeight - RiseWay };
        board.MoveYTo(restingHeight, 0.14f).With(Ease.OutQuad).Play();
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
        for (var i = 0; i < frameList.Length; i++)
            frameList[i].ActiveSelf = i == (int)SubMenus[index];
        title.Value = subMenuObjList[index].Name;
    }

    static void Mark(MenuWiget[] buttons, int chosen)
    {
        for (var i = 0; i < buttons.Length; i++)
            buttons[i].Mark(i == chosen, Chosen);
    }

    void processTutorial(AchievementDataId id) => unlockContents();

    // These two locks go one stage later than those of the sub menus.
    void unlockContents()
    {
        menuObjList[(int)MenuType.CHALLENGE].Locked = Contents.OpensAt("CONTENTS_LIMIT_FOR_RAID") >= Player.Instance.UserProperty.MaxStageNo;
        menuObjList[(int)MenuType.CONTENTS].Locked = Contents.OpensAt("LEAGUE_LIMIT_FOR_MONSTER_RACE") >= Player.Instance.UserProperty.MaxStageNo;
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
    Text name = null!;
    Node notify_red = null!;
    Node notify_blue = null!;
    Node mask = null!;

    public Button ActionBtn => Get<Button>()!;

    public string Name
    {
        get => name.Value;
        set => name.Value = value;
    }

    /// <summary>Only shown: the screen behind it says more.</summary>
    public bool Locked
    {
        set => mask.ActiveSelf = value;
    }

    public void Mark(bool chosen, Color colour)
    {
        name.Color = chosen ? colour : Color.White;
        ActionBtn.Interactable = !chosen;
    }

    /// <summary>Never both; red counts more.</summary>
    public void ShowDots(NotificationType[] red, NotificationType[] blue)
    {
        notify_red.ActiveSelf = ContentsNotification.Instance.IsAnyAvailable(red);
        notify_blue.ActiveSelf = !notify_red.ActiveSelf && ContentsNotification.Instance.IsAnyAvailable(blue);
    }
}
