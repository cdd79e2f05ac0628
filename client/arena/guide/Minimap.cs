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
    private const int Pixels = 256;
    private const float Height = 40;
    private const float Border = 4;

    public static SceneObject BuildPanel()
    {
        var map = HudParts.GlassPanel(Round.Small);
        map.children.Add(PanelParts.Picture(FindSprite(), KitColors.White).sceneObject.Everywhere(Border));
        map.children.Add(PanelParts.Outline(ColorProvider.Get(Colors.Default.Ashe), Round.Small).sceneObject.Everywhere());
        return map;
    }

    /// <summary>Hangs over the player. It turns with nobody: up on the map is up on the screen.</summary>
    public static ArenaView_MinimapCameraSystem.Config BuildCamera()
    {
        var uv = UiWorld.sprites[FindSprite()].uv;
        var area = new Rect(uv.x * SpriteSheet.Width, uv.y * SpriteSheet.Height, Pixels, Pixels);
        var camera = new Camera { target = new Picture(area) { oversampling = 1 }, interval = 4, flatSize = 10, near = 1, far = Height + 20 };
        var eye = new SceneObject("Minimap camera") { parts = { camera } };
        (eye.transform.localPosition, eye.transform.localRotation) = (new Vector3(0, Height, 0), MinimapView.DefaultRotation);
        return new(new SceneObject("Minimap target") { children = { eye } }.transform, camera);
    }

    private static string FindSprite()
    {
        if (!UiWorld.sprites.TryFind(Sprite, out _))
            UiWorld.sprites.Reserve(Sprite, Pixels, Pixels);
        return Sprite;
    }
}
