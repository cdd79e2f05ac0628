using System.Numerics;
using Vessel.Maths;
using Vessel.Ui;

namespace Vessel.Render;

/// <summary>Everything that one picture shows. The game fills it, the renderer reads it; neither knows the other.</summary>
public sealed class Frame(QuadList ui, SpriteSheet sprites)
{
    public Viewpoint camera { get; } = new();
    public Lighting lighting { get; set; } = new();
    public List<DrawItem> items { get; } = [];
    public EffectList effects { get; } = new(sprites);

    /// <summary>What lamps throw onto the ground. Only cameras with a <see cref="RenderTexture"/> see it.</summary>
    public EffectList lights { get; } = new(sprites);
    public QuadList ui { get; } = ui;

    /// <summary>Drawn before the rest, so that the UI of the same frame shows them.</summary>
    public List<Picture> pictures { get; } = [];

    /// <summary>Drawn before the world, whose shaders read them.</summary>
    public List<RenderTexture> textures { get; } = [];

    /// <summary>False when nothing of the world is seen, for example behind a full-screen popup.</summary>
    public bool hasWorld = true;

    /// <summary>Low graphics: without shadow map and smooth edges.</summary>
    public bool isLow;

    /// <summary>Without smooth edges, but with all the rest.</summary>
    public bool isRough;

    /// <summary>Which layers the camera shows.</summary>
    public uint layers = uint.MaxValue;

    /// <summary>Figures on these layers show through what hides them.</summary>
    public uint xRayLayers;
    public Rgba xRayColor;

    /// <summary>The shadow map lies around this point.</summary>
    public Vector3 focus;
}
