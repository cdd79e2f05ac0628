using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Leads to an offer of the bank, and says how long it lasts.</summary>
public sealed class OfferButtonPresenter(ITarvexBankInfoEntity info, ITarvexWorld world, TarvexAppFlow flow) : TarvexSingleReactivePresenter(flow.rps)
{
    private ITarvexBankEntity? offer => world.bank[info.id];

    public string spriteName => info.icon?.name ?? "";
    public bool isVisible { get; private set; }
    public string timerLabel { get; private set; } = "";

    public void OnClicked() => flow.popupFactory.ShowBankItem(info).Forget();

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(flow.rareTick.tickSignal, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        isVisible = offer is not null && info.CanBuyPosition(world.bank) == BankExtensions.CanBuyPositionResult.Ok;
        timerLabel = offer?.expirable is { } expirable ? TimeHelper.FormatTimeSpan(Math.Max(0, expirable.tick - world.bank.currentTick)) : "";
    }
}
