/*
 * Shows a row of emblems between two arrows and frames the chosen one. The cards stay where they
 * are: when the presenter turns, OnChanged gives each place another picture. Clicks go to the
 * presenter with the place of the card, and the presenter works out which emblem stands there.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class ClanIconSelectorView : TarvexView<ClanIconSelectorPresenter>
{
    /// <summary>
    /// Also the side of each square card, and the height the clan form cuts for this row.
    /// </summary>
    public const float Height = 128;

    public required TarvexButton leftButton { get; init; }
    public required TarvexButton rightButton { get; init; }
    public required IReadOnlyList<(TarvexButton button, Image icon, SceneObject selectedFrame)> cards { get; init; }

    public static ClanIconSelectorView Build()
    {
        var view = new ClanIconSelectorView
        {
            leftButton = ButtonParts.IconButton(Sign.Back), rightButton = ButtonParts.IconButton(Sign.Next),
            cards = [.. Enumerable.Range(0, ClanIconSelectorPresenter.VisibleCount).Select(_ => BuildCard())],
        };
        view.leftButton.sceneObject.rect.sizeDelta = view.rightButton.sceneObject.rect.sizeDelta = new Vector2(Spacing.Touch);
        // The view is a part of this row, so callers reach the row through the sceneObject of the
        // view that is returned.
        var row = new SceneObject("Emblems")
        {
            parts = { view, new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new Vector2(0.5f) } }, children = { view.leftButton },
        };
        foreach (var (button, _, _) in view.cards)
            row.children.Add(button);
        row.children.Add(view.rightButton);
        return view;
    }

    public override void OnChanged()
    {
        foreach (var (place, (_, icon, selectedFrame)) in cards.Index())
        {
            // The presenter counts round the end: with emblem 0 chosen at the start, the first
            // place is (0 - 1 + 9) % 9 = 8, and the three places show 8, 0 and 1.
            var image = _presenter.GetImage(place);
            icon.sprite = UiWorld.FindSprite(IconExtensions.GetClanIconName((byte)image));
            // After turning, the chosen emblem may be out of sight, and then no card has a frame.
            selectedFrame.SetActive(image == _presenter.selectedClanImage);
        }
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(leftButton.onClick, _presenter.OnLeftClicked);
        Bind(rightButton.onClick, _presenter.OnRightClicked);
        // Each pass of the loop has its own place, so each handler keeps the right one.
        foreach (var (place, card) in cards.Index())
            Bind(card.button.onClick, () => _presenter.OnCardClicked(place));
    }

    private static (TarvexButton, Image, SceneObject) BuildCard()
    {
        var back = PanelParts.Fill(KitColors.Black, Round.Card);
        back.isTouchable = true;
        var icon = PanelParts.Sign(Sign.Star, KitColors.White);
        var frame = PanelParts.Outline(ColorProvider.Get(Colors.Default.GreenLight), Round.Card).sceneObject.Everywhere();
        back.sceneObject.children.Add(icon.sceneObject.Everywhere(Spacing.M));
        back.sceneObject.children.Add(frame);
        var button = new TarvexButton { contentRoot = back.sceneObject, hasScale = true };
        // The new object isn't kept here, as the button leads to it through its sceneObject.
        _ = new SceneObject("Emblem") { parts = { button }, children = { back.sceneObject.Everywhere() } };
        button.sceneObject.rect.sizeDelta = new Vector2(Height);
        return (button, icon, frame);
    }
}
