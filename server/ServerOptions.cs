/*
 * Turns the command line into one immutable set of start settings. TryParse begins with the
 * defaults of the properties, takes the arguments in pairs of name and value, and replaces the
 * record with a changed copy for each pair, until one cannot be used. ServerProgram.Run reads the
 * finished record, where isLocal decides whether the game listens on an address of the host or on
 * any.
 */
using System.Net;

namespace Tarvex.Server;

/// <summary>What the server is started with.</summary>
public sealed record ServerOptions
{
    /// <summary>
    /// A name listed here works only if the switch in TryParse has an arm for it.
    /// </summary>
    public static readonly string Help = $"""
        --data FOLDER            where accounts and saves are kept
        --content FOLDER         the compiled reference data
        --host ADDRESS           where players find the server: a name or an address (127.0.0.1)
        --certificate FILE       lets others log in, by https: what proves to them that this is the host (PEM)
        --key FILE               the certificate's private key (PEM)
        --game-port PORT         UDP and TCP port of the game server (0: any free one)
        --account-port PORT      HTTP port of the account service ({LocalPorts.Accounts})
        --leaderboard-port PORT  HTTP port of the leaderboard history ({LocalPorts.Leaderboards})
        --trade-port PORT        HTTP port of the trade lookup ({LocalPorts.Trades})
        --environment NAME       production; dev, local and staging obey developer commands
        --parent PID             end together with this process
        """;

    public string data { get; init; } = ServerFolder.usual;
    public string content { get; init; } = Path.Combine(AppContext.BaseDirectory, "assets");
    public string host { get; init; } = "127.0.0.1";
    public string? certificate { get; init; }
    public string? key { get; init; }
    /// <summary>
    /// With 0, the port really bound is known only from what GameServer.Start returns;
    /// ServerProgram hands that one to the account service.
    /// </summary>
    public ushort gamePort { get; init; }
    public ushort accountPort { get; init; } = LocalPorts.Accounts;
    public ushort leaderboardPort { get; init; } = LocalPorts.Leaderboards;
    public ushort tradePort { get; init; } = LocalPorts.Trades;
    public TarvexEnviroment enviroment { get; init; } = TarvexEnviroment.Production;
    public int? parent { get; init; }

    /// <summary>Whether only this machine shall find the server.</summary>
    public bool isLocal => host == "localhost" || IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address);

    public static bool TryParse(ReadOnlySpan<string> args, out ServerOptions options)
    {
        options = new ServerOptions();
        // A single argument left over ends the loop too: after --host x --key one remains, and the
        // length check at the end refuses it.
        for (; args is [var name, var value, ..]; args = args[2..])
        {
            var isPort = ushort.TryParse(value, out var port);
            var isId = int.TryParse(value, out var id);
            var isEnviroment = Enum.TryParse<TarvexEnviroment>(value, ignoreCase: true, out var enviroment);
            // A value that does not parse fails its guard and ends in the null arm like an unknown
            // name: 70000 is no ushort, so --game-port 70000 is refused. Of an option given twice,
            // the last value stays.
            var next = name switch
            {
                "--data" => options with { data = Path.GetFullPath(value) },
                "--content" => options with { content = Path.GetFullPath(value) },
                "--host" => options with { host = value },
                "--certificate" => options with { certificate = Path.GetFullPath(value) },
                "--key" => options with { key = Path.GetFullPath(value) },
                "--game-port" when isPort => options with { gamePort = port },
                "--account-port" when isPort => options with { accountPort = port },
                "--leaderboard-port" when isPort => options with { leaderboardPort = port },
                "--trade-port" when isPort => options with { tradePort = port },
                "--environment" or "--enviroment" when isEnviroment => options with { enviroment = enviroment },
                "--parent" when isId => options with { parent = id },
                _ => null,
            };
            if (next is null)
                return false;

            options = next;
        }

        // Certificate and key come both or not at all: this compares the two null checks, since
        // "is" binds tighter than "==".
        return args.Length == 0 && options.certificate is null == options.key is null;
    }
}
