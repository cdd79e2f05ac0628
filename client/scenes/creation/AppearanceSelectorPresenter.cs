/*
 * Keeps which choice in a row is selected and what its buttons show. A click goes from the button
 * to Select, which marks the owner dirty rather than the row. When the row is validated, it hands
 * every button its sprite and colour. Buttons hold no selection of their own but compare their
 * value with the row's.
 */
using Ostrel;
using TarvexLib;

namespace Game;

/// <summary>One row of choices, of which one is chosen.</summary>
public sealed class AppearanceSelectorPresenter : TarvexSingleReactivePresenter
{
    private readonly EditControlsPresenter _owner;
    private readonly AppearanceSelectorType _type;
    private readonly string _term;

    /// <param name="term">What the row is about; empty if that goes without saying.</param>
    public AppearanceSelectorPresenter(
        EditControlsPresenter owner, AppearanceSelectorType type, uint initialValue, string term, ISoundManager sound,
        IReactiveNodeSystem queue)
        : base(queue)
    {
        (_owner, _type, _term, selectedValue) = (owner, type, term, initialValue);
        // A button's value is its position, from 0 up, which also picks its sprite and colour in
        // Validate.
        buttons = [.. Enumerable.Range(0, type.GetPresentersCount()).Select(i =>
            new AppearanceButtonPresenter(this, (uint)i, sound, queue))];
    }

    public string label => _term == "" ? "" : Lang.Tr(_term);
    public IReadOnlyList<AppearanceButtonPresenter> buttons { get; }
    public uint selectedValue { get; private set; }

    public void Select(uint value)
    {
        if (selectedValue == value)
            return;

        selectedValue = value;
        _owner.SetDirty();
    }

    /// <summary>Without telling the owner, who changes several rows at once.</summary>
    public void Restore(uint value) => selectedValue = value;

    public void Randomize(QzRandom random) => Restore((uint)random.Index(buttons.Count));

    protected override void Validate()
    {
        // Sprites depend on the gender chosen in the owner, so they are fetched anew here. Either
        // list may be null; one that is there needs an entry for every button.
        var sprites = _type.GetSprites(_owner.selectedGender, _owner.refs);
        var colors = _type.GetColors();
        foreach (var (i, button) in buttons.Index())
            button.Show(sprites?[i], colors?[i]);
    }
}

/// <summary>A picture or a colour to choose.</summary>
public sealed class AppearanceButtonPresenter(AppearanceSelectorPresenter owner, uint value, ISoundManager sound, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter(queue)
{
    public string? spriteName { get; private set; }
    public string? colorName { get; private set; }
    public bool isSelected => value == owner.selectedValue;

    public void Show(string? sprite, string? color)
    {
        (spriteName, colorName) = (sprite, color);
        // Needed even when sprite and colour stay the same: isSelected reads the row's value, so
        // the button must be drawn again after a new choice.
        SetDirty();
    }

    public void OnButtonClicked()
    {
        sound.Play(SoundName.UiClick);
        owner.Select(value);
    }
}
