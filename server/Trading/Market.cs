using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarvex.Server;

/// <summary>All lots of the trading post. Those that are done with are forgotten.</summary>
public sealed class Market
{
    /// <summary>One in so many lots is beyond the buyer's trade level, to show what a better one is good for.</summary>
    private const int OthersShare = 4;

    private static readonly JsonSerializerOptions Json = new() { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };
    private static readonly uint Lifetime = TimeExtensions.InTicks(days: 2);

    private readonly ServerRealm _realm;
    private readonly Saves _saves;
    private readonly Dictionary<Guid, Trade> _lots = [];
    private readonly HashSet<Guid> _unsaved = [];

    public Market(ServerRealm realm, Saves saves)
    {
        (_realm, _saves, offers) = (realm, saves, new SpecialOffers(realm, saves));
        saves.ReadEach(SaveKind.Lot, state =>
        {
            var lots = new List<Trade>();
            Trade.ParseList(state, lots);
            var lot = lots.Single();
            _lots.Add(lot.tradeId, lot);
        });
    }

    public SpecialOffers offers { get; }

    public Trade? Find(Guid id) => _lots.GetValueOrDefault(id);
    public IEnumerable<Trade> FindOf(Guid owner) => _lots.Values.Where(lot => lot.ownerId == owner);
    public IEnumerable<Trade> FindUnsold() => _lots.Values.Where(lot => lot.state == TradeState.Created && lot.ownerId != Guid.Empty);
    public IEnumerable<Trade> FindOfAny(IReadOnlyCollection<Guid> owners) => OnSale.Where(lot => owners.Contains(lot.ownerId));

    /// <summary>
    /// Some lots of others, and each hour different ones. A popular dealer's come up more often, and most are within the buyer's trade level.
    /// </summary>
    public IEnumerable<Trade> FindSome(Guid buyer, int limit)
    {
        var (user, hour) = (_realm.FindUser(buyer)?.entity, _realm.ticker.currentTick.TickToTime() / Trade.RoundMs);
        var lots = OnSale.Where(lot => lot.ownerId != buyer).OrderByDescending(GetChance)
            .ToLookup(lot => user?.IsWithinTradeLevel(_realm.refs.itemInfo[lot.itemId]!) != false);
        var fitting = lots[true].Take(limit - Math.Min(lots[false].Count(), limit / OthersShare)).ToList();
        return fitting.Concat(lots[false].Take(limit - fitting.Count)).OrderByDescending(GetChance);

        double GetChance(Trade lot) =>
            Math.Pow(new Random(HashCode.Combine(lot.tradeId, buyer, hour)).NextDouble(), 1.0 / (1 + GetPopularity(lot.ownerId)));
    }

    /// <summary>Without items that the content no longer has.</summary>
    private IEnumerable<Trade> OnSale => _lots.Values.Where(lot =>
        lot.state == TradeState.Created && lot.expired >= _realm.ticker.currentTick && _realm.refs.itemInfo[lot.itemId] is not null);

    /// <summary>As clients read them.</summary>
    public static byte[] ToJson(IEnumerable<Trade> lots) => JsonSerializer.SerializeToUtf8Bytes(lots.Select(lot => new
    {
        id = lot.tradeId.ToZBase32(),
        owner = lot.ownerId.ToZBase32(),
        lot.ownerName,
        lot.ownerTradesCount,
        item = new { id = lot.itemId, count = lot.itemCount, lot.bollars, lot.chachings },
        createdTick = (uint)lot.created,
        expiredTick = (uint)lot.expired,
        state = (int)lot.state,
        special = lot.special is { } special ? new { special.count, special.total, special.userBoughtCount, special.userBuyLimit } : null,
    }), Json);

    /// <summary>Offers a stack for sale from now on.</summary>
    public void Add(Guid owner, string ownerName, uint ownerTradesCount, InventoryStack stack, uint bollars) => Put(new Trade
    {
        tradeId = Guid.NewGuid(),
        ownerId = owner,
        ownerName = ownerName,
        ownerTradesCount = ownerTradesCount,
        itemId = stack.itemId,
        itemCount = stack.count,
        bollars = bollars,
        created = _realm.ticker.currentTick,
        expired = _realm.ticker.currentTick + Lifetime,
    });

    /// <summary>Adds a lot or notes its change.</summary>
    public void Put(Trade lot)
    {
        _unsaved.Add(lot.tradeId);
        if (lot.state is TradeState.Created or TradeState.Sold)
            _lots[lot.tradeId] = lot;
        else
            _lots.Remove(lot.tradeId);
    }

    /// <summary>
    /// Lets lots begin now that would begin in the future. They are left from when the machine's clock was wrong, and nobody could buy them until
    /// then.
    /// </summary>
    public void BringBackLots()
    {
        var now = _realm.ticker.currentTick;
        foreach (var lot in _lots.Values.Where(lot => lot.created > now).ToList())
        {
            (lot.created, lot.expired) = (now, now + Lifetime);
            Put(lot);
        }
    }

    /// <summary>Called together with the saving of players, or a killed server could leave a thing in two places.</summary>
    public void Save()
    {
        foreach (var id in _unsaved)
        {
            if (Find(id) is { } lot)
                _saves.Write(SaveKind.Lot, id, ToJson([lot]));
            else
                _saves.Remove(SaveKind.Lot, id);
        }

        offers.Save();
    }

    public void ForgetChanges()
    {
        _unsaved.Clear();
        offers.ForgetChanges();
    }

    /// <summary>0 while the dealer is away.</summary>
    public uint GetPopularity(Guid owner) =>
        _realm.FindUser(owner)?.entity.tradePopularityComp is { } popularity ? popularity.min + popularity.bonus : 0;
}
