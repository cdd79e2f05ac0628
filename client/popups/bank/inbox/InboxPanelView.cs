/*
 * Lays out a scrolling grid of inbox cards and a sign for the empty state, both filling the same
 * place. Build makes the scene tree once and returns the view. Attaching then binds the card list
 * to its presenter and sets the label, so that later changes only have to switch the empty sign on
 * or off.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class InboxPanelView : TarvexView<InboxPanelPresenter>
{
    private const int Columns = 2;

    public required SkrolMvpWrapperView<InboxCardPresenter> inboxCards { get; init; }
    public required SceneObject emptyPanel { get; init; }
    public required TextLabel emptyPanelLabel { get; init; }

    public static InboxPanelView Build(Rect place)
    {
        // Columns share what the gaps leave: with two columns there is one gap, so a card is
        // (place.width - Spacing.M) / 2 wide.
        var template = new Template("Inbox card", () => InboxCardView.Build((place.width - Spacing.M * (Columns - 1)) / Columns));
        var list = new SkrolMvpGridView<InboxCardPresenter, InboxCardView> { itemTemplate = template.sample, columns = Columns, spacing = Spacing.M };
        // Both anchors go on the top edge and the size is zero, so the content takes its width
        // from the window and starts without any height of its own.
        var content = new SceneObject("Cards") { parts = { list } };
        (content.rect.anchorMin, content.rect.anchorMax, content.rect.sizeDelta) = (new Vector2(0, 1), Vector2.One, Vector2.Zero);
        var scroll = new ScrollView { content = content.rect };
        var view = new InboxPanelView
        {
            inboxCards = new SkrolMvpWrapperView<InboxCardPresenter> { skrolMvpView = list }, emptyPanel = new SceneObject("Empty"),
            emptyPanelLabel = PanelParts.Text(Ink.Body, TextAlign.Center, fit: TextFit.Wrap),
        };
        view.emptyPanel.children.Add(PanelParts.Sign(Sign.Box, ColorProvider.Get(Colors.Default.Ashe)).sceneObject.Hanging(
            new Vector2(0.5f), new Vector2(120), new Vector2(0, 90)));
        view.emptyPanel.children.Add(view.emptyPanelLabel.sceneObject.Hanging(new Vector2(0.5f), new Vector2(700, 100), new Vector2(0, -40)));
        // The root can be discarded because the returned view is one of its parts.
        _ = new SceneObject("Inbox")
        {
            parts = { view },
            children =
            {
                new SceneObject("Window") { parts = { new ClipMask(), new Image { color = default }, scroll, view.inboxCards }, children = { content } }
                    .Everywhere(),
                view.emptyPanel.Everywhere(),
            },
        }.At(place);
        return view;
    }

    /// <summary>
    /// The cards need nothing here, since they come through the binding made on attach.
    /// </summary>
    public override void OnChanged() => emptyPanel.SetActive(_presenter.isEmptyPanelActive);

    protected override void OnAttached()
    {
        base.OnAttached();
        emptyPanelLabel.text = _presenter.emptyPanelLabel;
        Bind(inboxCards, _presenter.inboxCards);
    }
}
