using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Darkens the screen around one window or two, and stops touches there.</summary>
public sealed class DarknessFrame : Component
{
    private const float FadeSeconds = 0.3f;
    private const float Margin = 12;

    // Two windows side by side, one a little higher, have that many rectangles around them.
    private const int MostParts = 9;

    private float _alpha;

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
            parts = [.. Enumerable.Range(0, MostParts).Select(_ => BuildPart())], group = new CanvasGroup(), catcher = cover.sceneObject.Add<TarvexButton>(),
        };
        var root = new SceneObject("Darkness") { parts = { frame, frame.group }, children = { cover } }.Everywhere();
        foreach (var part in frame.parts)
            root.children.Add(part);
        root.SetActive(false);
        return frame;
    }

    /// <param name="window">Counted from the upper left corner.</param>
    /// <param name="other">What is dragged to the window lies there.</param>
    public void Show(Rect window, Rect? other, Vector2 screen, bool isCaught)
    {
        sceneObject.SetActive(true);
        var all = new Rect(0, 0, screen.X, screen.Y);
        var (left, right) = (window.Inset(-Margin).Intersect(all), (other ?? window).Inset(-Margin).Intersect(all));
        catcher.sceneObject.SetActive(isCaught);
        catcher.sceneObject.At(left);
        if (left.x > right.x)
            (left, right) = (right, left);

        // Row by row, each as high as its windows stay the same.
        Span<float> rows = [0, left.y, left.bottom, right.y, right.bottom, screen.Y];
        rows.Sort();
        var used = 0;
        for (var i = 1; i < rows.Length; i++)
        {
            var (top, bottom, x) = (rows[i - 1], rows[i], 0f);
            foreach (var hole in (ReadOnlySpan<Rect>)[left, right, new Rect(screen.X, 0, 0, screen.Y)])
            {
                if (hole.y >= bottom || hole.bottom <= top)
                    continue;
                if (hole.x > x && bottom > top)
                    Cover(ref used, new Rect(x, top, hole.x - x, bottom - top));
                x = MathF.Max(x, hole.right);
            }
        }

        for (; used < parts.Length; used++)
            parts[used].SetActive(false);
    }

    protected override void OnEnabled() => group.alpha = _alpha = 0;

    protected override void OnUpdate()
    {
        _alpha = MathF.Min(1, _alpha + Time.unscaledDeltaTime / FadeSeconds);
        group.alpha = _alpha;
    }

    private void Cover(ref int used, Rect place)
    {
        parts[used].SetActive(true);
        parts[used++].At(place);
    }

    private static SceneObject BuildPart()
    {
        var part = PanelParts.Fill(KitColors.Black.Fade(0.6f));
        part.isTouchable = true;
        return part.sceneObject;
    }
}
