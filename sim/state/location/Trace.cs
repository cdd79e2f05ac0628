namespace Tarvex.Core;

/// <summary>Who came to the location and died there, first and last. The server's own record.</summary>
public abstract class Trace<TEntity> : TickingComponent<TEntity> where TEntity : class, ITickChangeableEntity
{
    public Dictionary<Guid, Tick> userFirstVisits { get; } = [];
    public Dictionary<Guid, Tick> clanFirstVisits { get; } = [];
    public Dictionary<Guid, Tick> userLastVisits { get; } = [];
    public Dictionary<Guid, Tick> clanLastVisits { get; } = [];
    public Dictionary<Guid, Tick> userDeaths { get; } = [];
    public Dictionary<Guid, Tick> clanDeaths { get; } = [];

    /// <summary>The first visit of a user also keeps the location alive for a while.</summary>
    public void UserVisit(Guid user)
    {
        userLastVisits[user] = currentTick;
        if (!userFirstVisits.TryAdd(user, currentTick))
            return;

        var location = (LocationEntity)(IEntity)entity!;
        location.AddHoldTicks(location.GetPinInfo()?.lifetime?.minUserTicks ?? 0);
    }

    public void ClanVisit(Guid clan)
    {
        clanLastVisits[clan] = currentTick;
        clanFirstVisits.TryAdd(clan, currentTick);
    }

    protected override void Reset()
    {
        userFirstVisits.Clear();
        clanFirstVisits.Clear();
        userLastVisits.Clear();
        clanLastVisits.Clear();
        userDeaths.Clear();
        clanDeaths.Clear();
    }
}
