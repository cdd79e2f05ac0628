/*
 * Leads from an agent in the field to its user and clan, and handles its match points and its
 * nearness to the edge. The lookups give null for agents without a player or clan, and the server
 * variants also when the object is not a server one, so callers can chain on them with a null
 * check.
 */
namespace Tarvex.Core;

// The people behind the agents.
public static partial class FieldExtensions
{
    private static readonly Fixed BorderWidth = 3;

    public static IUser? GetUser(this FieldEntity agent) => agent.playerComp is { } player ? agent.space.realm.GetUser(player.user) : null;

    /// <summary>Null on the client: so what only the server does is left out there.</summary>
    public static IServerUser? GetServerUser(this FieldEntity agent) => agent.GetUser() as IServerUser;

    public static IClan? GetClan(this FieldEntity agent) => agent.clanComp is { } clan ? agent.space.realm.GetClan(clan.id) : null;
    public static IServerClan? GetServerClan(this FieldEntity agent) => agent.GetClan() as IServerClan;

    /// <summary>The agent's number among those who take part in the match, or -1.</summary>
    public static int GetMatchIndex(this FieldEntity agent) =>
        agent.space.location.matchComp?.nicks.IndexOf(agent.nameComp?.nick ?? "") ?? -1;

    public static void AddMatchPoints(this FieldEntity agent, uint points)
    {
        var index = agent.GetMatchIndex();
        // Points and nicks belong together by index. Whoever is not in the match, or has no place
        // in the points list, is passed over silently.
        if (index < 0 || agent.space.location.matchPointsComp is not { } matchPoints || index >= matchPoints.val.Count)
            return;

        matchPoints.val[index] += points;
        // Writing into the list does not touch the component itself, so the change has to be
        // reported by hand.
        matchPoints.MarkChanged();
        agent.GetServerUser()?.eventSpace.CreateEntity().SetMatchPointsEarned(points);
    }

    public static bool IsOnBorders(this FieldEntity entity) => entity.placementComp is { } placement && entity.space.IsOnBorders(placement.GetPosition());

    public static bool IsOnBorders(this FieldSpace space, FixedPoint at)
    {
        if (space.info.sizeComp is not { } size)
            return false;

        // Strict on all sides: with a width of 100, an x of 2 or 98 is on the border, 3 and 97 are
        // not.
        return at.x < BorderWidth || at.y < BorderWidth || at.x > (int)size.w - BorderWidth || at.y > (int)size.h - BorderWidth;
    }
}
