/*
 * Works out what the price button of a card says: a price, an invitation to watch an ad, the wait
 * for the next one, or that the position is free.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What a position costs, on its card.</summary>
public sealed class PricePresenter(ITarvexBankInfoEntity info, ITarvexCore core, TarvexAppFlow flow) : TarvexSingleReactivePresenter(flow.rps)
{
    public BankPriceDataExtensions.PriceDescription price { get; private set; }

    /// <summary>Stands in the place of a price; empty if there is one.</summary>
    public string priceFreeText { get; private set; } = "";

    protected override void OnAttached()
    {
        base.OnAttached();
        // The wait for the next ad counts down, so such a position is read again on each rare
        // tick.
        if (info.adInfo is not null)
            Bind(flow.rareTick.tickSignal, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        price = info.GetPriceData(core.world.bank).Describe(core.world.bank);
        // An ad goes before a price, and what has neither is there to get.
        priceFreeText = price.isWatchAdVisible ? core.DescribeAd(info, Terms.UiWatchButton) : price.isPriceChachingsVisible ? "" : Lang.Tr(Terms.UiGetButton);
    }
}

public static class BankAdExtensions
{
    /// <summary>
    /// Math.Min keeps the unsigned subtraction from wrapping: with a maximum of 3 and 5 views
    /// counted, 3 - 3 leaves 0. Without an ad it is 0 as well.
    /// </summary>
    public static uint GetAdViewsLeft(this ITarvexCore core, ITarvexBankInfoEntity info) =>
        info.adInfo is { } ad ? ad.max - Math.Min(ad.max, core.world.bank[info.id]?.adInfo?.viewsCount ?? 0) : 0;

    /// <summary>The term, or when one can watch again.</summary>
    public static string DescribeAd(this ITarvexCore core, ITarvexBankInfoEntity info, string term)
    {
        // Without ads data the wait falls back to currentTick - currentTick, that is, to zero.
        var me = core.world.me;
        return core.GetAdViewsLeft(info) > 0
            ? Lang.Tr(term)
            : Lang.Tr(Terms.UiMonolithWaitButton, TimeHelper.FormatTimeSpan((me.ads?.dayUpdateTick ?? me.currentTick) - me.currentTick));
    }
}
