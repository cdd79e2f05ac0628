/*
 * Runs the form for a new clan, which starts with the first image and private access and shows the
 * price on its button. A click checks the name, the player and the money in turn, and only then
 * asks for the clan. The first failure shows its error and leaves the form open.
 */
using Tarvex.Core;
using TarvexLib;
using static Tarvex.Core.UserExtensions;

namespace Game;

/// <summary>Founds a clan, for a price.</summary>
public sealed class ClanCreatePopupPresenter(ITarvexCore core, TarvexAppFlow flow)
    : ClanFormPopupPresenter(core, flow, ClanImage.First, ClanAccess.Private)
{
    public override bool isNew => true;
    /// <summary>
    /// Only typed text counts here; a chosen image or access does not.
    /// </summary>
    protected override bool _holdsText => clanName.Length + clanDesc.Length > 0;

    protected override void OnAttached()
    {
        base.OnAttached();
        createButton.SetTexts(Lang.Tr(Terms.UiClanCreateClanButton), ClanPrice.ToStringWithSeparatedThousandths());
        Bind(createButton, OnCreateClicked);
    }

    private async Task OnCreateClicked()
    {
        PlayClickSound();
        // The checks that need no waiting come before the awaited one for money. Of the results of
        // CanCreateClan only these two stop the player here.
        if (clanName.Length == 0)
            ShowError(Lang.Tr(Terms.UiClanCreateEmptyName));
        else if (_core.world.me.CanCreateClan() is var result and (CanCreateClanResult.UserIsInClanError or CanCreateClanResult.UserHasLowLevelError))
            ShowError(result.GetLang());
        else if (!await _flow.bankController.CanPayAsync(ClanPrice, MoneyKind.Bollars))
            ShowError(Lang.Tr(Terms.NotifyCantPay));
        else
            await Create();
    }

    private async Task Create()
    {
        var result = await _core.ops.CreateClan(clanName, clanDesc, iconSelector.selectedClanImage, clanAccess);
        if (result == CreateClanResult.Ok)
            Hide();
        else
            ShowError(result.GetLang());
    }
}
