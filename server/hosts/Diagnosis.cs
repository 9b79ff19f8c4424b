using System.Net.Sockets;
using System.Reflection;
using System.Text.Json;
using GameStruct;
using Microsoft.Data.Sqlite;

namespace Server.Hosts;

/// <summary>Finds out why a start has failed, by what a player can do about it.</summary>
static class Diagnosis
{
    /// <summary>Error codes of the operating system: no space on Linux and macOS, a full disk on Windows, a read-only file system.</summary>
    const int NoSpace = 28, DiskFull = 112, ReadOnlyDisk = 30;

    /// <summary>Error codes of SQLite.</summary>
    const int Full = 13, NoPermission = 3, ReadOnly = 8, CantOpen = 14;

    public static ServerTrouble Of(Exception failure) => failure switch
    {
        TypeInitializationException or TargetInvocationException when failure.InnerException is { } inner => Of(inner),
        SqliteException database => database.SqliteErrorCode switch
        {
            Full => ServerTrouble.Disk,
            NoPermission or ReadOnly or CantOpen => ServerTrouble.Access,
            _ => ServerTrouble.World,
        },
        JsonException => ServerTrouble.World,
        TimeoutException => ServerTrouble.Busy,
        UnauthorizedAccessException => ServerTrouble.Access,
        IOException { InnerException: SocketException } => ServerTrouble.Port,
        IOException when (failure.HResult & 0xffff) is NoSpace or DiskFull => ServerTrouble.Disk,
        IOException when (failure.HResult & 0xffff) is ReadOnlyDisk => ServerTrouble.Access,
        DllNotFoundException or BadImageFormatException => ServerTrouble.Missing,
        FileNotFoundException or DirectoryNotFoundException or InvalidDataException => ServerTrouble.Missing,
        _ => ServerTrouble.Unknown,
    };
}
