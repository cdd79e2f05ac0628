/*
 * Shows the settings popup and passes clicks and slider moves to its presenter. Build creates the
 * controls and fills the required properties; OnAttached then sets the values that are written
 * once, starts the sliders and binds the controls to their counterparts in the presenter.
 * OnChanged copies captions and flags, and may run repeatedly, since it overwrites what it wrote
 * before. The cards dictionary links building and showing: Build fills it, and Show uses it to
 * hide a whole switch row.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed partial class SettingsPopupView : TarvexPopupView<SettingsPopupPresenter>, INotifyAreaView
{
    /// <summary>
    /// Must have its instance before OnChanged runs, which takes the platform icon from its
    /// sprites.
    /// </summary>
    private QzInject.Lazy<TarvexAppView> _lazyView;

    /// <summary>
    /// Required, like the controls below, so a control that Build forgets to set is a compile error
    /// rather than a null at run time.
    /// </summary>
    public required TextLabel titleLabel { get; init; }
    public required UserHealthPanelView healthPanel { get; init; }
    public required UserMoneyPanelView moneyPanel { get; init; }
    public required TextLabel langLabel { get; init; }
    public required TarvexDropdownView langDropdown { get; init; }
    public required TextLabel musicLabel { get; init; }
    public required Slider musicSlider { get; init; }
    public required Image musicOffIcon { get; init; }
    public required Image musicOnIcon { get; init; }
    public required TextLabel soundLabel { get; init; }
    public required Slider soundSlider { get; init; }
    public required Image soundOffIcon { get; init; }
    public required Image soundOnIcon { get; init; }
    public required TextLabel notificationLabel { get; init; }
    public required TarvexToogleView notificationToogle { get; init; }
    public required TextLabel playerInfoLabel { get; init; }
    public required TarvexToogleView playerInfoToogle { get; init; }
    public required TextLabel graphicLabel { get; init; }
    public required TarvexToogleView graphicToogle { get; init; }
    public required TextLabel fpsLabel { get; init; }
    public required TarvexToogleView fpsToogle { get; init; }
    public required TextLabel vibroLabel { get; init; }
    public required TarvexToogleView vibroToogle { get; init; }
    public required TarvexTextButton linkButton { get; init; }
    public required TarvexTextButton unlinkButton { get; init; }
    public required Image linkIcon { get; init; }
    public required Image unlinkIcon { get; init; }
    public required TextLabel serverLabel { get; init; }
    public required TextLabel serverValueLabel { get; init; }
    public required TarvexTextButton changeServerButton { get; init; }
    public required TextLabel contactLabel { get; init; }
    public required TarvexTextButton helpButton { get; init; }
    public required TarvexTextButton termsButton { get; init; }
    public required TarvexButton discordBtn { get; init; }
    public required TarvexButton facebookBtn { get; init; }
    public required TarvexButton twitterBtn { get; init; }
    public required TarvexButton instagramBtn { get; init; }
    public required TarvexButton idBtn { get; init; }
    public required TextLabel idLabel { get; init; }
    public required TextLabel idValueLabel { get; init; }
    public required TextLabel buildLabel { get; init; }
    public required TextLabel buildValueLabel { get; init; }

    /// <summary>Behind each switch, by its label.</summary>
    public Dictionary<TextLabel, SceneObject> cards { get; } = [];

    /// <summary>
    /// Gives the id button's position whatever notifyType is, as the argument is not read.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => idBtn.transform.position;

    public override void OnChanged()
    {
        titleLabel.text = _presenter.titleLabel;
        langLabel.text = _presenter.langLabel;
        musicLabel.text = _presenter.musicLabel;
        soundLabel.text = _presenter.soundLabel;
        notificationLabel.text = _presenter.notificationLabel;
        playerInfoLabel.text = _presenter.playerInfoLabel;
        graphicLabel.text = _presenter.graphicLabel;
        fpsLabel.text = _presenter.fpsLabel;
        vibroLabel.text = _presenter.vibroLabel;
        contactLabel.text = _presenter.isContactVisible ? _presenter.contactLabel : "";
        idLabel.text = _presenter.idLabel;
        buildLabel.text = _presenter.buildLabel;
        serverLabel.text = _presenter.serverLabel;
        serverValueLabel.text = _presenter.serverValueLabel;

        Show(notificationLabel, notificationToogle, _presenter.canRemind);
        Show(vibroLabel, vibroToogle, _presenter.canVibrate);
        linkIcon.sprite = unlinkIcon.sprite = _lazyView.instance!.sprites.Get(_presenter.platformIcon);
        ShowMute(musicOffIcon, musicOnIcon, _presenter.isMusicMute);
        ShowMute(soundOffIcon, soundOnIcon, _presenter.isSoundMute);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (idValueLabel.text, buildValueLabel.text) = (_presenter.idValueLabel, _presenter.buildValueLabel);
        // Set before the handlers are bound below, so the starting value cannot reach the
        // presenter as a change by the player. OnChanged leaves the sliders alone, so a redraw
        // does not pull the handle from under a finger.
        musicSlider.SetSilently(_presenter.musicVolume);
        soundSlider.SetSilently(_presenter.soundVolume);
        Bind(healthPanel, _presenter.healthPanel);
        Bind(moneyPanel, _presenter.moneyPanel);
        // Build made one option button per entry of langInfos, so the presenter's options are
        // expected to be as many.
        Bind(langDropdown, _presenter.langDropdown);
        Bind(linkButton, _presenter.linkButton);
        Bind(unlinkButton, _presenter.unlinkButton);
        Bind(changeServerButton, _presenter.changeServerButton);
        Bind(helpButton, _presenter.helpButton);
        Bind(termsButton, _presenter.termsButton);
        Bind(musicSlider.onChanged, _presenter.OnMusicChanged);
        Bind(soundSlider.onChanged, _presenter.OnSoundChanged);
        Bind(notificationToogle, _presenter.notificationToogle);
        Bind(playerInfoToogle, _presenter.playerInfoToogle);
        Bind(graphicToogle, _presenter.graphicToogle);
        Bind(fpsToogle, _presenter.fpsToogle);
        Bind(vibroToogle, _presenter.vibroToogle);
        Bind(idBtn.onClick, _presenter.OnClipClicked);
        // The page addresses are read once, here, so a later change of one would not show or hide
        // its button.
        BindPage(discordBtn, _presenter.discordUrl, _presenter.OnDiscordClicked);
        BindPage(facebookBtn, _presenter.facebookUrl, _presenter.OnFacebookClicked);
        BindPage(twitterBtn, _presenter.twitterUrl, _presenter.OnTwitterClicked);
        BindPage(instagramBtn, _presenter.instagramUrl, _presenter.OnInstagramClicked);
    }

    /// <summary>
    /// Hides the button when the address is an empty string; null would throw. The click is bound
    /// either way.
    /// </summary>
    private void BindPage(TarvexButton button, string url, Action open)
    {
        button.sceneObject.SetActive(url.Length > 0);
        Bind(button.onClick, open);
    }

    /// <summary>
    /// Switches the three pieces of a row one by one, because card, label and toggle are siblings
    /// under the window's root and no parent holds them together. Throws for a label without a
    /// card, so it suits the five switch rows.
    /// </summary>
    private void Show(TextLabel label, TarvexToogleView toogle, bool isOn)
    {
        cards[label].SetActive(isOn);
        label.SetSafeActive(isOn);
        toogle.SetSafeActive(isOn);
    }

    /// <summary>
    /// Lights one icon of the pair and greys the other: muted gives a green off icon and a grey on
    /// icon.
    /// </summary>
    private static void ShowMute(Image off, Image on, bool isMute)
    {
        off.color = ColorProvider.Get(isMute ? Colors.Default.GreenLight : Colors.Default.Grey);
        on.color = ColorProvider.Get(isMute ? Colors.Default.Grey : Colors.Default.GreenLight);
    }
}
