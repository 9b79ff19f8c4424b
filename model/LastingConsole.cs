using System.Text;

namespace GameStruct;

/// <summary>Console output that ignores errors: the terminal may be closed long before the program ends.</summary>
public sealed class LastingConsole(TextWriter terminal) : TextWriter
{
    public override Encoding Encoding => terminal.Encoding;

    /// <summary>Has to be called before the first output.</summary>
    public static void Begin()
    {
        Console.SetOut(new LastingConsole(Console.Out));
        Console.SetError(new LastingConsole(Console.Error));
    }

    public override void Write(char value) => Write($"{value}");

    public override void Write(string? value)
    {
        try
        {
            terminal.Write(value);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The terminal has been closed, or the program was started without one.
        }
    }

    public override void WriteLine(string? value) => Write(value + Environment.NewLine);
}
