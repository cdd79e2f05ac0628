using System.Text;

namespace Ostrel;

/// <summary>Goes on where nobody can read any more: the terminal was closed, or the disk with the log is full. Nothing may end for that.</summary>
public sealed class LastingWriter(TextWriter writer) : TextWriter
{
    public override Encoding Encoding => writer.Encoding;

    /// <summary>For all that this program writes to the console from now on.</summary>
    public static void Install()
    {
        Console.SetOut(new LastingWriter(Console.Out));
        Console.SetError(new LastingWriter(Console.Error));
    }

    public override void Write(char letter) => Try(() => writer.Write(letter));
    public override void Write(string? text) => Try(() => writer.Write(text));
    public override void WriteLine(string? text) => Try(() => writer.WriteLine(text));

    private static void Try(Action write)
    {
        try
        {
            write();
        }
        catch (IOException)
        {
            // Whoever closed the terminal doesn't miss it.
        }
    }
}
