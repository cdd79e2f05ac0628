/*
 * Keeps the name and the five looks that a player is choosing, and turns them into one appearance.
 * It starts from the player's current name and look, and what is chosen stays in here: the owner
 * reads it from the properties. Changes to the name, Restore and Randomize mark the presenter
 * dirty; Validate then refreshes the rename button and the selectors and tells the owner.
 * AppearancePreview stands apart from this: it is given an appearance and says whether it differs
 * from the last one.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public interface IEditControlsOwner
{
    /// <summary>Something else is chosen now, perhaps.</summary>
    void OnControlsChanged();

    /// <summary>The player leaves all to chance: also what the owner has added.</summary>
    void OnRandomize();
}

/// <summary>Name and looks of a character, for a new one as well as for one that the player has.</summary>
public sealed class EditControlsPresenter : TarvexSingleReactivePresenter
{
    private readonly IEditControlsOwner _owner;
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;

    /// <summary>
    /// A player without a name or a look is allowed: the nick is then empty, the gender male and
    /// the other choices 0.
    /// </summary>
    public EditControlsPresenter(IEditControlsOwner owner, ITarvexCore core, TarvexAppFlow flow) : base(flow.rps)
    {
        (_owner, _core, _flow) = (owner, core, flow);
        initNick = nick = core.world.me.name?.nick ?? "";
        var look = core.world.me.look;
        sexPresenter = Create(AppearanceSelectorType.Sex, (uint)(look?.gender ?? Gender.Male), Terms.UiEditSex);
        facesPresenter = Create(AppearanceSelectorType.Face, look?.face ?? 0, Terms.UiEditFace);
        skinColorsPresenter = Create(AppearanceSelectorType.Skin, look?.skinColor ?? 0, Terms.UiEditSkin);
        woolColorsPresenter = Create(AppearanceSelectorType.Wool, look?.woolColor ?? 0, Terms.UiEditWool);
        hairColorsPresenter = Create(AppearanceSelectorType.Hair, look?.hairColor ?? 0, Terms.UiEditHair);
        randomButtonPresenter = new TarvexTextButtonPresenter(flow.rps);
        renameButtonPresenter = new TarvexIconAndTextButtonPresenter(flow.rps);

        // Each selector is handed this presenter while the constructor is still running. The
        // selectors made after it are still null then, so a selector may look at the others only
        // once all are built.
        AppearanceSelectorPresenter Create(AppearanceSelectorType type, uint initial, string term) =>
            new(this, type, initial, term, flow.soundManager, flow.rps);
    }

    public AppearanceSelectorPresenter sexPresenter { get; }
    public AppearanceSelectorPresenter facesPresenter { get; }
    public AppearanceSelectorPresenter skinColorsPresenter { get; }
    public AppearanceSelectorPresenter woolColorsPresenter { get; }
    public AppearanceSelectorPresenter hairColorsPresenter { get; }
    public TarvexTextButtonPresenter randomButtonPresenter { get; }
    public TarvexIconAndTextButtonPresenter renameButtonPresenter { get; }

    /// <summary>The one that the player began with.</summary>
    public string initNick { get; private set; }

    /// <summary>
    /// Changed by a rename or by Restore while initNick stays, so the two can be compared. After a
    /// rename from "Mira" to "Ola", initNick is still "Mira" and nick is "Ola".
    /// </summary>
    public string nick { get; private set; }

    /// <summary>For all choices that are left to chance.</summary>
    public QzRandom random { get; } = new();

    public ITarvexRefsWorld refs => _core.refs;
    /// <summary>
    /// Undoes the cast to uint with which the constructor and Restore hand over the gender.
    /// </summary>
    public Gender selectedGender => (Gender)sexPresenter.selectedValue;
    public string renameLabel => Lang.Tr(Terms.UiEditNameYourself);

    /// <summary>The character without clothes, as far as that goes.</summary>
    public MeshInfo appearance => new(
        selectedGender, facesPresenter.selectedValue, jacket: 0, pants: 0, boots: 0, hat: 0, woolColorsPresenter.selectedValue,
        skinColorsPresenter.selectedValue, hairColorsPresenter.selectedValue);

    /// <summary>
    /// Restore pairs these with its values by position, so the order must be the same in both
    /// places.
    /// </summary>
    private AppearanceSelectorPresenter[] selectors =>
        [sexPresenter, facesPresenter, skinColorsPresenter, woolColorsPresenter, hairColorsPresenter];

    /// <summary>
    /// The new name also counts as the one that the player began with, unlike in Restore.
    /// </summary>
    public void SetNick(string newNick)
    {
        initNick = nick = newNick;
        SetDirty();
    }

    public void Restore(string newNick, Gender gender, uint face, uint skin, uint wool, uint hair)
    {
        nick = newNick;
        // Zip stops at the shorter side without an error: a sixth selector would also need a sixth
        // value here, or it would keep its old choice.
        foreach (var (selector, value) in selectors.Zip([(uint)gender, face, skin, wool, hair]))
            selector.Restore(value);
        SetDirty();
    }

    /// <summary>Everything but the name.</summary>
    public void Randomize()
    {
        foreach (var selector in selectors)
            selector.Randomize(random);
        // Comes after the five selectors, so the owner already finds their new values. It must not
        // call Randomize from there, as that would go round without end.
        _owner.OnRandomize();
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        randomButtonPresenter.SetText(Lang.Tr(Terms.UiEditRandom));
        Bind(randomButtonPresenter.onClick, OnRandomButtonClicked);
        Bind(renameButtonPresenter, OnRenameButtonClicked);
    }

    protected override void Validate()
    {
        renameButtonPresenter.SetText(nick);
        // One choice can change what another offers: the face pictures depend on the gender. So
        // all selectors are refreshed, whichever of them was touched.
        foreach (var selector in selectors)
            selector.SetDirty();
        // Sent at each validation, even if the choices are the same as before.
        _owner.OnControlsChanged();
    }

    private void OnRandomButtonClicked()
    {
        _flow.soundManager.Play(SoundName.UiClick);
        Randomize();
    }

    private async Task OnRenameButtonClicked()
    {
        _flow.soundManager.Play(SoundName.UiClick);
        // Null or an empty answer keeps the old name. The code after this line runs only when the
        // popup's task has ended.
        if (await _flow.popupFactory.ShowRename(nick) is { Length: > 0 } newNick)
            nick = newNick;
        SetDirty();
    }
}

/// <summary>Notices when a character looks different, and how.</summary>
public sealed class AppearancePreview
{
    /// <summary>
    /// Null until the first Update, which therefore reports something new.
    /// </summary>
    private MeshInfo? _currentParts;

    /// <summary>
    /// Both lists live as long as the preview and are handed to Fill again at each new look. Copy
    /// them to keep an earlier state.
    /// </summary>
    public List<string> meshNames { get; } = [];
    public List<string> colors { get; } = [];

    /// <returns>Whether there is something new to see.</returns>
    public bool Update(MeshInfo appearance)
    {
        if (_currentParts == appearance)
            return false;

        _currentParts = appearance;
        appearance.Fill(meshNames, colors);
        return true;
    }
}
