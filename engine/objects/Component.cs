using Engine.Tweens;

namespace Engine.Objects;

/// <summary>
/// One behaviour or appearance of a node. Override the callbacks that you need; they come in this order: <see cref="Created"/>
/// once, when the node first becomes active; <see cref="Visible"/> at every activation; <see cref="Built"/> once, right after the
/// first <see cref="Visible"/>. All three run inside the call that activates the node, so the caller's next line finds a finished
/// object. Then <see cref="FirstFrame"/> once; <see cref="Frame"/>, <see cref="LateFrame"/> and <see cref="FixedStep"/> for as
/// long as it is visible; <see cref="Hidden"/> and <see cref="Destroyed"/>. Fields that a layout fills are set before all of them.
/// </summary>
public abstract class Component
{
    internal readonly int[] Places = [-1, -1, -1];
    bool enabled = true;
    bool created;
    bool built;
    internal bool Started;

    /// <summary>
    /// Identifies its entry in the queue for <see cref="FirstFrame"/>. Hiding the component resets it to 0, which cancels the entry.
    /// </summary>
    internal long Ticket;
    internal List<Routine>? Routines;

    /// <summary>Sequences that are stopped when the component is hidden.</summary>
    internal List<Sequence>? Sequences;

    public Node Node { get; internal set; } = null!;

    /// <summary>False once the component or its node has been destroyed. Check it before using a stored reference.</summary>
    public bool Exists { get; internal set; } = true;

    /// <summary>True while the component is enabled and its node is active.</summary>
    public bool Running { get; private set; }

    /// <summary>A disabled component isn't drawn and gets no frame callbacks; its node stays active.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;

            enabled = value;
            if (value && Node.Active)
                Appear();
            else if (!value)
                Disappear();
        }
    }

    protected virtual void Created() { }
    protected virtual void Visible() { }
    protected virtual void Built() { }
    protected internal virtual void FirstFrame() { }
    protected internal virtual void Frame() { }
    protected internal virtual void LateFrame() { }
    protected internal virtual void FixedStep() { }
    protected virtual void Hidden() { }
    protected virtual void Destroyed() { }

    /// <summary>
    /// Calls <see cref="Created"/> and <see cref="Built"/> if they haven't run yet, for code that fills an object before showing it.
    /// </summary>
    public void EnsureBuilt()
    {
        Create();
        if (built)
            return;

        built = true;
        Built();
    }

    /// <summary>
    /// Starts a routine: it runs to its first wait at once and goes on in later frames. It stops when the component is hidden or destroyed.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait> steps)
    {
        var routine = new Routine(this, steps);
        if (!Running)
            return routine.Stop();

        (Routines ??= []).Add(routine);
        Game.Routines.Start(routine);
        return routine;
    }

    public void StopRoutines()
    {
        if (Routines == null)
            return;

        for (var i = Routines.Count - 1; i >= 0; i--)
            Routines[i].Stop();
    }

    public T? Get<T>() where T : class => Node.Get<T>();

    /// <summary>The component at a child path such as "BG/Top/Text"; null if there is none.</summary>
    public T? Find<T>(string path) where T : class => Node.Find(path)?.Get<T>();

    internal void Create()
    {
        if (created)
            return;

        created = true;
        Created();
    }

    internal void Appear()
    {
        Create();
        if (!enabled || Running || !Node.Active || !Exists)
            return;

        Running = true;
        Game.Frames.Add(this);
        Visible();
        if (Running && !built)
        {
            built = true;
            Built();
        }
    }

    internal void Disappear()
    {
        if (!Running)
            return;

        Running = false;
        Game.Frames.Remove(this);
        StopRoutines();
        Sequences?.ForEach(static sequence => sequence.Kill());
        Sequences?.Clear();
        Hidden();
    }

    internal void Finish()
    {
        if (!Exists)
            return;

        Disappear();
        Exists = false;
        if (created)
            Destroyed();
    }
}
