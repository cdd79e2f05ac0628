using System.Numerics;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.ui;

/// <summary>A canvas of 1920 x 1080 units on as many pixels, and a pointer to use it with.</summary>
public abstract class CanvasTests : ToolkitTests
{
    protected const float FrameSeconds = 0.1f;

    protected SceneObject canvas { get; private set; } = null!;

    [SetUp]
    public void OpenCanvas()
    {
        Screen.Resize(1920, 1080);
        canvas = new SceneObject("Canvas") { parts = { new Canvas() } };
        Controls.input = new InputState { pointer = new Vector2(-1) };
        Loop.Step(FrameSeconds);
    }

    /// <summary>Adds an object whose upper left corner lies at a place counted from the screen's.</summary>
    protected SceneObject Add(float x, float y, float width, float height, params Component[] parts)
    {
        var thing = new SceneObject
        {
            rect = { anchor = new Vector2(0, 1), anchoredPosition = new Vector2(x, -y), sizeDelta = new Vector2(width, height) },
        };
        foreach (var part in parts)
            thing.Add(part);
        canvas.children.Add(thing);
        return thing;
    }

    /// <summary>Frames in which the pointer does something at a place of the screen.</summary>
    protected static void MoveTo(float x, float y) => Act(x, y);

    protected static void Press(float x, float y) => Act(x, y, true);

    protected static void Release(float x, float y) => Act(x, y, false);

    private static void Act(float x, float y, params bool[] buttons)
    {
        var input = Controls.input;
        input.pointer = new Vector2(x, y);
        input.pointerEvents.AddRange(buttons.Select(isDown => new PointerEvent(0, isDown, input.pointer)));
        Loop.Step(FrameSeconds);
        input.Clear();
    }
}
