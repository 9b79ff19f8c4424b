using System.Reflection;

namespace Engine.Objects;

/// <summary>
/// Calls the moments of all running components, class by class in one order that the game writes down in one place.
/// Classes that are not in that list follow it, in the order in which they were first seen.
/// </summary>
public sealed class Frames
{
    static readonly string[] Moments =
        [nameof(Component.Frame), nameof(Component.LateFrame), nameof(Component.FixedStep)];

    readonly Dictionary<Type, int> ranks = [];
    readonly Dictionary<Type, bool[]> overrides = [];
    readonly Dictionary<Type, Group>[] groups = [[], [], []];
    readonly List<Group>[] ordered = [[], [], []];
    readonly List<Component> starting = [];
    readonly List<(Node Node, float At)> ending = [];

    /// <summary>The classes in the order of their turns.</summary>
    public void Order(params ReadOnlySpan<Type> classes)
    {
        foreach (var type in classes)
            ranks.TryAdd(type, ranks.Count);
    }

    internal void Add(Component component)
    {
        if (!component.Started)
            starting.Add(component);
        else
            Join(component);
    }

    internal void Remove(Component component)
    {
        if (!component.Started)
        {
            starting.Remove(component);
            return;
        }

        for (var moment = 0; moment < Moments.Length; moment++)
        {
            if (component.Places[moment] < 0)
                continue;

            groups[moment][component.GetType()].Remove(component, moment);
        }
    }

    internal void DestroyLater(Node node, float delay) => ending.Add((node, Game.Time.Now + delay));

    /// <summary>The first frame of all that was shown since the last one, also of what they show in turn.</summary>
    internal void Start()
    {
        while (starting.Count > 0)
        {
            var next = 0;
            for (var i = 1; i < starting.Count; i++)
            {
                if (Rank(starting[i].GetType()) < Rank(starting[next].GetType()))
                    next = i;
            }

            var component = starting[next];
            starting.RemoveAt(next);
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
        if (!overrides.TryGetValue(type, out var own))
            overrides[type] = own = Overrides(type);

        for (var moment = 0; moment < Moments.Length; moment++)
        {
            if (own[moment])
                GroupOf(type, moment).Add(component, moment);
        }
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
        for (var known = type; known != null; known = known.BaseType)
        {
            if (ranks.TryGetValue(known, out var rank))
                return rank;
        }

        return int.MaxValue;
    }

    /// <summary>All running components of one class. Those that leave during a turn leave a gap until it is over.</summary>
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
