namespace Kestrune;

/// <summary>The red dots. One changes only when somebody asks for it; screens look at them every frame.</summary>
public sealed class ContentsNotification : SingletonObject<ContentsNotification>
{
    readonly bool[] notificationList = new bool[(int)NotificationType.NotificationType_End];

    public override void PreInit() { }
    public override void Init() => IsInitialized = true;
    public override void Release() { }

    public bool IsContentsAvailable(NotificationType type) => notificationList[(int)type];

    public bool IsAnyAvailable(ReadOnlySpan<NotificationType> types)
    {
        foreach (var type in types)
        {
            if (notificationList[(int)type])
                return true;
        }

        return false;
    }

    public void RemoveNotification(NotificationType type) => notificationList[(int)type] = false;

    public void UpdateNotification(NotificationType type) => notificationList[(int)type] = DotRules.IsDue(type);
}
