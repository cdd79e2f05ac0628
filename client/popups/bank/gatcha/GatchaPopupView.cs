/*
 * Shows the reel of a box and keeps the clock of its animation. The strip itself never travels
 * further than one slot: Place moves it by the fraction of a step and tells the presenter the
 * whole steps, which then shifts the stacks through the slots. PlayAnimation sets the clock to
 * zero, OnUpdate moves it on, and the presenter hears once per draw that the reel has stopped.
 * After that the flare and the sent label come in until Duration is reached.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class GatchaPopupView : TarvexPopupView<GatchaPopupPresenter>, IGatchaPopup
{
    /// <summary>
    /// From one slot to the next, gap included: the way the strip goes in one step.
    /// </summary>
    private const float CycleLenght = Spacing.Slot + Spacing.S;

    /// <summary>When the reel stops, and when all is over.</summary>
    private const float EffectStartTime = 4.3f;
    private const float Duration = 4.65f;

    // Slots must come in at the right before others have left at the left.
    private const int SeenSlots = GatchaPopupPresenter.SlotsCount - 2;

    private static readonly Vector2 Size = new(1000, 620);

    /// <summary>How far the reel has got, over the share of its time.</summary>
    private static readonly Curve SlotsAnimationCurve = new(new CurveKey(0, 0, 0, 2.6f), new CurveKey(1, 1));

    /// <summary>
    /// The flare grows from 0.6 beyond its size to 1.1 and settles at 1. The peak comes at 0.6 of
    /// the last 0.35 seconds, about 0.21 seconds after the stop.
    /// </summary>
    private static readonly Curve RewardCurve = new(new CurveKey(0, 0.6f), new CurveKey(0.6f, 1.1f), new CurveKey(1, 1));

    /// <summary>
    /// At Duration the clock stands still, so nothing plays before the first draw.
    /// </summary>
    private float _time = Duration;

    public required TextLabel titleLabel { get; init; }
    public required TextLabel nameLabel { get; init; }
    public required TextLabel sentLabel { get; init; }
    public required CanvasGroup sentLabelGroup { get; init; }
    public required TextLabel openedLabel { get; init; }
    public required TextLabel openedCounterLabel { get; init; }
    /// <summary>
    /// In the order open, skip, continue, which OnAttached relies on when it pairs them with the
    /// presenter's buttons.
    /// </summary>
    public required TarvexTextButton[] buttons { get; init; }
    public required RectTransform slotPanelRoot { get; init; }
    public required ItemSlotView[] slots { get; init; }

    /// <summary>Around the slot under the pointer.</summary>
    public required Image flare { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Gift);
        var area = window.content;
        var strip = new SceneObject("Reel") { parts = { new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(0.5f) } } };
        var sentGroup = new CanvasGroup();
        var view = new GatchaPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title, nameLabel = PanelParts.Text(Ink.Title, TextAlign.Center),
            sentLabel = PanelParts.Text(Ink.Body, TextAlign.Center), sentLabelGroup = sentGroup,
            openedLabel = PanelParts.Text(Ink.Small, TextAlign.Right), openedCounterLabel = PanelParts.Text(Ink.SmallStrong),
            buttons = [ButtonParts.TextButton(), ButtonParts.TextButton(ButtonKind.Second), ButtonParts.TextButton()], slotPanelRoot = strip.rect,
            slots = [.. Enumerable.Range(0, GatchaPopupPresenter.SlotsCount).Select(_ => ItemSlotView.template.Create().Get<ItemSlotView>()!)],
            flare = PanelParts.Outline(KitColors.White, Round.Slot),
        };
        foreach (var slot in view.slots)
        {
            slot.sceneObject.Add(new LayoutElement { preferredWidth = Spacing.Slot, preferredHeight = Spacing.Slot });
            strip.children.Add(slot);
        }

        view.sentLabel.sceneObject.Add(sentGroup);
        var parts = window.root.children;
        // CutTop takes its piece off area, so the order of these calls is the order from top to
        // bottom: counter, reel, name, sent label.
        var counter = area.CutTop(36, Spacing.M).Columns(2, Spacing.S);
        parts.Add(view.openedLabel.sceneObject.At(counter[0]));
        parts.Add(view.openedCounterLabel.sceneObject.At(counter[1]));

        var reel = area.CutTop(Spacing.Slot + 2 * Spacing.L, Spacing.M);
        var middle = new Vector2(0.5f);
        // The strip is nine slots wide and its window seven, both centred, so one slot hides on
        // either side. That covers a shift of less than one slot. The flare and the pointer are
        // added after the window and outside its mask, so they lie on top and aren't clipped.
        parts.Add(new SceneObject("Draw")
        {
            children =
            {
                PanelParts.Fill(KitColors.Black, Round.Card).sceneObject.Everywhere(),
                new SceneObject("Window")
                {
                    parts = { new ClipMask() },
                    children = { strip.Hanging(middle, new Vector2(GatchaPopupPresenter.SlotsCount * CycleLenght, Spacing.Slot)) },
                }.Hanging(middle, new Vector2(SeenSlots * CycleLenght, Spacing.Slot + Spacing.S)),
                view.flare.sceneObject.Hanging(middle, new Vector2(Spacing.Slot + 2 * Spacing.S)),
                PanelParts.Sign(Sign.Down, ColorProvider.Get(Colors.Default.GreenLight)).sceneObject
                    .Hanging(new Vector2(0.5f, 1), new Vector2(40), new Vector2(0, 20)),
            },
        }.At(reel));
        // All on one place at the bottom centre, as the presenter shows one at a time.
        foreach (var button in view.buttons)
            parts.Add(button.sceneObject.At(area with { x = area.center.X - 180, y = area.bottom - 84, width = 360, height = 84 }));
        parts.Add(view.nameLabel.sceneObject.At(area.CutTop(56, Spacing.Xs)));
        parts.Add(view.sentLabel.sceneObject.At(area.CutTop(36)));
        window.root.Add(view);
        return window.root;
    }

    public void PlayAnimation() => Place(0);

    public void SkipAnimation()
    {
        // Goes to the stop of the reel and not to Duration, so the reward still plays. OnUpdate
        // then no longer sees a turning reel and won't report the end, which is why it is done
        // here.
        Place(EffectStartTime);
        _presenter.OnAnimationOver();
    }

    public override void OnChanged()
    {
        (nameLabel.text, nameLabel.color) = (_presenter.nameLabel, ColorProvider.Get(_presenter.currentRareClrIdx));
        flare.color = nameLabel.color;
        openedCounterLabel.text = _presenter.openedCounterLabel;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (titleLabel.text, sentLabel.text, openedLabel.text) = (_presenter.titleLabel, _presenter.sentLabel, _presenter.openedLabel);
        openedLabel.SetSafeActive(_presenter.isOpenedLabelVisible);
        openedCounterLabel.SetSafeActive(_presenter.isOpenedLabelVisible);
        BindList(slots, _presenter.slots);
        foreach (var (view, button) in buttons.Zip([_presenter.openButton, _presenter.skipButton, _presenter.continueButton]))
            Bind(view, button);
        // Puts the strip in place and hides flare and sent label. Place also sets the clock to 0,
        // so Duration must be written after it, or the reel would start without a draw.
        Place(0);
        _time = Duration;
    }

    protected override void OnUpdate()
    {
        if (_presenter is null || _time >= Duration)
            return;

        // Read before Place moves the clock on. A frame from 4.29 to 4.31 thus reports the end,
        // and the next one, starting at 4.31, doesn't.
        var isTurning = _time < EffectStartTime;
        Place(_time + Time.deltaTime);
        if (isTurning && _time >= EffectStartTime)
            _presenter.OnAnimationOver();
    }

    private void Place(float time)
    {
        _time = time;
        // At 12.25 steps the presenter shifts by 12 and the strip stands a quarter of CycleLenght
        // to the left. Both happen in one call, so the jump back of the strip and the change of
        // the stacks cancel out. After the stop the share is held at 1, so the steps stay put
        // while the reward plays.
        var steps = GatchaPopupPresenter.Cycles * SlotsAnimationCurve.At(Math.Min(1, time / EffectStartTime));
        _presenter.OnSlotsShifted((int)steps);
        slotPanelRoot.anchoredPosition = new Vector2(-(steps - MathF.Floor(steps)) * CycleLenght, 0);

        // Zero as long as the reel turns, then up to 1 at Duration; at 4.475 seconds it is a half.
        // The clamp also covers a long frame that goes past the end.
        var share = Math.Clamp((time - EffectStartTime) / (Duration - EffectStartTime), 0, 1);
        sentLabelGroup.alpha = share;
        flare.SetSafeActive(share > 0);
        flare.transform.localScale = new Vector3(RewardCurve.At(share));
    }
}
