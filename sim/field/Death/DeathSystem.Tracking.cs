/*
 * Reports a death from both sides. TrackKill writes for the killer's user and TrackDeath for the
 * victim's, and a side without a server user writes nothing: a player killing a player gives two
 * records, a player killing a mob one. Both must run after the counters were raised, because the
 * counts they send include this death.
 */
namespace Tarvex.Core.Systems.Field;

public sealed partial class DeathSystem
{
    private void TrackKill(FieldEntity? source, FieldEntity target)
    {
        if (source?.GetServerUser() is not { } user)
            return;

        var track = user.TrackIn(_space, TrackGroup.Kill, TrackAction.Kill, item: (int)(target.mobComp?.id ?? 0),
            itemExt: (int)target.damageComp.GetFirst().weapon, value: GetStats(source).killCount);
        TrackSecond(track, target, isDead: true);
    }

    private void TrackDeath(FieldEntity? source, FieldEntity target)
    {
        if (target.GetServerUser() is not { } user)
            return;

        var track = user.TrackIn(_space, TrackGroup.Death, TrackAction.Death, item: (int)(source?.mobComp?.id ?? 0),
            itemExt: (int)target.damageComp.GetFirst().weapon, value: GetStats(target).deathCount);
        TrackSecond(track, source, isDead: false);
    }

    private void TrackSecond(TrackEntity track, FieldEntity? second, bool isDead)
    {
        // A mob as the other side leaves the record without second-party figures.
        if (second?.GetServerUser() is not { } user)
            return;

        var (stats, clan) = (GetStats(second), user.GetClanFieldStats());
        // isDead tells whether the second party is the victim, and so picks its deaths or its
        // kills.
        track.SetSecond(
            (int)(second.powerComp?.val ?? 0), (int)(second.growthComp?.level ?? 0), payments: 0, clan.membersCount, clan.membersPower,
            stats.entryCount, stats.entryTime, isDead ? stats.deathCount : stats.killCount);
    }

    private PlayerStats GetStats(FieldEntity agent) => _space.GetPlayerStats(agent.playerComp?.user ?? Guid.Empty);
}
