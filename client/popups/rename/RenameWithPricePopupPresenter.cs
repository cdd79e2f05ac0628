/*
 * Puts a price on the rename by replacing two steps of the base presenter: the price button
 * becomes the one that accepts, and TryTake asks for the money and then for the change of name.
 * Typing, checking and closing stay in the base class.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Gives the player the new name at once, for a price.</summary>
public sealed class RenameWithPricePopupPresenter : RenamePopupPresenter
{
    private readonly TarvexAppFlow _flow;

    public RenameWithPricePopupPresenter(ITarvexCore core, TarvexAppFlow flow, string nick) : base(core, flow, nick)
    {
        _flow = flow;
        // Hiding it also stops the enter key from accepting, since OnNameEntered runs Accept only
        // while okButton is visible.
        okButton.SetVisible(false);
        priceButton.SetVisible(true);
    }

    protected override TarvexSmartButtonPresenter _acceptButton => priceButton;

    protected override void OnAttached()
    {
        base.OnAttached();
        priceButton.SetTexts(Lang.Tr(Terms.UiEditChange), UserExtensions.NamePrice.ToStringWithSeparatedThousandths());
    }

    protected override async Task<bool> TryTake(string newName)
    {
        if (!await _flow.bankController.CanPayAsync(UserExtensions.NamePrice, UserExtensions.MoneyKind.Bollars))
        {
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyCantPayBollars));
            return false;
        }

        if (await _core.ops.ChangeName(newName))
            return true;

        // Somebody else was faster: say so.
        OnNameSubmit(newName);
        return false;
    }
}
