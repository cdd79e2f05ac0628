using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class CollectionPanelView : TarvexView<CollectionPanelPresenter>, INotifyAreaView
{
    private const int Columns = 5;

    public static readonly Template template = new("Collection panel", Build);

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required Image benchIcon { get; init; }
    public required TextLabel titleLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required SceneObject addedStylePtsRoot { get; init; }
    public required TextLabel addedStylePtsLabel { get; init; }
    public required TextLabel bringLabel { get; init; }
    public required ListViewPool<SlotView> collectionSlots { get; init; }
    public required TarvexTextButton upgradeButton { get; init; }

    public static SceneObject Build()
    {
        var rest = new Rect(0, 0, PlayerPopupView.StationWidth, 760);
        var grid = new SceneObject("Parts") { parts = { new GridLayout { columns = Columns, spacing = Space.S } } };
        var (star, points) = (PanelParts.Sign(Sign.Star, KitColors.Black), PanelParts.Text(Ink.SmallStrong with { color = KitColors.Black }, fit: TextFit.Free));
        star.rect.sizeDelta = new Vector2(24);
        var view = new CollectionPanelView
        {
            benchIcon = PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White), titleLabel = PanelParts.Text(Ink.Heading), descLabel = PanelParts.Paragraph(Ink.Small),
            addedStylePtsRoot = PanelParts.Badge(ColorProvider.Get(Colors.Default.Orange), star, points), addedStylePtsLabel = points,
            bringLabel = PanelParts.Text(Ink.Heading), collectionSlots = new ListViewPool<SlotView> { template = SlotView.template, parent = grid.transform },
            upgradeButton = ButtonParts.TextButton(),
        };
        var panel = new SceneObject { parts = { view } }.Everywhere();
        var picture = rest.CutTop(256, Space.M);
        panel.children.Add(PanelParts.Fill(KitColors.Black, Round.Card).sceneObject.At(picture));
        panel.children.Add(view.benchIcon.sceneObject.At(Rect.Around(picture.center, 224, 224)));
        panel.children.Add(new SceneObject("Badges") { parts = { new StackLayout { isHorizontal = true } }, children = { view.addedStylePtsRoot } }.At(picture.Inset(Space.M, Space.M) with { height = 36 }));
        panel.children.Add(view.titleLabel.sceneObject.At(rest.CutTop(40)));
        panel.children.Add(view.descLabel.sceneObject.At(rest.CutTop(84, Space.M)));
        panel.children.Add(view.bringLabel.sceneObject.At(rest.CutTop(40, Space.S)));
        panel.children.Add(grid.At(rest.CutTop(Space.Slot)));
        panel.children.Add(view.upgradeButton.sceneObject.Around(new Vector2(0.5f, 0), new Vector2(0, 42), new Vector2(PlayerPopupView.StationWidth, 84)));
        return panel;
    }

    public Vector3 GetNotifyPos(Enum? notifyType = null) => upgradeButton.transform.position;

    protected override void OnAttached()
    {
        base.OnAttached();
        benchIcon.sprite = _lazyView.instance!.sprites.Get(_presenter.benchIconName);
        (titleLabel.text, descLabel.text) = (_presenter.nextBenchNameLabel, _presenter.nextBenchDescLabel);
        addedStylePtsRoot.SetActive(_presenter.addedStylePtsLabel != "");
        (addedStylePtsLabel.text, bringLabel.text) = (_presenter.addedStylePtsLabel, Lang.Tr(Terms.UiCollectionBring));
        BindList<SlotView, SlotPresenter>(collectionSlots, _presenter.collectionSlots, needDetach: true);
        Bind(upgradeButton, _presenter.upgradeButton);
    }
}
