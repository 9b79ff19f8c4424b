using Engine.Drawing;
using Engine.Objects;

namespace Engine.Rigs;

/// <summary>
/// Plays sprites one after the other on its node's picture. The clip "Idle" of "imp" is made of "imp.Idle.1", "imp.Idle.2" and
/// so on; an effect with a single clip may leave its name out: "spark.1".
/// </summary>
public sealed class Flipbook : Component, IAnimated
{
    readonly Dictionary<string, Sprite[]> clips = [];
    Sprite[] pages = [];
    Picture? picture;
    float time;

    public event Action<string>? Happened;
    public event Action<string>? Completed;

    public string Atlas { get; set; } = "Effect";

    /// <summary>What its sprites' names begin with.</summary>
    public string Name { get; set; } = "";

    /// <summary>Sprites a second.</summary>
    public float Rate { get; set; } = 12;

    /// <summary>The clips that begin again at their end.</summary>
    public string[] Looping { get; set; } = ["Idle", "Walk"];

    /// <summary>The sprite, counted from 1, at which an attack hits; 0 for none.</summary>
    public int HitAt { get; set; }

    public string Playing { get; private set; } = "";
    public bool Loops { get; private set; }
    public float TimeScale { get; set; } = 1;

    public float Alpha
    {
        get => Picture.Alpha;
        set => Picture.Alpha = value;
    }

    Picture Picture => picture ??= Get<Picture>() ?? Node.Add(new Picture());

    public void Play(string name, bool? loop = null, float timeScale = 1)
    {
        if (Pages(name) is not { Length: > 0 } found)
            return;

        (pages, Playing, Loops, TimeScale, time) = (found, name, loop ?? Looping.Contains(name), timeScale, 0);
        Picture.Sprite = found[0];
    }

    public float Length(string name) => Pages(name).Length / Rate;

    protected override void Built()
    {
        if (Playing == "")
            Play("Idle");
    }

    protected internal override void Frame()
    {
        if (pages.Length == 0 || (!Loops && time >= pages.Length))
            return;

        var (before, clip) = ((int)time, pages);
        time += Game.Time.Delta * TimeScale * Rate;
        var ended = time >= clip.Length;
        if (ended && Loops)
            time %= clip.Length;
        Picture.Sprite = clip[Math.Min((int)time, clip.Length - 1)];
        if (Playing == "Attack" && before < HitAt - 1 && (ended || (int)time >= HitAt - 1))
            Happened?.Invoke("hit");
        if (ended && clip == pages)
            Completed?.Invoke(Playing);
    }

    Sprite[] Pages(string clip)
    {
        if (clips.TryGetValue(clip, out var known))
            return known;

        var found = Find($"{Name}.{clip}");
        return clips[clip] = found.Length > 0 || clip != "Idle" ? found : Find(Name);
    }

    Sprite[] Find(string name)
    {
        var found = new List<Sprite>();
        while (Game.Pictures.Find(Atlas, $"{name}.{found.Count + 1}") is { } sprite)
            found.Add(sprite);
        return [.. found];
    }
}
