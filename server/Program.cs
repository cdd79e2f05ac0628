using System.Text;
using Tarvex.Server;

// The game reads it so. By itself Windows writes in an old code page, which has no letters for most people's folders.
Console.OutputEncoding = Encoding.UTF8;

if (!ServerOptions.TryParse(args, out var options))
{
    Console.Error.WriteLine(ServerOptions.Help);
    return 1;
}

try
{
    await ServerProgram.Run(options);
    return 0;
}
catch (StartException problem)
{
    Console.Error.WriteLine(problem.Message);
    return 1;
}
