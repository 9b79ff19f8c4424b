using static GameStruct.AchievementDataId;

namespace Kestrune;

/// <summary>A hand that points at the button to press next for the current quest. It is hidden while something covers that button.</summary>
public sealed class TutorialQuestPopup : Component
{
    /// <summary>The number of frames between two checks whether the button is covered.</summary>
    const int LookEvery = 10;

    /// <summary>Where the finger touches a button: near its right end, so that its word can be read.</summary>
    const float FromEnd = 60, BelowMiddle = 20;

    /// <summary>The offset for buttons at the bottom of the page, which the hand points at from above.</summary>
    static readonly Vector3 Above = new(0, 40, 0);
    const float Foot = 0.4f;

    /// <summary>Where the finger touches a tab. The hand points from the right and covers only the icons of the next tabs, no text.</summary>
    const float FromTabEnd = 20, BelowTabMiddle = 40;

    Node arrow = null!;
    UIMainMenu uiMainMenu = null!;
    Node mainMenuBtn = null!;
    Node characterInfoBtn = null!;
    Node buffItemBtn = null!;
    SkillDetailPopup skillDetailPopup = null!;
    EquipmentEnhancementPopup equipmentPopup = null!;
    CharacterInfo characterInfo = null!;
    Node adBuffItem = null!;
    AchievementDataId currentAchievementId;

    /// <summary>The button that the hand points at; null while there is none to press.</summary>
    Node? shown;
    int frame;

    public Node CharacterInfoBtn => characterInfoBtn;
    public Node BuffItemBtn => buffItemBtn;
    public SkillDetailPopup SkillDetailPopup => skillDetailPopup;
    public EquipmentEnhancementPopup EquipmentPopup => equipmentPopup;
    public CharacterInfo CharacterInfo => characterInfo;
    public Node AdBuffItem => adBuffItem;
    public bool MenuIsOpen => uiMainMenu.Node.Active;

    TutorialGuide.Step Step => TutorialGuide.StepOf(currentAchievementId)!;

    static bool IsDone(AchievementDataId quest) => Player.Instance.Storage.GetAchievement((int)quest) is { Finished: not (byte)REWARD_STATE.NOT_YET };

    public T? PanelOf<T>() where T : Component => uiMainMenu.PanelOf<T>();

    /// <summary>Guides the player through a quest, if it needs guidance.</summary>
    public void Show(AchievementDataId quest)
    {
        hide();
        if (TutorialGuide.StepOf(quest) != null)
            currentAchievementId = quest;
        frame = 0;
    }

    protected override void Created() => Player.TutorialCompletedEvent += Show;
    protected override void Destroyed() => Player.TutorialCompletedEvent -= Show;

    protected override void Frame()
    {
        if (currentAchievementId == NONE)
            return;

        if (IsDone(currentAchievementId) || Step.IsFound(this))
        {
            hide();
            return;
        }

        adjustArrowPoisition();
        if (frame++ % LookEvery == 0)
            arrow.ActiveSelf = shown is { Active: true } && CanBePressed(shown);
    }

    /// <summary>Ends the guidance until the next quest.</summary>
    void hide()
    {
        currentAchievementId = NONE;
        arrow.ActiveSelf = false;
    }

    void adjustArrowPoisition()
    {
        var way = Way(Step.SubMenu);
        var target = DialoguePopup.WasSeen ? way ?? Step.Target(this) : null;
        if (target != shown && (shown = target) != null)
            target!.GetAbove<ScrollView>()?.ShowChild(target);
        if (target != null)
            PointAt(target, isTab: way != null);
    }

    void PointAt(Node target, bool isTab)
    {
        var atFoot = target.WorldPosition.Y < -Page.Height * Foot * Page.CanvasUnit;
        var end = target.Get<Rect>()!.Width / 2;
        var (offset, angle) = atFoot ? (Above, 180)
            : isTab ? (new(end - FromTabEnd, -BelowTabMiddle, 0), 90)
            : (new Vector3(end - FromEnd, -BelowMiddle, 0), 0);
        arrow.WorldPosition = target.WorldPosition + offset * Page.CanvasUnit;
        arrow.LocalAngles = new(0, 0, angle);
    }

    /// <summary>The button to press next on the way to a panel; null if the panel is open.</summary>
    Node? Way(UIMainMenu.SubMenuType subMenu) => subMenu == UIMainMenu.SubMenuType.NONE ? null
        : MenuIsOpen ? uiMainMenu.WayTo(subMenu) : mainMenuBtn;

    static bool CanBePressed(Node target)
    {
        var place = target.WorldPosition / Page.CanvasUnit;
        var hit = Game.Input.Hit(new(Page.Width / 2 + place.X, Page.Height / 2 - place.Y), out _);
        while (hit != null && hit != target)
            hit = hit.Parent;
        return hit != null;
    }
}
