/*
 * Lays out the edit popup, with a figure of the player on the left and the controls above the
 * price button on the right. OnAttached binds the controls and the button to their presenters. The
 * figure is not bound: the presenter calls UpdatePlayerMesh when its preview changes.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class EditPlayerPopupView : TarvexPopupView<EditPlayerPopupPresenter>, INotifyAreaView
{
    private const float ControlsWidth = 700;
    private static readonly Vector2 Size = new(1500, 900);

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required TextLabel titleLabel { get; init; }
    public required EditControlsView editControlsView { get; init; }
    public required TarvexPriceButton changeButton { get; init; }
    public required PlayerBodyContainer body { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Person);
        var (doll, stage) = (DollTemplates.BuildPlayer(), FigureStage.Build("edit_figure"));
        stage.Add(doll);
        stage.sceneObject.Add(new HeroRotation { root = doll.transform });
        var view = new EditPlayerPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title, editControlsView = EditControlsView.Build(ControlsWidth),
            changeButton = ButtonParts.PriceButton(), body = doll.Get<PlayerBodyContainer>()!,
        };

        var rest = window.content;
        // What remains in rest after this cut becomes the figure's place.
        var controls = rest.CutRight(ControlsWidth, Spacing.Xl);
        window.root.Add(view);
        window.root.children.Add(PanelParts.Fill(KitColors.Black, Round.Card).sceneObject.At(rest));
        // A square as wide as the place, around its centre, so the width alone sets the figure's
        // scale.
        window.root.children.Add(stage.sceneObject.At(Rect.Around(rest.center, rest.width, rest.width)));
        window.root.children.Add(view.editControlsView.sceneObject.At(controls with { height = EditControlsView.Height }));
        // The button takes the bottom 88 of the same column the controls start in, so their Height
        // plus 88 has to fit into it.
        window.root.children.Add(view.changeButton.sceneObject.At(controls.CutBottom(88)));
        return window.root;
    }

    public Vector3 GetNotifyPos(Enum? notifyType) => changeButton.transform.position;

    /// <summary>
    /// Needs the app view to exist already, as its meshProvider supplies the meshes; there is no
    /// fallback for a missing instance.
    /// </summary>
    public void UpdatePlayerMesh() => body.Dress(_lazyView.instance!.meshProvider, _presenter.preview.meshNames, _presenter.preview.colors);

    protected override void OnAttached()
    {
        base.OnAttached();
        titleLabel.text = _presenter.titleLabel;
        Bind(editControlsView, _presenter.controlsPresenter);
        Bind(changeButton, _presenter.changeButtonPresenter);
    }
}
