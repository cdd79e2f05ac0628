/*
 * Runs the popup in which a player pays to change nick and looks. The controls report each change
 * to OnControlsChanged, which enables the price button only if something differs and has the view
 * dress the figure again. Change checks the money, orders the edit through the bank, reloads the
 * scene if the gender differs, and hides the popup.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Lets the player become somebody else, for a price.</summary>
public sealed class EditPlayerPopupPresenter : TarvexPopupPresenter, IEditControlsOwner
{
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;

    public EditPlayerPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow.soundManager, flow.rps)
    {
        (_core, _flow) = (core, flow);
        controlsPresenter = new EditControlsPresenter(this, core, flow);
        changeButtonPresenter = new TarvexPriceButtonPresenter(flow.rps);
    }

    public override bool isFullScreen => true;
    public EditControlsPresenter controlsPresenter { get; }
    public TarvexPriceButtonPresenter changeButtonPresenter { get; }
    public AppearancePreview preview { get; } = new();
    public string titleLabel => Lang.Tr(Terms.UiEdit);

    protected override bool _holdsText => controlsPresenter.nick != controlsPresenter.initNick;
    private ITarvexLook? look => _core.world.me.look;

    /// <summary>
    /// Update's answer decides whether the figure is dressed again, so a change of nick alone need
    /// not rebuild it. With no view attached that step is skipped.
    /// </summary>
    public void OnControlsChanged()
    {
        changeButtonPresenter.SetEnabled(IsChanged());
        if (preview.Update(controlsPresenter.appearance))
            (_view as EditPlayerPopupView)?.UpdatePlayerMesh();
    }

    // There is nothing else to choose here.
    public void OnRandomize()
    {
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        changeButtonPresenter.SetTexts(Lang.Tr(Terms.UiEditChange), UserExtensions.LookPrice.ToStringWithSeparatedThousandths());
        Bind(changeButtonPresenter, Change);
    }

    /// <summary>
    /// False while the player's look is not known. Choosing something else and then going back
    /// makes it false again, since the comparison is with the current look and the first nick.
    /// </summary>
    private bool IsChanged()
    {
        var chosen = controlsPresenter;
        return look is { } now && (chosen.initNick != chosen.nick
            || (now.gender, now.face, now.skinColor, now.woolColor, now.hairColor) != (
                chosen.selectedGender, chosen.facesPresenter.selectedValue,
                chosen.skinColorsPresenter.selectedValue, chosen.woolColorsPresenter.selectedValue, chosen.hairColorsPresenter.selectedValue));
    }

    private async Task Change()
    {
        PlayClickSound();
        var bank = _flow.bankController;
        if (!await bank.CanPayAsync(UserExtensions.LookPrice, UserExtensions.MoneyKind.Bollars))
        {
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyCantPay));
            return;
        }

        // The old gender has to be read before the order, because the edit can change look.
        var (before, chosen) = (look?.gender, controlsPresenter);
        // Copied once, so the order's key and the call to EditPlayer carry the same values even if
        // the controls change during the wait.
        var (nick, gender, face, skin, wool, hair) = (
            chosen.nick, chosen.selectedGender, (byte)chosen.facesPresenter.selectedValue, (byte)chosen.skinColorsPresenter.selectedValue,
            (byte)chosen.woolColorsPresenter.selectedValue, (byte)chosen.hairColorsPresenter.selectedValue);
        if (!await bank.Order((nick, gender, face, skin, wool, hair), () => _core.ops.EditPlayer(nick, gender, face, skin, wool, hair)))
        {
            // The popup stays open after a refusal, so another nick can be tried.
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyNameAlreadyTaken));
            return;
        }

        // The scene has only loaded the body of the gender before.
        if (before != gender)
            _flow.sceneManager.ReloadScene();
        Hide();
    }
}
