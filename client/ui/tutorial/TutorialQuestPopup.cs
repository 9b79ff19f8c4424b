using static GameStruct.AchievementDataId;

namespace Kestrune;

/// <summary>
/// A hand that shows what to press next for the quest in progress, one press at a time. It is seen only where a tap would reach what it points at.
/// </summary>
public sealed class TutorialQuestPopup : Component
{
    /// <summary>Every so many frames it looks again what lies over the page.</summary>
    const int LookEvery = 10;

    /// <summary>From the middle of a panel's button, so that its word can be read.</summary>
    static readonly Vector3 Beside = new(50, -50, 0);

    Node arrow = null!;
    UIMainMenu uiMainMenu = null!;
    Node mainMenuBtn = null!;
    Node characterInfoBtn = null!;
    Node buffItemBtn = null!;
    SkillDetailPopup skillDetailPopup = null!;
    EquipmentEnhancementPopup equipmentPopup = null!;
    CharacterInfo characterInfo = null!;
    AchievementDataId currentAchievementId;
    Node? shown;
    int frame;

    public Node CharacterInfoBtn => characterInfoBtn;
    public Node BuffItemBtn => buffItemBtn;
    public SkillDetailPopup SkillDetailPopup => skillDetailPopup;
    public EquipmentEnhancementPopup EquipmentPopup => equipmentPopup;
    public CharacterInfo CharacterInfo => characterInfo;

    static bool IsDone(AchievementDataId quest) => Player.Instance.Storage.GetAchievement((int)quest) is { Finished: not (byte)REWARD_STATE.NOT_YET };

    public T? PanelOf<T>() where T : Component => uiMainMenu.PanelOf<T>();

    protected override void Created() => Player.TutorialCompletedEvent += Show;
    protected override void Destroyed() => Player.TutorialCompletedEvent -= Show;

    protected override void Frame()
    {
        if (currentAchievementId == NONE)
            return;

        if (IsDone(currentAchievementId))
        {
            Show(NONE);
            return;
        }

        var way = Way();
        var target = DialoguePopup.WasSeen ? way ?? TutorialGuide.StepOf(currentAchievementId)!.Target(this) : null;
        if (target != shown && (shown = target) != null)
            target!.GetAbove<ScrollView>()?.ShowChild(target);
        if (target != null)
            arrow.WorldPosition = target.WorldPosition + (way == null ? Beside * Page.CanvasUnit : default);
        if (frame++ % LookEvery == 0)
            arrow.ActiveSelf = target is { Active: true } && CanBePressed(target);
    }

    void Show(AchievementDataId quest)
    {
        currentAchievementId = TutorialGuide.StepOf(quest) == null ? NONE : quest;
        arrow.ActiveSelf = false;
        frame = 0;
    }

    /// <summary>What opens the panel, or the next menu before it; null once it is open.</summary>
    Node? Way() => TutorialGuide.StepOf(currentAchievementId)!.SubMenu is not UIMainMenu.SubMenuType.NONE and var subMenu
        ? uiMainMenu.Node.Active ? uiMainMenu.WayTo(subMenu) : mainMenuBtn : null;

    static bool CanBePressed(Node target)
    {
        var place = target.WorldPosition / Page.CanvasUnit;
        var hit = Game.Input.Hit(new(Page.Width / 2 + place.X, Page.Height / 2 - place.Y), out _);
        while (hit != null && hit != target)
            hit = hit.Parent;
        return hit != null;
    }
}
