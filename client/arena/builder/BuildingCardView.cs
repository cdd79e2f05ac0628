/*
 * Draws one building card: picture, name, count and style points. Build makes the template that
 * the card list copies, OnAttached fills in what stays the same for a building, and OnChanged
 * refreshes the rest. A click anywhere on the card goes to its presenter.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class BuildingCardView : TarvexView<BuildingCardPresenter>
{
    /// <summary>
    /// The builder's panel and its tabs take their height from this too, so a change here resizes
    /// them as well.
    /// </summary>
    public static readonly Vector2 Size = new(212, 212);
    public static readonly Template template = new("Building card", Build);

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required TarvexButton btn { get; init; }
    public required Image image { get; init; }
    public required TextLabel nameLabel { get; init; }
    public required TextLabel countLabel { get; init; }
    public required TextLabel stylePtsLabel { get; init; }
    public required TutorElement tutorElement { get; init; }

    public override void OnChanged()
    {
        // A hidden card is switched off as a whole, together with its layout element.
        sceneObject.SetActive(_presenter.isVisible);
        (nameLabel.text, countLabel.text) = (_presenter.nameLabel, _presenter.countLabel);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // The picture, tutorial id and style points come from values the presenter fixes when it
        // is created, so setting them once is enough.
        image.sprite = _lazyView.instance!.sprites.Get(_presenter.iconName);
        tutorElement.id = _presenter.tutorId;
        stylePtsLabel.text = _presenter.stylePtsLabel;
        stylePtsLabel.SetSafeActive(_presenter.isStylePtsVisible);
        Bind(btn.onClick, _presenter.OnClick);
    }

    private static SceneObject Build()
    {
        var card = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card);
        // The background has to take touches, since it is the content of the button that covers
        // the card.
        card.isTouchable = true;
        // The machine icon fills the place until OnAttached sets the building's own.
        var view = new BuildingCardView
        {
            btn = new TarvexButton { contentRoot = card.sceneObject, hasScale = true }, image = PanelParts.Picture(Const.Sprites.IconMachine, KitColors.White),
            tutorElement = new TutorElement(), nameLabel = PanelParts.Text(Ink.SmallStrong, TextAlign.Center),
            countLabel = PanelParts.Text(Ink.Strong, TextAlign.Right),
            stylePtsLabel = PanelParts.Text(Ink.Small with { color = ColorProvider.Get(Colors.Default.Orange) }),
        };
        var parts = card.sceneObject.children;
        parts.Add(view.image.sceneObject.Hanging(new Vector2(0.5f, 1), new Vector2(132), new Vector2(0, -Spacing.S)));
        parts.Add(view.stylePtsLabel.sceneObject.Hanging(new Vector2(0, 1), new Vector2(100, 32), new Vector2(Spacing.M, -Spacing.S)));
        parts.Add(view.countLabel.sceneObject.Hanging(Vector2.One, new Vector2(60, 32), new Vector2(-Spacing.M, -Spacing.S)));
        // The name runs along the bottom, as wide as the card less a gap on either side.
        parts.Add(view.nameLabel.sceneObject.Hanging(new Vector2(0.5f, 0), new Vector2(Size.X - 2 * Spacing.S, 40), new Vector2(0, Spacing.M)));
        // The outer object carries the view and a fixed preferred size for the row's layout. The
        // visible card is a child that fills it, and being the button's contentRoot it is kept
        // apart from the object being laid out.
        return new SceneObject
        {
            parts = { view, view.btn, view.tutorElement, new LayoutElement { preferredWidth = Size.X, preferredHeight = Size.Y } },
            children = { card.sceneObject.Everywhere() },
        };
    }
}
