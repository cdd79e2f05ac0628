/*
 * Keeps the choice between solo and clan entry in LocalSettings and serves it as a pair of tabs. A
 * click on the other tab saves the choice and then emits changedSignal, which tells listeners to
 * read enterType again.
 */
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

/// <summary>
/// The values double as tab indices, so their order must match that of sides.
/// </summary>
public enum LocationEnterType { Solo, Coop }

/// <summary>Whether the player goes to farms alone or with the clan. The choice holds for all of them, and stays.</summary>
public sealed class PinTooglePresenter : ITabOwner
{
    private readonly ISoundManager _sound;
    private readonly QzSignalEmitter _changedSignalEmitter = new(emitOnBind: false);

    public PinTooglePresenter(ISoundManager sound, IReactiveNodeSystem queue)
    {
        _sound = sound;
        sides =
        [
            new BaseIconTabButtonPresenter(queue, this, (int)LocationEnterType.Solo, Sign.Person, Lang.Tr(Terms.UiMapSolo)),
            new BaseIconTabButtonPresenter(queue, this, (int)LocationEnterType.Coop, Sign.People, Lang.Tr(Terms.UiMapCoop)),
        ];
    }

    public IReadOnlyList<BaseIconTabButtonPresenter> sides { get; }
    public IQzSignal changedSignal => _changedSignalEmitter;
    public LocationEnterType enterType => LocalSettings.IsCoopPinEnabled ? LocationEnterType.Coop : LocationEnterType.Solo;

    IQzSignal ITabOwner.tabChangedSignal => changedSignal;
    int ITabOwner.selectedTabIdx => (int)enterType;

    public void OnTabClicked(int index)
    {
        if (index == (int)enterType)
            return;

        _sound.Play(SoundName.UiClick);
        // Saved before the signal goes out, so that listeners already read the new enterType.
        LocalSettings.IsCoopPinEnabled.Set(index == (int)LocationEnterType.Coop);
        _changedSignalEmitter.Emit();
    }
}
