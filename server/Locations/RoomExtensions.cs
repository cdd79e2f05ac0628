namespace Tarvex.Server;

/// <summary>
/// Clans go to their farms in small groups. Each has a room: one of the running places, which groups of other clans may share. Players who have been
/// there belong to it until it ends, or until they go with another clan.
/// </summary>
public static class RoomExtensions
{
    // Each clan books an entrance of its own.
    private const int MaxClans = 4;

    private static readonly uint FoundingTicks = TimeExtensions.InTicks(seconds: 5);

    public static bool IsRoomOf(this LocationEntity room, ServerUser user) => room.EnsureTraceComp().userFirstVisits.ContainsKey(user.id);

    /// <summary>Whether the clan has a group there.</summary>
    public static bool IsRoomOf(this LocationEntity room, ServerClan? clan) =>
        clan is not null && room.EnsureTraceComp().clanFirstVisits.ContainsKey(clan.id);

    /// <summary>The numbers of the clan's members who belong to the room. Those who were there with an earlier clan do not.</summary>
    public static List<uint> GetMates(this LocationEntity room, ServerClan? clan)
    {
        if (!room.IsRoomOf(clan))
            return [];

        var visits = room.EnsureTraceComp().userFirstVisits;
        return [.. clan!.memberSpace.entities.Where(member => visits.ContainsKey(member.userComp!.id)).Select(member => member.id)];
    }

    public static bool HasPlaceFor(this LocationEntity room, ServerUser user) =>
        room.IsRoomOf(user) || room.GetMates(user.clan).Count < UserExtensions.MaxRoomMates;

    /// <summary>For a few seconds, others who ask for a new group join the one that has just begun.</summary>
    public static bool IsBeingFoundedBy(this LocationEntity room, ServerClan? clan) =>
        clan is not null && room.EnsureTraceComp().clanFirstVisits.TryGetValue(clan.id, out var first) && room.currentTick - first <= FoundingTicks;

    /// <summary>Whether a new group can begin there.</summary>
    public static bool IsNewFor(this LocationEntity room, ServerClan? clan) =>
        room.GetMates(clan).Count == 0 && room.EnsureTraceComp().clanFirstVisits.Count < MaxClans;
}
