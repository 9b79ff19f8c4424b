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

    /// <summary>A bit for each kind whose rule has to be asked again, and for each that was put out though its rule would light it.</summary>
    ulong stale, seen;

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
            Ask(type);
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

    /// <summary>Puts a dot out that was looked at, until there is something new.</summary>
    public void RemoveNotification(NotificationType type)
    {
        seen |= Bit(type);
        notificationList[(int)type] = false;
    }

    /// <summary>There is something new for a dot that the state does not know of.</summary>
    public void UpdateNotification(NotificationType type)
    {
        seen &= ~Bit(type);
        Ask(type);
    }

    void Ask(NotificationType type)
    {
        stale &= ~Bit(type);
        var isDue = (rules ??= new()).IsDue(type, out dueTimes[(int)type]);
        if (!isDue)
            seen &= ~Bit(type);
        notificationList[(int)type] = isDue && (seen & Bit(type)) == 0;
    }

    static ulong Bit(NotificationType type) => 1UL << (int)type;

    void Note(PropertyStorage storage, PropertySyncType section)
    {
        if (storage == state)
            stale |= rules!.ReadersOf(section);
    }
}
