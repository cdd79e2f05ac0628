/*
 * Shows one goal of a task as a row: a round mark on the left, the goal's text beside it. Build
 * puts the scene objects together once and hangs the view on the "Goal" object; from then on
 * OnChanged copies the presenter's state onto them and hides the row when the presenter is not
 * visible.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class TaskGoalView : TarvexView<TaskGoalPresenter>
{
    private const float MarkSize = 28;

    public required TextLabel nameLabel { get; init; }
    public required SceneObject completedMark { get; init; }
    public required Image openMark { get; init; }

    public static TaskGoalView Build()
    {
        var check = PanelParts.Picture("circle", ColorProvider.Get(Colors.Default.GreenLight)).sceneObject.Everywhere();
        // The check sign is a child of the green circle, so switching completedMark takes both
        // along.
        check.children.Add(PanelParts.Sign(Sign.Check, KitColors.Black).sceneObject.Everywhere(5));
        var view = new TaskGoalView
        {
            nameLabel = PanelParts.Text(Ink.Strong, fit: TextFit.Wrap), completedMark = check, openMark = PanelParts.Picture("circle", KitColors.White),
        };
        var mark = new SceneObject("Mark") { children = { view.openMark.sceneObject.Everywhere(4), check } };
        mark.rect.sizeDelta = new(MarkSize);
        mark.Add(new LayoutElement { preferredWidth = MarkSize, preferredHeight = MarkSize });
        // With no preferred width but growth, the text takes the width that the mark leaves and
        // wraps there.
        view.nameLabel.sceneObject.Add(new LayoutElement { growth = 1, preferredWidth = 0 });
        _ = new SceneObject("Goal")
        {
            parts = { view, new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new(0, 0.5f) } }, children = { mark, view.nameLabel },
        };
        return view;
    }

    public override void OnChanged()
    {
        sceneObject.SetActive(_presenter.isVisible);
        nameLabel.text = _presenter.titleLabel;
        nameLabel.color = ColorProvider.Get(_presenter.clrIdx);
        completedMark.SetActive(_presenter.isCompleted);
        openMark.SetSafeActive(!_presenter.isCompleted);
        openMark.color = ColorProvider.Get(_presenter.isTracked ? Colors.Rare.Fifth : Colors.Default.Ashe);
    }
}
