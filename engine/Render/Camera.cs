using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Vessel.Render;

/// <summary>Looks along the z axis of its object.</summary>
public sealed class Camera : Component
{
    private readonly Viewpoint _viewpoint = new();

    /// <summary>From top to bottom, in degrees.</summary>
    public float fieldOfView { get; set; } = 38;

    /// <summary>Without perspective: half the height of what it shows; otherwise 0.</summary>
    public float flatSize { get; set; }
    public float near { get; set; } = 1;
    public float far { get; set; } = 100;

    /// <summary>The layers that it shows, one bit each.</summary>
    public uint layers { get; set; } = uint.MaxValue;

    /// <summary>Layers of figures that it shows through whatever hides them, in one colour.</summary>
    public uint xRayLayers { get; set; }
    public Rgba xRayColor { get; set; }

    /// <summary>Of several cameras the screen shows the one with the highest.</summary>
    public int order { get; set; }

    /// <summary>A sprite that it draws instead of the screen.</summary>
    public Picture? target { get; set; }

    /// <summary>An image for shaders that it draws instead of the screen.</summary>
    public RenderTexture? texture { get; set; }

    /// <summary>How often it draws the target: 1 is each frame. A map is quick enough with every fourth.</summary>
    public int interval { get; set; } = 1;

    internal long nextPicture { get; set; }

    /// <summary>The shadows lie around this object, by default around the middle of the picture.</summary>
    public Transform? focus { get; set; }

    public Viewpoint viewpoint
    {
        get
        {
            (_viewpoint.position, _viewpoint.rotation) = (transform.position, transform.rotation);
            (_viewpoint.fovY, _viewpoint.flatSize, _viewpoint.near, _viewpoint.far) = (fieldOfView, flatSize, near, far);
            return _viewpoint;
        }
    }

    /// <summary>What lies under a pixel of the screen.</summary>
    public Ray ScreenRay(Vector2 pixel) => viewpoint.ScreenRay(pixel, Screen.size);

    protected override void OnEnabled() => RenderWorld.cameras.Add(this);

    protected override void OnDisabled() => RenderWorld.cameras.Remove(this);
}
