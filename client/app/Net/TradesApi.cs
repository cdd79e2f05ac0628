/*
 * Fetches trading post offers by posting one JSON request to an address that depends on server
 * mode and region. The four public lookups differ only in the filters they give to Load, which
 * builds the body with CreateJson, parses the answer and drops unusable trades. An exception on
 * the way is logged and becomes null, so an empty list means that the lookup worked but found
 * nothing.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Each lookup answers null if it failed.</summary>
public interface ITradesApi
{
    Task<IReadOnlyList<Trade>?> LoadSpecialTrades();
    Task<IReadOnlyList<Trade>?> LoadSelfTrades();
    Task<IReadOnlyList<Trade>?> LoadLimitTrades(uint limit);

    /// <param name="guids">Whose; as the service writes them.</param>
    Task<IReadOnlyList<Trade>?> LoadLocationTrades(IReadOnlyList<string> guids);
}

/// <summary>Asks the lookup service for offers of the trading post.</summary>
public sealed class TradesApi(ITarvexCore core, ITarvexNetwork net, LocalCredentialsStorage creds, IQzLogger logger) : ITradesApi
{
    /// <summary>
    /// Worked out anew for each request, so a change of region takes effect with the next lookup.
    /// </summary>
    private string url => Regions.GetAddress(
        "find/trades", Deployment.current.tradeServers, "lb_trades.json", creds.region);

    public Task<IReadOnlyList<Trade>?> LoadSpecialTrades() => Load(isSpecial: true);
    public Task<IReadOnlyList<Trade>?> LoadSelfTrades() => Load();
    public Task<IReadOnlyList<Trade>?> LoadLimitTrades(uint limit) => Load(limit: limit);
    public Task<IReadOnlyList<Trade>?> LoadLocationTrades(IReadOnlyList<string> guids) => Load(guids);

    /// <summary>
    /// Filters that are not set are left out of the body. An empty include list is still written as
    /// [], and a limit of 0 as 0, so neither turns into an unfiltered request.
    /// </summary>
    internal static string CreateJson(string guid, string auth, IReadOnlyList<string>? include, uint? limit, bool isSpecial)
    {
        var json = new VeskJsonWriteStream(256);
        json.BeginDict();
        json.WriteKey("user");
        json.WriteValue(guid);
        json.WriteKey("auth");
        json.WriteValue(auth);
        if (include is not null)
        {
            json.WriteKey("include");
            json.BeginList();
            foreach (var other in include)
                json.WriteValue(other);
            json.End();
        }

        if (limit is { } most)
        {
            json.WriteKey("limit");
            json.WriteValue((long)most);
        }

        if (isSpecial)
        {
            json.WriteKey("special");
            json.WriteValue(true);
        }

        json.End();
        return json.ToString();
    }

    private async Task<IReadOnlyList<Trade>?> Load(IReadOnlyList<string>? guids = null, uint? limit = null, bool isSpecial = false)
    {
        try
        {
            var trades = new List<Trade>();
            // Without a known player the user is sent as an empty string, and the request still
            // goes out.
            var request = CreateJson(core.world.me.auth?.id.ToZBase32() ?? "", creds.auth.ToZBase32(), guids, limit, isSpecial);
            Trade.ParseList(await net.Post(url, request), trades);

            // An older game does not know the newest items.
            trades.RemoveAll(trade => core.refs.itemInfo[trade.itemId] is null);
            return trades;
        }
        catch (Exception problem)
        {
            logger.LogException(problem, "Loading trades");
            return null;
        }
    }
}
