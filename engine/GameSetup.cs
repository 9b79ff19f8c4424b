using System.Reflection;
using Engine.Platform;
using Engine.Storage;
using Engine.Text;

namespace Engine;

/// <summary>Everything that a game takes from its surroundings: a window hands in the real ones, a test its own.</summary>
public sealed record GameSetup
{
    public int Seed { get; init; } = 1;

    /// <summary>Instead of seeded chance, such as draws that a test has chosen.</summary>
    public Random? Random { get; init; }

    /// <summary>The folder with layouts, scenes, tables, texts and rigs.</summary>
    public string Content { get; init; } = "content";

    /// <summary>The folder with what the painter made: pictures, fonts and sounds.</summary>
    public string Assets { get; init; } = "assets";

    /// <summary>The folder in which the player's files are kept.</summary>
    public string Data { get; init; } = "data";

    /// <summary>The same folder as something else, such as a disk that is full.</summary>
    public DataFiles? Files { get; init; }

    /// <summary>Where layouts find the component classes that they name, besides the engine's own.</summary>
    public IReadOnlyList<Assembly> Code { get; init; } = [];

    /// <summary>Faces for the letters that the game's own lacks, in the order that suits a language.</summary>
    public Func<string, IEnumerable<Typeface>> SystemFonts { get; init; } = static _ => [];

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    public DeviceInfo Device { get; init; } = new();
    public PlatformServices Platform { get; init; } = new();

    /// <summary>Failures are thrown instead of logged and survived.</summary>
    public bool Strict { get; init; }
    public Action<string> Log { get; init; } = static _ => { };
}
