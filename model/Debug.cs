using System.Diagnostics;
using System.Text;

namespace GameStruct;

/// <summary>The model's own log, which is off by default. Errors are also reported by <see cref="Failed"/>.</summary>
public static class Debug
{
    public static bool writeConsole = true;
    public static bool logEnable;
    public static StringBuilder logString = new();
    public static object lockObject = new();
    public static string stringToWrite = "";

    /// <summary>Where the log folders are made: the working directory unless set.</summary>
    public static string Folder = "";
    public static TimeProvider Clock = TimeProvider.System;

    /// <summary>Raised for every error, also while the log is off.</summary>
    public static event Action<string>? Failed;

    public static void Log(string content, bool write)
    {
        if (!logEnable)
            return;
        if (write)
            Console.ForegroundColor = ConsoleColor.Gray;
        log("LOG " + content, write);
    }

    public static void LogError(string content)
    {
        Failed?.Invoke($"error: {content}");
        if (!logEnable)
            return;
        Console.ForegroundColor = ConsoleColor.Red;
        log("ERROR " + content, true);
        Save();
        ErrorSave(content);
    }

    public static void log(string content, bool write)
    {
        if (!logEnable)
            return;
        lock (logString)
        {
            var now = Clock.GetLocalNow();
            var line = $"{now:yyyy-MM-dd HH:mm:ss} {now.Millisecond} {(write ? Caller() + " " : "")}{content}";
            logString.AppendLine(line);
            if (write && writeConsole)
                Console.WriteLine(line);
        }
    }

    public static void Save()
    {
        if (!logEnable)
            return;
        lock (logString)
        {
            stringToWrite = logString.ToString();
            Append($"log/{Clock.GetLocalNow():yyyy-M-d}", $"{Clock.GetLocalNow():HH}.txt", stringToWrite);
            logString.Clear();
            stringToWrite = "";
        }
    }

    public static void ErrorSave(string content)
    {
        if (!logEnable)
            return;
        lock (lockObject)
            Append("error_log", $"{Clock.GetLocalNow():yyyyMMdd_HH}.txt", content + Environment.NewLine);
    }

    static void Append(string folder, string file, string text)
    {
        var path = Directory.CreateDirectory(Path.Combine(Folder, folder)).FullName;
        File.AppendAllText(Path.Combine(path, file), text);
    }

    /// <summary>File, method and line of the code that logged: the outermost of three callers whose source is known.</summary>
    static string Caller()
    {
        var trace = new StackTrace(1, true);
        for (var above = 2; above >= 0; above--)
        {
            if (trace.GetFrame(above) is not { } frame || frame.GetFileName() is not { } file)
                continue;
            var path = Path.GetRelativePath(Path.Combine("..", ".."), file);
            return $"{path} {frame.GetMethod()?.Name} {frame.GetFileLineNumber()}";
        }
        return "None None 0";
    }
}
