namespace Engine.Rigs;

/// <summary>A figure that plays clips by their names, on bones or picture by picture.</summary>
public interface IAnimated
{
    /// <summary>Something in the clip has happened: a weapon lands, a foot steps.</summary>
    event Action<string>? Happened;

    /// <summary>The clip has been played to its end; in a loop every time.</summary>
    event Action<string>? Completed;

    string Playing { get; }
    bool Loops { get; }
    float TimeScale { get; set; }

    /// <summary>Of the whole figure.</summary>
    float Alpha { get; set; }

    /// <summary>From the beginning; a name that the figure has no clip for changes nothing.</summary>
    void Play(string name, bool? loop = null, float timeScale = 1);

    /// <summary>Seconds, 0 where there is no such clip.</summary>
    float Length(string name);
}
