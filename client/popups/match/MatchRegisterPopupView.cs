/*
 * Builds the window with its arena cards side by side and joins them to their presenters. Build
 * creates the card views in column order, and OnAttached pairs them by position with the
 * presenter's cards, which are sorted by arena id.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class MatchRegisterPopupView : TarvexPopupView<MatchRegisterPopupPresenter>
{
    /// <summary>
    /// Fixed when the window is built: Zip in OnAttached stops at the shorter list, so a fourth
    /// arena would get no card here.
    /// </summary>
    private const int Cards = 3;
    private static readonly Vector2 Size = new(1360, 820);

    public required TextLabel titleLabel { get; init; }
    public required TarvexButton rulesButton { get; init; }
    public required TextLabel rulesLabel { get; init; }
    public required IReadOnlyList<MatchCardView> cards { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Trophy);
        var columns = window.content.Columns(Cards, Spacing.L);
        var rulesLabel = PanelParts.Text(Ink.Body, TextAlign.Right);
        var view = new MatchRegisterPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title, rulesButton = ButtonParts.IconButton(Sign.Info), rulesLabel = rulesLabel,
            cards = [.. columns.Select(column => MatchCardView.Build(new Vector2(column.width, column.height)))],
        };
        // The width leaves out the right edge, where the close button sits. The info button is
        // then cut from the right, and the rules label takes the 260 beside it.
        var head = new Rect(0, 12, Size.X - Spacing.Xl - Spacing.Touch - Spacing.M, Spacing.Touch);
        window.root.children.Add(view.rulesButton.sceneObject.At(head.CutRight(Spacing.Touch, Spacing.M)));
        window.root.children.Add(rulesLabel.sceneObject.At(head.CutRight(260)));
        foreach (var (card, column) in view.cards.Zip(columns))
            window.root.children.Add(card.sceneObject.At(column));
        window.root.Add(view);
        return window.root;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (titleLabel.text, rulesLabel.text) = (_presenter.titleLabel, _presenter.rulesLabel);
        Bind(rulesButton.onClick, _presenter.OnRulesClicked);
        foreach (var (view, card) in cards.Zip(_presenter.cards))
            Bind(view, card);
    }
}
