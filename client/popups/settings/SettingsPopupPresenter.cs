/*
 * Runs the settings screen: it holds the texts and smaller presenters to be shown, and passes the
 * player's changes on to LocalSettings, the sound manager, the language and the platform. The
 * constructor starts the toggles from stored preferences, and OnAttached binds them to the same
 * ones. Labels are copies that UpdateLabels renews, while volumes and platform values are read
 * from their source. Validate decides which buttons are visible. Linking an account and changing
 * the server wait for other popups and can end in a restart.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Lets the player have the game their way, and says who they are and where.</summary>
public sealed class SettingsPopupPresenter : TarvexPopupPresenter
{
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;

    public SettingsPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow.soundManager, flow.rps)
    {
        (_core, _flow) = (core, flow);
        (healthPanel, moneyPanel) = (new(core.world.me, flow), new(core, flow));
        (linkButton, unlinkButton, changeServerButton) = (new(flow.rps), new(flow.rps), new(flow.rps));
        (helpButton, termsButton) = (new(flow.rps), new(flow.rps));
        // CreateToogle reads _flow, so the fields are set first. Only the present value is handed
        // over here; the way back to the preference is made by BindToogle, and a toggle must name
        // the same preference in both places.
        notificationToogle = CreateToogle(LocalSettings.IsNotificationOn);
        playerInfoToogle = CreateToogle(LocalSettings.IsPlayerInfoOn);
        graphicToogle = CreateToogle(LocalSettings.IsLowGraphics);
        vibroToogle = CreateToogle(LocalSettings.IsVibrationOn);
        fpsToogle = CreateToogle(LocalSettings.IsFps60Lock);
        // The language for developers, which shows the names of texts, is not in the list: then the first one is marked.
        var current = flow.lang.GetLangCodes().Index().FirstOrDefault(code => code.Item == flow.lang.currentLangKey).Index;
        // The mark is a position counted in GetLangCodes but used in the list of names, so the two
        // lists have to be in the same order.
        langDropdown = new TarvexDropdownPresenter(flow.lang.GetLocalizedLangNames(), current, flow.soundManager, flow.rps);
        // Comes last because it also sets the texts of the buttons created above.
        UpdateLabels();
    }

    public override bool isFullScreen => true;

    public UserHealthPanelPresenter healthPanel { get; }
    public UserMoneyPanelPresenter moneyPanel { get; }
    public TarvexDropdownPresenter langDropdown { get; }
    public TarvexTooglePresenter notificationToogle { get; }
    public TarvexTooglePresenter playerInfoToogle { get; }
    public TarvexTooglePresenter graphicToogle { get; }
    public TarvexTooglePresenter vibroToogle { get; }
    public TarvexTooglePresenter fpsToogle { get; }
    public TarvexTextButtonPresenter linkButton { get; }
    public TarvexTextButtonPresenter unlinkButton { get; }
    public TarvexTextButtonPresenter changeServerButton { get; }
    public TarvexTextButtonPresenter helpButton { get; }
    public TarvexTextButtonPresenter termsButton { get; }

    public string titleLabel { get; private set; } = "";
    public string langLabel { get; private set; } = "";
    public string musicLabel { get; private set; } = "";
    public string soundLabel { get; private set; } = "";
    public string notificationLabel { get; private set; } = "";
    public string playerInfoLabel { get; private set; } = "";
    public string graphicLabel { get; private set; } = "";
    public string fpsLabel { get; private set; } = "";
    public string vibroLabel { get; private set; } = "";
    public string contactLabel { get; private set; } = "";
    public string idLabel { get; private set; } = "";
    public string buildLabel { get; private set; } = "";
    public string serverLabel { get; private set; } = "";
    public string serverValueLabel { get; private set; } = "";

    /// <summary>
    /// Volume and mute are read from the sound manager each time, so no copy here has to be kept in
    /// step; after a change SetDirty is enough.
    /// </summary>
    public float musicVolume => _sound.musicVolume;
    public bool isMusicMute => _sound.isMusicMute;
    public float soundVolume => _sound.soundVolume;
    public bool isSoundMute => _sound.isSoundMute;
    public bool canRemind => _flow.platform.canRemind;
    public bool canVibrate => _flow.platform.canVibrate;
    public string platformIcon => _flow.platform.icon;
    /// <summary>
    /// Empty as long as the player has no auth.
    /// </summary>
    public string idValueLabel => _core.world.me.auth?.id.ToZBase32() ?? "";
    public string buildValueLabel => _flow.platform.appVersion;

    /// <summary>Our pages. A button without one hides.</summary>
    public string discordUrl { get; } = Deployment.current.discordUrl;
    public string facebookUrl { get; } = Deployment.current.facebookUrl;
    public string twitterUrl { get; } = Deployment.current.twitterUrl;
    public string instagramUrl { get; } = Deployment.current.instagramUrl;
    public string helpUrl { get; } = Deployment.current.helpUrl;
    public string termsUrl { get; } = Deployment.current.termsUrl;
    /// <summary>
    /// The addresses are joined only to see whether anything is there: one that is not empty makes
    /// the length more than 0 and shows the whole section.
    /// </summary>
    public bool isContactVisible => $"{discordUrl}{facebookUrl}{twitterUrl}{instagramUrl}{helpUrl}{termsUrl}".Length > 0;

    private IAuthApi authApi => _flow.authApi;

    public void OnMusicChanged(float volume)
    {
        _sound.SetMusicVolume(volume);
        SetDirty();
    }

    public void OnSoundChanged(float volume)
    {
        _sound.SetSoundVolume(volume);
        SetDirty();
    }

    /// <summary>Copies what helps us to help the player.</summary>
    public void OnClipClicked()
    {
        PlayClickSound();
        // Puts version, build, player id and server on a line each, in the language now in use.
        _flow.platform.SetClipboard(string.Join('\n',
            Lang.Tr(Terms.UiCredentialsVersion, [_flow.platform.appVersion]), Lang.Tr(Terms.UiCredentialsBuild, _flow.platform.build),
            Lang.Tr(Terms.UiCredentialsGuid, [idValueLabel]), $"{Lang.Tr(Terms.UiSettingsServer)} {serverValueLabel}"));
        ShowNotify(_flow.notificationManager, Lang.Tr(Terms.UiCredentialsClipMessage), NotificationType.NotifyGood);
    }

    public void OnDiscordClicked() => _flow.platform.OpenUrl(discordUrl);
    public void OnFacebookClicked() => _flow.platform.OpenUrl(facebookUrl);
    public void OnTwitterClicked() => _flow.platform.OpenUrl(twitterUrl);
    public void OnInstagramClicked() => _flow.platform.OpenUrl(instagramUrl);

    /// <summary>
    /// With the language list open, this only closes the list; the popup itself reacts to the next
    /// press.
    /// </summary>
    public override void OnBackClicked()
    {
        if (!TryCloseList())
            base.OnBackClicked();
    }

    public override void OnShadeClicked()
    {
        if (!TryCloseList())
            base.OnShadeClicked();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // The labels are stored texts, so they would stay in the old language without this.
        Bind(_flow.lang.langChangedSignal, UpdateLabels);
        BindToogle(notificationToogle, LocalSettings.IsNotificationOn);
        BindToogle(playerInfoToogle, LocalSettings.IsPlayerInfoOn);
        // This toggle gets two handlers: this one stores the choice, and the next sets
        // HasRoughEdges to false whichever way it was switched.
        BindToogle(graphicToogle, LocalSettings.IsLowGraphics);
        // The full look includes smooth edges.
        Bind(graphicToogle.changedSignal, () => LocalSettings.HasRoughEdges.Set(false));
        BindToogle(vibroToogle, LocalSettings.IsVibrationOn);
        BindToogle(fpsToogle, LocalSettings.IsFps60Lock);
        // The dropdown knows only the name shown, so it is turned back into a code before the
        // switch. The labels are not touched here; they follow through langChangedSignal.
        Bind(langDropdown.changedSignal, () => _flow.lang.SwitchLang(_flow.lang.GetLangCodeByLangName(langDropdown.selectedLabel)).Forget());
        Bind(linkButton, OnLinkClicked);
        Bind(unlinkButton, OnUnlinkClicked);
        Bind(changeServerButton, OnChangeServerClicked);
        Bind(helpButton.onClick, () => _flow.platform.OpenUrl(helpUrl));
        Bind(termsButton.onClick, () => _flow.platform.OpenUrl(termsUrl));
    }

    protected override void Validate()
    {
        base.Validate();
        // Where the platform can sign in, exactly one of the two buttons shows, depending on
        // isBound; where it cannot, neither does. Both click handlers end in SetDirty so that this
        // is worked out again.
        linkButton.SetVisible(_flow.platform.canSignIn && !authApi.isBound);
        unlinkButton.SetVisible(_flow.platform.canSignIn && authApi.isBound);
        helpButton.SetVisible(helpUrl.Length > 0);
        termsButton.SetVisible(termsUrl.Length > 0);
    }

    /// <summary>The open list of languages lies on top of the settings, so it goes first.</summary>
    private bool TryCloseList()
    {
        // Tells the caller whether the click was used up: true means a list was open and has been
        // told to close, so the base must not act on the click as well.
        if (!langDropdown.isOpened)
            return false;

        langDropdown.OnCloseClicked();
        return true;
    }

    private TarvexTooglePresenter CreateToogle(bool isOn) => new(isOn, _flow.lang, _flow.soundManager, _flow.rps);

    /// <summary>
    /// The handler reads isOn when the signal comes, not when it is bound, so it stores the new
    /// state.
    /// </summary>
    private void BindToogle(TarvexTooglePresenter toogle, CachedPrefBoolValue preference) => Bind(toogle.changedSignal, () =>
    {
        preference.Set(toogle.isOn);
        SetDirty();
    });

    private void UpdateLabels()
    {
        titleLabel = Lang.Tr(Terms.UiSettings);
        langLabel = Lang.Tr(Terms.UiSettingsLanguage);
        musicLabel = Lang.Tr(Terms.UiSettingsMusic);
        soundLabel = Lang.Tr(Terms.UiSettingsSounds);
        notificationLabel = Lang.Tr(Terms.UiSettingsNotifications);
        playerInfoLabel = Lang.Tr(Terms.UiSettingsCharacterInfo);
        graphicLabel = Lang.Tr(Terms.UiSettingsSimplifiedGraphic);
        fpsLabel = Lang.Tr(Terms.UiSettingsFps);
        vibroLabel = Lang.Tr(Terms.UiSettingsVibration);
        contactLabel = Lang.Tr(Terms.UiSettingsContactUs);
        idLabel = Lang.Tr(Terms.UiSettingsId);
        buildLabel = Lang.Tr(Terms.UiSettingsBuild);
        serverLabel = Lang.Tr(Terms.UiSettingsServer);
        // The region's name is looked up again with the labels, and OnClipClicked copies this same
        // text.
        serverValueLabel = LangExtensions.GetRegionName(_flow.runner.region);
        linkButton.SetText(Lang.Tr(Terms.UiSettingsLinkBtn));
        unlinkButton.SetText(Lang.Tr(Terms.UiSettingsUnlinkBtn));
        changeServerButton.SetText(Lang.Tr(Terms.UiChangeButton));
        helpButton.SetText(Lang.Tr(Terms.UiSettingsHelpBtn));
        termsButton.SetText(Lang.Tr(Terms.UiSettingsTermsBtn));
        SetDirty();
    }

    private async Task OnLinkClicked()
    {
        PlayClickSound();
        // Without a platform login there is nothing to bind, so the rest is skipped.
        if (await _flow.platform.LogIn())
            await BindAccount();

        // Goes by isBound after the attempt, not by what LogIn returned, since the login can
        // succeed and the binding still fail.
        if (authApi.isBound)
            _flow.tallyTracker.TrackBind();
        SetDirty();
    }

    /// <summary>
    /// Ties the platform login to the game account. If that does not work out, the login is undone,
    /// unless the player settles a conflict by restarting.
    /// </summary>
    private async Task BindAccount()
    {
        // Any result but Conflict comes in here, failures included, so isBound has to tell them
        // apart. On Conflict, authApi.conflict is expected to be filled, as the popup is given it
        // without a null check.
        if (await authApi.Bind() != ServerBindResult.Conflict)
        {
            if (!authApi.isBound)
                _flow.platform.LogOutAndIgnore();
        }
        else if (await _flow.popupFactory.ShowBindConflict(authApi.conflict!))
        {
            // Reached only after the player agreed in the conflict popup.
            _flow.runner.DeleteCredsAndRestart();
        }
        else
        {
            _flow.platform.LogOutAndIgnore();
        }
    }

    private async Task OnUnlinkClicked()
    {
        PlayClickSound();
        if (authApi.isBound)
        {
            // The tie is taken off first and the platform login ended after it. isBound is then
            // read again below, so an account that is still bound is not counted as unlinked.
            await authApi.Tear();
            _flow.platform.LogOutAndIgnore();
        }

        if (!authApi.isBound)
            _flow.tallyTracker.TrackTear();
        SetDirty();
    }

    private async Task OnChangeServerClicked()
    {
        PlayClickSound();
        var region = await _flow.popupFactory.ShowServerPopup(authApi);
        // ServerPopupPresenter starts out with the present region as its result, so getting it
        // back means nothing was changed. Without this test the game would restart for no reason;
        // null is no choice at all.
        if (region is null || region == _flow.runner.region)
            return;

        _flow.runner.SetRegionAndRestart(region);
        SetDirty();
    }
}
