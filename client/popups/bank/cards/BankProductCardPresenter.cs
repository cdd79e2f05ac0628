using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What the bank offers, on a card of its list. Whoever touches it reads more.</summary>
public class BankProductCardPresenter : TarvexSingleReactivePresenter
{
    public const int MaxVisibleSlotsCount = 4;

    protected readonly ITarvexCore _core;
    protected readonly TarvexAppFlow _flow;

    public BankProductCardPresenter(ITarvexBankInfoEntity info, ITarvexCore core, TarvexAppFlow flow) : base(flow.rps)
    {
        (this.info, _core, _flow) = (info, core, flow);
        pricePresenter = new PricePresenter(info, core, flow);
        if (info.account is not null)
            bankAccount = new BankAccountPresenter(info, core, flow);

        var stacks = info.recipe.GetStacks();
        // The number of the others takes the place of one.
        var shown = stacks.Length > MaxVisibleSlotsCount ? MaxVisibleSlotsCount - 1 : stacks.Length;
        slots = [.. stacks.Take(shown).Select(stack => new GoodsSlotPresenter(core.refs, flow, stack))];
        counterLabel = stacks.Length > shown ? $"+{stacks.Length - shown}" : "";
    }

    public ITarvexBankInfoEntity info { get; }
    public string nameLabel => info.GetName();
    public string descLabel => info.GetDesc();
    public string iconName => info.icon?.name ?? "";
    public PricePresenter pricePresenter { get; }

    /// <summary>The first things that one gets.</summary>
    public IReadOnlyList<ReadOnlySlotPresenter> slots { get; }

    /// <summary>How many others there are.</summary>
    public string counterLabel { get; }

    /// <summary>Only savings have it.</summary>
    public BankAccountPresenter? bankAccount { get; }

    /// <summary>Empty without a badge.</summary>
    public string badgeLabel { get; protected set; } = "";

    public string badgeColorIdx { get; protected set; } = Colors.Bank.New;

    /// <summary>Empty when it is not on sale.</summary>
    public string saleLabel { get; protected set; } = "";

    /// <summary>It takes a place in the list.</summary>
    public bool isVisible => info.CanBuyPosition(_core.world.bank) == BankExtensions.CanBuyPositionResult.Ok;

    public void OnCardClicked()
    {
        _flow.soundManager.Play(SoundName.UiClick);
        _flow.popupFactory.ShowBankItem(info).Forget();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        With(_flow.clientObserver).Bind(_core.world.bank, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        var bank = _core.world.bank;
        var badge = info.GetBadgeType(bank);
        badgeLabel = badge is BankBadge.None ? "" : info.GetBadgeName(bank);
        badgeColorIdx = Const.GetBankBadgeColorIdx(badge);
        saleLabel = info.GetPriceData(bank).Describe(bank).saleText;
    }
}
