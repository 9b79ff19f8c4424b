using Engine.Objects;

namespace Engine.Rigs;

/// <summary>
/// Small monsters and effects are moved by a number: it plays the clip that belongs to it on its node's figure. What does not
/// loop goes over into Idle at its end, but the dead stay down. A state that is still going on is not begun again.
/// </summary>
public sealed class Animator : Component
{
    const int Idle = 0;
    const int Dead = 2;

    static readonly string[] Clips = ["Idle", "Walk", "Dead", "Attack", "Cast", "Appear"];

    readonly Dictionary<string, int> numbers = [];
    RigView? figure;
    int state = -1;
    int playing = -1;
    float speed = 1;

    /// <summary>The clip of a state has ended, or another one has taken its place.</summary>
    public event Action<string>? Left;

    /// <summary>Something in a clip has happened, such as the hit of an attack.</summary>
    public event Action<string>? Happened;

    /// <summary>0 Idle, 1 Walk, 2 Dead, 3 Attack, 4 Cast, 5 Appear.</summary>
    public int AnimationState
    {
        get => Math.Max(state, 0);
        set
        {
            if (value < 0 || value >= Clips.Length)
                throw new ArgumentOutOfRangeException(nameof(value), value, $"there are the states 0 to {Clips.Length - 1}");

            state = value;
            if (playing != value)
                Enter(value);
        }
    }

    public float Speed
    {
        get => speed;
        set
        {
            speed = value;
            if (Figure is { } found)
                found.TimeScale = value;
        }
    }

    RigView? Figure
    {
        get
        {
            if (figure != null || Node.GetBelow<RigView>(alsoHidden: true) is not { } found)
                return figure;

            figure = found;
            found.Completed += Complete;
            found.Happened += name => Happened?.Invoke(name);
            return found;
        }
    }

    /// <summary>Further numbers by name, 0 until they are set: which attack it makes, or what came of it.</summary>
    public int this[string number]
    {
        get => numbers.GetValueOrDefault(number);
        set => numbers[number] = value;
    }

    protected override void Visible()
    {
        if (state < 0)
            Enter(state = Idle);
    }

    void Enter(int next)
    {
        if (Figure is not { } found)
            return;

        var before = playing;
        playing = next;
        found.Play(Clips[next], timeScale: speed);
        if (before >= 0)
            Left?.Invoke(Clips[before]);
    }

    void Complete(string clip)
    {
        if (figure is { Loops: false } && playing is not (Idle or Dead) && clip == Clips[playing])
            Enter(Idle);
    }
}
