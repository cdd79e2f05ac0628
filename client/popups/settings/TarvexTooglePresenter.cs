/*
 * Keeps one on/off setting and its two captions: a click stores the new value, tells listeners and
 * redraws, and a language change fetches the captions anew.
 */
using Ostrel;
using TarvexLib;

namespace Game;

/// <summary>Something that the player switches on or off.</summary>
public sealed class TarvexTooglePresenter(bool isOn, ILangManager lang, ISoundManager sound, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter<TarvexToogleView>(queue)
{
    private readonly QzSignalEmitter _changedSignalEmitter = new(emitOnBind: false);

    public IQzSignal changedSignal => _changedSignalEmitter;
    public bool isOn { get; private set; } = isOn;
    /// <summary>
    /// Both captions stay empty until SetLang has run.
    /// </summary>
    public string offLabel { get; private set; } = "";
    public string onLabel { get; private set; } = "";

    public void OnOnClicked() => Switch(true);

    public void OnOffClicked() => Switch(false);

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(lang.langChangedSignal, SetLang);
    }

    /// <summary>
    /// Emits even if the value is the same as before. The value is stored first, so listeners
    /// already read the new one.
    /// </summary>
    private void Switch(bool isOn)
    {
        sound.Play(SoundName.UiClick);
        this.isOn = isOn;
        _changedSignalEmitter.Emit();
        SetDirty();
    }

    private void SetLang()
    {
        (offLabel, onLabel) = (Lang.Tr(Terms.UiSettingsOff), Lang.Tr(Terms.UiSettingsOn));
        SetDirty();
    }
}
