/*
 * Holds a lot of the trading post and reads such lots from JSON. ParseList walks the parsed array
 * and passes its objects to From, which builds a Trade from one of them. Reading is lenient: a
 * missing field becomes 0, an empty text or an empty id, so a lot with gaps still enters the list.
 */
namespace Tarvex.Core;

/// <summary>One lot of the trading post, as the lookup service lists it.</summary>
public sealed class Trade
{
    /// <summary>How long a player finds the same lots.</summary>
    public const long RoundMs = 60 * 60 * 1000;

    public Guid tradeId { get; set; }
    public Guid ownerId { get; set; }
    public string ownerName { get; set; } = "";
    public uint ownerTradesCount { get; set; }
    public uint itemId { get; set; }
    public uint itemCount { get; set; }
    public uint bollars { get; set; }
    public uint chachings { get; set; }
    public Tick created { get; set; }
    public Tick expired { get; set; }
    public TradeState state { get; set; }
    /// <summary>
    /// Null for a lot without a limited total.
    /// </summary>
    public Special? special { get; set; }

    /// <summary>An offer with a limited total.</summary>
    public sealed class Special
    {
        public int count { get; set; }
        public int total { get; set; }
        public int userBoughtCount { get; set; }
        public int userBuyLimit { get; set; }
    }

    /// <summary>Adds the lots that the JSON lists.</summary>
    public static void ParseList(VeskSpan json, List<Trade> trades)
    {
        // Anything but an array at the top leaves the caller's list as it was.
        if (VeskJson.Parse(json) is not List<object?> list)
            return;

        foreach (var element in list)
        {
            // Elements that are not objects are passed over. Lots are added behind those already
            // in the list, which is not cleared.
            if (element is Dictionary<string, object?> lot)
                trades.Add(From(lot));
        }
    }

    public static Trade From(Dictionary<string, object?> lot)
    {
        // Both prices lie inside the item node, next to id and count. An item with id 7, count 3
        // and bollars 500 gives itemId 7, itemCount 3, bollars 500 and chachings 0.
        var item = lot.GetNodeOrDefault("item");
        // The state is cast from its number unchecked, so a number that TradeState does not name
        // is kept as it is.
        return new Trade
        {
            tradeId = lot.GetGuidOrDefault("id"),
            ownerId = lot.GetGuidOrDefault("owner"),
            ownerName = lot.GetStringOrDefault("ownerName", ""),
            ownerTradesCount = lot.GetUIntOrDefault("ownerTradesCount", 0),
            itemId = item.GetUIntOrDefault("id", 0),
            itemCount = item.GetUIntOrDefault("count", 0),
            bollars = item.GetUIntOrDefault("bollars", 0),
            chachings = item.GetUIntOrDefault("chachings", 0),
            created = (Tick)lot.GetUIntOrDefault("createdTick", 0),
            expired = (Tick)lot.GetUIntOrDefault("expiredTick", 0),
            state = (TradeState)lot.GetUIntOrDefault("state", 0),
            special = lot.GetNodeOrNull("special") is { } offer
                ? new Special
                {
                    count = offer.GetIntOrDefault("count", 0),
                    total = offer.GetIntOrDefault("total", 0),
                    userBoughtCount = offer.GetIntOrDefault("userBoughtCount", 0),
                    userBuyLimit = offer.GetIntOrDefault("userBuyLimit", 0),
                }
                : null,
        };
    }
}
