namespace Kestrune;

/// <summary>A value that raises events before and after each assignment, even if the new value equals the old one.</summary>
public sealed class EventableType<T>
{
    T originValue = default!;
    T oldValue = default!;

    public EventableType()
    {
    }

    public EventableType(T value) => originValue = value;

    public event Action<T>? OnChangedBefore;
    public event Action<T>? OnChangedAfter;

    public T Value => originValue;

    /// <summary>The value that the last change replaced.</summary>
    public T OldValue => oldValue;

    public static implicit operator EventableType<T>(T value) => new(value);
    public static implicit operator T(EventableType<T> holder) => holder.originValue;

    /// <summary>Subscribes a handler that is not there yet.</summary>
    public void AddChangedBeforeEvent(Action<T> handler)
    {
        if (OnChangedBefore?.GetInvocationList().Contains(handler) != true)
            OnChangedBefore += handler;
    }

    /// <inheritdoc cref="AddChangedBeforeEvent"/>
    public void AddChangedAfterEvent(Action<T> handler)
    {
        if (OnChangedAfter?.GetInvocationList().Contains(handler) != true)
            OnChangedAfter += handler;
    }

    public void Dirty(T value)
    {
        oldValue = originValue;
        OnChangedBefore?.Invoke(oldValue);
        originValue = value;
        OnChangedAfter?.Invoke(value);
    }

    public void ClearEvent() => (OnChangedBefore, OnChangedAfter) = (null, null);

    public override string? ToString() => originValue?.ToString();
}
