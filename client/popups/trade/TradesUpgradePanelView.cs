/*
 * Shows the grid of level cards and, beside it, the details of the selected level with its two
 * upgrade buttons. Build creates a fixed number of bonus and objective rows once, and OnChanged
 * fills as many as the presenter has and hides the other objective rows. The presenter decides the
 * texts, the status and which buttons are visible. GetNotifyPos tells where a message about one of
 * the buttons belongs.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class TradesUpgradePanelView : TarvexView<TradesUpgradePanelPresenter>, INotifyAreaView
{
    private const int Columns = 4;
    /// <summary>
    /// Matches the 8 entries of the presenter's Bonuses table, which is the largest number of
    /// changes between two levels.
    /// </summary>
    private const int MostBonuses = 8;
    /// <summary>
    /// One row for each of the four kinds of objective that the presenter can put into words.
    /// OnChanged goes through these rows, so further objectives would not be shown.
    /// </summary>
    private const int MostObjectives = 4;
    private const float DetailsWidth = 500;
    private const float CompletedAlpha = 0.5f;

    public required ListViewPool<TradesLevelCardView> levels { get; init; }
    public required TextLabel levelLabel { get; init; }
    public required TextLabel statusLabel { get; init; }
    public required TextLabel bonusesLabel { get; init; }
    public required IReadOnlyList<ValueRow> bonuses { get; init; }
    public required TextLabel objectivesLabel { get; init; }
    public required IReadOnlyList<ObjectiveView> objectives { get; init; }
    public required TarvexPriceButton upgradeButton { get; init; }
    public required TarvexTextButton fastUpgradeButton { get; init; }

    public static TradesUpgradePanelView Build(Rect area)
    {
        var panel = new SceneObject("Levels");
        // Taken off first, because the cell size below is worked out from the width that is left
        // for the grid.
        var details = area.CutRight(DetailsWidth, Spacing.L);
        // A whole division: 20 levels in 4 columns give 5 rows. Keep the number of levels a
        // multiple of the columns, or the last row is not counted in the cell height.
        var rows = TradesUpgradePanelPresenter.Levels / Columns;
        // Gaps lie only between cells, so 4 columns have 3 gaps and 5 rows have 4. What remains is
        // shared out equally.
        var cell = new Vector2((area.width - (Columns - 1) * Spacing.M) / Columns, (area.height - (rows - 1) * Spacing.M) / rows);
        var grid = new SceneObject("Levels") { parts = { new GridLayout { columns = Columns, cellSize = cell, spacing = Spacing.M } } };
        var view = new TradesUpgradePanelView
        {
            levels = new ListViewPool<TradesLevelCardView> { template = TradesLevelCardView.template, parent = grid.transform },
            levelLabel = PanelParts.Text(Ink.Heading), statusLabel = PanelParts.Text(Ink.Small), bonusesLabel = Heading(),
            bonuses = ValueRow.Build(MostBonuses), objectivesLabel = Heading(),
            objectives = [.. Enumerable.Range(0, MostObjectives).Select(_ => ObjectiveView.Build())],
            upgradeButton = ButtonParts.PriceButton(), fastUpgradeButton = ButtonParts.TextButton(ButtonKind.Second),
        };
        panel.Add(view);
        panel.children.Add(grid.At(area));
        // The background takes the details at full size; only after this are they inset, so that
        // buttons and texts keep a distance from its edge.
        panel.children.Add(PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Card).sceneObject.At(details));
        details = details.Inset(Spacing.L, Spacing.L);
        // Each cut takes the lowest part still free: the upgrade button ends up at the bottom, the
        // fast one above it, and the texts get the rest. The room stays reserved while the buttons
        // are hidden.
        panel.children.Add(view.upgradeButton.sceneObject.At(details.CutBottom(84, Spacing.S)));
        panel.children.Add(view.fastUpgradeButton.sceneObject.At(details.CutBottom(76, Spacing.M)));
        var texts = new SceneObject("Texts")
        {
            parts = { new StackLayout { stretches = true, spacing = Spacing.S } }, children = { view.levelLabel, view.statusLabel, view.bonusesLabel },
        };
        // The order of adding is the order in the stack: the bonus rows go under their heading
        // before the objectives' heading is added.
        foreach (var row in view.bonuses)
            texts.children.Add(row);
        texts.children.Add(view.objectivesLabel);
        foreach (var row in view.objectives)
            texts.children.Add(row.root);
        panel.children.Add(texts.At(details));
        return view;
    }

    /// <summary>
    /// Without a type, or with any other than FastUpgrade, the message goes to the upgrade button.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) =>
        (notifyType is TradesUpgradePanelNotify.FastUpgrade ? fastUpgradeButton.transform : upgradeButton.transform).position;

    public override void OnChanged()
    {
        // The color is for the level's name; the status line below it only changes its text.
        var (term, color) = _presenter.status switch
        {
            LevelStatus.Completed => (Terms.UiTradeUpgradeComplete, Colors.Default.GreyLight),
            LevelStatus.InProgress => (Terms.UiTradeUpgradeInProgress, Colors.Default.White),
            _ => (Terms.UiTradeUpgradeLocked, Colors.Default.GreenLight),
        };
        (levelLabel.text, levelLabel.color, statusLabel.text) = (_presenter.selectedLevel.levelLabel, ColorProvider.Get(color), Lang.Tr(term));
        bonusesLabel.SetSafeActive(_presenter.bonuses.Count > 0);
        bonuses.Show(_presenter.bonuses);
        objectivesLabel.SetSafeActive(_presenter.objectives.Count > 0);
        foreach (var (i, row) in objectives.Index())
        {
            // The rows are reused from one level to the next, so the spare ones are hidden each
            // time. With 2 objectives, rows 0 and 1 are filled and rows 2 and 3 are skipped before
            // the list is read past its end.
            row.root.SetActive(i < _presenter.objectives.Count);
            if (i >= _presenter.objectives.Count)
                continue;

            (var isCompleted, row.label.text) = _presenter.objectives[i];
            row.isCompleted.SetActive(isCompleted);
            // Set in both cases, or a row dimmed for a completed objective would stay dim for the
            // next level.
            row.canvasGroup.alpha = isCompleted ? CompletedAlpha : 1;
        }
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        bonusesLabel.text = Lang.Tr(Terms.UiTradeUpgradeBonuses);
        objectivesLabel.text = Lang.Tr(Terms.UiTradeUpgradeObjectives);
        BindList(levels, _presenter.levels, needDetach: false);
        Bind(upgradeButton, _presenter.upgradeButton);
        Bind(fastUpgradeButton, _presenter.fastUpgradeButton);
    }

    private static TextLabel Heading()
    {
        var heading = PanelParts.Text(Ink.Strong);
        heading.verticalAlign = 1;
        heading.sceneObject.Add(new LayoutElement { preferredHeight = 56 });
        return heading;
    }

    /// <summary>
    /// The group sits on the root of the row, so its alpha dims the check and the label together.
    /// </summary>
    public sealed record ObjectiveView(SceneObject root, SceneObject isCompleted, CanvasGroup canvasGroup, TextLabel label)
    {
        public static ObjectiveView Build()
        {
            var (check, group, label) = (PanelParts.Sign(Sign.Check, ColorProvider.Get(Colors.Default.GreenLight)),
                new CanvasGroup(), PanelParts.Text(Ink.Body));
            check.rect.sizeDelta = new Vector2(28);
            // Objectives about money carry an icon from RichSprites within their text.
            label.hasTags = true;
            label.sceneObject.Add(new LayoutElement { growth = 1 });
            var root = new SceneObject("Objective")
            {
                parts = { group, new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(0, 0.5f) } }, children = { check, label },
            };
            return new ObjectiveView(root, check.sceneObject, group, label);
        }
    }
}
