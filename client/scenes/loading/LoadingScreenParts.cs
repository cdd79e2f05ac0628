/*
 * Creates the objects that a loading screen needs, and leaves it to the view to move and fade
 * them. The constructor builds a root with the cloth and, above it, the content with label and
 * bar. A screen may add its own things to cloth and content, then calls Build to put its view on
 * top.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>What all loading screens are made of: a dark cloth over the whole screen, and a bar at its lower edge.</summary>
public sealed class LoadingScreenParts
{
    public static readonly Rgba ClothColor = ColorProvider.Get(Colors.Default.GreyDark);

    private static readonly Vector2 BarSize = new(560, 14);

    /// <summary>
    /// Sits on the root, so its alpha fades cloth and content together.
    /// </summary>
    public readonly CanvasGroup group = new();
    /// <summary>
    /// Carries the cloth, while expandCanvas carries the content. LoadingScreenView sets this one a
    /// step farther away and one lower in order, so the cloth stays behind the text.
    /// </summary>
    public readonly Canvas shrinkCanvas = new();
    public readonly Canvas expandCanvas = new();
    public readonly TextLabel progressLabel = PanelParts.Text(Ink.SmallStrong, TextAlign.Center);
    public readonly Image progressBar = PanelParts.Fill(ColorProvider.Get(Colors.Default.GreenLight), Round.Small);
    public readonly Image cloth = PanelParts.Fill(ClothColor);
    public readonly SceneObject content;
    public readonly SceneObject root;

    public LoadingScreenParts()
    {
        var bottom = new Vector2(0.5f, 0);
        // Lets LoadingScreenView show progress through fillAmount, from 0 to 1.
        progressBar.fill = ImageFill.Right;

        // Nothing behind it can be touched.
        cloth.isTouchable = true;
        content = new SceneObject("Content")
        {
            parts = { expandCanvas },
            children =
            {
                progressLabel.sceneObject.Hanging(bottom, new Vector2(BarSize.X, 32), new Vector2(0, 104)),
                new SceneObject("Bar")
                {
                    children =
                    {
                        PanelParts.Fill(KitColors.Black, Round.Small).sceneObject.Everywhere(-3),
                        progressBar.sceneObject.Everywhere(),
                    },
                }.Hanging(bottom, BarSize, new Vector2(0, 80)),
            },
        };
        content.rect.Fill();
        root = new SceneObject("Root")
        {
            parts = { group, shrinkCanvas },
            children = { cloth.sceneObject.Everywhere(), content },
        };
    }

    /// <summary>
    /// The view sits above the root, so it can switch the root off without switching itself off.
    /// Call this once per instance, as there is only one root to give away.
    /// </summary>
    public SceneObject Build(Component view) => new() { parts = { view }, children = { root } };
}
