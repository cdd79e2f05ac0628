/*
 * Shows the next tier of a building, the parts it still needs and the upgrade button. Build lays
 * them out from the top with the button fixed to the bottom edge. OnAttached does the rest once;
 * there is no OnChanged here, since counts and the button's state reach the screen through their
 * own bound presenters.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class CollectionPanelView : TarvexView<CollectionPanelPresenter>, INotifyAreaView
{
    private const int Columns = 5;

    public static readonly Template template = new("Collection panel", Build);

    public required NextTierHead head { get; init; }
    public required TextLabel bringLabel { get; init; }
    public required ListViewPool<SlotView> collectionSlots { get; init; }
    public required TarvexTextButton upgradeButton { get; init; }

    public static SceneObject Build()
    {
        var rest = new Rect(0, 0, PlayerPopupView.StationWidth, 760);
        // The pool below creates its slot views under this object, so the layout puts them in rows
        // of five.
        var grid = new SceneObject("Parts") { parts = { new GridLayout { columns = Columns, spacing = Spacing.S } } };
        var view = new CollectionPanelView
        {
            head = NextTierHead.Build(rest.CutTop(NextTierHead.Height, Spacing.M)),
            bringLabel = PanelParts.Text(Ink.Heading), collectionSlots = new ListViewPool<SlotView> { template = SlotView.template, parent = grid.transform },
            upgradeButton = ButtonParts.TextButton(),
        };
        var panel = new SceneObject { parts = { view }, children = { view.head } }.Everywhere();
        panel.children.Add(view.bringLabel.sceneObject.At(rest.CutTop(40, Spacing.S)));
        panel.children.Add(grid.At(rest.CutTop(Spacing.Slot)));
        // The mark sits on the whole grid, so the tutorial points at the parts together and not at
        // a single slot.
        grid.Add(new TutorElement { id = TutorElementName.ItemsNeededToCollect });
        view.upgradeButton.OfferToTutor(TutorElementName.CollectionUpgradeButton);
        // Half the height as offset, 42 of 84, sets the button right on the bottom edge.
        panel.children.Add(view.upgradeButton.sceneObject.Around(new Vector2(0.5f, 0), new Vector2(0, 42), new Vector2(PlayerPopupView.StationWidth, 84)));
        return panel;
    }

    /// <summary>
    /// The kind of notice makes no difference; they all appear at the upgrade button.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => upgradeButton.transform.position;

    protected override void OnAttached()
    {
        base.OnAttached();
        head.Show(_presenter.building, _presenter.nextBenchInfo);
        bringLabel.text = Lang.Tr(Terms.UiCollectionBring);
        BindList<SlotView, SlotPresenter>(collectionSlots, _presenter.collectionSlots, needDetach: true);
        Bind(upgradeButton, _presenter.upgradeButton);
    }
}
