/*
 * Looks up the static data of a location and keeps the location alive while it is in use. The kind
 * comes from the pin, so a location without one is Unknown. ActualizeTrace records living players
 * and their clans and extends the hold through AddHoldTicks, which never shortens it.
 */
namespace Tarvex.Core;

public static class LocationExtensions
{
    private const uint LivelyHoldTicks = 600;

    public static ITarvexPinInfoEntity? GetPinInfo(this ITarvexLocationEntity location) =>
        location.pin is { } pin ? location.space.refs.pinInfo[pin.id] : null;

    public static ITarvexLocationInfoEntity? GetInfo(this ITarvexLocationEntity location) =>
        location.space.refs.locationInfo[location.info?.id ?? 0];

    public static PinKind GetKind(this ITarvexLocationEntity location) => location.GetPinInfo()?.kind?.val ?? PinKind.Unknown;

    /// <summary>
    /// Packs 8 bits of owner type, 10 of location and 14 of extra, lowest first: 1, 2 and 3 give 1
    /// + 512 + 786432 = 786945. Higher bits are cut off, so locId 1024 gives the same as 0.
    /// </summary>
    public static uint CalcLocationHash(int ownerType, uint locId, uint extra) =>
        (uint)ownerType & 0xFF | (locId & 0x3FF) << 8 | (extra & 0x3FFF) << 18;

    /// <summary>Keeps the location alive for at least so long.</summary>
    public static LocationEntity AddHoldTicks(this LocationEntity location, uint ticks) =>
        location.SetHold(Tick.Max(location.holdComp?.tick ?? Tick.Zero, location.currentTick + ticks));

    /// <summary>Notes who is there. As long as somebody lives in it, a location stays.</summary>
    public static void ActualizeTrace(this LocationEntity location)
    {
        var trace = location.EnsureTraceComp();
        if (location.fieldComp?.space is not { } space)
            return;

        var isVisited = false;
        foreach (var player in space.players)
        {
            if (player.deadComp is not null)
                continue;

            isVisited = true;
            trace.UserVisit(player.playerComp!.user);
            if (player.clanComp is { } clan)
                trace.ClanVisit(clan.id);
        }

        // Renewed at each call with a living player, so the hold runs out 600 ticks after the last
        // one unless a longer one was set. Bots and the dead do not count.
        if (isVisited)
            location.AddHoldTicks(LivelyHoldTicks);
    }
}
