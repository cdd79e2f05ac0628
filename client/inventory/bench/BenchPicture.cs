/*
 * Draws a bench's icon on a dark card with its description below. Build makes the layout for an
 * icon size, and Show fills in text and sprite from the presenter. The place given to Build should
 * be as tall as GetHeight says for the same icon size, or the text loses its room.
 */
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Shows a bench and says what it is good for.</summary>
public sealed class BenchPicture : TarvexAsset
{
    private const float IconSize = 160;

    public static readonly float Height = GetHeight(IconSize);

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required Image benchIcon { get; init; }
    public required TextLabel benchDescLabel { get; init; }

    /// <summary>With two lines of text.</summary>
    public static float GetHeight(float iconSize) => iconSize + 2 * Spacing.M + Spacing.M + 60;

    public static BenchPicture Build(Rect place, float iconSize = IconSize)
    {
        var picture = new BenchPicture
        {
            benchIcon = PanelParts.Picture(Const.Sprites.UiCraft, KitColors.White), benchDescLabel = PanelParts.Paragraph(Ink.Small),
        };
        var rest = new Rect(0, 0, place.width, place.height);
        // The icon keeps a margin of Spacing.M on each side; what remains below the gap goes to
        // the text.
        var well = rest.CutTop(iconSize + 2 * Spacing.M, Spacing.M);
        _ = new SceneObject("Bench")
        {
            parts = { picture },
            children =
            {
                PanelParts.Fill(KitColors.Black, Round.Card).sceneObject.At(well),
                picture.benchIcon.sceneObject.At(Rect.Around(well.center, iconSize, iconSize)), picture.benchDescLabel.sceneObject.At(rest),
            },
        }.At(place);
        return picture;
    }

    public void Show(BenchPanelPresenter presenter)
    {
        benchDescLabel.text = presenter.benchDescLabel;
        // The sprites come from the app view, which must exist by now.
        benchIcon.sprite = _lazyView.instance!.sprites.Get(presenter.benchIconName);
    }
}
