using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;

namespace GameStruct;

/// <summary>
/// Keeps what a program complains about, for players have no console that would show it: the last of it, in a file beside the save or
/// the world. What comes again and again is written the 1st, the 10th, the 100th time. Whose game it is can't be read from it.
/// </summary>
public sealed partial class LogFile(string folder, TextWriter console, TimeProvider clock) : TextWriter
{
    public const string Name = "log.txt", Older = "log.old.txt";

    const int LongestFile = 250_000, LongestLine = 8000, MostRemembered = 1000;

    static readonly string Home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    /// <summary>How often each line has come, by its hash.</summary>
    readonly Dictionary<int, int> told = [];
    bool isHeaded;

    public override Encoding Encoding => console.Encoding;

    /// <summary>From now on it hears the error console, the model, and what nobody has caught on any thread.</summary>
    public static void Begin(string folder)
    {
        var log = new LogFile(folder, Console.Error, TimeProvider.System);
        Console.SetError(log);
        Debug.Failed += log.WriteLine;
        TaskScheduler.UnobservedTaskException += (_, lost) => log.WriteLine($"error: {lost.Exception}");
        // The runtime tells the console itself.
        AppDomain.CurrentDomain.UnhandledException += (_, last) => log.Keep($"error: {last.ExceptionObject}");
    }

    /// <summary>For a question that is still being asked: the log takes whole lines.</summary>
    public override void Write(char value) => console.Write(value);

    public override void WriteLine(string? value)
    {
        if (Keep(value ?? "") is { } line)
            console.WriteLine(line);
    }

    /// <summary>Null where it has been told often enough.</summary>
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
            // A second game in the same folder has something to tell, too.
            using var stream = new FileStream(file, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete);
            stream.Write(Encoding.UTF8.GetBytes($"{head}{clock.GetLocalNow():yyyy-MM-dd HH:mm:ss zzz} {line}{Environment.NewLine}"));
            isHeaded = true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A log is no reason to fail.
        }
    }

    static string Head()
    {
        var program = Assembly.GetEntryAssembly();
        var version = program?.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion;
        return $"{program?.GetName().Name} {version}, {RuntimeInformation.OSDescription}, {RuntimeInformation.RuntimeIdentifier}{Environment.NewLine}";
    }

    [GeneratedRegex(@"userNo:\d+")]
    private static partial Regex UserNo();
}
