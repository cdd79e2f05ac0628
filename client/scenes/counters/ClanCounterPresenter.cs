/*
 * Counts clan invites or join requests, and recounts when the clan manager signals a change.
 */
using TarvexLib;

namespace Game;

public enum ClanCounterType
{
    Invites = 0,
    Requests = 1,
    All = 2,
}

/// <summary>Clans that want the player, or players who want into the clan.</summary>
public sealed class ClanCounterPresenter(IClanManager clans, ClanCounterType type, IReactiveNodeSystem queue) : BaseCounterPresenter(queue)
{
    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(clans.changedSignal, SetDirty);
    }

    protected override int Count() => clans.CountWaiting(type);
}

internal static class ClanCounterExtensions
{
    /// <summary>
    /// One list is counted, never the sum. Invites are tried first, so for All with both visible, 2
    /// invites and 5 requests give 2. A list that is not visible gives 0 for its own type.
    /// </summary>
    public static int CountWaiting(this IClanManager clans, ClanCounterType type = ClanCounterType.All) =>
        clans.isInvitesCounterVisible && type != ClanCounterType.Requests ? clans.invites.Count
        : clans.isRequestsCounterVisible && type != ClanCounterType.Invites ? clans.requests.Count
        : 0;
}
