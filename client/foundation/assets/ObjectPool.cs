using Engine.Assets;
using Engine.Effects;
using Engine.Tweens;

namespace Kestrune;

/// <summary>Marks a pooled copy with the pool it belongs to.</summary>
public sealed class ObjectPoolTag : Component
{
    public string Label { get; set; } = "";

    /// <summary>Whether the copy is in its pool; returning it again then does nothing.</summary>
    public bool IsIdle { get; set; }

    /// <summary>How often the copy has been taken. A delayed return is ignored if the copy was taken again meanwhile.</summary>
    public int Uses { get; set; }

    /// <summary>The template's scale and angles, to undo changes by an earlier use.</summary>
    public Vector3 Scale { get; set; }
    public Vector3 Angles { get; set; }

    protected override void Destroyed()
    {
        if (!IsIdle)
            ObjectPool.Instance?.Replace(Label);
    }
}

/// <summary>
/// Pools of template copies that are made in advance and handed out oldest first. A pool does not grow on demand: while it is empty,
/// <see cref="GetObject"/> returns null.
/// </summary>
public sealed class ObjectPool : SingletonObject<ObjectPool>
{
    readonly Dictionary<string, float> _opHandles = [];
    readonly Dictionary<string, Queue<Node>> _poolData = [];
    readonly Queue<(Node Object, int Use)> _despawnScheduleQueue = new();

    public override void PreInit() { }
    public override void Init() => IsInitialized = true;

    public override void Release()
    {
        _poolData.Clear();
        _opHandles.Clear();
    }

    /// <summary>Makes a pool, or fills one up again; the copies arrive over the next frames.</summary>
    public void CreatePool(string label, int capacity, Action? createCompleted = null)
    {
        var first = GetPoolCount(label);
        _poolData.TryAdd(label, new());
        StartRoutine(MakeCopies(label, first, capacity, createCompleted));
    }

    public void CreatePoolFromReceipt(ResourceGroup? resourceGroup, Action? success)
    {
        if (resourceGroup is { Resources.Count: > 0 })
            StartRoutine(MakePools(resourceGroup, success));
    }

    /// <param name="autoSetZeroScale">Removes mirroring, and replaces a scale of 0 by 1.</param>
    public Node? GetObject(string label, Node? parent, bool autoSetZeroScale = false)
    {
        if (!_poolData.TryGetValue(label, out var pool) || !pool.TryDequeue(out var copy) || !copy.Exists)
            return null;

        var tag = copy.Get<ObjectPoolTag>()!;
        tag.IsIdle = false;
        tag.Uses++;
        copy.SetParent(parent);
        if (parent == null)
            Game.Scenes.Active.Add(copy);
        copy.WorldPosition = Vector3.Zero;
        copy.LocalAngles = Vector3.Zero;
        if (autoSetZeroScale)
        {
            var scale = copy.LocalScale;
            copy.LocalScale = new(NotZero(MathF.Abs(scale.X)), NotZero(MathF.Abs(scale.Y)), NotZero(scale.Z));
        }

        copy.ActiveSelf = true;
        return copy;
    }

    public void ReleaseObject(Node? obj)
    {
        if (obj is not { Exists: true } || obj.Get<ObjectPoolTag>() is not { IsIdle: false } tag)
            return;

        obj.KillTweens();
        obj.ActiveSelf = false;
        obj.SetParent(Node);
        obj.LocalPosition = Vector3.Zero;
        tag.IsIdle = true;
        if (_poolData.TryGetValue(tag.Label, out var pool))
            pool.Enqueue(obj);
    }

    /// <summary>Returns a copy to its pool after a delay in seconds of game time.</summary>
    public void ReleaseObject(Node obj, float delay)
    {
        if (obj.Get<ObjectPoolTag>() is { } tag)
            StartRoutine(ReleaseLater(obj, tag.Uses, delay));
    }

