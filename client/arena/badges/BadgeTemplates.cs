/*
 * Registers the builders of four arena templates: nick badge, workbench badge, progress bar and
 * grenade timer. Each builder first makes its texts and bars, then has Float create a root, put
 * the view on it and hang the parts below. The views reach their parts only through the fields
 * filled here, so a new field in a view needs its value in the builder too. Row and BuildBar place
 * parts relative to the middle of that root.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Assets;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>Builds what floats over the arena: names, bars and timers.</summary>
internal static class BadgeTemplates
{
    /// <summary>
    /// Height of a row, and also the step from one row to the next: the names of the nick badge lie
    /// at 20, the clan at 20 + 26 = 46.
    /// </summary>
    private const float TextHeight = 26;

    private static readonly Vector2 Middle = new(0.5f);

    /// <summary>
    /// A name must lead to a builder that adds the view type its takers ask for. ProgressBar, for
    /// example, is taken as ArenaProgressView, so BuildProgress has to create just that.
    /// </summary>
    public static void Add()
    {
        Add(Const.FetchablesAssets.Templates.ArenaNickBadgeView, BuildNick);
        Add(Const.FetchablesAssets.Templates.ArenaWorkbenchBadgeView, BuildWorkbench);
        Add(Const.FetchablesAssets.Templates.ProgressBar, BuildProgress);
        Add(Const.FetchablesAssets.Templates.GrenadeTimer, BuildTimer);
    }

    /// <summary>
    /// Hands over the builder itself and does not run it, so nothing is built at this point.
    /// </summary>
    private static void Add(string name, Func<SceneObject> build) => AssetCatalogue.Add(new Template(name, build), Const.FetchablesLabels.Arena);

    private static SceneObject BuildNick()
    {
        var (nick, clan, power) = (Write(Ink.Small), Write(Ink.Small), Write(Ink.SmallStrong));
        var wins = PanelParts.Text(Ink.SmallStrong with { color = KitColors.Black }, TextAlign.Center, fit: TextFit.Free);
        var winBadge = PanelParts.Badge(ColorProvider.Get(Colors.Default.Orange), PanelParts.Sign(Sign.Trophy, KitColors.Black), wins);
        // White is only a start, since SetColors tints the bar red or green later.
        var (bar, health) = BuildBar(new Vector2(82, 10), KitColors.White);
        // The same image serves as barImage and barMask: it takes the colour and is also what gets
        // shortened. The power label is its own panel here, so hiding the panel hides just the
        // number.
        return Float(view => new ArenaNickBadgeView
        {
            root = view, nickLabel = nick, clanLabel = clan, powerLabel = power, powerPanel = power.sceneObject, barImage = health, barMask = health,
            lbBadgeRoot = winBadge, lbBadgeLabel = wins,
        }, bar, Row(20, nick.sceneObject, power.sceneObject, winBadge), Row(20 + TextHeight, clan.sceneObject));
    }

    private static SceneObject BuildWorkbench()
    {
        var ink = Ink.SmallStrong with { color = KitColors.Black };
        var (timer, done) = (PanelParts.Text(ink, fit: TextFit.Free), PanelParts.Text(ink, fit: TextFit.Free));
        // The view gets each plate along with its label, so that plate and text can be shown or
        // hidden as one. Both plates share a row, which is only as wide as what is visible.
        var running = PanelParts.Badge(ColorProvider.Get(Colors.Default.Orange), timer);
        var ready = PanelParts.Badge(ColorProvider.Get(Colors.Default.GreenLight), done);
        return Float(view => new ArenaWorkbenchBadgeView
        {
            root = view, timerRoot = running, timerLabel = timer, doneRoot = ready, doneLabel = done,
        }, Row(0, running, ready));
    }

    private static SceneObject BuildProgress()
    {
        // The view needs no root here, because the system that moves the bar sets the position of
        // the view's own transform.
        var (bar, mask) = BuildBar(new Vector2(120, 14), ColorProvider.Get(Colors.Default.Orange));
        return Float(_ => new ArenaProgressView { barMask = mask }, bar);
    }

    private static SceneObject BuildTimer()
    {
        var seconds = PanelParts.Text(Ink.Heading, TextAlign.Center, fit: TextFit.Free);
        var plate = PanelParts.Picture("circle", ColorProvider.Get(Colors.Default.Red)).sceneObject.Hanging(Middle, new Vector2(48));
        // The text is spread over the whole plate and centred, so the seconds stay in the middle
        // of the circle whether they have one digit or two.
        plate.children.Add(seconds.sceneObject.Everywhere());
        return Float(view => new ArenaExplodeTimerView { root = view, timerLabel = seconds }, plate);
    }

    /// <summary>Something without a size of its own, so that its parts lie around its place.</summary>
    private static SceneObject Float(Func<Transform, Component> createView, params ReadOnlySpan<SceneObject> parts)
    {
        // The view is created with the transform of this root. Moving it therefore moves all parts
        // at once, and their offsets stay as they were built.
        var badge = new SceneObject();
        badge.rect.size = Vector2.Zero;
        badge.Add(createView(badge.transform));
        foreach (var part in parts)
            badge.children.Add(part);
        return badge;
    }

    private static TextLabel Write(Ink ink) => PanelParts.Text(ink.onPicture, TextAlign.Center, fit: TextFit.Free);

    /// <summary>As wide as what it shows at the moment.</summary>
    private static SceneObject Row(float height, params ReadOnlySpan<SceneObject> parts)
    {
        var row = new SceneObject("Row")
        {
            parts = { new StackLayout { isHorizontal = true, spacing = Spacing.S, align = Middle }, new SizeFitter { fitsWidth = true, fitsHeight = false } },
        };
        foreach (var part in parts)
            row.children.Add(part);
        // The zero width is only a beginning, which the SizeFitter replaces by the width of the
        // contents; the height stays at 26 because fitsHeight is off.
        return row.Hanging(Middle, new Vector2(0, TextHeight), new Vector2(0, height));
    }

    /// <summary>
    /// Returns two things for two uses: the dark bar goes into the badge, while the coloured share
    /// inside it goes to the view, which sets its length.
    /// </summary>
    private static (SceneObject bar, Image share) BuildBar(Vector2 size, Rgba color)
    {
        var (bar, share) = (PanelParts.Fill(KitColors.Black.Fade(0.8f)).sceneObject, PanelParts.Fill(color));
        // Gives the image a direction to fill in, which SetFillAmount needs to shorten it.
        share.fill = ImageFill.Right;
        bar.children.Add(share.sceneObject.Everywhere(2));
        return (bar.Hanging(Middle, size), share);
    }
}
