/*
 * Keeps the players and clans by id and owns the ticker, reference data, script and location space
 * that the rest of the server reaches through it. Sessions and goals ask it where a player is,
 * which it answers by following the player's location id into the location space.
 */
namespace Tarvex.Server;

/// <summary>The server's world: one clock, all players who are here, all running locations.</summary>
public sealed class ServerRealm : IServerRealm
{
    private readonly Dictionary<Guid, ServerUser> _users = [];
    private readonly Dictionary<Guid, ServerClan> _clans = [];

    public ServerRealm(TarvexRefsWorld refs, TarvexEnviroment env, IQzLogger logger)
    {
        (this.refs, this.env, this.logger) = (refs, env, logger);
        script = new TarvexScript(refs, logger);
        // The space receives this realm while it is still being built, so everything else is
        // assigned before.
        locationSpace = new LocationSpace(ticker, this);
    }

    /// <summary>All spaces share it: containers that two of them hold compare ticks.</summary>
    public SimpleTicker ticker { get; } = new();

    public TarvexRefsWorld refs { get; }
    public TarvexEnviroment env { get; }
    public TarvexScript script { get; }
    public IQzLogger logger { get; }
    public LocationSpace locationSpace { get; }
    /// <summary>
    /// A live view, not a copy: adding a user while somebody enumerates it makes the enumeration
    /// throw.
    /// </summary>
    public IReadOnlyCollection<ServerUser> users => _users.Values;
    public IReadOnlyCollection<ServerClan> clans => _clans.Values;

    public ServerUser? FindUser(Guid id) => _users.GetValueOrDefault(id);
    /// <summary>
    /// Throws if the id is already there, so an earlier user with it has to be removed first.
    /// </summary>
    public void Add(ServerUser user) => _users.Add(user.id, user);
    public void Remove(ServerUser user) => _users.Remove(user.id);

    public ServerClan? FindClan(Guid id) => _clans.GetValueOrDefault(id);
    public void Add(ServerClan clan) => _clans.Add(clan.id, clan);
    public void Remove(ServerClan clan) => _clans.Remove(clan.id);

    public IServerUser? GetUser(Guid guid) => FindUser(guid);
    IUser? IRealm.GetUser(Guid guid) => FindUser(guid);
    public IClan? GetClan(Guid guid) => FindClan(guid);

    public (FieldSpace? space, FieldEntity? agent) GetCurrentFieldSpace(UserEntity user)
    {
        // Both are null without a location, with an id that the space no longer knows, or in a
        // location without a field. Past this point only the agent can be null.
        if (user.locationComp is not { } location || locationSpace.GetEntity(location.locId)?.fieldComp is not { } field)
            return (null, null);

        return (field.space, field.space.GetEntity(location.agentId));
    }
}
