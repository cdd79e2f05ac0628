using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public readonly record struct LeaderboardParticipant(string nick, uint rank, uint score);

/// <param name="top">The best, in order.</param>
/// <param name="me">None if the player is not on this board.</param>
public sealed record LeaderboardInfo(
    uint groupId, uint leaderboardId, IReadOnlyList<LeaderboardParticipant> top, LeaderboardParticipant? me);

public interface ILeaderboardApi
{
    /// <summary>By group, then by board. Never fails: what could not be read is missing.</summary>
    Task<IReadOnlyDictionary<uint, Dictionary<uint, LeaderboardInfo>>> LoadLeaderboards();
}

/// <summary>Reads finished and running leaderboards from the service that keeps their history.</summary>
public sealed class LeaderboardsApi(ITarvexCore core, ITarvexNetwork net, LocalCredentialsStorage creds, IQzLogger logger) : ILeaderboardApi
{
    private string url => Regions.GetAddress(
        "leaderboards/history", Deployment.current.leaderboardServers, "lb_debug.json", creds.region);

    public async Task<IReadOnlyDictionary<uint, Dictionary<uint, LeaderboardInfo>>> LoadLeaderboards()
    {
        var boards = new Dictionary<uint, Dictionary<uint, LeaderboardInfo>>();
        try
        {
            var player = ServerMode.Current == ServerMode.Direct ? "" : $"/{core.world.me.auth?.id.ToZBase32()}";
            if (VeskJson.Parse(await net.Get(url + player)) is Dictionary<string, object?> reply)
                Read(reply, boards);
        }
        catch (Exception problem)
        {
            logger.LogException(problem, "Loading leaderboards");
        }

        return boards;
    }

    private void Read(Dictionary<string, object?> reply, Dictionary<uint, Dictionary<uint, LeaderboardInfo>> boards)
    {
        foreach (var board in reply.GetNodeListOrNull("leaderboards") ?? [])
        {
            var node = (Dictionary<string, object?>?)board ?? [];
            var groupId = node.GetUIntOrDefault("groupId", 0);

            // Boards of groups to come are none of the player's business yet.
            if (groupId > core.world.me.leaderboard?.groupId)
                continue;

            var info = new LeaderboardInfo(
                groupId, node.GetUIntOrDefault("leaderboardId", 0),
                [.. (node.GetNodeListOrNull("top") ?? []).Select(participant => Read((Dictionary<string, object?>?)participant ?? []))],
                node.GetNodeOrNull("me") is { } me ? Read(me) : null);
            if (!boards.TryGetValue(groupId, out var group))
                boards.Add(groupId, group = []);
            group.Add(info.leaderboardId, info);
        }
    }

    private static LeaderboardParticipant Read(Dictionary<string, object?> node) =>
        new(node.GetStringOrDefault("nick", ""), node.GetUIntOrDefault("rank", 0), node.GetUIntOrDefault("score", 0));
}
