using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>The console that the program was started from. On Windows, a program with a window has to attach to it to write there.</summary>
static partial class Terminal
{
    const int OfParent = -1;
    const uint ErrorSign = 0x10;

    static bool isMissing;

    /// <summary>Attaches to that console. Call before any output.</summary>
    public static void Join() => isMissing = OperatingSystem.IsWindows() && AttachConsole(OfParent) == 0;

    /// <summary>Reports why the game can't start, also in a message box if there is no console.</summary>
    public static void Refuse(string reason)
    {
        Console.Error.WriteLine(reason);
        if (isMissing)
            _ = MessageBox(0, reason, "Sardove", ErrorSign);
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
