namespace Kestrune;

/// <summary>
/// The red dots, which screens poll every frame. A change of the state marks the rules that read it, and the next poll evaluates them again. Other
/// changes have to be reported by <see cref="UpdateNotification"/>.
/// </summary>
public sealed class ContentsNotification : SingletonObject<ContentsNotification>
{
    readonly bool[] notificationList = new bool[(int)NotificationType.NotificationType_End];

    /// <summary>The dots that were turned off although their rule holds.</summary>
    readonly bool[] seen = new bool[(int)NotificationType.NotificationType_End];

    /// <summary>When each rule has to be evaluated again. A change of the state that it reads makes it due at once.</summary>
    readonly DateTime[] dueTimes = new DateTime[(int)NotificationType.NotificationType_End];

    PropertyStorage? state;
    DotRules? rules;

    public override void PreInit() => Array.Fill(dueTimes, DateTime.MaxValue);

    public override void Init()
    {
        PropertyStorage.Touched += Note;
        IsInitialized = true;
    }

    public override void Release() => PropertyStorage.Touched -= Note;

    /// <summary>Sets the state that the dots depend on. Before that, all dots are off.</summary>
    public void Follow(PropertyStorage storage)
    {
        (state, rules) = (storage, rules ?? new());
        Array.Fill(dueTimes, DateTime.MinValue);
    }

    public bool IsContentsAvailable(NotificationType type)
    {
        if (dueTimes[(int)type] != DateTime.MaxValue && dueTimes[(int)type] <= DataServer.Instance.GetServerTime())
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
        seen[(int)type] = true;
        notificationList[(int)type] = false;
    }

    /// <summary>Evaluates the rule of a dot again after a change that is not part of the state.</summary>
    public void UpdateNotification(NotificationType type)
    {
        seen[(int)type] = false;
        Ask(type);
    }

    void Ask(NotificationType type)
    {
        var isDue = (rules ??= new()).IsDue(type, out dueTimes[(int)type]);
        seen[(int)type] &= isDue;
        notificationList[(int)type] = isDue && !seen[(int)type];
    }

    void Note(PropertyStorage storage, PropertySyncType section)
    {
        if (storage != state)
            return;

        foreach (var type in rules!.ReadersOf(section))
            dueTimes[(int)type] = DateTime.MinValue;
    }
}
