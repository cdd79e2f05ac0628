using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib.Kit;

/// <summary>A panel in the middle of the screen with sign, title and close button. Most popups are one.</summary>
public sealed class Window
{
    private const float HeaderHeight = 88;

    /// <param name="size">One of the three sizes of popups.</param>
    public Window(Vector2 size, Sign sign)
    {
        root = new SceneObject("Window").Hanging(new Vector2(0.5f), size);
        root.children.Add(PanelParts.Panel().Everywhere());

        var rest = new Rect(0, 0, size.X, size.Y);
        var header = rest.CutTop(HeaderHeight).Inset(Spacing.Xl, 0);
        content = rest.Inset(Spacing.Xl, Spacing.L);
        closeButton = ButtonParts.IconButton(Kit.Sign.Close);
        root.children.Add(closeButton.sceneObject.At(Rect.Around(header.CutRight(Spacing.Touch, Spacing.M).center, Spacing.Touch, Spacing.Touch)));
        this.sign = PanelParts.Sign(sign, ColorProvider.Get(Colors.Default.GreenLight));
        root.children.Add(this.sign.sceneObject.At(Rect.Around(header.CutLeft(40, Spacing.M).center, 44, 44)));
        title = PanelParts.Text(Ink.Title);
        root.children.Add(title.sceneObject.At(header));
        root.children.Add(PanelParts.Seam().sceneObject.At(new Rect(content.x, HeaderHeight - 2, content.width, 4)));
    }

    /// <summary>The view belongs onto it.</summary>
    public SceneObject root { get; }

    /// <summary>What is left for everything else, counted from the upper left corner of the window.</summary>
    public Rect content { get; }

    public Image sign { get; }
    public TextLabel title { get; }
    public TarvexButton closeButton { get; }
}
