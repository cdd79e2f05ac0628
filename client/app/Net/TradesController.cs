using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>The lists that the trading post shows. Each keeps what its last load brought; there is none if that failed.</summary>
public interface ITradesController
{
    IReadOnlyList<Trade>? selfTrades { get; }

    /// <summary>The market: special offers first, then as many others as the player's level may see.</summary>
    IReadOnlyList<Trade>? limitTrades { get; }

    /// <summary>What the players around offer.</summary>
    IReadOnlyList<Trade>? locationTrades { get; }

    Task LoadSelfTrades();
    Task LoadLimitTrades();
    Task LoadLocationTrades();
}

public sealed class TradesController(ITarvexCore core, ITradesApi tradesApi) : ITradesController
{
    public IReadOnlyList<Trade>? selfTrades { get; private set; } = [];
    public IReadOnlyList<Trade>? limitTrades { get; private set; } = [];
    public IReadOnlyList<Trade>? locationTrades { get; private set; } = [];

    public async Task LoadSelfTrades()
    {
        selfTrades = [];
        selfTrades = await tradesApi.LoadSelfTrades();
    }

    public async Task LoadLimitTrades()
    {
        limitTrades = [];
        var special = await tradesApi.LoadSpecialTrades();
        var others = await tradesApi.LoadLimitTrades(core.world.me.GetTradeSettings()?.visibleTradesLimit ?? 0);
        limitTrades = special is null && others is null ? null : [.. special ?? [], .. others ?? []];
    }

    public async Task LoadLocationTrades()
    {
        locationTrades = [];
        var me = core.world.me.auth?.id ?? Guid.Empty;
        var others = new List<string>();
        foreach (var entity in core.world.GetCurrentFieldSpace() ?? Enumerable.Empty<ITarvexFieldEntity>())
        {
            if (entity.player is { } player && player.user != me)
                others.Add(player.user.ToZBase32());
        }

        locationTrades = await tradesApi.LoadLocationTrades(others);
    }
}
