/*
 * Builds the scene of the tasks popup: the list of categories on the left, the selected task or a
 * hint on the right. Build first creates the view with all its parts, then places them by cutting
 * strips off a rectangle. Each cut returns the strip and shrinks the rectangle it is called on, so
 * the order of the cuts is the layout, and moving one shifts whatever is placed after it.
 * BuildList and BuildTask fill the two sides, and the finished view is added to the window's root.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed partial class TaskPopupView
{
    private const float ListWidth = 520;
    private const float RowHeight = 44;

    private static readonly Vector2 Size = new(1356, 900);

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Tasks);
        var area = window.content;
        var (timerRoot, timer) = PanelParts.SignBadge(Sign.Clock);
        // Slots and goals are created in the numbers that the presenter uses, MostItems and
        // MostGoals. The view pairs them up by position, so a differing count would leave some of
        // them unbound.
        var view = new TaskPopupView
        {
            closeButton = window.closeButton, title = window.title, healthPanel = UserHealthPanelView.Build(), moneyPanel = UserMoneyPanelView.Build(),
            selectedRoot = new SceneObject("Task"), unselectedRoot = new SceneObject("No task"),
            hintLabel = PanelParts.Text(Ink.Body, TextAlign.Center, fit: TextFit.Wrap), taskNameLabel = PanelParts.Text(Ink.Title),
            descLabel = PanelParts.Paragraph(Ink.Body), timerRoot = timerRoot,
            timerLabel = timer, rewardsLabel = PanelParts.Text(Ink.Heading),
            slots = [.. Enumerable.Range(0, TaskPopupPresenter.MostItems).Select(_ => ItemSlotView.template.Create().Get<ItemSlotView>()!)],
            experience = Reward(PanelParts.Sign(Sign.Star, ColorProvider.Get(Colors.Default.Orange))),
            bollars = Reward(PanelParts.Picture(Const.Sprites.UiBollars, KitColors.White)),
            diary = Reward(PanelParts.Sign(Sign.Book, ColorProvider.Get(Colors.Default.Orange))),
            trackedRoot = new SceneObject("Followed"), trackedLabel = PanelParts.Text(Ink.Strong, fit: TextFit.Free),
            trackBtn = ButtonParts.TextButton(), rewardBtn = ButtonParts.TextButton(), switchToDiary = ButtonParts.TextButton(ButtonKind.Second),
            goals = [.. Enumerable.Range(0, TaskPopupPresenter.MostGoals).Select(_ => TaskGoalView.Build())],
            activeCategory = TaskCategoryView.Build(), temporaryCategory = TaskCategoryView.Build(), completedCategory = TaskCategoryView.Build(),
        };

        window.AddPlayer(view.healthPanel, view.moneyPanel, x: 400);
        var list = area.CutLeft(ListWidth, Spacing.Xxl);
        // The diary button takes its 88 from the foot of the list's strip before the list itself
        // is placed in what remains.
        window.root.children.Add(view.switchToDiary.sceneObject.At(list.CutBottom(88, Spacing.L)));
        window.root.children.Add(BuildList(view).At(list));
        view.unselectedRoot.children.Add(view.hintLabel.sceneObject.Everywhere(Spacing.Xxl));
        // The hint and the task fill the same area; OnChanged activates one of the two.
        window.root.children.Add(view.unselectedRoot.At(area));
        window.root.children.Add(view.selectedRoot.At(area));
        // Parts of selectedRoot are placed relative to it, so the rectangle starts again at 0, 0
        // and only keeps the size of the area.
        BuildTask(view, new Rect(0, 0, area.width, area.height));
        window.root.Add(view);
        return window.root;
    }

    private static SceneObject BuildList(TaskPopupView view)
    {
        var content = new SceneObject("Categories")
        {
            parts = { new StackLayout { stretches = true, spacing = Spacing.S }, new SizeFitter() },
            children = { view.activeCategory, view.temporaryCategory, view.completedCategory },
        };
        (content.rect.anchorMin, content.rect.anchorMax, content.rect.pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        // The anchors span the full width at the top edge, so a zero delta means as wide as the
        // list. The height comes from the SizeFitter and grows with the categories, downwards
        // because the pivot is at the top.
        content.rect.sizeDelta = Vector2.Zero;
        var scroll = new ScrollView { content = content.rect };
        return new SceneObject("List")
        {
            parts = { new ClipMask(), new Image { color = default }, scroll, new ScrollStateApplier { scroll = scroll } }, children = { content },
        };
    }

    private static void BuildTask(TaskPopupView view, Rect area)
    {
        var parts = view.selectedRoot.children;
        // The track button, the reward button and the "followed" label all get this one strip, and
        // the presenter's state decides which of them is seen.
        var bottom = area.CutBottom(88, Spacing.L);
        parts.Add(view.trackBtn.sceneObject.At(bottom));
        parts.Add(view.rewardBtn.sceneObject.At(bottom));
        BuildTracked(view);
        parts.Add(view.trackedRoot.At(bottom));

        var head = area.CutTop(56, Spacing.S);
        parts.Add(new SceneObject("Time")
        {
            parts = { new StackLayout { isHorizontal = true, align = new Vector2(1, 0.5f) } }, children = { view.timerRoot },
        }.At(head.CutRight(200, Spacing.M)));
        // The time has already been cut from the right of the head, so the name gets the rest and
        // cannot run under the badge.
        parts.Add(view.taskNameLabel.sceneObject.At(head));
        parts.Add(view.descLabel.sceneObject.At(area.CutTop(104, Spacing.M)));

        // Three rows are higher than a slot.
        var rewards = area.CutBottom(40 + Spacing.M + 3 * RowHeight + 2 * Spacing.Xs);
        // Uses up the 40 and the gap that were added to the height for the heading. What stays is
        // 3 * 44 = 132 for the rows and the two gaps between them.
        parts.Add(view.rewardsLabel.sceneObject.At(rewards.CutTop(40, Spacing.M)));
        // Cutting from the right puts the first slot outermost and the second to its left. The
        // strip is as high as the rows, so its height is set back to make the slot square.
        foreach (var slot in view.slots)
            parts.Add(slot.sceneObject.At(rewards.CutRight(Spacing.Slot, Spacing.S) with { height = Spacing.Slot }));
        // Comes after the slots, because the cell width is taken from what they have left of the
        // rewards strip.
        var rows = new SceneObject("Numbers")
        {
            parts = { new GridLayout { columns = 1, cellSize = new Vector2(rewards.width - Spacing.M, RowHeight), spacing = Spacing.Xs } },
            children = { view.experience.root, view.bollars.root, view.diary.root },
        };
        parts.Add(rows.At(rewards));

        var goals = new SceneObject("Goals") { parts = { new StackLayout { stretches = true, spacing = Spacing.M } } };
        foreach (var goal in view.goals)
            goals.children.Add(goal);
        // The goals come last and get whatever lies between the description and the rewards.
        parts.Add(goals.At(area));
    }

    private static void BuildTracked(TaskPopupView view)
    {
        var eye = PanelParts.Sign(Sign.Eye, ColorProvider.Get(Colors.Rare.Fifth));
        eye.rect.sizeDelta = new Vector2(34);
        view.trackedRoot.Add(new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new Vector2(0.5f) });
        view.trackedRoot.children.Add(eye);
        view.trackedRoot.children.Add(view.trackedLabel);
    }

    private static TaskRewardRow Reward(Image icon)
    {
        var (label, value) = (PanelParts.Text(Ink.Body), PanelParts.Text(Ink.Strong));
        icon.rect.sizeDelta = new Vector2(34);
        // The same fixed width in each row makes the values line up below each other, however long
        // the labels are.
        label.sceneObject.Add(new LayoutElement { preferredWidth = 200 });
        var row = new SceneObject("Reward")
        {
            parts = { new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new Vector2(0, 0.5f) } }, children = { icon, label, value },
        };
        return new TaskRewardRow(row, label, value);
    }
}
