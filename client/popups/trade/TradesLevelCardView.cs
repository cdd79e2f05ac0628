/*
 * Draws one level of the player's trade as a card to click, with a sign for its status above its
 * label and a frame when it is selected. Build lays out the parts, OnAttached sets the label and
 * passes clicks to the presenter, and OnChanged reads status and selection again.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class TradesLevelCardView : TarvexView<TradesLevelCardPresenter>
{
    public static readonly Template template = new("Trade level", Build);

    public required TarvexButton button { get; init; }
    public required TextLabel levelLabel { get; init; }
    public required Image statusSign { get; init; }
    public required SceneObject selectedRoot { get; init; }

    public override void OnChanged()
    {
        // Whatever is neither completed nor in progress gets the lock.
        var (sign, color) = _presenter.status switch
        {
            LevelStatus.Completed => (Sign.Check, Colors.Default.GreenLight),
            LevelStatus.InProgress => (Sign.Upgrade, Colors.Default.Orange),
            _ => (Sign.Lock, Colors.Default.Grey),
        };
        (statusSign.sprite, statusSign.color) = (UiWorld.FindSprite(sign.ToString()), ColorProvider.Get(color));
        levelLabel.color = ColorProvider.Get(_presenter.status == LevelStatus.Blocked ? Colors.Default.GreyLight : Colors.Default.White);
        selectedRoot.SetActive(_presenter.isSelected);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        levelLabel.text = _presenter.levelLabel;
        Bind(button.onClick, _presenter.OnClicked);
    }

    private static SceneObject Build()
    {
        var (green, card) = (ColorProvider.Get(Colors.Default.GreenLight), PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card));
        card.isTouchable = true;
        var view = new TradesLevelCardView
        {
            button = new TarvexButton { contentRoot = card.sceneObject, hasScale = true }, levelLabel = PanelParts.Text(Ink.SmallStrong, TextAlign.Center),
            statusSign = PanelParts.Sign(Sign.Lock, KitColors.White),
            selectedRoot = new SceneObject("Selected")
            {
                children =
                {
                    PanelParts.Fill(green.Fade(0.16f), Round.Card).sceneObject.Everywhere(), PanelParts.Outline(green, Round.Card).sceneObject.Everywhere(),
                },
            },
        };
        // Added before the sign and the label, so that its green fill does not come after them in
        // the card's children.
        card.sceneObject.children.Add(view.selectedRoot.Everywhere());
        card.sceneObject.children.Add(view.statusSign.sceneObject.Hanging(new Vector2(0.5f), new Vector2(44), new Vector2(0, 18)));
        // Fill has to come first, as the next two lines change what it sets: the top anchor goes
        // down to the bottom edge, and the offset then puts the label's top 56 above that edge.
        view.levelLabel.rect.Fill(Spacing.S, 0, Spacing.S);
        view.levelLabel.rect.anchorMax = new Vector2(1, 0);
        view.levelLabel.rect.offsetMax = new Vector2(-Spacing.S, 56);
        card.sceneObject.children.Add(view.levelLabel);
        // The button sits on the outer object and has the card as its content, so the view's root
        // stays apart from what the button scales.
        return new SceneObject { parts = { view, view.button }, children = { card.sceneObject.Everywhere() } };
    }
}
