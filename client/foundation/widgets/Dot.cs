namespace Kestrune;

/// <summary>A red dot that looks by itself whether something waits. One without kinds is lit by its screen.</summary>
public sealed class Dot : Component
{
    /// <summary>Any of them lights it. A dot starts hidden, but one that has to look must run.</summary>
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
