using System.Text.Json;
using System.Text.Json.Serialization;

namespace Game;

/// <summary>
/// What differs between two installations: where the servers are and the player's files lie. Without a file of settings everything is on
/// this machine.
/// </summary>
public sealed record Deployment
{
    private static readonly JsonSerializerOptions Format = new()
    {
        PropertyNameCaseInsensitive = true, ReadCommentHandling = JsonCommentHandling.Skip, RespectNullableAnnotations = true,
        // People write this file. With a misspelt field ignored, they would play on another server than they think.
        AllowTrailingCommas = true, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public static Deployment current { get; set; } = new();

    /// <summary>One of <see cref="Game.ServerMode"/>.</summary>
    public string serverMode { get; init; } = ServerMode.Local;

    public string dataFolder { get; init; } = Path.Combine(OwnFolder.All, "tarvex");

    /// <summary>Shows the panel of the developers. The server that the game starts obeys it.</summary>
    public bool isForDevelopers { get; init; }

    /// <summary>Files of earlier builds name these ports. The game finds its server by itself now.</summary>
    public ushort localAccountPort { init { } }
    public ushort localLeaderboardPort { init { } }
    public ushort localTradePort { init { } }

    /// <summary>The distant services: by server mode, then by region.</summary>
    public Dictionary<string, Dictionary<string, string>> accountServers { get; init; } = [];
    public Dictionary<string, Dictionary<string, string>> leaderboardServers { get; init; } = [];
    public Dictionary<string, Dictionary<string, string>> tradeServers { get; init; } = [];

    /// <summary>Pages that the game opens in the browser. An empty one stays closed.</summary>
    public string storeUrl { get; init; } = "";
    public string newsUrl { get; init; } = "";
    public string russianNewsUrl { get; init; } = "";
    public string termsUrl { get; init; } = "";
    public string discordUrl { get; init; } = "";
    public string facebookUrl { get; init; } = "";
    public string twitterUrl { get; init; } = "";
    public string instagramUrl { get; init; } = "";

    /// <summary>A mail link to whoever helps players.</summary>
    public string helpUrl { get; init; } = "";

    /// <param name="problem">What is wrong with the file, in one line, if the result is null.</param>
    public static Deployment? TryRead(string file, out string problem)
    {
        problem = "";
        try
        {
            // Read as text, which skips the byte order mark that some editors on Windows write.
            var deployment = JsonSerializer.Deserialize<Deployment>(File.ReadAllText(file), Format) ?? new Deployment();
            if (!ServerMode.All.Contains(deployment.serverMode))
                throw new JsonException($"there is no server mode {deployment.serverMode}");

            // The accounts' secrets are sent to these addresses.
            var open = deployment.GetAddresses().FirstOrDefault(address => !IsSafe(address));
            if (open is not null)
                throw new JsonException($"{open} is neither https nor on this machine");

            if (Regions.GetServers(deployment).Count == 0)
                throw new JsonException($"accountServers names no server of the mode {deployment.serverMode} for any of {string.Join(", ", Regions.All)}");

            var folder = deployment.dataFolder;
            return deployment with
            {
                dataFolder = Path.IsPathFullyQualified(folder)
                    ? Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder))
                    : OwnFolder.Find(folder, settingsFolder: Path.GetDirectoryName(Path.GetFullPath(file))!),
            };
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            problem = $"Cannot use {file}: {exception.Message}";
            return null;
        }
    }

    private static bool IsSafe(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
            && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback);

    private IEnumerable<string> GetAddresses() =>
        new[] { accountServers, leaderboardServers, tradeServers }.SelectMany(modes => modes.Values).SelectMany(regions => regions.Values);
}
