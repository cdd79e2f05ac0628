/*
 * Shows a star and the style points in the header of the station window. The popup's presenter
 * gets the text from Read, and its view hands it to Show, with an empty text meaning that there is
 * nothing to show.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>How fine the home is: benches ask for that.</summary>
public sealed class StylePointsView : TarvexAsset
{
    public required TextLabel stylePtsLabel { get; init; }

    public static StylePointsView Build()
    {
        var star = PanelParts.Sign(Sign.Star, ColorProvider.Get(Colors.Default.Orange));
        star.rect.sizeDelta = new Vector2(32);
        var view = new StylePointsView { stylePtsLabel = PanelParts.Text(Ink.Strong, fit: TextFit.Free) };
        // Needs no variable: callers reach it through the view's sceneObject.
        _ = new SceneObject("Style points")
        {
            parts = { view, new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(1, 0.5f) } },
            children = { star, view.stylePtsLabel },
        };
        return view;
    }

    /// <summary>Empty elsewhere.</summary>
    public static string Read(ITarvexWorld world) => world.me.IsAtHome() ? world.buildings.GetStylePoints().ToStringWithSeparatedThousandths() : "";

    public void Show(string points)
    {
        // Hides the star along with the number.
        sceneObject.SetActive(points != "");
        stylePtsLabel.text = points;
    }
}
