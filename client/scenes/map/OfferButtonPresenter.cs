using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Leads to an offer of the bank, and says how long it lasts. Then the next one takes its place.</summary>
/// <param name="index">Among those that run.</param>
public sealed class OfferButtonPresenter(int index, ITarvexWorld world, TarvexAppFlow flow) : TarvexSingleReactivePresenter(flow.rps)
{
    private ITarvexBankInfoEntity? _info;

    public string spriteName => _info?.icon?.name ?? "";
    public bool isVisible { get; private set; }
    public string timerLabel { get; private set; } = "";

    public void OnClicked()
    {
        if (_info is not null)
            flow.popupFactory.ShowBankItem(_info).Forget();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(flow.rareTick.tickSignal, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        var offer = world.bank.GetCurrentOffers().ElementAtOrDefault(index);
        _info = offer?.GetInfo();
        isVisible = _info?.CanBuyPosition(world.bank) == BankExtensions.CanBuyPositionResult.Ok;
        timerLabel = offer?.expirable is { } expirable ? TimeHelper.FormatTimeSpan(Math.Max(0, expirable.tick - world.bank.currentTick)) : "";
    }
}
