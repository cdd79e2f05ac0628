using System.Security.Cryptography;

namespace Tarvex.Server;

/// <summary>Lists lots for clients, and fills the trading post for developers.</summary>
public sealed class TradeService(ServerRealm realm, AccountStore accounts, Market market)
{
    // Prices lie between that of a shop and this many times as much, so that it does not pay to sell on what was bought here.
    private const double Dearest = 1.6;

    private const int GeneratedCount = 30;
    private const int StockSize = 60;
    private const int MaxLimit = 100;
    private const string DealerName = "Pegtown Mutual";

    private readonly Customers _customers = new(realm, market);
    private long _hour;

    /// <summary>Null when the request is malformed or has the wrong secret.</summary>
    public VeskSpan? Find(VeskSpan request)
    {
        if (VeskJson.ParseSafe(VeskEncoding.UTF8.GetString(request.AsSpan())) is not Dictionary<string, object?> query
            || !TryLogIn(query, out var user))
            return null;

        return Market.ToJson(query switch
        {
            _ when query.GetNodeListOrNull("include") is { } owners =>
                market.FindOfAny(owners.OfType<string>().Select(VeskIds.Parse).ToHashSet()),
            _ when query.ContainsKey("limit") => market.FindSome(user, (int)Math.Min(MaxLimit, query.GetUIntOrDefault("limit", 0))),
            _ when query.ContainsKey("special") => market.offers.FindFor(user),
            _ => market.FindOf(user),
        });
    }

    /// <summary>Puts random lots up for sale.</summary>
    public VeskSpan? Generate()
    {
        if (realm.env == TarvexEnviroment.Production)
            return null;

        Offer(GeneratedCount);
        return VeskSpan.empty;
    }

    /// <summary>Does the work of the post once in each hour.</summary>
    public void Execute()
    {
        var hour = realm.ticker.currentTick.TickToTime() / Trade.RoundMs;
        if (hour == _hour)
            return;

        market.BringBackLots();
        _customers.LookAround(_hour, hour);
        _hour = hour;
        Restock();
        market.offers.Renew();
    }

    /// <summary>The post has goods of its own, so that nobody stands before empty shelves. What is sold or has lain too long makes room for others.</summary>
    public void Restock()
    {
        foreach (var lot in market.FindOf(Guid.Empty).Where(lot => lot.state == TradeState.Sold || lot.expired < realm.ticker.currentTick).ToList())
        {
            lot.state = TradeState.Completed;
            market.Put(lot);
        }

        Offer(StockSize - market.FindOf(Guid.Empty).Count());
    }

    public VeskSpan? Expire(Guid id)
    {
        if (realm.env == TarvexEnviroment.Production || market.Find(id) is not { } lot)
            return null;

        lot.expired = realm.ticker.currentTick - 1;
        market.Put(lot);
        return VeskSpan.empty;
    }

    private void Offer(int lots)
    {
        var items = realm.refs.itemInfoSpace.entities.Where(item => item.tradePriceComp is not null).ToList();
        for (var i = 0; i < lots && items.Count > 0; i++)
        {
            var item = items[Random.Shared.Next(items.Count)];
            var count = (uint)Random.Shared.Next(1, (int)(item.stackableComp?.limit ?? 1) + 1);
            var price = (uint)(item.priceComp!.bollars * (1 + Random.Shared.NextDouble() * (Dearest - 1)));
            market.Add(Guid.Empty, DealerName, ownerTradesCount: 0, new InventoryStack(item.id, count).WithDefaults(realm.refs), count * price);
        }
    }

    private bool TryLogIn(Dictionary<string, object?> query, out Guid user)
    {
        user = VeskIds.Parse(query.GetStringOrDefault("user", ""));
        var auth = VeskEncoding.UTF8.GetBytes(query.GetStringOrDefault("auth", ""));
        return accounts.Find(user) is { } account
            && CryptographicOperations.FixedTimeEquals(VeskEncoding.UTF8.GetBytes(account.secret.ToZBase32()), auth);
    }
}
