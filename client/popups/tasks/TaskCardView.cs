/*
 * Draws one task as a card with title, time left and marks for selection, tracking and reward. The
 * pool in TaskCategoryView makes cards from the template, whose Build sets up the parts;
 * OnAttached then links the click and the category colour, and OnChanged copies the rest from the
 * presenter. Clicks go through the card's presenter to the popup's presenter, which holds the
 * selected card.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class TaskCardView : TarvexView<TaskCardPresenter>
{
    public const float Height = 72;

    public static readonly Template template = new("Task card", Build);

    public required TarvexButton button { get; init; }
    public required SceneObject selectedMark { get; init; }
    public required TextLabel titleLabel { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required SceneObject rewardMark { get; init; }
    public required SceneObject trackedMark { get; init; }

    public override void OnChanged()
    {
        titleLabel.text = _presenter.titleLabel;
        // An empty label means that the task can wait, and the timer is then hidden rather than
        // left blank.
        timerLabel.SetSafeActive(_presenter.timerLabel.Length > 0);
        timerLabel.text = _presenter.timerLabel;
        selectedMark.SetActive(_presenter.isSelected);
        rewardMark.SetActive(_presenter.isReward);
        trackedMark.SetActive(_presenter.isTracked);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(button.onClick, _presenter.OnClicked);
        // The category is fixed for a presenter, so its colour is set on attaching and not in
        // OnChanged.
        titleLabel.color = ColorProvider.Get(Const.GetColorByTaskCategory(_presenter.category, isSemiTransparent: true));
    }

    private static SceneObject Build()
    {
        var green = ColorProvider.Get(Colors.Default.GreenLight);
        var card = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card);
        card.isTouchable = true;
        var view = new TaskCardView
        {
            button = new TarvexButton { contentRoot = card.sceneObject, hasScale = true }, titleLabel = PanelParts.Text(Ink.Strong),
            timerLabel = PanelParts.Text(Ink.Small with { color = ColorProvider.Get(Colors.Default.Orange) }, TextAlign.Right, fit: TextFit.Free),
            rewardMark = Mark(Sign.Gift, Colors.Default.Orange), trackedMark = Mark(Sign.Eye, Colors.Rare.Fifth),
            selectedMark = new SceneObject("Selected")
            {
                children =
                {
                    PanelParts.Fill(green.Fade(0.16f), Round.Card).sceneObject.Everywhere(), PanelParts.Outline(green, Round.Card).sceneObject.Everywhere(),
                },
            }.Everywhere(),
        };
        // The title takes the spare width, which keeps the timer and marks together at the right.
        view.titleLabel.sceneObject.Add(new LayoutElement { growth = 1 });
        var row = new SceneObject("Row")
        {
            parts =
            {
                new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new(0, 0.5f), padding = new Margins(Spacing.M, 0, Spacing.M, 0) },
            },
            children = { view.titleLabel, view.timerLabel, view.trackedMark, view.rewardMark },
        };
        // The mark goes in before the row, so that its tint lies behind the texts and icons.
        card.sceneObject.children.Add(view.selectedMark);
        card.sceneObject.children.Add(row.Everywhere());
        return new SceneObject
        {
            parts = { view, view.button, new LayoutElement { preferredHeight = Height } }, children = { card.sceneObject.Everywhere() },
        };
    }

    private static SceneObject Mark(Sign sign, string color)
    {
        var mark = PanelParts.Sign(sign, ColorProvider.Get(color));
        mark.rect.sizeDelta = new(32);
        return mark.sceneObject;
    }
}
