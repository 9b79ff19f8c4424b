namespace GameStruct;

/// <summary>Why a server could not start. The server prints the name for the program that has started it.</summary>
public enum ServerTrouble
{
    Unknown,

    /// <summary>A file of the program or of its content is missing or invalid.</summary>
    Missing,
    Port,

    /// <summary>The stored data can't be read.</summary>
    World,

    /// <summary>The disk is full.</summary>
    Disk,

    /// <summary>The data folder can't be written.</summary>
    Access,

    /// <summary>Another server has locked the data folder and does not answer.</summary>
    Busy,
}
