using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;

namespace GameStruct;

/// <summary>
/// Writes errors to a file beside the save files or the server's data, as players see no console. Only the 1st, 10th, 100th etc. occurrence of
/// a line is written. User numbers and the home folder are left out.
/// </summary>
public sealed partial class LogFile(string folder, TextWriter console, TimeProvider clock) : TextWriter
{
    public const string Name = "log.txt", Older = "log.old.txt";

    const int LongestFile = 250_000, LongestLine = 8000, MostRemembered = 1000;

    static readonly string Home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    /// <summary>The number of times that a line was logged, by its hash.</summary>
    readonly Dictionary<int, int> told = [];
    bool isHeaded;

    public override Encoding Encoding => console.Encoding;

    /// <summary>Starts to log the error console, the errors of the model and the unhandled exceptions of all threads.</summary>
    public static void Begin(string folder)
    {
        var log = new LogFile(folder, Console.Error, TimeProvider.System);
        Console.SetError(log);
        Debug.Failed += log.WriteLine;
        TaskScheduler.UnobservedTaskException += (_, lost) => log.WriteLine($"error: {lost.Exception}");
        // The runtime itself writes this exception to the console.
        AppDomain.CurrentDomain.UnhandledException += (_, last) => log.Keep($"error: {last.ExceptionObject}");
    }

    /// <summary>Goes only to the console: the log file takes whole lines.</summary>
    public override void Write(char value) => console.Write(value);

    public override void WriteLine(string? value)
    {
        if (Keep(value ?? "") is { } line)
            console.WriteLine(line);
    }

    /// <summary>Writes a line to the file and returns what was written; null if the line was left out as a repetition.</summary>
    string? Keep(string line)
    {
        lock (told)
        {
            if (told.Count == MostRemembered)
                told.Clear();
            var hash = line.GetHashCode(StringComparison.Ordinal);
            var times = told[hash] = told.GetValueOrDefault(hash) + 1;
            if ($"{times}".TrimEnd('0') != "1")
                return null;

            line = times > 1 ? $"{times} times: {line}" : line;
            Append(line);
            return line;
        }
    }

    void Append(string line)
    {
        line = UserNo().Replace(line.Length > LongestLine ? line[..LongestLine] + " ..." : line, "userNo:?");
        if (Home.Length > 1)
            line = line.Replace(Home, "~", StringComparison.Ordinal);
        var (file, head) = (Path.Combine(folder, Name), isHeaded ? "" : Head());
        try
        {
            Directory.CreateDirectory(folder);
            if (new FileInfo(file) is { Exists: true, Length: > LongestFile })
                File.Move(file, Path.Combine(folder, Older), overwrite: true);
            // Another process may write to the same file.
            using var stream = new FileStream(file, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete);
            stream.Write(Encoding.UTF8.GetBytes($"{head}{clock.GetLocalNow():yyyy-MM-dd HH:mm:ss zzz} {line}{Environment.NewLine}"));
            isHeaded = true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The program goes on if the log can't be written.
        }
    }

    static string Head()
    {
        var program = Assembly.GetEntryAssembly();
        var version = program?.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion;
        var system = $"{RuntimeInformation.OSDescription}, {RuntimeInformation.RuntimeIdentifier}";
        return $"{program?.GetName().Name} {version}, {system}{Environment.NewLine}";
    }

    [GeneratedRegex(@"userNo:\d+")]
    private static partial Regex UserNo();
}
