using System.Numerics;
using Vessel.Scene;
using Vessel.Ui;

namespace Vessel.Input;

/// <summary>The mouse or a finger, as the things under it see it. Places are in pixels from the screen's upper left corner.</summary>
public sealed class Pointer
{
    public Vector2 position { get; internal set; }

    /// <summary>How far it has moved since the last event.</summary>
    public Vector2 delta { get; internal set; }
    public Vector2 pressPosition { get; internal set; }

    /// <summary>When it went down, by the game's clock. In a slow frame that may have been at any time since the one before.</summary>
    public (double earliest, double latest) pressTime { get; internal set; }

    /// <summary>The press was taken away, for example by another window: it must lead to nothing.</summary>
    public bool isCancelled { get; internal set; }

    public bool isDown { get; internal set; }
    public Vector2 wheel { get; internal set; }

    /// <summary>What is being dragged.</summary>
    public SceneObject? dragged { get; internal set; }

    /// <summary>The topmost graphic under it.</summary>
    public SceneObject? over { get; internal set; }

    /// <summary>Its place in the world of the UI.</summary>
    public Vector3 world => Screen.ToUi(position);
}
