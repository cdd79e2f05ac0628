using System.Text;

namespace Ostrel;

/// <summary>Ignores errors of writing: neither a closed terminal nor a full disk may end the program.</summary>
public sealed class LastingWriter(TextWriter writer) : TextWriter
{
    public override Encoding Encoding => writer.Encoding;

    /// <summary>From now on, all that this program writes to the console goes through such a writer.</summary>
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
