/*
 * Sells a set of bank positions from the diary, one element for each position, with a timer for
 * the rest of the season. The popup binds every element's button to its Buy, and the element
 * reports back through boughtSignal. The rare tick refreshes the timer and closes the popup once
 * the diary is no longer active. A popup with a single position closes after the purchase, while
 * one with several stays open.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Sells what belongs to the diary, as long as the season lasts.</summary>
/// <param name="positions">Of the bank.</param>
public sealed class DiaryBankItemPopupPresenter(ITarvexCore core, TarvexAppFlow flow, IEnumerable<ITarvexBankInfoEntity> positions)
    : TarvexPopupPresenter(flow.soundManager, flow.rps)
{
    /// <summary>Each thing is confirmed by itself.</summary>
    private readonly QzAsyncGuard _guard = new();

    public IReadOnlyList<DiaryBankItemElementPresenter> elements { get; } =
        [.. positions.Select(position => new DiaryBankItemElementPresenter(core, flow, position))];

    /// <summary>
    /// One position is shown as the diary itself, any other number as a choice of points.
    /// </summary>
    public string titleLabel => Lang.Tr(elements.Count == 1 ? Terms.UiPopupDiaryTitle : Terms.UiPopupDiaryPoints);
    public string timerLabel { get; private set; } = "";

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(flow.rareTick.tickSignal, OnTick);
        foreach (var element in elements)
        {
            Bind(element.boughtSignal, OnBought);
            // The guard is shared by the buttons of all elements, not made anew for each one.
            Bind(element.buyButton, _guard, element.Buy);
        }
    }

    protected override void Validate()
    {
        base.Validate();
        timerLabel = TimeHelper.FormatTimeSpan(core.GetSeasonTicksLeft());
    }

    private void OnTick()
    {
        // Checked at each tick, so the popup does not outlive the diary while it stands open.
        if (!core.world.me.IsDiaryActive())
            Hide();
        SetDirty();
    }

    /// <summary>Points can be bought again and again.</summary>
    private void OnBought()
    {
        if (elements.Count == 1)
            Hide();
    }
}

/// <summary>
/// One position on sale, with its goods, texts and buy button. It knows nothing of the popup around
/// it and tells of a purchase only by its signal.
/// </summary>
public sealed class DiaryBankItemElementPresenter(ITarvexCore core, TarvexAppFlow flow, ITarvexBankInfoEntity position)
    : TarvexSinglePresenter
{
    /// <summary>
    /// Binding must not emit by itself, or a popup with one element would take it for a purchase
    /// and hide as soon as it opened.
    /// </summary>
    public QzSignalEmitter boughtSignal { get; } = new(emitOnBind: false);
    public TarvexBankButtonPresenter buyButton { get; } = new(core.world.bank, flow.rps, position);
    public IReadOnlyList<ReadOnlySlotPresenter> slots { get; } =
        [.. position.recipe.GetStacks().Select(stack => new GoodsSlotPresenter(core.refs, flow, stack))];
    public string iconName => position.icon?.name ?? "";
    public string nameLabel => position.GetName();
    public string descLabel => position.GetDesc();

    /// <summary>Empty at the full price.</summary>
    public string saleLabel => position.IsSale(core.world.bank) ? position.GetPriceData(core.world.bank).Describe(core.world.bank).saleText : "";

    public async Task Buy()
    {
        flow.soundManager.Play(SoundName.UiClick);
        // Only a lack of money brings the notice; every other result of the bank controller emits
        // the signal.
        if (await flow.bankController.Buy(position) != BankController.BuyResult.NotEnouhgtMoney)
            boughtSignal.Emit();
        else
            ShowNotify(flow.notificationManager, Lang.Tr(Terms.NotifyCantPay));
    }
}
