using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>Announces a content that has just opened, and leads there unless it is declined. The back key accepts, too.</summary>
public sealed class ConfirmPanel : PopupBase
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

    public override void Hide(bool force = false)
    {
        if (!force)
            PopupManager.Instance?.DelPopup();
        ContentsOpenEvent?.Invoke(notificationType);
        Node.Destroy();
    }

    void cancel()
    {
        PopupManager.Instance?.DelPopup();
        Node.Destroy();
    }
}
