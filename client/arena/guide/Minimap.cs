using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>The corner of the HUD in which a second camera shows the place from above.</summary>
internal static class Minimap
{
    public const float Size = 270;

    private const string Sprite = "minimap_view";
    private const string GroundSprite = "minimap_ground";
    private const int Pixels = 256;
    private const int GroundPixels = 1024;

    // The picture of the ground lies lower, so that the floors of houses cover it.
    private const float GroundHeight = -1;
    private const float Height = 40;
    private const float Border = 4;

    // The picture includes what grows around the place, since that is seen from its edge.
    private const float GroundMargin = 10;

    public static SceneObject BuildPanel()
    {
        AreaOf(Sprite, Pixels);
        var map = HudParts.GlassPanel(Round.Small);
        map.children.Add(PanelParts.Picture(Sprite, KitColors.White).sceneObject.Everywhere(Border));
        map.children.Add(PanelParts.Outline(ColorProvider.Get(Colors.Default.Ashe), Round.Small).sceneObject.Everywhere());
        return map;
    }

    /// <summary>Hangs over the player. It turns with nobody: up on the map is up on the screen.</summary>
    public static ArenaView_MinimapCameraSystem.Config BuildCamera()
    {
        var camera = new Camera { target = new Picture(AreaOf(Sprite, Pixels)) { oversampling = 1 }, interval = 4, flatSize = 10, near = 1, far = Height + 20 };
        var eye = new SceneObject("Minimap camera") { parts = { camera } };
        (eye.transform.localPosition, eye.transform.localRotation) = (new Vector3(0, Height, 0), MinimapView.DefaultRotation);
        return new(new SceneObject("Minimap target") { children = { eye } }.transform, camera);
    }

    /// <summary>The scenery as a picture that lies under the marks. It is taken once, for machines too slow to draw the place again and again.</summary>
    public static SceneObject BuildGround(SceneObject location, Vector2 size)
    {
        var (middle, side) = (new Vector3(size.X / 2, 0, size.Y / 2), MathF.Max(size.X, size.Y) + 2 * GroundMargin);
        var eye = new Viewpoint
        {
            position = middle with { Y = Height }, rotation = Projection.Euler(90, 0), flatSize = side / 2, near = 1, far = Height + 20,
        };
        RenderWorld.pictures.Add(new Picture(AreaOf(GroundSprite, GroundPixels))
        {
            oversampling = 1, viewProjection = eye.ViewProjection(1), eye = eye.position,
            items = [.. from scenery in location.parts.OfType<MeshRenderer>()
                        from mesh in scenery.meshes
                        select new DrawItem(mesh, Matrix4x4.Identity, scenery.parts)],
        });
        return new SceneObject("Ground of the map")
        {
            layer = RaycastExtension.GetLayer(Const.Layers.MiniMap),
            parts = { new SpriteRenderer { sprite = GroundSprite, size = new Vector2(side), order = -1 } },
            transform = { localPosition = middle with { Y = GroundHeight }, localRotation = eye.rotation },
        };
    }

    private static Rect AreaOf(string sprite, int pixels)
    {
        if (!UiWorld.sprites.TryFind(sprite, out _))
            UiWorld.sprites.Reserve(sprite, pixels, pixels);
        var uv = UiWorld.sprites[sprite].uv;
        return new Rect(uv.x * SpriteSheet.Width, uv.y * SpriteSheet.Height, pixels, pixels);
    }
}
