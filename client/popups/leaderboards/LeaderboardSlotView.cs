/*
 * Shows one step of the weekly rewards: the item, the points it needs and its state. Build puts
 * the view and its button on one object and the visible parts on a touchable card inside it.
 * OnChanged maps the presenter's state to marks and colours, and clicks go to the presenter's
 * OnClicked.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class LeaderboardSlotView : TarvexView<LeaderboardSlotPresenter>, INotifyAreaView
{
    private const float TakenAlpha = 0.5f;

    public required TarvexButton button { get; init; }
    public required ItemSlotView slot { get; init; }

    /// <summary>Says that it waits to be taken.</summary>
    public required SceneObject flare { get; init; }

    public required SceneObject doneMark { get; init; }
    public required CanvasGroup canvasGroup { get; init; }
    public required TextLabel pointsLabel { get; init; }

    public static LeaderboardSlotView Build()
    {
        var lime = ColorProvider.Get(Colors.Default.GreenLight);
        var back = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card);
        back.isTouchable = true;
        var view = new LeaderboardSlotView
        {
            button = new TarvexButton { contentRoot = back.sceneObject, hasScale = true }, slot = ItemSlotView.template.Create().Get<ItemSlotView>()!,
            flare = new SceneObject("Flare")
            {
                children =
                {
                    PanelParts.Fill(lime.Fade(0.16f), Round.Card).sceneObject.Everywhere(), PanelParts.Outline(lime, Round.Card).sceneObject.Everywhere(),
                },
            }.Everywhere(),
            doneMark = PanelParts.Sign(Sign.Check, lime).sceneObject, canvasGroup = new CanvasGroup(),
            pointsLabel = PanelParts.Text(Ink.Heading, TextAlign.Right),
        };
        var left = new Vector2(0, 0.5f);
        // The item gets a parent of its own for the canvas group, so that a taken step fades only
        // the item and not the check mark or the points.
        var item = new SceneObject("Reward") { parts = { view.canvasGroup }, children = { view.slot.sceneObject.Everywhere() } };
        back.sceneObject.children.Add(view.flare);
        back.sceneObject.children.Add(item.Hanging(left, new Vector2(Spacing.Slot), new Vector2(12, 0)));
        back.sceneObject.children.Add(view.doneMark.Hanging(left, new Vector2(64), new Vector2(28, 0)));
        back.sceneObject.children.Add(view.pointsLabel);
        view.pointsLabel.rect.Fill(Spacing.Slot + Spacing.L, 0, Spacing.M, 0);
        // Nothing needs to hold this object by name: the view is one of its parts, and callers
        // reach it through the view's sceneObject.
        _ = new SceneObject("Step") { parts = { view, view.button }, children = { back.sceneObject.Everywhere() } };
        return view;
    }

    public Vector3 GetNotifyPos(Enum? notifyType = null) => transform.position;

    /// <summary>
    /// The states overlap on purpose of isReached: a step already taken or missed keeps green
    /// points but has no flare. The button scales only when there is a reward to take, though a box
    /// can still be clicked for a look inside.
    /// </summary>
    public override void OnChanged()
    {
        flare.SetActive(_presenter.canTakeReward);
        doneMark.SetActive(_presenter.isTaken);
        canvasGroup.alpha = _presenter.isTaken ? TakenAlpha : 1;
        button.hasScale = _presenter.canTakeReward;
        pointsLabel.text = _presenter.points.ToStringWithSeparatedThousandths();
        pointsLabel.color = ColorProvider.Get(_presenter.isReached ? Colors.Default.GreenLight : Colors.Default.White);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(slot, _presenter.slot);
        // The task is not awaited here; the presenter's guard is what ignores further clicks while
        // one is being handled.
        Bind(button.onClick, () => _presenter.OnClicked().Forget());
    }
}
