/*
 * Draws one bank offer as a cart button with its remaining time in a badge. Build makes the object
 * tree for the template; once a presenter is attached, clicks go to its OnClicked, and OnChanged
 * either hides the object or copies the picture and the time.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class OfferButtonView : TarvexView<OfferButtonPresenter>
{
    private const float Size = 80;
    /// <summary>
    /// Room under the button for the badge: the layout asks for 80 + 44 = 124 units of height.
    /// </summary>
    private const float TimeHeight = 44;

    public static readonly Template template = new("Offer button", Build);

    public required TarvexButton button { get; init; }
    public required Image image { get; init; }
    public required TextLabel timerLabel { get; init; }

    public override void OnChanged()
    {
        // Without an offer the presenter is not visible and its sprite name is empty, so returning
        // early also avoids asking for a picture with no name.
        sceneObject.SetActive(_presenter.isVisible);
        if (!_presenter.isVisible)
            return;

        image.Show(_presenter.spriteName);
        timerLabel.text = _presenter.timerLabel;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(button.onClick, _presenter.OnClicked);
    }

    private static SceneObject Build()
    {
        var back = PanelParts.Picture("button", ColorProvider.Get(Colors.Default.Ashe));
        back.isTouchable = true;
        // The same label goes into the view and into the badge, so setting its text in OnChanged
        // changes the badge.
        var time = PanelParts.Text(Ink.SmallStrong with { color = KitColors.Black }, fit: TextFit.Free);
        var view = new OfferButtonView
        {
            button = new TarvexButton { contentRoot = back.sceneObject, hasScale = true },
            image = PanelParts.Sign(Sign.Cart, KitColors.White), timerLabel = time,
        };
        back.sceneObject.children.Add(view.image.sceneObject.Everywhere(Spacing.S));
        var badge = PanelParts.Badge(ColorProvider.Get(Colors.Default.Orange), time);
        (badge.rect.anchor, badge.rect.anchoredPosition) = (new Vector2(0.5f, 0), Vector2.Zero);
        // The button hangs from the top edge and the badge is anchored at the bottom one, which
        // keeps them apart within the 124 units.
        return new SceneObject
        {
            parts = { view, view.button, new LayoutElement { preferredWidth = Size, preferredHeight = Size + TimeHeight } },
            children = { back.sceneObject.Hanging(new Vector2(0.5f, 1), new Vector2(Size)), badge },
        };
    }
}
