using System.Numerics;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Texels along the edge of a map.</summary>
public enum Dimension { X256 = 256, X512 = 512, X1024 = 1024, X2048 = 2048, X4096 = 4096, X8192 = 8192, X16384 = 16384 }

/// <summary>Looks down on the lamps of a place and tells all surfaces where their light falls.</summary>
public sealed class LightmapPainter : Component
{
    private const float Height = 10;
    private const float Depth = 40;

    private static readonly int LightMapTex = ShaderProperty.IdOf("_LightMapTex");
    private static readonly int LightMapTexPlace = ShaderProperty.IdOf("_LightMapTex_ST");
    private static readonly int LightMapFactor = ShaderProperty.IdOf("_LightMapFactor");
    private static readonly int LightMapSpread = ShaderProperty.IdOf("_LightMapSpread");
    private static readonly int AdditiveFactor = ShaderProperty.IdOf("_AdditiveFactor");
    private static readonly int EmissionIntensity = ShaderProperty.IdOf("_emissionIntensity");

    private Camera? _renderCamera;

    /// <summary>The layers on which lamps draw their light.</summary>
    public uint layers { get; set; }

    /// <summary>The map lies around it. Without it there is none.</summary>
    public Transform? follow { get; set; }

    /// <summary>From the middle of the map to its upper edge, in metres.</summary>
    public float size { get; set; } = 25;
    public Dimension dimension { get; set; } = Dimension.X512;

    /// <summary>How many times narrower than high the map is.</summary>
    public int aspect { get; set; } = 1;
    public float lightFactor { get; set; } = 1;

    /// <summary>Lamps light what lies above the first height. Their light fades from the second on and ends at the third.</summary>
    public Vector3 lightSpread { get; set; } = new(0, 1, 2);
    public float lightIntensity { get; set; } = 1;

    /// <summary>Factors and offsets that lead from x and z of the world into the map.</summary>
    public Vector4 renderVector { get; private set; }

    public void Apply(WeatherConfig config, float hour)
    {
        lightIntensity = config.lightmapIntencity.At(hour);
        RenderWorld.globals.Set(AdditiveFactor, config.additiveIntencity.At(hour));
        RenderWorld.globals.Set(EmissionIntensity, config.emissionIntencity.At(hour));
    }

    protected override void OnDisabled()
    {
        RenderWorld.globals.Switch(ShaderGlobals.LightMap, false);
        RenderWorld.globals.SetTexture(LightMapTex, null);
        _renderCamera?.sceneObject.Destroy();
        _renderCamera = null;
    }

    // Whom it follows has moved by now, and nothing is drawn yet.
    protected override void OnLateUpdate()
    {
        // In each frame, since the painter of the scene before may leave later than this one enters.
        RenderWorld.globals.Switch(ShaderGlobals.LightMap, true);
        if (follow is null)
            return;

        _renderCamera ??= CreateCamera();
        var place = follow.position;
        _renderCamera.transform.position = place + new Vector3(0, Height, 0);
        // The sun outshines all lamps.
        _renderCamera.isEnabled = lightIntensity > 0;
        (_renderCamera.flatSize, _renderCamera.layers) = (size, layers);

        var scale = new Vector2(aspect, 1) / (2 * size);
        renderVector = new Vector4(scale.X, scale.Y, 0.5f - place.X * scale.X, 0.5f - place.Z * scale.Y);
        var globals = RenderWorld.globals;
        globals.SetTexture(LightMapTex, _renderCamera.texture);
        globals.Set(LightMapTexPlace, renderVector);
        globals.Set(LightMapFactor, new Vector4(lightFactor, lightIntensity, 0, 0));
        globals.Set(LightMapSpread, new Vector4(lightSpread, 0));
    }

    private Camera CreateCamera()
    {
        var camera = new Camera { texture = new RenderTexture("Lightmap", (int)dimension / aspect, (int)dimension), near = 0, far = Depth };
        var owner = new SceneObject("_Lightmap Camera") { parts = { camera } };
        owner.transform.rotation = Projection.Euler(90, 0);
        return camera;
    }
}
