/*
 * Builds the dialog for choosing a server and draws its rows. Build makes the card views and a
 * header that shares their columns through Place. OnAttached sets the fixed texts and binds the
 * card views to the presenter's cards; after that a ServerCardView redraws its own row in
 * OnChanged and passes clicks to its card presenter.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class ServerPopupView : TarvexPopupView<ServerPopupPresenter>
{
    private const float RowHeight = 80;
    /// <summary>
    /// Only used to work out how much room is left for the ping column.
    /// </summary>
    private const float Width = 936;

    public required TextLabel titleLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required TextLabel serversLabel { get; init; }
    public required TextLabel nicksLabel { get; init; }
    public required TextLabel pingLabel { get; init; }
    public required ServerCardView[] serverCards { get; init; }
    public required TarvexTextButton okBtn { get; init; }

    public static SceneObject Build()
    {
        // The five rows match CardsCount in ServerPopupPresenter, whose cards are bound to them in
        // OnAttached; change both numbers together.
        var view = new ServerPopupView
        {
            titleLabel = DialogParts.Title(), descLabel = DialogParts.Message(), serversLabel = PanelParts.Text(Ink.Small),
            nicksLabel = PanelParts.Text(Ink.Small), pingLabel = PanelParts.Text(Ink.Small, TextAlign.Right), okBtn = DialogParts.Button(),
            serverCards = [.. Enumerable.Range(0, 5).Select(_ => ServerCardView.Build())],
        };
        var header = new SceneObject("Header") { parts = { new LayoutElement { preferredHeight = 32 } } };
        // The header goes through the same Place as the rows, so the headings stay above their
        // columns; only the height differs, 32 against 80.
        ServerCardView.Place(header, view.serversLabel, view.nicksLabel, view.pingLabel, 32);
        var list = new SceneObject("Servers") { parts = { new StackLayout { stretches = true, spacing = Spacing.S } } };
        foreach (var card in view.serverCards)
            list.children.Add(card);
        return DialogParts.Build(
            view, Sign.Globe, Colors.Default.GreenLight, [view.titleLabel, view.descLabel, header.rect, list.rect], [view.okBtn],
            isWide: true, hasCross: true);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // The cross is only there for a player who already has a region to stay in.
        closeButton.SetSafeActive(_presenter.isServerSet);
        titleLabel.text = Lang.Tr(Terms.UiServerChange);
        descLabel.text = Lang.Tr(Terms.UiServerChangeDesc);
        serversLabel.text = Lang.Tr(Terms.UiServerChangeServers);
        nicksLabel.text = Lang.Tr(Terms.UiServerChangeNicks);
        pingLabel.text = Lang.Tr(Terms.UiServerChangePing);
        Bind(okBtn, _presenter.okBtn);
        BindList(serverCards, _presenter.serverCards);
    }

    public sealed class ServerCardView : TarvexView<ServerCardPresenter>
    {
        public required Image back { get; init; }
        public required Image outline { get; init; }
        public required TextLabel serverNameLabel { get; init; }
        public required TextLabel nicknameLabel { get; init; }
        public required TextLabel pingLabel { get; init; }
        public required Image activeMark { get; init; }
        public required TarvexButton btn { get; init; }

        public static ServerCardView Build()
        {
            var card = new ServerCardView
            {
                back = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card),
                outline = PanelParts.Outline(KitColors.White, Round.Card),
                serverNameLabel = PanelParts.Text(Ink.Strong), nicknameLabel = PanelParts.Text(Ink.Body),
                pingLabel = PanelParts.Text(Ink.Strong, TextAlign.Right),
                activeMark = PanelParts.Sign(Sign.Check, ColorProvider.Get(Colors.Default.GreenLight)),
                btn = new TarvexButton(),
            };
            // The button has no picture of its own in the row, so the fill is made touchable.
            card.back.isTouchable = true;
            var row = new SceneObject("Server")
            {
                parts = { card, card.btn, new LayoutElement { preferredHeight = RowHeight } },
                children = { card.back.sceneObject.Everywhere(), card.outline.sceneObject.Everywhere() },
            };
            Place(row, card.serverNameLabel, card.nicknameLabel, card.pingLabel, RowHeight);
            // The mark takes x from 340 to 376, just before the nicknames at 400, and is centred
            // in height: (80 - 36) / 2 leaves 22 above and below.
            row.children.Add(card.activeMark.sceneObject.At(new Rect(340, (RowHeight - 36) / 2, 36, 36)));
            return card;
        }

        /// <summary>
        /// Redraws the row from the presenter's present state, so it does not matter which change
        /// caused the call. While the region loads, "…" stands where the ping will be, so an old or
        /// empty number is not shown.
        /// </summary>
        public override void OnChanged()
        {
            // Cards that got no region disappear: with three regions, two of the five rows are
            // hidden.
            sceneObject.SetActive(_presenter.isUsed);
            // The selection shows on the outline; the fill keeps the colour it got in Build.
            outline.color = ColorProvider.Get(_presenter.backClr);
            (serverNameLabel.text, serverNameLabel.color) = (_presenter.serverNameLabel, ColorProvider.Get(_presenter.serverNameClr));
            (nicknameLabel.text, nicknameLabel.color) = (_presenter.nicknameLabel, ColorProvider.Get(_presenter.nicknameClr));
            (pingLabel.text, pingLabel.color) = (_presenter.isLoading ? "…" : _presenter.pingLabel, ColorProvider.Get(_presenter.pingClr));
            // The mark shows where the player is now, and the green outline what is selected, so
            // they can be on different rows.
            activeMark.sceneObject.SetActive(_presenter.isActive);
        }

        /// <summary>
        /// Sets the columns for header and rows alike. Nicknames run from 400 to 740, which leaves
        /// 20 before the ping at 760. The ping gets 936 - 760 = 176 less Spacing.L, so the right
        /// margin equals the left one. Moving a column here may also mean moving the mark, which
        /// Build places by itself.
        /// </summary>
        internal static void Place(SceneObject row, TextLabel server, TextLabel nick, TextLabel ping, float height)
        {
            row.children.Add(server.sceneObject.At(new Rect(Spacing.L, 0, 320, height)));
            row.children.Add(nick.sceneObject.At(new Rect(400, 0, 340, height)));
            row.children.Add(ping.sceneObject.At(new Rect(760, 0, Width - 760 - Spacing.L, height)));
        }

        protected override void OnAttached()
        {
            base.OnAttached();
            Bind(btn.onClick, _presenter.OnClicked);
        }
    }
}
