/*
 * Builds the popup for players without a clan, with an explanation and two buttons on the left and
 * the invites on the right. Build cuts the window's content into strips, each cut leaving the rest
 * for the next, so the order of the lines is the layout. Attaching sets the fixed texts and binds
 * the child views. OnChanged follows the level and the invites, and detaching empties the list.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class ClanEmptyPopupView : TarvexPopupView<ClanEmptyPopupPresenter>
{
    private const float InfoWidth = 460;
    private const float HeaderWidth = 240;
    private const float ButtonHeight = 84;

    private static readonly Vector2 Size = new(1356, 860);

    public required TextLabel title { get; init; }
    public required UserHealthPanelView healthPanel { get; init; }
    public required UserMoneyPanelView moneyPanel { get; init; }
    public required TextLabel infoHeader { get; init; }
    public required TextLabel infoText { get; init; }
    public required TextLabel cantCreateInfoLabel { get; init; }
    public required TarvexTextButton searchButton { get; init; }
    public required TarvexTextButton createButton { get; init; }
    public required TextLabel invitesHeader { get; init; }
    public required TextLabel invitesText { get; init; }
    public required CounterView invitesCounter { get; init; }
    public required ClanListView invites { get; init; }
    public required TextLabel emptyInfoLabel { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.People);
        var view = new ClanEmptyPopupView
        {
            closeButton = window.closeButton, title = window.title, healthPanel = UserHealthPanelView.Build(), moneyPanel = UserMoneyPanelView.Build(),
            infoHeader = PanelParts.Text(Ink.Heading), infoText = PanelParts.Paragraph(Ink.Body),
            cantCreateInfoLabel = PanelParts.Text(Ink.Small, TextAlign.Center), searchButton = ButtonParts.TextButton(ButtonKind.Second),
            createButton = ButtonParts.TextButton(ButtonKind.Second), invitesHeader = PanelParts.Text(Ink.Heading),
            invitesText = PanelParts.Paragraph(Ink.Body), invitesCounter = CounterView.Build(), invites = ClanListView.Build(),
            emptyInfoLabel = PanelParts.Text(Ink.Heading with { color = ColorProvider.Get(Colors.Default.Grey) }, TextAlign.Center),
        };
        // The presenter paints the level red and bold within this text.
        view.cantCreateInfoLabel.hasTags = true;

        var area = window.content;
        // From here on area is only the right-hand part, without the column and the gap beside it.
        var info = area.CutLeft(InfoWidth, Spacing.Xxl);
        var parts = window.root.children;
        window.AddPlayer(view.healthPanel, view.moneyPanel, x: 400);
        // Cut from the bottom upwards, so the create button stands lowest, the search button above
        // it and the note on the level above both.
        parts.Add(view.createButton.sceneObject.At(info.CutBottom(ButtonHeight, Spacing.M)));
        parts.Add(view.searchButton.sceneObject.At(info.CutBottom(ButtonHeight, Spacing.M)));
        parts.Add(view.cantCreateInfoLabel.sceneObject.At(info.CutBottom(32, Spacing.S)));
        parts.Add(view.infoHeader.sceneObject.At(info.CutTop(48, Spacing.M)));
        // Takes what the other cuts have left of the column, so it has to stay the last one there.
        parts.Add(view.infoText.sceneObject.At(info));

        // The cut removes the full width of the strip, and only the header itself is narrowed to
        // 240. The counter hangs on the header and moves along with it.
        parts.Add(view.invitesHeader.sceneObject.At(area.CutTop(48, Spacing.S) with { width = HeaderWidth }));
        view.invitesHeader.sceneObject.children.Add(view.invitesCounter);
        parts.Add(view.invitesText.sceneObject.At(area.CutTop(72, Spacing.M)));
        // Backdrop, empty note and list share this last rectangle, the list with a margin of
        // Spacing.M. It has to be used after the cuts for the header and the text.
        parts.Add(PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Card).sceneObject.At(area));
        parts.Add(view.emptyInfoLabel.sceneObject.At(area));
        parts.Add(view.invites.sceneObject.At(area.Inset(Spacing.M, Spacing.M)));
        window.root.Add(view);
        return window.root;
    }

    public override void OnChanged()
    {
        cantCreateInfoLabel.SetSafeActive(_presenter.isLevelTooLow);
        invitesText.text = _presenter.invitesText;
        // The note lies in the same place as the rows, so it may show only while there are none.
        emptyInfoLabel.SetSafeActive(_presenter.invites.Count == 0);
        invites.Show(_presenter.invites);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        title.text = Lang.Tr(Terms.UiClan);
        infoHeader.text = Lang.Tr(Terms.UiClanEmptyInfoTitle);
        infoText.text = Lang.Tr(Terms.UiClanEmptyInfoDesc);
        // Set once, since it depends only on the language and the fixed lowest level. Whether it
        // is seen is up to OnChanged.
        cantCreateInfoLabel.text = _presenter.cantCreateLabel;
        invitesHeader.text = Lang.Tr(Terms.UiClanEmptyInvitesTitle);
        emptyInfoLabel.text = Lang.Tr(Terms.UiClanEmptyHasNoInvites);
        Bind(healthPanel, _presenter.healthPanel);
        Bind(moneyPanel, _presenter.moneyPanel);
        Bind(searchButton, _presenter.searchButton);
        Bind(createButton, _presenter.createButton);
        Bind(invitesCounter, _presenter.invitesCounter);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // The rows come in through Show and not through Bind, so they are let go by hand with an
        // empty list.
        invites.Show([]);
    }
}
