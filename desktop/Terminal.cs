using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Windows gives a program with a window no console, not even the one that it was called from.</summary>
static partial class Terminal
{
    const int OfParent = -1;
    const uint ErrorSign = 0x10;

    static bool isMissing;

    /// <summary>Before the first word is written.</summary>
    public static void Join() => isMissing = OperatingSystem.IsWindows() && AttachConsole(OfParent) == 0;

    /// <summary>Says why there is no game: in a window of the system's own where nobody would read it otherwise.</summary>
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
