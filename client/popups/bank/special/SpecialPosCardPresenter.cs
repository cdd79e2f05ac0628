/*
 * Presents one bank offer: goods, price, name, badge, time left and stock, and opens the item
 * popup on a click. The constructor fixes what belongs to the offer, while Validate refills the
 * texts from the bank. A rare tick marks the presenter dirty, so the countdown and the right to
 * buy are read again.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>An offer that ends.</summary>
public sealed class SpecialPosCardPresenter : TarvexSingleReactivePresenter
{
    public const int MaxVisibleSlotsCount = 3;

    /// <summary>
    /// Null when the offer has no info: then there are no slots and no price, canBuy is false, and
    /// Validate takes the sold-out branch.
    /// </summary>
    private readonly ITarvexBankInfoEntity? _info;
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;

    public SpecialPosCardPresenter(ITarvexBankEntity offer, ITarvexCore core, TarvexAppFlow flow) : base(flow.rps)
    {
        (_info, _core, _flow, id) = (offer.GetInfo(), core, flow, offer.id);
        var stacks = _info?.recipe.GetStacks() ?? [];
        // A recipe with five stacks shows its first three, which is as many slots as the view
        // builds.
        slots = [.. stacks.Take(MaxVisibleSlotsCount).Select(stack => new GoodsSlotPresenter(core.refs, flow, stack))];
        pricePresenter = _info is null ? null : new PricePresenter(_info, core, flow);
    }

    public uint id { get; }
    public IReadOnlyList<ReadOnlySlotPresenter> slots { get; }
    public PricePresenter? pricePresenter { get; }
    public string titleLabel { get; private set; } = "";
    public string descLabel { get; private set; } = "";
    public string posImage => _info?.banner?.name ?? "";
    public string timerLabel { get; private set; } = "";

    /// <summary>How many are left of how many.</summary>
    public string limitedLabel { get; private set; } = "";

    public string badgeColorIdx { get; private set; } = Colors.Bank.New;
    public string saleLabel { get; private set; } = "";

    // Its entity is gone once the next offer has taken its place.
    public bool canBuy => _info?.CanBuyPosition(_core.world.bank) == BankExtensions.CanBuyPositionResult.Ok && _core.world.bank[id] is not null;

    public void OnClicked()
    {
        // Asked again at the click, because the offer may have run out since the last Validate. It
        // also guarantees that _info is not null below.
        if (!canBuy)
            return;

        _flow.soundManager.Play(SoundName.UiClick);
        _flow.popupFactory.ShowBankItem(_info!).Forget();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(_flow.rareTick.tickSignal, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        var bank = _core.world.bank;
        var expires = bank[id]?.expirable;
        // A tick already passed counts as zero, so the timer stops there instead of going
        // negative. An offer gone from the bank has no expiry and an empty timer.
        timerLabel = expires is null ? "" : TimeHelper.FormatTimeSpan(Math.Max(0, expires.tick - bank.currentTick));
        if (canBuy && _info is not null)
        {
            (titleLabel, descLabel) = _info.GetNameAndDesc();
            badgeColorIdx = Const.GetBankBadgeColorIdx(_info.GetBadgeType(bank));
            saleLabel = _info.GetPriceData(bank).Describe(bank).saleText;
        }
        else
        {
            titleLabel = Lang.Tr(Terms.UiBankSpecialSoldOut);
            // Uses timerLabel, which therefore has to be set before this. Only a daily offer with
            // a known expiry says when it refreshes.
            descLabel = _info?.IsDaily() == true && expires is not null ? Lang.Tr(Terms.UiBankSpecialRefresh, timerLabel.Paint(Colors.Default.White)) : "";
            (badgeColorIdx, saleLabel) = (Colors.Default.Grey, "");
        }

        // An offer without a limit counts as one of one. With a limit of 3, two bought give "1/3",
        // and five bought give "0/3", because the inner Min caps the counter.
        var max = _info?.limited?.max ?? 1;
        limitedLabel = $"{max - Math.Min(max, bank.GetBuyCounter(id))}/{max}";
    }
}
