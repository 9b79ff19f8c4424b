using static Kestrune.NotificationType;

namespace Kestrune;

public sealed partial class UIWorld
{
    WorldButton btnAchievement = null!;
    WorldButton btnBuffItem = null!;
    WorldButton btnChatting = null!;
    WorldButton btnGuild = null!;
    WorldButton btnBattleFormula = null!;
    WorldButton btnMailbox = null!;
    WorldButton btnPassPackage = null!;
    WorldButton btnVip = null!;

    // A scene without the window leaves its button out.
    readonly Node? popupAchievement;
    readonly Node? buffItemPopup;
    readonly Node? popupChatting;
    readonly Node? popupGuild;
    readonly Node? popupBattleFormula;
    readonly Node? popupMailbox;
    readonly Node? popupPassPackage;
    readonly Node? popupVip;

    void BindButtons()
    {
        btnAchievement.Bind(popupAchievement, ACHIEVEMENT_DAILY_COMPLETED, ACHIEVEMENT_REPEAT_COMPLETED, ACHIEVEMENT_PERMANENT_COMPLETED);
        btnBuffItem.Bind(buffItemPopup, BUFF_ADS_READY);
        btnChatting.Bind(popupChatting, NEW_CHATTING);
        btnGuild.Bind(popupGuild, GUILD_ATTENDANCE_REWARD);
        btnBattleFormula.Bind(popupBattleFormula);
        btnMailbox.Bind(popupMailbox, MAIL_REMAINED);
        btnPassPackage.Bind(popupPassPackage, ACHIEVEMENT_PASS_COMPLETED);
        btnVip.Bind(popupVip, ACHIEVEMENT_VIP_COMPLETED);
    }
}

/// <summary>Opens a window from the main screen, and wears its red dot.</summary>
public sealed class WorldButton : Component
{
    Node notify = null!;
    NotificationType[] dots = [];

    public void Bind(Node? popup, params NotificationType[] dots)
    {
        this.dots = dots;
        Node.ActiveSelf = popup != null;
        if (popup != null)
            Buttons.On(Get<Button>()!, () => popup.ActiveSelf = true);
    }

    protected override void Frame() => notify.ActiveSelf = ContentsNotification.Instance.IsAnyAvailable(dots);
}
