/*
 * Lays out the controls for name and looks in one column and ties them to an
 * EditControlsPresenter. Build creates the parts and places them by cutting strips from the top of
 * a rectangle, so the order of the cuts is the order on the screen. OnAttached later binds each
 * part to its presenter.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class EditControlsView : TarvexView<EditControlsPresenter>
{
    /// <summary>
    /// The sum of what Build cuts off: 56 for the heading, 72 and a gap for the name row, then five
    /// selectors, each with a gap below it. Whoever adds a row or alters a cut must alter this too.
    /// </summary>
    public const float Height = 56 + 72 + Spacing.L + 5 * (AppearanceSelectorView.Height + Spacing.M);

    private const float RandomWidth = 230;

    public required TextLabel renameLabel { get; init; }
    public required AppearanceSelectorView sexSelector { get; init; }
    public required AppearanceSelectorView faceSelector { get; init; }
    public required AppearanceSelectorView skinSelector { get; init; }
    public required AppearanceSelectorView woolSelector { get; init; }
    public required AppearanceSelectorView hairSelector { get; init; }
    public required TarvexTextButton randomButton { get; init; }
    public required TarvexIconAndTextButton renameButton { get; init; }

    /// <summary>
    /// The width must be greater than RandomWidth and the gap beside it, or nothing is left for the
    /// rename button.
    /// </summary>
    public static EditControlsView Build(float width)
    {
        var view = new EditControlsView
        {
            renameLabel = PanelParts.Text(Ink.Heading), sexSelector = AppearanceSelectorView.Build(AppearanceSelectorType.Sex),
            faceSelector = AppearanceSelectorView.Build(AppearanceSelectorType.Face),
            skinSelector = AppearanceSelectorView.Build(AppearanceSelectorType.Skin),
            woolSelector = AppearanceSelectorView.Build(AppearanceSelectorType.Wool),
            hairSelector = AppearanceSelectorView.Build(AppearanceSelectorType.Hair),
            randomButton = ButtonParts.TextButton(ButtonKind.Second),
            renameButton = ButtonParts.IconAndTextButton(Sign.Pencil, ButtonKind.Second),
        };

        var rest = new Rect(0, 0, width, Height);
        var controls = new SceneObject("Controls") { parts = { view }, children = { view.renameLabel.sceneObject.At(rest.CutTop(56)) } };
        var name = rest.CutTop(72, Spacing.L);
        // The random button is cut off first, and the rename button gets the rest. With a width of
        // 900 that is 670 less the gap.
        controls.children.Add(view.randomButton.sceneObject.At(name.CutRight(RandomWidth, Spacing.M)));
        controls.children.Add(view.renameButton.sceneObject.At(name));
        // Wool stands above skin here, though the presenter lists skin first. That does no harm,
        // since the binding goes by property and not by position.
        foreach (var row in (ReadOnlySpan<AppearanceSelectorView>)
            [view.sexSelector, view.faceSelector, view.woolSelector, view.skinSelector, view.hairSelector])
            controls.children.Add(row.sceneObject.At(rest.CutTop(AppearanceSelectorView.Height, Spacing.M)));
        return view;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        renameLabel.text = _presenter.renameLabel;
        // Each selector was built for one type, and its presenter was created with a type as well.
        // The pairs must agree, or a row would be tied to the choices of another.
        Bind(sexSelector, _presenter.sexPresenter);
        Bind(faceSelector, _presenter.facesPresenter);
        Bind(skinSelector, _presenter.skinColorsPresenter);
        Bind(woolSelector, _presenter.woolColorsPresenter);
        Bind(hairSelector, _presenter.hairColorsPresenter);
        Bind(randomButton, _presenter.randomButtonPresenter);
        Bind(renameButton, _presenter.renameButtonPresenter);
    }
}
