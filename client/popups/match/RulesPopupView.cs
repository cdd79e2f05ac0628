/*
 * Shows the introduction and the numbered rules of a BaseRulesPopupPresenter in a window of fixed
 * size. Build runs first and creates a fixed set of empty rows, since no presenter is known yet.
 * OnAttached then fills as many rows as there are rules and hides the others.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class RulesPopupView : TarvexPopupView<BaseRulesPopupPresenter>
{
    /// <summary>
    /// Must be no smaller than the longest list of rules, because rows are never added later. The
    /// trade rules use all five.
    /// </summary>
    private const int MostRules = 5;
    private static readonly Vector2 Size = new(1360, 900);

    public required TextLabel titleLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required IReadOnlyList<Rule> rules { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Info);
        var list = new SceneObject("Rules") { parts = { new StackLayout { stretches = true, spacing = Spacing.M } } };
        var view = new RulesPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title, descLabel = PanelParts.Paragraph(Ink.Body),
            rules = [.. Enumerable.Range(0, MostRules).Select(_ => Rule.Build())],
        };
        // The introduction is added before the rows because the stack follows the order of its
        // children.
        list.children.Add(view.descLabel);
        foreach (var rule in view.rules)
            list.children.Add(rule.root);
        window.root.children.Add(list.At(window.content));
        window.root.Add(view);
        return window.root;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (titleLabel.text, descLabel.text) = (_presenter.titleLabel, _presenter.descLabel);
        // Runs over the rows, not the rules. With the four match rules, the row at index 4 is
        // hidden and its texts are left alone.
        foreach (var (i, rule) in rules.Index())
        {
            var isShown = i < _presenter.rules.Count;
            rule.root.SetActive(isShown);
            if (!isShown)
                continue;

            (rule.titleLabel.text, rule.descLabel.text) = _presenter.rules[i];
            // Counts from one with two digits, so index 0 reads "01".
            rule.counterLabel.text = $"{i + 1:00}";
        }
    }

    public sealed record Rule(SceneObject root, TextLabel titleLabel, TextLabel descLabel, TextLabel counterLabel)
    {
        private const float CounterWidth = 88;

        public static Rule Build()
        {
            var rule = new Rule(
                new SceneObject("Rule"), PanelParts.Text(Ink.Strong), PanelParts.Paragraph(Ink.Body),
                PanelParts.Text(Ink.Title with { color = ColorProvider.Get(Colors.Default.Orange) }));
            // The wide left padding keeps the texts clear of the counter, which hangs there
            // outside the stack.
            rule.root.Add(new StackLayout { stretches = true, spacing = Spacing.Xs, padding = new Margins(CounterWidth, Spacing.M, Spacing.L, Spacing.M) });
            // Unarranged keeps the fill out of the stack, so it can cover the row without taking
            // up height.
            rule.root.children.Add(PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Card).sceneObject.Everywhere().Unarranged());
            rule.root.children.Add(rule.counterLabel.sceneObject.Hanging(new Vector2(0, 0.5f), new Vector2(56, 56), new Vector2(Spacing.L, 0)).Unarranged());
            rule.root.children.Add(rule.titleLabel);
            rule.root.children.Add(rule.descLabel);
            return rule;
        }
    }
}
