/*
 * Draws one leaderboard row with place, nick, points and rewards, or a hint instead. Build makes
 * both layers at full size, and OnChanged shows just one of them and colours the row by rank and
 * by whether it is the player's own. The reward slots come from a pool that OnAttached binds to
 * the presenter's fixed list, and OnChanged then hides those without a reward.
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

public sealed class LeaderboardsCardView : TarvexView<LeaderboardsCardPresenter>
{
    /// <summary>
    /// The contents are placed by hand to fit this: parts 56 high start at 12, which leaves 12
    /// below them. Another height means moving them too.
    /// </summary>
    public const float Height = 80;

    private const float SlotSize = 64;
    /// <summary>
    /// The columns follow from these widths: the nick runs from 96 to 426, the points from 426 to
    /// 556, and the rewards fill the rest after a gap.
    /// </summary>
    private const float NickStart = 96;
    private const float NickWidth = 330;
    private const float PointsWidth = 130;

    public static readonly Template template = new("Leaderboard row", () => Build().sceneObject);

    public required SceneObject infoRoot { get; init; }
    public required SceneObject hintRoot { get; init; }
    public required TextLabel hintLabel { get; init; }
    public required Image back { get; init; }
    public required SceneObject meBack { get; init; }

    /// <summary>Behind the first three places.</summary>
    public required Image medal { get; init; }

    public required TextLabel placeLabel { get; init; }
    public required TextLabel nickLabel { get; init; }
    public required TextLabel pointsLabel { get; init; }
    public required ListViewPool<ItemSlotView> slots { get; init; }

    public static LeaderboardsCardView Build()
    {
        var lime = ColorProvider.Get(Colors.Default.GreenLight);
        // Aligned to the right, so a row with few rewards keeps them at its outer edge.
        var rewards = new SceneObject("Rewards")
        {
            parts = { new StackLayout { isHorizontal = true, spacing = Spacing.Xs, align = new Vector2(1, 0.5f) } },
        };
        var view = new LeaderboardsCardView
        {
            infoRoot = new SceneObject("Participant").Everywhere(), hintRoot = new SceneObject("Hint").Everywhere(),
            hintLabel = PanelParts.Text(Ink.Body, TextAlign.Center), back = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Slot),
            meBack = new SceneObject("Me")
            {
                children =
                {
                    PanelParts.Fill(lime.Fade(0.16f), Round.Slot).sceneObject.Everywhere(), PanelParts.Outline(lime, Round.Slot).sceneObject.Everywhere(),
                },
            }.Everywhere(),
            medal = PanelParts.Picture("circle", KitColors.White), placeLabel = PanelParts.Text(Ink.Strong, TextAlign.Center),
            nickLabel = PanelParts.Text(Ink.Strong), pointsLabel = PanelParts.Text(Ink.Strong, TextAlign.Right),
            slots = new ListViewPool<ItemSlotView> { template = SmallSlot, parent = rewards.transform },
        };
        var info = view.infoRoot.children;
        info.Add(view.meBack);
        info.Add(view.medal.sceneObject.At(new Rect(20, 12, 56, 56)));
        // Shares its centre, 48, with the medal (8 + 40 and 20 + 28), so the number stands in the
        // middle of the circle. It is wider than the medal, which leaves room for longer numbers.
        info.Add(view.placeLabel.sceneObject.At(new Rect(8, 12, 80, 56)));
        info.Add(view.nickLabel.sceneObject.At(new Rect(NickStart, 12, NickWidth, 56)));
        info.Add(view.pointsLabel.sceneObject.At(new Rect(NickStart + NickWidth, 12, PointsWidth, 56)));
        info.Add(rewards);
        rewards.rect.Fill(NickStart + NickWidth + PointsWidth + Spacing.M, 0, Spacing.S, 0);
        view.hintRoot.children.Add(view.hintLabel.sceneObject.Everywhere(Spacing.M));
        _ = new SceneObject
        {
            parts = { view, new LayoutElement { preferredHeight = Height } }, children = { view.back.sceneObject.Everywhere(), view.infoRoot, view.hintRoot },
        };
        return view;
    }

    public override void OnChanged()
    {
        sceneObject.SetActive(_presenter.isVisible);
        infoRoot.SetActive(!_presenter.hintRootVisible);
        hintRoot.SetActive(_presenter.hintRootVisible);
        meBack.SetActive(_presenter.isMe);
        // MedalOf is asked only for places 1 to 3. The same flag turns the number black on the
        // medal and leaves it white elsewhere.
        var hasMedal = _presenter.place is >= 1 and <= 3;
        medal.sceneObject.SetActive(hasMedal);
        if (hasMedal)
            medal.color = PlaceRewardPopupView.MedalOf(_presenter.place);
        (placeLabel.text, placeLabel.color) = (_presenter.place.ToPooledString(), hasMedal ? KitColors.Black : KitColors.White);
        (nickLabel.text, pointsLabel.text) = (_presenter.nickLabel, _presenter.pointsLabel);
        nickLabel.color = ColorProvider.Get(_presenter.isMe ? Colors.Default.GreenLight : Colors.Default.GreyLight);
        pointsLabel.color = ColorProvider.Get(_presenter.isMe ? Colors.Default.GreenLight : Colors.Default.White);
        // The pool keeps a view for each presenter slot, so unused ones are hidden and not
        // removed. With a rewardCount of 3, indexes 0 to 2 are shown.
        foreach (var (i, slot) in slots.views.Index())
            slot.sceneObject.SetActive(i < _presenter.rewardCount);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        hintLabel.text = _presenter.hintLabel;
        BindList(slots, _presenter.slots, needDetach: false);
    }

    /// <summary>
    /// Build reads this field, and static fields are set in the order they are written, so no row
    /// may be built before this one is set.
    /// </summary>
    private static readonly Template SmallSlot = new("Small item slot", () =>
    {
        var slot = ItemSlotView.template.Create();
        // Gives the stack a preferred size of 64 by 64 for each slot, which leaves 8 above and
        // below in a row of 80.
        slot.Add(new LayoutElement { preferredWidth = SlotSize, preferredHeight = SlotSize });
        return slot;
    });
}
