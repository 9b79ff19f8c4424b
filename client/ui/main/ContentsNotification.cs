namespace Kestrune;

/// <summary>
/// The red dots, at which screens look every frame. The state tells by itself when something has changed that a dot's rule reads; the rule
/// is then asked again by the next look. What is no part of the state has to be told: <see cref="UpdateNotification"/>.
/// </summary>
public sealed class ContentsNotification : SingletonObject<ContentsNotification>
{
    readonly bool[] notificationList = new bool[(int)NotificationType.NotificationType_End];

    /// <summary>When time alone may light a dot.</summary>
    readonly DateTime[] dueTimes = new DateTime[(int)NotificationType.NotificationType_End];

    PropertyStorage? state;
    DotRules? rules;

    /// <summary>A bit for each kind whose rule has to be asked again.</summary>
    ulong stale;

    public override void PreInit() => Array.Fill(dueTimes, DateTime.MaxValue);

    public override void Init()
    {
        PropertyStorage.Touched += Note;
        IsInitialized = true;
    }

    public override void Release() => PropertyStorage.Touched -= Note;

    /// <summary>From here on the dots follow this state; before, all are dark.</summary>
    public void Follow(PropertyStorage storage) => (state, stale, rules) = (storage, ulong.MaxValue, rules ?? new());

    public bool IsContentsAvailable(NotificationType type)
    {
        if ((stale & Bit(type)) != 0 || (dueTimes[(int)type] != DateTime.MaxValue && dueTimes[(int)type] <= DataServer.Instance.GetServerTime()))
            UpdateNotification(type);
        return notificationList[(int)type];
    }

    public bool IsAnyAvailable(ReadOnlySpan<NotificationType> types)
    {
        foreach (var type in types)
        {
            if (IsContentsAvailable(type))
                return true;
        }

        return false;
    }

    /// <summary>Puts a dot out until something changes for it.</summary>
    public void RemoveNotification(NotificationType type)
    {
        stale &= ~Bit(type);
        notificationList[(int)type] = false;
    }

    /// <summary>Asks a dot's rule now.</summary>
    public void UpdateNotification(NotificationType type)
    {
        stale &= ~Bit(type);
        notificationList[(int)type] = (rules ??= new()).IsDue(type, out dueTimes[(int)type]);
    }

    static ulong Bit(NotificationType type) => 1UL << (int)type;

    void Note(PropertyStorage storage, PropertySyncType section)
    {
        if (storage == state)
            stale |= rules!.ReadersOf(section);
    }
}
