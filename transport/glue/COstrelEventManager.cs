using System.Collections.Concurrent;

namespace OstrelVantor;

public enum NETWORK_EVENT : byte { connected, disconnected, end }

/// <summary>Connection events that wait for the game thread. Any thread may add one.</summary>
public sealed class COstrelEventManager
{
    readonly ConcurrentQueue<NETWORK_EVENT> network_events = new();

    public void enqueue_network_event(NETWORK_EVENT event_type) => network_events.Enqueue(event_type);

    public bool has_event() => !network_events.IsEmpty;

    /// <summary>Removes and returns the oldest event; <c>connected</c> if there is none.</summary>
    public NETWORK_EVENT dequeue_network_event() => network_events.TryDequeue(out var event_type) ? event_type : NETWORK_EVENT.connected;
}
