/*
 * Shows a place, the points, a few facts and the rewards for any PlaceRewardPopupPresenter. Build
 * creates a fixed set of parts, including all fact rows, and hands them in order to DialogParts.
 * OnAttached fills them once and hides whatever the presenter has nothing for, so that medal,
 * rows, rewards and inbox text appear only when they have content.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class PlaceRewardPopupView : TarvexPopupView<PlaceRewardPopupPresenter>
{
    /// <summary>
    /// The number of rows built in advance. A presenter that yields more facts has the surplus left
    /// out, so raise this along with them.
    /// </summary>
    private const int MostFacts = 5;
    private const float MedalSize = 176;

    // Gold, silver and copper; behind them all are equal.
    private static readonly Rgba[] Medals = [Rgba.Hex(0xF5C542), Rgba.Hex(0xC9D2D8), Rgba.Hex(0xC98A52)];

    public required TextLabel titleLabel { get; init; }
    public required Image medal { get; init; }
    public required TextLabel placeLabel { get; init; }
    public required TextLabel nickLabel { get; init; }
    public required TextLabel pointsLabel { get; init; }
    public required IReadOnlyList<(SceneObject root, TextLabel label, TextLabel value)> facts { get; init; }
    public required TextLabel rewardLabel { get; init; }
    public required ListViewPool<ItemSlotView> slots { get; init; }
    public required TextLabel inboxLabel { get; init; }
    public required TarvexTextButton okButton { get; init; }

    public static SceneObject Build()
    {
        var grid = new SceneObject("Rewards") { parts = { new GridLayout { columns = 6, cellSize = new Vector2(Spacing.Slot), spacing = Spacing.S } } };
        var view = new PlaceRewardPopupView
        {
            titleLabel = DialogParts.Title(), medal = PanelParts.Picture("circle", KitColors.White),
            placeLabel = PanelParts.Text(Ink.Display with { color = KitColors.Black }, TextAlign.Center),
            nickLabel = PanelParts.Text(Ink.Heading), pointsLabel = PanelParts.Text(Ink.Display with { color = ColorProvider.Get(Colors.Default.Orange) }),
            facts = [.. Enumerable.Range(0, MostFacts).Select(_ => BuildFact())], rewardLabel = PanelParts.Text(Ink.Strong),
            slots = new ListViewPool<ItemSlotView> { template = ItemSlotView.template, parent = grid.transform }, inboxLabel = PanelParts.Text(Ink.Small),
            okButton = DialogParts.Button(),
        };
        // The children are placed by fixed rects, so the row states its height itself: that of the
        // medal.
        var who = new SceneObject("Place") { parts = { new LayoutElement { preferredHeight = MedalSize } } };
        who.children.Add(view.medal.sceneObject.Hanging(new Vector2(0, 0.5f), new Vector2(MedalSize)));
        view.medal.sceneObject.children.Add(PanelParts.Picture("circle", KitColors.Black.Fade(0.12f)).sceneObject.Everywhere(14));
        // The number is a child of the medal and disappears with it.
        view.medal.sceneObject.children.Add(view.placeLabel.sceneObject.Everywhere());
        // Begins to the right of the medal. The name spans 24 to 68 and the points 72 to 148, both
        // within the 176 of the row.
        who.children.Add(view.nickLabel.sceneObject.At(new Rect(MedalSize + Spacing.L, 24, 400, 44)));
        who.children.Add(view.pointsLabel.sceneObject.At(new Rect(MedalSize + Spacing.L, 72, 400, 76)));
        var rows = new SceneObject("Facts") { parts = { new StackLayout { stretches = true, spacing = Spacing.S } } };
        foreach (var fact in view.facts)
            rows.children.Add(fact.root);
        return DialogParts.Build(
            view, Sign.Trophy, Colors.Default.Orange, [view.titleLabel, who.rect, rows.rect, view.rewardLabel, grid.rect, view.inboxLabel], [view.okButton]);
    }

    /// <summary>
    /// Place 1 takes the first colour, at index 0, and place 3 the last. From 4 on, and for 0, it
    /// is grey; the lower bound also keeps 0 from wrapping round in the unsigned subtraction.
    /// </summary>
    public static Rgba MedalOf(uint place) => place is >= 1 and <= 3 ? Medals[place - 1] : ColorProvider.Get(Colors.Default.GreyLight);

    protected override void OnAttached()
    {
        base.OnAttached();
        titleLabel.text = _presenter.titleLabel;
        // Place 0 stands for no place to show: the medal is hidden, and the 0 written to its label
        // with it.
        medal.sceneObject.SetActive(_presenter.place > 0);
        medal.color = MedalOf(_presenter.place);
        placeLabel.text = _presenter.place.ToPooledString();
        (nickLabel.text, pointsLabel.text) = (_presenter.nickLabel, _presenter.pointsLabel);
        // Taken into a list once, because facts may be an iterator that builds its texts anew at
        // each pass, and the loop needs count and index.
        var shown = _presenter.facts.ToList();
        foreach (var (i, fact) in facts.Index())
        {
            // With four facts the rows 0 to 3 are filled and row 4 is hidden.
            fact.root.SetActive(i < shown.Count);
            if (i < shown.Count)
                (fact.label.text, fact.value.text) = shown[i];
        }

        rewardLabel.text = _presenter.rewardLabel;
        // The heading stays if there are slots or a text that explains their absence; with
        // neither, it would stand over nothing.
        rewardLabel.SetSafeActive(_presenter.slots.Count > 0 || _presenter.inboxLabel != "");
        // The parent is the grid itself, which is switched off when there are no rewards.
        slots.parent.sceneObject.SetActive(_presenter.slots.Count > 0);
        BindList(slots, _presenter.slots, needDetach: false);
        inboxLabel.text = _presenter.inboxLabel;
        inboxLabel.SetSafeActive(_presenter.inboxLabel != "");
        Bind(okButton, _presenter.okButton);
    }

    private static (SceneObject root, TextLabel label, TextLabel value) BuildFact()
    {
        var (label, value) = (PanelParts.Text(Ink.Body), PanelParts.Text(Ink.Strong, fit: TextFit.Free));
        // Values can carry markup, such as the bold leaderboard points of a match, which would
        // otherwise be shown as plain characters.
        value.hasTags = true;
        // The label takes the spare width and so pushes the value to the right edge.
        label.sceneObject.Add(new LayoutElement { growth = 1 });
        return (new SceneObject("Fact") { parts = { new StackLayout { isHorizontal = true, spacing = Spacing.M } }, children = { label, value } },
            label, value);
    }
}
