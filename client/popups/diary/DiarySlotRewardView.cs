/*
 * Draws one diary reward as a card with a picture, state marks and a button. Build stacks the
 * parts, and OnChanged switches them by the presenter's status and shifts the picture when the
 * button is visible. A click on the card goes to the presenter, which treats it like a click on
 * the button.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class DiarySlotRewardView : ReadOnlySlotView<DiarySlotRewardPresenter>, IPointerClick
{
    private const float TakenAlpha = 0.4f;
    private const float LockedAlpha = 0.6f;
    private const float ButtonHeight = 58;
    private const float PictureSize = 128;

    public static readonly Template template = new("Diary reward", Build);

    public required SceneObject readyHover { get; init; }
    public required SceneObject takenMark { get; init; }
    public required SceneObject premiumLocked { get; init; }
    public required CanvasGroup canvasGroup { get; init; }
    public required TarvexTextButton takeButton { get; init; }

    public override void OnChanged()
    {
        base.OnChanged();
        readyHover.SetActive(_presenter.readyToTake);
        takenMark.SetActive(_presenter.rewardTaken);
        premiumLocked.SetActive(_presenter.rewardLocked);
        canvasGroup.alpha = _presenter.rewardTaken ? TakenAlpha : _presenter.rewardLocked ? LockedAlpha : 1;
        // Makes room for the button: when it is visible the picture rises by 58 / 2 = 29. The lock
        // sits on the picture's corner and must move along, from (64, 64) to (64, 93).
        var rise = _presenter.takeButton.isVisible ? ButtonHeight / 2 : 0;
        picture.sceneObject.rect.anchoredPosition = new Vector2(0, rise);
        premiumLocked.rect.anchoredPosition = new Vector2(PictureSize / 2, PictureSize / 2 + rise);
    }

    /// <summary>
    /// A card that has no presenter yet ignores clicks.
    /// </summary>
    public void OnPointerClick(Pointer pointer) => _presenter?.OnRewardClicked();

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(takeButton, _presenter.takeButton);
    }

    private static SceneObject Build()
    {
        var green = ColorProvider.Get(Colors.Default.GreenLight);
        var back = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card);
        back.isTouchable = true;
        var view = new DiarySlotRewardView
        {
            picture = ItemPicture.template.Create().Get<ItemPicture>()!,
            readyHover = new SceneObject("Ready")
            {
                children =
                {
                    PanelParts.Fill(green.Fade(0.2f), Round.Card).sceneObject.Everywhere(), PanelParts.Outline(green, Round.Card).sceneObject.Everywhere(),
                },
            },
            takenMark = Mark(Sign.Check, green, KitColors.Black, 64), premiumLocked = Mark(Sign.Lock, KitColors.Black, KitColors.White, 44),
            canvasGroup = new CanvasGroup(), takeButton = ButtonParts.TextButton(),
        };
        // The group sits on the picture alone, so the fading for taken and locked rewards leaves
        // the marks and the button at full strength.
        view.picture.sceneObject.Add(view.canvasGroup);
        var (middle, bottom) = (new Vector2(0.5f), new Vector2(0.5f, 0));
        return new SceneObject
        {
            parts = { view, new LayoutElement { growth = 1 } },
            children =
            {
                back.sceneObject.Everywhere(), view.readyHover.Everywhere(), view.picture.sceneObject.Hanging(middle, new Vector2(PictureSize)),
                view.takenMark.Hanging(middle, new Vector2(64)), view.premiumLocked.Hanging(middle, new Vector2(44)),
                view.takeButton.sceneObject.Hanging(bottom, new Vector2(160, ButtonHeight), new Vector2(0, Spacing.M)),
            },
        };

        // Here size only sets the sign's inset, a fifth of it: 12.8 for 64 and 8.8 for 44. The
        // mark's real size comes from Hanging above, so the two numbers have to be changed
        // together.
        static SceneObject Mark(Sign sign, Vessel.Maths.Rgba back, Vessel.Maths.Rgba body, float size) => new("Mark")
        {
            children = { PanelParts.Picture("circle", back).sceneObject.Everywhere(), PanelParts.Sign(sign, body).sceneObject.Everywhere(size / 5) },
        };
    }
}
