namespace Tarvex.Server;

/// <summary>
/// A few things each day that the post itself has found: rarer than what a beginner may buy from others, but limited, in all and for each
/// player. They cost what they are worth, or somebody would buy them only to sell them on.
/// </summary>
public sealed class SpecialOffers
{
    private const string Script = "post_special_";
    private const int Total = 12;
    private const int MostForOne = 2;

    private readonly ServerRealm _realm;
    private readonly Saves _saves;
    private Dictionary<Guid, (Trade lot, Dictionary<Guid, int> buyers)> _offers = [];
    private bool _isChanged;

    public SpecialOffers(ServerRealm realm, Saves saves)
    {
        (_realm, _saves) = (realm, saves);
        saves.ReadEach(SaveKind.Offers, state =>
        {
            var (stream, lots) = (new VeskReadStream(state), new List<Trade>());
            Trade.ParseList(VeskEncoding.UTF8.GetBytes(stream.ReadString()), lots);
            _offers = lots.ToDictionary(lot => lot.tradeId, lot => (lot, ReadBuyers(stream)));
        });
    }

    /// <summary>As this player sees them.</summary>
    public IEnumerable<Trade> FindFor(Guid buyer) => _offers.Keys.Select(id => Find(id, buyer)).OfType<Trade>();

    /// <summary>Null once it is over, or once all are sold and the buyer has none of them.</summary>
    public Trade? Find(Guid id, Guid buyer)
    {
        if (!_offers.TryGetValue(id, out var offer) || offer.lot.expired < _realm.ticker.currentTick)
            return null;

        var special = offer.lot.special!;
        special.count = Total - offer.buyers.Values.Sum();
        special.userBoughtCount = offer.buyers.GetValueOrDefault(buyer);
        special.userBuyLimit = Math.Min(MostForOne, special.userBoughtCount + special.count);
        return special.userBuyLimit > 0 ? offer.lot : null;
    }

    public void CountPurchase(Trade offer, Guid buyer)
    {
        var buyers = _offers[offer.tradeId].buyers;
        buyers[buyer] = buyers.GetValueOrDefault(buyer) + 1;
        _isChanged = true;
    }

    /// <summary>
    /// Each day brings other offers. Those that would begin in the future are replaced, too: they are left from when the machine's clock was wrong.
    /// </summary>
    public void Renew()
    {
        var now = _realm.ticker.currentTick;
        if (_offers.Values.Any(offer => offer.lot.created <= now && offer.lot.expired > now))
            return;

        _offers.Clear();
        _isChanged = true;
        for (var i = 1; _realm.refs.scriptRegistry.Contains($"{Script}{i}"); i++)
        {
            var goods = new StackPool(isStackable: true);
            _realm.script.Invoke($"{Script}{i}", goods);
            var stack = goods.items[0];
            var lot = new Trade
            {
                tradeId = Guid.NewGuid(),
                itemId = stack.itemId,
                itemCount = stack.count,
                bollars = stack.count * _realm.refs.itemInfo[stack.itemId]!.price!.bollars,
                created = now,
                expired = now.GetNextRollTick(_realm.refs.globalEntity.tradeComp!.resetLimitsPeriodMs),
                special = new Trade.Special { total = Total },
            };
            _offers.Add(lot.tradeId, (lot, []));
        }
    }

    /// <summary>Called together with the saving of players, who hold what they have bought.</summary>
    public void Save()
    {
        if (!_isChanged)
            return;

        var stream = new VeskWriteStream(1024);
        stream.WriteString(VeskEncoding.UTF8.GetString(Market.ToJson(_offers.Values.Select(offer => offer.lot))));
        foreach (var (_, buyers) in _offers.Values)
        {
            stream.WriteLEB((uint)buyers.Count);
            foreach (var (buyer, count) in buyers)
            {
                stream.WriteGuid(buyer);
                stream.WriteLEB((uint)count);
            }
        }

        _saves.Write(SaveKind.Offers, Guid.Empty, stream.span);
    }

    public void ForgetChanges() => _isChanged = false;

    private static Dictionary<Guid, int> ReadBuyers(VeskReadStream stream)
    {
        var buyers = new Dictionary<Guid, int>();
        for (var left = stream.ReadLEB(); left > 0; left--)
            buyers.Add(stream.ReadGuid(), (int)stream.ReadLEB());
        return buyers;
    }
}
