/*
 * Draws one banner at a time and fades it in and out. Build creates all medals and rows once. The
 * presenter's TryPlay calls Play, which fills them from the current banner and restarts the clock;
 * OnUpdate then moves the alpha along the curve, and at the end hides the banner and calls
 * OnPlayed, which lets the next one start.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class BannerView : TarvexView<BannerPresenter>
{
    /// <summary>
    /// For messages and for parameters alike. Whatever a banner has beyond five of either is not
    /// shown.
    /// </summary>
    private const int RowCount = 5;
    private const float Top = 232;

    /// <summary>
    /// Seconds since Play; it only grows while the presenter says that a banner is playing.
    /// </summary>
    private float _elapsed;

    public required SceneObject root { get; init; }
    public required CanvasGroup canvasGroup { get; init; }
    public required TextLabel titleLabel { get; init; }
    public required TextLabel messageLabel { get; init; }

    /// <summary>For new levels.</summary>
    public required SceneObject lvlUpAnimationRoot { get; init; }

    public required SceneObject taskRoot { get; init; }
    public required SceneObject warningRoot { get; init; }

    public required TextLabel[] messages { get; init; }
    public required BannerParameterInfoView[] parameters { get; init; }

    /// <summary>Over the whole time of a banner.</summary>
    public Curve alphaCurve { get; init; } = new(new CurveKey(0, 0), new CurveKey(0.06f, 1), new CurveKey(0.88f, 1), new CurveKey(1, 0));

    /// <summary>In seconds.</summary>
    public float duration { get; init; } = 3;

    public static BannerView Build()
    {
        var view = new BannerView
        {
            root = new SceneObject("Banner"), canvasGroup = new CanvasGroup { catchesTouches = false },
            titleLabel = PanelParts.Text(Ink.Heading with { color = ColorProvider.Get(Colors.Default.Orange) }, TextAlign.Center, fit: TextFit.Free),
            messageLabel = PanelParts.Text(Ink.Display, TextAlign.Center, fit: TextFit.Free),
            lvlUpAnimationRoot = PanelParts.Medal(Sign.Star, ColorProvider.Get(Colors.Default.Orange)),
            taskRoot = PanelParts.Medal(Sign.Tasks, ColorProvider.Get(Colors.Default.GreenLight)),
            warningRoot = PanelParts.Medal(Sign.Alert, ColorProvider.Get(Colors.Text.Red)),
            messages = [.. Enumerable.Range(0, RowCount).Select(_ => PanelParts.Text(Ink.Small, TextAlign.Center, fit: TextFit.Free))],
            parameters = [.. Enumerable.Range(0, RowCount).Select(_ => BannerParameterInfoView.Build())],
        };
        view.root.Add(view.canvasGroup);
        view.root.Add(new StackLayout
        {
            spacing = Spacing.S, align = new Vector2(0.5f), padding = new Margins(Spacing.Xxl, Spacing.L, Spacing.Xxl, Spacing.Xxl + Spacing.M),
        });
        view.root.Add(new SizeFitter { fitsWidth = true });
        // The background and the three medals are kept out of the stack, so they take no place
        // among the texts. The background stretches over the whole root, whose width follows its
        // content.
        view.root.children.Add(PanelParts.Fill(KitColors.Black.Fade(0.72f), Round.Panel).sceneObject.Everywhere().Unarranged());
        view.root.children.Add(view.lvlUpAnimationRoot.Unarranged());
        view.root.children.Add(view.taskRoot.Unarranged());
        view.root.children.Add(view.warningRoot.Unarranged());
        // The stack shows its children in the order they are added: title, large text, messages,
        // then parameters.
        view.root.children.Add(view.titleLabel);
        view.root.children.Add(view.messageLabel);
        foreach (var row in view.messages)
            view.root.children.Add(row);
        foreach (var row in view.parameters)
            view.root.children.Add(row);

        // Below the player's own panel: in the middle it would hide a fight.
        view.root.Hanging(new Vector2(0, 1), Vector2.Zero, new Vector2(Spacing.Screen, -Top));
        // The view sits on the parent and not on the root that it shows and hides, so switching
        // the root off does not switch off the view itself.
        _ = new SceneObject("Banners") { parts = { view }, children = { view.root } }.Everywhere();
        return view;
    }

    /// <summary>
    /// Needs a current banner, which TryPlay sets just before the call. Everything that depends on
    /// the type is set again each time, because the same labels and rows served the banner before.
    /// </summary>
    public void Play()
    {
        var banner = _presenter.current!;
        var isDiary = banner.viewType == BannerViewType.Diary;
        (titleLabel.text, titleLabel.fontSize) = (banner.title, isDiary ? 32 : 22);
        (messageLabel.text, messageLabel.fontSize) = (banner.desc, isDiary ? 86 : 60);
        // Diary pages share the medal of new levels; each other type has its own, and the two
        // remaining medals are switched off.
        lvlUpAnimationRoot.SetActive(banner.viewType is BannerViewType.LevelUp or BannerViewType.Diary);
        taskRoot.SetActive(banner.viewType == BannerViewType.Common);
        warningRoot.SetActive(banner.viewType == BannerViewType.Warning);
        foreach (var (i, row) in messages.Index())
        {
            // With one message, row 0 is shown and rows 1 to 4 are hidden. ElementAtOrDefault
            // gives null past the end of the list, which becomes an empty text.
            row.sceneObject.SetActive(i < banner.messages.Count);
            row.text = banner.messages.ElementAtOrDefault(i) ?? "";
            (row.fontSize, row.color) = (isDiary ? 26 : 22, ColorProvider.Get(isDiary ? Colors.Default.GreyLight : Colors.Default.White));
        }

        foreach (var (i, row) in parameters.Index())
        {
            row.sceneObject.SetActive(i < banner.parameters.Count);
            // Hidden rows keep their old texts, since there is no parameter to read for them.
            if (i < banner.parameters.Count)
                row.Show(banner.parameters[i]);
        }

        _elapsed = 0;
        // The root becomes active while still transparent, so nothing flashes up before the first
        // OnUpdate sets the alpha. A banner cut short may have left another value here.
        canvasGroup.alpha = 0;
        root.SetActive(true);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // A newly attached view starts hidden and waits for Play.
        root.SetActive(false);
    }

    protected override void OnUpdate()
    {
        // Also leaves when there is no presenter at all.
        if (_presenter is not { isPlaying: true })
            return;

        _elapsed += Time.deltaTime;
        // The curve runs from 0 to 1 and the time is scaled to it. With 3 seconds the banner is
        // fully visible after 0.18 s (0.06 × 3), starts to fade at 2.64 s (0.88 × 3) and is gone
        // at 3 s. Min holds a late frame at the end of the curve, so 3.02 s still counts as 1.
        canvasGroup.alpha = alphaCurve.At(Math.Min(1, _elapsed / duration));
        if (_elapsed < duration)
            return;

        root.SetActive(false);
        // Comes last: from here on the presenter may start the next banner, which shows the root
        // again.
        _presenter.OnPlayed();
    }
}

/// <summary>What has changed: its name, and the values before and after.</summary>
public sealed class BannerParameterInfoView : Component
{
    public required TextLabel nameLabel { get; init; }
    public required TextLabel prevValueLabel { get; init; }
    public required TextLabel nextValueLabel { get; init; }

    public static BannerParameterInfoView Build()
    {
        // The arrow never changes, so the row keeps no reference to it; it only stands between the
        // old and the new value.
        var arrow = PanelParts.Sign(Sign.Next, ColorProvider.Get(Colors.Default.GreenLight));
        arrow.rect.sizeDelta = new Vector2(26);
        var row = new BannerParameterInfoView
        {
            nameLabel = PanelParts.Text(Ink.Body, fit: TextFit.Free), prevValueLabel = PanelParts.Text(Ink.Strong, fit: TextFit.Free),
            nextValueLabel = PanelParts.Text(Ink.Strong with { color = ColorProvider.Get(Colors.Default.GreenLight) }, fit: TextFit.Free),
        };
        _ = new SceneObject("Parameter")
        {
            parts = { row, new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new Vector2(0.5f) } },
            children = { row.nameLabel.sceneObject, row.prevValueLabel.sceneObject, arrow.sceneObject, row.nextValueLabel.sceneObject },
        };
        return row;
    }

    public void Show(BannerParameter parameter) =>
        (nameLabel.text, prevValueLabel.text, nextValueLabel.text) = (parameter.title, parameter.prev, parameter.next);
}
