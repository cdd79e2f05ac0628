/*
 * Holds the state of a dropdown: its options, which one is chosen and whether the list is open.
 * The view's clicks arrive at OnOpenClicked and OnCloseClicked, while a click on an option comes
 * through that option's own presenter, which OnAttached binds. The option presenters read the
 * choice back from their owner, so the owner marks them dirty whenever it is validated itself.
 */
using Ostrel;
using TarvexLib;

namespace Game;

/// <summary>Lets the player choose one of a few texts.</summary>
public sealed class TarvexDropdownPresenter : TarvexSingleReactivePresenter<TarvexDropdownView>
{
    private readonly ISoundManager _sound;
    private readonly QzSignalEmitter _changedSignalEmitter = new(emitOnBind: false);

    public TarvexDropdownPresenter(IReadOnlyList<string> options, int selectedIdx, ISoundManager sound, IReactiveNodeSystem queue) : base(queue)
    {
        _sound = sound;
        // The index becomes the option's orderIdx, so selectedIdx counts from 0 and must lie
        // within options; an empty list throws below.
        langButtons = [.. options.Select((text, i) => new TarvexDropdownButtonPresenter(queue, this, i, text))];
        (this.selectedIdx, selectedLabel) = (selectedIdx, options[selectedIdx]);
    }

    /// <summary>Also when the player chooses what was chosen before.</summary>
    public IQzSignal changedSignal => _changedSignalEmitter;

    public IReadOnlyList<TarvexDropdownButtonPresenter> langButtons { get; }
    public string selectedLabel { get; private set; }
    public int selectedIdx { get; private set; }
    public bool isOpened { get; private set; }

    public void OnOpenClicked() => Open(true);

    public void OnCloseClicked() => Open(false);

    protected override void OnAttached()
    {
        base.OnAttached();
        foreach (var option in langButtons)
            Bind(option.onClick, () => OnOptionClicked(option));
    }

    protected override void Validate()
    {
        base.Validate();
        foreach (var option in langButtons)
            option.SetDirty();
    }

    private void Open(bool isOpened)
    {
        _sound.Play(SoundName.UiClick);
        this.isOpened = isOpened;
        SetDirty();
    }

    private void OnOptionClicked(TarvexDropdownButtonPresenter option)
    {
        (selectedIdx, selectedLabel, isOpened) = (option.orderIdx, option.optionLabel, false);
        // Comes after the new state is stored, so a listener can read selectedIdx at once.
        _changedSignalEmitter.Emit();
        SetDirty();
    }
}

public sealed class TarvexDropdownButtonPresenter(IReactiveNodeSystem queue, TarvexDropdownPresenter owner, int orderIdx, string optionLabel)
    : TarvexSmartButtonPresenter(queue)
{
    public int orderIdx { get; } = orderIdx;
    public string optionLabel { get; } = optionLabel;
    public bool isSelected { get; private set; }

    /// <summary>All but the last have a line below them.</summary>
    public bool isSeparatorVisible => orderIdx < owner.langButtons.Count - 1;

    protected override void Validate()
    {
        base.Validate();
        // Stored at validation, not computed on read, so it keeps its old value until this option
        // is validated again.
        isSelected = owner.selectedIdx == orderIdx;
    }
}
