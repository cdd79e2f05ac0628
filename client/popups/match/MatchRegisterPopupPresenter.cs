/*
 * Owns one card for each arena and keeps them supplied with matches. While the popup is attached,
 * the rare tick decides in OnTick whether to ask the server, and ReloadMatches hands each answer
 * to the card of the same arena.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The arenas side by side, each with its next match. Here the player puts their name down.</summary>
public sealed class MatchRegisterPopupPresenter : TarvexPopupPresenter
{
    private const long ReloadTicks = 100;

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly QzAsyncGuard _loading = new();
    /// <summary>
    /// Starts at 0, and cards start without a match, so the first tick already loads.
    /// </summary>
    private Tick _loadedTick;

    public MatchRegisterPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow.soundManager, flow.rps)
    {
        (_core, _flow) = (core, flow);
        cards = [.. core.refs.matchInfo.OrderBy(info => info.id).Select(info => new MatchCardPresenter(core, flow, info))];
    }

    public string titleLabel => Lang.Tr(Terms.UiMatchRegister);
    public string rulesLabel => Lang.Tr(Terms.UiMatchRegisterRules);
    public IReadOnlyList<MatchCardPresenter> cards { get; }

    public void OnRulesClicked()
    {
        PlayClickSound();
        _flow.popupFactory.ShowMatchRules().Forget();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(_flow.rareTick.tickSignal, OnTick);
    }

    /// <summary>Compares the time since the last answer, since not every tick is seen here.</summary>
    private void OnTick()
    {
        // With an answer at tick 5000 the next request goes out from 5100 on, or sooner if a card
        // needs it. The guard keeps a second request from starting while one is under way.
        if (!_loading.isProcessing && (_core.time.serverTick - _loadedTick >= ReloadTicks || cards.Any(card => card.needLoading)))
            ReloadMatches().Forget();
    }

    private Task ReloadMatches() => _loading.Run(async () =>
    {
        // A match without a card is skipped, and a card without a match keeps asking. The tick is
        // stored only after the answer, so a failed request does not count as loaded.
        foreach (var match in await _core.ops.GetMatches())
            cards.FirstOrDefault(card => card.info.id == match.id)?.SetMatch(match);
        _loadedTick = _core.time.serverTick;
    });
}
