/*
 * Draws the trades popup's list with its tabs, and beside it the player's numbers and the buttons.
 * Build divides two given rectangles: the tabs and cards go into one, the buttons and numbers into
 * the other. The empty places, the scrolling cards and the text for an empty list lie over one
 * another in the same area, and OnChanged shows what fits the presenter's state.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class TradesPanelView : TarvexView<TradesPanelPresenter>
{
    private const int Columns = 3;
    /// <summary>
    /// As many rows as the presenter's FindNumbers gives at most.
    /// </summary>
    private const int Numbers = 3;
    private const float ButtonHeight = 76;

    public required ListViewPool<BaseIconTabButtonView> tabs { get; init; }
    public required SkrolMvpWrapperView<TradesCardPresenter> cardsScroll { get; init; }

    /// <summary>Stand in the places of the cards while the server is asked.</summary>
    public required SceneObject emptyCards { get; init; }

    public required TextLabel emptyLabel { get; init; }
    public required IReadOnlyList<ValueRow> numbers { get; init; }
    public required TarvexTextButton newDealButton { get; init; }
    public required TarvexTextButton advertiseButton { get; init; }
    public required TarvexTextButton rulesButton { get; init; }

    /// <param name="side">For how the player stands, and what they can do.</param>
    public static TradesPanelView Build(Rect side, Rect area)
    {
        var (tabs, panel) = (new SceneObject("Tabs"), new SceneObject("Trades"));
        // The cards start BadgeReach lower inside their area to leave room for the badges, so the
        // gap under the tabs is made smaller by as much and looks like a full Spacing.M.
        var head = area.CutTop(BaseIconTabButtonView.Height, Spacing.M - TradesCardView.BadgeReach);
        // Three equal tabs with two gaps between them: at a width of 620 and a gap of 10, each is
        // (620 - 20) / 3 = 200 wide.
        tabs.Add(new GridLayout { columns = 3, cellSize = new Vector2((head.width - 2 * Spacing.S) / 3, head.height), spacing = Spacing.S });

        var list = new SkrolMvpGridView<TradesCardPresenter, TradesCardView>
        {
            itemTemplate = TradesCardView.template.sample, columns = Columns, spacing = Spacing.M, padding = new Margins(0, 0, 0, TradesCardView.BadgeReach),
        };
        var view = new TradesPanelView
        {
            tabs = new ListViewPool<BaseIconTabButtonView> { template = BaseIconTabButtonView.template, parent = tabs.transform },
            cardsScroll = new SkrolMvpWrapperView<TradesCardPresenter> { skrolMvpView = list }, emptyCards = new SceneObject("Empty cards"),
            emptyLabel = PanelParts.Text(Ink.Heading, TextAlign.Center, fit: TextFit.Wrap), numbers = ValueRow.Build(Numbers),
            newDealButton = ButtonParts.TextButton(), advertiseButton = ButtonParts.TextButton(ButtonKind.Second),
            rulesButton = ButtonParts.TextButton(ButtonKind.Second),
        };
        panel.Add(view);
        panel.children.Add(tabs.At(head));
        // Two rows of three places.
        for (var i = 0; i < Columns * 2; i++)
        {
            // Uses the columns, spacing, card size and badge room of the list above, so that the
            // cards appear just where the empty places were. Change them together.
            var place = new Rect(0, TradesCardView.BadgeReach, area.width, area.height).Cell(i, Columns, TradesCardView.Size, Spacing.M);
            view.emptyCards.children.Add(PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected).Fade(0.5f), Round.Card).sceneObject.At(place));
        }

        panel.children.Add(view.emptyCards.At(area));
        var scroll = SmartScrollView.BuildWindow(new SceneObject("Cards") { parts = { list } });
        scroll.Add(view.cardsScroll);
        panel.children.Add(scroll.At(area));
        // Narrower by 200 at each side, so that a long text wraps in the middle.
        panel.children.Add(view.emptyLabel.sceneObject.At(area.Inset(200, 0)));

        // Each button is cut from the bottom of what is left, so the first in the array ends up
        // lowest: rules at the bottom, then advertise, then the new deal on top.
        foreach (var button in new[] { view.rulesButton, view.advertiseButton, view.newDealButton })
            panel.children.Add(button.sceneObject.At(side.CutBottom(ButtonHeight, Spacing.S)));
        var rows = new SceneObject("Numbers") { parts = { new StackLayout { stretches = true, spacing = Spacing.S } } };
        foreach (var row in view.numbers)
            rows.children.Add(row);
        // Comes after the buttons, because the rows get what those have left of the side.
        panel.children.Add(rows.At(side));
        return view;
    }

    public override void OnChanged()
    {
        emptyLabel.text = _presenter.emptyLabel;
        // Follows the panel's own status, so a quiet refresh, which leaves that status alone, does
        // not bring the empty places back.
        emptyCards.SetActive(_presenter.panelStatus == TradesPopupStatus.Loading);
        numbers.Show(_presenter.numbers);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        BindList(tabs, _presenter.tabs, needDetach: false);
        Bind(cardsScroll, _presenter.cards);
        Bind(newDealButton, _presenter.newDealButton);
        Bind(advertiseButton, _presenter.advertiseButton);
        Bind(rulesButton, _presenter.rulesButton);
    }
}
