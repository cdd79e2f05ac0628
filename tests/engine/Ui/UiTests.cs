/*
 * Gives the interface tests a canvas, a pointer and a way to read what is drawn. OpenCanvas sets
 * all of it up before each test. The pointer methods go through Act, which fills the shared
 * Controls.input and runs one frame; Draw and Quads run a frame too and then collect the vertices.
 * Time therefore passes with each such call, which matters to tests of movement.
 */
using System.Numerics;
using Vessel.Input;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Tests.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Vessel.Tests.Ui;

/// <summary>A canvas of 1920 x 1080 units on as many pixels, and the quads that it gives.</summary>
public abstract class UiTests : SceneTests
{
    private static readonly SpriteSheet Sprites = CreateSprites();
    private static readonly FontSet Fonts = new(FontPackage.Load("Inter-Medium"), FontPackage.Load("Inter-Bold"));

    private readonly QuadList _quads = new(Sprites, Fonts);

    protected SceneObject canvas { get; private set; } = null!;

    [SetUp]
    public void OpenCanvas()
    {
        UiWorld.Open(Sprites, Fonts);
        Screen.Resize(1920, 1080);
        canvas = new SceneObject("Canvas") { parts = { new Canvas() } };
        // The pointer starts outside the screen, so it lies over nothing until a test moves it.
        Controls.input = new InputState { pointer = new Vector2(-1) };
        Loop.Step(1);
    }

    /// <summary>Frames in which the pointer does something at a place of the screen.</summary>
    protected static void MoveTo(float x, float y) => Act(x, y);

    protected static void Press(float x, float y) => Act(x, y, true);

    protected static void Release(float x, float y) => Act(x, y, false);

    /// <summary>Both in one frame.</summary>
    protected static void Click(float x, float y) => Act(x, y, true, false);

    /// <summary>
    /// Each flag becomes a pointer event in the order given: none only moves, true presses, false
    /// lets go. The input is cleared again after the frame, or the next one would see the same
    /// events once more.
    /// </summary>
    private static void Act(float x, float y, params bool[] buttons)
    {
        var input = Controls.input;
        input.Clear();
        input.pointer = new Vector2(x, y);
        input.pointerEvents.AddRange(buttons.Select(isDown => new PointerEvent(0, isDown, input.pointer)));
        Loop.Step(0.1f);
        input.Clear();
    }

    /// <summary>An object whose upper left corner lies at a place counted from the screen's.</summary>
    protected static SceneObject At(float x, float y, float width, float height, params Component[] parts)
    {
        var thing = new SceneObject
        {
            rect = { anchor = new Vector2(0, 1), anchoredPosition = new Vector2(x, -y), sizeDelta = new Vector2(width, height) },
        };
        foreach (var part in parts)
            thing.Add(part);
        return thing;
    }

    /// <summary>
    /// A quad is four vertices in a row, so the list falls into groups of four.
    /// </summary>
    protected static UiVertex[][] Quads(QuadList list) => [.. list.vertices.ToArray().Chunk(4)];

    /// <summary>One frame, and the smallest rectangle around each of its quads.</summary>
    protected Rect[] Draw() => [.. Quads().Select(Around)];

    protected UiVertex[][] Quads()
    {
        Loop.Step(0.1f);
        _quads.Begin((int)Screen.size.X, (int)Screen.size.Y);
        UiWorld.Draw(_quads);
        return Quads(_quads);
    }

    private static Rect Around(UiVertex[] quad)
    {
        var min = quad.Select(corner => corner.position).Aggregate(Vector2.Min);
        var size = quad.Select(corner => corner.position).Aggregate(Vector2.Max) - min;
        // Rounding to hundredths lets tests compare whole rectangles for equality despite float
        // errors. A turned quad gives the box around it.
        return new Rect(MathF.Round(min.X, 2), MathF.Round(min.Y, 2), MathF.Round(size.X, 2), MathF.Round(size.Y, 2));
    }

    private static SpriteSheet CreateSprites()
    {
        var sprites = new SpriteSheet();
        // The painter's function ignores the point it is given, so both sprites are the same all
        // over; only "card" has a border.
        sprites.Add("coin", new ShapePainter(32, 32).Fill(_ => -1, Rgba.White));
        sprites.Add("card", new ShapePainter(32, 32).Fill(_ => -1, Rgba.White), border: 10);
        return sprites;
    }
}
