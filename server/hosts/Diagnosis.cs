using System.Net.Sockets;
using System.Reflection;
using System.Text.Json;
using GameStruct;
using Microsoft.Data.Sqlite;

namespace Server.Hosts;

/// <summary>What a start has failed on, in terms of what can be done about it.</summary>
static class Diagnosis
{
    /// <summary>As the disk says it on Linux and macOS, and on Windows.</summary>
    const int NoSpace = 28, DiskFull = 112, ReadOnlyDisk = 30;

    /// <summary>As SQLite says it.</summary>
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
        DllNotFoundException or BadImageFormatException or FileNotFoundException or DirectoryNotFoundException or InvalidDataException => ServerTrouble.Missing,
        _ => ServerTrouble.Unknown,
    };
}
