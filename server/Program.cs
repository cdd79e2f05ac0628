using Tarvex.Server;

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
