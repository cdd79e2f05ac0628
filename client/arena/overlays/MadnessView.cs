/*
 * Shows an orange rim and a banner with the charm's effect while the presenter is animated. Build
 * assembles the objects, OnStart fills in the text, and OnUpdate moves the alpha of the whole
 * group towards 1 or 0. The text is left in place at the end, so it stays readable while it fades
 * out.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class MadnessView : TarvexView<MadnessPresenter>, IMadnessView
{
    /// <summary>The share of the remaining way that the alpha goes in each frame.</summary>
    private const float AlphaAnimSpeed = 0.1f;

    private const float RimAlpha = 0.5f;

    private static readonly Vector2 BetweenButtons = new(0.33f, 0);

    public required CanvasGroup canvasGroup { get; init; }
    public required TextLabel buffLabel { get; init; }

    public static MadnessView Build()
    {
        var color = ColorProvider.Get(Colors.Default.Orange);
        // The group catches no touches, since the overlay lies over the arena while the player
        // goes on playing.
        var view = new MadnessView
        {
            canvasGroup = new CanvasGroup { catchesTouches = false }, buffLabel = PanelParts.Text(Ink.Body, fit: TextFit.Free),
        };
        view.buffLabel.hasTags = true;
        var sign = PanelParts.Sign(Sign.Bolt, color);
        sign.rect.sizeDelta = new Vector2(32);
        var banner = HudParts.GlassPanel();
        banner.Add(new StackLayout
        {
            isHorizontal = true, spacing = Spacing.M, align = new Vector2(0.5f), padding = new Margins(Spacing.L, 12, Spacing.L, 12),
        });
        banner.Add(new SizeFitter { fitsWidth = true });
        banner.children.Add(sign);
        banner.children.Add(view.buffLabel);
        _ = new SceneObject("Madness")
        {
            parts = { view, view.canvasGroup },
            children = { RimFade.BuildRim(color.Fade(RimAlpha)), banner.Hanging(BetweenButtons, Vector2.Zero, new Vector2(0, Spacing.Screen)) },
        }.Everywhere();
        return view;
    }

    void IMadnessView.OnStart() => buffLabel.text = _presenter.buffLabel;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Starts invisible, so that a charm already at work fades in again after the view was
        // disabled.
        canvasGroup.alpha = 0;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // From 0 the alpha goes to 0.1, then 0.19, then 0.271: quick at first, then ever slower.
        // The step is per frame and not scaled by time, so the fade takes longer at a low frame
        // rate.
        if (_presenter is { isAnimated: var isOn })
            canvasGroup.alpha += ((isOn ? 1 : 0) - canvasGroup.alpha) * AlphaAnimSpeed;
    }
}
