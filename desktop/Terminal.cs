using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Windows gives a program with a window no console, not even the one that it was called from.</summary>
static partial class Terminal
{
    const int OfParent = -1;

    /// <summary>Before the first word is written. Where there is none, nothing happens.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows())
            _ = AttachConsole(OfParent);
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);
}
