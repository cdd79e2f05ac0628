/*
 * Draws the upper part shared by the clan, collection and upgrade panels: a picture, a name, a
 * description and a badge for gained style points. Build creates the objects inside the place it
 * is given, and the caller adds the returned head to its own tree. Show must be called afterwards
 * to fill it with a building and its next tier.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Shows what a building can become.</summary>
public sealed class NextTierHead : TarvexAsset
{
    /// <summary>
    /// Holds a picture of 256, a gap, a title of 40, and the description in what remains. Callers
    /// reserve this height, so it has to grow with the content.
    /// </summary>
    public const float Height = 412;

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required Image benchIcon { get; init; }
    public required TextLabel titleLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required SceneObject addedStylePtsRoot { get; init; }
    public required TextLabel addedStylePtsLabel { get; init; }

    public static NextTierHead Build(Rect place)
    {
        var (badge, points) = PanelParts.SignBadge(Sign.Star);
        var head = new NextTierHead
        {
            benchIcon = PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White), titleLabel = PanelParts.Text(Ink.Heading),
            descLabel = PanelParts.Paragraph(Ink.Small), addedStylePtsLabel = points,
            addedStylePtsRoot = badge,
        };
        // Children are measured from the head's own corner, so only the size of the place is used
        // here; its position is applied at the end.
        var rest = new Rect(0, 0, place.width, place.height);
        var picture = rest.CutTop(256, Spacing.M);
        // The object isn't kept in a variable because the head is one of its parts and leads back
        // to it.
        _ = new SceneObject("Next")
        {
            parts = { head },
            children =
            {
                PanelParts.Fill(KitColors.Black, Round.Card).sceneObject.At(picture), head.benchIcon.sceneObject.At(Rect.Around(picture.center, 224, 224)),
                new SceneObject("Badges") { parts = { new StackLayout { isHorizontal = true } }, children = { head.addedStylePtsRoot } }
                    .At(picture.Inset(Spacing.M, Spacing.M) with { height = 36 }),
                head.titleLabel.sceneObject.At(rest.CutTop(40)), head.descLabel.sceneObject.At(rest),
            },
        }.At(place);
        return head;
    }

    /// <param name="next">What the building becomes.</param>
    public void Show(ITarvexFieldEntity building, ITarvexBuildingInfoEntity next)
    {
        // Missing points count as 0, for either tier.
        var (stylePoints, before) = (next.stylePoints?.val ?? 0, building.GetBuildingInfo()?.stylePoints?.val ?? 0);
        benchIcon.sprite = _lazyView.instance!.sprites.Get(next.icon?.name ?? "");
        (titleLabel.text, descLabel.text) = next.GetNameAndDesc();
        // The badge tells the gain, not the total: from 100 to 150 it says "+50". With an equal or
        // lower number it is hidden and its text emptied, so no negative gain is shown.
        addedStylePtsRoot.SetActive(stylePoints > before);
        addedStylePtsLabel.text = stylePoints > before ? $"+{(stylePoints - before).ToStringWithSeparatedThousandths()}" : "";
    }
}
