using System.Reflection;
using Engine.Platform;
using Engine.Storage;
using Engine.Text;

namespace Engine;

/// <summary>All settings and services that a game needs from outside: the window passes the real ones, a test its own.</summary>
public sealed record GameSetup
{
    public int Seed { get; init; } = 1;

    /// <summary>Replaces the generator seeded with <see cref="Seed"/>, for example by numbers that a test has chosen.</summary>
    public Random? Random { get; init; }

    /// <summary>The folder with layouts, scenes, tables, texts and rigs.</summary>
    public string Content { get; init; } = "content";

    /// <summary>The folder with pictures, fonts and sounds.</summary>
    public string Assets { get; init; } = "assets";

    /// <summary>The folder in which the player's files are kept.</summary>
    public string Data { get; init; } = "data";

    /// <summary>Replaces the file access to <see cref="Data"/>, for example to simulate a full disk.</summary>
    public DataFiles? Files { get; init; }

    /// <summary>The assemblies whose component classes layouts may use, besides the engine's own.</summary>
    public IReadOnlyList<Assembly> Code { get; init; } = [];

    /// <summary>Returns the system fonts for a language, best first, for characters that the game's own fonts lack.</summary>
    public Func<string, IEnumerable<Typeface>> SystemFonts { get; init; } = static _ => [];

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    public DeviceInfo Device { get; init; } = new();
    public PlatformServices Platform { get; init; } = new();

    /// <summary>Exceptions in callbacks are thrown instead of logged.</summary>
    public bool Strict { get; init; }
    public Action<string> Log { get; init; } = static _ => { };
}
