using System.Numerics;
using Vessel.Scene;

namespace Vessel.Render;

/// <summary>Everything that shows at the moment. Components enter and leave by themselves; the desktop asks for frames.</summary>
public static class RenderWorld
{
    internal static readonly List<Camera> cameras = [];
    internal static readonly List<Light> lights = [];
    internal static readonly List<Renderer> renderers = [];

    public static ShaderGlobals globals { get; } = new();

    /// <summary>Sky, ground and fog; the sun too, while no light shines.</summary>
    public static Lighting lighting { get; set; } = new();

    /// <summary>Whether other cameras take pictures, perhaps of characters that the main one does not see.</summary>
    internal static bool hasOtherViews { get; private set; }

    /// <summary>Drawn with the next frame, once.</summary>
    public static List<Picture> pictures { get; } = [];

    /// <summary>The camera whose picture the screen shows.</summary>
    public static Camera? mainCamera
    {
        get
        {
            Camera? main = null;
            foreach (var camera in cameras)
            {
                if (camera is { target: null, texture: null } && (main is null || camera.order > main.order))
                    main = camera;
            }

            return main;
        }
    }

    /// <summary>Fills the frame with what the main camera sees, and with the pictures that others take.</summary>
    public static void Collect(Frame frame, float aspect)
    {
        frame.items.Clear();
        frame.pictures.Clear();
        frame.textures.Clear();
        frame.pictures.AddRange(pictures);
        pictures.Clear();

        var main = mainCamera;
        frame.isLow = globals.IsOn(ShaderGlobals.Low);
        frame.isRough = globals.IsOn(ShaderGlobals.Rough);
        frame.hasWorld = main is not null;
        if (main is not null)
        {
            frame.camera.CopyFrom(main.viewpoint);
            frame.layers = main.layers;
            (frame.xRayLayers, frame.xRayColor) = (main.xRayLayers, main.xRayColor);
            frame.focus = main.focus?.position ?? frame.camera.MiddleOnGround();
        }

        frame.lighting = lighting;
        lighting.Read(globals);
        if (lights.Count > 0)
        {
            lighting.sunDirection = Vector3.Transform(Vector3.UnitZ, lights[^1].transform.rotation);
            lighting.sunColor = lights[^1].color * lights[^1].intensity;
        }

        hasOtherViews = cameras.Exists(camera => camera.target is not null);
        frame.effects.Begin(frame.camera);
        frame.lights.Begin(frame.camera);
        var viewProjection = frame.camera.ViewProjection(aspect);
        foreach (var renderer in renderers)
        {
            frame.effects.layers = frame.lights.layers = renderer.layers;
            renderer.Collect(frame, viewProjection);
        }

        foreach (var camera in cameras)
        {
            if (camera.texture is { } texture)
            {
                texture.viewProjection = camera.viewpoint.ViewProjection((float)texture.width / texture.height);
                texture.layers = camera.layers;
                frame.textures.Add(texture);
            }

            if (camera.target is not { } picture || Time.frame < camera.nextPicture)
                continue;

            camera.nextPicture = Time.frame + camera.interval;
            var viewpoint = camera.viewpoint;
            picture.viewProjection = viewpoint.ViewProjection(picture.area.width / picture.area.height);
            picture.eye = viewpoint.position;
            (picture.items, picture.effects, picture.layers) = (frame.items, frame.effects, camera.layers);
            frame.pictures.Add(picture);
        }
    }

    internal static void Add(Renderer renderer)
    {
        var place = renderers.Count;
        while (place > 0 && renderers[place - 1].order > renderer.order)
            place--;
        renderers.Insert(place, renderer);
    }

    /// <returns>Whether it was there.</returns>
    internal static bool Remove(Renderer renderer) => renderers.Remove(renderer);
}
