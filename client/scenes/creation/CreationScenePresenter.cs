/*
 * Runs the screen where a new player picks a name, looks and a first perk. Changes to the controls
 * arrive in OnControlsChanged, which refreshes the perk texts and the preview and tells the view
 * when the body must be dressed anew. The view calls RandomizeNick before it attaches. The create
 * button leads to OnCreateClicked, which may ask one question first and then sends the choices to
 * CreatePlayer.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public interface ICreationSceneView : ITarvexView
{
    void UpdatePlayerMesh();
}

/// <summary>Gives a new player a name, a face and something to be good at.</summary>
public sealed class CreationScenePresenter : ScenePresenter<ICreationSceneView>, IEditControlsOwner
{
    // None that could be taken for another.
    private const string AllowedNickRandChars = "abcdefghijkmnopqrstuvwxyzABCDEFGHJKLMNOPQRSTUVWXYZ0123456789";
    private const int NickRandPartLenght = 6;
    private const int NickAttempts = 5;

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private Packed<ISoundChannel> _musicChannel;
    /// <summary>
    /// Lasts as long as this presenter, so a second try after a taken name does not ask again.
    /// </summary>
    private bool _isAsked;

    public CreationScenePresenter(ITarvexCore core, TarvexAppFlow flow)
    {
        (_core, _flow) = (core, flow);
        // The edit controls come first because the perk row takes them as its owner.
        editControlsPresenter = new EditControlsPresenter(this, core, flow);
        perksSelectorPresenter = new AppearanceSelectorPresenter(
            editControlsPresenter, AppearanceSelectorType.Perk, 0, Terms.UiPerks, flow.soundManager, flow.rps);
        createButton = new TarvexTextButtonPresenter(flow.rps);
    }

    public EditControlsPresenter editControlsPresenter { get; }
    public AppearanceSelectorPresenter perksSelectorPresenter { get; }
    public TarvexTextButtonPresenter createButton { get; }
    public AppearancePreview preview { get; private set; } = new();
    public string perkNameLabel { get; private set; } = "";
    public string perkDescLabel { get; private set; } = "";
    public string musicName => SoundName.MusicMain;

    /// <summary>
    /// The row's value is a position in StartingPerks, not a perk id, so that list needs an entry
    /// for every button.
    /// </summary>
    private uint selectedPerkId => PerkExtensions.StartingPerks[perksSelectorPresenter.selectedValue];

    /// <summary>Proposes a name that is still free, unless there is one already. After a few failures, the player must find one.</summary>
    public async Task RandomizeNick()
    {
        if (editControlsPresenter.nick.Length > 0)
            return;

        var letters = new char[NickRandPartLenght];
        for (var i = 0; i < NickAttempts; i++)
        {
            Random.Shared.GetItems<char>(AllowedNickRandChars, letters);
            var nick = $"Vav_{new string(letters)}";
            // The name is set before it is checked, so after five refusals the last one stays in
            // the field. It has 10 characters: Vav_ and six random ones, which may repeat.
            editControlsPresenter.SetNick(nick);
            if (await _core.ops.CheckName(nick) == CheckNameResult.Ok)
                return;
        }
    }

    public void OnControlsChanged()
    {
        // Select marks only the owner dirty, so the perk row must be marked here to redraw its
        // buttons.
        perksSelectorPresenter.SetDirty();
        if (_core.refs.perkInfo[selectedPerkId] is { } perk)
            (perkNameLabel, perkDescLabel) = perk.GetPerkNameAndDescLabels(level: 1);
        EmitChanged();
        if (preview.Update(editControlsPresenter.appearance))
            _view?.UpdatePlayerMesh();
    }

    public void OnRandomize() => perksSelectorPresenter.Randomize(editControlsPresenter.random);

    protected override void OnAttached()
    {
        base.OnAttached();
        // This view has nothing to show yet, even if an earlier one had.
        preview = new AppearancePreview();
        _core.ops.SendEvent(ClientEvent.CreationScreen);
        createButton.SetText(Lang.Tr(Terms.UiEditCreate));
        Bind(createButton, OnCreateClicked);
        // Starts silent and fades in; the channel is kept so that OnDetached can fade it out.
        _musicChannel = _flow.soundManager.Play(musicName, isLoop: true, volume: 0, mixerType: MixerType.Music);
        _musicChannel.instance?.FadeTo(1).Forget();
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        _musicChannel.instance?.StopWithFade();
    }

    /// <summary>Once, and only if a service collects the answer.</summary>
    private async Task AskForStyle()
    {
        if (_isAsked || !_flow.tallyTracker.hasService)
            return;

        // Set before the await, so a second click while the popup is open does not open another.
        _isAsked = true;
        _flow.tallyTracker.TrackGameStyle(await _flow.popupFactory.ShowGameStyle());
    }

    private async Task OnCreateClicked()
    {
        _flow.soundManager.Play(SoundName.UiClick);
        await AskForStyle();
        // A reference, not a copy: the values are read after the popup has been answered.
        var chosen = editControlsPresenter;
        var isCreated = await _core.ops.CreatePlayer(
            chosen.nick, chosen.selectedGender, (byte)chosen.facesPresenter.selectedValue, (byte)chosen.skinColorsPresenter.selectedValue,
            (byte)chosen.woolColorsPresenter.selectedValue, (byte)chosen.hairColorsPresenter.selectedValue, selectedPerkId);
        if (!isCreated)
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyNameAlreadyTaken));
    }
}
