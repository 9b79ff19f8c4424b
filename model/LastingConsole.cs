using System.Text;

namespace GameStruct;

/// <summary>
/// The terminal that a program was started from may be closed long before the program ends. What nobody takes any more is dropped, and no
/// reason to fail.
/// </summary>
public sealed class LastingConsole(TextWriter terminal) : TextWriter
{
    public override Encoding Encoding => terminal.Encoding;

    /// <summary>Before the first word is written.</summary>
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
        catch (IOException)
        {
            // It has gone.
        }
    }

    public override void WriteLine(string? value) => Write(value + Environment.NewLine);
}
