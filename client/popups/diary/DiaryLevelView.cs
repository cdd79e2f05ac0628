/*
 * Draws the header of the diary: a medal with the level, the time left, the points and a bar.
 * Build places the parts in a given area and returns the view, through which the caller reaches
 * the scene object. OnChanged copies the texts and the bar value that DiaryLevelPresenter has
 * prepared.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class DiaryLevelView : TarvexView<DiaryLevelPresenter>
{
    public required TextLabel levelLabel { get; init; }
    public required TextLabel pointsLabel { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required Image progressbar { get; init; }

    public static DiaryLevelView Build(Rect area)
    {
        var bar = PanelParts.Fill(ColorProvider.Get(Colors.Default.Orange), Round.Small);
        bar.fill = ImageFill.Right;
        var view = new DiaryLevelView
        {
            levelLabel = PanelParts.Text(Ink.Heading with { color = KitColors.Black }, TextAlign.Center),
            pointsLabel = PanelParts.Text(Ink.Body, TextAlign.Right),
            timerLabel = PanelParts.Text(Ink.Strong), progressbar = bar,
        };
        // The presenter paints the time white or red inside the text, so the label has to read the
        // colour tags.
        view.timerLabel.hasTags = true;

        // The children are placed relative to this object, so just the size of the area is kept
        // and its position dropped.
        area = new Rect(0, 0, area.width, area.height);
        var back = PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Card).sceneObject.Everywhere();
        area = area.Inset(Spacing.L, Spacing.M);
        // As wide as the area is high, which makes a square. It is cut first, so the texts and the
        // bar begin to the right of it.
        var medal = area.CutLeft(area.height, Spacing.L);
        var texts = area.CutTop(40);
        // Timer and points share one strip, the points aligned right. The black track cuts 20 off
        // the bottom of area; after that area.bottom is where the strip begins, and the orange bar
        // is laid over the same 20.
        _ = new SceneObject("Level")
        {
            parts = { view },
            children =
            {
                back, PanelParts.Picture("circle", ColorProvider.Get(Colors.Default.Orange)).sceneObject.At(medal), view.levelLabel.sceneObject.At(medal),
                view.timerLabel.sceneObject.At(texts), view.pointsLabel.sceneObject.At(texts),
                PanelParts.Fill(KitColors.Black, Round.Small).sceneObject.At(area.CutBottom(20)),
                bar.sceneObject.At(area with { y = area.bottom, height = 20 }),
            },
        };
        return view;
    }

    public override void OnChanged()
    {
        (levelLabel.text, pointsLabel.text, timerLabel.text) = (_presenter.levelLabel, _presenter.pointsText, _presenter.timerText);
        progressbar.fillAmount = _presenter.pointsValue;
    }
}
