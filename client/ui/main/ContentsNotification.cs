namespace Kestrune;

/// <summary>
/// The red dots, which screens poll every frame. A change of the state marks the rules that read it, and the next poll evaluates them again. Other
/// changes have to be reported by <see cref="UpdateNotification"/>.
/// </summary>
public sealed class ContentsNotification : SingletonObject<ContentsNotification>
{
    readonly bool[] notificationList = new bool[(int)NotificationType.NotificationType_End];

    /// <summary>The time at which each rule has to be evaluated again even if the state has not changed.</summary>
    readonly DateTime[] dueTimes = new DateTime[(int)NotificationType.NotificationType_End];

    PropertyStorage? state;
    DotRules? rules;

    /// <summary>A bit for each rule to evaluate again, and for each dot that was turned off although its rule holds.</summary>
    ulong stale, seen;

    public override void PreInit() => Array.Fill(dueTimes, DateTime.MaxValue);

    public override void Init()
    {
        PropertyStorage.Touched += Note;
        IsInitialized = true;
    }

    public override void Release() => PropertyStorage.Touched -= Note;

    /// <summary>Sets the state that the dots depend on. Before that, all dots are off.</summary>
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

    /// <summary>Turns a dot off after the player has seen what it stands for, until there is something new.</summary>
    public void RemoveNotification(NotificationType type)
    {
        seen |= Bit(type);
        notificationList[(int)type] = false;
    }

    /// <summary>Evaluates the rule of a dot again after a change that is not part of the state.</summary>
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
