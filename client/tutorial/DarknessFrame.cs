using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Darkens the screen around a window, and stops touches there.</summary>
public sealed class DarknessFrame : Component
{
    private const float FadeSeconds = 0.3f;
    private const float Margin = 12;

    private float _alpha;

    /// <summary>Below, to the right, above and to the left of the window.</summary>
    public required SceneObject[] parts { get; init; }

    public required CanvasGroup group { get; init; }

    /// <summary>Lies in the window, if what one sees there is not to be used.</summary>
    public required TarvexButton catcher { get; init; }

    public static DarknessFrame Build()
    {
        var cover = PanelParts.Fill(default);
        cover.isTouchable = true;
        var frame = new DarknessFrame
        {
            parts = [.. Enumerable.Range(0, 4).Select(_ => BuildPart())], group = new CanvasGroup(), catcher = cover.sceneObject.Add<TarvexButton>(),
        };
        var root = new SceneObject("Darkness") { parts = { frame, frame.group }, children = { cover } }.Everywhere();
        foreach (var part in frame.parts)
            root.children.Add(part);
        root.SetActive(false);
        return frame;
    }

    /// <param name="window">Counted from the upper left corner.</param>
    public void Show(Rect window, Vector2 screen, bool isCaught)
    {
        sceneObject.SetActive(true);
        var hole = window.Inset(-Margin).Intersect(new Rect(0, 0, screen.X, screen.Y));
        parts[0].At(new Rect(0, hole.bottom, screen.X, screen.Y - hole.bottom));
        parts[1].At(new Rect(hole.right, hole.y, screen.X - hole.right, hole.height));
        parts[2].At(new Rect(0, 0, screen.X, hole.y));
        parts[3].At(new Rect(0, hole.y, hole.x, hole.height));
        catcher.sceneObject.SetActive(isCaught);
        catcher.sceneObject.At(hole);
    }

    protected override void OnEnabled() => group.alpha = _alpha = 0;

    protected override void OnUpdate()
    {
        _alpha = MathF.Min(1, _alpha + Time.unscaledDeltaTime / FadeSeconds);
        group.alpha = _alpha;
    }

    private static SceneObject BuildPart()
    {
        var part = PanelParts.Fill(KitColors.Black.Fade(0.6f));
        part.isTouchable = true;
        return part.sceneObject;
    }
}
