/*
 * Changes the description, image and access of the player's clan in the shared form, which starts
 * from the current values. Closing, going back and saving lead to the members popup, while the
 * requests button opens the requests instead. The edit button works only while something differs
 * from the clan as it stands.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Changes the player's clan. Every way out leads back to it.</summary>
public sealed class ClanEditPopupPresenter : ClanFormPopupPresenter
{
    /// <summary>
    /// Parts of the clan that are missing fall back to the first image, private access and empty
    /// texts.
    /// </summary>
    public ClanEditPopupPresenter(ITarvexCore core, TarvexAppFlow flow)
        : base(core, flow, core.world.clan.entity.infoComp?.image ?? ClanImage.First, core.world.clan.entity.infoComp?.access ?? ClanAccess.Private) =>
        (clanName, clanDesc) = (core.world.clan.entity.nameComp?.nick ?? "", info?.description ?? "");

    public override bool isNew => false;

    /// <summary>
    /// Only a changed description counts; a changed image or access does not keep the shade from
    /// closing the popup.
    /// </summary>
    protected override bool _holdsText => clanDesc != (info?.description ?? "");
    private ClanInfoComponent? info => _core.world.clan.entity.infoComp;

    public override void OnCloseClicked()
    {
        base.OnCloseClicked();
        _flow.popupFactory.ShowClanMembers().Forget();
    }

    public override void OnBackClicked() => OnCloseClicked();

    /// <summary>
    /// A stray tap beside the window would lose a changed description, so it is ignored then. The
    /// close button and going back still work.
    /// </summary>
    public override void OnShadeClicked()
    {
        if (!_holdsText)
            OnCloseClicked();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        editButton.SetText(Lang.Tr(Terms.UiClanConfirmChanges));
        requestButton.SetText(Lang.Tr(Terms.UiClanRequests));
        Bind(requestButton.onClick, OnRequestClicked);
        Bind(editButton, OnEditClicked);
    }

    protected override void Validate()
    {
        base.Validate();
        requestButton.SetVisible(_core.world.me.IsClanAdmin(_core.world.clan));
        // Compared as one tuple, so a difference in any of the three is enough.
        editButton.SetEnabled((clanDesc, iconSelector.selectedClanImage, clanAccess) != (info?.description, info?.image, info?.access));
    }

    private void OnRequestClicked()
    {
        PlayClickSound();
        Hide();
        _flow.popupFactory.ShowClanRequests().Forget();
    }

    private async Task OnEditClicked()
    {
        PlayClickSound();
        // The name is shown in the form but not sent, so it stays as it is.
        var result = await _core.ops.EditClan(clanDesc, iconSelector.selectedClanImage, clanAccess);
        // A refusal leaves the popup open with what the player has entered.
        if (result != EditClanResult.Ok)
        {
            ShowError(result.GetLang());
            return;
        }

        // A player who has closed this window meanwhile is back already, or elsewhere.
        if (!isAttached)
            return;

        Hide();
        _flow.popupFactory.ShowClanMembers().Forget();
    }
}
