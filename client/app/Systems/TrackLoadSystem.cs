/*
 * Sends the facts about player, clan and platform to the tally at startup, along with a clicked
 * notification if there is one.
 */
using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Says who plays, each time a session comes online.</summary>
public sealed class TrackLoadSystem(ITarvexCore core, TarvexAppFlow flow, TallyTracker tally) : IStartupSystem
{
    public void Startup()
    {
        var (me, clan) = (core.world.me, core.world.clan);
        // Absent names and clan become empty strings and an absent level 0, so a player without a
        // clan is still reported.
        tally.UserLoaded(
            me.name?.nick ?? "", clan?.entity.nameComp?.nick ?? "", me.clan?.clanId.ToZBase32() ?? "", me.growth?.level ?? 0,
            flow.runner.region, me.aB?.group);
        if (flow.pushNotifications.lastClickedNotificationId is var reminder and > 0)
            tally.TrackNotificationOpen(reminder);
        // A player without a creation record also tells the server that it was selected.
        if (me.created is null)
            core.ops.SendEvent(ClientEvent.ServerSelected);
        tally.TrackPlatform(flow.authApi.isBound);
    }
}
