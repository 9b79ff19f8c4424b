namespace GameStruct;

/// <summary>What can keep a server from starting; it tells whoever has started it by these names.</summary>
public enum ServerTrouble
{
    Unknown,

    /// <summary>A part of the program, or of what it reads.</summary>
    Missing,
    Port,

    /// <summary>What it has stored.</summary>
    World,

    /// <summary>No room is left.</summary>
    Disk,

    /// <summary>Its folder takes nothing from it.</summary>
    Access,

    /// <summary>Another one keeps the folder and does not answer.</summary>
    Busy,
}
