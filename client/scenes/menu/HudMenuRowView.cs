/*
 * Shows one row of the HUD menu: an icon, a label and a counter on a touchable background.
 * HudMenuView's pool makes rows from the template and attaches each to a HudMenuRowPresenter. The
 * label and the enabled state come through the bound button, so only the icon and the counter are
 * set here.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class HudMenuRowView : TarvexView<HudMenuRowPresenter>, INotifyAreaView
{
    public static readonly Template template = new("Menu row", Build);

    public required TarvexMenuHudButton button { get; init; }
    public required Image icon { get; init; }
    public required CounterView counter { get; init; }

    /// <summary>
    /// The place where the presenter's notices about this row appear; the type makes no difference.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => transform.position;

    protected override void OnAttached()
    {
        base.OnAttached();
        // The sprite is found by the name of the enum member, so a new Sign needs a sprite called
        // the same.
        icon.sprite = UiWorld.FindSprite(_presenter.sign.ToString());
        Bind(button, _presenter.button);
        // Rows without a counter hide it, and then nothing is bound to it.
        counter.sceneObject.SetActive(_presenter.counter is not null);
        if (_presenter.counter is { } presenter)
            Bind(counter, presenter);
    }

    private static SceneObject Build()
    {
        var (back, group, grey) = (PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Slot),
            new CanvasGroup(), ColorProvider.Get(Colors.Default.GreyLight));
        back.isTouchable = true;
        var view = new HudMenuRowView
        {
            button = new TarvexMenuHudButton
            {
                canvasGroup = group, label = PanelParts.Text(Ink.Strong with { color = grey }), contentRoot = back.sceneObject, hasScale = true,
            },
            icon = PanelParts.Sign(Sign.Star, grey), counter = CounterView.Build(),
        };
        back.sceneObject.children.Add(view.icon.sceneObject.Hanging(new Vector2(0, 0.5f), new Vector2(32), new Vector2(Spacing.M, 0)));
        back.sceneObject.children.Add(view.button.label);
        // Up to the counter, which lies on the corner.
        view.button.label.rect.Fill(Spacing.M + 32 + Spacing.M, 0, Spacing.L, 0);
        back.sceneObject.children.Add(view.counter);
        // The height is a first value; HudMenuView lowers it when the rows would not fit.
        return new SceneObject
        {
            parts = { view, view.button, group, new LayoutElement { preferredHeight = Spacing.Touch } }, children = { back.sceneObject.Everywhere() },
        };
    }
}
