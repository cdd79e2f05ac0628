namespace Tarvex.Server;

/// <summary>
/// Buyers whom nobody plays, so that a lone dealer has customers, too. They buy as players would: bargains sooner, and from popular dealers.
/// </summary>
public sealed class Customers(ServerRealm realm, Market market)
{
    private const double Bargain = 0.8;
    private const double BargainChance = 0.6;

    // For other lots that cost no more than in a shop. Nobody buys dearer ones.
    private const double FairChance = 0.3;

    /// <summary>They look at each lot once an hour, also in those that the server has slept through.</summary>
    public void LookAround(long lastHour, long thisHour)
    {
        foreach (var lot in market.FindUnsold().ToList())
        {
            var (first, last) = (Math.Max(lastHour, GetHour(lot.created)) + 1, Math.Min(thisHour, GetHour(lot.expired)));
            var chance = GetChance(lot);
            for (var hour = first; hour <= last && lot.state == TradeState.Created; hour++)
            {
                // The same after each start, or a restart of the server could bring more luck.
                if (new Random(BitConverter.ToInt32(lot.tradeId.ToByteArray()) ^ (int)hour).NextDouble() >= chance)
                    continue;

                lot.state = TradeState.Sold;
                market.Put(lot);
            }
        }
    }

    private static long GetHour(Tick tick) => tick.TickToTime() / Trade.RoundMs;

    private double GetChance(Trade lot)
    {
        var worth = (double)lot.itemCount * (realm.refs.itemInfo[lot.itemId]?.price?.bollars ?? 0);
        var chance = lot.bollars <= worth * Bargain ? BargainChance : lot.bollars <= worth ? FairChance : 0;
        return 1 - Math.Pow(1 - chance, 1 + market.GetPopularity(lot.ownerId) / 100.0);
    }
}
