/*
 * Draws one side tab: icon, label, badge and optional counter on a touchable plate. Build makes
 * the parts for the template, OnAttached fills in what stays the same while the presenter is
 * bound, and OnChanged repaints the label and the selection. A click goes through the presenter to
 * the tab owner; when the owner emits tabChangedSignal, the presenter marks itself dirty and the
 * colours follow.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class BaseIconTabButtonView : TarvexView<BaseIconTabButtonPresenter>
{
    public const float Height = 72;

    public static readonly Template template = new("Tab", Build);

    public required TarvexButton button { get; init; }
    public required Image back { get; init; }
    public required Image icon { get; init; }
    public required TextLabel label { get; init; }
    public required BankBadgeView badge { get; init; }
    public required CounterView counter { get; init; }
    public required TutorElement tutorElement { get; init; }

    public override void OnChanged()
    {
        var isSelected = _presenter.isSelected;
        label.text = _presenter.label;
        back.color = ColorProvider.Get(isSelected ? Colors.Default.GreenLight : Colors.Default.Unselected);
        icon.color = label.color = isSelected ? KitColors.Black : ColorProvider.Get(Colors.Default.GreyLight);

        // The selected tab does not shrink when it is pressed.
        button.hasScale = !isSelected;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        icon.sprite = UiWorld.FindSprite(_presenter.iconName);
        badge.Show(_presenter.badgeLabel, _presenter.badgeColorIdx, sale: "");
        tutorElement.id = _presenter.tutorId;
        // Without a counter presenter the counter is hidden and stays unbound, as it has nothing
        // to read.
        counter.sceneObject.SetActive(_presenter.counter is not null);
        if (_presenter.counter is { } presenter)
            Bind(counter, presenter);
        Bind(button.onClick, _presenter.OnClicked);
    }

    private static SceneObject Build()
    {
        var back = PanelParts.Fill(KitColors.White, Round.Slot);
        back.isTouchable = true;
        var view = new BaseIconTabButtonView
        {
            button = new TarvexButton { contentRoot = back.sceneObject }, back = back, icon = PanelParts.Sign(Sign.Star, KitColors.White),
            label = PanelParts.Text(Ink.Strong), badge = BankBadgeView.Build(), counter = CounterView.Build(), tutorElement = new TutorElement(),
        };
        back.sceneObject.children.Add(view.icon.sceneObject.Hanging(new Vector2(0, 0.5f), new Vector2(32), new Vector2(Spacing.M, 0)));
        back.sceneObject.children.Add(view.label);
        // The icon is 32 wide and starts Spacing.M from the left edge; the label starts after it
        // and one more Spacing.M, so a new icon size must be entered in both places.
        view.label.rect.Fill(Spacing.M + 32 + Spacing.M, 0, Spacing.S, 0);
        back.sceneObject.children.Add(view.badge);
        back.sceneObject.children.Add(view.counter);
        return new SceneObject
        {
            parts = { view, view.button, view.tutorElement, new LayoutElement { preferredHeight = Height } }, children = { back.sceneObject.Everywhere() },
        };
    }
}
