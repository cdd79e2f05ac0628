using System.Text;
using Tarvex.Server;

// The game reads the output as UTF-8. By itself Windows writes in an old code page, which has no letters for most people's folders.
Console.OutputEncoding = Encoding.UTF8;
LastingWriter.Install();

if (!ServerOptions.TryParse(args, out var options))
{
    Console.Error.WriteLine(ServerOptions.Help);
    return (int)ServerExit.Failed;
}

try
{
    await ServerProgram.Run(options);
    return (int)ServerExit.Fine;
}
catch (StartException problem)
{
    new ServerLog().LogError(problem.Message);
    return (int)problem.exit;
}
