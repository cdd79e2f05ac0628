/*
 * Draws one card of the clan room list, either the offer of a new room or the members of an
 * existing one. Build makes both forms in one template; OnAttached shows the one that fits the
 * presenter, and OnChanged redoes selection, colours and names. The selection lives in the panel's
 * presenter, which marks its cards dirty when it changes, so a card loses its frame once another
 * is chosen.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class RoomCardView : TarvexView<RoomCardPresenter>, INotifyAreaView
{
    private const float Width = 282;
    private const float LineHeight = 30;
    private const float MarkSize = 28;

    public static readonly Template template = new("Room", Build);

    public required TarvexButton selectRoomButton { get; init; }
    public required Image back { get; init; }
    public required SceneObject newRoomRoot { get; init; }
    public required Image newRoomSign { get; init; }
    public required TextLabel newRoomLabel { get; init; }
    public required SceneObject joinRoomRoot { get; init; }
    /// <summary>
    /// One line for each place in a room; lines without a member show the invitation to join.
    /// </summary>
    public required TextLabel[] roomNicks { get; init; }
    public required SceneObject selectedFrame { get; init; }
    public required Image selectedMark { get; init; }

    /// <summary>Takes the place of the mark.</summary>
    public required TextLabel fullLabel { get; init; }

    /// <summary>
    /// A refused click shows its notice at the card itself.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => transform.position;

    public override void OnChanged()
    {
        var isSelected = _presenter.isSelected;
        selectedFrame.SetActive(isSelected);
        selectedMark.sceneObject.SetActive(isSelected);
        back.color = ColorProvider.Get(isSelected ? Colors.Default.GreenDark : Colors.Default.Unselected);
        newRoomSign.color = newRoomLabel.color = Tint(Colors.Default.White);
        fullLabel.text = _presenter.fullLabel;
        // Keeps the names clear of the mark or the full label, whichever is wider: an empty label
        // leaves 28 and one 60 wide leaves 60, plus the spacing. The label's text has to be set
        // first, as its size is measured here.
        joinRoomRoot.rect.Fill(Spacing.M, 0, MathF.Max(MarkSize, fullLabel.textSize.X) + Spacing.M + Spacing.Xs, 0);
        foreach (var (i, label) in roomNicks.Index())
        {
            var isFree = i >= _presenter.nicks.Count;
            label.text = isFree ? Lang.Tr(Terms.UiRoomJoin) : _presenter.nicks[i].name;
            // Tint lets these colours through only on an enabled card; on a disabled one even an
            // online member turns grey.
            label.color = Tint(isFree ? isSelected ? Colors.Default.GreyLight : Colors.Default.Grey
                : _presenter.nicks[i].isOnline ? Colors.Default.GreenLight : Colors.Default.White);
        }
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // A presenter stands for a new room or an existing one for good, so this need not be
        // repeated in OnChanged.
        newRoomRoot.SetActive(_presenter.isNewRoom);
        joinRoomRoot.SetActive(!_presenter.isNewRoom);
        newRoomLabel.text = Lang.Tr(Terms.UiRoomNew);
        Bind(selectRoomButton.onClick, _presenter.OnSelectRoomButtonClicked);
    }

    private static SceneObject Build()
    {
        var back = PanelParts.Fill(KitColors.White, Round.Card);
        back.isTouchable = true;
        var view = new RoomCardView
        {
            selectRoomButton = new TarvexButton { contentRoot = back.sceneObject, hasScale = true }, back = back,
            newRoomRoot = new SceneObject("New"), newRoomSign = PanelParts.Sign(Sign.Plus, KitColors.White), newRoomLabel = PanelParts.Text(Ink.Strong),
            joinRoomRoot = new SceneObject("Members") { parts = { new StackLayout { stretches = true, align = new Vector2(0, 0.5f) } } },
            roomNicks = [.. Enumerable.Range(0, UserExtensions.MaxRoomMates).Select(_ => PanelParts.Text(Ink.SmallStrong))],
            selectedFrame = PanelParts.Outline(ColorProvider.Get(Colors.Default.GreenLight), Round.Card).sceneObject,
            selectedMark = PanelParts.Sign(Sign.Check, ColorProvider.Get(Colors.Default.GreenLight)),
            fullLabel = PanelParts.Text(Ink.Small, TextAlign.Right, fit: TextFit.Free),
        };
        view.newRoomRoot.children.Add(view.newRoomSign.sceneObject.Hanging(new Vector2(0, 0.5f), new Vector2(32), new Vector2(Spacing.M, 0)));
        view.newRoomRoot.children.Add(view.newRoomLabel);
        view.newRoomLabel.rect.Fill(Spacing.M + 32 + Spacing.M, 0, Spacing.M, 0);
        foreach (var nick in view.roomNicks)
        {
            nick.sceneObject.Add(new LayoutElement { preferredHeight = LineHeight });
            view.joinRoomRoot.children.Add(nick);
        }

        foreach (var part in new[] { view.newRoomRoot, view.joinRoomRoot, view.selectedFrame })
            back.sceneObject.children.Add(part.Everywhere());
        back.sceneObject.children.Add(view.selectedMark.sceneObject.Hanging(Vector2.One, new Vector2(MarkSize), new Vector2(-Spacing.M)));
        // The box has no width of its own, so OnChanged measures the label by textSize instead.
        back.sceneObject.children.Add(view.fullLabel.sceneObject.Hanging(
            Vector2.One, new Vector2(0, LineHeight), new Vector2(-Spacing.M, Spacing.Xs - Spacing.M)));
        // The button works on the inner object, while the root carries the width of 282 for the
        // row, so scaling the card does not disturb its neighbours.
        return new SceneObject
        {
            parts = { view, view.selectRoomButton, new LayoutElement { preferredWidth = Width } }, children = { back.sceneObject.Everywhere() },
        };
    }

    private Rgba Tint(string color) => ColorProvider.Get(_presenter.isEnabled ? color : Colors.Default.Grey);
}