    /// <summary>Adds a new copy in place of one that was destroyed together with its parent.</summary>
    internal void Replace(string label)
    {
        if (Running && _poolData.ContainsKey(label) && Game.Assets.Get<Template>(label) is { } template)
            Store(label, template);
    }

    public int GetPoolCount(string name) => _poolData.TryGetValue(name, out var pool) ? pool.Count : 0;

    public bool ContainsPool(string name) => _poolData.ContainsKey(name);

    public void DeletePool(string label)
    {
        if (!_poolData.Remove(label, out var pool))
            return;

        _opHandles.Remove(label);
        foreach (var copy in pool)
            copy.Destroy();
    }

    public float GetLoadingProgress(string label) => _opHandles.GetValueOrDefault(label);

    protected override void Frame()
    {
        while (_despawnScheduleQueue.TryDequeue(out var due))
        {
            if (due.Object.Get<ObjectPoolTag>()!.Uses == due.Use)
                ReleaseObject(due.Object);
        }
    }

    IEnumerator<Wait> MakePools(ResourceGroup resourceGroup, Action? success)
    {
        foreach (var (_, name, count) in resourceGroup.Resources)
        {
            if (_poolData.TryAdd(name, new()))
                yield return Wait.For(StartRoutine(MakeCopies(name, 0, count, null)));
        }

        success?.Invoke();
    }

    // Limits the copies made in a frame, so that the loading screen stays smooth.
    IEnumerator<Wait> MakeCopies(string label, int first, int capacity, Action? createCompleted)
    {
        const int PerFrame = 20;
        yield return Wait.Frame;
        for (var i = first; i < capacity; i++)
        {
            if (Game.Assets.Get<Template>(label) is { } template)
                Store(label, template);
            _opHandles[label] = 1;
            if (i % PerFrame == PerFrame - 1)
                yield return Wait.Frame;
        }

        createCompleted?.Invoke();
    }

    void Store(string label, Template template)
    {
        var copy = template.Make();
        copy.ActiveSelf = false;
        var tag = copy.Get<ObjectPoolTag>() ?? copy.Add<ObjectPoolTag>();
        (tag.Label, tag.IsIdle, tag.Scale, tag.Angles) = (label, true, copy.LocalScale, copy.LocalAngles);
        copy.SetParent(Node);
        _poolData[label].Enqueue(copy);
    }

    IEnumerator<Wait> ReleaseLater(Node obj, int use, float delay)
    {
        yield return Wait.Seconds(delay);
        _despawnScheduleQueue.Enqueue((obj, use));
    }

    static float NotZero(float value) => value == 0 ? 1 : value;
}

/// <summary>Takes effects from their pools and keeps a list of those in use.</summary>
public sealed class ParticleEffectManager : SingletonObject<ParticleEffectManager>
{
    readonly List<Node> usedEffects = [];

    public override void PreInit() { }
    public override void Init() => IsInitialized = true;

    public override void Release()
    {
        foreach (var effect in usedEffects)
            ObjectPool.Instance?.ReleaseObject(effect);
        usedEffects.Clear();
    }

    public Node? CreateEffect(string effect, Node? parent)
    {
        var copy = ObjectPool.Instance.GetObject(effect, parent, true);
        if (copy != null)
            usedEffects.Add(copy);
        return copy;
    }

    public void DeleteEffect(Node effect)
    {
        usedEffects.Remove(effect);
        ObjectPool.Instance.ReleaseObject(effect);
    }

    public void DeleteEffect(Node effect, float delay) => StartRoutine(DeleteLater(effect, delay));

    /// <summary>Plays every particle system of an object from the start.</summary>
    public static void Play(Node effect)
    {
        var systems = new List<Particles>();
        effect.GetAllBelow(systems);
        systems.ForEach(static system => system.Play());
    }

    IEnumerator<Wait> DeleteLater(Node effect, float delay)
    {
        yield return Wait.Seconds(delay);
        DeleteEffect(effect);
    }
}
