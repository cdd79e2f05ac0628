/*
 * Builds and fills a wide dialog in which the player picks one of two style cards.
 * GameStylePopupView.Build makes both cards, lays them out in a row and hands them to DialogParts
 * with the title and button. On attaching, the popup view binds its button and the card views to
 * their presenters. Each GameStyleCardView copies its fixed texts and picture once in OnAttached,
 * while OnChanged repaints what depends on the selection. A click goes to the card presenter,
 * whose values then drive the repainting.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class GameStylePopupView : TarvexPopupView<GameStylePopupPresenter>
{
    public required TextLabel title { get; init; }
    public required GameStyleCardView[] cards { get; init; }
    public required TarvexTextButton button { get; init; }

    public static SceneObject Build()
    {
        var view = new GameStylePopupView
        {
            title = DialogParts.Title(), cards = [GameStyleCardView.Build(), GameStyleCardView.Build()], button = DialogParts.Button(),
        };
        var row = new SceneObject("Cards") { parts = { new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new Vector2(0.5f) } } };
        foreach (var card in view.cards)
            row.children.Add(card);
        return DialogParts.Build(view, Sign.Heart, Colors.Default.GreenLight, [view.title, row.rect], [view.button], isWide: true);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        title.text = _presenter.titleLabel;
        Bind(button, _presenter.button);
        // The two views come ready from Build and not from a pool, so this dialog has places for
        // two cards.
        BindList(cards, _presenter.cards);
    }
}

public sealed class GameStyleCardView : TarvexView<GameStyleCardPresenter>
{
    private static readonly Vector2 Size = new(456, 592);
    private static readonly Vector2 PictureSize = new(288, 360);

    public required TarvexButton button { get; init; }
    public required Image back { get; init; }
    public required Image picture { get; init; }
    public required TextLabel titleLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required TextLabel choiceLabel { get; init; }
    public required SceneObject selectedFrame { get; init; }

    public static GameStyleCardView Build()
    {
        var back = PanelParts.Fill(KitColors.White, Round.Card);
        back.isTouchable = true;
        var view = new GameStyleCardView
        {
            button = new TarvexButton { contentRoot = back.sceneObject, hasScale = true }, back = back,
            picture = PanelParts.Picture(Const.Sprites.QvrCoopR, KitColors.White), titleLabel = PanelParts.Text(Ink.Heading, TextAlign.Center),
            descLabel = PanelParts.Paragraph(Ink.Body, TextAlign.Center), choiceLabel = PanelParts.Text(Ink.Strong, TextAlign.Center),
            selectedFrame = PanelParts.Outline(ColorProvider.Get(Colors.Default.GreenLight), Round.Card).sceneObject,
        };
        // The cuts shrink rest in turn, so their order is the layout: picture, title, choice from
        // the bottom, and the description gets what remains. Of the 592 in height, 360 + 44 + 40
        // are taken, which leaves 148 less the margins and gaps.
        var rest = new Rect(0, 0, Size.X, Size.Y).Inset(Spacing.M, Spacing.M);
        var picture = rest.CutTop(PictureSize.Y, Spacing.S);
        back.sceneObject.children.Add(view.picture.sceneObject.At(Rect.Around(picture.center, PictureSize.X, PictureSize.Y)));
        back.sceneObject.children.Add(view.titleLabel.sceneObject.At(rest.CutTop(44, Spacing.S)));
        back.sceneObject.children.Add(view.choiceLabel.sceneObject.At(rest.CutBottom(40, Spacing.S)));
        back.sceneObject.children.Add(view.descLabel.sceneObject.At(rest));
        back.sceneObject.children.Add(view.selectedFrame.Everywhere());
        // The root needs no variable: view is one of its parts, and the caller reaches the root
        // through the returned view.
        _ = new SceneObject("Style")
        {
            parts = { view, view.button, new LayoutElement { preferredWidth = Size.X, preferredHeight = Size.Y } },
            children = { back.sceneObject.Everywhere() },
        };
        return view;
    }

    public override void OnChanged()
    {
        var isSelected = _presenter.isSelected;
        // A chosen card takes no further clicks, so this button reports only a new choice.
        button.isEnabled = !isSelected;
        selectedFrame.SetActive(isSelected);
        back.color = ColorProvider.Get(isSelected ? Colors.Default.GreenDark : Colors.Default.Unselected);
        titleLabel.color = choiceLabel.color = ColorProvider.Get(isSelected ? Colors.Default.GreenLight : Colors.Default.GreyLight);
        choiceLabel.text = _presenter.choiceLabel;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (titleLabel.text, descLabel.text) = (_presenter.titleLabel, _presenter.descLabel);
        picture.Show(_presenter.spriteName);
        Bind(button.onClick, _presenter.OnClicked);
    }
}
