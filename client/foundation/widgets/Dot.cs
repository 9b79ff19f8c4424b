namespace Kestrune;

/// <summary>A red dot that is visible while one of its notification kinds is active. Without kinds, its screen shows and hides it.</summary>
public sealed class Dot : Component
{
    /// <summary>Setting the kinds activates the node: dots are inactive in the layouts, and an inactive node gets no frames.</summary>
    public NotificationType[] Kinds
    {
        get;
        set => (field, Node.ActiveSelf) = (value, true);
    } = [];

    protected override void Visible() => Frame();

    protected override void Frame()
    {
        if (Kinds.Length > 0)
            Get<Image>()!.Enabled = ContentsNotification.Instance.IsAnyAvailable(Kinds);
    }
}
