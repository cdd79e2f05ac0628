/*
 * Builds the start screen in code and fills its labels from the presenter. Build lays a title, a
 * problem paragraph and four faint lines into LoadingScreenParts and hands them over with the
 * view. The texts stay as built until the presenter calls OnSessionChanged, which copies them all
 * at once. DrawName paints the same title through a quad list and shares NameInk and NamePlace
 * with Build, so that the title does not jump when the finished screen takes over.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class StartScreenView : LoadingScreenView<StartScreenPresenter>
{
    public const string TemplateName = "StartScreen";
    public const string Name = "Tarvex";

    private static readonly Ink NameInk = Ink.Display with { size = 128 };
    /// <summary>
    /// An offset from the middle of the screen, with y pointing up. Keep x at 0: DrawName subtracts
    /// this vector and would mirror any other x.
    /// </summary>
    private static readonly Vector2 NamePlace = new(0, 90);

    public required TextLabel userIdLabel { get; init; }
    public required TextLabel serverLabel { get; init; }
    public required TextLabel versionLabel { get; init; }
    public required TextLabel sessionLabel { get; init; }
    public required TextLabel problemLabel { get; init; }

    protected override float planeDistance => Const.CanvasDistance.StartLoadingPlaneDistance;
    protected override int layerOrder => Const.OrderInLayer.StartLoadingOrder;

    public static SceneObject Build()
    {
        var parts = new LoadingScreenParts();
        var middle = new Vector2(0.5f);
        var title = PanelParts.Text(NameInk, TextAlign.Center, Name);
        var problem = PanelParts.Paragraph(Ink.Body, TextAlign.Center);
        parts.content.children.Add(title.sceneObject.Hanging(middle, new Vector2(1200, 160), NamePlace));
        parts.content.children.Add(problem.sceneObject.Hanging(middle, new Vector2(1200, 120), new Vector2(0, -80)));

        var lines = new TextLabel[4];
        for (var i = 0; i < lines.Length; i++)
        {
            lines[i] = PanelParts.Text(Ink.Small with { color = KitColors.White.Fade(0.5f) });
            var place = new Vector2(Spacing.Screen, Spacing.Screen + i * 30);
            parts.content.children.Add(lines[i].sceneObject.Hanging(Vector2.Zero, new Vector2(900, 30), place));
        }

        return parts.Build(new StartScreenView
        {
            expandCanvas = parts.expandCanvas, shrinkCanvas = parts.shrinkCanvas, rootCanvasGroup = parts.group, rootTransform = parts.root,
            progressLabel = parts.progressLabel, progressBarMask = parts.progressBar,
            versionLabel = lines[3], userIdLabel = lines[2], serverLabel = lines[1], sessionLabel = lines[0], problemLabel = problem,
        });
    }

    /// <summary>Draws the name of the game before anything is loaded, in the place that it has on the finished screen.</summary>
    /// <param name="letters">Need only have those of the name.</param>
    public static void DrawName(QuadList quads, FontSet letters)
    {
        var label = new Label(letters, new SpriteSheet(), new TextStyle(NameInk.size, NameInk.color, isBold: NameInk.isBold));
        label.Set(Name);
        // Quads count y downwards, hence the minus. On a surface of 1920 by 1080 the middle of the
        // name lands at (960, 450), which is 90 above the centre, as in Build.
        label.Draw(quads, quads.size / 2 - NamePlace, anchor: new Vector2(0.5f));
    }

    public void OnSessionChanged()
    {
        userIdLabel.text = _presenter.userIdLabel;
        serverLabel.text = _presenter.serverLabel;
        versionLabel.text = _presenter.versionLabel;
        sessionLabel.text = _presenter.sessionLabel;
        problemLabel.text = _presenter.problemLabel;
    }
}
