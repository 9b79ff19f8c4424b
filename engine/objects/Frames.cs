using System.Reflection;

namespace Engine.Objects;

/// <summary>
/// Calls the frame callbacks of all running components, class by class in the order given to
/// <see cref="Order"/>. Classes that are not listed there follow in the order in which they were first seen.
/// </summary>
public sealed class Frames
{
    const int FirstFrame = 3;

    static readonly string[] Moments =
        [nameof(Component.Frame), nameof(Component.LateFrame), nameof(Component.FixedStep), nameof(Component.FirstFrame)];

    readonly Dictionary<Type, int> ranks = [];
    readonly Dictionary<Type, bool[]> overrides = [];
    readonly Dictionary<Type, Group>[] groups = [[], [], []];
    readonly List<Group>[] ordered = [[], [], []];
    readonly Dictionary<Type, int> knownRanks = [];
    readonly PriorityQueue<(Component Component, long Ticket), (int Rank, long Ticket)> starting = new();
    readonly List<(Node Node, double At)> ending = [];
    long tickets;

    /// <summary>Sets the order in which classes get their frame callbacks.</summary>
    public void Order(params ReadOnlySpan<Type> classes)
    {
        foreach (var type in classes)
            ranks.TryAdd(type, ranks.Count);
        knownRanks.Clear();
    }

    internal void Add(Component component)
    {
        if (component.Started)
        {
            Join(component);
            return;
        }

        // Most components override no frame callback and never have to be called.
        var type = component.GetType();
        if (!Own(type).Contains(true))
            return;

        component.Ticket = ++tickets;
        starting.Enqueue((component, tickets), (Rank(type), tickets));
    }

    internal void Remove(Component component)
    {
        if (!component.Started)
        {
            component.Ticket = 0;
            return;
        }

        for (var moment = 0; moment < FirstFrame; moment++)
        {
            if (component.Places[moment] < 0)
                continue;

            groups[moment][component.GetType()].Remove(component, moment);
        }
    }

    internal void DestroyLater(Node node, float delay) => ending.Add((node, Game.Time.Now + delay));

    /// <summary>Calls <see cref="Component.FirstFrame"/> of all components shown since the last frame, and of those that they show in turn.</summary>
    internal void Start()
    {
        while (starting.TryDequeue(out var next, out _))
        {
            var component = next.Component;
            if (component.Ticket != next.Ticket)
                continue; // hidden before its first frame

            component.Started = true;
            Join(component);
            try
            {
                component.FirstFrame();
            }
            catch (Exception e) when (Game.Survives(e))
            {
            }
        }
    }

    internal void Frame() => Run(0, static component => component.Frame());
    internal void LateFrame() => Run(1, static component => component.LateFrame());
    internal void FixedStep() => Run(2, static component => component.FixedStep());

    internal void EndDue()
    {
        for (var i = ending.Count - 1; i >= 0; i--)
        {
            var (node, at) = ending[i];
            if (Game.Time.Now < at)
                continue;

            ending.RemoveAt(i);
            node.Destroy();
        }
    }

    void Run(int moment, Action<Component> call)
    {
        var turns = ordered[moment];
        for (var i = 0; i < turns.Count; i++)
            turns[i].Run(call, moment);
    }

    void Join(Component component)
    {
        var type = component.GetType();
        var own = Own(type);
        for (var moment = 0; moment < FirstFrame; moment++)
        {
            if (own[moment])
                GroupOf(type, moment).Add(component, moment);
        }
    }

    bool[] Own(Type type)
    {
        if (!overrides.TryGetValue(type, out var own))
            overrides[type] = own = Overrides(type);
        return own;
    }

    static bool[] Overrides(Type type) =>
        [.. Moments.Select(moment => type
            .GetMethod(moment, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])!
            .DeclaringType != typeof(Component))];

    Group GroupOf(Type type, int moment) =>
        groups[moment].TryGetValue(type, out var group) ? group : MakeGroup(type, moment);

    Group MakeGroup(Type type, int moment)
    {
        var group = groups[moment][type] = new(Rank(type));
        var turns = ordered[moment];
        var place = turns.FindIndex(other => other.Rank > group.Rank);
        turns.Insert(place < 0 ? turns.Count : place, group);
        return group;
    }

    int Rank(Type type)
    {
        if (knownRanks.TryGetValue(type, out var rank))
            return rank;

        rank = int.MaxValue;
        for (var known = type; known != null && rank == int.MaxValue; known = known.BaseType)
            rank = ranks.GetValueOrDefault(known, int.MaxValue);
        return knownRanks[type] = rank;
    }

    /// <summary>
    /// All running components of one class. Removing one during a run leaves a null entry until the run is over, so that indices stay valid.
    /// </summary>
    sealed class Group(int rank)
    {
        readonly List<Component?> members = [];
        bool running;
        bool gaps;

        public int Rank => rank;

        public void Add(Component component, int moment)
        {
            component.Places[moment] = members.Count;
            members.Add(component);
        }

        public void Remove(Component component, int moment)
        {
            members[component.Places[moment]] = null;
            component.Places[moment] = -1;
            gaps = true;
            if (!running && members.Count > 32)
                Close(moment);
        }

        public void Run(Action<Component> call, int moment)
        {
            running = true;
            var count = members.Count;
            for (var i = 0; i < count; i++)
            {
                if (members[i] is not { } member)
                    continue;

                try
                {
                    call(member);
                }
                catch (Exception e) when (Game.Survives(e))
                {
                }
            }

            running = false;
            if (gaps)
                Close(moment);
        }

        void Close(int moment)
        {
            var kept = 0;
            for (var i = 0; i < members.Count; i++)
            {
                if (members[i] is not { } member)
                    continue;

                members[kept] = member;
                member.Places[moment] = kept++;
            }

            members.RemoveRange(kept, members.Count - kept);
            gaps = false;
        }
    }
}
