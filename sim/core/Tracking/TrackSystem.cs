/*
 * Passes analytics records from the player's trackSpace to the registered trackers. When that
 * space reports a change, Execute takes one snapshot of the player and the clan, and Report turns
 * each record into plain value structs for each tracker. A record with economy data goes to
 * TrackEconomy, any other to Track, with a TrackSecond if the record has one. Records without an
 * action are logged and skipped.
 */
namespace Tarvex.Core;

public readonly record struct TrackEvent(
    TrackGroup group, TrackAction action, int? item, int? itemExt, int? tier, int? target, int? value, int? bollars, int? chaching);

public readonly record struct TrackEnvironment(
    int bollars, int chaching, int level, int pin, int power, int clanPlayers, int clanPlayersOnLoc, int clanPowerOnLoc);

public readonly record struct TrackSecond(
    int power, int level, int payments, int clanPlayersOnLoc, int clanPowerOnLoc, int entryCounter, int entryTime, int deathCounter);

public readonly record struct TrackEconomy(
    int bollars, int sale, int weapon, int armor, int grenade, int heal, int food, int book, int resource);

public interface ITarvexTracker
{
    void Track(in TrackEvent trackEvent, in TrackEnvironment trackEnvironment, TrackSecond? trackSecond);
}

public interface ITarvexEconomyTracker
{
    void TrackEconomy(in TrackEvent trackEvent, in TrackEnvironment trackEnvironment, in TrackEconomy trackEconomy);
}

/// <summary>Hands the server's analytics records to whoever reports them.</summary>
public sealed class TrackSystem(TarvexWorld world) : IStartupSystem, IExecuteSystem
{
    /// <summary>
    /// TarvexWorld implements trackSpace explicitly, so it can be reached only through the
    /// interface.
    /// </summary>
    private readonly IUser _user = world;
    private readonly UserEntity _serverEntity = world.serverWorld.myUser;
    private readonly List<ITarvexTracker> _trackers = [];

    public void AddTracker(ITarvexTracker tracker) => _trackers.Add(tracker);

    public void Startup() { }

    public void Execute()
    {
        if (!_user.trackSpace.IsChanged())
            return;

        // Taken once before the loop, so all records of this run carry the same figures.
        var environment = DescribeEnvironment();
        foreach (var entity in _user.trackSpace)
        {
            // Report relies on this check: it reads the action without testing it for null.
            if (((ITarvexTrackEntity)entity).action is null)
            {
                world.logger.LogError("Track without action");
                continue;
            }

            for (var i = 0; i < _trackers.Count; i++)
                Report(_trackers[i], entity, environment);
        }
    }

    private void Report(ITarvexTracker tracker, ITarvexTrackEntity track, in TrackEnvironment environment)
    {
        var (action, price) = (track.action!, track.price);
        var trackEvent = new TrackEvent(
            action.group, action.name, track.item?.val, track.itemExt?.val, track.tier?.val, track.target?.val, track.value?.val,
            NoneIfZero(price?.bollars), NoneIfZero(price?.chaching));

        // Analytics must never stop the game.
        try
        {
            if (track.economy is { } e)
            {
                // A tracker that doesn't implement ITarvexEconomyTracker gets nothing for such a
                // record, because the return below skips Track.
                var economy = new TrackEconomy(e.bollars, e.sale, e.weapon, e.armor, e.grenade, e.heal, e.food, e.book, e.resource);
                (tracker as ITarvexEconomyTracker)?.TrackEconomy(trackEvent, environment, economy);
                return;
            }

            TrackSecond? second = track.second is { } s
                ? new TrackSecond(s.power, s.level, s.payments, s.clanPlayersOnLoc, s.clanPowerOnLoc, s.entryCounter, s.entryTime, s.deathCounter)
                : null;
            tracker.Track(trackEvent, environment, second);
        }
        catch (Exception e)
        {
            // The try covers one record for one tracker, so after a failure the loops in Execute
            // go on with the next.
            world.logger.LogException(e);
        }
    }

    private TrackEnvironment DescribeEnvironment()
    {
        ITarvexUserEntity me = _serverEntity;
        var clan = _user.GetClanFieldStats();
        // A missing component counts as 0, and without a clan the member count is 0 too.
        return new TrackEnvironment(
            (int)(me.money?.bollars ?? 0), (int)(me.money?.chaching ?? 0), (int)(me.growth?.level ?? 0), (int)(me.pin?.id ?? 0),
            (int)(me.power?.val ?? 0), (int)(_user.clan?.memberSpace.count ?? 0), clan.membersCount, clan.membersPower);
    }

    /// <summary>
    /// A price of 0 is reported as no price: 0 becomes null, 50 stays 50, and null stays null.
    /// </summary>
    private static int? NoneIfZero(int? value) => value is 0 ? null : value;
}
