/*
 * Lays out and fills the popup for a single box from the points track. Build creates the widgets,
 * places them in the window and adds the view to the window's root; OnAttached later copies the
 * presenter's texts, icon and slots into them. Nothing here refreshes those texts afterwards, so
 * the presenter's values must be ready before it is attached.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class LeaderboardsItemPopupView : TarvexPopupView<LeaderboardsItemPopupPresenter>, INotifyAreaView
{
    private const float PictureWidth = 320;
    private static readonly Vector2 Size = new(1100, 620);

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required TextLabel headerLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required TextLabel receiveLabel { get; init; }
    public required SceneObject cantTakeRoot { get; init; }
    public required TextLabel cantTakeLabel { get; init; }
    public required Image icon { get; init; }
    public required TarvexTextButton openButton { get; init; }
    public required ListViewPool<ItemSlotView> slots { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Gift);
        var grid = new SceneObject("Contents") { parts = { new GridLayout { columns = 6, cellSize = new Vector2(Spacing.Slot), spacing = Spacing.S } } };
        var view = new LeaderboardsItemPopupView
        {
            closeButton = window.closeButton, headerLabel = window.title, descLabel = PanelParts.Paragraph(Ink.Body),
            receiveLabel = PanelParts.Text(Ink.Heading), cantTakeRoot = new SceneObject("Points"), cantTakeLabel = PanelParts.Text(Ink.Body, TextAlign.Center),
            icon = PanelParts.Sign(Sign.Gift, KitColors.White), openButton = ButtonParts.TextButton(),
            slots = new ListViewPool<ItemSlotView> { template = ItemSlotView.template, parent = grid.transform },
        };
        var area = window.content;
        // Each cut takes its strip off area and leaves the rest, so the order is the layout: the
        // picture gets the full height, then the bottom bar and the two texts are cut from what
        // remains, and the grid gets what is left.
        var picture = area.CutLeft(PictureWidth, Spacing.Xl);
        var parts = window.root.children;
        parts.Add(PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card).sceneObject.At(picture));
        // The icon is centred in the 320 wide picture column; at 256 it leaves 32 free on either
        // side.
        parts.Add(view.icon.sceneObject.At(Rect.Around(picture.center, 256, 256)));
        var bottom = area.CutBottom(84, Spacing.L);
        parts.Add(view.openButton.sceneObject.At(bottom));
        view.cantTakeRoot.children.Add(PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Card).sceneObject.Everywhere());
        view.cantTakeRoot.children.Add(view.cantTakeLabel.sceneObject.Everywhere());
        // Shares the rectangle of the open button, which works because the presenter shows at most
        // one of the two.
        parts.Add(view.cantTakeRoot.At(bottom));
        parts.Add(view.descLabel.sceneObject.At(area.CutTop(72, Spacing.M)));
        parts.Add(view.receiveLabel.sceneObject.At(area.CutTop(40, Spacing.M)));
        parts.Add(grid.At(area));
        window.root.Add(view);
        return window.root;
    }

    /// <summary>
    /// The kind of notification makes no difference: the open button is the place for any of them.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => openButton.transform.position;

    protected override void OnAttached()
    {
        base.OnAttached();
        (headerLabel.text, descLabel.text, receiveLabel.text) = (_presenter.nameLabel, _presenter.descLabel, _presenter.receiveLabel);
        cantTakeLabel.text = _presenter.cantTakeLabel;
        cantTakeRoot.SetActive(_presenter.isCantTakeLabelVisible);
        icon.sprite = _lazyView.instance!.sprites.Get(_presenter.iconName);
        Bind(openButton, _presenter.openButton);
        BindList(slots, _presenter.slots, needDetach: false);
    }
}
