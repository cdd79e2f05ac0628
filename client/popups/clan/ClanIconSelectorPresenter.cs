using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Lets the player turn through the emblems and take one. It stays chosen when it is out of sight.</summary>
public sealed class ClanIconSelectorPresenter : TarvexSingleReactivePresenter
{
    public const int CardsCount = 9;
    public const int VisibleCount = 3;

    private readonly QzSignalEmitter _iconChangedSignal = new(emitOnBind: true);
    private readonly ISoundManager _sound;
    private int _first;

    /// <param name="start">Stands in the middle at first.</param>
    public ClanIconSelectorPresenter(ISoundManager sound, IReactiveNodeSystem queue, ClanImage start) : base(queue)
    {
        (_sound, selectedClanImage) = (sound, start);
        Turn((int)start - VisibleCount / 2);
    }

    public IQzSignal iconChangedSignal => _iconChangedSignal;
    public ClanImage selectedClanImage { get; private set; }

    /// <param name="place">From left to right.</param>
    public ClanImage GetImage(int place) => (ClanImage)((_first + place) % CardsCount);

    public void OnLeftClicked() => OnArrowClicked(-1);

    public void OnRightClicked() => OnArrowClicked(1);

    public void OnCardClicked(int place)
    {
        _sound.Play(SoundName.UiClick);
        if (GetImage(place) == selectedClanImage)
            return;

        selectedClanImage = GetImage(place);
        _iconChangedSignal.Emit();
        SetDirty();
    }

    private void OnArrowClicked(int step)
    {
        _sound.Play(SoundName.UiClick);
        Turn(_first + step);
        SetDirty();
    }

    private void Turn(int first) => _first = (first + CardsCount) % CardsCount;
}
