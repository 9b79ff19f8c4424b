using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>Announces a content that has just opened, and leads there unless it is declined. The back key accepts, too.</summary>
public sealed class ConfirmPanel : PassingPopup
{
    Text descText = null!;
    Button btnConfrim = null!;
    Button btnCancel = null!;
    NotificationType notificationType;

    public delegate void ContentsOpenHandler(NotificationType type);

    public static event ContentsOpenHandler? ContentsOpenEvent;

    public void SetData(string desc, NotificationType type) => (descText.Value, notificationType) = (desc, type);

    protected override void Created()
    {
        On(btnConfrim, () => Hide());
        On(btnCancel, cancel, "SOUND_EFFECT_POPUP");
    }

    protected override void Leave()
    {
        ContentsOpenEvent?.Invoke(notificationType);
        base.Leave();
    }

    void cancel()
    {
        PopupManager.Instance?.DelPopup(this);
        Node.Destroy();
    }
}
