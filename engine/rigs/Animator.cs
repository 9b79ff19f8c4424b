using Engine.Objects;

namespace Engine.Rigs;

/// <summary>
/// Plays the clip of a state, given as a number, on the figure of its node. A clip that doesn't loop is
/// followed by Idle, except for Dead. Setting the state that is already playing doesn't restart its clip.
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

    /// <summary>Raised with the name of the previous clip when another one replaces it.</summary>
    public event Action<string>? Left;

    /// <summary>Raised with the name of an event in a clip, such as the hit of an attack.</summary>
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

    /// <summary>Further numbers by name, such as the kind of an attack; 0 until they are set.</summary>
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
