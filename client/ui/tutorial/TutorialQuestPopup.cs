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
    AchievementDataId currentAchievementId;
    int frame;

    static bool IsDone(AchievementDataId quest) => Player.Instance.Storage.GetAchievement((int)quest) is { Finished: not (byte)REWARD_STATE.NOT_YET };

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
        var target = DialoguePopup.WasSeen ? way ?? TutorialGuide.StepOf(currentAchievementId)!.Target(uiMainMenu) : null;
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
    Node? Way() => uiMainMenu.Node.Active ? uiMainMenu.WayTo(TutorialGuide.StepOf(currentAchievementId)!.SubMenu) : mainMenuBtn;

    static bool CanBePressed(Node target)
    {
        var place = target.WorldPosition / Page.CanvasUnit;
        var hit = Game.Input.Hit(new(Page.Width / 2 + place.X, Page.Height / 2 - place.Y), out _);
        while (hit != null && hit != target)
            hit = hit.Parent;
        return hit != null;
    }
}
