using System.Numerics;
using Vessel.Assets;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;

namespace Vessel.Ui;

/// <summary>All canvases that show at the moment, and what they draw with.</summary>
public static class UiWorld
{
    private const string Blank = "ui_blank";
    private const string Missing = "ui_missing";

    private static readonly List<Canvas> Canvases = [];
    private static SpriteSheet? _sprites;
    private static FontSet? _fonts;
    private static Func<string, bool>? _add;

    public static SpriteSheet sprites => _sprites ?? throw new InvalidOperationException("The UI is not open yet.");
    public static FontSet fonts => _fonts ?? throw new InvalidOperationException("The UI is not open yet.");

    /// <summary>From back to front: by order, then the farther plane first, then as they lie in the scene.</summary>
    internal static List<Canvas> canvases => Canvases;

    /// <summary>A plain white area.</summary>
    internal static Sprite blank { get; private set; }

    /// <param name="add">Adds a sprite to the sheet when it is first asked for; false if nobody knows it.</param>
    public static void Open(SpriteSheet sprites, FontSet fonts, Func<string, bool>? add = null)
    {
        (_sprites, _fonts, _add) = (sprites, fonts, add);
        if (!sprites.TryFind(Blank, out _))
        {
            sprites.Add(Blank, new ShapePainter(4, 4).Fill(_ => -1, Rgba.White));
            sprites.Add(Missing,
                new ShapePainter(32, 32).Fill(_ => -1, Rgba.Hex(0xFF00FF)).Line(Shapes.RoundedBox(new Vector2(16), new Vector2(32), 0), 4, Rgba.Hex(0)));
        }

        // Only its middle, so that no neighbour in the atlas shines in at the edges.
        var painted = sprites[Blank];
        var pixel = painted.uv.width / painted.size.X;
        blank = painted with { uv = painted.uv.Inset(pixel) };
    }

    /// <summary>A name that nobody painted gives a sign that cannot be overlooked, and one line in the log.</summary>
    public static Sprite FindSprite(string name)
    {
        if (TryFindSprite(name, out var sprite))
            return sprite;

        MissingNames.Report($"sprite {name}");
        return sprites[Missing];
    }

    public static bool TryFindSprite(string name, out Sprite sprite)
    {
        var isKnown = sprites.TryFind(name, out var number) || _add?.Invoke(name) == true && sprites.TryFind(name, out number);
        sprite = isKnown ? sprites[number] : default;
        return isKnown;
    }

    /// <summary>Adds everything that shows to the list.</summary>
    public static void Draw(QuadList quads)
    {
        Sort();
        foreach (var canvas in Canvases)
            canvas.Draw(quads);
        quads.ResetPlace();
    }

    /// <summary>The topmost graphic that stops a pointer at a point of the world.</summary>
    internal static SceneObject? FindTop(Vector3 world)
    {
        Sort();
        for (var i = Canvases.Count - 1; i >= 0; i--)
        {
            if (Canvases[i].FindTop(new Vector2(world.X, world.Y)) is { } found)
                return found;
        }

        return null;
    }

    internal static void Add(Canvas canvas) => Canvases.Add(canvas);

    internal static void Remove(Canvas canvas) => Canvases.Remove(canvas);

    /// <summary>They are nearly always in order, so a plain insertion costs least.</summary>
    internal static void Sort()
    {
        for (var i = 1; i < Canvases.Count; i++)
        {
            var canvas = Canvases[i];
            var place = i;
            for (; place > 0 && Compare(Canvases[place - 1], canvas) > 0; place--)
                Canvases[place] = Canvases[place - 1];
            Canvases[place] = canvas;
        }
    }

    private static int Compare(Canvas first, Canvas second)
    {
        if (first.order != second.order)
            return first.order.CompareTo(second.order);

        return first.planeDistance != second.planeDistance
            ? second.planeDistance.CompareTo(first.planeDistance)
            : first.transform.CompareOrder(second.transform);
    }
}
