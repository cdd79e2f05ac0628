namespace Tarvex.Core;

public static partial class UserExtensions
{
    /// <summary>Notes something worth counting for the player.</summary>
    public static TrackEntity Track(
        this IServerUser user, TrackGroup group, TrackAction action, int? item = null, int? itemExt = null, int? value = null, int? target = null)
    {
        var track = user.trackSpace.CreateEntity().SetAction(group, action);
        if (item is { } i)
            track.SetItem(i);
        if (itemExt is { } e)
            track.SetItemExt(e);
        if (value is { } v)
            track.SetValue(v);
        if (target is { } t)
            track.SetTarget(t);
        return track;
    }

    /// <summary>The same for what happens in a location: with how many players are there, and the player's number among them.</summary>
    public static TrackEntity TrackIn(
        this IServerUser user, FieldSpace space, TrackGroup group, TrackAction action, int? item = null, int? itemExt = null, int? value = null) =>
        user.Track(group, action, item, itemExt, value, target: space.players.count)
            .SetTier(space.GetPlayerStats(user.entity.authComp?.id ?? Guid.Empty).userLocId);
}
