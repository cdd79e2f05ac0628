using Tarvex.Server;

if (!ServerOptions.TryParse(args, out var options))
{
    Console.Error.WriteLine(ServerOptions.Help);
    return 1;
}

await ServerProgram.Run(options);
return 0;
